/** The finger on the sign-on page. */
import { safeMarkup } from '#base/markup';
import { lifeOfPage } from '#base/scope';
import { perSession, session } from '#base/session';
import { isTokenSpent } from '#base/spent-tokens';
import { isSameUser } from '#base/user-id';
import { bridge } from '#bridge/bridge';
import type { BiometricToken } from '#bridge/families/identity';
import { isAndroid } from '#legacy/record/page-helpers';
import { KT } from '#legacy/record/record';
import { bind, elementWithId, fieldValue, fillFields, setClass } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { createWaiter } from '#legacy/runtime/crypto/waiter';
import { isThick } from '#legacy/runtime/device/helper';
import { Sandbox } from '#legacy/runtime/page/hub';
import { blockPage, holdPageFor, unblockUI } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { userId } from '#legacy/runtime/profile/profile';
import { commonTexts } from '#legacy/runtime/texts';
import { getExistingTouchIDEnabledUser, takeStatus } from './lookup';
import {
  activeUser,
  attempt,
  disableTouchIDNative,
  forgetFinger,
  hasTriedTooOften,
  setMaxTryFlag,
} from './stored';
import renderLink from './templates/link.hbs';
import { isEligible, text, touchID } from './touch-id';

/** Milliseconds before the phone is asked whose finger it knows: it says first whether it can tell fingers. */
const pause = 300;

/** What the phone says when fingers were added or removed since the enrolment: it no longer vouches for the customer. */
const fingersChanged = '-26275';

const finger = perSession(() => ({ isWanted: false }));

/** Prepares the sign-on page. It may begin with a remembered user id, or come right after a registration. */
export function _checkTouchIdFlow(mode?: 'alreadySavedUserFlag' | 'fromRegistration'): void {
  if (!isEligible()) return;
  touchID.retrieveTouchIDUserCallbackScenarioID = 'defaultlogin';
  touchID.rememberedUserFlag = mode === 'alreadySavedUserFlag';
  touchID.touchIdLoginInitiated = false;
  finger().isWanted = false;
  window.notToShowPopUp = mode === 'alreadySavedUserFlag' || mode === 'fromRegistration';
  const canAsk = isThick() && attempt('native error ', () => bridge.isDeviceSupportTouchID?.());
  if (!canAsk) fillFields({ touchIDSupported: 'false' });
  session.scope.after(pause, () => void getExistingTouchIDEnabledUser().then(offer));
}

export const isDeviceSupportTouchIDCallback = (answer: unknown): void =>
  fillFields({ touchIDSupported: String(answer) === 'true' ? '' : 'false' });

/** Shows the way in by finger, if there is one for the user of the page. */
function offer(): void {
  if (fieldValue('touchIDSupported') === 'false') return;
  const user = touchID.existingTouchIDEnabledUser;
  if (!user) return fillFields({ touchIDSupported: 'true' });
  const link = elementWithId('touchIDLink', HTMLButtonElement);
  if (!link) return;
  showMarkup(link, renderLink({ name: text('TID') }));
  link.disabled = hasTriedTooOften();
  link.classList.remove('displayNone');
  hideFromOthers(KT.signon.userId);
  attempt('native error ', () => bridge.getDeviceFPStatus?.());
}

/** Any finger that the phone knows will do: whoever signs on as somebody else would find himself in its owner's accounts. */
function hideFromOthers(userId = ''): void {
  const link = elementWithId('touchIDLink', HTMLButtonElement);
  if (link) link.hidden = userId !== '' && !isSameUser(userId, touchID.existingTouchIDEnabledUser);
}

function askForFinger(): void {
  finger().isWanted = true;
  touchID.retrieveTouchIDItemCallbackScenaroID = '';
  touchID.retrieveTouchIDUserCallbackScenarioID = 'defaultlogin';
  attempt('native error ', () => bridge.retrieveTouchIDUser?.(touchID.existingTouchIDEnabledUser));
}

export function retrieveTouchIDUserCallback(exists: boolean): void {
  const isForLookup = touchID.retrieveTouchIDUserCallbackScenarioID === 'findExistingEnabledUser';
  // A slow phone may answer the lookup when the page has begun anew: nobody has asked for his finger then.
  if (isForLookup || !finger().isWanted) takeStatus(exists);
  else if (exists) attempt('native error ', () => bridge.retrieveTouchIDItem?.());
  else fillFields({ touchIDSupported: 'true' });
}

/** The phone knows the customer, and gives out what the bank takes in place of his password. */
export async function retrieveTouchIDItemCallback({ token }: BiometricToken): Promise<void> {
  if (!token || touchID.retrieveTouchIDItemCallbackScenaroID === 'signoff') return;
  blockPage();
  try {
    await agreeOnKeys();
  } catch {
    unblockUI();
    return KT.signon.showMobileSignonErrorPanel(KT.getErrorMsg().TempDelay.message);
  }
  fillFields({ touchIDToken: token, touchIDUName: touchID.existingTouchIDEnabledUser });
  KT.signon.touchIDAuthentication();
}

