import { settings } from '#base/settings';

const { address, campaignId } = settings.desktopSite;
const desktopPage = (path: string) =>
  `${address}/${settings.contextRoot}/QVJ/${path}?locale=en_RU&icid=${campaignId}`;

const notRecognized =
  'Information you have entered is not recognized. Please try again. Your password will be blocked after three failed login attempts.';

export const signOnTexts = {
  getSignonLinks: {
    register: { header: 'Register', externalLink: desktopPage('reg/Setup.do') },
    forgotUserID: {
      header: 'Forgot User ID',
      externalLink: desktopPage('uidn/RequestUserIDReminder.do'),
    },
    forgotPassword: { header: 'Forgot Password', externalLink: desktopPage('pwreset/UserID.do') },
    forgotCred: {
      header: 'Forgot UserID or Password',
      externalLink: `${address}/US/QVJ/uidn/RequestUserIDReminder.do`,
    },
    accessWebVersionLink: {
      header: 'Access Full Website',
      externalLink: `${address}/US/ZQX/portal/Index.do`,
    },
  },
  getLinkHeaders: {
    registerHeader: { header: 'Register' },
    forgotUserIDHeader: { header: 'Forgot User ID' },
    forgotPasswordHeader: { header: 'Forgot Password' },
  },
  getRegisterLinkDisplay: 'true',

  getErrorMsg: {
    ConnectivityError: {
      message: 'No\u00a0internet connection.\u00a0Please check your 3G/WIFI settings',
    },
    TempDelay: {
      message:
        'We cannot process your request at the moment. Please try again in few seconds. If you entered any data, please check if it is correct before you try again.',
    },
    Loading: { message: '' },
    cameraAvailabilityError: {
      message:
        'Quenlo needs access to your camera for Mobile Check Deposit and Ferrandi. Please turn on camera permissions in your device settings. ' +
        'Tap "Settings", then "Privacy", and turn on "Camera" for the Zorvbank application.',
    },
  },
  /** {0} stands for the limit. */
  getUidErrorObj: {
    error1: { message: 'Please enter UserID and Password' },
    error2: { message: 'Enter your User ID' },
    error3: { message: 'Please enter your Password' },
    error4: { message: 'User ID entered should be having minimum of {0} characters' },
    error5: { message: 'User ID entered should be having maximum of {0} characters' },
    error6: { message: notRecognized },
    error7: { message: 'Passwords must be at least 6 characters.' },
    error8: { message: 'User ID entered should be having valid characters' },
    error9: { message: notRecognized },
  },
  getPasswordMismatchError: '',
  getSplitCancelCTA: 'Cancel',
  getSplitPwdEmptyError: 'Please enter your alphanumeric password',
  /** The page writes the limit into the empty element. */
  getSplitPwdMinError: 'The password must be <span id="spltPwdMinVal"> </span> characters long.',

  getpreWelcomeMsg: {
    preWelcomeMsg: { message: 'Welcome!' },
    preWelcomeMsgBackText: { message: 'Welcome!' },
  },
  preWelcomeMessage: 'Welcome!',
  preWelcomeBackMessage: 'Welcome!',
  getDpSignonHeader: 'Account DashBoard',

  getUnlockAccContents: {
    unlockedAccPopHeader: 'ACCOUNT UNLOCKED',
    unlockedAccPopCont: 'Your account has been unlocked. To finish the process, please set a new password',
    unlockedOkBtn: 'Ok',
  },
  getLockedAccPopHeader: 'ACCOUNT LOCKED',
  getUnblockAccCTA: 'Unblock',
  getAppForCompyCTA: 'App for companies',
};
