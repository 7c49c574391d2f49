/** The pages for customers who can't sign on, loaded with those around the sign-on. */
import '#legacy/runtime/steps/steps';
import { lifeOfPage } from '#base/scope';
import { KT } from '#legacy/record/record';
import { FormFlow, bankStep } from '#legacy/runtime/flow/form-flow';
import { showPage } from '#legacy/runtime/flow/views';
import { bind } from '#legacy/toolkit/elements';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { browserFunc } from '#legacy/runtime/page/address';
import { Sandbox } from '#legacy/runtime/page/hub';
import { unblockUI } from '#legacy/runtime/page/loader';
import { sessionTimer } from '#legacy/runtime/session/timer';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { emptyFields, follow, showRefusal } from '#legacy/runtime/steps/send';
import { leaveFor, siteRules } from '../shared/sites';
import {
  begin,
  clearFields,
  clearSteps,
  firstFields,
  type Forgotten,
  road,
  tellDetails,
  tellPassword,
} from './flow';
import { type Asked, chooseAuthType, drawInput } from './input';
import { renderProgressInd, showProgressAtProof } from './progress';

/**
 * Read afresh at each call, so a change in the record counts at once. Callers go on with `?.`
 * because there may be no rule at all.
 */
const rules = () => KT.getforgotPwdrule();

/**
 * Pairs what was forgotten with the rule that sends the customer away and the link he is sent to.
 * `as const` keeps both names literal, so the lookups in siteFor are checked against the record's
 * types.
 */
const sites = {
  userId: { rule: 'showExternalForgotUserID', link: 'forgotUserID' },
  password: { rule: 'showExternalForgotPwd', link: 'forgotPassword' },
} as const;

/** Markets have the customer do either at the bank's site, or both. */
function siteFor(forgotten?: Forgotten) {
  // The rule for the forgotten item goes before the one for both. For 'password',
  // showExternalForgotPwd at 'true' gives the forgotPassword link; otherwise
  // showExternalForgotCred at 'true' gives forgotCred. With nothing chosen yet, `own` is undefined
  // and only the second rule can apply.
  const own = forgotten && sites[forgotten];
  if (own && siteRules()[own.rule] === 'true') return KT.getSignonLinks()[own.link];
  return siteRules().showExternalForgotCred === 'true' ? KT.getSignonLinks().forgotCred : undefined;
}

/** From the sign-on page, or from anywhere else: then the customer chooses what he has forgotten. */
export function open(forgotten?: Forgotten): void {
  // An earlier run is ended here and not in lead, because the taps on the choice page call lead as
  // well and go on within the same run.
  road.end();
  clearSteps();
  lead(forgotten);
}

/**
 * The bank's site goes before the pages here, and it is looked up again after the choice. Where
 * only showExternalForgotPwd is 'true', the customer first sees the choice, and leaves for the
 * site when he taps the password.
 */
function lead(forgotten?: Forgotten): void {
  const site = siteFor(forgotten);
  if (site) {
    unblockUI();
    leaveFor(site);
  } else if (!forgotten) showUserDecission();
  else if (forgotten === 'userId') showForgotUid();
  else showForgotPwd();
}

const showUserDecission = (): void =>
  begin(bankStep('userDecission/ktro_forgotCred_userDecission', '', firstFields), () => {
    browserFunc.setHashValue('forgetUserCredentials');
    goToStep('userDecission');
  });

function showForgotUid(): void {
  start('userId', bankStep('forgotcreduid/ktro_forgotCred_showForgotUid', '', firstFields), () =>
    goToStep('forgotCredWrap'),
  );
  // Stands outside the callback, so the first step is counted even if the reply never leads to the
  // page.
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.forgotUserFirstStep);
}

const showForgotPwd = (): void =>
  start('password', bankStep('forgotcredpwd/ktro_forgotCred_showForgotPwd', '', firstFields), () =>
    goToStep(rules()?.displayInstructionScreen === 'true' ? 'forgotPwdHelp' : 'forgotPwdWrap'),
  );

/**
 * What was forgotten is noted before the bank is asked, since sendDetails and showProgressAtProof
 * branch on it later. In the reply the fields are drawn before the step is shown.
 */
function start(forgotten: Forgotten, step: Parameters<typeof begin<Asked>>[0], show: () => void): void {
  road.state.forgotten = forgotten;
  clearFields();
  // Nobody is signed on who could be idle.
  sessionTimer.sessionTimeoutOpts('destroy');
  begin(step, (reply) => {
    // The browser's back button then leads to the sign-on page, not out of the site with all that is typed.
    browserFunc.setHashValue('forgetUserCredentials');
    drawInput(reply);
    show();
  });
}

