import type { FlowReply } from '#base/flow';
import { send } from '#legacy/runtime/steps/send';

type Take = (reply: FlowReply) => void;

/** Tells the enrolment's flow at the bank what the customer wants; without a wish it begins. */
export function tell(wish: '' | 'activate' | 'refuse', goOn: Take, refuse?: Take): void {
  const event = document.querySelector<HTMLInputElement>('#kettro-tindrel #eiName');
  if (event) event.value = wish;
  void send(
    {
      pagename: 'tindrelEnrollment',
      viewmode: wish ? 'popup' : 'page',
      screenName: `ktro_tindrel_${wish || 'start'}`,
    },
    goOn,
    refuse,
  );
}
