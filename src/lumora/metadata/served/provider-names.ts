import type { Providers } from '#core/domains/names';

/** The providers that the bank knows by another name. */
export const providerNames = {
  BrokerageAopForm: 'SecuritiesAccountOpening',
  DebitEppEntry: 'DebitEpp',
  FpsPayment: 'FpsTransfer',
  Helpandsupport: 'HelpAndSupport',
  HkBrokerageAccountOpening: 'SecuritiesAccountOpening',
  ManageDBCardsLimit: 'ManageLimit',
  PcliEntry: 'Pcli',
  ProfileSettingsMenu: 'ProfileSettings',
  ServicingMenu: 'ProfileSettings',
} satisfies Readonly<Record<string, keyof Providers>>;
