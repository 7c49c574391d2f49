import { KT } from '../../record/record';

/** A call to the bank that brought no reply. The message is for the customer; empty: the page tells already. */
export class CallFailure extends Error {
  override readonly name = 'CallFailure';
  /** HTTP status; 0 when no answer came. */
  readonly status: number;
  readonly statusText: string;

  constructor(
    message: string,
    { status = 0, statusText = '' }: { readonly status?: number; readonly statusText?: string } = {},
    cause?: unknown,
  ) {
    super(message, { cause });
    this.status = status;
    this.statusText = statusText;
  }
}

export const noAnswer = (statusText: string, cause?: unknown): CallFailure =>
  new CallFailure(KT.getContactCustomerCareMessage() ?? statusText, { statusText }, cause);

export const asCallFailure = (error: unknown): CallFailure =>
  error instanceof CallFailure ? error : noAnswer(String(error), error);

/** The server answered, but not as the bank's pages do. */
export function noReply({ status, statusText }: Response): CallFailure {
  const message = status === 405 ? KT.getHttp405ErrorMsg() : KT.getHttp500ErrorMsg();
  return new CallFailure(message ?? statusText, { status, statusText });
}

/** For calls that tell the customer of their failure: who only starts one need not catch it. */
export function reported<Result>(call: Promise<Result>): Promise<Result> {
  call.catch((error: unknown) => {
    if (!(error instanceof CallFailure)) console.warn(error);
  });
  return call;
}
