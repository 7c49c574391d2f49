import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { showMarkup } from '#legacy/toolkit/templates';
import { setClass } from '#legacy/toolkit/elements';

/** Where the sign-on page says what is wrong with the fields, and what the bank has against them. */
export const fieldErrors = 'signonValidationErrordiv';
const bankErrors = 'Signonerrordiv';

export function showArea(id: string): HTMLElement | null {
  const area = document.getElementById(id);
  area?.classList.remove('displayNone');
  return area;
}

export const hideMessages = (): void => setClass('#signonMessages > *', 'displayNone', true);

/** What the bank replies is no markup: it may repeat what was typed. */
export const showRefusal = (text: string): void => void showArea(bankErrors)?.replaceChildren(text);

/** The customer is in, and hears over his accounts what the bank says beside its yes. */
export const tellExpiry = (text: string, goOn: () => void): void =>
  showPopup({
    popupid: 'passwordExpiry',
    content: text,
    leftLabel: KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(goOn),
  });

/** The bank knows the customer, and tells him that his password runs out soon. */
export function showExpiry(text?: string): void {
  if (text) showArea('expiryErrordiv')?.replaceChildren(text);
}

/** Shows one of the market's own messages, which may hold markup. */
export function showMobileSignonErrorPanel(message: string): void {
  // Empty: the customer has been told in another way.
  const area = message && showArea(bankErrors);
  if (area) showMarkup(area, safeMarkup(message, 'content'));
}
