/** Signing on with a finger, and its set-up. Loaded with the pages around the sign-on. */
import { KT } from '../../record/record';
import { bind } from '../../toolkit/elements';
import { HomeIconClick } from '../../runtime/navigation/home';
import { Sandbox } from '../../runtime/page/hub';
import {
  deEnrollTouchID,
  enable,
  isPageFromSettings,
  mfaCancelCallback,
  open,
  rememberUserIDcheckBoxClick,
  switchOver,
  TncLinkClick,
  validateContinueBtn,
} from './enrolment';
import { addForm, fill } from './fields';
import { getExistingTouchIDEnabledUser, getExistingTrueFlagUser } from './lookup';
import { accSummaryPopup } from './offer';
import {
  _checkTouchIdFlow,
  _isRememberUserIdChecked,
  deviceFPStatusCallback,
  isDeviceSupportTouchIDCallback,
  maxTrialsExceedCallback,
  retrieveTouchIDItemCallback,
  retrieveTouchIDUserCallback,
  showInvalidFPAndroidPopUp,
} from './sign-on';
import { disableTouchIDNative, setMaxTryFlag } from './stored';

export { open };

export const record = {
  _checkTouchIdFlow,
  _isRememberUserIdChecked,
  /** The welcome has a module of its own; older callers look for it here. */
  _showPreWelcomeMsg: (): void => KT.welcomeMsg?.showPreWelcome(),
  accSummaryPopup,
  deEnrollTouchID,
  deviceFPStatusCallback,
  disableTouchIDNative,
  /** Whoever asked the phone hears it from the page hub. */
  enrollForEnhancedTouchIDCallback: (answer: unknown): void =>
    void new Sandbox().publish('enrollForEnhancedTouchIDCallback', answer),
  getExistingTouchIDEnabledUser,
  getExistingTrueFlagUser,
  isDeviceSupportTouchIDCallback,
  isPageFromSettings,
  maxTrialsExceedCallback,
  mfaCancelCallback,
  retrieveTouchIDItemCallback,
  retrieveTouchIDUserCallback,
  setMaxTryFlag,
  /** The bank wants to know since when the phone has been on. */
  setTouchIDDeviceStartTime: (deviceStartTime: string): void => fill({ deviceStartTime }),
  showInvalidFPAndroidPopUp,
  validateContinueBtn,
};

addForm();

bind(document, {
  'change #touchIDSettingEnable': switchOver,
  'change #rememberUserIDcheckBox': rememberUserIDcheckBoxClick,
  'tap #tidContinueBtn': () => enable(),
  'tap #tidTncLink': (_, event) => TncLinkClick(event),
  'tap #tidBack, #tidNotNowBtn': HomeIconClick,
});
