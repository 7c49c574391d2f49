/**
 * The e-signature: the customer's certificate of the CFCA, with its PIN, its screens and its keyboard. Legacy
 * pages get an answer through a result global, which the phone may also call by its name.
 */
import { plugin, record } from '../core/plugin';
import { asGiven } from '../core/read';
import { to } from '../core/receivers';
import { reentered } from '../core/zone';

const cfca = plugin('CFCAPlugin');

/**
 * The order in which INIT_CFCA takes the applicant, since the phone gets bare values without
 * names. The Applicant type, the parameters of the legacy initializeCFCA and the mapping in
 * members all follow this list, so moving a name changes what is sent. Without `as const` the
 * names would widen to string and the types derived from them would lose their meaning.
 */
const applicantFields = [
  'flag',
  'cusName',
  'idType',
  'idNumber',
  'phoneNumber',
  'deviceID',
  'encryptedKey',
  'subcriberIdentity',
] as const;

/** Whom the certificate is made out to. */
export type Applicant = Readonly<Record<(typeof applicantFields)[number], string>>;
/**
 * Gives one text for each name at the same position, so eight names make eight string parameters.
 * The -readonly drops the readonly that `as const` puts on the list.
 */
type Texts<Names extends readonly string[]> = { -readonly [Index in keyof Names]: string };

/**
 * All three are texts, so isCFCAEnabled has to be compared: a non-empty text such as 'false'
 * counts as true in a condition.
 */
interface CertificateState {
  readonly isCFCAEnabled: string;
  readonly CFCASerial: string;
  readonly isSecEnv: string;
}

interface CertificateError {
  readonly errorMsg: string;
  readonly btnText: string;
  readonly errorCode: string;
}

interface PinScreen {
  readonly headerText: string;
  readonly pinFieldText: string;
}

/**
 * Lengths and flags travel as texts as well: '6', not 6.
 */
export interface SecureKeyboard {
  readonly needConfirm: 'true' | 'false';
  readonly minLength: string;
  readonly maxLength: string;
  readonly keyboardType: string;
}

/** An answer also comes when the certificate could not do it: then `err` says why. */
type Outcome<Field extends string> = Readonly<Record<Field | 'err', string>>;

/**
 * Builds a receiver that gets the result first and the error second. With the field 'signature',
 * the answer { signature: 'signed', err: '' } becomes the arguments 'signed' and ''. Both are
 * passed on in either case, so it is for the receiver to look at the second.
 */
const outcome = <Field extends string>(path: string, field: Field) =>
  to(path, (answer: Outcome<Field>) => [answer[field], answer.err]);

/**
 * The keys are names by which the phone may call, so renaming one breaks that call. The same
 * functions are handed to legacy() below, which lets an answer and a direct call end in the same
 * receiver with the same unpacking.
 */
const results = {
  seteSignSuccess: to('KT.eSign.CFCAQRScanCallback', (scanned: unknown) => [scanned, '']),
  seteSignError: to('KT.eSign.CFCAQRScancallback', () => ['error']),
  getCFCAFlagSuccess: to('KT.commonMethods.isCFCAenabledCallback', (state: CertificateState) => [
    state.isCFCAEnabled,
    state.CFCASerial,
    state.isSecEnv,
  ]),
  getserverrandom: outcome('KT.eSign.initializeCFCACallback', 'srvRnd'),
  enrollscrn: to('KT.eSign.CFCAEnrollmentScrnCallback'),
  cfcaauthentication: outcome('KT.eSign.CFCAAuthSRNCallback', 'Auth_Response'),
  cfcacert: outcome('KT.eSign.CFCADownloadCertCallback', 'Auth_Response'),
  TxnSignMessage: outcome('KT.eSign.CFCATxnSigningCallback', 'signature'),
  changePassword: outcome('KT.eSign.CFCAChangePwdCall', 'Pwd_Response'),
  disablepin: outcome('KT.eSign.CFCADisableCallBack', 'successtext'),
  disablesign: outcome('KT.eSign.disableSignedMsgCallback', 'signature'),
  redownloadcert: outcome('KT.eSign.reDownloadCertCallback', 'Re_Download_cert'),
};

