/** Errors of the banks' payment network: "RPP_U106_X" is its detail code, then the error itself. */
import { type CallFailure, usualReasons } from '#core/calls/failure';

/** Nothing, where the bank's code does not have both parts. */
function parseErrorResponse({ customCode }: Pick<CallFailure, 'customCode'>) {
  const [details, code] = customCode.split('_');
  return details && code ? { details, code: code.toLowerCase() } : undefined;
}

interface ErrorTexts {
  readonly default_Error_message_txt: string;
  readonly default_Error_message_txtwithouterrCode: string;
}

/** The text that stands under the code, else the usual one. Where the code isn't of that kind, the bank may say why itself. */
export function parseErrorMsgVal(
  error: Pick<CallFailure, 'customCode' | 'customMessage'>,
  texts: ErrorTexts,
): string {
  const parsed = parseErrorResponse(error);
  if (!parsed) return error.customMessage || texts.default_Error_message_txtwithouterrCode;
  const own: unknown = Reflect.get(texts, parsed.code);
  // Our own bank's codes look the same.
  const message =
    typeof own === 'string' ? own : (usualReasons[error.customCode] ?? texts.default_Error_message_txt);
  return message.replace('[RPPERRCODE]', () => parsed.details);
}
