/** A market's record may lack any of its texts. */
type Texts<Key extends string = string> = Readonly<Partial<Record<Key, string>>>;
interface Message {
  readonly message?: string;
}
type Messages<Key extends string> = Readonly<Partial<Record<Key, Message>>>;

/** The downloaded values that are more than a text, by key. Most flags are texts too: "true" or anything else. */
export interface Values {
  // Rules
  deviceAttributes: Texts<
    'blackboxId' | 'hardwareId' | 'mbDevice' | 'timeZone' | 'simID' | 'mobileCallerID' | 'deviceIPAddress'
  >;
  isWindowsWrapper: boolean;
  isOptUpgradeRequired: boolean;
  memoryThreshold: number;
  dLogConfig: Readonly<Record<string, unknown>>;
  pondrakeParameters: Record<string, unknown>;
  /** The phone's answer is written into it. */
  pondrake2Parameters: Record<string, unknown>;
  tmxApplicable: Texts<'orgID' | 'certHash' | 'tmxAndroidSupportedVersion' | 'tmxIosSupportedVersion'>;
  pushNotiStorageConfigs: Texts<'storePushNotificationMessage'>;
  manageAlerts: { readonly manageAlertRules?: Texts<'isManageAlertsApplicable'> };
  pushAlertRules: { readonly pushRules?: Texts<'checkNumMinLength'> };
  locSearchValidation: Texts<'validCharacters'>;
  iseSignSupported: Texts<'IPSwitchEnable'>;
  forgotPwdRule: Texts<'isMfaOn' | 'displayInstructionScreen'>;
  cardCheckRule: Texts<'cardCheckForCardAct'>;
  /** A new password must match each pattern; the first one that it doesn't sets its strength and the hint. */
  passwordRegexRules: readonly {
    readonly regex: string;
    readonly weight: number;
    readonly hintsContent: string;
  }[];
  moduleNames: readonly string[];
  welcomeMessage: Texts<'isLastLoginTimeRequire'>;
  dobMax: Record<'dobMaxDay' | 'dobMaxMonth' | 'dobMaxYear', string>;
  tAndCRuleKeys: Texts<'tAndCversionStored' | 'thirdPartyURL'> &
    Readonly<Record<'isTermsVisible' | 'tandCChange' | 'thirdPartyOptionVisible', number>>;
  keypadConfigRules: Texts<'otpType' | 'otpPattern'>;
  tempIDConfigs: Texts<'isTempIdApplicable'>;
  resendOtpTimerDuration: number;
  unlockCodeMaxAttempts: number;
  dudiVezoInfo: Texts<'isVascoEnabled' | 'unlockCodeMFAHeader'>;
  clientSideValidationReq: boolean | string;
  emptyField: boolean;
  characterLengthCheck: boolean;
  invalidCharCheck: boolean;
  globalMasking: { readonly maskingChar: string; readonly isRequired: boolean };
  emailIdMaskRules: { readonly emailId?: Texts<'isMaskingRequired' | 'maskingCharcter'> };
  amountFieldValidation: Texts<
    'ThousandsSeparator' | 'DecimalCharacter' | 'DisplayDecimalCount' | 'Min' | 'Max'
  >;
  isSearchByStatement: boolean;
  noOfDays: number;
  maximumNumberOfTNT: Texts<'isDomesticAllowed'>;
  payeeMgmtRule: Texts<'enableDrawee'>;
  enablePayeeFlag: Texts<'enablePayeeFlag'>;
  adHocMobileTopUpRules: Texts<'isAdHocMobileTopUpSupport' | 'isAdHocOnly'>;
  adHocPayeeRules: Texts;
  newPayeeRules: Texts;
  signonRules: Texts;
  calendarConfig: Texts;
  dragAndDrop: Texts;
  appRatingRules: Texts;
  watchRuleData: Texts;

