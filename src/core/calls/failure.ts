import { isRefused } from '#base/flow';
import { memberAt, textAt } from '#base/member-at';
import { isTurnedAway } from '#base/wire';
import { jsonOrText } from '#core/stores/json-or-text';

/** Where the servers put an error with its code: services in one of these places, form flows in the reply itself. */
const places = [
  'rs.errorData',
  'rs.rsData.errorResponse',
  'rs.rsData',
  // Cards that can't pay so much are refused without the envelope.
  'rsData',
  // Orders for stocks are refused one envelope deeper.
  'rsData.rs.errorData',
  'errorData',
  'errorResponse',
];

/** Some services write the record as a text. */
export function errorAt(reply: unknown, place: string): unknown {
  const error = memberAt(reply, place);
  return typeof error === 'string' ? jsonOrText(error) : error;
}

function codeAt(error: unknown, name: string): string {
  const code = memberAt(error, name);
  return typeof code === 'number' ? String(code) : textAt(error, name);
}

function errorIn(reply: unknown) {
  const errors = [...places.map((place) => errorAt(reply, place)), reply];
  // A service can say why without a code.
  const told = errors.find((error) => codeAt(error, 'code')) ?? errorAt(reply, 'rs.errorData');
  return {
    code: codeAt(told, 'code') || codeAt(reply, 'errorCode'),
    errorMsg: textAt(told ?? reply, 'errorMsg'),
    details: memberAt(told, 'details'),
  };
}

/** A no without a code: services say so by their flag or an error alone, form flows by their word. */
function isPlainNo(body: string): boolean {
  const reply = jsonOrText(body);
  const hasError = memberAt(reply, 'errorResponse') !== undefined;
  return (
    hasError || memberAt(reply, 'rs.success') === false || isRefused({ status: textAt(reply, 'status') })
  );
}

/**
 * Whether the bank has refused, with a reason or without. No answer, one that can't be read and a fault of its own leave open
 * how things stand.
 */
function kindOf(status: number | null, code: string, body: string): 'no' | 'open' {
  if (status === null) return 'open';
  // Behind such a status, the code may be that by which another of the bank's servers has let nobody in.
  if (status >= 500) return ['401', '403'].includes(code) ? 'no' : 'open';
  return isTurnedAway(status) || isRefused({ errorCode: code }) || isPlainNo(body) ? 'no' : 'open';
}

/** Why a call failed. Callers may put texts of their own into the two custom fields before they show it. */
export class CallFailure extends Error {
  override readonly name = 'CallFailure';
  /** "no": the bank has refused, and done nothing. "open": nobody knows. */
  readonly kind: 'no' | 'open';
  /** The server's error code; empty when it sent none. */
  readonly customCode: string;
  /** What the server says of the error, for the customer; often empty. */
  readonly errorMsg: string;
  /** Further facts that some operations send with their code. */
  readonly details: unknown;
  customTitle?: string;
  customMessage: string;

  /**
   * @param status HTTP status; null when no reply came: no network, time limit, unusable address.
   * @param body the reply as text.
   */
  constructor(
    readonly status: number | null,
    readonly body: string,
    cause?: unknown,
  ) {
    const { code, errorMsg, details } = errorIn(jsonOrText(body));
    const kind = kindOf(status, code, body);
    super(`The call failed: ${code || (kind === 'no' ? 'REFUSED' : (status ?? 'no answer'))}`, { cause });
    this.kind = kind;
    this.customCode = code;
    this.errorMsg = errorMsg;
    this.details = details;
    this.customMessage = errorMsg;
  }
}

/** The failure that a reply amounts to in which the bank has refused, in whatever words. */
export const refusal = (reply: unknown): CallFailure =>
  Object.assign(new CallFailure(200, JSON.stringify(reply)), { kind: 'no' as const });

export const isRefusal = (error: unknown): error is CallFailure =>
  error instanceof CallFailure && error.kind === 'no';

/** Not the bank's doing but ours: the language itself complains. */
export const isMistake = (error: unknown): boolean =>
  [TypeError, ReferenceError, RangeError].some((kind) => error instanceof kind);

/** The bank no longer knows the flow: its key is spent, or too old. */
export const isLapsed = (error: unknown): boolean => error instanceof CallFailure && error.status === 410;

/** The words that a page has for what the bank refuses, by its codes. */
export interface RefusalTexts {
  readonly Txt_Refusals?: Readonly<Record<string, string>>;
  readonly Err_Offline?: string;
}

/** What any service may refuse. A page has words of its own only where it can say more. */
export const usualReasons: Readonly<Record<string, string>> = {
  INSUFFICIENT_FUNDS: 'There is not enough money in this account.',
  accountsWithInsufficientFunds: 'There is not enough money in this account.',
  OVER_LIMIT: 'This is more than your limit allows.',
  CHALLENGE_OVER: "You haven't confirmed it with a code, so nothing has changed.",
  NOT_SIGNED: "You haven't signed it, so nothing has changed.",
};

/** What the customer can mend where he is: nothing where there are no words for the code. */
export function knownReasonIn(why: unknown, { Txt_Refusals, Err_Offline }: RefusalTexts): string | undefined {
  if (!(why instanceof CallFailure)) return undefined;
  const { status, customCode } = why;
  return status === null ? Err_Offline : (Txt_Refusals?.[customCode] ?? usualReasons[customCode]);
}

/** Why the bank has not done something, in its own words where there are no others. */
export const reasonIn = (why: unknown, texts: RefusalTexts = {}): string | undefined =>
  (knownReasonIn(why, texts) ?? (why instanceof CallFailure ? why.errorMsg : '')) || undefined;
