/** Cards are paid from an account at any bank, also by who is not signed on. */
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/navigation/title-menu';
import { KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { browserFunc } from '#legacy/runtime/page/address';
import { payableCards, payingAccounts, withAccounts } from '#legacy/runtime/profile/profile';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { leaveRoad } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import renderChoice from './choice.hbs';
import { processScanInput, showInput } from './input';
import { ePayCancel, renderEpay } from './recap';
import { page, road, screen } from './road';

function start(show: () => void): Promise<void> {
  road.end();
  const starting = road.state.flow.ask({ ...bankStep(screen, '', {}), viewmode: 'page', isOpening: true });
  return begin(starting, (reply) => {
    // Visitors have to know the numbers.
    road.state.setUp = isSignedOn()
      ? withAccounts(reply, { cardList: payableCards, accounts: payingAccounts })
      : reply;
    browserFunc.setHashValue('epay-input');
    show();
  });
}

export const openInput = (): Promise<void> => start(showInput);

/** Visitors of the app can scan the bill at once. */
export const openChoice = (): Promise<void> => start(() => showSteps(page, renderChoice({})));

function chooseScan(): void {
  showInput();
  void processScanInput();
}

/** To where the payment has begun. Nothing of it is left. */
function ePayInputCancel(): void {
  if (!isSignedOn() && isThick()) void openChoice();
  else leaveRoad();
}

bind(document, {
  'tap .epay-leave, #epay-doneBtn': leaveRoad,
  'tap #epay-choose-scan': chooseScan,
  'tap #epay-choose-input': showInput,
  'tap .epay-input-cancel': ePayInputCancel,
  'tap #epay-scan': () => void processScanInput(),
  'tap #epay-continue': () => void renderEpay(),
  'tap .epay-recap-back': () => goToStep('epay-input', 'reverse'),
  'tap .epay-recap-cancel': () => ePayCancel(ePayInputCancel),
  'tap #epay-another': () => KT.common.goToEpaymentFlow(),
});
