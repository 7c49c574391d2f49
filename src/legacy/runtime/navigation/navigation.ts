import { onPageEvent } from '#base/page-events';
import { browserFunc } from '../page/address';
import { adaBackButtonCall, langAndSavedUserListBackBtn } from './back-buttons';
import { tindrelNavigation, tindrelSignonNavigation } from './balance-view';
import { _clearMultiTabSession, returnFromContainer, signOnFlow, watchBackButton } from './browser';
import { goToEpaymentFlow } from './e-payment';
import { HomeIconClick, returnToAccounts } from './home';
import { cgiMenuClick, globalMenuOpen } from './menu';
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

declare module '../../record/added-later' {
  interface AddedLater {
    globalNav: typeof globalNav;
  }
  interface Common {
    goToEpaymentFlow: typeof goToEpaymentFlow;
  }
}

const globalNav = {
  /** The flow was started from the menu. */
  mfaFromGNM: false,
  goToSignonPage,
  HomeIconClick,
  returnToAccounts,
  signonLinkClick: openSignonPage,
  showSignoffPopup,
  signoffCall,
  cancel_sign_off,
  feedbackAndsignoff,
  globalMenuOpen,
  cgiMenuClick,
  adaBackButtonCall,
};

document.addEventListener('pagechangefailed', tellOfMissingPage);
onPageEvent(document, 'r47:backToKT', returnFromContainer);
watchBackButton();

export const record = {
  globalNav,
  // Added to the very object that the page services use.
  browserFunc: Object.assign(browserFunc, { signOnFlow, _clearMultiTabSession }),
  common: { goToEpaymentFlow },
  util: {
    tindrelNavigation,
    tindrelSignonNavigation,
    homePageVal: '',
    utilParam: {},
  },
};

export const globals = {
  ...pageGlobals,
  langAndSavedUserListBackBtn,
};
