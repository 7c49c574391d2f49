/** The registration's flow at the bank, and its steps on the page. */
import type { FlowReply } from '#base/flow';
import { KT } from '../../record/record';
import { elementWithId, setClass } from '../../toolkit/elements';
import { clearField } from '../../runtime/fields/field';
import { appController } from '../../runtime/flow/app-controller';
import { page } from '../../runtime/navigation/page-globals';
import { navigate } from '../../runtime/navigation/transitions';
import { browserFunc } from '../../runtime/page/address';
import { blockPage, unblockUI } from '../../runtime/page/loader';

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

let shown: Step | '' = '';

export function go(inpage: Step, direction: 'forward' | 'reverse' = 'forward'): void {
  // A step that was drawn anew comes in place of itself.
  navigate({ outpage: shown === inpage ? '' : shown, inpage, direction, navigation: 'slide' });
  shown = inpage;
  scrollTo(0, 0);
  elementWithId(inpage, HTMLElement)?.focus({ preventScroll: true });
  const name = Object.entries(named).find(([, step]) => step === inpage)?.[0];
  if (name) browserFunc.setHashValue(name);
}

/** Back to the named step before the one that shows. */
export function hashChangeButton(): void {
  const names = Object.keys(named);
  const before = Object.values(named)[names.indexOf(location.hash.slice(1)) - 1];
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

/** Tells the flow what the customer did, with all that he has entered. The reply comes after any further proof. */
export function tell(deed: Deed, take: (reply: FlowReply) => void): void {
  const event = document.querySelector<HTMLInputElement>('#registrationForm #eiName');
  if (event) event.value = deed;
  call(take, `ktro_reg_${deed}`);
}

/** Begins the flow: there is no form yet. */
export const begin = (take: (reply: FlowReply) => void): void =>
  call(take, 'ktro_reg_start', { fromForgotUser: 'Y', preloginFlowStart: 'Y' });

function call(
  take: (reply: FlowReply) => void,
  screenName: string,
  formModel?: Record<string, string>,
): void {
  page.currentPage = 'inAppReg';
  blockPage();
  void appController({
    appname: 'kettro',
    pagename: 'regform',
    viewmode: formModel ? 'page' : 'popup',
    formModel,
    screenName,
    callback: (reply) =>
      KT.mfa?.mfaUserFlowChecks(reply, {
        goOn(answer) {
          unblockUI();
          take(answer);
        },
      }),
  });
}

export const isRefused = ({ status, errorCode }: FlowReply): boolean =>
  status !== 'success' || errorCode !== '0000';

/** Goes on if the bank takes what the customer has entered, else tells him in the step. */
export const accepted = (goOn: (reply: FlowReply) => void) => (reply: FlowReply) => {
  if (isRefused(reply)) _displayErrorMessages(reply, `${shown}Error`);
  else {
    setClass('#registrationForm .notice-bad', 'displayNone', true);
    goOn(reply);
  }
};

export function _displayErrorMessages({ errorMsg = '' }: FlowReply, areaId: string): void {
  const area = document.getElementById(areaId);
  area?.replaceChildren(errorMsg || KT.getErrorMsg().TempDelay.message);
  area?.classList.remove('displayNone');
  const passwords = area?.closest('form')?.querySelectorAll<HTMLInputElement>('[autocomplete=new-password]');
  passwords?.forEach(empty);
  unblockUI();
  scrollTo(0, 0);
}

/** What the bank has taken needn't stay on the page. */
export const clearFields = (): void =>
  document
    .querySelectorAll<HTMLInputElement>('#regSteps input:not([type=radio], [type=checkbox])')
    .forEach(empty);

function empty(field: HTMLInputElement): void {
  clearField(field);
  // The step's button has to know.
  field.dispatchEvent(new Event('input', { bubbles: true }));
}
