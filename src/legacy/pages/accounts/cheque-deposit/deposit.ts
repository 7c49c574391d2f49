/** A cheque that the customer photographs instead of taking it to a branch. */
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/steps/terms';
import './cheque-deposit.css';
import type { StepReply } from '#bank/calls';
import { type BankAmount, readDecimal } from '#base/money';
import { bridge } from '#bridge/bridge';
import type { CameraState } from '#bridge/families/cameras';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { deviceCameraCheck, isCameraReady } from '#legacy/runtime/device/camera';
import { question } from '#legacy/runtime/device/question';
import { showMoney, writtenAmount } from '#legacy/runtime/fields/amounts';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { blockPage } from '#legacy/runtime/page/loader';
import { offerAccounts } from '#legacy/runtime/pickers/options';
import {
  type Account,
  accountBy,
  labelOf,
  type WithAccounts,
  withAccounts,
} from '#legacy/runtime/profile/profile';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { showResult } from '#legacy/runtime/steps/result';
import { follow } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { cashAccounts } from '../shared/accounts';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';

/**
 * The same name as in entry.ts, where the shell is registered under it. Road, showSteps and
 * showResult below get it too, so a change has to be made in both files.
 */
const page = 'kettro-mcd';
/**
 * Drawn by drawSetUp and read again by confirm, so both have to go by this one id.
 */
const amountField = 'mcd-enter-amount-input';

/**
 * Kept as literals, so that Side follows from this list. A further side would also need its own
 * field in confirm, which names front and back one by one.
 */
const sides = [
  { side: 'front', label: texts.front },
  { side: 'back', label: texts.reverse },
] as const;
type Side = (typeof sides)[number]['side'];

interface Deposit {
  readonly flow: FormFlow<'mcd'>;
  /** The phone's camera is open. A picture that comes unasked belongs to an earlier deposit. */
  isTaking?: boolean;
}

/**
 * isTaking is unset in a fresh state, so a picture is turned away until the camera has been opened
 * for this deposit.
 */
const road = new Road<Deposit>([page], (scope) => ({ flow: new FormFlow('mcd', scope) }));

/**
 * Joins two halves: open asks through the bridge and waits, and the answer comes in later through
 * setupMCD.
 */
const check = question<CameraState>();

/** Takes the phone's answer. */
export const setupMCD = (camera: CameraState): void => check.settle(camera);

/** From the details of an account, if one is given. Without a camera there is nothing to begin. */
export async function open(from?: Account): Promise<void> {
  road.end();
  // Taken before the wait, so that this call keeps its own scope even if open runs again while the
  // phone has not answered.
  const { scope } = road;
  if (!(await isCameraReady(check.ask(bridge.deviceAvailableMemoryCheck), scope))) return;
  const asking = road.state.flow.ask({ ...bankStep('mcd/ktro_mcd_setup', '', {}), viewmode: 'page' });
  // The accounts are narrowed down to cash accounts before anything is drawn. The account given to
  // open is only carried along, to be chosen in the picker.
  await begin(asking, (reply) => drawSetUp(withAccounts(reply, { accounts: cashAccounts }), from));
}

type SetUp = WithAccounts<StepReply<'mcd/ktro_mcd_setup', ''>, 'accounts'>;

/**
 * Stands beside the amount field and also goes before the amount that confirm sends, so the bank
 * gets the symbol that the customer has seen. The general money format steps in where there is no
 * currency for cheques.
 */
const currencySymbol = () => KT.getMcdCurrency()?.currencySymbol ?? KT.getMoneyFormat().symbol;

function drawSetUp({ accounts, maxAmountLimit }: SetUp, from?: Account): void {
  const error = KT.getMcdError()?.invalidAmount ?? texts.checkAmount;
  const fields = [
    { id: 'mcdUuid', label: texts.intoAccount, isPicker: true },
    {
      id: amountField,
      label: texts.amount,
      isAmount: true,
      sign: currencySymbol(),
      input: { 'data-max': readDecimal(maxAmountLimit), 'data-error': error },
    },
  ];
  browserFunc.setHashValue('NavigateToSetup');
  showSteps(page, renderSetUp({ sides, fields }));
  // Comes after showSteps, since the picker field mcdUuid is part of the markup drawn there.
  // Without a given account, none is named as chosen.
  offerAccounts('mcdUuid', accounts, { chosen: from?.accountId, hash: 'accountSelection' });
}

