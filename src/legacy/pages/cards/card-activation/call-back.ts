/** The bank says with each reply which step comes next. */
import type { FlowReply } from '#base/flow';
import { viewAfter } from '#legacy/runtime/flow/app-controller';
import type { Step } from '#legacy/runtime/flow/form-flow';
import { showRefusal } from '#legacy/runtime/steps/send';
import { showCardDetails } from './card-details';
import { showCards } from './card-list';
import { aboutToActivate } from './completion';
import { showExpiryDate } from './expiry-date';
import { ask, type ListedCard, show } from './flow';
import { showSchedule, showScheduleVerify, showStatus } from './overseas/schedule';
import { showPartnerCards } from './partner-cards';
import { showPin } from './pin';
import renderVerify from './verify.hbs';

const steps: Readonly<Record<string, (reply: FlowReply) => void>> = {
  'crda-input-validate': showCardDetails,
  'crda-expiry-date': showExpiryDate,
  'crda-secPin': showPin,
  'crda-cardActivationList': (reply) => showCards(reply),
  'crda-cardActivationCostcoList': showPartnerCards,
  'crda-cardListVerifyScreen': showVerify,
  'crda-statusView': showStatus,
  'OS-ScheOrRescheView': showSchedule,
  scheduleVerify: showScheduleVerify,
};

function showVerify({ cardList = [] }: FlowReply & { readonly cardList?: readonly ListedCard[] }): void {
  aboutToActivate(cardList);
  const cards = cardList.map((card) => ({ label: card.accountName, value: card.accountNumber }));
  show('crda-cardListVerifyScreen', renderVerify({ cards }));
}

const crdaCallBack = (reply: FlowReply): void => (steps[viewAfter(reply) ?? ''] ?? showRefusal)(reply);

/** Tells the bank of something that changes nothing yet. */
export const send = (step: Step): void => ask(step, crdaCallBack);
