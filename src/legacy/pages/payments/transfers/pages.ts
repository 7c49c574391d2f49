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
import { verify } from './review';
import { road, type SetUp } from './road';
import { type Beginning, showSetUp } from './set-up';
import './transfers.css';

/** Each payment has a flow of its own. */
export function open(beginning: Beginning, event = 'initPnt'): Promise<void> {
  road.end();
  const start = { event, viewmode: 'page', screenName: 'ktro_common_noForm', expects: 'pntSetup' } as const;
  return begin(road.state.flow.ask(start), (reply: SetUp) => {
    browserFunc.setHashValue('initPNTPage');
    showSetUp(reply, beginning);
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

bind(document, {
  'tap .pnt-leave, #pnt-done': returnToAccounts,
  'tap #pt-setup-next': () => void verify(),
  'tap .pntBack1': () => goToStep('initPnT', 'reverse'),
  'tap .pnt-cancel': pntCancelTransactionClick,
  'tap #make_another_payment': makeAnotherTrans,
});
