/** The activation's flow at the bank, and its steps on the page. */

import type { EntryOf, StepReply } from '#bank/calls';
import type { Day } from '#base/days';
import type { FormReply } from '#base/flow';
import { type Having, numberIn, listedIfTold } from '#base/told';
import { lookUp } from '#base/words';
import { type FlowOutcome, FormFlow, type Refusal, type RowStep } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { nameInAddress } from '#legacy/runtime/navigation/transitions';
import { type Account, accountIn, isCard } from '#legacy/runtime/profile/profile';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { emptyFields, follow, leaveRoad, showRefusal } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import type { Rendered } from '#legacy/toolkit/templates';
import { texts } from './texts';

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

/** The bank says with each reply which step comes next, and brings what that shows. */
export type Told = FormReply & StepReply<'crda/ktro_crda_landingPage', ''>;

export interface Card extends Account {
  readonly cardType?: string;
  /** What the customer reads of its state, as far as the bank tells it. */
  readonly state?: string;
  readonly isActive: boolean;
  /** It waits to be activated, for all that is known. */
  readonly isNew: boolean;
  /** The days on which it pays out cash abroad. */
  readonly from?: Day;
  readonly to?: Day;
}

const states = { active: texts.active, inactive: texts.waits, locked: texts.locked };

/** As the profile has it. */
const statuses = {
  ACT: 'active',
  NOC: 'inactive',
  DCT: 'inactive',
  PBA: 'inactive',
  LOCK: 'locked',
  TLCK: 'locked',
} as const;

export function cardIn({ status: told, from, to, cardType, ...listed }: EntryOf<Told['cardList']>): Card {
  const account: Account = accountIn(listed);
  const code = account.productAccountStatusCode;
  const status = told ?? lookUp(statuses, code, code);
  return {
    ...account,
    // Where the reply doesn't say it, the profile knows credit cards.
    cardType: cardType ?? (isCard(account) ? 'CREDIT' : undefined),
    from,
    to,
    state: status && lookUp(states, status, texts.notActive),
    isActive: status === 'active',
    isNew: !status || status === 'inactive',
  };
}

/** Nothing where the bank doesn't tell them. */
export const cardsIn = (listed: Told['cardList']): readonly Having<'accountId', Card>[] | undefined =>
  listedIfTold('accountId', listed)?.map((one) => ({ ...cardIn(one), accountId: one.accountId }));

/** The bank may call the event otherwise. */
const eventIn = (told: Told): string | undefined => {
  const event: unknown = Reflect.get(told, told.eiName ?? '_eventId');
  return typeof event === 'string' ? event : undefined;
};

export const nextIn = ({ card, cardList, ...told }: Told) => ({
  /** What the holder is asked. */
  fields: told.fieldList,
  /** The card that he has chosen. */
  card: card && cardIn(card),
  cards: cardsIn(cardList),
  /** Those of a partner, which can be activated together. */
  partnerCards: cardsIn(told.listofCostcoCards),
  /** Of cash abroad: how many days can follow on the first, and the event that drops them. */
  maxDays: numberIn(told.maxDays),
  cancelEvent: eventIn(told),
  cardNo: told.cardNo,
  /** What the bank says besides. */
  reply: told as FormReply,
});

/** What a step shows. */
export type Next = ReturnType<typeof nextIn>;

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
  /** The cards among which he chooses. */
  listed: readonly Card[];
}

/** The registration is a step of this road, too: back from there leads to the activated card. */
export const road = new Road([activationPage, 'kettro-regform'], (scope): Activation => ({
  flow: new FormFlow('crda', scope),
  trail: [],
  checkedNumber: '',
  crdaAccessPoint: '',
  listed: [],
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

type Take<Reply> = (reply: Reply) => void;

/** What the bank has taken doesn't stay on the page. After a no, only secrets have to be typed anew. */
function takeUp<Reply>(sending: Promise<FlowOutcome<Reply>>, goOn: Take<Reply>): void {
  const refuse = (refusal: Refusal) => {
    emptyFields(area(), '[type=password]');
    showRefusal(refusal);
  };
  const take = (reply: Reply) => {
    forgetTyped();
    goOn(reply);
  };
  void follow(sending, take, refuse);
}

export const ask = <Reply>(step: RowStep<'crda', Reply>, goOn: Take<Reply>): void =>
  takeUp(road.state.flow.ask({ ...step, viewmode: 'page' }), goOn);

export const submit = <Reply>(step: RowStep<'crda', Reply>, whereToLook: string, goOn: Take<Reply>): void =>
  takeUp(road.state.flow.submit({ ...step, whereToLook, viewmode: 'page' }), goOn);