/** The bank's last key may have gone stale while the phone waited for the finger. */
function agreeOnKeys(): Promise<void> {
  const { promise } = (window.deferObjectForTID = createWaiter());
  KT.encrypt.encryptCheck();
  return promise;
}

/** Tells the bank with each sign-on whose finger this phone knows. */
export async function _isRememberUserIdChecked(): Promise<void> {
  if (!isEligible()) return;
  await getExistingTouchIDEnabledUser();
  const isKnown = touchID.existingTouchIDEnabledUser !== '';
  const users = KT.rememberUserIdList.loggedUsers();
  const isSigningOn = (user: string) => isSameUser(user, KT.signon.userId ?? '');
  const isSecond = isKnown && users.size > 0 && ![...users.keys()].some(isSigningOn);
  fillFields({ touchIDTokenRemoved: String(!isKnown), secondUserLogin: String(isSecond) });
}

/** The phone takes no further finger for now. */
export function maxTrialsExceedCallback(): void {
  setClass('#Signonerrordiv', 'displayNone', true);
  const area = document.getElementById('tidErrordiv');
  area?.replaceChildren(text('InvFinger'), document.createElement('br'), text('SignMsg'));
  area?.classList.remove('displayNone');
  if (isAndroid()) cancelPopup();
  else SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.TidUnableToAuth);
  const link = elementWithId('touchIDLink', HTMLButtonElement);
  if (link) link.disabled = true;
  setMaxTryFlag(true);
}

/** Android phones leave it to the page to say that a finger was the wrong one. */
export function showInvalidFPAndroidPopUp(): void {
  const { AFP_InvalidFingerPrintHeader, AFP_InvalidFingerprintContent, AFP_InvalidFingerPrintCancel } =
    KT.tidContent.getContent();
  showPopup({
    popupid: 'InvalidFingerPrintPopup',
    heading: safeMarkup(
      `<span class="tid-th-androidPopUpLogoHeader">${AFP_InvalidFingerPrintHeader}</span>`,
      'content',
    ),
    content: safeMarkup(
      `<div class="tid-th-invalidFingerPrintLogoImage tid-th-androidPopUpLogo"></div>${AFP_InvalidFingerprintContent}`,
      'content',
    ),
    leftLabel: AFP_InvalidFingerPrintCancel,
  });
}

/** Whoever takes his user id off this phone can't sign on with his finger any more, and is asked first. */
export async function confirmRemoval(user: string, remove: () => void): Promise<void> {
  // He may be quicker than the phone, which would keep his finger.
  if (isEligible()) await holdPageFor(getExistingTouchIDEnabledUser());
  if (!isSameUser(touchID.existingTouchIDEnabledUser, user)) return remove();
  showPopup({
    popupid: 'tidRemoval',
    content: safeMarkup(text('CLRTXT'), 'content'),
    leftLabel: KT.NoBtnLabel() ?? commonTexts.no,
    rightLabel: KT.YesBtnLabel() ?? commonTexts.yes,
    rightBtnFunc: () => cancelPopup(remove),
  });
}

export function deviceFPStatusCallback(status: unknown): void {
  if (String(status) !== fingersChanged || !touchID.existingTouchIDEnabledUser) return;
  withdraw();
  attempt('native error ', () => bridge.setFPStatusResetCallback?.(status));
}

/** The finger that this phone knows signs nobody on any more. */
function withdraw(): void {
  disableTouchIDNative(touchID.existingTouchIDEnabledUser, false);
  setClass('#touchIDLink', 'displayNone', true);
}

bind(document, {
  'tap #touchIDLink': askForFinger,
  'input .rememberMainField': (field) => {
    if (field instanceof HTMLInputElement) hideFromOthers(field.value.trim());
  },
});

new Sandbox().startListening(lifeOfPage, {
  signonpageinit() {
    const { isFromRegistration, userId: remembered } = KT.signon;
    KT.signon.isFromRegistration = false;
    if (isFromRegistration) _checkTouchIdFlow('fromRegistration');
    else _checkTouchIdFlow(remembered ? 'alreadySavedUserFlag' : undefined);
  },
  userForgotten: forgetFinger,
  signedOn() {
    touchID.userLoggedInWithTouchID = touchID.touchIdLoginInitiated;
    // He knows his password: the phone may take his finger again.
    const isHis = isSameUser(activeUser(), userId());
    if (!touchID.touchIdLoginInitiated && isHis && hasTriedTooOften()) setMaxTryFlag(false);
  },
  signOnRefused(errorCode: string) {
    const { touchIdLoginInitiated, existingTouchIDEnabledUser } = touchID;
    if (touchIdLoginInitiated && existingTouchIDEnabledUser && isTokenSpent(errorCode)) withdraw();
  },
});
