/** The bank says with each reply which step comes next. */
import { viewAfter } from '#legacy/runtime/flow/app-controller';
import type { RowStep } from '#legacy/runtime/flow/form-flow';
import { tellUnknown } from '#legacy/runtime/flow/unknown';
import { showRefusal } from '#legacy/runtime/steps/send';
import { showCardDetails } from './card-details';
import { showCards } from './card-list';
import { aboutToActivate, showConfirmation, showUserIds } from './completion';
import { showExpiryDate } from './expiry-date';
import { ask, type Next, nextIn, road, show, type Told } from './flow';
import { showOverseasConfirm, showSchedule, showScheduleVerify, showStatus } from './overseas/schedule';
import { showPartnerCards } from './partner-cards';
import { showPin } from './pin';
import { texts } from './texts';
import renderVerify from './verify.hbs';

const steps: Readonly<Record<string, (next: Next, told: Told) => void>> = {
  'crda-input-validate': showCardDetails,
  'crda-expiry-date': showExpiryDate,
  'crda-secPin': showPin,
  'crda-cardActivationList': (next) => showCards(next),
  'crda-cardActivationCostcoList': showPartnerCards,
  'crda-cardListVerifyScreen': showVerify,
  'crda-statusView': showStatus,
  'OS-ScheOrRescheView': showSchedule,
  scheduleVerify: showScheduleVerify,
  overseasConfirm: ({ card }) => showOverseasConfirm(card),
  'crda-confirmation': (_, told) => showConfirmation(told),
  'crda-linkToEnroll': (_, { userIdList }) => showUserIds(userIdList),
};

function showVerify({ cards: told }: Next): void {
  const cards = aboutToActivate(told);
  const facts = cards.map((card) => ({ label: card.accountName, value: card.accountNumber }));
  show(
    'crda-cardListVerifyScreen',
    renderVerify({ facts, hasNewPin: road.state.trail.includes('crda-secPin') }),
  );
}

const stepAfter = (told: Told) => steps[viewAfter(told, 'crda') ?? ''];

function crdaCallBack(told: Told): void {
  const showStep = stepAfter(told);
  if (showStep) showStep(nextIn(told), told);
  else showRefusal(told);
}

/** Tells the bank of something that changes nothing yet. */
export const send = (step: RowStep<'crda', Told>): void => ask(step, crdaCallBack);

/** At a page that the app doesn't know, nobody can tell what has been done. */
function end(told: Told, whereToLook: string, show: () => void): void {
  if (stepAfter(told)) crdaCallBack(told);
  else if (told.transID) tellUnknown(whereToLook);
  else show();
}

/** The bank has activated the cards, unless it wants to know more first. */
export const activated = (told: Told): void => end(told, texts.whereToLook, () => showConfirmation(told));

/** The bank has set the days on which a card pays out cash abroad, unless it wants to know more first. */
export const settledAbroad = (told: Told): void =>
  end(told, texts.whereToLookAbroad, () => showOverseasConfirm(nextIn(told).card));
