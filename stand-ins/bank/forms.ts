/**
 * Form flows: the legacy pages call them through the page actions that the state map lists, container screens
 * by module and service. Each reply brings the key for the flow's next call, and a key is good for one call.
 */
import type { FlowKey, FormReply, StateMap } from '#base/flow';
import { encryptedFormField } from '#base/wire';
import type { Setting } from './answer';
import { asksForCode, takeStep } from './code-by-message';
import { domains } from './domains';
import { callOf, gather, pages } from './gather';
import { htmlPage } from './http';
import { Refusal } from './refusal';
import {
  checkRequest,
  cutFields,
  cutRefusal,
  eventField,
  keyField,
  keyIn,
  noFlow,
  rowOf,
  stepsOf,
} from './rows';
import { freshRandom, isWrapped, openSealedForm, openSecret } from './secrets';
import { advance, type Session, type Sessions } from './sessions';
import type { CallHandler } from './trouble';

export function openForms(setting: Setting, sessions: Sessions): CallHandler {
  const findStep = gather(({ forms = {}, pages = {} }) => [
    ...Object.entries(forms).flatMap(([name, steps]) =>
      addressesOf(name).map((address) => [address, stepsOf(name, steps)] as const),
    ),
    // The customer gives his code at the page itself: all else has a screen of its own.
    ...Object.values(pages).map(({ action }) => [action, stepsOf(action, {})] as const),
  ]);

  return async (request, path, refusal) => {
    let flow: object = {};
    let goesOn: FlowKey = {};
    try {
      const body = await request.text();
      const session = sessions.admit(request);
      const step = findStep(nameOf(path, new URL(request.url).searchParams.get('screenName')), session);
      const { fields, secret, sealed } = readForm(session, body);
      const begun = advance(session, keyIn(fields));
      flow = begun.flow;
      goesOn = {
        fek: begun.nextKey,
        fekName: keyField,
        eiName: eventField,
        ...(sealed ? freshRandom(session) : {}),
      };
      const call = {
        ...callOf(setting, session, path, fields),
        flow,
        event: fields[eventField] ?? '',
        fields,
        secret,
      };
      if (refusal) throw refusal;
      const answer = await takeStep(step, call);
      const told = asksForCode(flow, answer) ? answer : cutFields(flow, answer);
      return reply({ status: 'success', errorCode: '0000', ...usualWay.get(path), ...told, ...goesOn });
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      const { code, message, details, status } = error;
      // What a test has the bank say, and what the step-up says, is none of the step's.
      const isOfStep = error !== refusal && !asksForCode(flow, details);
      const told = isOfStep ? cutRefusal(flow, error) : { errorCode: code, ...details };
      return reply({ status: 'error', errorMsg: message, ...told, ...(error !== noFlow && goesOn) }, status);
    }
  };
}

/** A flow page of the legacy pages has one address for all its screens, container screens have one for each. */
function addressesOf(name: string): readonly string[] {
  const [page = '', screen = ''] = name.split('/');
  const action = pages.get(page)?.action;
  return [`REST/kettro/${name}.jws`, ...(action ? [`${action}?${screen}`] : [])];
}

/** Screens that have an answer of their own. The page answers for the others. */
const answeredScreens = new Set(
  domains
    .flatMap(({ forms, visitors }) => Object.keys({ ...forms, ...visitors?.forms }))
    .flatMap(addressesOf),
);

const nameOf = (path: string, screen: string | null) =>
  answeredScreens.has(`${path}?${screen ?? ''}`) ? `${path}?${screen ?? ''}` : path;

/** Where a reply leads that doesn't say it by itself. */
const usualWay: ReadonlyMap<string, Pick<FormReply, 'transID'>> = new Map(
  [...pages.values()].flatMap(({ action, transitions = [] }) =>
    transitions.flatMap(({ name, is_default }) => (is_default ? [[action, { transID: name }]] : [])),
  ),
);

const reply = (fields: FormReply, status = 200) => Response.json(fields, { status });

/** Opens a page action as a page. */
export function openPages(setting: Setting, sessions: Sessions) {
  const findMarkup = gather(({ pages = {} }) =>
    Object.values(pages).flatMap(({ action, markup }) => (markup ? [[action, markup] as const] : [])),
  );
  return (request: Request, path: string): Response => {
    const session = sessions.admit(request);
    const markup = findMarkup(path, session);
    const query = new URL(request.url).searchParams;
    const row = rowOf(path);
    if (row) checkRequest(row, { method: request.method, uri: [], query, body: {} });
    return htmlPage(markup(callOf(setting, session, path, request.url), query));
  };
}

/** Lists the flow pages with their addresses and transitions for the legacy page controller. */
export const stateMap: StateMap = {
  default_viewmode: 'page',
  csflow_pages: [...pages].map(([name, { action, formName, transitions = [] }]) => ({
    page_name: name,
    action,
    form_name: formName,
    transitions,
  })),
};

function readForm(session: Session, body: string) {
  const sent = Object.fromEntries(new URLSearchParams(body));
  const sealed = sent[encryptedFormField];
  const fields = sealed
    ? { ...sent, ...Object.fromEntries(new URLSearchParams(openSealedForm(session, sealed))) }
    : sent;
  const secret = (field: string) => {
    const value = fields[field] ?? '';
    return sealed && !isWrapped(value) ? value : openSecret(value);
  };
  return { fields, sealed, secret };
}
