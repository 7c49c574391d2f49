/** The texts that pages tag with, by the name of what they report. */
import { firstTags, page } from './first-tags';

/** A service that customers do themselves: what it is, and how far they are. */
const service = (type: string, step: 'start' | 'complete') => [`self_serv_type=${type}`, `self_serv=${step}`];

/**
 * Shared by all alerts that have a page of their own; which one it was comes from `pushType` in
 * the context. With "CCBalanceExceeds" the name ends in "CC Balance Exceeds Confirmation" and the
 * detail becomes "Set Up Push Notification Alert:CC Balance Exceeds". The three spellings of the
 * open place differ in case and blanks, and each has to stay as it is, because `page-rules.ts` is
 * searched for the whole text. Without a `pushType` the name keeps its open place, and both
 * service texts are left out.
 */
const alert = page(
  'Push Notifications|Set Up|<<push type>> Confirmation',
  'pushType=<<push type>>',
  ...service('Account Services:Set Up Push Notification << Alert Type>> Alert:Enrollment', 'complete'),
  'self_serv_type_detail=Set Up Push Notification Alert:<< Alert type >>',
);

/**
 * The first step and both reviews use this one text, so that the "start" and the "complete" of a
 * notice are counted for the same service. `serviceTypes` doesn't list it and it has no open
 * place, so it is reported exactly as written. The open-ended review adds a detail, which becomes
 * "Travel Notice:Open Ended" without any word from the page.
 */
const travelNotice = 'Account Services:Travel Notice:Non-Financial';

/**
 * An open place in a path is filled only if a further entry carries the key and the exact text of
 * a rule in `names`. For `accsearchByAccountSort`, the category "Savings" gives
 * "Dashboard|Transaction Search|Savings|Sort By Account". That rule also needs the fourth part of
 * the path; with it gone, the name would stay unfilled. Paths and values must contain neither "="
 * nor "||", at which `pageView` splits. The `reg_type` of `regauthRegThinClient` is the one text
 * that is reported from the app too, so changing it here alone would silence it there.
 */
