/** The days on which a card pays out cash abroad: to be chosen, changed or dropped. */
import type { FlowReply } from '#base/flow';
import { today } from '#base/days';
import { accountLabel, fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { canBeChosen, offerDays, pickDay } from '#legacy/runtime/pickers/calendar';
import { stateOf } from '../card-list';
import { type ListedCard, road, show, typedIn } from '../flow';
import { texts } from '../texts';
import renderConfirmation from './confirmation.hbs';
import { lastDays, shownDays } from './days';
import renderSchedule from './schedule.hbs';
import renderStatus from './status.hbs';
import renderVerify from './verify.hbs';

interface OfCard extends FlowReply {
  readonly card?: ListedCard;
}

interface Schedule extends OfCard {
  readonly maxDays: number;
  /** The event that ends the schedule. */
  readonly cancelEvent: string;
}

interface Chosen {
  schedule?: Schedule;
  /** The card as it will be, where the bank doesn't repeat it. */
  ordered?: ListedCard;
}

const chosen = road.keep((): Chosen => ({}));

const ordered = ({ card }: OfCard): ListedCard => card ?? chosen().ordered ?? {};

const [firstField, lastField] = ['scheOrReschStartDateField', 'scheOrReschEndDateField'] as const;

export const showStatus = (reply: FlowReply): void => {
  const { card = {} } = reply as OfCard;
  const facts = [
    { label: texts.card, value: accountLabel(card) },
    { label: texts.status, value: stateOf(card) },
  ];
  show('crda-statusView', renderStatus({ facts }));
};

export function showSchedule(reply: FlowReply): void {
  const schedule = reply as Schedule;
  const { card = {}, maxDays } = schedule;
  chosen().schedule = schedule;
  const fields = [
    { id: firstField, label: texts.firstDay, isPicker: true },
    { id: lastField, label: texts.lastDay, isPicker: true },
  ];
  const isScheduled = card.from !== undefined;
  show('OS-ScheOrRescheView', renderSchedule({ name: accountLabel(card), maxDays, fields, isScheduled }));

  const { startdate = texts.firstDay, enddate = texts.lastDay } =
    KT.getcrdaInputErrorMessages()?.CALENDAR ?? {};
  const bounds = () => lastDays(typedIn(firstField), maxDays);
  offerDays(lastField, { title: enddate, days: bounds, chosen: card.to });
  offerDays(firstField, {
    title: startdate,
    days: () => ({ earliest: today() }),
    chosen: card.from,
    take: () => canBeChosen(typedIn(lastField), bounds()) || pickDay(lastField),
  });
}

/** What the customer has chosen, for the bank to repeat. */
export function scheduleAccess() {
  const { card } = chosen().schedule ?? {};
  chosen().ordered = { ...card, from: typedIn(firstField), to: typedIn(lastField) };
  return {
    event: 'overseasRecap',
    fields: {
      cardNo: card?.accountId,
      status: 'A',
      cardType: card?.cardType,
      startDate: typedIn(firstField),
      endDate: typedIn(lastField),
    },
    screenName: 'ktro_crda_actOrdeactCard',
  };
}

export function CancelScheOrReschAccess() {
  const { card, cancelEvent } = chosen().schedule ?? {};
  chosen().ordered = { ...card, from: undefined, to: undefined };
  return {
    event: cancelEvent,
    fields: { cardNo: card?.accountId, status: 'D', cardType: card?.cardType, cancelFlag: 'TRUE' },
    screenName: 'ktro_crda_scheduleCancelAccess',
  };
}

export function showScheduleVerify(reply: FlowReply): void {
  const card = ordered(reply);
  const facts = [
    { label: texts.card, value: accountLabel(card) },
    { label: texts.firstDay, value: dayLabel(card.from) },
    { label: texts.lastDay, value: dayLabel(card.to) },
  ];
  show('scheduleVerify', renderVerify({ facts }));
}

export function showOverseasConfirm(reply: FlowReply): void {
  const card = ordered(reply);
  const message = shownDays(texts.isOnAbroad, card) ?? texts.isOffAbroad;
  show('overseasConfirm', renderConfirmation({ message: fillIn(message, { card: accountLabel(card) }) }));
}
