/** The flows for a forgotten user id and a forgotten password, and their steps on the page. */
import type { FlowReply } from '#base/flow';
import { KT } from '../../record/record';
import { elementWithId, setClass } from '../../toolkit/elements';
import { showMarkup } from '../../toolkit/templates';
import { clearField } from '../../runtime/fields/field';
import { appController } from '../../runtime/flow/app-controller';
import { navigate } from '../../runtime/navigation/transitions';
import { blockPage, unblockUI } from '../../runtime/page/loader';
import { showAjaxErrorPopup } from '../../runtime/page/network';
import renderSteps from './steps.hbs';

/** The flow pages at the bank. */
const flowPages = { choice: 'userDecission', userId: 'forgotcreduid', password: 'forgotcredpwd' } as const;
export type Forgotten = 'userId' | 'password';

export type Step =
  | 'userDecission'
  | 'forgotPwdHelp'
  | 'forgotCredWrap'
  | 'forgotPwdWrap'
  | 'uidRetrieval'
  | 'pwdRetrieval'
  | 'pwdResetSuccess';

export const state: { flow?: Forgotten; currentAuthType: string } = { currentAuthType: '' };

let shown: Step | '' = '';

export function showPageAnimate(inpage: Step, direction: 'forward' | 'reverse' = 'forward'): void {
  // A step that was drawn anew comes in place of itself.
  navigate({ outpage: shown === inpage ? '' : shown, inpage, direction, navigation: 'slide' });
  shown = inpage;
  scrollTo(0, 0);
  elementWithId(inpage, HTMLElement)?.focus({ preventScroll: true });
  unblockUI();
}

/** Nothing of an earlier visit is to show. */
export function clearSteps(): void {
  document.getElementById('forgotSteps')?.replaceChildren();
  shown = '';
}

/** Begins a flow, or the choice between them. */
export function begin(
  flow: keyof typeof flowPages,
  screenName: string,
  goOn: (reply: FlowReply) => void,
): void {
  blockPage();
  void appController({
    appname: 'kettro',
    pagename: flowPages[flow],
    viewmode: 'page',
    formModel: { preloginFlowStart: 'Y' },
    screenName,
    callback(reply) {
      unblockUI();
      if (isRefused(reply)) return showAjaxErrorPopup('', reply.errorMsg);
      // The page may have come with this reply.
      const steps = document.getElementById('forgotSteps');
      if (steps && !steps.firstChild) showMarkup(steps, renderSteps({}));
      goOn(reply);
    },
  });
}

/** Sends what the customer has entered. Whatever the bank has against it shows in the step. */
export function send(screenName: string, goOn: (reply: FlowReply) => void): void {
  if (!state.flow) return;
  const area = `${shown}Error`;
  blockPage();
  void appController({
    appname: 'kettro',
    pagename: flowPages[state.flow],
    viewmode: 'popup',
    screenName,
    callback: (reply) =>
      KT.mfa?.mfaUserFlowChecks(reply, {
        goOn(answer) {
          unblockUI();
          if (isRefused(answer)) return KT.reg?._displayErrorMessages(answer, area);
          setClass(`#${area}`, 'displayNone', true);
          goOn(answer);
        },
      }),
  });
}

const isRefused = ({ status, errorCode }: FlowReply) => status !== 'success' || errorCode !== '0000';

export function clearFields(): void {
  for (const field of document.querySelectorAll<HTMLInputElement>('#forgotSteps input:not([type=radio])')) {
    clearField(field);
    // The step's button has to know.
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
}
