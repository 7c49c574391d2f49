import type { Reply } from '#bank/calls';
import { listedOrNone } from '#base/told';

/** Where a payee can get money. */
export interface ReceivingBank {
  /** Its code. */
  readonly apiDesc: string;
  /** Its name. */
  readonly value: string;
}

export const banksIn = (
  told: Reply<'payments/BeneficiaryBankDetails'>['otherBanks'],
): readonly ReceivingBank[] =>
  listedOrNone('apiDesc', told).map(({ apiDesc, value }) => ({ apiDesc, value: value ?? apiDesc }));
