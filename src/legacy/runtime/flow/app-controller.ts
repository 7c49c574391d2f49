import { type FlowKey, type FormReply, isBroken, type StateMap, type StateMapPage } from '#base/flow';
import type { Scope } from '#base/scope';
import { nextPage } from '#base/next-page';
import { perSession } from '#base/session';
import { sentOnce } from '#base/sent-once';
import { isTurnedAway } from '#base/wire';
import { KT } from '../../record/record';
import type { Transition as Movement } from '../../toolkit/transitions';
import { asCallFailure, noAnswer, reported } from '../calls/failure';
import { type Answer, type Fields, parameters } from '../calls/post';
import { postEncrypted, type SealedPostOptions } from '../crypto/encrypt';
import { holdPage, isPageBlocked } from '../page/loader';
import { isStopped } from './reply';
import { type FailureCallback, reportFailure } from './report-failure';
import { fieldsOf, readForms, renewFlowKeys } from './sent-forms';
import { findFlowPage, stateMap } from './state-map';
import { showView } from './views';

/** "popup": the reply stays on the current page. */
type ViewMode = StateMap['default_viewmode'];

/** A call of a flow page. Most callers leave much of it empty. */
interface AppControllerRequest {
  /** "kettro"; without it nothing happens. */
  readonly appname: string;
  /** "launch" when empty. */
  readonly pagename?: string;
  /** Empty: as the flow began. */
  readonly viewmode?: ViewMode | '';
  /** Sent as it is. When empty, all forms that bear the flow page's form name now are sent. */
  readonly formModel?: Fields | '';
  /** Gets the reply, a refusal too. */
  readonly callback?: ((reply: FormReply) => void) | '';
  /** Hears of a call without a reply, and shows the message. When empty, a popup does. */
  readonly errCallback?: FailureCallback | '';
  /** Empty: as the bank says. */
  readonly pagetransition?: Movement | '';
  /** "ktro_<module>_<screen>" */
  readonly screenName?: string;
}

/** Set by the flow's first call, and by every call of its launch page. */
let flowMode: ViewMode | undefined;

/** The flow page that has given out a key, by that key. */
const origins = perSession(() => new Map<string, StateMapPage>());

/** Which page of the flows the reply came from, however many have been called since. */
export const originOf = ({ fek = '' }: FlowKey): StateMapPage | undefined => origins().get(fek);

const transitionOf = ({ transID }: FormReply, page?: StateMapPage) =>
  page?.transitions.find(({ name }) => name === transID);

/**
 * Id of the page to which the bank leads with a reply from this page of its flows, or of a part of one that its family draws.
 * Not every reply brings a new key.
 */
export const viewAfter = (reply: FormReply, pagename: string): string | undefined =>
  KT.stateMapJSON && transitionOf(reply, findFlowPage(KT.stateMapJSON, pagename))?.view;

/**
 * Calls a page of the bank's flows: sends its form, encrypted, and shows the view that the reply leads to. The
 * reply goes to the callback, then to whoever awaits it. A call without a reply rejects once the customer knows.
 * Nobody hears of it once the customer is led elsewhere. What has steps, or changes something, is for a `FormFlow`.
 */
export const appController = (request: AppControllerRequest): Promise<FormReply> | undefined =>
  request.appname ? reported(call(request)) : undefined;

async function call({ callback, errCallback, ...request }: AppControllerRequest): Promise<FormReply> {
  const underWay = nextPage.scope.child();
  if (isPageBlocked()) holdPage(underWay);
  const { reply, show } = await callPage(request, underWay)
    .finally(() => underWay.end())
    .catch(async (error: unknown) => {
      const failure = asCallFailure(error);
      await reportFailure(failure, errCallback);
      throw failure;
    });
  show();
  if (callback) callback(reply);
  return reply;
}

export interface PageCall extends Omit<AppControllerRequest, 'appname' | 'callback' | 'errCallback'> {
  readonly onLeave?: SealedPostOptions['onLeave'];
  readonly isChange?: boolean;
  /** The caller draws the reply, unless it leads to another page. */
  readonly isDrawn?: boolean;
  /** The bank is called in popup mode, whatever the flow's. Where the reply leads shows as the flow has it. */
  readonly isFromPopup?: boolean;
}

/** The call itself, of which nobody hears once the scope has ended. `show` shows where the reply leads. */
export async function callPage({ pagename, formModel, screenName = '', ...request }: PageCall, scope: Scope) {
  const name = pagename || 'launch';
  const everyForm = readForms();
  const model = formModel && parameters(formModel);

  const map = await scope.during(stateMap());
  const page = findFlowPage(map, name);
  const forms = everyForm.filter((form) => form.name === page.form_name);
  const viewmode = viewModeOf(name, request.viewmode, map.default_viewmode);
  const query = { viewmode: request.isFromPopup ? 'popup' : viewmode, screenName: screenName || null };
  const options = { query, onLeave: request.onLeave, isChange: request.isChange };
  const post = () => postEncrypted(page.action, model || fieldsOf(forms), screenName, options);
  const { reply } = await scope.during(request.isChange ? unlessRepeated(page.action, post) : post());
  if (isBroken(reply)) throw noAnswer('broken');

  if (reply.fek) origins().set(reply.fek, page);
  renewFlowKeys(forms, reply);
  const transition = transitionOf(reply, page);
  const way = { isPopup: viewmode === 'popup', movement: request.pagetransition, isDrawn: request.isDrawn };
  return { reply, show: () => transition && showView(transition, reply, way) };
}

/** A no counts, whatever its reason, unless the browser has sent the form twice: then nobody knows what was done. */
async function unlessRepeated(path: string, post: () => Promise<Answer>): Promise<Answer> {
  const sent = { path, at: performance.now() };
  try {
    const answer = await post();
    if (!isStopped(answer.reply) || (await sentOnce(sent))) return answer;
  } catch (error) {
    const { status } = asCallFailure(error);
    if (!isTurnedAway(status) || status === 401 || (await sentOnce(sent))) throw error;
  }
  throw noAnswer('repeated');
}

function viewModeOf(pagename: string, asked: ViewMode | '' | undefined, byDefault: ViewMode): ViewMode {
  if (pagename !== 'launch' && flowMode) return asked || flowMode;
  flowMode = KT.presignon.getIsT58App() ? 'page' : asked || byDefault;
  return flowMode;
}