/**
 * Shared by TXN_SIGN and DISABLE_SIGN: both values go on unchanged and in the order given.
 */
const two = (data: unknown, data1: unknown): [unknown, unknown] => [data, data1];

/** Marks the caller's own record: the screens lead back to the design-system pages. */
const fromLumora = (screens: object): [object] => [Object.assign(screens, { entryPoint: 'LUMORA' })];

/**
 * The operations from here to showFaceScreen serve both tables below. What is sent is settled here
 * once, and each table adds its own way of getting the answer, so a change to the arguments
 * reaches legacy and design-system pages alike.
 */
const scan = cfca('QR_SCAN', record<unknown>);
const updateDemographics = cfca('DEMO_UPDATE', record<unknown>);
const getState = cfca('getCFCAFlag');
const authenticate = cfca('AUTH_CFCA', (signedServerRandom: string) => [signedServerRandom]);
const download = cfca('CERT_CFCA');
const downloadAgain = cfca('RE_DOWNLOAD_CERT');
const sign = cfca('TXN_SIGN', two);
const signDisabling = cfca('DISABLE_SIGN', two);
const changePin = cfca('CHANGE_PIN');
/**
 * CFCACMRStatus('x') sends 'x' and 'NA'. Only an absent or null flag is replaced; an empty text
 * goes through as it is.
 */
const setRegistration = cfca('SET_REG_FLAG', (data: unknown, flag?: string | null) => [
  data,
  flag ?? 'NA',
]).tell();
const setDisabled = cfca('DISABLE_FLAG').tell();
/**
 * Not finished here, because the tables differ: globals only tell the phone, while members also
 * take an answer.
 */
const showError = cfca('NATIVE_ERROR_MSG', record<CertificateError>);
const getDetails = cfca('CFCA_DETAILS');
/**
 * Already finished with tell(), like setRegistration and setDisabled, so both tables hold the very
 * same function.
 */
const verifyPayment = cfca('PNT_VERIFY', record<unknown>).tell();
/**
 * The usual texts replace a missing record as a whole. Nothing is merged, so a caller who wants to
 * change one text has to give both.
 */
const showPinScreen = cfca('showCNIbpsCfca', (texts?: PinScreen | null) => [
  texts ?? { headerText: 'Enter CFCA PIN To Proceed', pinFieldText: 'Enter CFCA PIN' },
]);
const hidePinScreen = cfca('hideCNIbpsCfca');
const showFaceScreen = cfca('showCNIbpsCfcaFaceID');

/**
 * What legacy pages call. The results are spread first, so a later entry with one of their keys
 * would replace the receiver, and a call by the phone would then start an operation instead of
 * delivering an answer. The keyboard operations have reentered() outermost because it can bind
 * only callbacks that it finds among the arguments; inside r47First() it would not see them.
 */
