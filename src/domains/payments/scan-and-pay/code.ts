/** What the bank says of a scanned code, and what the customer still has to settle. Amounts are plain decimals. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import type { FormReply } from '#core/calls/reply';

export const zero = '0' as Decimal;

export interface Source {
  readonly accountId: string;
  readonly accountName: string;
  readonly accountNumber: string;
  /** Of an account. */
  readonly balance?: Decimal;
  /** Of a card. */
  readonly avaliableCredit?: Decimal;
}

export interface CodeField {
  readonly fieldKey: string;
  /** May hold markup. */
  readonly fieldLabel: string;
  readonly value?: string;
}

export interface ScannedCode extends FormReply {
  readonly merchantName: string;
  readonly merchantCode: string;
  readonly currencyCode: string;
  /** A person gets the money, by the name that he has registered: accounts can pay him, cards can't. */
  readonly isPropmaPaySetup: boolean;
  readonly srcList: readonly [{ readonly account: readonly Source[] }];
  readonly purposes: readonly { readonly value: string }[];
  /** Missing where the customer says how much he pays. */
  readonly amount?: Decimal;
  /** Missing where no tip is taken. */
  readonly tip?: Decimal;
  readonly tipReadOnly: boolean;
  /** Digits. */
  readonly tipMinLength: number;
  /** Of a bill: the account or policy that is paid for, and what else the biller knows it by. */
  readonly billerAccNo?: string;
  readonly refrence2Field?: string;
  /** What the customer is to check before he pays. */
  readonly fields: readonly CodeField[];
}

export interface Choice {
  /** Nothing while the field is empty. */
  readonly amount?: Decimal;
  readonly tip: Decimal;
  /** Index among the code's sources. */
  readonly selectedCard: number;
  readonly selctedPurposeValue: string;
}

export const sourcesOf = ({ srcList }: ScannedCode): readonly Source[] => srcList[0].account;

export const availableOn = ({ balance, avaliableCredit }: Source): Decimal | undefined =>
  balance ?? avaliableCredit;

/** What leaves the account. */
export const totalOf = ({ amount = zero, tip }: Pick<Choice, 'amount' | 'tip'>): Decimal =>
  new Big(amount).plus(tip).toFixed() as Decimal;

export function exceeds(code: ScannedCode, choice: Choice): boolean {
  const source = sourcesOf(code)[choice.selectedCard];
  const available = source && availableOn(source);
  return available === undefined || new Big(totalOf(choice)).gt(available);
}

/** Everything is said that the bank wants to know. */
export const canPay = (code: ScannedCode, choice: Choice): boolean =>
  new Big(choice.amount ?? 0).gt(0) &&
  new Big(choice.tip).toFixed().length >= code.tipMinLength &&
  !exceeds(code, choice) &&
  code.purposes.some(({ value }) => value === choice.selctedPurposeValue);
