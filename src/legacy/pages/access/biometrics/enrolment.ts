/** Turns signing on with a finger on and off: from the menu, or when the customer is offered it. */
import { safeMarkup } from '#base/markup';
import { isNo } from '#base/told';
import { isSameUser } from '#base/user-id';
import { bridge } from '#bridge/bridge';
import { isAndroid } from '#legacy/record/page-helpers';
import { KT } from '#legacy/record/record';
import type { StepReply } from '#bank/calls';
import { bankStep, type FlowOutcome, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { showPage } from '#legacy/runtime/flow/views';
import { elementWithId, fieldValue } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { nativeCallForChildNewBrowser } from '#legacy/runtime/device/links';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { getExistingTouchIDEnabledUser } from './lookup';
import { attempt, disableTouchIDNative, enableTouchIDNative, keepToken } from './stored';
import render from './templates/page.hbs';
import { userId } from '#legacy/runtime/profile/profile';
import { texts } from './texts';
import { cancelLabel, text, touchID } from './touch-id';

/** What the customer wants, as the bank calls it. */
const wishes = { turnOn: '1', turnOff: '2', moveHere: '4' } as const;

const isOnOtherPhone = 'TID_OTHER_DEVICE';

const page = 'kettro-touchID';

/** The page came from the menu, or from the offer after the sign-on. */
type FlowPage = 'touchIDEnrollFromSetting' | 'touchIDEnroll';

interface Enrolment {
  flowPage: FlowPage;
  flow: FormFlow<FlowPage>;
}

const road = new Road([page], (scope): Enrolment => ({
  flowPage: 'touchIDEnroll',
  flow: new FormFlow('touchIDEnroll', scope),
}));

const isFromSettings = () => road.state.flowPage === 'touchIDEnrollFromSetting';

const { whereToLook } = texts;

/** Unless the bank says yes nothing has changed, and the page says so. */
async function settle<Reply>(
  sending: Promise<FlowOutcome<Reply>>,
  goOn: (reply: Reply) => void,
): Promise<void> {
  const outcome = await sending;
  if (outcome.kind === 'done') return goOn(outcome.reply);
  if (outcome.kind === 'unknown') return HomeIconClick();
  draw();
  if (outcome.kind === 'left' || !outcome.why.errorMsg) return;
  if (outcome.why.errorCode === isOnOtherPhone) offerMove();
  else refuse(outcome.why.errorMsg);
}

export function open(flowPage: FlowPage): void {
  road.end();
  const flow = new FormFlow(flowPage, road.scope);
  Object.assign(road.state, { flow, flowPage });
  attempt('native error ', () => bridge.getTindrelDeviceStartTime?.('touchID'));
  const start = bankStep(`${flowPage}/ktro_touchid_landing`, '', {});
  void settle(flow.ask({ ...start, viewmode: 'page' }), (reply) => {
    showPage(page, reply);
    void holdPageFor(getExistingTouchIDEnabledUser()).then(() =>
      // Where the bank doesn't say, it is as the phone has it.
      draw(!isNo(reply.isTouchIDEnrolled) && isHisFinger()),
    );
  });
}

/** Whether it is the customer whose finger this phone knows. */
const isHisFinger = () => isSameUser(touchID.existingTouchIDEnabledUser, userId());

function draw(isOn = isHisFinger()): void {
  const place = document.getElementById(page);
  if (!place) return;
  const texts = { name: text('TID'), question: text('ETI'), expiry: text('EXPIRE') };
  showMarkup(place, render({ ...texts, isOn, isFromSettings: isFromSettings() }));
}

function refuse(message = ''): void {
  draw();
  const problem = message || KT.getErrorMsg().TempDelay.message;
  const area = document.getElementById('tidProblem');
  if (!area) return showAjaxErrorPopup('', problem);
  area.replaceChildren(problem);
  area.classList.remove('displayNone');
}

export const switchOver = (control: HTMLElement): void =>
  control instanceof HTMLInputElement && control.checked ? enable() : deEnrollTouchID();

export function enable(TouchIDMode: '1' | '4' = wishes.turnOn): void {
  const deviceStartTime = fieldValue('deviceStartTime');
  const { flow, flowPage } = road.state;
  const sending = flow.ask({
    ...bankStep(`${flowPage}/enroll_touchid`, '', { TouchIDMode, deviceStartTime }),
    screenOnCancel: isFromSettings() ? undefined : 'ktro_ada_accDetail',
  });
  void settle(sending, takeToken);
}

/** The bank's token counts once the phone holds it. */
function takeToken({ touchIDToken = '' }: StepReply<`${FlowPage}/enroll_touchid`, ''>): void {
  if (!touchIDToken || !keepToken(touchIDToken)) return refuse();
  const { flow, flowPage } = road.state;
  const step = bankStep(`${flowPage}/enroll_touchid`, 'complete', {});
  void settle(flow.submit({ ...step, whereToLook }), () => {
    const user = userId();
    enableTouchIDNative(user);
    KT.rememberUserIdList.savedUserIDFunction().remember(user);
    if (isFromSettings()) draw();
    else HomeIconClick();
  });
}

/** Where phones have no such text, the other one has to be turned off first. */
function offerMove(): void {
  const content = text('OverrideMSG');
  if (!content || KT.getEnableTouchIDOverRiding() !== 'true') return refuse(text('MultiDevice'));
  draw();
  showPopup({
    popupid: 'tidOverride',
    heading: text('OverrideHDR'),
    content,
    leftLabel: cancelLabel(),
    rightLabel: text('OK'),
    rightBtnFunc: () =>
      cancelPopup(() => {
        if (isAndroid())
          SiteCatalystAPI.addToSiteCatalystNonPageTracking(siteCatalyst.AFPEnabledInAnotherDevYes);
        enable(wishes.moveHere);
      }),
  });
}

function deEnrollTouchID(): void {
  if (isAndroid()) SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.AFPDisableScreen);
  const step = bankStep('touchIDEnrollFromSetting/deenroll_touchid', '', { TouchIDMode: wishes.turnOff });
  void settle(road.state.flow.submit({ ...step, whereToLook }), () => {
    disableTouchIDNative(touchID.existingTouchIDEnabledUser || userId(), true);
    draw();
  });
}

/** Whoever signs on with a finger is remembered: the sign-on page has to know whose finger it is. */
export function validateContinueBtn(box: HTMLElement): void {
  const button = elementWithId('tidContinueBtn', HTMLButtonElement);
  if (button) button.disabled = !(box instanceof HTMLInputElement && box.checked);
}

/** What the phone's maker says about fingers is on his own site. */
export const TncLinkClick = (): void =>
  showPopup({
    popupid: 'tidspeedbump',
    content: safeMarkup(KT.getSignonRules().showExternalForgotCredRule.showSpeedBumpMessage, 'content'),
    leftLabel: cancelLabel(),
    rightLabel: text('OK'),
    rightBtnFunc: () => cancelPopup(() => nativeCallForChildNewBrowser(text('TNCHDR'), text('TNCLINK'))),
  });
