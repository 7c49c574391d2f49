/** The installed app, and switches that belong to no page of their own. */
export const app = {
  getAppUpgradeMsg:
    'To continue using Quenlo service, you must download this update. By selecting Update, you will close the Quenlo app and continue with the update.',
  getGosuslugiAppVersionAndroid: '0',
  getGosuslugiAppVersionIos: '5.3',
  getIsScreenShotSupported: () => ({ isScreenShotSupported: '' }),
  getDeviceInfo: '',
  getTmxParameters: {},
  accSummSwap: 'false',
  getCardOnlyOptions: 'false',
  getOKLbl: 'Ok',
};

/** Read without a call. */
export const plainMembers = {
  exceededMaxLimits:
    'Exceeded Maximum Attempts<br><span>The session will be&nbsp;terminated. For security purposes your account to Zorvbank Mobile has been blocked. Please use Forgot password service to issue a new password.</span>',
  KeepMeSignOnBtnLabel: 'OK',
  isViewFullSiteLink: 'false',
  isDecimalKeypadNeededForAmt: 'true',
};
