/** The registration's flow at the bank, and its steps on the page. */
import type { FlowReply } from '#base/flow';
import type { FlowCall } from '#legacy/runtime/flow/call-flow';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { emptyFields, send } from '#legacy/runtime/steps/send';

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

type Deed =
  | 'accDetailsValidate'
  | 'displaySecHint'
  | 'credentials'
  | 'questions'
  | 'partnerCards'
  | 'grantAccess'
  | 'enroll';

type Take = (reply: FlowReply) => void;

/** Tells the flow what the customer did, with all that he has entered. */
export function tell(deed: Deed, goOn: Take, refuse?: Take): void {
  const event = document.querySelector<HTMLInputElement>('#registrationForm #eiName');
  if (event) event.value = deed;
  call({ viewmode: 'popup', screenName: `ktro_reg_${deed}` }, goOn, refuse);
}

/** Begins the flow: there is no form yet. */
export const begin = (goOn: Take): void =>
  call(
    {
      viewmode: 'page',
      formModel: { fromForgotUser: 'Y', preloginFlowStart: 'Y' },
      screenName: 'ktro_reg_start',
    },
    goOn,
  );

function call(details: FlowCall, goOn: Take, refuse?: Take): void {
  window.currentPage = 'inAppReg';
  void send({ pagename: 'regform', ...details }, goOn, refuse);
}

/** What the bank has taken needn't stay on the page. */
export const clearFields = (): void => emptyFields(area());
