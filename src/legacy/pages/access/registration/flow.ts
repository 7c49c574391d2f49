/** The registration's flow at the bank, and its steps on the page. */
import type { StepReply } from '#bank/calls';
import { bankStep, FormFlow, type Refusal, type RowStep } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { emptyFields, follow, formStep, showRefusal } from '#legacy/runtime/steps/send';
import { texts } from './texts';

/** The steps that the address names. Those between them have no name of their own. */
const named = {
  ftlanding: 'regLanding',
  inAppSetup: 'regSetup',
  inAppAccDetails: 'regAccountDetails',
  inAppRegScreen: 'regCredential',
  inAppEnrollPage: 'regEnroll',
} as const;

type Step =
  | (typeof named)[keyof typeof named]
  | 'regSecurityQuestion'
  | 'regSelectSQ'
  | 'regCosctoCrda'
  | 'regGrantAccess'
  | 'regDone';

const area = () => document.getElementById('regSteps');

export function go(step: Step, direction: 'forward' | 'reverse' = 'forward'): void {
  goToStep(step, direction);
  const name = Object.entries(named).find(([, id]) => id === step)?.[0];
  if (name) browserFunc.setHashValue(name);
}

/** Back to the named step before the one that shows. The browser's own buttons may have changed the address. */
export function hashChangeButton(): void {
  const steps = Object.values(named);
  const before = steps[steps.findIndex((id) => id === shownStep(area())?.id) - 1];
  if (before) go(before, 'reverse');
}

export const page = 'kettro-regform';

export const road = new Road([page], (scope) => ({
  flow: new FormFlow('regform', scope),
  /** The customer has activated a card first, and returns there. */
  cameFromActivation: false,
}));

export type Offer = StepReply<'regform/ktro_reg_start', ''>;

type Take<Reply> = (reply: Reply) => void;

/** It goes along whole with each step. */
export const form = 'registrationForm';

/** Without a key the bank has ended the flow, as after a lost answer. Only the customer's card begins another. */
function refuseStep(refusal: Refusal): void {
  if (!refusal.fek && !road.state.cameFromActivation) go('regAccountDetails', 'reverse');
  showRefusal(refusal);
}

/** Tells the flow what the customer did. Nothing counts before he enrols. */
export const tell = <Reply>(
  step: RowStep<'regform', Reply>,
  goOn: Take<Reply>,
  refuse: Take<Refusal> = refuseStep,
): void => void follow(road.state.flow.ask({ ...step, viewmode: 'popup' }), goOn, refuse);

export function enroll(goOn: () => void): void {
  const step = formStep('regform/ktro_reg_enroll', 'enroll', form);
  const { whereToLook } = texts;
  void follow(road.state.flow.submit({ ...step, viewmode: 'popup', whereToLook }), goOn, refuseStep);
}

/** Begins the flow: there is no form yet. */
export function begin(goOn: Take<Offer>): void {
  road.end();
  const step = bankStep('regform/ktro_reg_start', '', { fromForgotUser: 'Y', preloginFlowStart: 'Y' });
  void follow(road.state.flow.ask({ ...step, viewmode: 'page' }), goOn);
}

/** What the bank has taken needn't stay on the page. */
export const clearFields = (): void => emptyFields(area());
