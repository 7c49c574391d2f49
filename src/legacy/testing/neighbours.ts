import { KT } from '../record/record';

const nothing = () => undefined;
const quiet = (...names: string[]) => Object.fromEntries(names.map((name) => [name, nothing]));

/**
 * A test loads only its own part of the legacy scripts. What that calls in passing of the others is there all the
 * same, and does nothing. Whatever the test puts on `KT` itself comes first.
 */
export function addQuietNeighbours(): void {
  Object.setPrototypeOf(KT, {
    aboutZVP: quiet('matchCustomerID', 'regDudiVezofromMFA'),
    accsummary: quiet('showOptionalUpgrade'),
    browserFunc: quiet('_clearMultiTabSession'),
    containerSwitch: quiet('redirectToContainerPage'),
    deeplink: quiet('clearDeepParms', 'displayMessageonSignon'),
    DigiPass: {},
    encrypt: quiet('checkEncryptValues', 'encryptCheck'),
    getmfaUserFlowResponse: nothing,
    getR47Flow: () => quiet('renderBlankView', 'sessionExpired'),
    globalNav: quiet('goToSignonPage', 'HomeIconClick', 'signoffCall'),
    localStorage,
    mfa: {},
    presignon: quiet('appMandatoryUpgrade', 'getIsT58App', 'launchPageCallback', 'presignonFlowNavigation'),
    rememberUserIdList: {
      ...quiet('loadRememberUserData', 'setSelectedUIDstatus'),
      getSelectedUIDstatus: () => '',
      loggedUsers: () => new Map(),
      maskUserId: (userId: string) => userId,
    },
    sessionTimeout: quiet('extendServerSession'),
    signon: {},
    tindrel: quiet('isEnrolled'),
    touchID: quiet('_isRememberUserIdChecked', 'accSummaryPopup'),
    touchIdHrt: quiet('setHrtAvailability'),
    util: quiet(
      'accountSummaryScroll',
      'clearDeepParms',
      'multiLoginError',
      'refreshRender',
      'removeSplashScreen',
    ),
  });
}
