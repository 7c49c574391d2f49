import type { Group } from '../way';

/**
 * The screens that a real phone has of its own, by their ids: a page may lead to these only. Each names the part of
 * the home sheet that stands for it; where none does, the sheet says the id.
 */
export const nativeScreens: Readonly<Record<string, Group | undefined>> = {
  Payment: 'Payments',
  paymentManagement: 'Payments',
  STO: 'Payments',
  Rewards: 'Rewards',
  CardBenefits: 'Rewards',
  SavedOffers: 'Rewards',
  InvestmentMenu: 'Wealth',
  TouchIdFaceId: 'Security',
  QuenloToken: 'Security',
  ATMLocator: 'Help',
  eWallet: undefined,
};
