/** What the bank says of a scanned code, and what the customer still has to settle. Amounts are plain decimals. */
import Big from 'big.js';
import type { StepReply } from '#bank/calls';
import { type Decimal, isPositive, readDecimal, readPositive } from '#base/money';
import { joined, masked } from '#base/text';
import { isYes, listedOrNone, numberIn } from '#base/told';
import { listed, needed } from '#core/calls/reply';

export const zero = '0' as Decimal;

export interface Source {
  /** By which the bank hears which one pays: its number where it has no id. */
  readonly srcuuid: string;
  readonly accountName: string;
  /** Masked. */
  readonly accountNumber: string;
  /** What can be paid from it. Nothing where the bank doesn't say. */
  readonly available?: Decimal;
  /** What that is called, where it isn't the usual. */
  readonly balanceTitle?: string;
}

export interface CodeField {
  readonly fieldKey: string;
  /** May hold markup. */
  readonly fieldLabel: string;
  readonly value?: string;
}

export interface ScannedCode {
  readonly merchantName: string;
  readonly merchantCode: string;
  readonly currencyCode: string;
  /** A person gets the money, by the name that he has registered: accounts can pay him, cards can't. */
  readonly isPropmaPaySetup: boolean;
  readonly sources: readonly Source[];
  /** None where the bank doesn't want to know. */
  readonly purposes: readonly string[];
  /** Missing where the customer says how much he pays. */
  readonly amount?: Decimal;
  /** Missing where no tip is taken. */
  readonly tip?: Decimal;
  readonly tipReadOnly: boolean;
  /** Digits. */
  readonly tipMinLength?: number;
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

/** Reads what the bank says of a code. */
export function codeIn(
  { srcList, purposes, fields = [], ...given }: StepReply<'scanPay/kettro_qrPay_transfer', 'scanQRRead'>,
  mask?: string,
): ScannedCode {
  const isPropmaPaySetup = isYes(given.isPropmaPaySetup);
  const [first = { account: [] }] = needed(srcList);
  return {
    merchantName: given.merchantName ?? '',
    merchantCode: given.merchantCode ?? '',
    currencyCode: given.currencyCode ?? '',
    isPropmaPaySetup,
    sources: listed(
      'srcuuid',
      Array.from(needed(first.account), ({ accountId, accountNumber, ...source }) => ({
        srcuuid: accountId ?? accountNumber,
        accountName: source.accountName ?? '',
        accountNumber: masked(accountNumber, mask),
        // A card's balance is what is owed on it.
        available: readDecimal(isPropmaPaySetup ? source.balance : source.avaliableCredit),
        balanceTitle: isPropmaPaySetup ? source.balanceTitle : undefined,
      })),
    ),
    purposes: listedOrNone('value', purposes).map(({ value }) => value),
    amount: readPositive(given.amount),
    tip: readDecimal(given.tip),
    tipReadOnly: isYes(given.tipReadOnly),
    tipMinLength: numberIn(given.tipMinLength),
    billerAccNo: given.billerAccNo,
    refrence2Field: given.refrence2Field,
    fields: fields.map((field) => ({ fieldKey: '', fieldLabel: '', ...field })),
  };
}

/** "RUB 5 000,00 On deposit" */
export const availableText = ({ available, balanceTitle }: Source, money: (amount?: Decimal) => string) =>
  joined(' ', money(available), balanceTitle);

/** What leaves the account. */
export const totalOf = ({ amount = zero, tip }: Pick<Choice, 'amount' | 'tip'>): Decimal =>
  new Big(amount).plus(tip).toFixed() as Decimal;

export function exceeds(code: ScannedCode, choice: Choice): boolean {
  const available = code.sources[choice.selectedCard]?.available;
  return available !== undefined && new Big(totalOf(choice)).gt(available);
}

/** Everything is said that the bank wants to know. */
export const canPay = (code: ScannedCode, choice: Choice): boolean =>
  isPositive(choice.amount) &&
  (code.tipMinLength === undefined || new Big(choice.tip).toFixed().length >= code.tipMinLength) &&
  code.sources[choice.selectedCard] !== undefined &&
  !exceeds(code, choice) &&
  (code.purposes.length === 0 || code.purposes.includes(choice.selctedPurposeValue));
