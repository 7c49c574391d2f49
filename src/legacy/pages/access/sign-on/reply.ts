/** What comes of the bank's replies to a sign-on. */
import type { StepReply } from '#bank/calls';
import { type FormReply, isRefused } from '#base/flow';
import { sendPageEvent } from '#base/page-events';
import { session } from '#base/session';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep, type FormFlow, type Refusal, type RowStep } from '#legacy/runtime/flow/form-flow';
import { showPage } from '#legacy/runtime/flow/views';
import { home } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { Sandbox } from '#legacy/runtime/page/hub';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { customerProfile } from '#legacy/runtime/profile/profile';
import { asRefreshAjax, type Summary } from '#legacy/runtime/profile/refresh';
import { appModes, isCustomerMode } from '#legacy/runtime/session/mode';
import { startSession } from '#legacy/runtime/session/timer';
import { commonTexts } from '#legacy/runtime/texts';
import { pages } from '#legacy/toolkit/pages';
import { showMobileSignonErrorPanel, showRefusal, tellExpiry } from './messages';
import { savedUsers } from './saved-users';
import { signedOn, signon, signOnPage, signOnRefused } from './signon';
import { asksForTerms, askToAccept } from './terms';
import { texts } from './texts';
import { noteSignOn } from './users';
import { fulfilWish, keepWishes } from './wishes';

/** The customer number begins the flow, where it comes first. */
export type SignOnFlow = FormFlow<'authenticate' | 'halvCustNoLogin'>;

export const screen = 'authenticate/ktro_signonauthenticate';

type LetIn = FormReply & StepReply<typeof screen, ''>;

/** Takes a step of the sign-on's flow. What waits for the sign-on goes on waiting. */
export async function takeStep(
  flow: SignOnFlow,
  step: RowStep<'authenticate', LetIn>,
  complete?: (reply: LetIn) => LetIn,
): Promise<void> {
  keepWishes();
  const outcome = await flow.ask({
    ...step,
    viewmode: 'page',
    pagetransition: 'none',
    errCallback: showMobileSignonErrorPanel,
    inDoubt: () => session.doubtSignOn(),
  });
  if (outcome.kind === 'done') {
    // An answer to the step-up may have been lost before this one.
    session.bankHasHeard();
    if (!complete) return goOn(flow, outcome.reply);
    // The bank may have asked for a code together with the question.
    return KT.mfa.mfaUserFlowChecks(
      complete(outcome.reply),
      flow.interrupted({
        goOn: (reply) => (isRefused(reply) ? refuse(reply.errorMsg ?? '') : void goOn(flow, reply)),
        cancel: () => keepWishes(false),
      }),
    );
  }
  keepWishes(false);
  if (outcome.kind !== 'refused') return;
  new Sandbox().publish(signOnRefused, outcome.why.errorCode);
  if (outcome.why.errorCode === 'MULTILOGINERROR') askToContinue(flow, outcome.why);
  else if (outcome.why.errorMsg) refuse(outcome.why.errorMsg);
}

/** A reply without a mode lets him in when it leads to his accounts. */
const modeIn = ({ appMode, transID }: LetIn): number =>
  Number(appMode ?? (transID === 'accsummary' ? appModes.signedOn : undefined));

/** The bank has taken the password. It may want more before it lets the customer in. */
async function goOn(flow: SignOnFlow, reply: LetIn): Promise<void> {
  const mode = modeIn(reply);
  if (isCustomerMode(mode)) welcome(reply.accountClusters ? reply : { ...(await askProfile()), ...reply });
  else if (reply.transID === 'resetPassword') KT.signonResetPasswordView(reply).showSignonResetPasswordView();
  else if (mode === appModes.beforeSignOn && asksForTerms(reply))
    askToAccept(() => void takeStep(flow, bankStep(screen, 'authOTPPreProcessAgree', { agree: 'Y' })));
  else {
    session.doubtSignOn();
    // A reply without a mode may be no more than a yes.
    const profile = Number.isNaN(mode) ? await askProfile() : undefined;
    if (!profile) return refuse(texts.openAgain);
    session.bankHasHeard();
    welcome({ ...profile, ...reply });
  }
}

/** Nothing unless the bank has let the customer in. */
async function askProfile(): Promise<Summary | undefined> {
  const summary = await holdPageFor(asRefreshAjax()).catch(() => undefined);
  return summary?.status === 'success' ? summary : undefined;
}

function refuse(reason: string): void {
  keepWishes(false);
  showRefusal(reason);
  document.querySelector<HTMLElement>('#password, #accesskey')?.focus();
}

/** The customer is signed on somewhere else, and can end that session. */
function askToContinue(flow: SignOnFlow, reply: Refusal): void {
  SiteCatalystAPI.SuppressMultiChannelCUST_ERROR = reply.errorMsg;
  showPopup({
    popupid: 'previousSession',
    heading: texts.signedOnElsewhere,
    content: reply.errorMsg,
    leftLabel: KT.getCancelBtnLabel() ?? commonTexts.cancel,
    rightLabel: texts.continueHere,
    rightBtnFunc: () =>
      cancelPopup(() => {
        SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.newCardContinueIncorrectScreen);
        endOtherSession(flow, reply);
      }),
  });
}

/** The bank has told already what comes next. The answer only adds to that. */
function endOtherSession(flow: SignOnFlow, asked: Refusal): void {
  const step = bankStep(screen, 'terminatePrevSessionAndContinue', { _fekName: asked.fekName });
  void takeStep(flow, step, (answer) => {
    signon.checkflowForAppRate = true;
    const { status, fek, fekName, eiName, errorCode, errorMsg } = answer;
    return { ...answer, ...asked, status, fek, fekName, eiName, errorCode, errorMsg };
  });
}

function welcome(reply: LetIn): void {
  // Once he is signed on, each page that shows takes the place of a deep link.
  if (pages.activePage?.id === signOnPage) showPage(home);
  startSession(reply);
  savedUsers.submitUserID();
  noteSignOn(signon.userId ?? '', customerProfile()?.welcomeMessage?.userName ?? '');
  new Sandbox().publish(signedOn, reply);
  browserFunc.setHashValue('accsummary');
  // That his password runs out soon comes first, whatever he wants.
  if (reply.errorMsg) tellExpiry(reply.errorMsg, leadOn);
  else leadOn();
}

/** One thing at a time: what his accounts have to say can wait until he comes back to them. */
function leadOn(): void {
  if (fulfilWish()) return;
  KT.accsummary.showOptionalUpgrade();
  sendPageEvent(document, 'container:KTCommunication', { type: 'signedOn' });
}
