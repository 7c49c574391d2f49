import type { Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { listedOrNone } from '#base/told';

/** "OTHER": of a kind that the app doesn't know. */
export const partyTypes = ['BANK', 'GOVERNMENT', 'INSURER', 'OTHER'] as const;
export type PartyType = (typeof partyTypes)[number];

/** Who may look at the customer's accounts. What the bank doesn't say is empty. */
export interface AuthorizedPartner {
  readonly consumerClientId: string;
  readonly consumerName: string;
  readonly partyType: PartyType;
  readonly consentId: string;
  readonly consentDate: Day;
  readonly expiryDate: Day;
  /** The customer has taken it back before it could run out. */
  readonly revokedDate?: Day;
}

/** The bank sends no list once none is left. */
export const partnersIn = (partners: Reply<'openBanking/authorizedPartners'>): readonly AuthorizedPartner[] =>
  listedOrNone('consumerClientId', partners).map(({ partyType, ...told }) => ({
    consumerName: told.consumerClientId,
    consentId: '',
    consentDate: '',
    expiryDate: '',
    ...told,
    partyType: partyTypes.find((one) => one === partyType) ?? 'OTHER',
  }));