const pages = {
  // Before sign-on
  signonLandingPage: page('Reg & Auth|Sign-On|Landing Page', 'new_repeat=signonLandingPage'),
  multiLanguageSelection: page('Reg & Auth|Sign-On|Language Selection'),
  newCardContinueIncorrectScreen: page(
    'Reg & Auth|Sign-On|New Card Details Incorrect',
    'suppressMultiChannelCustError=<<CUST_ERROR_SUPPRESS_MULTIPLE_LOGIN>>',
  ),
  forgotUserFirstStep: page(
    'Reg & Auth|Forgot User ID|Enter Details',
    'reg_type=Forgot User ID',
    'reg_step=1',
  ),
  regauthRegThinClient: page(
    'Reg & Auth|Registration|Enter Details',
    'reg_type=Account Registration Profile registration',
    'reg_step=1',
  ),
  optionalUpgrade: page('Launch|Upgrade|Optional'),

  // Step-up and sign-on with a finger
  regOTPChooseMethod: page(
    'Reg & Auth|MFA|Choose Method',
    'risk_assess=start',
    'risk_assess_type=<<OTP Type>>',
  ),
  mfaUnlockCodeEntryScreen: page(
    'Reg & Auth|MFA|<<Challenge Type>>|Enter Unlock Code',
    'challengeType=<<Challenge Type>>',
    'risk_assess_type=<<OTP Type>>',
  ),
  AFPDisableScreen: page('Reg & Auth|Fingerprint|Disable'),
  TidUnableToAuth: page('Reg & Auth|Fingerprint|Unable To Authenticate'),

  // Soft token
  mfaAboutDudiVezo: page('DudiVezo|Registration|About'),
  mfaDudiVezoRegistration: page(
    'DudiVezo|Registration|Enter Details',
    'enrol_type=DudiVezo',
    'enrol_status=start',
  ),
  mfaDudiVezounlockCodeSetup: page('DudiVezo|Registration|Set Up Unlock Code'),
  mfaUnregisterConfirmation: page('DudiVezo|Unregister|Confirmation'),
  dudiVezoOTP: page('DudiVezo|One-Time Password|Generate'),
  mfaForgotUnlockCodeReset: page('DudiVezo|Forgot Unlock Code|Start'),
  zorvForgotUnlockCodeNewScreen: page('DudiVezo|Forgot Unlock Code|Enter New Code'),
  zorvForgotUnlockCodeResetConfrmScreen: page('DudiVezo|Forgot Unlock Code|Confirmation'),
  zorvUnlockCodeReset: page('DudiVezo|Change Unlock Code|Enter Codes'),
  zorvResyncConfirmationScreen: page('DudiVezo|Synchronise|Start'),
  dudiVezoResyncComplete: page('DudiVezo|Synchronise|Complete'),

  // Pre-login balance view
  brisquelSettingsConfirmInfo: page('Brisquel|Settings|Confirm', 'enrol_type=Brisquel', 'enrol_status=start'),
  brisquelRefuseEnrollment: page('Brisquel|Settings|Refused'),
  brisquelMaxUserIDReached: page('Brisquel|Settings|Too Many Users'),

  // Accounts and cards
  accountSummaryContacts: page('Dashboard|Account Summary|Contacts'),
  accsearchByAccountSort: page(
    'Dashboard|Transaction Search|<<acct. Category>>|Sort By Account',
    'accountCategory=<<acct. Category>>',
    'cust_error=<<CUST_ERROR_ACCSEARCH>>',
  ),
  dormantCardActivation: page('Dashboard|Dormant Account|Activate'),
  dormantCardActivationConfirmationScreen: page('Dashboard|Dormant Account|Confirmation'),
  cardActivationValidation: page(
    'Card Activation|Card Details|Validation',
    ...service('Account Services:Card Activation:Non-Financial', 'start'),
    'self_serv_type_detail=Activate Cards:<<# of cards>>',
  ),
  crdaLandingScreen: page('Card Activation|Cards|Landing Page'),
  cardExpirationScreen: page('Card Activation|Expiry Date|Enter Date'),
  bankVerification: page('Card Linkage|Accounts|Verification'),
  bankConfirmation: page('Card Linkage|Accounts|Confirmation'),
  siteCatalystSelectATMCard: page('ATM PIN|Reset|Select Card'),
  tempCreditLimConfirmation: page('Credit Limit|Temporary Increase|Confirmation'),
  locLoanRepaySchedule: page('Loan On Card|Duration|Repayment Schedule'),
  uvroSelectInsuranceScreen: page('Loan On Card|Insurance|Select|Option', 'uvro_InsOpt_TnCscreen=<<Name>>'),
  eppTransactionSelectionInquiry: page('Equal Payment Plan|Set Up|Select Transactions'),
  eppCardSelectionInquiry: page('Equal Payment Plan|Set Up|Select Card'),
  eppTransactionDetailsInquiry: page('Equal Payment Plan|View|Booked Plans'),
  equalPaymentPlanPDFscreen: page('Equal Payment Plan|Set Up|Agreement'),
  showNewTimeDeposite: page('Time Deposits|Open|Set Up'),
  verifyTimeDepositClosure: page('Time Deposits|Close|Verification'),
  mcdAccountSelectScreen: page('Deposits|Cheque Deposit|Select Account'),
  depositsImgCaptureScreen: page('Deposits|Cheque Deposit|Capture Image'),
  TravelNTSelectCard: page('Travel Notice|Add|Select <<Card Type>>', ...service(travelNotice, 'start')),
  TravelNTCountry: page('Travel Notice|Add|Select Country'),
  TravelNTRestrictedCountry: page('Travel Notice|Add|Restricted Country'),
  TravelNTAddReview: page('Travel Notice|Add|Review <<Card Type>>', ...service(travelNotice, 'complete')),
  TravelNTAddReviewOpenEnd: page(
    'Travel Notice|Add|Review <<Card Type>>',
    ...service(travelNotice, 'complete'),
    'self_serv_type_detail=Travel Notice:<<Open Ended>>',
  ),
  TravelNTCancel: page('Travel Notice|Add|Cancel'),

  // Alerts, by what the customer is told of
  pushNotificationAlertScreen: page('Push Notifications|Inbox|Alerts'),
  pnCreateNickName: page('Push Notifications|Set Up|Name The Device'),
  pnBalExceedAlertStep3: page('Push Notifications|Set Up|Balance Exceeds Frequency'),
  CCBalanceExceeds: alert,
  CheckCleard: alert,

  // Payments
  pntScanBarCodeOverlay: page('Payment & Transfers|Bill Payment|Scan Bar Code'),
  MobileTopUpAdhocPayeeAdd: page(
    'Payment & Transfers|Mobile Top-Up|Add Payee',
    'self_serv_type_detail=Payment & Transfer:<<PnT type>>',
  ),
  payeeActivate: page('Payees|Activate|Enter Code'),
  payeeDraweeAccessPoint: page('Payees|Menu|Payee Or Drawee'),
  payeeEditPayeeRecap: page('Payees|Edit|Review'),
  payeeReviewPayeeRemovalSuccess: page('Payees|Remove|Confirmation'),
  draweeAccDetails: page('Drawees|View|Account Details'),
  draweeEdit: page('Drawees|Edit|Enter Details'),
  paymentAndTransferAddDraweeConfrm: page('Drawees|Add|Confirmation'),
  popMoneyTNCScreen: page('Person To Person|Enrolment|Terms And Conditions'),
  popMoneyNotEnrolledScreen: page('Person To Person|Enrolment|Not Enrolled'),
  popmoneyToAccountSelected: page('Person To Person|Send Money|Recipient Selected'),
  popmoneyCalendarScreen: page('Person To Person|Send Money|Calendar'),
  popmoneyImportPhoneContacts: page('Person To Person|Contacts|Import From Phone'),
  popMoneyEditPaymentDetail: page('Person To Person|Activity|Edit Payment'),
  popMoneyPaymentEditScheduled: page('Person To Person|Activity|Edit Scheduled Payment'),

  // Brokerage, offers and information
  EBRKqqselectSecurityAccountScreen: page('Brokerage|Quick Quote|Select Account'),
  EBRKqqmarket: page('Brokerage|Quick Quote|Select Market'),
  EBRKtnCancelOverlay: page('Brokerage|Trade|Cancel'),
  merchantOfferProductCategory: page('Offers|Merchant Offers|Categories'),
  offerDetailMapViewScreen: page('Offers|Offer Details|Map'),
  offerSummaryScreenLBOListView: page('Offers|Offer Summary|List'),
  offerManagementQRCodeScreen: page('Offers|Manage Offers|QR Code'),
  offermanagementSetupNotifications: page('Offers|Manage Offers|Set Up Notifications'),
  offerManagementLBOOfferSettings: page('Offers|Manage Offers|Settings'),
  lboEnableDisablePage: page('Location Based Offers|Settings'),
  lboOfferDetailsPage: page('Location Based Offers|Offer Details'),
  DravoRewardsSummaryScreen: page('Rewards|Dravo Rewards|Summary'),
  productList: page('Products|Catalogue|<<prodSubcategory>>', 'prodSubcategory=<<prodSubcategory>>'),
  kanaform: page('Contact Us|Write To Us'),
};

