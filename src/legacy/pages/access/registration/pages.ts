/** The registration's pages, loaded with those around the sign-on. */
import { type FormReply, isRefused } from '#base/flow';
import { KT } from '#legacy/record/record';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { bind } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { showMarkup } from '#legacy/toolkit/templates';
import { showPage } from '#legacy/runtime/flow/views';
import { signOnAsKnown } from '#legacy/runtime/navigation/browser';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { _checkRadio, _renderRadio } from '#legacy/runtime/steps/choices';
import { showRefusal } from '#legacy/runtime/steps/send';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import {
  _getHintMsg,
  askForHint,
  callBack,
  cardKindsIn,
  checkAccDetail,
  keepGroups,
  maskUserID,
  type Recognised,
  regCardDetailsSuccessCallBack,
  showCredentials,
  showHint,
  slideUpSSNTax,
} from './account-details';
import { displayTermsCond, openTerms, sendEnrolment, termsEnrollChkboxClicked } from './enrolment';
import { begin, go, hashChangeButton, page, road } from './flow';
import { mailFields } from './mail-fields';
import {
  displayCostoCrdaPage,
  grantAccess,
  navigateCosctoGrandData,
  sendCards,
  sendQuestions,
  watchAddresses,
} from './partner-cards';
import {
  chosenSecurityQuestion,
  selectSecurityQuestion,
  sendCredentials,
  sQContinueEnable,
} from './questions';
import renderSteps from './steps.hbs';
import { texts } from './texts';

const activationPage = 'kettro-crda';

function draw(): void {
  showPage(page);
  const steps = document.getElementById('regSteps');
  // The flag is read while drawing, so cameFromActivation must be set before draw is called.
  // Setting it later wouldn't change the steps.
  if (steps) showMarkup(steps, renderSteps({ mailFields, hasActivated: road.state.cameFromActivation }));
}

export const register = (): void =>
  begin((reply) => {
    // Must come before cardKindsIn, which falls back on these groups when the bank lists no kinds.
    keepGroups(reply);
    const kinds = cardKindsIn(reply);
    // Checked before drawing, so a customer without a usable kind of card stays on his page and
    // gets only the message.
    if (kinds.length === 0) return showAjaxErrorPopup('', texts.cannotRegister);
    draw();
    _renderRadio('iar-regSelList', kinds, checkAccDetail);
    go('regLanding');
  });

/** The bank knows the customer by the card that he has just activated: he only chooses how to sign on. */
function regUserPwdProcessFromCrda(reply: FormReply & Recognised): void {
  // A refusal returns before the road is touched, so the flow and the flag stay as they were.
  if (isRefused(reply)) return showRefusal(reply);
  // This flow takes up the reply instead of asking for a start. It replaces the one in the road's
  // state, because tell and enroll send through that one.
  road.state.flow = new FormFlow('regform', road.scope, reply);
  road.state.cameFromActivation = KT.crda?.isInAppLoadFromCrda === true;
  draw();
  regCardDetailsSuccessCallBack(reply);
  showCredentials(reply);
}

function back(step: Element | null): void {
  // Whoever came from the activation begins at regCredential, so only from there does back lead to
  // the activation's page. From regEnroll he goes to regCredential like everyone else, by way of
  // hashChangeButton.
  if (road.state.cameFromActivation && step?.id === 'regCredential')
    pages.change(activationPage, { transition: 'slide', direction: 'reverse' });
  else hashChangeButton();
}

const leave = () => KT.presignon.presignonFlowNavigation();

function signOn(): void {
  // Set first, so that it already holds when signOnAsKnown runs.
  KT.signon.isFromRegistration = true;
  signOnAsKnown();
}

/**
 * entry.ts puts this object into the record as `reg`, so its keys are the names that callers use
 * there. Renaming one breaks them even where nothing in this folder uses it.
 */
export const reg = {
  _checkRadio,
  // Shows the refusal in the area that the caller names.
  _displayErrorMessages: (reply: FormReply, areaId: string): void =>
    showRefusal(reply, document.getElementById(areaId)),
  _getHintMsg,
  _renderRadio,
  callBack,
  checkAccDetail,
  chosenSecurityQuestion,
  displayCostoCrdaPage,
  displayTermsCond,
  enableDisableContinueBtn,
  hashChangeButton,
  maskUserID,
  navigateCosctoGrandData,
  regCardDetailsSuccessCallBack,
  regUserPwdProcessFromCrda,
  selectSecurityQuestion,
  slideUpSSNTax,
  sQContinueEnable,
  termsEnrollChkboxClicked,
};

// Steps without a name in the address have back buttons of their own, such as .regToCredential.
// For them hashChangeButton finds index -1, looks up place -2 and does nothing. Whether a question
// is for the hint travels as text in the data attributes, hence the comparisons with 'true'.
bind(document, {
  'tap .regLeave': leave,
  'tap .regBack': (button) => back(button.closest('.step')),
  'tap .regToCredential': () => go('regCredential', 'reverse'),
  'tap .regToQuestions': () => go('regSecurityQuestion', 'reverse'),

  'tap #regStartBtn': () => go('regSetup'),
  'tap #regSetupBtn': () => go('regAccountDetails'),
  'tap #regTaxNumberLink': slideUpSSNTax,
  'tap #regHintLink': askForHint,
  'tap #regHintClose': () => showHint(false),
  'tap #regContinueBtn': callBack,
  'tap #regPwdContinueBtn': sendCredentials,
  'tap .reg-slot': ({ id, dataset }) => selectSecurityQuestion(id, dataset['hint'] === 'true'),
  'tap #regSQList [data-question]': ({ textContent, dataset }) =>
    chosenSecurityQuestion(
      textContent,
      dataset['question'] ?? '',
      document.getElementById('regSQList')?.dataset['hint'] === 'true',
    ),
  'tap #regSQContinueBtn': sendQuestions,
  'input #regCosctoCrda': watchAddresses,
  'tap #regCosctoBtn': sendCards,
  'tap #regGrantBtn': grantAccess,
  'change #regEnrollTerms': termsEnrollChkboxClicked,
  'tap #regTermsLink': openTerms,
  'tap #regEnrollBtn': sendEnrolment,
  'tap #regSignOnBtn': signOn,
});
