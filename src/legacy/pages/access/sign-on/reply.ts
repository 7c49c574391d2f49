/** What comes of the bank's replies to a sign-on. */
import type { FlowReply } from '#base/flow';
import { session } from '#base/session';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import type { FormFlow, Step } from '#legacy/runtime/flow/form-flow';
import { showPage } from '#legacy/runtime/flow/views';
import { home } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { Sandbox } from '#legacy/runtime/page/hub';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { customerProfile } from '#legacy/runtime/profile/profile';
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

/** Takes a step of the sign-on's flow. What waits for the sign-on goes on waiting. */
export async function takeStep(
  flow: FormFlow<string>,
  step: Pick<Step, 'event' | 'fields' | 'secrets'>,
  complete = (reply: FlowReply) => reply,
): Promise<void> {
  keepWishes();
  const outcome = await flow.ask({
    ...step,
    pagename: 'authenticate',
    viewmode: 'page',
    pagetransition: 'none',
    screenName: 'ktro_signonauthenticate',
    errCallback: showMobileSignonErrorPanel,
    inDoubt: () => session.doubtSignOn(),
  });
  if (outcome.kind === 'done') {
    // An answer to the step-up may have been lost before this one.
    session.bankHasHeard();
    return goOn(flow, complete(outcome.reply));
  }
  keepWishes(false);
  if (outcome.kind !== 'refused') return;
  new Sandbox().publish(signOnRefused, outcome.why.errorCode);
  if (outcome.why.errorCode === 'MULTILOGINERROR') askToContinue(flow, outcome.why);
  else if (outcome.why.errorMsg) refuse(outcome.why.errorMsg);
}

/** The bank has taken the password. It may want more before it lets the customer in. */
function goOn(flow: FormFlow<string>, reply: FlowReply): void {
  const mode = Number(reply['appMode']);
  if (isCustomerMode(mode)) welcome(reply);
  else if (reply.transID === 'resetPassword') KT.signonResetPasswordView(reply).showSignonResetPasswordView();
  else if (mode === appModes.beforeSignOn && asksForTerms(reply))
    askToAccept(() => void takeStep(flow, { event: 'acceptTermsAndConditions' }));
  else {
    session.doubtSignOn();
    refuse(startAnew);
  }
}

const startAnew = texts.openAgain;

function refuse(reason: string): void {
  keepWishes(false);
  showRefusal(reason);
  document.querySelector<HTMLElement>('#password, #accesskey')?.focus();
}

/** The customer is signed on somewhere else, and can end that session. */
function askToContinue(flow: FormFlow<string>, reply: FlowReply): void {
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
        endOtherSession(flow, reply);
      }),
  });
}

/** What the answer may say anew. All else the bank has told already. */
const renewed = ['status', 'fek', 'errorCode', 'errorMsg', 'transID'];

function endOtherSession(flow: FormFlow<string>, asked: FlowReply): void {
  const step = { event: 'terminatePrevSessionAndContinue', fields: { _fekName: asked.fekName } };
  void takeStep(flow, step, (answer) => {
    signon.checkflowForAppRate = true;
    const news = renewed.map((name) => [name, answer[name]] as const);
    const appMode = answer['appMode'] ?? asked['appMode'];
    return { ...answer, ...asked, ...Object.fromEntries(news), appMode };
  });
}

function welcome(reply: FlowReply): void {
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
  if (!fulfilWish()) KT.accsummary.showOptionalUpgrade();
}
