/** The flows for a forgotten user id and a forgotten password. */
import type { StepReply } from '#bank/calls';
import { FormFlow, type RowStep } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { showPage } from '#legacy/runtime/flow/views';
import { showMarkup } from '#legacy/toolkit/templates';
import { emptyFields, follow, formStep } from '#legacy/runtime/steps/send';
import renderSteps from './steps.hbs';
import { texts } from './texts';

/** The choice between the two flows, and these. */
type FlowPage = 'userDecission' | 'forgotcreduid' | 'forgotcredpwd';

export type Forgotten = 'userId' | 'password';

interface Recovery {
  /** What the customer is about to get; nothing while he chooses. */
  forgotten?: Forgotten;
  flow?: FormFlow<FlowPage>;
}

const page = 'kettro-userDecission';

export const road = new Road([page], (): Recovery => ({}));

const steps = () => document.getElementById('forgotSteps');

type Take<Reply> = (reply: Reply) => void;

/** For the first step of each. */
export const firstFields = { preloginFlowStart: 'Y' } as const;

/** Begins a flow, or the choice between them. */
export function begin<Reply>(step: RowStep<FlowPage, Reply>, goOn: Take<Reply>): void {
  const flow = new FormFlow(step.pagename, road.scope);
  road.state.flow = flow;
  void follow(flow.ask({ ...step, viewmode: 'page' }), (reply) => {
    showPage(page);
    const place = steps();
    if (place && !place.firstChild) showMarkup(place, renderSteps({}));
    goOn(reply);
  });
}

/** It goes along whole with each step. */
const form = 'forgotCred-form';

const details = {
  userId: 'forgotcreduid/ktro_forgotCred_details',
  password: 'forgotcredpwd/ktro_forgotCred_details',
} as const;

export function tellDetails(goOn: Take<StepReply<(typeof details)[Forgotten], 'success'>>): void {
  const { flow, forgotten } = road.state;
  if (!flow || !forgotten) return;
  const step = formStep(details[forgotten], 'success', form);
  void follow(flow.ask({ ...step, viewmode: 'popup' }), goOn);
}

export function tellPassword(goOn: () => void): void {
  const step = formStep('forgotcredpwd/ktro_forgotCred_password', 'success', form);
  const { whereToLook } = texts;
  const sending = road.state.flow?.submit({ ...step, viewmode: 'popup', whereToLook });
  if (sending) void follow(sending, goOn);
}

/** Nothing of an earlier visit is to show. */
export const clearSteps = (): void => steps()?.replaceChildren();

export const clearFields = (): void => emptyFields(steps());
