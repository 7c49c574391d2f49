import type { StepReply } from '#bank/calls';
import { bankStep, FormFlow, type Refusal } from '#legacy/runtime/flow/form-flow';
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

/** What the phone tells of itself. */
const device = () => Object.fromEntries(fieldsOfForms('tindrel-form'));

export function begin(goOn: () => void): void {
  road.end();
  const flow = new FormFlow('tindrelEnrollment', road.scope);
  Object.assign(road.state, { flow, isSettings: true });
  const start = bankStep('tindrelEnrollment/ktro_tindrel_start', '', device());
  void follow(flow.ask({ ...start, viewmode: 'page' }), (reply) => {
    showPage(page, reply);
    goOn();
  });
}

const activation = 'tindrelEnrollment/ktro_tindrel_activate';

type Activated = StepReply<typeof activation, 'activate'>;

export function activate(goOn: (reply: Activated) => void, refuse: (refusal: Refusal) => void): void {
  const step = bankStep(activation, 'activate', device());
  const { whereToLook } = texts;
  void follow(road.state.flow.submit({ ...step, whereToLook }), goOn, refuse);
}

/** The phone has forgotten the balances by then, whatever the bank says. */
export const decline = (): void =>
  void road.state.flow.ask(bankStep('tindrelEnrollment/ktro_tindrel_refuse', 'refuse', device()));
