/** What a step tells the bank's flow, and what comes of it. */
import type { FlowReply } from '#base/flow';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { clearField } from '../fields/field';
import { callFlow, type FlowCall, isRefused } from '../flow/call-flow';
import { blockPage, unblockUI } from '../page/loader';
import { showAjaxErrorPopup } from '../page/network';
import { shownStep } from './go-to-step';

type Take = (reply: FlowReply) => void;

/** Holds the page until the flow goes on. What the bank has against it is for `refuse`. */
export async function send(call: FlowCall, goOn: Take, refuse: Take = showRefusal): Promise<void> {
  blockPage();
  currentArea()?.classList.add('displayNone');
  const reply = await callFlow(call);
  unblockUI();
  if (!reply) return;
  if (isRefused(reply)) return refuse(reply);
  goOn(reply);
}

/** The place for messages in the step that shows. */
const currentArea = () => document.getElementById(`${shownStep(pages.activePage)?.id}Error`);

const passwords = '[autocomplete=new-password]';

/** Says in the step what is wrong, or in a popup while there is none. Passwords have to be typed anew. */
export function showRefusal({ errorMsg }: FlowReply, area: HTMLElement | null = currentArea()): void {
  if (!area) return showAjaxErrorPopup('', errorMsg);
  area.replaceChildren(errorMsg || KT.getErrorMsg().TempDelay.message);
  area.classList.remove('displayNone');
  emptyFields(area.closest('.steps'), passwords);
  scrollTo(0, 0);
  area.closest('.step')?.querySelector<HTMLElement>(passwords)?.focus({ preventScroll: true });
}

/** Empties fields, all that can be typed into unless told otherwise, and lets the buttons of their steps know. */
export function emptyFields(
  steps: Element | null,
  selector = 'input:not([type=radio], [type=checkbox])',
): void {
  for (const field of steps?.querySelectorAll<HTMLInputElement>(selector) ?? []) {
    clearField(field);
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
}
