/** The way in which the customer proves himself, and the panels on which he chooses it. */
import { type FormReply, isRefused } from '#base/flow';
import { perSession } from '#base/session';
import { proposed } from '#base/told';
import { elementWithId, fieldValue } from '#legacy/toolkit/elements';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { commonLogger } from '#legacy/runtime/log/log';
import { unblockUI } from '#legacy/runtime/page/loader';
import { cancel, heard, tellFlow } from './answer';
import { fill } from './form';
import { clearMfaPassword } from './messages';
import { navigatePage } from './panels';
import { isChallenge, type MfaReply, methods, methodsIn, type Question } from './reply';
import { type Challenge, state } from './router';
import { showVRUpage } from './wording';

/** The panel from which the customer went to choose. */
const origin = perSession(() => ({ panel: '' }));

/** All that the flow hears from now on is about this method. */
export function choose(method = '', question = ''): void {
  SiteCatalystAPI.otpType = method;
  fill('mfaSecChkformparameters', [
    { id: 'securityCheckmfaType', name: 'mfaType', value: method },
    { id: 'otpQuestionId', name: 'QusId1', value: question },
  ]);
}

/** The customer's own choice, as long as the bank names it; else the first. */
export function questionFor(reply: MfaReply, method: string): Question | undefined {
  const questions = methodsIn(reply).find(({ mfaType }) => mfaType === method)?.question ?? [];
  const chosen = state().challenge?.chosen.get(method);
  return proposed(questions, ({ questionID }) => questionID === chosen);
}

const chosenMethod = () => fieldValue('securityCheckmfaType');

/** The method that the bank has chosen stands there already. */
export function openCheckpoint(reply: MfaReply): void {
  const { defaultMfa = '' } = reply;
  const method = methodsIn(reply).find(({ mfaType }) => mfaType === defaultMfa);
  const question = questionFor(reply, defaultMfa);
  choose(defaultMfa, question?.questionID);
  showChoice(question?.questionText ?? '', method?.carrierRateDisclaimer);
}

/** "Select" on the checkpoint. */
export function secChkSelectClick(): void {
  commonLogger('Security Checkpoint screen Select button is clicked');
  commonLogger('choose method page is rendered');
  chooseFrom('mfasecurityCheckpoint');
}

/** "Change Method" on the code page. */
export function changeMethodLinkclk(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.regOTPChooseMethod);
  commonLogger('Change method link is clicked');
  chooseFrom('mfaenterOTP');
}

function chooseFrom(panel: string): void {
  origin().panel = panel;
  navigatePage(panel, 'mfachooseMethod');
  unblockUI();
}

/** The bank has begun with the list: there is no panel behind it. */
export function openChoice(): void {
  origin().panel = '';
}

export const backFromChoice = (): void =>
  origin().panel ? navigatePage('mfachooseMethod', origin().panel, 'slide', 'reverse') : cancel();

/** The customer has chosen an entry of the list. Only the checkpoint has more to ask before the code is sent. */
export function takeChoice({ dataset, textContent }: HTMLElement): void {
  const { method = '', question = '' } = dataset;
  state().challenge?.chosen.set(method, question);
  choose(method, question);
  if (origin().panel === 'mfasecurityCheckpoint' && state().challenge?.reply.isSuppressPage !== 'true') {
    showChoice(textContent.trim(), dataset['disclaimer']);
    backFromChoice();
  } else getCode();
}

/** Shows the method on the checkpoint. Messages that may cost something need the customer's consent. */
function showChoice(text: string, disclaimer?: string): void {
  if (text) document.getElementById('choosemethodbtn')?.replaceChildren(text);
  const consent = elementWithId('CarrierMessageCheck', HTMLElement);
  if (consent) consent.hidden = !disclaimer;
  secCheckpointCheckBx();
}

/** The customer goes on from the checkpoint once he has chosen a method and, where that is needed, consented. */
export function secCheckpointCheckBx(): void {
  const button = elementWithId('secChckGenerateOtp', HTMLButtonElement);
  const box = elementWithId('mfaSCchkBox', HTMLInputElement);
  const isAsked = document.getElementById('CarrierMessageCheck')?.hidden === false;
  if (button) button.disabled = !chosenMethod() || (isAsked && !box?.checked);
}

/** Has a code sent. Who must call the bank for it has nothing to wait for. */
export function getCode(): void {
  if (chosenMethod() === methods.call) alreadyHaveCodeLink();
  else void tellFlow('generateOTP', { callback: awaitCode });
}

/** A yes only means that the code is on its way. */
function awaitCode(reply: FormReply, challenge: Challenge): void {
  const asked = { ...challenge.reply, defaultMfa: chosenMethod(), ...reply, transID: 'mfaenterOTP' } as const;
  heard(isRefused(reply) || isChallenge(reply) ? reply : asked, challenge);
}

/** "I have an Identification Code" on the checkpoint. */
export function alreadyHaveCodeLink(): void {
  clearMfaPassword();
  commonLogger('I already have a code link is clicked');
  const method = chosenMethod();
  const resend = elementWithId('genNewCodeLink', HTMLElement);
  if (resend) resend.hidden = method !== methods.sms && method !== methods.signing;
  if (method === methods.call) showVRUpage();
  const shown = document.querySelector<HTMLElement>('.mfaPage:not([hidden])');
  navigatePage(shown?.id ?? '', 'mfaenterOTP');
  unblockUI();
}
