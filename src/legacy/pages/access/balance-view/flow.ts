import type { FlowReply } from '#base/flow';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import { replyBehind, showPage } from '#legacy/runtime/flow/views';
import { follow } from '#legacy/runtime/steps/send';
import { texts } from './texts';

const page = 'kettro-tindrel';

interface Enrolment {
  flow: FormFlow<'tindrelEnrollment'>;
  /** Where the customer has come from to the step that shows; empty on the first. */
  cameFrom: '' | 'firstPage' | 'learnMore';
  /** The pages were opened from the menu, not by the sign-on. */
  isSettings: boolean;
  /** What has just been achieved. */
  news: string;
}

export const road = new Road<Enrolment>([page], (scope) => ({
  // Where the sign-on has led here, its flow goes on.
  flow: new FormFlow('tindrelEnrollment', scope, replyBehind(page)),
  cameFrom: '',
  isSettings: false,
  news: '',
}));

type Take = (reply: FlowReply) => void;

const step = (name: string) => ({
  fields: fieldsOfForms('tindrel-form'),
  screenName: `ktro_tindrel_${name}`,
});

export function begin(goOn: Take): void {
  road.end();
  const flow = new FormFlow('tindrelEnrollment', road.scope);
  Object.assign(road.state, { flow, isSettings: true });
  void follow(flow.ask({ ...step('start'), viewmode: 'page' }), (reply) => {
    showPage(page, reply);
    goOn(reply);
  });
}

export function activate(goOn: Take, refuse: Take): void {
  const { whereToLook } = texts;
  const submission = { ...step('activate'), event: 'activate', whereToLook };
  void follow(road.state.flow.submit(submission), goOn, refuse);
}

/** The phone has forgotten the balances by then, whatever the bank says. */
export const decline = (): void => void road.state.flow.ask({ ...step('refuse'), event: 'refuse' });
