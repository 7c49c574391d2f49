import { setGlobals } from '#base/page-globals';

/** Whoever comes next has not followed an alert from his accounts. */
export const makeAlertsFalse = (): void =>
  setGlobals({ isAccountSummaryAlertClicked: false, isAccountLedgerAlertClicked: false });

/** What pages tell one another through the page itself. The runtime holds it; most of it they write. */
export const globals = {
  /** Id of the page before the current one. */
  prePage: '',
  pageFlag: '',
  /** The next page change runs backwards. */
  pageReverse: false,
  /** The current page was reached through the menu. */
  navigationFlag: false,
  /** The menu's row that is marked, by its `data-url`. */
  selectedMenu: '',
  isTransMenu: false,
  /** The customer has followed an alert from his accounts, or from the details of one: back leads there. */
  isAccountSummaryAlertClicked: false,
  isAccountLedgerAlertClicked: false,
  makeAlertsFalse,
  /** The way back from a bar code leads to the camera. */
  initiateActionCall: false,
  custBrand: '',
  custtype: '',
  isFeedBackClicked: false,
  feedbackInd: false,
  isDeepDropLaunch: false,
  /** A new version of the app is on its way: no offers meanwhile. */
  downloadInitiated: false,
  isAllowInboxMessageDisplay: true,
  domain: location.origin,
};

type NavigationGlobals = typeof globals;

declare global {
  interface Window extends NavigationGlobals {}
}