/**
 * Opens the camera for one side of the cheque and ends there. The picture is no result of this
 * call; it arrives by itself in mcdRenderImage.
 */
async function _mcdCaptureScreen(side: Side): Promise<void> {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.depositsImgCaptureScreen);
  if (!(await deviceCameraCheck('mcdInitiation', road.scope))) return;
  // Set once the camera check has passed, but before the bridge is called, so that even an
  // immediate answer finds it.
  road.state.isTaking = true;
  // The phone's camera lies over the page, and has to warn of the session's end by itself.
  const seconds = (name: 'sessionExpireTime' | 'sessionCountDownTime') =>
    KT.getPreSignonRule('sessionRules', name);
  bridge.mcdCaptureImage?.(
    side,
    seconds('sessionExpireTime'),
    seconds('sessionCountDownTime'),
    KT.getSessionPopupValues(),
    KT.getMcdNativeValues(),
  );
}

/** Takes a picture from the phone. One that the customer takes anew replaces the first. */
export function mcdRenderImage(image: string | undefined, side: Side): void {
  // The side leads to two elements: for 'front', the input mcd-front, which confirm reads, and the
  // image inside the .mcd-side whose data-side is 'front'.
  const kept = elementWithId(`mcd-${side}`, HTMLInputElement);
  const picture = document.querySelector<HTMLImageElement>(`.mcd-side[data-side='${side}'] > img`);
  // Checked before anything is changed, so picture and input are filled together or not at all. A
  // call without an image leaves isTaking set, and a picture that follows it still counts.
  if (!road.state.isTaking || !image || !kept || !picture) return;
  // One opening of the camera brings one picture. A second call is ignored until the customer taps
  // a side again.
  road.state.isTaking = false;
  Object.assign(picture, { src: image, hidden: false });
  kept.value = image;
  // A value set by script fires no input event, so listeners would miss the new picture without
  // this one. It bubbles to reach those bound further up.
  kept.dispatchEvent(new Event('input', { bubbles: true }));
}

function confirm(): void {
  blockPage(texts.sending);
  const [accountId, amount] = [textIn('mcdUuid'), amountIn(amountField)];
  // The amount goes out as text with its symbol in front: if the symbol is $ and writtenAmount
  // gives 25.00, mcdAmount is $25.00.
  const deposit = bankStep('mcd/ktro_mcd_confirm', 'mcdConfirm', {
    mcdUuid: accountId,
    mcdAmount: currencySymbol() + writtenAmount(amount),
    front: textIn('mcd-front'),
    back: textIn('mcd-back'),
  });
  // What the bank doesn't repeat is as he has entered it.
  const entered = { account: accountBy(accountId), amount };
  // The reply is spread last and so wins: with 25 entered and an amount of 20 in the reply, the
  // result shows 20.
  void follow(road.state.flow.submit({ ...deposit, whereToLook: texts.whereToLook }), (reply) =>
    showDone({ ...entered, ...reply }),
  );
}

interface Confirmation {
  readonly account?: Account;
  readonly amount?: BankAmount;
  readonly referenceNo?: string;
}

function showDone({ account, amount, referenceNo }: Confirmation): void {
  const facts = [
    { label: texts.amount, value: showMoney(amount) },
    { label: texts.account, value: labelOf(account) },
    { label: texts.reference, value: referenceNo },
  ];
  showResult(page, {
    id: 'mcd-done',
    text: `${texts.isOnItsWay} ${texts.whenCleared}`,
    facts,
    button: 'mcd-leave',
  });
}

// The cast to Side is not checked at run time. The data-side in the markup has to be one of the
// values in sides, as mcdRenderImage builds its id and selector from it.
bind(document, {
  'tap .mcd-side': ({ dataset }) => void _mcdCaptureScreen(dataset['side'] as Side),
  'tap #mcdUuid': () => SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.mcdAccountSelectScreen),
  'tap #confirm-details': confirm,
  'tap .mcd-back, #mcd-leave': returnToAccounts,
});
