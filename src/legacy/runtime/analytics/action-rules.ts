/** What is reported of the things that customers do, by the event that the tag begins with. */
import type { TagContext } from './context';

/**
 * Keys must match, case included, the text before the first "=" of a tag. What a value means
 * depends on the table: a variable's name, a list of variables, or a page's path without the app's
 * name. The tables of events end up in one map in `action.ts`, where an event listed twice takes
 * the report that was added last. `campaigns` is looked up by alert id instead, with a fallback
 * for ids it lacks.
 */
type Texts = Readonly<Record<string, string>>;

/** Events that only give the link's name, and the value that takes it. */
export const plain: Texts = {
  login_success: 'sign_on',
  login_fail: 'sign_on',
  login_attempt: 'sign_on',
  sign_on_RISK: 'sign_on_RISK',
  sign_on_CIN_PIN: 'sign_on_CIN_PIN',
  sign_on_TnC: 'sign_on_TnC',
  sign_on_MCIN: 'sign_on_MCIN',
  search_apply: 'search_apply',
  getDirections: 'page_inter',
  hotDealsClickCall: 'page_inter',
  lboSaveToCard: 'page_inter',
  featureOfferEnroll: 'page_inter',
  offerRemoveFromCard: 'page_inter',
  redeemedOffer: 'page_inter',
  addToCard: 'page_inter',
  clickToCall: 'page_inter',
  optIn: 'page_inter',
  optOut: 'page_inter',
  shoppingCTA: 'page_inter',
  marketDepth: 'page_inter',
  pnLowBalanceCancelAlertYesClick: 'page_inter',
  deleteAlertYesClick: 'page_inter',
  duplicateAlertDeEnrolClick: 'page_inter',
  AFPEnableFPOverlay: 'page_inter',
  AFPMultDevRegError: 'cust_error',
  AFPTooManyUserError: 'cust_error',
  AFPTryAgainErrorOverlay: 'cust_error',
};

/** Events that the bank counts, and what of them a browser's tracker is told to take. */
export const counted: Texts = {
  signOnGenOtp: '',
  brisquelGenOtp: '',
  access_WebVersion: 'contextData.page_inter,events',
  scanBarCodeGnm: 'contextData.page_inter,events',
  register_KESL: 'contextData.page_inter,events',
};

/** Events of a certain page. */
export const pages: Texts = {
  pageInterDigitalSignatureClick: 'Equal Payment Plan|Review Details',
  brisquelViewCreditCardMakePayment: 'Brisquel|Brisquel Dashboard',
  dashboardViewCreditCardMakePayment: 'Dashboard|Account Summary',
  lboOfferAction: 'Location Based Offer|Zorv Offer',
  noThanksClick: 'App Rating|Landing',
  askMeLaterClick: 'App Rating|Landing',
  cancelRateClick: 'App Rating|Landing',
  pnttDeleteTempClickYes: 'Payment & Transfers|View Template Details',
  pnttDeleteTempClickNo: 'Payment & Transfers|View Template Details',
  PnttPymtBtnClick: 'Payment & Transfers|View Template Details',
  PnttSavePymtBtnClick: 'Payment & Transfers|View Template Details',
  pnttFilterPopupShowClick: 'Payment & Transfers|View Templates',
  pnttCreateLandingScreen: 'Payment & Transfer|Create Template',
  pnttCreateSetupScreen: 'Payment & Transfer|Enter Destination Account',
  pnttCreateAdhocSetupScreen: 'Payment & Transfer|Enter Destination Account',
  pnttCreateFormScreen: 'Payment & Transfer|Enter Payment Details',
  pnttCreateAdhocFormScreen: 'Payment & Transfer|Enter Payment Details',
  pnttPhoneBookNativeClick: 'Payment & Transfer|Enter Payment Details',
  pnttCreateVerifyScreen: 'Payment & Transfer|Review Payment Details',
  pnttCreateAdhocVerifyScreen: 'Payment & Transfer|Review Payment Details',
  pnttCreateConfirmScreen: 'Payment & Transfer|Template Create Successful',
  pnttCreateAdhocConfirmScreen: 'Payment & Transfer|Payment Successful',
};

/** Events of whatever page was tagged last. */
export const anywhere = [
  'PnttVerifyCancelClick',
  'pnttSetupCancel',
  'pnttConfirmDoc',
  'pnttCreateCancelClick',
] as const;

/** Events of government payments, whose link is reported with the kind of payment. */
export const government: Texts = {
  finesReturnToList: 'Payment & Transfer|Payments|Payment Successful',
  taxesReturnToList: 'Payment & Transfer|Payments|Payment Successful',
  finesGetConfDoc: 'Payment & Transfer|Payments|Payment Successful',
  taxesGetConfDoc: 'Payment & Transfer|Payments|Payment Successful',
  gosuslugiInputFinesCancel: 'Payment & Transfer|Payments|Enter Details',
  gosuslugiInputTaxesCancel: 'Payment & Transfer|Payments|Enter Details',
  gosuslugiVerifyFinesBack: 'Payment & Transfer|Payments|Review Details',
  gosuslugiVerifyTaxesBack: 'Payment & Transfer|Payments|Review Details',
};

