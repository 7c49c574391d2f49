/** Signing on with a finger, and its set-up. Loaded with the pages around the sign-on. */
import { bind, fillFields } from '#legacy/toolkit/elements';
import { addMarkup } from '#legacy/toolkit/templates';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { Sandbox } from '#legacy/runtime/page/hub';
import { enable, open, switchOver, TncLinkClick, validateContinueBtn } from './enrolment';
import { accSummaryPopup } from './offer';
import {
  _checkTouchIdFlow,
  _isRememberUserIdChecked,
  confirmRemoval,
  deviceFPStatusCallback,
  isDeviceSupportTouchIDCallback,
  maxTrialsExceedCallback,
  retrieveTouchIDItemCallback,
  retrieveTouchIDUserCallback,
  showInvalidFPAndroidPopUp,
} from './sign-on';
import renderForm from './templates/form.hbs';

export { open };

export const record = {
  _checkTouchIdFlow,
  _isRememberUserIdChecked,
  accSummaryPopup,
  confirmRemoval,
  deviceFPStatusCallback,
  /** Whoever asked the phone hears it from the page hub. */
  enrollForEnhancedTouchIDCallback: (answer: unknown): void =>
    void new Sandbox().publish('enrollForEnhancedTouchIDCallback', answer),
  isDeviceSupportTouchIDCallback,
  maxTrialsExceedCallback,
  retrieveTouchIDItemCallback,
  retrieveTouchIDUserCallback,
  /** The bank wants to know since when the phone has been on. */
  setTouchIDDeviceStartTime: (deviceStartTime: string): void => fillFields({ deviceStartTime }),
  showInvalidFPAndroidPopUp,
};

// Hidden fields that the bank gets with the sign-on.
addMarkup(renderForm({}));

bind(document, {
  'change #touchIDSettingEnable': switchOver,
  'change #rememberUserIDcheckBox': validateContinueBtn,
  'tap #tidContinueBtn': () => enable(),
  'tap #tidTncLink': TncLinkClick,
  'tap #tidBack, #tidNotNowBtn': HomeIconClick,
});