export const globals = {
  ...results,

  CFCAQRScan: scan.legacy(results.seteSignSuccess),
  CFCAPntVerify: verifyPayment,
  pntVerifyNativeScreen: cfca('PNT_DATA', record<unknown>).tell(),
  showCNDmographicCfca: updateDemographics.r47(),
  isCFCAenabled: getState.legacy(results.getCFCAFlagSuccess),
  CFCASdkDetails: getDetails.legacy(to('KT.commonMethods.CFCASdkDetailsCallback')),
  CFCANativeErrorMsg: showError.tell(),

  initializeCFCA: cfca('INIT_CFCA', (...applicant: Texts<typeof applicantFields>) => applicant).legacy(
    results.getserverrandom,
  ),
  CFCAEnrollmentScrn: cfca('ENROLL_CFCA', record<unknown>).legacy(results.enrollscrn),
  CFCAAuthSRN: authenticate.legacy(results.cfcaauthentication),
  CFCADownloadCert: download.legacy(results.cfcacert),
  CFCAReDownloadCert: downloadAgain.legacy(results.redownloadcert),
  CFCACMRStatus: setRegistration,
  CFCATxnSigningNative: sign.legacy(results.TxnSignMessage),

  CFCAUpdateCall: cfca('PIN_VERIFY', record<unknown>).tell(),
  CFCAChangePwd: changePin.legacy(results.changePassword),
  CFCADisableCall: cfca('DISABLE_PIN', record<unknown>).legacy(results.disablepin),
  CFCADisableFlag: setDisabled,
  disableSignedMsg: signDisabling.legacy(results.disablesign),

  showCNIbpsCfca: showPinScreen.r47First(),
  hideCNIbpsCfca: hidePinScreen.r47First(),
  showCNIbpsCfcaFaceID: showFaceScreen.r47First(),

  createCFCAKeyboard: reentered(cfca('createCFCAKeyboard', record<SecureKeyboard>).r47First()),
  showOrHideCFCAKeyboard: reentered(
    cfca('showOrHideCFCAKeyboard', record<{ readonly isShown: 'true' | 'false' }>).r47First(),
  ),
  /** What was typed, encrypted. */
  getCFCAEncryptedValue: reentered(cfca('getCFCAEncryptedValue').r47First<string>()),
  removeCFCAKeyboard: reentered(
    cfca('removeCFCAKeyboard', (...keyboard: [keyboard?: object]) => keyboard).r47First(),
  ),
};

/**
 * What design-system pages call. INIT_CFCA, ENROLL_CFCA, PNT_DATA, PIN_VERIFY and DISABLE_PIN are
 * built anew instead of shared, because their arguments differ: the applicant comes as one record
 * and is laid out by applicantFields, and the other four send a record marked by fromLumora. That
 * mark is written into the caller's object and replaces an entryPoint already there, so the object
 * still carries it if it is later passed to a legacy global. A frozen record would make the call
 * throw.
 */
export const members = {
  CFCAQRScan: scan.member<string>(),
  /** The loader over the QR scan of an iPhone. */
  removeCFCAQRloader: cfca('removeCFCAQRloader').tell(),
  CFCAPntVerify: verifyPayment,
  pntVerifyNativeScreen: cfca('PNT_DATA', (payment: object, _flag?: unknown) => fromLumora(payment)).tell(),
  showCNDmographicCfca: updateDemographics.member(),
  isCFCAenabled: getState.member<CertificateState>(),
  CFCASdkDetails: getDetails.member(),
  CFCANativeErrorMsg: showError.member(asGiven, 'success only'),
  /** The key names one of the certificate's own native pages. */
  CFCALumoraLinkout: cfca('CFCA_LUMORA_LINKOUT', (key: string) => [key]).tell(),
  navigateToR47: cfca('CFCA_navigateToR47', record<unknown>).tell(),

  initializeCFCA: cfca('INIT_CFCA', (applicant: Applicant) =>
    applicantFields.map((field) => applicant[field]),
  ).member<Outcome<'srvRnd'>>(),
  CFCAEnrollmentScrn: cfca('ENROLL_CFCA', fromLumora).member<Outcome<'CFCASerial' | 'publicKey'>>(),
  CFCAAuthSRN: authenticate.member<Outcome<'Auth_Response'>>(),
  CFCADownloadCert: download.member<Outcome<'Auth_Response'>>(),
  CFCAReDownloadCert: downloadAgain.member<Outcome<'Re_Download_cert'>>(),
  CFCACMRStatus: setRegistration,
  CFCATxnSigningNative: sign.member<Outcome<'signature'>>(),

  CFCAUpdateCall: cfca('PIN_VERIFY', fromLumora).tell(),
  CFCAChangePwd: changePin.member<Outcome<'Pwd_Response'>>(),
  CFCADisableCall: cfca('DISABLE_PIN', fromLumora).member<Outcome<'successtext'>>(),
  CFCADisableFlag: setDisabled,
  disableSignedMsg: signDisabling.member<Outcome<'signature'>>(),

  showCNIbpsCfca: showPinScreen.member(),
  hideCNIbpsCfca: hidePinScreen.member(),
  showCNIbpsCfcaFaceID: showFaceScreen.member(),
};
