/** What comes of the bank's replies to a sign-on. */
import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { home } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { Sandbox } from '#legacy/runtime/page/hub';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { customerProfile } from '#legacy/runtime/profile/profile';
import { appMode, appModes } from '#legacy/runtime/session/mode';
import { startSession } from '#legacy/runtime/session/timer';
import { commonTexts } from '#legacy/runtime/texts';
import { pages } from '#legacy/toolkit/pages';
import { tellWhoSignedOn } from './customer-tags';
import { takeStep } from './flow-step';
import { showRefusal } from './messages';
import { offerRating } from './rating';
import { savedUsers } from './saved-users';
import { signedOn, signon } from './signon';
import { texts } from './texts';
import { keepName } from './users';
import { fulfilWish, keepWishes } from './wishes';

/** Takes every reply of the sign-on. The bank may want a further proof first. */
export const takeReply = (reply: FlowReply): void =>
  KT.mfa?.mfaUserFlowChecks(reply, { goOn, cancel: () => keepWishes(false) });

function goOn(reply: FlowReply): void {
  const { status, errorCode, errorMsg = '' } = reply;
  if (errorCode === 'MULTILOGINERROR') askToContinue(reply);
  else if (status !== 'success' || errorCode !== '0000') refuse(errorMsg);
  else if (reply.transID === 'resetPassword')
    KT.signonResetPasswordView?.(reply).showSignonResetPasswordView();
  // The bank wants something, such as a yes to new terms, for which only the container has a page.
  else if (Number(reply['appMode']) === appModes.beforeSignOn) refuse(startAnew);
  else welcome(reply);
}

const startAnew = texts.openAgain;

function refuse(reason: string): void {
  keepWishes(false);
  unblockUI();
  showRefusal(reason);
  document.querySelector<HTMLElement>('#password, #accesskey')?.focus();
}

/** The customer is signed on somewhere else, and can end that session. */
function askToContinue(reply: FlowReply): void {
  keepWishes(false);
  unblockUI();
  SiteCatalystAPI.SuppressMultiChannelCUST_ERROR = reply.errorMsg;
  showPopup({
    popupid: 'previousSession',
    heading: texts.signedOnElsewhere,
    content: reply.errorMsg ?? '',
    leftLabel: KT.getCancelBtnLabel() ?? commonTexts.cancel,
    rightLabel: texts.continueHere,
    rightBtnFunc: () =>
      cancelPopup(() => {
        SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.newCardContinueIncorrectScreen);
        endOtherSession(reply);
      }),
  });
}

/** What the answer may say anew. All else the bank has told already. */
const renewed = ['status', 'fek', 'errorCode', 'errorMsg'];

function endOtherSession(asked: FlowReply): void {
  blockPage();
  const hear = (answer: FlowReply) => {
    signon.checkflowForAppRate = true;
    const news = Object.entries(answer).filter(([name]) => renewed.includes(name));
    takeReply({ ...answer, ...asked, ...Object.fromEntries(news) });
  };
  takeStep(hear, {
    _eventId: 'terminatePrevSessionAndContinue',
    _fekName: asked.fekName,
    _flowExecutionKey: asked.fek,
  });
}

function welcome(reply: FlowReply): void {
  const cameFromBalanceView = appMode() === appModes.balanceView;
  startSession(reply);
  tellWhoSignedOn(cameFromBalanceView);
  savedUsers.submitUserID();
  keepName(signon.userId ?? '', customerProfile()?.welcomeMessage?.userName ?? '');
  new Sandbox().publish(signedOn);
  browserFunc.setHashValue('accsummary');
  unblockUI();
  // One thing at a time. The bank may have led him to a page that asks something, too.
  if (fulfilWish() || pages.activePage?.id !== home) return;
  if (KT.touchID?.accSummaryPopup?.() !== false) offerRating();
}
