import * as v from 'valibot';

const code = v.pipe(v.union([v.string(), v.number()]), v.transform(String), v.nonEmpty());
const message = v.fallback(v.string(), '');
const coded = v.object({ code, errorMsg: message, details: v.optional(v.unknown()) });

/** Where the servers put the code of an error: services in one of the first places, form flows in the last. */
const anyError = v.union([
  v.pipe(
    v.object({ rs: v.object({ errorData: coded }) }),
    v.transform(({ rs }) => rs.errorData),
  ),
  v.pipe(
    v.object({ rs: v.object({ rsData: coded }) }),
    v.transform(({ rs }) => rs.rsData),
  ),
  // Cards that can't pay so much are refused without the envelope.
  v.pipe(
    v.object({ rsData: coded }),
    v.transform(({ rsData }) => rsData),
  ),
  // Orders for stocks are refused one envelope deeper.
  v.pipe(
    v.object({ rsData: v.object({ rs: v.object({ errorData: coded }) }) }),
    v.transform(({ rsData }) => rsData.rs.errorData),
  ),
  coded,
  v.pipe(
    v.object({ errorCode: v.fallback(code, ''), errorMsg: message }),
    v.transform(({ errorCode, errorMsg }) => ({ code: errorCode, errorMsg, details: undefined })),
  ),
]);
const errorIn = v.fallback(v.pipe(v.string(), v.parseJson(), anyError), {
  code: '',
  errorMsg: '',
  details: undefined,
});

/** A no without a code: services say so by their flag, form flows by any status but "success". */
const plainNo = v.union([
  v.object({ rs: v.object({ success: v.literal(false) }) }),
  v.object({ status: v.pipe(v.string(), v.nonEmpty(), v.notValue('success')) }),
]);
const isPlainNo = (body: string) => v.is(v.pipe(v.string(), v.parseJson(), plainNo), body);

/** Why a call failed. Callers may put texts of their own into the two custom fields before they show it. */
export class CallFailure extends Error {
  override readonly name = 'CallFailure';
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
    const { code, errorMsg, details } = v.parse(errorIn, body);
    super(`The call failed: ${code || (isPlainNo(body) ? 'REFUSED' : (status ?? 'no answer'))}`, { cause });
    this.customCode = code;
    this.errorMsg = errorMsg;
    this.details = details;
    this.customMessage = errorMsg;
  }
}

/**
 * The bank has said no, whether or not it says why. No answer, one that can't be read and a fault of its own leave open
 * how things stand.
 */
export function isRefusal(error: CallFailure): boolean;
export function isRefusal(error: unknown): error is CallFailure;
export function isRefusal(error: unknown): boolean {
  if (!(error instanceof CallFailure)) return false;
  const { status, customCode, body } = error;
  if (status === null || status >= 500) return false;
  return status >= 400 || (customCode ? customCode !== '0000' : isPlainNo(body));
}

/** The bank no longer knows the flow: its key is spent, or too old. */
export const isLapsed = (error: unknown): boolean => error instanceof CallFailure && error.status === 410;

/** The words that a page has for what the bank refuses, by its codes. */
interface RefusalTexts {
  readonly Txt_Refusals: Readonly<Record<string, string>>;
  readonly Err_Offline?: string;
}

/** Why the bank has not done something, for the customer. Nothing where the page has no words for it. */
export const reasonIn = (
  { status, customCode }: CallFailure,
  { Txt_Refusals, Err_Offline }: RefusalTexts,
): string | undefined => (status === null ? Err_Offline : Txt_Refusals[customCode]);