  // Texts
  sessionPopupValues: Texts<'header' | 'content' | 'okLabel' | 'cancelLabel'>;
  signoffPopupValues: Texts<'header' | 'content' | 'okLabel' | 'cancelLabel'>;
  sessionExpireNoConnectivityValues: Texts<'header' | 'content' | 'okLabel'>;
  signOffPopupContent: Texts<'header' | 'content' | 'okLabel'>;
  regPwdContent: Texts<'header' | 'content'>;
  regPassword: Texts<'label' | 'retypeLabel'>;
  regEnterBankDetails: Texts<'header' | 'content'>;
  psnNoThanks: Texts<'noThanks'>;
  productBanking: Texts<'header' | 'content'>;
  appBannerContent: Texts<'header' | 'content'>;
  rateAppSpeedBumpContents: Texts<'content' | 'okLabel' | 'cancelLabel'>;
  speedBumpDetails: Texts<
    'showSpeedBumpEnable' | 'showSpeedBumpMessage' | 'speedBumpOkMessage' | 'speedBumpCancelMessage'
  >;
  watchContent: Texts<'header' | 'content'>;
  calendarMonths: readonly string[];
  calendarMonthFullNames: readonly string[] | string;
  daysOfWeek: readonly string[] | string;
  calendarCTA: Texts<'done' | 'cancel'>;
  nativeLabels: Messages<'pushTitle' | 'pushMessage' | 'pushYesButton' | 'pushNoButton'>;
  smsAlertDeEnrolledPopUp: Messages<'header' | 'content' | 'LeftCTA'>;
  toggleoffPopup: Messages<'content' | 'LeftCTA' | 'RightCTA'>;
  deleteAlertPopupContent: Messages<'headingTxt' | 'contentTxt' | 'leftLabel' | 'rightLabel'>;
  marketingAlertPopupContent: Messages<'headingTxt' | 'contentTxt' | 'leftLabel' | 'rightLabel'>;
  kanaContent: { readonly kanaNativeHeader?: Texts<'headingTxt'>; readonly closePopup?: Popup };
  TDKContent: { readonly noThanksPopup?: Popup; readonly maxUserPopup?: Popup };
  ZVPContents: Texts<'ContinueBtnTxt' | 'CancelBtnTxt' | 'errorExactlyNewPin'>;
  chgPwdContent: { readonly errorPopup?: Texts<'pwdErrorMessage'> };
  mfaErrorObj: { readonly vruHeader?: Texts<'labelText'> };
  mfaContentsForT58: TemplateTexts;
  hrtContentsForT58: TemplateTexts;
  accountDetailsContent: Messages<'NavigateFlintmerePopMsg' | 'ContinueTxt' | 'CancelBtn'>;
  /** By the state of an account whose details aren't shown. */
  inLineMsgNoDetailsContent: { readonly AcctSuppressedMsgs?: Texts };
  accountSearchLabels: Texts<'MinMaxLabel' | 'AllTypesLbl' | 'NewestTransFirstLbl' | 'YesLbl' | 'NoLbl'>;
  /** Twelve names in one message, with commas between them. */
  calendarMonthNames: Message;
  mcdCurrency: Texts<'currencySymbol'>;
  mcdError: Texts<'invalidAmount'>;
  mcdNativeValues: Texts;
  crdaInputErrorMessages: { readonly CALENDAR?: Texts<'startdate' | 'enddate'> };
  setUpjspContents: Texts<'selectInstallment'>;
  dateConflictContent: Question;
  cancelPopUpContent: Question;
  mtPayeeContent: Texts<'SelectOperator'>;
  paymentTransmitContents: Texts<'amount' | 'errorMsg' | 'errorCta'>;
  NPSContent: Texts<'amoutplaceHolder' | 'depositDestAmoutDis'>;
  obpContent: { readonly content?: Texts };
  headerTxts: Texts<'landing'>;
  errContentNoRecord: Message;
  corpActionPopdata: Texts<'ErrorAvailabelQuantity' | 'ErrorAlpha'>;
}

type Popup = Texts<'headingTxt' | 'contentTxt' | 'button1' | 'button2'>;
type Question = Texts<'headerText' | 'content' | 'leftButtonLabel' | 'rightButtonLabel'>;

/** Replaces texts of page templates, each of which has an English one of its own. */
type TemplateTexts = Readonly<Partial<Record<'phrases' | 'copy', Texts>>>;
