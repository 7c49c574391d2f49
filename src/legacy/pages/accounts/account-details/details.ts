/** What the bank tells of an account. */
import type { Day } from '#base/days';
import { type BankAmount, readDecimal } from '#base/money';
import { joined } from '#base/text';
import { listedOrNone } from '#base/told';
import type { Heard } from '#base/words';
import type { EntryOf, StepReply } from '#bank/calls';
import type { Account } from '#legacy/runtime/profile/profile';
import type { Transaction } from '#legacy/runtime/profile/transaction-list';

/** One of several that draw on the same account. */
interface Card {
  readonly cardId: string;
  /** Masked by the bank. */
  readonly cardNumber: string;
  readonly cardMember: string;
}

export interface Posting extends Transaction, Partial<Card> {
  /** Which row of the account's lists it is: a reference can be missing, or that of a purchase and its fee. */
  readonly rowId: string;
  readonly isPending?: boolean;
  /** It was paid by cheque, of which the bank has a picture. */
  readonly chequeNumber?: string;
  /** It can still be paid in instalments. */
  readonly isConvertible?: boolean;
  /** Of one that is still to come. */
  readonly repeats?: Heard<'once' | 'weekly' | 'monthly' | 'yearly'>;
}

export interface AccountDetails {
  readonly account: Account & { readonly CreditLineAmount?: BankAmount };
  readonly listOfCards?: readonly Card[];
  /** Where it is there, it says in place of `listOfCards` whether the customer can search by card. */
  readonly flagCLW?: readonly Card[];
  /** Of a partner's card: whose it is. */
  readonly userRoleType?: string;
  readonly objAccountDetails: {
    /** The latest first. */
    readonly dateInfo?: readonly { readonly statementDate: Day }[];
    readonly interestRate?: string;
    readonly maturityDate?: Day;
    readonly objMinPymtWarning?: MinimumPayment;
    readonly holdings?: readonly {
      readonly name: string;
      readonly quantity: string;
      readonly worth: string;
    }[];
  };
  readonly pendingTransactions: readonly Posting[];
  /** The latest first, as far as they have come. */
  readonly transactions: readonly Posting[];
  /** The bank has left them out, which is not the same as none. */
  readonly areTransactionsMissing?: boolean;
  /** "Y": there are more. */
  readonly paginationFlag: 'Y' | 'N';
}

type Told = StepReply<'accountDetails/ktro_ada_accountDetails', 'refresh'>;

/** @param known those that stand in the same lists already. */
export function postingsIn(
  told: readonly EntryOf<Told['transactions']>[] = [],
  known: readonly Posting[] = [],
): readonly Posting[] {
  const taken = new Set(known.map(({ rowId }) => rowId));
  return told.map(({ refNo = '', tranDesc = '', tranAmt: amount, tranCurrency = '', ...posting }) => {
    const tranAmt = readDecimal(amount) ?? '';
    // What it says stays the same when the list is asked for anew, unlike its place there.
    let rowId = joined(' ', refNo, posting.trnPostDate, tranAmt, tranDesc, posting.counterpart).trim();
    while (taken.has(rowId)) rowId += ' +';
    taken.add(rowId);
    return { ...posting, rowId, refNo, tranDesc, tranCurrency, tranAmt };
  });
}

const cardsIn = (told: Told['listOfCards']): readonly Card[] | undefined =>
  told &&
  listedOrNone('cardId', told).map(({ cardId, cardNumber = '', cardMember = '' }) => ({
    cardId,
    cardNumber,
    cardMember,
  }));

/** What the bank leaves out is not there, and what it would list is nothing. */
export function detailsIn({
  account = {},
  listOfCards,
  flagCLW,
  userRoleType,
  objAccountDetails = {},
  pendingTransactions,
  transactions,
  paginationFlag,
}: Told): AccountDetails {
  const pending = postingsIn(pendingTransactions).map((posting) => ({ isPending: true, ...posting }));
  const { dateInfo = [], interestRate, maturityDate, objMinPymtWarning, holdings = [] } = objAccountDetails;
  return {
    account,
    listOfCards: cardsIn(listOfCards),
    flagCLW: cardsIn(flagCLW),
    userRoleType,
    objAccountDetails: {
      dateInfo: dateInfo.flatMap(({ statementDate }) => (statementDate ? [{ statementDate }] : [])),
      interestRate: readDecimal(interestRate),
      maturityDate,
      objMinPymtWarning: objMinPymtWarning && minimumIn(objMinPymtWarning),
      holdings: holdings.map(({ name = '', quantity, worth }) => ({
        name,
        quantity: readDecimal(quantity) ?? '',
        worth: readDecimal(worth) ?? '',
      })),
    },
    pendingTransactions: pending,
    transactions: postingsIn(transactions, pending),
    areTransactionsMissing: transactions === undefined,
    // The next ones are asked for by the last that has come.
    paginationFlag: transactions && paginationFlag === 'Y' ? 'Y' : 'N',
  };
}

export interface MinimumPayment {
  readonly minPaymentDue?: string;
  readonly paymentDueDate?: Day;
  readonly minPymtDetails?: readonly { readonly key: string; readonly value?: string | null }[];
}

type ToldMinimum = NonNullable<NonNullable<Told['objAccountDetails']>['objMinPymtWarning']>;

const minimumIn = ({ minPaymentDue, minPymtDetails, ...minimum }: ToldMinimum): MinimumPayment => ({
  ...minimum,
  minPaymentDue: readDecimal(minPaymentDue),
  minPymtDetails: minPymtDetails?.flatMap(({ key, value }) => (key ? [{ key, value }] : [])),
});

export const cardLabel = ({ cardNumber = '', cardMember = '' }: Partial<Card>): string =>
  `${cardNumber} ${cardMember}`.trim();
