import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { cover } from '#legacy/runtime/fields/field';
import { browserFunc } from '#legacy/runtime/page/address';
import { Sandbox } from '#legacy/runtime/page/hub';
import { appMode, appModes, isSignedOn, setAppMode } from '#legacy/runtime/session/mode';
import { elementWithId } from '#legacy/toolkit/elements';
import { addTemplates, showMarkup } from '#legacy/toolkit/templates';
import { hasTerms } from '../shared/sites';
import renderCustomerNumber from './customer-number.hbs';
import { shownLinks } from './links';
import { savedUsers } from './saved-users';
import renderFields from './sign-on-fields.hbs';
import renderLinks from './sign-on-links.hbs';
import renderMessages from './sign-on-messages.hbs';
import renderForm from './sign-on.hbs';
import { signon, signOnDrawn } from './signon';
import { warnOfUnsafePhone } from './unsafe-phone';
import { getSelectedUIDstatus, maskUserId, rememberedIds, setSelectedUIDstatus } from './users';
import { beginSignOn } from './wishes';

addTemplates({
  'sign-on-fields': renderFields,
  'sign-on-links': renderLinks,
  'sign-on-messages': renderMessages,
});

/** The sign-on page begins anew each time: with the user id that the customer is known by, and nothing else of his. */
export function drawSignOn(): void {
  const target = document.getElementById('signonPageTarget');
  if (!target) return;
  // Whom the bank knew at the start may have signed off in the phone's own screens since.
  if (isSignedOn()) setAppMode(appModes.beforeSignOn);
  beginSignOn();
  signon.userId ||= rememberedIds().find((id) => id === getSelectedUIDstatus('activeUserID'));
  const isSplit = KT.getHalvaroSplitSignon() === 'true';
  showMarkup(target, (isSplit ? renderCustomerNumber : renderForm)(view()));
  browserFunc.setHashValue(isSplit ? 'HalvaroSignon' : 'signon');
  signonpageinit();
  if (isSplit) void warnOfUnsafePhone();
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.signonLandingPage);
}

/** Draws the page for somebody else than whom it shows. */
export function resetSignOnScreen(): void {
  signon.userId = '';
  setSelectedUIDstatus('activeUserID');
  drawSignOn();
}

function view() {
  const { rememberMeDisplayReq, passwordMaxLength } = KT.getSignonRules().uidRules;
  const remembered = rememberedIds();
  return {
    isBalanceView: appMode() === appModes.balanceView,
    hasUsers: remembered.length > 0,
    isRemembered: remembered.includes(signon.userId ?? ''),
    canRemember: rememberMeDisplayReq === 'true',
    passwordMaxLength,
    canUnlock: Boolean(signon.forgotCredLinkCall),
    links: shownLinks(),
    hasTerms: hasTerms(),
  };
}

function signonpageinit(): void {
  const username = elementWithId('username', HTMLInputElement);
  if (username && signon.userId) cover(username, signon.userId, maskUserId(signon.userId));
  // The sanitiser doesn't know this attribute of iPhones.
  username?.setAttribute('autocorrect', 'off');
  savedUsers.checkRememberOnsubmit();
  KT.deeplink.displayMessageonSignon();
  new Sandbox().publish(signOnDrawn);
}
