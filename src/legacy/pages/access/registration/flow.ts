/** The registration's flow at the bank, and its steps on the page. */
import type { FlowReply } from '#base/flow';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { emptyFields, enteredIn, follow } from '#legacy/runtime/steps/send';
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

type Deed =
  | 'accDetailsValidate'
  | 'displaySecHint'
  | 'credentials'
  | 'questions'
  | 'partnerCards'
  | 'grantAccess'
  | 'enroll';

type Take = (reply: FlowReply) => void;

/** Tells the flow what the customer did, with all that he has entered. Nothing counts before the last deed. */
export function tell(deed: Deed, goOn: Take, refuse?: Take): void {
  const { flow } = road.state;
  const step = {
    event: deed,
    ...enteredIn('registrationForm'),
    viewmode: 'popup',
    screenName: `ktro_reg_${deed}`,
  } as const;
  const { whereToLook } = texts;
  void follow(deed === 'enroll' ? flow.submit({ ...step, whereToLook }) : flow.ask(step), goOn, refuse);
}

/** Begins the flow: there is no form yet. */
export function begin(goOn: Take): void {
  road.end();
  const fields = { fromForgotUser: 'Y', preloginFlowStart: 'Y' };
  const step = { fields, viewmode: 'page', screenName: 'ktro_reg_start' } as const;
  void follow(road.state.flow.ask(step), goOn);
}

/** What the bank has taken needn't stay on the page. */
export const clearFields = (): void => emptyFields(area());
