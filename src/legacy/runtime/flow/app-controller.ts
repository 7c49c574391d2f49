import type { FlowReply, StateMap } from '#base/flow';
import { KT } from '../../record/record';
import type { Transition as Movement } from '../../toolkit/transitions';
import { asCallFailure, told } from '../calls/failure';
import { type Fields, parameters } from '../calls/post';
import { postEncrypted } from '../crypto/encrypt';
import { type FailureCallback, reportFailure } from './report-failure';
import { fieldsOf, readForms, renewFlowKeys } from './sent-forms';
import { findFlowPage, stateMap } from './state-map';
import { showView } from './views';

/** "popup": the reply stays on the current page. */
type ViewMode = StateMap['default_viewmode'];

/** A call of a flow page. Most callers leave much of it empty. */
export interface AppControllerRequest {
  /** "kettro"; without it nothing happens. */
  readonly appname: string;
  /** "launch" when empty. */
  readonly pagename?: string;
  /** Empty: as the flow began. */
  readonly viewmode?: ViewMode | '';
  /** Sent as it is. When empty, all forms that bear the flow page's form name now are sent. */
  readonly formModel?: Fields | '';
  /** Gets the reply, a refusal too. */
  readonly callback?: ((reply: FlowReply) => void) | '';
  /** Hears of a call without a reply, and shows the message. When empty, a popup does. */
  readonly errCallback?: FailureCallback | '';
  /** Empty: as the bank says. */
  readonly pagetransition?: Movement | '';
  /** "ktro_<module>_<screen>" */
  readonly screenName?: string;
}

declare module '../../record/added-later' {
  interface AddedLater {
    /** The flow page that was called last. */
    ltPageName: string;
    /** What the next call of the flow has to bring. */
    fromValues: { readonly _flowExecutionKey: string };
  }
}

declare global {
  interface Window {
    /** The last reply of a flow. */
    resultData?: FlowReply;
  }
}

const signOnRequired = 'SIGN_ON_REQUIRED';

/** Set by the flow's first call, and by every call of its launch page. */
let flowMode: ViewMode | undefined;

/**
 * Calls a page of the bank's flows: sends its form, encrypted, and shows the view that the reply leads to. The
 * reply goes to the callback, then to whoever awaits it. A call without a reply rejects once the customer knows.
 */
export const appController = (request: AppControllerRequest): Promise<FlowReply> | undefined =>
  request.appname ? told(call(request)) : undefined;

async function call({ callback, errCallback, ...request }: AppControllerRequest): Promise<FlowReply> {
  const { reply, forms, transition, viewmode } = await send(request).catch(async (error: unknown) => {
    const failure = asCallFailure(error);
    await reportFailure(failure, errCallback);
    throw failure;
  });
  window.resultData = reply;
  // The session's timer asks the bank, too, and ends what is left of the session here.
  if (reply.errorCode === signOnRequired) KT.sessionTimeout?.extendServerSession();
  if (reply.fek) KT.fromValues = { _flowExecutionKey: reply.fek };
  renewFlowKeys(forms, reply);
  if (transition) {
    showView(transition, reply, { isPopup: viewmode === 'popup', movement: request.pagetransition });
  }
  if (callback) callback(reply);
  return reply;
}

async function send({ pagename, formModel, screenName = '', ...request }: AppControllerRequest) {
  const name = pagename || 'launch';
  KT.ltPageName = name;
  const everyForm = readForms();
  const model = formModel && parameters(formModel);

  const map = await stateMap();
  const { action, form_name, transitions } = findFlowPage(map, name);
  const forms = everyForm.filter((form) => form.name === form_name);
  const viewmode = viewModeOf(name, request.viewmode, map.default_viewmode);
  const { reply } = await postEncrypted(action, model || fieldsOf(forms), screenName, {
    query: { viewmode, screenName: screenName || null },
  });
  return { reply, forms, viewmode, transition: transitions.find(({ name }) => name === reply.transID) };
}

function viewModeOf(pagename: string, asked: ViewMode | '' | undefined, byDefault: ViewMode): ViewMode {
  if (pagename !== 'launch' && flowMode) return asked || flowMode;
  flowMode = KT.presignon?.getIsT58App?.() ? 'page' : asked || byDefault;
  return flowMode;
}
