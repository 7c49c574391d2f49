import { CallFailure } from '#core/calls/failure';
import type { Texts } from './texts';

type Words = Texts['refusal'];

/** He has not said yet whether the bank may see all that he owns. Only that, and nobody's advice, helps here. */
export const visibility = 'zjqvcheckFailed';

/** Why nothing was ordered, and who helps. */
export function refusalText(why: unknown, words: Words): string {
  if (!(why instanceof CallFailure)) return words.Txt_Generic;
  const { customCode, status } = why;
  if (status === null) return words.Err_Offline;
  if (customCode === visibility) return words.Txt_Visibility;
  const reasons: Readonly<Record<string, string>> = words.Reasons;
  const reason = reasons[customCode];
  return reason ? `${reason} ${words.Txt_RelationshipManager}` : words.Txt_Generic;
}
