/** The enrolment's flow at the bank, and its steps on the page. */
import type { FlowReply } from '#base/flow';
import { KT } from '../../record/record';
import { elementWithId } from '../../toolkit/elements';
import { appController } from '../../runtime/flow/app-controller';
import { navigate } from '../../runtime/navigation/transitions';
import { blockPage, unblockUI } from '../../runtime/page/loader';

type Step = 'tdk-page1' | 'tdk-page2' | 'tdk-page3' | 'tdk-page4';

let shown: Step | '' = '';

export function _tindrelPageNavigate(inpage: Step, direction: 'forward' | 'reverse' = 'forward'): void {
  // The first page is drawn anew, and comes in place of itself.
  navigate({ outpage: shown === inpage ? '' : shown, inpage, direction, navigation: 'slide' });
  shown = inpage;
  scrollTo(0, 0);
  elementWithId(inpage, HTMLElement)?.focus({ preventScroll: true });
}

/** Tells the bank what the customer wants; without a wish the flow begins. The reply may be a refusal. */
export function tell(wish: '' | 'activate' | 'refuse', take: (reply: FlowReply) => void): void {
  const event = document.querySelector<HTMLInputElement>('#kettro-tindrel #eiName');
  if (event) event.value = wish;
  blockPage();
  void appController({
    appname: 'kettro',
    pagename: 'tindrelEnrollment',
    viewmode: wish ? 'popup' : 'page',
    screenName: `ktro_tindrel_${wish || 'start'}`,
    callback: (reply) =>
      KT.mfa?.mfaUserFlowChecks(reply, {
        goOn(answer) {
          unblockUI();
          take(answer);
        },
      }),
  });
}
