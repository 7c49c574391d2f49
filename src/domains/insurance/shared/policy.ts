/** What all insurance that is taken out on pages has in common: who pays, what is reviewed, and what comes of it. */
import type { Received } from '#bank/fields';
import type { payers, reviewedPolicy } from '#bank/records/insurance';
import { isTimeDeposit } from '#base/account-states';
import { type Day, readDay, showDay } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { accountLabel } from '#base/text';
import { listedIfTold, onlyOne } from '#base/told';
import type { LinkParameters } from '#core/app/lumora-pages';
import { needed } from '#core/calls/reply';
import {
  type Account,
  accountsIn,
  categories,
  type CustomerProfile,
  isInUse,
  knownBy,
} from '#core/stores/customer-profile';
import type { Line } from '#lumora/providers/views';

/** The one that a link names, of several under one roof. */
export const productIn = ({ productCode }: LinkParameters): string | undefined =>
  typeof productCode === 'string' && productCode ? productCode : undefined;

/** A card or an account that can pay the premiums. */
export interface Payer {
  readonly accountId: string;
  readonly name: string;
  /** Masked. */
  readonly number: string;
  /** Where the bank says it. */
  readonly availableAmount?: Decimal;
  /** Of that amount. */
  readonly currency?: string;
}

export interface Payers {
  readonly cards: readonly Payer[];
  readonly bankAccounts: readonly Payer[];
}

/** Those that the bank names. Where it names none at all, whatever the customer has in use in this currency. */
export function payersIn(
  { cards, bankAccounts }: Received<typeof payers>,
  profile: CustomerProfile | undefined,
  currency: string,
): Payers {
  const own = (category: string) =>
    accountsIn(profile, category)
      .filter((one) => one.currency === currency && !isTimeDeposit(one) && isInUse(one))
      .map(ownPayer);
  const named = (listed: typeof cards) =>
    listedIfTold('accountId', listed)?.map(({ accountId, availableAmount }): Payer => {
      const { accountName: name, accountNumber: number, ...known } = knownBy(profile, accountId);
      const amount = readDecimal(availableAmount);
      return { accountId, name, number, availableAmount: amount, currency: known.currency || currency };
    });
  const [namedCards, namedAccounts] = [named(cards), named(bankAccounts)];
  return namedCards || namedAccounts
    ? { cards: namedCards ?? [], bankAccounts: namedAccounts ?? [] }
    : { cards: own(categories.cards), bankAccounts: own(categories.deposits) };
}

/** The one that he has chosen, as it is now; no other pays in its place. Where there is only one, nobody has to choose. */
export const chosenIn = (payers: readonly Payer[], chosen?: Payer): Payer | undefined =>
  chosen ? payers.find(({ accountId }) => accountId === chosen.accountId) : onlyOne(payers);

const ownPayer = (account: Account): Payer => ({
  accountId: account.accountId ?? account.cloakedAccountNo,
  name: account.accountName ?? '',
  number: account.accountNumber ?? '',
});

export const payerLabel = ({ name, number }: Payer): string =>
  accountLabel({ accountName: name, accountNumber: number });

/** The insurer has it, and waits for the customer's last word. */
export interface ReviewedPolicy {
  readonly controlFlowId: string;
  readonly insurer?: string;
  readonly insuredPerson?: string;
  readonly premium?: Decimal;
  readonly startDate?: Day;
  /** Ready for display. */
  readonly endsOn?: string;
}

export const reviewedPolicyIn = (told: Received<typeof reviewedPolicy>): ReviewedPolicy => ({
  controlFlowId: needed(told.controlFlowId),
  insurer: told.insurerName,
  insuredPerson: told.insuredPersonDetails?.insuredName,
  premium: readDecimal(told.premiumAmount),
  startDate: readDay(told.startDate),
  endsOn: told.insurancePolicyMaturityDate,
});

export interface TakenOut {
  readonly policyNumber?: string;
}

type Labels = Readonly<Record<'Lbl_PaidFrom' | 'Lbl_Starts' | 'Lbl_Ends' | 'Lbl_Insurer', string>>;

/** Who pays, for how long, and whom. */
export const termsOf = (
  { startDate, endsOn, insurer }: ReviewedPolicy,
  payer: Payer,
  say: Labels,
): readonly Line[] => [
  { title: say.Lbl_PaidFrom, value: payerLabel(payer) },
  { title: say.Lbl_Starts, value: startDate && showDay(startDate) },
  { title: say.Lbl_Ends, value: endsOn },
  { title: say.Lbl_Insurer, value: insurer },
];
