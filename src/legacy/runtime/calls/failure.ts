import { KT } from '../../record/record';

interface Answer {
  /** HTTP status; 0 when no answer came. */
  readonly status: number;
  readonly statusText: string;
  readonly headers: Headers;
}

/** A call to the bank that brought no reply. The message is for the customer; empty: the page tells already. */
export class CallFailure extends Error implements Answer {
  override readonly name = 'CallFailure';
  readonly status: number;
  readonly statusText: string;
  readonly headers: Headers;

  constructor(
    message: string,
    { status = 0, statusText = '', headers = new Headers() }: Partial<Answer> = {},
    cause?: unknown,
  ) {
    super(message, { cause });
    this.status = status;
    this.statusText = statusText;
    this.headers = headers;
  }
}

export const noAnswer = (statusText: string, cause?: unknown): CallFailure =>
  new CallFailure(KT.getContactCustomerCareMessage() ?? statusText, { statusText }, cause);

export const asCallFailure = (error: unknown): CallFailure =>
  error instanceof CallFailure ? error : noAnswer(String(error), error);

/** The server answered, but not as the bank's pages do. */
export function noReply({ status, statusText, headers }: Response): CallFailure {
  const message = status === 405 ? KT.getHttp405ErrorMsg() : KT.getHttp500ErrorMsg();
  return new CallFailure(message ?? statusText, { status, statusText, headers });
}

/** For calls that tell the customer of their failure: who only starts one need not catch it. */
export function told<Result>(call: Promise<Result>): Promise<Result> {
  call.catch((error: unknown) => {
    if (!(error instanceof CallFailure)) console.warn(error);
  });
  return call;
}
