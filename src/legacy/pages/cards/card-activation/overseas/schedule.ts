/** The days on which a card pays out cash abroad: to be chosen, changed or dropped. */
import { today } from '#base/days';
import { accountLabel, fillIn, noValue } from '#base/text';
import { KT } from '#legacy/record/record';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { canBeChosen, offerDays, pickDay } from '#legacy/runtime/pickers/calendar';
import { showRefusal } from '#legacy/runtime/steps/send';
import { type Card, type Next, road, show } from '../flow';
import { texts } from '../texts';
import renderConfirmation from './confirmation.hbs';
import { lastDays, shownDays } from './days';
import renderSchedule from './schedule.hbs';
import renderStatus from './status.hbs';
import renderVerify from './verify.hbs';

interface Chosen {
  /** The card that was tapped, and as it will be once the days are chosen. Replies need not name it again. */
  card: Partial<Card>;
  /** By which the bank knows it here. */
  cardNo: string;
  /** As the bank calls the event that drops the days. */
  cancelEvent?: string | undefined;
}

const chosen = road.keep((): Chosen => ({ card: {}, cardNo: '' }));

const [firstField, lastField] = ['scheOrReschStartDateField', 'scheOrReschEndDateField'] as const;

/** When does the card pay out cash abroad? */
export function askForSchedule(cardNo: string) {
  const card = road.state.listed.find(({ accountId }) => accountId === cardNo) ?? {};
  Object.assign(chosen(), { card, cardNo });
  return bankStep('crda/ktro_crda_landingPage', 'cardAbroad', { cardNo });
}

export const showStatus = ({ card: told }: Next): void => {
  const card = told ?? chosen().card;
  const facts = [
    { label: texts.card, value: accountLabel(card) },
    { label: texts.status, value: card.state ?? texts.notActive },
  ];
  show('crda-statusView', renderStatus({ facts }));
};

export function showSchedule({ maxDays, cancelEvent, reply, ...told }: Next): void {
  if (!maxDays) return showRefusal(reply);
  const { card: known, cardNo = chosen().cardNo } = told;
  // The bank needn't say again of which kind it is.
  const card = { ...(known ?? chosen().card), cardType: known?.cardType ?? chosen().card.cardType };
  Object.assign(chosen(), { card, cardNo, cancelEvent });
  const fields = [
    { id: firstField, label: texts.firstDay, isPicker: true },
    { id: lastField, label: texts.lastDay, isPicker: true },
  ];
  // The bank need not say on which days: it tells how they are dropped.
  const canStop = card.from !== undefined || cancelEvent !== undefined;
  show('OS-ScheOrRescheView', renderSchedule({ name: accountLabel(card), maxDays, fields, canStop }));

  const { startdate = texts.firstDay, enddate = texts.lastDay } =
    KT.getcrdaInputErrorMessages()?.CALENDAR ?? {};
  const bounds = () => lastDays(textIn(firstField), maxDays);
  offerDays(lastField, { title: enddate, days: bounds, chosen: card.to });
  offerDays(firstField, {
    title: startdate,
    days: () => ({ earliest: today() }),
    chosen: card.from,
    take: () => canBeChosen(textIn(lastField), bounds()) || pickDay(lastField),
  });
}

/** What the customer has chosen, for the bank to repeat. */
export function scheduleAccess() {
  const { card, cardNo } = chosen();
  const [startDate, endDate] = [textIn(firstField), textIn(lastField)];
  chosen().card = { ...card, from: startDate, to: endDate };
  return bankStep('crda/ktro_crda_actOrdeactCard', 'overseasRecap', {
    cardNo,
    cardType: card.cardType,
    startDate,
    endDate,
    status: 'A',
  });
}

export function CancelScheOrReschAccess() {
  const { card, cardNo, cancelEvent } = chosen();
  chosen().card = { ...card, from: undefined, to: undefined };
  const step = bankStep('crda/ktro_crda_scheduleCancelAccess', 'cancelSchedule', {
    cardNo,
    cardType: card.cardType,
    status: 'D',
    cancelFlag: 'TRUE',
  });
  return { ...step, event: cancelEvent ?? step.event };
}

/** What the bank doesn't repeat is as the customer has chosen it. */
function asOrdered(told?: Card): Partial<Card> {
  const { card } = chosen();
  return { ...card, ...told, from: told?.from ?? card.from, to: told?.to ?? card.to };
}

export function showScheduleVerify({ card: told }: Next): void {
  const card = asOrdered(told);
  const facts = [
    { label: texts.card, value: accountLabel(card) },
    { label: texts.firstDay, value: dayLabel(card.from) },
    { label: texts.lastDay, value: dayLabel(card.to) },
  ];
  show('scheduleVerify', renderVerify({ facts }));
}

export function showOverseasConfirm(told?: Card): void {
  const card = asOrdered(told);
  const message = shownDays(texts.isOnAbroad, card) ?? texts.isOffAbroad;
  const label = accountLabel(card) || noValue;
  show('overseasConfirm', renderConfirmation({ message: fillIn(message, { card: label }) }));
}
