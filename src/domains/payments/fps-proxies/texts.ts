import type { CallFailure } from '#core/calls/failure';
import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/metadata/placeholders';
import { hasChangedSince } from './proxies';
import content from './texts/FPSManage.en.json';

export type Texts = (typeof content)['FPSManage'];

const pages = textsIn('FPSManage', content);

/** For the design-system pages and their provider. */
export const text = pages('FPSManage');
export const leavingText = pages('FPSManage', 'FPS_AddressingService_110');
export const linkText = pages('FPSManage', 'FPS_LinkAndDeLink');

const loadPage = textsOf('FPSManage', content);

/** For a container screen that is being made. */
export const loadTexts = () => loadPage('FPSManage');

/** Why the bank has refused, in its own words where there are no others. The market's stand under the code itself. */
export function reasonOf(
  { customCode, errorMsg }: CallFailure,
  texts: Texts,
  otherwise = texts.FPS_GenericErrorMsgTxt,
): string {
  const own: unknown = Reflect.get(texts, customCode) ?? Reflect.get(texts, `Err_${customCode}`);
  return typeof own === 'string' ? own : errorMsg || otherwise;
}

/** Where the links have changed elsewhere meanwhile, the title says that. */
export const failedTitle = (
  errorCode: string | undefined,
  { Hdr_Changed, Hdr_Failed }: Pick<Texts, 'Hdr_Changed' | 'Hdr_Failed'>,
): string => (hasChangedSince(errorCode) ? Hdr_Changed : Hdr_Failed);
