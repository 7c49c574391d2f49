/** Payments, and transfers between the customer's accounts. */
import '#legacy/runtime/steps/steps';
import { isSet } from '#base/told';
import { customerProfile, ownTargets, payers, withAccounts } from '#legacy/runtime/profile/profile';
import { KT } from '#legacy/record/record';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import type { Fact } from '#legacy/runtime/steps/result';
import { begin } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import { payScannedBill, showBarCode } from './bar-code';
import { describe } from './form';
import { companions } from './parties';
import { verify } from './review';
import { type Origin, road, type SetUp, setUpStep } from './road';
import { type Beginning, payCompany, showSetUp } from './set-up';
import './transfers.css';
import type { Merchant } from '../shared/payee';
import { withPayees } from '../shared/payee-list';

interface Opening extends Beginning, Partial<Planned> {
  /** The customer has a bill, and nothing is known of the payment before its number. */
  readonly isByBarCode?: boolean;
  readonly origin?: Origin;
  /** The number of a bill that the phone has scanned among the payees. */
  readonly barcodeNumber?: string;
}

/** A planned payment that is to change, as the customer has read of it. */
export interface Planned extends Pick<SetUp, 'isRepeated' | 'plannedFor'> {
  readonly levelThreeReferenceNo: string;
  readonly known: readonly Fact[];
}

const first = 'PNT_Flow/ktro_common_noForm';

/** Each payment has a flow of its own. */
export function open(opening: Opening, event: 'initPnt' | 'scheduleAnother' = 'initPnt'): Promise<void> {
  road.end();
  const { state } = road;
  const {
    isByBarCode,
    levelThreeReferenceNo,
    known,
    isRepeated,
    plannedFor,
    origin = {},
    barcodeNumber,
    ...beginning
  } = opening;
  state.origin = origin;
  const step = levelThreeReferenceNo
    ? bankStep(first, 'editScheduled', { levelThreeReferenceNo })
    : bankStep(first, event, companions());
  const starting = state.flow.ask({ ...step, viewmode: 'page', isOpening: true });
  return begin(withPayees(starting, road.scope), (reply) => {
    browserFunc.setHashValue('initPNTPage');
    const setUp = withAccounts(reply, { accounts: payers, ownAccounts: ownTargets });
    // Where the bank doesn't fill it in, the customer does, and sees which payment he changes.
    const planned = levelThreeReferenceNo ? (reply.planned ?? {}) : undefined;
    state.setUp = { ...setUp, planned, known, isRepeated, plannedFor };
    if (isByBarCode) return showBarCode(true);
    showSetUp(state.setUp, beginning);
    if (barcodeNumber) void payScannedBill(barcodeNumber);
  });
}

/** A company that is none of the payees, from this account or card. */
export function payMerchant(merchant: Merchant, obpCardUuid: string): Promise<void> {
  road.end();
  const { state } = road;
  state.origin = { fromPayeeMgmt: true, fromOBPPayee: true };
  const step = bankStep('PNT_Flow/ktro_obp_manualInput', '', {
    obpCardUuid,
    obpMerchantNum: merchant.merchantNum,
    inputDataManual: true,
  });
  const opening = { ...step, viewmode: 'page', pagetransition: 'slide', isOpening: true } as const;
  return begin(state.flow.ask(opening), (reply) => {
    browserFunc.setHashValue('initPNTPage');
    showSetUp(withAccounts(reply, { accounts: payers }), { accountId: obpCardUuid });
    payCompany(merchant, reply);
  });
}

const makeAnotherTrans = (): void => void open({}, 'scheduleAnother');

function pntCancelTransactionClick(): void {
  const isCardOnly = isSet(customerProfile()?.isCardOnlyAcc);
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
  'tap .pnt-leave, #pnt-done': leave,
  // What the payment has to say is asked again where no answer has come.
  'tap #pt-setup-next': () => void (road.state.fieldType.length > 0 ? verify() : describe()),
  'tap .pntBack1': () => goToStep(setUpStep, 'reverse'),
  'tap .pnt-cancel': pntCancelTransactionClick,
  'tap #make_another_payment': makeAnotherTrans,
});
