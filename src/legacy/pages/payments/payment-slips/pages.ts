/** Bar codes with which cards are paid in cash, also for who is not signed on. */
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/navigation/title-menu';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { browserFunc } from '#legacy/runtime/page/address';
import { payableCards, withAccounts } from '#legacy/runtime/profile/profile';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { follow, leaveRoad } from '#legacy/runtime/steps/send';
import { begin } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import './payment-slips.css';
import { road, screen } from './road';
import { enableInOrder, enteredSlip, navigateToAmountSelection, showSetUp, slipData } from './set-up';
import { savePicture, showSlip } from './slip';

/**
 * Also serves the button for another slip: the old road is ended before the first step is asked
 * for again.
 */
export function open(): Promise<void> {
  road.end();
  const starting = road.state.flow.ask({ ...bankStep(screen, '', {}), viewmode: 'page', isOpening: true });
  return begin(starting, (reply) => {
    browserFunc.setHashValue('payslip');
    // For who is signed on, the payable cards join the reply as `cardList`. `showSetUp` offers the
    // cards where it finds that list, and the visitor's form where it doesn't.
    showSetUp(isSignedOn() ? withAccounts(reply, { cardList: payableCards }) : reply);
  });
}

function generate(): Promise<void> {
  const { fields, secrets } = slipData();
  // Read before the call, so the slip shows what was sent even if the form changes while the bank
  // answers.
  const entered = enteredSlip();
  const step = bankStep(screen, 'generate', fields);
  // The reply is spread last: what the bank repeats wins, and what it leaves out keeps the entered
  // value.
  return follow(road.state.flow.ask({ ...step, secrets, viewmode: 'popup' }), (slip) =>
    showSlip({ ...entered, ...slip }),
  );
}

bind(document, {
  'tap .payslip-leave, #payslip-done': leaveRoad,
  'tap #payslip-la-amount-arrow': () => void navigateToAmountSelection(),
  'input #payslip-identity': enableInOrder,
  'tap #barcodeContinue': () => void generate(),
  'tap #payslip-save': savePicture,
  'tap #payslip-another': () => void open(),
});
