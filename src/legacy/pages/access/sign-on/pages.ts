/** The pages themselves, loaded when the first of them shows. */
import { uncover } from '#legacy/runtime/fields/field';
import { commonValidatorRemove } from '#legacy/runtime/fields/validation';
import { langAndSavedUserListBackBtn } from '#legacy/runtime/navigation/back-buttons';
import { openPrivacyPageHalvaroPwd } from '#legacy/runtime/launch/terms';
import { bind } from '#legacy/toolkit/elements';
import { handleTindrelBack } from './balance-view';
import { drawSignOn, resetSignOnScreen } from './draw';
import { checkForMinAndMaxCharLength, checkForNullField } from './field-checks';
import { loginFunction, signOnButtonClick, touchIDAuthentication } from './form';
import { chooseLanguage, drawLanguages, showLanPop } from './language';
import { openLink, registerExternalCall } from './links';
import { showMobileSignonErrorPanel } from './messages';
import { offerRating } from './rating';
import { savedUsers } from './saved-users';
import { forgotRegisterExternalCall, openTerms } from './sites';
import {
  accessKeyBlur,
  halvaroPswdBckClick,
  halvaroUnlockAcc,
  halvSignonBtnClick,
  halvSignonContBtnClick,
} from './split';
import { removeFromOldList } from './users';
import { welcomeMsg } from './welcome';

export { drawLanguages, drawSignOn, savedUsers };

/** What pages of other families call. */
const forOthers = {
  forgotRegisterExternalCall,
  offerRating,
  renderSignOnWithUID: drawSignOn,
  showMobileSignonErrorPanel,
  touchIDAuthentication,
};
type ForOthers = typeof forOthers;

declare module '#legacy/record/added-later' {
  interface Signon extends ForOthers {}
}

/**
 * The list is reached through a function, so a caller takes two steps: savedUserIDFunction()
 * first, and then a method of the object that it returns. The sign-on functions lie directly under
 * signon.
 */
export const record = {
  signon: forOthers,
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
    // The page is drawn again only when removeFromOldList answers that something has changed.
    // Otherwise the fields keep what has been typed.
    if (removeFromOldList(userId)) resetSignOnScreen();
  },
};

/**
 * The tapped button lies inside the entry, and the entry carries the user id. Where no entry
 * surrounds it the answer is an empty string, which choose takes as a user id yet to be typed.
 */
const userOf = (element: HTMLElement) => element.closest<HTMLElement>('.userListLink')?.dataset['user'] ?? '';

// Handlers hang on the document because some pages are added late: openUserList puts the list's
// shell in only when it is first wanted. Each handler gets the matched element first and the event
// second. That is why choose is wrapped for #otherUserId: bound directly, it would take the button
// for a user id.
bind(document, {
  'tap #signonbutton': (_, event) => signOnButtonClick(event),
  // Who changes a masked user id means another one.
  'beforeinput .rememberMainField': (field) => {
    // This runs before the browser changes the field, so the mask is gone when the first new
    // character arrives. Without it, typing into "D••o" would leave bullets in the user id.
    if (field instanceof HTMLInputElement && field.dataset['unmask']) uncover(field, '');
  },
  'input .rememberMainField': (field) => {
    // Spaces at the ends are dropped. Typing also moves a tick that the page began with: drawn
    // ticked for "Demo", the box loses its tick at "kim" and gets it back at "demo".
    if (field instanceof HTMLInputElement) savedUsers.typeUserId(field.value.trim());
  },
  'change .rememberUserIDcheck': savedUsers.rememberCheckTrigger,
  'tap #userIdList': savedUsers.openUserList,
  'tap #tindrelBack': handleTindrelBack,
  'tap nav.sign-on-links > button': openLink,

  'tap #halvSignonContBtn': (_, event) => void halvSignonContBtnClick(event),
  'tap #halvUnlockAcc': halvaroUnlockAcc,
  'tap #halvaroPswdBck, #halvChkInitial': halvaroPswdBckClick,
  'tap #halvSignonBtn': (_, event) => halvSignonBtnClick(event),
  'focusin #customerNo, #accesskey': ({ id }) => commonValidatorRemove(id),
  'focusout #accesskey': accessKeyBlur,
  'tap #signonTandClink, #signonHalvPwdTandC, #resetPasswordTandCclick': openTerms,
  'tap #signonHalvPwdPrivacy': openPrivacyPageHalvaroPwd,

  'tap .userListbackBtn': langAndSavedUserListBackBtn,
  'tap .language > button': chooseLanguage,
  'tap .userListChoice': (choice) => savedUsers.choose(userOf(choice)),
  'tap #otherUserId': () => savedUsers.choose(),
  'tap #enrollLink_RememberUserID': registerExternalCall,
  'swipeleft .userListLink': savedUsers.swipeToDelete,
  'swiperight .userListLink': savedUsers.swipeToDelete,
  'tap .deleteList': (button) => savedUsers.remove(userOf(button)),
});
