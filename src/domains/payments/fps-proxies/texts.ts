import type { CallFailure } from '#core/calls/failure';
import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/metadata/placeholders';
import content from './texts/FPSManage.en.json';

export type Texts = (typeof content)['FPSManage'];

const pages = textsIn('FPSManage', content);

/** For the design-system pages and their provider. */
export const text = pages('FPSManage');
export const leavingText = pages('FPSManage', 'FPS_AddressingService_110');
export const linkText = pages('FPSManage', 'FPS_LinkAndDeLink');

const loadPage = textsOf('FPSManage', content);

/** The same for a container screen that is being made. */
export const loadTexts = () => loadPage('FPSManage');

/** Why the bank has refused, where there are words for it. The market's own stand under the code itself. */
export function reasonOf(
  { customCode }: CallFailure,
  texts: Texts,
  otherwise = texts.FPS_GenericErrorMsgTxt,
): string {
  const own: unknown = Reflect.get(texts, customCode) ?? Reflect.get(texts, `Err_${customCode}`);
  return typeof own === 'string' ? own : otherwise;
}
