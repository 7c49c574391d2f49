import type { CallFailure } from '#core/calls/failure';
import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/metadata/placeholders';
import content from './texts/fpsmanage.en.json';

export type Texts = (typeof content)['FPSManage'];

/** For the design-system pages and their provider. */
export const text = textsIn('fpsmanage', content)('FPSManage');

const loadPage = textsOf('fpsmanage', content);

/** The same for a container screen that is being made. */
export const loadTexts = () => loadPage('FPSManage');

/** Why the bank has refused, where there are words for it. */
export function reasonOf({ customCode }: CallFailure, texts: Texts): string {
  const own: unknown = Reflect.get(texts, `Err_${customCode}`);
  return typeof own === 'string' ? own : texts.FPS_GenericErrorMsgTxt;
}
