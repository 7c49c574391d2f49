import { settings } from '#base/settings';

const rules = {
  uidRules: {
    usernameMinLength: 1,
    usernameMaxLength: 15,
    passwordMinLength: 6,
    passwordMaxLength: 50,
    isValidationReq: 'true',
    validCharacters: '[^ ]',
    pwdvalidCharacters: '[^ ]',
    pwdIsValidationReq: 'true',
    pwdIsUpperCaseConversionReq: 'false',
    isPasswordCaseSensitive: 'false',
    rememberMeDisplayReq: 'true',
    isUIDvalInPWD: '',
    pwdContainsUserIdCheck: 'true',
    pwdBlankCheckReq: 'true',
    pwdConsecutiveChar: 'false',
    /** `passwordMinLength` holds beside its own bound of 5. */
    pwdMustContainCharacters: '(?=.*[0-9])(?=.*[aA-zZ]).{5,50}',
  },
  uidMaskingRules: {
    uidIsMasking: 'true',
    uidMinCharacterLength1: 3,
    uidMaxCharacterLength1: 6,
    uidFirst1: 1,
    uidLast1: 1,
    uidMinCharacterLength2: 3,
    uidMaxCharacterLength2: 50,
    uidFirst2: 2,
    uidLast2: 2,
    uidMaskingCharacter: settings.userIdMask,
  },
  loginPageFlowRule: { loginPanel: '' },
  cardactivationLink: 'true',
  accountNameRule: { isTruncateRequired: 'false', maxLength: 25 },
  isWelcomeMsgReq: 'true',
  isUserNameDisplayReq: 'false',
  hideRegisterLinkOnSignoff: 'false',
  showExternalForgotCredRule: {
    showExternalForgotCred: 'false',
    showExternalForgotUserID: 'false',
    showExternalForgotPwd: 'false',
    showForgotCredSeparateLink: 'true',
    showExternalInAppReg: 'true',
    showExternalKeslLink: 'false',
    showSpeedBumpEnable: 'true',
    showExternalLinkInBrowser: 'false',
    showSpeedBumpMessage:
      'Warning!<br><br>You are about to leave the application and go to the external website.<br>' +
      'Please click «OK» to go to the site or «Cancel» to stay in the application.',
  },
};

const launchRules = {
  preSignonRule: {
    /** Not set: it equals no option. */
    signonUpgrade: NaN,
    linkOption: 1,
    siteTandCOption: 1,
    privacyPolicy: 0,
    promotionalVideo: 'true',
  },
  sessionRules: {
    sessionCount: 3,
    /** Seconds. */
    sessionExpireTime: 300,
    sessionCountDownTime: 60,
    timeoutBuffer: 3,
    preSignonTimeOutValue: null,
  },
  cardNoMasking: { maskingCharecter: '*', lastUnmaskCharlen: '4' },
};
type LaunchRules = typeof launchRules;

export const signOnRules = {
  getSignonRules: rules,
  getshowExternalForgotCredRule: rules,
  getisWelcomeMsgReq: rules,

  getPreSignonRule: <Group extends keyof LaunchRules, Name extends keyof LaunchRules[Group]>(
    group: Group,
    name: Name,
  ) => launchRules[group][name],

  /** Which fields are encrypted on their own, beyond the form that carries them. */
  getfieldEligibleForEncryption: {
    isPinSupportedDoubleEncryption: 'false',
    isPasswordSupportedDoubleEncryption: 'false',
    isCvvSupportedDoubleEncryption: 'false',
  },
};
