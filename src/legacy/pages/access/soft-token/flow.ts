/** Calls of the bank's flows, and what the customer hears when something goes wrong. */
import type { FormReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { FormFlow, type Opening, type RowStep } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { showPage } from '#legacy/runtime/flow/views';
import { pages } from '#legacy/toolkit/pages';
import { commonLogger } from '#legacy/runtime/log/log';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { GivenUp, Refusal } from './refusal';
import { pageIds } from './show';

/** The flows that lead to a token, or on from one. */
export type TokenPage =
  | 'aboutDudiVezo'
  | 'resetUnlockCodeZVP'
  | 'forgotUnlockReset'
  | 'resync'
  | 'callDigiPass'
  | 'authenticate'
  | 'signon';

type Flow = FormFlow<TokenPage>;

interface Tokens {
  /** By the pages that they have opened. */
  readonly flows: Map<TokenPage, Flow>;
  /** The last code, until it is sent. */
  otpValue: string;
}

export const road = new Road(pageIds, (): Tokens => ({ flows: new Map(), otpValue: '' }));

/**
 * Takes a step that has to go on. When it doesn't, the failure says what the customer has to know. A token counts
 * only once phone and bank have both come to the end, so whatever fails can be begun anew.
 */
export async function goOn<Reply>(flow: Flow, step: RowStep<TokenPage, Reply>): Promise<Reply> {
  const outcome = await flow.ask({ viewmode: 'page', pagetransition: 'slide', isQuiet: true, ...step });
  if (outcome.kind === 'done') return outcome.reply;
  if (outcome.kind === 'left') throw new GivenUp();
  throw new Refusal(outcome.kind === 'refused' ? messageIn(outcome.why) : '');
}

type TokenOpening<Page extends TokenPage = TokenPage> = Opening & { readonly pagename: Page };

/** For steps that have a flow to themselves. */
export const newFlow = (opening: TokenOpening): Flow =>
  new FormFlow<TokenPage>(opening.pagename, road.scope, opening);

/** Opens a flow whose first page the customer gets to see. */
export async function openFlow(
  opening: TokenOpening & RowStep<TokenPage, FormReply>,
  pageId: string,
): Promise<void> {
  const flow = newFlow(opening);
  road.state.flows.set(opening.pagename, flow);
  showPage(pageId, await goOn(flow, opening));
}

/** The flow that has opened the page; a new one where the customer came to it in another way. */
export function flowAt(opening: TokenOpening): Flow {
  const flow = road.state.flows.get(opening.pagename) ?? newFlow(opening);
  road.state.flows.set(opening.pagename, flow);
  return flow;
}

/** Holds the page until the call is through, and tells the customer if it fails. */
export function waitFor(call: Promise<unknown>): void {
  blockPage();
  hideProblem();
  call.then(unblockUI, tellProblem);
}

const general = () => KT.getErrorMsg().TempDelay.message;

function messageIn({ errorCode, errorMsg = '' }: FormReply): string {
  const own = KT.DigiPass.errorMsgs?.[errorCode ?? ''];
  return typeof own === 'string' ? own : errorMsg;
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
