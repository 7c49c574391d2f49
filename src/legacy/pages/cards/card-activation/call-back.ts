/** The bank says with each reply which step comes next. */
import type { FlowReply } from '#base/flow';
import type { Step } from '#legacy/runtime/flow/form-flow';
import { showCardDetails } from './card-details';
import { showCards } from './card-list';
import { showConfirmation } from './completion';
import { showExpiryDate } from './expiry-date';
import { ask, type ListedCard, show } from './flow';
import { showOverseasConfirm, showSchedule, showScheduleVerify, showStatus } from './overseas/schedule';
import { showPartnerCards } from './partner-cards';
import { showPin } from './pin';
import renderVerify from './verify.hbs';

const steps: Readonly<Record<string, (reply: FlowReply) => void>> = {
  crdaCardDetails: showCardDetails,
  crdaExpiryDate: showExpiryDate,
  crdaPin: showPin,
  crdaCardList: (reply) => showCards(reply),
  crdaCostcoList: showPartnerCards,
  crdaVerify: showVerify,
  crdaActivated: showConfirmation,
  crdaStatus: showStatus,
  crdaSchedule: showSchedule,
  crdaScheduleVerify: showScheduleVerify,
  crdaOverseasConfirm: showOverseasConfirm,
};

function showVerify({ cardList = [] }: FlowReply & { readonly cardList?: readonly ListedCard[] }): void {
  const cards = cardList.map((card) => ({ label: card.accountName, value: card.accountNumber }));
  show('crda-cardListVerifyScreen', renderVerify({ cards }));
}

export const crdaCallBack = (reply: FlowReply): void => steps[reply.transID ?? '']?.(reply);

/** Tells the bank of something that changes nothing yet. */
export const send = (step: Omit<Step, 'expects'>): void =>
  ask({ ...step, expects: Object.keys(steps) }, crdaCallBack);
