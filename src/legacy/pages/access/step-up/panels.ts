/** Shows the page that asks, one panel at a time. */
import { KT } from '#legacy/record/record';
import { elementWithId } from '#legacy/toolkit/elements';
import { addMarkup, showMarkup } from '#legacy/toolkit/templates';
import { navigate, type NavigationOptions } from '#legacy/runtime/navigation/transitions';
import { cover, mfaPage } from './cover';
import { mfahideerrordiv } from './messages';
import type { MfaReply } from './reply';
import errors from './templates/errors.hbs';
import shell from './templates/shell.hbs';
import { type PanelId, panels } from './views';

/** Panels to which a panel leads without asking the bank. */
const nextOnes: Partial<Record<PanelId, readonly PanelId[]>> = {
  mfasecurityCheckpoint: ['mfachooseMethod', 'mfaenterOTP', 'digipassRegScreen'],
  mfachooseMethod: ['mfaenterOTP', 'digipassRegScreen'],
  mfaenterOTP: ['mfachooseMethod', 'digipassRegScreen'],
  mfa3Method: ['mfa3MethodZvpReg', 'digipassRegScreen'],
};

/** Draws a panel, with those that it leads to, in place of all that the page showed. */
export function draw(id: PanelId, reply: MfaReply): void {
  if (!document.getElementById(mfaPage)) addMarkup(shell({}));
  const page = elementWithId(mfaPage, HTMLElement);
  if (!page) return;
  showMarkup(page, errors({ general: KT.getErrorMsg().TempDelay.message }));
  for (const next of [id, ...(nextOnes[id] ?? [])]) {
    const panel = document.createElement('div');
    panel.id = next;
    panel.className = 'mfaPage';
    showMarkup(panel, panels[next](reply));
    page.append(panel);
  }
  cover(page);
  mfaSetPageActive(id);
}

/** Makes a panel the one that shows, and the place for what goes wrong. */
function mfaSetPageActive(id: string): void {
  for (const panel of document.querySelectorAll<HTMLElement>('.mfaPage')) panel.hidden = panel.id !== id;
  const errors = document.getElementById('mfaErrors');
  if (errors) document.querySelector(`#${id} main`)?.prepend(errors);
  elementWithId(mfaPage, HTMLElement)?.focus({ preventScroll: true });
}

export function navigatePage(
  outpage: string,
  inpage: string,
  navigation: NavigationOptions['navigation'] = 'slide',
  direction: NavigationOptions['direction'] = 'forward',
): void {
  mfahideerrordiv();
  navigate({ outpage, inpage, direction, navigation, callBack: () => mfaSetPageActive(inpage) });
}

/** What leads on from the panel of this element. */
export const mainButtonOf = (element: Element): HTMLButtonElement | null | undefined =>
  element.closest('.mfaPage')?.querySelector<HTMLButtonElement>('.page-actions > .button');
