import type { CallFailure } from '#core/calls/failure';
import { textsOf } from '#core/controls/page-texts';
import content from './texts/fpspayment.en.json';

export type Texts = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('fpspayment', content);

/** Of these, the bank may know more than we do: which days would do, say. */
const inTheBanksWords: readonly string[] = ['INVALID_SCHEDULE', 'CUT_OFF_TIME'];

/** Why the bank doesn't do what the customer wants: the words stand under its code. */
export function wordsFor({ status, customCode, errorMsg }: CallFailure, texts: Texts['errContent']) {
  const known: Readonly<Record<string, string>> = texts;
  const own = (inTheBanksWords.includes(customCode) && errorMsg) || known[customCode] || errorMsg;
  return {
    title: known[`Hdr_${customCode}`] ?? '',
    text: status === null ? texts.Err_Offline : own || texts.FPS_GenericErrorMsgTxt,
  };
}