/** An event that `action-rules.ts` knows, and the name of the link that the customer followed. */
const actions = {
  signOnAccessWebVersion: 'access_WebVersion=Access Web Version',
  signOnRegisterKESL: 'register_KESL=Register',
  presignonCardActivationClick: 'presignonCardActivationClick=Activate Card',
  AFPEnabledInAnotherDevYes: 'AFPEnableFPOverlay=Yes',
  addToApplePay: 'addToCard=Add To Wallet',
  pageInterDigitalSignatureClick: 'pageInterDigitalSignatureClick=Digital Signature',
  gosuslugiInputFinesCancel: 'gosuslugiInputFinesCancel=Cancel',
  gosuslugiInputTaxesCancel: 'gosuslugiInputTaxesCancel=Cancel',
  pageInterDoeClickTocall: 'clickToCall=Call Merchant',
  pageInterFeatureMerchantAddTocard: 'addToCard=Add To Card',
  pageInterFeatureOfferEnroll: 'featureOfferEnroll=Enrol',
  pageInterFeatureRemoveFromCard: 'offerRemoveFromCard=Remove From Card',
  pageInterLBOSaveToCard: 'lboSaveToCard=Save To Card',
  pushCampaign: 'campaign=Push',
  /** Pages fill in which. */
  lboEnabledDisabled: 'lboEnabledDisabled=<<Enable/Disable>>',
};

/**
 * Plain messages, not tags: they have no "key=value", so `pageView` would find neither name nor
 * section in them. The first ends in a colon and a blank, so that further text can be put right
 * behind it; keep both when rewording. They share one object with the pages and actions, as the
 * error texts in `firstTags` do, so a name used here must not be used in any of the other groups.
 */
const errors = {
  // What was thrown follows these.
  pushAndTindrelDetailsError: 'Push and balance view details not read: ',
  kanaThirdPartyFails: 'The contact form did not open',
};

/**
 * `collectWords` looks for "value_" plus the code of the alert. The prefix is needed because the
 * bare code already names the alert's page in `pages`, and both end up in one object. So
 * "CheckCleard" finds "Check Cleared", provided that its spelling stays the same here, in `pages`
 * and in what pages tell. A code without an entry is reported as it is: "Unknown" stays "Unknown".
 * A new alert therefore needs an entry here to get a readable name, besides its page.
 */
const values = {
  /** Login status of visitors. */
  prospectLoginStatus: 'prospect',
  velgrave: 'Velgrave',
  solvane: 'Solvane',
  kestwick: 'Kestwick',
  // Alerts by their code
  value_CCBalanceExceeds: 'CC Balance Exceeds',
  value_CheckCleard: 'Check Cleared',
};

/**
 * Where two groups have the same name, the later one wins without a word from the compiler, so
 * names have to be unique across all five. `firstTags` is included so that whoever has this table
 * needs no second one. The object has a constant of its own to keep its exact type: names listed
 * here are known to be texts, while a code put together at run time may give `undefined`, which
 * callers must handle, as `collectWords` does with "??".
 */
const tags = { ...firstTags, ...pages, ...actions, ...errors, ...values };

/** Codes of alerts may have an entry, too. */
export const siteCatalyst: typeof tags & Readonly<Record<string, string | undefined>> = tags;

/** How the reports name the ways to prove who one is. */
export const otp: Readonly<Record<string, string>> = {
  '1': 'Security Questions',
  '2': 'SMS',
  '3': 'Hardware Token',
  '4': 'Soft Token',
  '5': 'Security Questions',
  '6': 'Transaction Signing',
  '8': 'Call',
  '15': 'Unlock Code',
};

/** A way that the table doesn't have keeps its own name. */
export const getValueForOtpKey = (labels: Readonly<Record<string, string>>, otpType: string): string =>
  labels[otpType] ?? otpType;
