import { settings } from '#base/settings';
import type { Downloaded } from '../slot';
import { telephoneLink } from './telephone-link';

const { customerService } = settings.links;

/** The page writes the registered number into the empty element. */
const pinSent =
  'For your security please authenticate using the One-Time PIN sent to your mobile phone number, <span id="MFAregMobileNo"></span>. The PIN will expire in lorum Ipsum.';

/** By the server's error code. */
const errorTexts: Readonly<Record<string, string>> = {
  '1018': 'Incorrect Identification Code',
  N3000: 'System Down',
  '1883': 'Exceeded Max attempt',
};

/** The market's table wins as soon as its key is there, whatever it holds. */
const ifPresent = (downloaded: Downloaded, key: string) => Object.hasOwn(downloaded, key);

/** The market's table wins when it counts as true; an empty record does. */
const ifTrue = (downloaded: Downloaded, key: string) => Boolean(downloaded[key]);

/** Tables that a market's own one replaces whole, by accessor: its key, and when it wins. */
export const replaceable = {
  getFallBackMfaContent: {
    key: 'FallBackMfaContent',
    wins: ifTrue,
    builtIn: {
      SecurityWordHeader: 'Security Word Required',
      BillingZipHeader: 'Billing Zip Required',
      SecurityWordDescription:
        "To confirm your identity, we'll need you to provide us with your security word.",
      SecurityWordLabel: 'Security Word',
      SecurityWordDisclaimer: `If you're having trouble please contact Customer Service at ${telephoneLink(customerService, `[${customerService}]`)}`,
      SecurityWord_Placeholder: 'Enter your security word',
      BillingZipDescription:
        "To confirm your identity, we'll need you to provide us with the zip code for your billing address.",
      ZipCodeLabel: 'Zip Code (billing address)',
      ZipCode_Placeholder: 'Enter your zip code',
    },
  },
  getmfaContentObj: {
    key: 'mfaContetnObj',
    wins: ifTrue,
    builtIn: {
      securityBillingMfa: {
        securityText: 'Security Word',
        billingText: 'Billing Zip',
        headText: 'Lorem ipsum dolor',
        authenticateContent: 'For your security please authenticate using the following:',
      },
    },
  },
  getmfaErrorCode: {
    key: 'mfaErrorCode',
    wins: ifTrue,
    builtIn: { mfaErrorData: errorTexts },
  },
  getMfa3MethodContent: {
    key: 'mfa3MethodContent',
    wins: ifTrue,
    builtIn: {
      mfa3SmsHeadTxt1: pinSent,
      mfa3HwCpHeadTxt: pinSent,
      MFAApacSmsGenePinDis:
        'A New One-Time PIN was sent to your device. Please note the PIN will expire in lorum Ipsum.',
    },
  },
  wrongFailureMessage: {
    key: 'wrongFailureMessage',
    wins: ifTrue,
    builtIn: {
      digipassSmsHwMFA: 'One-Time Password',
      failure: '',
      wrongPin: '',
      digipassthinMFA: '',
      transactionSigning: '',
    },
  },
  getpageHeaderLocationSearch: { key: 'pageHeaderLocationSearch', wins: ifTrue, builtIn: 'Location Search' },
  getlocationBranchContentForT58: {
    key: 'locationBranchContentForT58',
    wins: ifPresent,
    builtIn: {
      phrases: {
        ATM_LOCATOR_TXT: 'Location Search',
        noServicesPresentError: 'Lorem ipsum orem ipsum orem ipsum orem orem ipsum orem ipsum orem ipsum.',
        SearchByLbl: 'Enter Location:',
        AddressCityZipSearch: 'Address, City or other keyword',
        OrBtn: 'or',
        UseCurrentLocationLbl: 'Search Nearby',
        LocationDisabledMessage:
          "Location service is disabled. Please activate location service in your device's setting.",
        ServicesOffered: 'Find my Zorv',
        SearchLbl: 'Search',
      },
    },
  },
  getZVPRetentionContents: {
    key: 'ZVPRetentionContents',
    wins: ifTrue,
    builtIn: { zvpRetentionOKMsg: '', zvpRetentionOKLabel: '' },
  },
  getPnttConfig: {
    key: 'pnttConfig',
    wins: ifPresent,
    builtIn: {
      pntApiTmplSecEnabled: 'true',
      pntTfrSecEnabled: 'true',
      pntPmtSecEnabled: 'true',
      createNewTmplLinkEnabled: 'true',
      deleteTmplEnabled: 'true',
      editTmplEnabled: 'true',
      pntTmplListDisplayCount: '3',
    },
  },
  getGnmBarCodeContent: {
    key: 'gnmBarCodeContent',
    wins: ifTrue,
    builtIn: {
      Landing: {
        CNF_Disclaimer: '',
        CTA_GetStarted: '',
        ScanInst_Title: '',
        Scan_Inst: '',
        Amount_Error: '',
        OBP_TitleName: '',
        OBP_To_Tile_Name: '',
      },
      content: {
        scanLabel: '',
        successLabel: '',
        errorLabel: '',
        scanBarCode1Label1: '',
        scanBarCode2Label1: '',
        scanBarCode3Label1: '',
        processingErrLabel: '',
        notRecognisedLabel: '',
        tryAgainLabel: '',
        inputLabel: '',
        helpHeader1: '',
        helpHeader2: '',
        helpHeader3: '',
        screenHeader: '',
        OBP_no_bills: '',
        OBP_no_bills_to_pay: '',
        OBP_bill_pay: '',
        Pym_obp_Error: '',
        obp_confirm_msg: '',
        obp_add_payee_confirm_msg: '',
        scan_barCodeTitle: '',
        Pym_Ok: 'OK',
        scan_barCodeManual: 'Enter Barcode Manually',
        scan_barCodeSuccess: 'Success',
        scan_barCodeInstruction: 'Please Scan Barcode',
      },
    },
  },
};
