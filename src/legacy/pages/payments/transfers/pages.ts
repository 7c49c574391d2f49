/** Payments, and transfers between the customer's accounts. */
import '#legacy/runtime/steps/steps';
import { customerProfile } from '#legacy/runtime/profile/profile';
import { KT } from '#legacy/record/record';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { begin } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import { showBarCode } from './bar-code';
import { verify } from './review';
import { road, type SetUp, setUpStep } from './road';
import { type Beginning, showSetUp } from './set-up';
import './transfers.css';

interface Opening extends Beginning {
  /** The customer has a bill, and nothing is known of the payment before its number. */
  readonly isByBarCode?: boolean;
  /** The reference of a planned payment that is to change. */
  readonly levelThreeReferenceNo?: string;
}

/** Each payment has a flow of its own. */
export function open(opening: Opening, event = 'initPnt'): Promise<void> {
  road.end();
  const { isByBarCode, levelThreeReferenceNo, ...beginning } = opening;
  const starting = road.state.flow.ask({
    event: levelThreeReferenceNo ? 'editScheduled' : event,
    fields: { levelThreeReferenceNo },
    viewmode: 'page',
    screenName: 'ktro_common_noForm',
  });
  return begin(starting, (reply: SetUp) => {
    browserFunc.setHashValue('initPNTPage');
    road.state.setUp = reply;
    if (isByBarCode) showBarCode(true);
    else showSetUp(reply, beginning);
  });
}

const makeAnotherTrans = (): void => void open({}, 'scheduleAnother');

function pntCancelTransactionClick(): void {
  const isCardOnly = customerProfile()?.isCardOnlyAcc;
  showPopup({
    popupid: 'cancelpayment',
    heading: isCardOnly ? KT.getCancelPymtHeader() : KT.getCancelTxnHeader(),
    content: (isCardOnly ? KT.getCancelPymtMessage() : KT.getCancelTxnMessage()) ?? '',
    leftLabel: KT.getCancelBtnLabel() ?? commonTexts.cancel,
    rightLabel: KT.getDeleteConfirmLabel() ?? commonTexts.yes,
    rightBtnFunc: () => cancelPopup(returnToAccounts),
  });
}

/** Who has come to change a planned payment goes on among these. */
const leave = (): void => (road.state.setUp.planned ? KT.viewSchedule.open() : returnToAccounts());

bind(document, {
  'tap .pnt-leave': leave,
  'tap #pnt-done': returnToAccounts,
  'tap #pt-setup-next': () => void verify(),
  'tap .pntBack1': () => goToStep(setUpStep, 'reverse'),
  'tap .pnt-cancel': pntCancelTransactionClick,
  'tap #make_another_payment': makeAnotherTrans,
});