/** From the instructions to what they are about. */
function userInputPageShow(): void {
  // backToUserDecision forgets the choice before it returns to the instructions, so it is set
  // again here. Without it showProgressAtProof would draw nothing.
  road.state.forgotten = 'password';
  clearFields();
  goToStep('forgotPwdWrap');
}

const sendDetails = (): void =>
  tellDetails(({ activeUserId }) => {
    // A reply without a user id leaves the one already held.
    if (activeUserId) KT.signon.userId = activeUserId;
    if (road.state.forgotten === 'userId') {
      // An accepted reply without a user id has nothing to show on uidRetrieval, so it is treated
      // as a refusal.
      if (!activeUserId) return showRefusal({ status: 'error' });
      // An empty result means that nothing is masked. 'r•••n' is shown with the note userIdIsSent;
      // for '' the full id is shown and the note hidden.
      const masked = maskUserId(activeUserId);
      document.getElementById('retrievedUid')?.replaceChildren(masked || activeUserId);
      document.getElementById('userIdIsSent')?.toggleAttribute('hidden', !masked);
      goToStep('uidRetrieval');
    } else {
      renderProgressInd('passwordReset', 'pwdRetrieval');
      goToStep('pwdRetrieval');
    }
  });

const sendPassword = (): void =>
  tellPassword(() => {
    // The bank has taken the password by now, so what was typed is cleared before the last step
    // shows.
    clearFields();
    renderProgressInd('pwdResetSuccess', 'pwdResetSuccess');
    goToStep('pwdResetSuccess');
  });

/** Empty where the market hides nothing. */
function maskUserId(userId: string): string {
  const isMasked = KT.getSignonRules().uidMaskingRules.uidIsMasking === 'true';
  // The trailing `|| ''` turns both a rule that is off and an empty mask into '', which
  // sendDetails reads as "show the id itself".
  return (isMasked && KT.rememberUserIdList.maskUserId(userId)) || '';
}

function backToUserDecision(element: Element): void {
  // The button's place in the page tells which way the customer was on. Only the password way has
  // instructions to go back to, so from forgotCredWrap he gets the choice even where
  // displayInstructionScreen is 'true'.
  const isAtPassword = element.closest('#forgotPwdWrap') !== null;
  browserFunc.setHashValue('forgetUserCredentials');
  forget();
  const hasHelp = isAtPassword && rules()?.displayInstructionScreen === 'true';
  goToStep(hasHelp ? 'forgotPwdHelp' : 'userDecission', 'reverse');
}

/** What the customer has told already is still there. The password is not: it would go along with his details. */
function backToInputScreen(): void {
  emptyFields(document.getElementById('pwdRetrieval'));
  goToStep('forgotPwdWrap', 'reverse');
}

function forget(): void {
  clearFields();
  road.state.forgotten = undefined;
}

/** Back to the sign-on page, which shows the user id. */
function signOnwithUid(): void {
  forget();
  window.pageReverse = true;
  // Asked through a flow of its own, 'signon', but in the scope of this road. The page is shown
  // first, so that renderSignOnWithUID finds it in place.
  const step = bankStep('signon/ktro_common_noForm', '', {});
  const asking = new FormFlow('signon', road.scope).ask({ ...step, viewmode: 'page' });
  void follow(asking, () => {
    showPage('kettro-SignOn');
    KT.signon.renderSignOnWithUID();
  });
}

const leave = () => KT.presignon.presignonFlowNavigation();

export const forgotCredentials = {
  backToInputScreen,
  backToUserDecision,
  chooseAuthType,
  maskUserId,
  renderProgressInd,
  showForgotUid,
  signOnwithUid,
  userInputPageShow,
};

// Listens as long as the page lives, and so also hears of proofs outside the recovery. That is why
// showProgressAtProof checks for 'password' itself.
new Sandbox().startListening(lifeOfPage, { proofAsked: showProgressAtProof });

bind(document, {
  'tap .forgotLeave': leave,
  'tap .forgotBack': backToUserDecision,
  'tap .forgotToInput': backToInputScreen,
  'tap #forgotUidChoice': () => lead('userId'),
  'tap #forgotPwdChoice': () => lead('password'),
  'tap #forgotPwdHelpBtn': userInputPageShow,
  'tap #forgotCredContinueBtn': sendDetails,
  'tap #pwdRetrievalBtn': sendPassword,
  'tap #uidSignOnBtn': signOnwithUid,
  'tap #pwdSignOnBtn': signOnwithUid,
});
