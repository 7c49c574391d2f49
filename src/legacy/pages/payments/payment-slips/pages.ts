/** Bar codes with which cards are paid in cash, also for who is not signed on. */
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/navigation/title-menu';
import { browserFunc } from '#legacy/runtime/page/address';
import { follow, inPlace, leaveRoad } from '#legacy/runtime/steps/send';
import { begin } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import './payment-slips.css';
import { road } from './road';
import { enableInOrder, navigateToAmountSelection, type SetUp, showSetUp, slipData } from './set-up';
import { savePicture, showSlip, type Slip } from './slip';

export function open(): Promise<void> {
  road.end();
  const starting = road.state.flow.ask({
    viewmode: 'page',
    screenName: 'ktro_common_noForm',
  });
  return begin(starting, (reply: SetUp) => {
    browserFunc.setHashValue('payslip');
    showSetUp(reply);
  });
}

const generate = (): Promise<void> =>
  follow(road.state.flow.ask({ ...inPlace, ...slipData(), event: 'generate' }), (reply: Slip) =>
    showSlip(reply),
  );

bind(document, {
  'tap .payslip-leave, #payslip-done': leaveRoad,
  'tap #payslip-la-amount-arrow': () => void navigateToAmountSelection(),
  'input #payslip-identity': enableInOrder,
  'tap #barcodeContinue': () => void generate(),
  'tap #payslip-save': savePicture,
  'tap #payslip-another': () => void open(),
});
