/** What the bank tells of an account. */
import type { Day } from '#base/days';
import type { FlowReply } from '#base/flow';
import { contentOf } from '#legacy/runtime/flow/reply';
import type { Account } from '#legacy/runtime/profile/profile';
import type { Transaction } from '#legacy/runtime/profile/transaction-list';

/** One of several that draw on the same account. */
export interface Card {
  readonly cardId: string;
  /** Masked by the bank. */
  readonly cardNumber: string;
  readonly cardMember: string;
}

export interface Posting extends Transaction, Partial<Card> {
  readonly isPending?: boolean;
  /** It was paid by cheque, of which the bank has a picture. */
  readonly chequeNumber?: string;
  /** It can still be paid in instalments. */
  readonly isConvertible?: boolean;
}

export interface AccountDetails {
  readonly account: Account & { readonly CreditLineAmount?: string };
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
  /** "Y": there are more. */
  readonly paginationFlag: 'Y' | 'N';
}

/** What the bank leaves out is not there, and what it would list is nothing. */
export const detailsIn = (reply: FlowReply): AccountDetails => ({
  account: {},
  objAccountDetails: {},
  pendingTransactions: [],
  transactions: [],
  paginationFlag: 'N',
  ...contentOf(reply),
});

export interface MinimumPayment {
  readonly minPaymentDue?: string;
  readonly paymentDueDate?: Day;
  readonly minPymtDetails?: readonly { readonly key: string; readonly value: string | null }[];
}

export const cardLabel = ({ cardNumber = '', cardMember = '' }: Partial<Card>): string =>
  `${cardNumber} ${cardMember}`.trim();
