/** To whom money can be transferred, how it gets there, and what the bank is asked and told. */
import type { BodyOf } from '#bank/calls';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';
import type { Destination, Receipt, Source } from '../shared/payment';
import type { AdditionalField, Flow } from './fields';

/** Somebody whom the customer has not saved. */
type NewPayee = NonNullable<BodyOf<'payments/transferPreprocess'>['newPayee']>;

export interface TransferDestination extends Destination {
  readonly flow: Flow;
  /** As his bank knows him. */
  readonly payeeName: string;
  readonly bankName?: string;
  /** In which the money can arrive, once the bank has said so. The usual one comes first. */
  readonly currencies: readonly string[];
  readonly payeeNotes?: string;
  readonly additionalField?: AdditionalField;
  readonly newPayee?: NewPayee;
}

export const PAYMENT_CONST = {
  PT2: {
    C01: 'C01',
    C02: 'C02',
    C03: 'C03',
    CHATS: 'CHATS',
    /** Payees who are paid in these are not worth a warning of the fee. */
    PRIORITY_NONSUPPORT_CCY: ['USD', 'EUR', 'GBP'] as readonly string[],
  },
} as const;

const { C01, C02, CHATS, PRIORITY_NONSUPPORT_CCY } = PAYMENT_CONST.PT2;

/** Some of the bank's services write the codes with the letter O, and in lower case. */
export const codeOf = (way: string): string => way.toUpperCase().replace(/^CO(?=\d)/, 'C0');

/** By which money travels until the customer chooses, as the bank writes it. Nothing where he has to choose. */
export const usualWay = ({ priorities }: Pick<TransferAccounts, 'priorities'>): string | undefined =>
  priorities.length > 0
    ? priorities.find(({ paymentPriority }) => codeOf(paymentPriority) === C01)?.paymentPriority
    : C01;

export interface TransferAccounts {
  readonly sourceAccounts: readonly Source[];
  /** Nothing where nobody can tell them. */
  readonly destinations?: readonly (Pick<
    TransferDestination,
    'flow' | 'bankName' | 'currencies' | 'additionalField'
  > & {
    readonly id: string;
    /** What the customer calls him, if he does. */
    readonly payeeNickName?: string;
    readonly payeeName: string;
    readonly displayAccountNumber: string;
  })[];
  /** Those of this country. */
  readonly banks: readonly { readonly name: string; readonly code: string }[];
  readonly adhocCurrencies: Readonly<Record<'PT1' | 'PT2', readonly string[]>>;
  readonly priorities: readonly { readonly paymentPriority: string; readonly fee?: Decimal }[];
  readonly routes: readonly { readonly route: Heard<Route>; readonly fee?: Decimal }[];
  readonly feeCurrency: string;
}

/** By partners in the payee's country, in its own currency; else by wire. */
type Route = 'FARTHREAD' | 'SWIFT';

export const routeOf = ({ flow, currency, currencies }: TransferDestination): Route | undefined => {
  if (flow !== 'PT5') return undefined;
  return currency === currencies[0] ? 'FARTHREAD' : 'SWIFT';
};

/** The customer pays for a way on which the money is no sooner there than on the free one. */
export const isPaymentPriotyAlertApplicable = (
  { flow, currency, newPayee }: Pick<TransferDestination, 'flow' | 'currency' | 'newPayee'>,
  paymentPriority: string | undefined,
  isInstant: boolean,
): boolean =>
  flow === 'PT2' &&
  (paymentPriority === C02 || paymentPriority === CHATS) &&
  (newPayee !== undefined || (isInstant && !PRIORITY_NONSUPPORT_CCY.includes(currency)));

export interface TransferReceipt extends Receipt {
  /** It leaves the account once somebody at the bank has looked at it. */
  readonly isPendingReview?: boolean;
}
