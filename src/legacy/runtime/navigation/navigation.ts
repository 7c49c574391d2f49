/*
 * Gathers the navigation functions into the objects that are added to the record and to the
 * globals, and starts listening for page failures, the container's return event and the back
 * button. The listeners are set as soon as the module loads, before anyone uses its exports.
 * Handlers and callers share state through `browserFunc` and the record.
 */
import { onPageEvent } from '#base/page-events';
import { browserFunc } from '../page/address';
import { adaBackButtonCall, langAndSavedUserListBackBtn } from './back-buttons';
import { backNavigation } from './back-target';
import { tindrelInitPntNavigation, tindrelNavigation, tindrelSignonNavigation } from './balance-view';
import { _clearMultiTabSession, returnFromContainer, signOnFlow, watchBackButton } from './browser';
import { goToEpaymentFlow } from './e-payment';
import { HomeIconClick, returnToAccounts } from './home';
import { cgiMenuClick, closeMenu, displayXJZPage, globalMenuOpen, removeAllNavMenuEvents } from './menu';
import { tellOfMissingPage } from './page-change-failed';
import { globals as pageGlobals } from './page-globals';
import {
  cancel_sign_off,
  feedbackAndsignoff,
  goToSignonPage,
  openSignonPage,
  showSignoffPopup,
  signoffCall,
} from './sign-off';
import { changePage, flipToPageanimationCompleteCB, navigate, navigateToPage } from './transitions';

/**
 * Taking the types from the values with `typeof` keeps both in step: a changed signature shows at
 * its callers.
 */
declare module '../../record/added-later' {
  interface AddedLater {
    globalNav: typeof globalNav;
    navigation: typeof navigation;
    pageChangeNavigation: typeof pageChangeNavigation;
    backNavigation: typeof backNavigation;
  }
  interface CommonMethods {
    navigateToPage: typeof navigateToPage;
  }
  interface Common {
    goToEpaymentFlow: typeof goToEpaymentFlow;
  }
  interface Util {
    /** Empties the menu. */
    menuItemsUpdate(change: 'clear'): void;
  }
}

const globalNav = {
  /** The flow was started from the menu. */
  mfaFromGNM: false,
  goToSignonPage,
  HomeIconClick,
  returnToAccounts,
  // Wrapped so that the click event isn't passed on to `openSignonPage` as an argument.
  signonLinkClick: () => openSignonPage(),
  showSignoffPopup,
  signoffCall,
  cancel_sign_off,
  feedbackAndsignoff,
  globalMenuOpen,
  removeAllNavMenuEvents,
  cgiMenuClick,
  displayXJZPage,
  adaBackButtonCall,
};

/**
 * Both objects use the same member name for different functions, so one can't stand in for the
 * other.
 */
const navigation = { navigationalOptions: navigate };
const pageChangeNavigation = { navigationalOptions: changePage };

document.addEventListener('pagechangefailed', tellOfMissingPage);
onPageEvent(document, 'r47:backToKT', returnFromContainer);
// Has to run early: its `popstate` listener can keep a step back from the container's router only
// if it was added first.
watchBackButton();

/**
 * `homePageVal` starts empty, so outside the balance view `tindrelInitPntNavigation` shows the
 * sign-off popup until it becomes "AccountDetail".
 */
export const record = {
  globalNav,
  navigation,
  pageChangeNavigation,
  backNavigation,
  // Added to the very object that the page services use.
  browserFunc: Object.assign(browserFunc, { signOnFlow, _clearMultiTabSession }),
  commonMethods: { navigateToPage },
  common: { goToEpaymentFlow },
  util: {
    menuItemsUpdate: closeMenu,
    tindrelNavigation,
    tindrelSignonNavigation,
    tindrelInitPntNavigation,
    homePageVal: '',
    utilParam: {},
  },
};

/**
 * The spread comes first, so a name listed below it would win over the same name in `pageGlobals`.
 */
export const globals = {
  ...pageGlobals,
  flipToPageanimationCompleteCB,
  langAndSavedUserListBackBtn,
};
