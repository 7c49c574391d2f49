/** Turns the balance view on for a customer, or off. */
import { safeMarkup } from '#base/markup';
import { bridge } from '#bridge/bridge';
import type { FormReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { elementWithId } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { userId } from '#legacy/runtime/profile/profile';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showRefusal } from '#legacy/runtime/steps/send';
import { enrolledUser, isEnrolled, setEnrolledUser } from './enrolled';
import renderFirstPage from './first-page.hbs';
import { activate, begin, decline, road } from './flow';
import { forgetBalances } from './forget';
import renderSteps from './steps.hbs';
import { texts } from './texts';
import { chooseWatch, isWatchNeeded, saveWatchBrisquelDetails } from './watch';

/** From the menu, or anew by the phone: then the page shows already, and hears of nothing. */
export function openSettings(): void {
  document.getElementById('tindrelSteps')?.replaceChildren();
  begin(draw);
}

/** Fills the page, unless the customer only comes back from a step-up. */
export function draw(): void {
  const steps = document.getElementById('tindrelSteps');
  if (!steps || steps.firstChild) return;
  bridge.getTindrelNetworkInfo?.('true');
  showMarkup(steps, renderSteps({ hasWatch: isWatchNeeded() }));
  _tdkFirstPageRender();
}

export function _tdkFirstPageRender(): void {
  const place = document.getElementById('tdkFirstPage');
  const user = isEnrolled() && enrolledUser();
  const { isSettings, news } = road.state;
  if (place)
    showMarkup(
      place,
      renderFirstPage({
        userId: user && KT.rememberUserIdList.maskUserId(user),
        news,
        showsAnother: !user && enrolledUser() !== '',
        // After a sign-on, a customer who is asked answers before he goes on.
        back: (isSettings || user) && 'tdkBack',
        hasMore: KT.getIsTindrelLearnMore() === 'true',
      }),
    );
  browserFunc.setHashValue('tindrelSettings');
  goToStep('tdk-page1', 'reverse');
  road.state.cameFrom = '';
}

export function learnMore(): void {
  goToStep('tdk-page2');
  road.state.cameFrom = 'firstPage';
}

/** From the first page to the confirmation, or back. */
export function learnMoreActivate(isBack = false): void {
  browserFunc.setHashValue('tindrelSettings2');
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.brisquelSettingsConfirmInfo);
  withdrawConsent();
  if (isBack) goToStep('tdk-page1', 'reverse');
  else goToStep('tdk-page3');
  road.state.cameFrom = isBack ? '' : 'firstPage';
}

export function continueActivate(): void {
  browserFunc.setHashValue('tindrelSettings3');
  withdrawConsent();
  goToStep('tdk-page3');
  road.state.cameFrom = 'learnMore';
  bridge.closeBrisquelVideo?.();
}

/** The customer agrees anew each time. */
function withdrawConsent(): void {
  const consent = elementWithId('tdkConsent', HTMLInputElement);
  const button = elementWithId('tdkConfirmBtn', HTMLButtonElement);
  if (consent) consent.checked = false;
  if (button) button.disabled = true;
}

export function backPrevious(): void {
  if (road.state.cameFrom === 'learnMore') return learnMoreActivate(true);
  if (road.state.cameFrom === '') return close();
  browserFunc.setHashValue('tindrelSettings');
  goToStep('tdk-page1', 'reverse');
  road.state.cameFrom = '';
}

export const close = HomeIconClick;

/** What can keep a customer from the balance view on this phone, by the bank's code. */
const obstacles: Readonly<Record<string, (reply: FormReply) => void>> = {
  TDK_OTHER_DEVICE: askForThisPhone,
  TDK_MAX_USERS: maxUserIdReached,
};

export const confirmActivate = (): void =>
  activate(
    ({ tdToken, tdUserId = userId() }) => {
      if (!tdToken) return showRefusal({ status: 'error' });
      bridge.saveTdtoken?.(tdToken);
      setEnrolledUser(tdUserId);
      chooseWatch(elementWithId('tdkWatch', HTMLInputElement)?.checked === true);
      _signonBrisquelConfirmationScreen();
    },
    (reply) => {
      const { errorCode = '' } = reply;
      const obstacle = Object.hasOwn(obstacles, errorCode) ? obstacles[errorCode] : undefined;
      (obstacle ?? showRefusal)(reply);
    },
  );

export function _signonBrisquelConfirmationScreen(): void {
  road.state.news = isWatchNeeded() ? texts.onWithWatch : texts.onWithoutWatch;
  _tdkFirstPageRender();
}

export const noThanksBtnClicked = (): void => ask(KT.getTDKContent()?.noThanksPopup, noThanksYesClicked);

export function maxUserIdReached(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.brisquelMaxUserIDReached);
  ask(KT.getTDKContent()?.maxUserPopup, close);
}

type Question = Readonly<Partial<Record<'headingTxt' | 'contentTxt' | 'button1' | 'button2', string>>>;

/** The second button only closes the question. */
const ask = (wording: Question | undefined, agree: () => void): void =>
  showPopup({
    popupid: 'pushAlertBlock',
    heading: wording?.headingTxt,
    content: safeMarkup(wording?.contentTxt, 'content'),
    leftLabel: wording?.button1 ?? KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(agree),
    rightLabel: wording?.button2,
  });

/** The phone forgets his balances even if the bank can't be told. Those of another customer stay. */
function noThanksYesClicked(): void {
  if (isEnrolled()) forgetBalances();
  decline();
  gotofinish();
}

export function gotofinish(): void {
  goToStep('tdk-page4');
  setTimeout(() => bridge.closeBrisquelVideo?.(), 350);
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.brisquelRefuseEnrollment);
}

/** The balances show on another phone. They can move. */
function askForThisPhone({ errorMsg = '' }: FormReply): void {
  showPopup({
    popupid: 'pushAlertBlock',
    content: errorMsg,
    leftLabel: KT.getTDKContent()?.noThanksPopup?.button1 ?? KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(() => _showErrPopDiffDevice({ leftBtnClicked: true })),
    rightLabel: texts.useThisPhone,
    rightBtnFunc: () => cancelPopup(() => _showErrPopDiffDevice({ rightBtnClicked: true })),
  });
}

interface Answer {
  readonly leftBtnClicked?: boolean;
  readonly rightBtnClicked?: boolean;
}

export function _showErrPopDiffDevice({ leftBtnClicked, rightBtnClicked }: Answer): void {
  if (leftBtnClicked) noThanksYesClicked();
  if (rightBtnClicked) confirmActivate();
  if (isWatchNeeded()) saveWatchBrisquelDetails('true');
}
