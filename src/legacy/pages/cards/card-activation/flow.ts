/** The activation's flow at the bank, and its steps on the page. */
import type { FlowReply } from '#base/flow';
import { clearText, fieldWithId } from '#legacy/runtime/fields/field';
import {
  type FlowOutcome,
  FormFlow,
  type Step as FlowStep,
  type Submission,
} from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { nameInAddress } from '#legacy/runtime/navigation/transitions';
import type { Account } from '#legacy/runtime/profile/profile';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { emptyFields, follow, leaveRoad, showRefusal } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import type { Rendered } from '#legacy/toolkit/templates';

type Step =
  | 'card-check'
  | 'crda-input-validate'
  | 'cvv-content'
  | 'crda-expiry-date'
  | 'crda-secPin'
  | 'crda-cardActivationList'
  | 'crda-cardActivationCostcoList'
  | 'crda-cardListVerifyScreen'
  | 'crda-confirmation'
  | 'crda-linkToEnroll'
  | 'crda-statusView'
  | 'OS-ScheOrRescheView'
  | 'scheduleVerify'
  | 'overseasConfirm';

export interface ListedCard extends Account {
  readonly cardType?: string;
  /** "inactive" while the card waits to be activated. */
  readonly status?: string;
  /** The days on which it pays out cash abroad. */
  readonly from?: string;
  readonly to?: string;
}

const activationPage = 'kettro-crda';
const cardList: Step = 'crda-cardActivationList';

/** "preNavMenu": a visitor has come from the menu, which stands in place of the way back. */
export type AccessPoint = 'preNavMenu' | '';

interface Activation {
  readonly flow: FormFlow<'crda'>;
  /** The steps behind the customer, and the one that shows. */
  readonly trail: Step[];
  /** By which the visitor's card was known, before its details were asked for. */
  checkedNumber: string;
  crdaAccessPoint: AccessPoint;
}

/** The registration is a step of this road, too: back from there leads to the activated card. */
export const road = new Road([activationPage, 'kettro-regform'], (scope): Activation => ({
  flow: new FormFlow('crda', scope),
  trail: [],
  checkedNumber: '',
  crdaAccessPoint: '',
}));

/** What stands at the top of the first step. */
export const wayBack = () =>
  road.state.crdaAccessPoint && road.state.trail.length === 0
    ? { menu: 'crda', cancel: 'crda-cancel' }
    : { back: 'crda-back' };

const area = () => document.getElementById('crdaSteps');

export const clearSteps = (): void => area()?.replaceChildren();

/** Card numbers, PINs and whatever else tells of the customer. Chosen days stay. */
export const forgetTyped = (): void =>
  emptyFields(area(), 'input:not([type=radio], [type=checkbox], [data-picker])');

/** To a step that is behind the customer, as he left it. */
export function returnTo(step: Step): void {
  const { trail } = road.state;
  trail.length = trail.lastIndexOf(step) + 1;
  goToStep(step, 'reverse');
  nameInAddress(step);
}

/** Draws the step anew, and goes there. The list is always the same one; other steps come anew for each card. */
export function show(step: Step, markup: Rendered): void {
  const { trail } = road.state;
  const place = step === cardList ? trail.indexOf(step) : -1;
  if (place >= 0) trail.length = place;
  trail.push(step);
  showSteps(activationPage, markup, place < 0 ? 'forward' : 'reverse');
  nameInAddress(step);
}

export function back(): void {
  forgetTyped();
  const before = road.state.trail.at(-2);
  if (before) returnTo(before);
  else leaveRoad();
}

/** Back to the cards, where the customer has come from there. */
export function cancel(): void {
  forgetTyped();
  const cards = road.state.trail.slice(0, -1).findLast((step) => step.startsWith('crda-cardActivation'));
  if (cards) returnTo(cards);
  else leaveRoad();
}

type Take = (reply: FlowReply) => void;

/** Whatever the bank says, what was typed doesn't stay on the page. */
function takeUp(sending: Promise<FlowOutcome>, goOn: Take): void {
  const forgetful = (take: Take) => (reply: FlowReply) => {
    forgetTyped();
    take(reply);
  };
  void follow(sending, forgetful(goOn), forgetful(showRefusal));
}

export const ask = (step: Omit<FlowStep, 'viewmode'>, goOn: Take): void =>
  takeUp(road.state.flow.ask({ viewmode: 'page', ...step }), goOn);

export const submit = (step: Omit<Submission, 'viewmode'>, goOn: Take): void =>
  takeUp(road.state.flow.submit({ viewmode: 'page', ...step }), goOn);

export function typedIn(fieldId: string): string {
  const field = fieldWithId(fieldId);
  return field ? clearText(field) : '';
}