/**
 * One row becomes a fixed series of pairs. A field left out here still makes its pair, with
 * undefined as the value.
 */
interface Service {
  /**
   * Path below the app's name, which is put in front when the report is built: "App
   * Rating|Landing" becomes "SG MobileApp|App Rating|Landing". Writing the app's name here would
   * double it.
   */
  readonly page: string;
  /** Takes the link's name; an exit leads out of the app. */
  readonly link: 'page_inter' | 'exit_links';
  /**
   * Goes out as `self_serv_type`. A row without it, such as `giveFeedBackLink`, also leaves that
   * name out of its `tracked` list.
   */
  readonly type?: string;
  /**
   * Goes out as `self_serv`. `rateAppLink` and `okRateClick` share one type, so this is what tells
   * the beginning of a rating from its end.
   */
  readonly step?: 'start' | 'complete';
  /** What pages have told of it; reported from browsers only. */
  readonly detail?: keyof TagContext;
  /**
   * Bare names in the order in which they are to be sent; "contextData." is put before each and
   * commas between. The name given as `link` has to be among them, so rows with `exit_links` bring
   * their own list.
   */
  readonly tracked: readonly string[];
  /**
   * Takes the place of `tracked` in a browser instead of adding to it, so it has to repeat the
   * names that still apply. Without it browsers get `tracked` too.
   */
  readonly trackedInBrowser?: readonly string[];
}

/**
 * For rows whose link is `page_inter`. `self_serv_type_detail` is missing because the phone gets
 * no value for it; a row with a `detail` names it in `trackedInBrowser`.
 */
const tracked = ['self_serv_type', 'page_inter', 'pagename', 'evarPageName', 'self_serv'];

/**
 * Not a whole `Service`: each row that spreads it has to add `link`, `step` and `tracked`. Its two
 * fields are plain strings, so it needs no `as const`.
 */
const rating = { page: 'App Rating|Landing', type: 'Rating & Review:App Rating-Rate It Now: Non-Financial' };

/**
 * `as const` keeps "page_inter", "start" and "pnttTransferType" as literal types; widened to
 * string, the rows that spread this would no longer fit `Service`. With `pnttTransferType` set to
 * "Own", a browser reports `self_serv_type_detail` as "Own", while the phone's pair stays
 * undefined. Rows add just their type.
 */
const template = {
  page: 'Payment & Transfers|View Template Details',
  link: 'page_inter',
  step: 'start',
  detail: 'pnttTransferType',
  tracked,
  trackedInBrowser: [
    'page_inter',
    'pagename',
    'evarPageName',
    'self_serv_type',
    'self_serv_type_detail',
    'self_serv',
  ],
} as const;

/** Events in which customers help themselves. */
export const services: Readonly<Record<string, Service>> = {
  dormantCardReactivateAccount: {
    page: 'Dashboard|Account Summary',
    link: 'page_inter',
    type: 'Account Management:Dormant Account Activation:Non-Financial',
    step: 'start',
    tracked,
  },
  rateAppLink: { ...rating, link: 'page_inter', step: 'start', tracked },
  okRateClick: {
    ...rating,
    link: 'exit_links',
    step: 'complete',
    tracked: ['exit_links', 'self_serv_type', 'pagename', 'evarPageName', 'self_serv'],
  },
  giveFeedBackLink: {
    page: 'App Rating|Landing',
    link: 'exit_links',
    tracked: ['exit_links', 'pagename', 'evarPageName'],
  },
  pnttEditTempClick: { ...template, type: 'Payment & Templates:Edit Template:Non-Financial' },
  deleteTemplateClick: { ...template, type: 'Payment & Templates:Delete Template:Non-Financial' },
};

/** Alerts whose messages bring customers here, by id. */
export const campaigns: Texts = {
  '16': 'Balance Alert',
  '22': 'Check Cleared Alert',
  '23': 'Check Cleared Alert',
  '26': 'Deposit Alert',
  '41': 'Amount Debited Alert',
  '42': 'ATM Withdrawal Alert',
  '43': 'Online PnT Alert',
  '44': 'Card Transaction Alert',
  '45': '95 Percent of Credit Limit Alert',
  '46': 'Account Overdrawn Alert',
  '47': 'Mini Statement Alert',
  '58': 'CC Balance Exceeds Alert',
  '60': 'CC Payment Posted Alert',
  '62': 'CC Minimum Payment Due Alert',
  '64': 'CC Past Due Alert',
  '66': 'CC Over Credit Limit Alert',
  '10803': 'CC Transaction Alert',
};
