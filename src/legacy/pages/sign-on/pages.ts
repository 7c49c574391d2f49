/** The pages themselves, loaded when the first of them shows. */
import { uncover } from '../../runtime/fields/field';
import { langAndSavedUserListBackBtn } from '../../runtime/navigation/back-buttons';
import { openPrivacyPageHalvaroPwd } from '../../runtime/launch/terms';
import { bind } from '../../toolkit/elements';
import { handleTindrelBack } from './balance-view';
import { cardPageShow, changeMethodDate } from './card-details';
import { drawSignOn, resetSignOnScreen, signonpageinit } from './draw';
import { setDeepDropElements } from './deep-drop';
import { checkForMinAndMaxCharLength, checkForNullField } from './field-checks';
import { loginFunction, signOnButtonClick, touchIDAuthentication } from './form';
import { showLanPop } from './language';
import { LinksSection, openLink, registerExternalCall } from './links';
import { showMobileSignonErrorPanel } from './messages';
import { appRatingShowPopup } from './rating';
import { savedUsers } from './saved-users';
import { signon } from './signon';
import { accessWebVersionExternalCall, forgotRegisterExternalCall, openTerms } from './sites';
import { HalvaroCustNoCont, HalvaroPwdPanel } from './split';
import { removeFromOldList } from './users';
import { welcomeMsg } from './welcome';

export { drawSignOn, savedUsers };

export const record = {
  signon: {
    LinksSection,
    HalvaroCustNoCont,
    HalvaroPwdPanel,
    accessWebVersionExternalCall,
    appRatingShowPopup,
    cardPageShow,
    changeMethodDate,
    forgotRegisterExternalCall,
    handleTindrelBack,
    registerExternalCall,
    renderSignOnWithUID: drawSignOn,
    setDeepDropElements,
    showMobileSignonErrorPanel,
    signonpageinit,
    touchIDAuthentication,
  },
  rememberUserIdList: { savedUserIDFunction: () => savedUsers },
  welcomeMsg,
};

export const globals = {
  checkForNullField,
  checkForMinAndMaxCharLength,
  loginFunction,
  resetSignOnScreen,
  showLanPop,
  deleteUserFromLocal(userId: string): void {
    if (removeFromOldList(userId)) resetSignOnScreen();
  },
};

const userOf = (element: HTMLElement) => element.closest<HTMLElement>('.userListLink')?.dataset['user'] ?? '';

bind(document, {
  'tap #signonbutton': (_, event) => signOnButtonClick(event),
  // Who changes a masked user id means another one.
  'beforeinput .rememberMainField': (field) => {
    if (field instanceof HTMLInputElement && field.dataset['unmask']) uncover(field, '');
  },
  'input .rememberMainField': (field) => {
    if (field instanceof HTMLInputElement) signon.userId = field.value.trim();
  },
  'change .rememberUserIDcheck': savedUsers.rememberCheckTrigger,
  'tap #userIdList': savedUsers.openUserList,
  'tap #tindrelBack': handleTindrelBack,
  'tap nav.sign-on-links > button': openLink,

  'tap #halvSignonContBtn': (_, event) => HalvaroCustNoCont.halvSignonContBtnClick(event),
  'tap #halvUnlockAcc': HalvaroCustNoCont.halvaroUnlockAcc,
  'tap #halvaroPswdBck': HalvaroPwdPanel.halvaroPswdBckClick,
  'tap #halvChkInitial': HalvaroPwdPanel.halvaroPswdBckClick,
  'tap #halvSignonBtn': (_, event) => HalvaroPwdPanel.halvSignonBtnClick(event),
  'focusin #accesskey': HalvaroPwdPanel.accessKeyFocus,
  'focusout #accesskey': HalvaroPwdPanel.accessKeyBlur,
  'tap #signonTandClink, #signonHalvPwdTandC, #resetPasswordTandCclick': openTerms,
  'tap #signonHalvPwdPrivacy': openPrivacyPageHalvaroPwd,

  'tap .userListbackBtn': langAndSavedUserListBackBtn,
  'tap .userListChoice': (choice) => savedUsers.choose(userOf(choice)),
  'tap #otherUserId': () => savedUsers.choose(),
  'tap #enrollLink_RememberUserID': () => signon.registerLinkCall?.(),
  'swipeleft .userListLink': savedUsers.swipeToDelete,
  'swiperight .userListLink': savedUsers.swipeToDelete,
  'tap .deleteList': (button) => savedUsers.remove(userOf(button)),
});
