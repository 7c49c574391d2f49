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

/** Why the bank has refused, where there are words for it. */
export function reasonOf({ customCode }: CallFailure, texts: Texts): string {
  const own: unknown = Reflect.get(texts, `Err_${customCode}`);
  return typeof own === 'string' ? own : texts.FPS_GenericErrorMsgTxt;
}
