/** The flows for a forgotten user id and a forgotten password. */
import type { FlowReply } from '#base/flow';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { showPage } from '#legacy/runtime/flow/views';
import { showMarkup } from '#legacy/toolkit/templates';
import { emptyFields, enteredIn, follow } from '#legacy/runtime/steps/send';
import renderSteps from './steps.hbs';
import { texts } from './texts';

/** Their pages at the bank. */
const flowPages = { choice: 'userDecission', userId: 'forgotcreduid', password: 'forgotcredpwd' } as const;
export type Forgotten = 'userId' | 'password';

interface Recovery {
  /** What the customer is about to get; nothing while he chooses. */
  forgotten?: Forgotten;
  flow?: FormFlow<string>;
}

const page = 'kettro-userDecission';

export const road = new Road([page], (): Recovery => ({}));

const steps = () => document.getElementById('forgotSteps');

type Take = (reply: FlowReply) => void;

/** Begins a flow, or the choice between them. */
export function begin(name: keyof typeof flowPages, screenName: string, goOn: Take): void {
  const flow = new FormFlow(flowPages[name], road.scope);
  road.state.flow = flow;
  void follow(flow.ask({ fields: { preloginFlowStart: 'Y' }, viewmode: 'page', screenName }), (reply) => {
    showPage(page);
    const place = steps();
    if (place && !place.firstChild) showMarkup(place, renderSteps({}));
    goOn(reply);
  });
}

/** All that the customer has entered. */
const entered = () => ({ event: 'success', ...enteredIn('forgotCred-form'), viewmode: 'popup' }) as const;

export function tellDetails(goOn: Take): void {
  const sending = road.state.flow?.ask({
    ...entered(),
    screenName: 'ktro_forgotCred_details',
  });
  if (sending) void follow(sending, goOn);
}

export function tellPassword(goOn: Take): void {
  const sending = road.state.flow?.submit({
    ...entered(),
    screenName: 'ktro_forgotCred_password',
    whereToLook: texts.whereToLook,
  });
  if (sending) void follow(sending, goOn);
}

/** Nothing of an earlier visit is to show. */
export const clearSteps = (): void => steps()?.replaceChildren();

export const clearFields = (): void => emptyFields(steps());
