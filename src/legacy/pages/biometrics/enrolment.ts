/** Turns signing on with a finger on and off: from the menu, or when the customer is offered it. */
import type { FlowReply } from '#base/flow';
import { bridge } from '#bridge/bridge';
import { isAndroid } from '../../record/page-helpers';
import { KT } from '../../record/record';
import { elementWithId, setClass } from '../../toolkit/elements';
import { showMarkup } from '../../toolkit/templates';
import { SiteCatalystAPI } from '../../runtime/analytics/analytics';
import { siteCatalyst } from '../../runtime/analytics/tags';
import { nativeCallForChildNewBrowser } from '../../runtime/device/links';
import { appController } from '../../runtime/flow/app-controller';
import { HomeIconClick } from '../../runtime/navigation/home';
import { page } from '../../runtime/navigation/page-globals';
import { blockPage, unblockUI } from '../../runtime/page/loader';
import { showAjaxErrorPopup } from '../../runtime/page/network';
import { cancelPopup, showPopup } from '../../runtime/page/popup';
import { valueOf } from './fields';
import { getExistingTouchIDEnabledUser } from './lookup';
import { attempt, disableTouchIDNative, enableTouchIDNative, keepToken } from './stored';
import render from './templates/page.hbs';
import { text, touchID, userId } from './touch-id';

interface Reply extends FlowReply {
  /** The bank takes the customer's finger, on whichever phone. */
  readonly isTouchIDEnrolled?: boolean;
  /** What the phone is to give out for the finger from now on. */
  readonly touchIDToken?: string;
}

/** What the customer wants, as the bank calls it. */
const wishes = { turnOn: '1', turnOff: '2', moveHere: '4' } as const;

const isOnOtherPhone = 'TID_OTHER_DEVICE';

/** The page came from the menu, not from the offer after the sign-on. */
let isFromSettings = false;
export const isPageFromSettings = (): boolean => isFromSettings;

/** Goes on with the reply that asks for no further proof of identity. A refusal shows on the page. */
function call(
  fields: Readonly<Record<string, string>>,
  screenName: string,
  goOn: (reply: Reply) => void,
): void {
  blockPage();
  const left = { [isFromSettings ? 'cancel' : 'tellCancel']: mfaCancelCallback };
  void appController({
    appname: 'kettro',
    pagename: isFromSettings ? 'touchIDEnrollFromSetting' : 'touchIDEnroll',
    viewmode: 'page',
    formModel: fields,
    screenName,
    errCallback: refuse,
    callback: (reply) =>
      KT.mfa?.mfaUserFlowChecks(reply, {
        ...left,
        goOn(answer) {
          unblockUI();
          if (answer.errorCode === isOnOtherPhone) offerMove();
          else if (answer.status !== 'success') refuse(answer.errorMsg);
          else goOn(answer);
        },
      }),
  });
}

export function open(fromSettings: boolean): void {
  isFromSettings = fromSettings;
  attempt('native error ', () => bridge.getTindrelDeviceStartTime?.('touchID'));
  call({}, 'ktro_touchid_landing', ({ isTouchIDEnrolled }) => {
    blockPage();
    void getExistingTouchIDEnabledUser().then(() => {
      unblockUI();
      draw(isTouchIDEnrolled === true && touchID.existingTouchIDEnabledUser === userId());
    });
  });
}

function draw(isOn = touchID.existingTouchIDEnabledUser === userId()): void {
  const place = document.getElementById('kettro-touchID');
  if (!place) return;
  const texts = { name: text('TID'), question: text('ETI'), expiry: text('EXPIRE') };
  showMarkup(place, render({ ...texts, isOn, isFromSettings }));
  validateContinueBtn();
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
  const deviceStartTime = valueOf('deviceStartTime');
  call({ ...KT.fromValues, TouchIDMode, deviceStartTime }, 'enroll_touchid', takeToken);
}

/** The bank's token counts once the phone holds it. */
function takeToken({ touchIDToken = '' }: Reply): void {
  if (!touchIDToken || !keepToken(touchIDToken)) return refuse();
  call({ ...KT.fromValues, _eventId: 'complete' }, 'enroll_touchid', () => {
    const user = userId();
    enableTouchIDNative(user, isFromSettings);
    KT.rememberUserIdList?.savedUserIDFunction?.().remember(user);
    if (isFromSettings) draw();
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
    leftLabel: KT.tidHrtContent.getContent()?.VAZTouchID_CNL ?? 'Cancel',
    rightLabel: text('OK'),
    rightBtnFunc: () =>
      cancelPopup(() => {
        if (isAndroid())
          SiteCatalystAPI.addToSiteCatalystNonPageTracking(siteCatalyst.AFPEnabledInAnotherDevYes);
        enable(wishes.moveHere);
      }),
  });
}

export function deEnrollTouchID(): void {
  page.currentPage = 'deenrollTouchID';
  if (isAndroid()) SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.AFPDisableScreen);
  call({ TouchIDMode: wishes.turnOff }, 'deenroll_touchid', () => {
    disableTouchIDNative(userId(), true);
    draw();
  });
}

/** The customer didn't prove who he is, so nothing has changed. */
export function mfaCancelCallback(): void {
  setClass('.touchIDFooterCommonClass', 'displayNone', true);
  if (isFromSettings) return draw();
  blockPage();
  document.getElementById('mfa-dyna-form')?.setAttribute('name', 'tidform');
  const event = document.querySelector<HTMLInputElement>('#mfaformparameters #eiName');
  if (event) event.value = 'cancel';
  setTimeout(
    () =>
      void appController({
        appname: 'kettro',
        pagename: 'touchIDEnroll',
        viewmode: 'page',
        formModel: '',
        screenName: 'ktro_ada_accDetail',
        callback() {
          unblockUI();
          setClass('#touchIDLandingFooter', 'displayNone', false);
        },
      }),
  );
}

/** Whoever signs on with a finger is remembered: the sign-on page has to know whose finger it is. */
export function validateContinueBtn(): void {
  const button = elementWithId('tidContinueBtn', HTMLButtonElement);
  if (button) button.disabled = !elementWithId('rememberUserIDcheckBox', HTMLInputElement)?.checked;
}

export function rememberUserIDcheckBoxClick(): void {
  const isChecked = elementWithId('rememberUserIDcheckBox', HTMLInputElement)?.checked ?? false;
  setClass('#tidRememberUserIDContainer', 'checked', isChecked);
  validateContinueBtn();
}

/** What the phone's maker says about fingers is on his own site. */
export function TncLinkClick(event: Event): void {
  event.preventDefault();
  showPopup({
    popupid: 'tidspeedbump',
    heading: '',
    content: KT.getSignonRules().showExternalForgotCredRule.showSpeedBumpMessage,
    leftLabel: KT.tidHrtContent.getContent()?.VAZTouchID_CNL ?? 'Cancel',
    leftBtnFunc: () => cancelPopup(unblockUI),
    rightLabel: text('OK'),
    rightBtnFunc: () => cancelPopup(() => nativeCallForChildNewBrowser(text('TNCHDR'), text('TNCLINK'))),
  });
}
