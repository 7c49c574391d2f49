/** The pages on which the customer proves who he is. They load when the bank first asks. */
import { isRefused } from '#base/flow';
import { KT } from '#legacy/record/record';
import { bind } from '#legacy/toolkit/elements';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { commonValidator } from '#legacy/runtime/fields/validation';
import { Sandbox } from '#legacy/runtime/page/hub';
import { unblockUI } from '#legacy/runtime/page/loader';
import { cancel, tellFlow } from './answer';
import { changeMethod, openCodePage, otpEntryContinueClick, resend, sendAlone, watchCode } from './code';
import { mfaPage } from './cover';
import { digipassRegContinue } from './engine';
import { showSecurityHint, toggleSecurityHelpText } from './help';
import { mfahideerrordiv, showRefusal } from './messages';
import {
  alreadyHaveCodeLink,
  backFromChoice,
  changeMethodLinkclk,
  choose,
  getCode,
  openCheckpoint,
  openChoice,
  secCheckpointCheckBx,
  secChkSelectClick,
  takeChoice,
} from './method';
import { draw, mainButtonOf, navigatePage } from './panels';
import { checkAnswer, cyotaEntryNextClick, watchAnswers } from './questions';
import type { MfaReply } from './reply';
import { state } from './router';
import {
  declineSoftToken,
  display3MfaZvpInterScreen,
  registerDigipass,
  registerSoftToken,
} from './token-offers';
import type { PanelId } from './views';

/**
 * These run after the panel is drawn, since they look up elements in it. A transID without an
 * entry, such as mfa_skip or mfa_done, needs nothing beyond its markup, and the optional call in
 * show passes it by.
 */
const opened: Partial<Record<MfaReply['transID'], (reply: MfaReply) => void>> = {
  mfasecurityCheckpoint: openCheckpoint,
  mfachooseMethod: openChoice,
  mfaenterOTP: openCodePage,
  // The questions come without a list to choose from, so the bank's default goes straight into the
  // hidden fields. Without a default the field stays empty, and answerOf leaves empty values out.
  mfaenterCYOTA: ({ defaultMfa }) => choose(defaultMfa),
  mfa3Method(reply) {
    openCodePage(reply);
    display3MfaZvpInterScreen(reply);
  },
};

/** Shows what the bank asks for. */
export function show(reply: MfaReply): void {
  const { transID } = reply;
  // follow stores the page that a reply names before it asks, so that one wins here; errorPage
  // counts only while none is stored.
  SiteCatalystAPI.transactionInterdictedFrom = KT.mfa.prevMfaInterdictedPage || reply.errorPage;
  // mfa_review borrows the panel of mfa_done. The router's ask deals with highRiskTransaction and
  // otpAuthenticate itself before it gets to show.
  draw(transID === 'mfa_review' ? 'mfa_done' : (transID as PanelId), reply);
  // A reply can refuse an answer and ask again at once. Its message has to follow draw, which
  // replaces all that the page held, the places for errors included.
  if (isRefused(reply)) showRefusal(reply);
  opened[transID]?.(reply);
  KT.aboutZVP.regDudiVezofromMFA(reply);
  new Sandbox().publish('proofAsked');
  // Lifts the block that ask in the router laid over the page while this module loaded.
  unblockUI();
}

/**
 * Empty for an element outside the panels.
 */
const panelOf = (element: Element) => element.closest('.mfaPage')?.id ?? '';

/** Enter presses the panel's main button. The forms of the fields are not the browser's to send. */
function pressMain(field: HTMLElement, event: Event): void {
  if (!(event instanceof KeyboardEvent) || event.key !== 'Enter') return;
  event.preventDefault();
  // A disabled button ignores click(), so Enter is held back by the same checks as a tap.
  mainButtonOf(field)?.click();
}

// Listens on the document, because draw makes new panels for each challenge and handlers on the
// elements would go with the old ones. One event can reach several entries: typing a code both
// hides the last error and runs watchCode. clearMfaPassword sends bubbling input events through
// here too, which is why otpGenerateFailure shows its error only after clearing the fields.
bind(document, {
  'tap #mfaCloseSCP, #mfaSCcancel, #mfaOTPCancel, #mfaCytotaClose, #mfaCyotacancel': cancel,

  'tap #choosemethodbtn': secChkSelectClick,
  'change #mfaSCchkBox': secCheckpointCheckBx,
  'tap #alreadyCodeLink': alreadyHaveCodeLink,
  'tap #secChckGenerateOtp': getCode,
  'tap #chooseMethodBack': backFromChoice,
  'tap #mfachooseMethod [data-method]': takeChoice,

  [`input #${mfaPage} input`]: mfahideerrordiv,
  [`codecomplete #${mfaPage} input`]: sendAlone,
  'input .mfa-inputdiv > input': watchCode,
  'focusout .mfa-inputdiv > input': ({ id }) => void commonValidator(id),
  'keydown .mfa-inputdiv > input, .cyotaMainField': pressMain,
  'tap #otpEntryContinue, #unlockAccountBtn': (button, event) =>
    otpEntryContinueClick(panelOf(button), event),
  'tap #digipassContinue': digipassRegContinue,
  'tap #genNewCodeLink': resend,
  'tap #changeMethodLink': changeMethodLinkclk,
  'tap .mfa-links > [data-method]': changeMethod,
  'tap #securityinfobtn': (button) => toggleSecurityHelpText(button.closest('main') ?? button),
  'tap #securityhint': showSecurityHint,

  'input .cyotaMainField': watchAnswers,
  'focusout .cyotaMainField': checkAnswer,
  'tap #cyotaEntryNext': (_, event) => cyotaEntryNextClick(event),
  'tap #mfaSkipOk, #mfaDoneFooter': () => void tellFlow('continue'),

  'tap #mfa3RegNotNow': () => declineSoftToken(false),
  'tap #mfa3NotInterestedLink': () => declineSoftToken(true),
  'tap #mfa3RegContinue, #mfa3zvpRegCon > button, #enablDudiVezoLink': () => registerSoftToken(),
  'tap .mfa-forgotten': (link) => navigatePage(panelOf(link), 'digipassRegScreen'),
  'tap #mfaDigipassCloseOTP, #digipassPNTnotNow': () =>
    navigatePage('digipassRegScreen', state().challenge?.reply.transID ?? '', 'slide', 'reverse'),
  'tap #digipassPNTRegister': () => void registerDigipass(),
});

export { blockAccess } from './access-blocked';
export { ajaxAuthentication } from './answer';
export { otpGenerateFailure, otpGenerateSuccess } from './engine';
export { showCyota } from './questions';
/**
 * Stands apart because the bindings above use it as well. The entry checks its list of members on
 * demand against these exports, so a renamed one fails to compile there.
 */
export { otpEntryContinueClick };
