/** Calls of the bank's flows, and what the customer hears when something goes wrong. */
import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { pages } from '#legacy/toolkit/pages';
import { callFlow, type FlowCall, isRefused } from '#legacy/runtime/flow/call-flow';
import { commonLogger } from '#legacy/runtime/log/log';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { Refusal } from './question';

/** Calls a flow that has to go on. When it doesn't, the failure says what the customer has to know. */
export async function callFlowOrThrow(call: FlowCall): Promise<FlowReply> {
  const reply = await callFlow({ viewmode: 'page', ...call });
  if (!reply) throw new Refusal();
  if (isRefused(reply)) throw new Refusal(messageIn(reply));
  return reply;
}

/** Holds the page until the call is through, and tells the customer if it fails. */
export function waitFor(call: Promise<unknown>): void {
  blockPage();
  call.then(unblockUI, tellProblem);
}

const general = () => KT.getErrorMsg().TempDelay.message;

function messageIn({ errorCode, errorMsg }: FlowReply): string {
  const own = KT.DigiPass?.errorMsgs?.[errorCode];
  return typeof own === 'string' ? own : errorMsg || general();
}

const place = () => pages.activePage?.querySelector('.problem');

/** Frees the page and says what went wrong, on the page itself if it has a place for that. */
export function tellProblem(problem: unknown, otherwise = general()): void {
  unblockUI();
  commonLogger(problem);
  const message = problem instanceof Refusal ? problem.message : otherwise;
  if (!message) return;
  const area = place();
  area?.replaceChildren(message);
  area?.classList.remove('displayNone');
  if (!area) showAjaxErrorPopup('', message);
}

export const hideProblem = (): void => place()?.classList.add('displayNone');
