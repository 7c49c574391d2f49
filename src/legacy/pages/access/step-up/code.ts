/** The pages that take a code. */
import { isRefused } from '#base/flow';
import { elementWithId } from '#legacy/toolkit/elements';
import { commonValidator } from '#legacy/runtime/fields/validation';
import { heard, tellFlow } from './answer';
import { generateCode } from './engine';
import { expectMessage, forgetMessage } from './phone';
import { clearMfaPassword, generateNewCodeMsgForUser, mfahideerrordiv } from './messages';
import { choose, questionFor } from './method';
import { mainButtonOf } from './panels';
import { type MfaReply, methods } from './reply';
import { state } from './router';
import { mfaText } from './texts';
import { displayTimer, offerNewCode } from './timer';
import { isAutoSubmit } from './views';
import { showBZpage, showSecurityWordPage, showVRUpage } from './wording';

const forMessage = 'sms3MfaShowLink';

/** What belongs to a method bears its mark. */
const marks: Readonly<Record<string, string>> = {
  [methods.hardwareToken]: 'hw3MfaShowLink',
  [methods.softToken]: 'zvp3MfaShowLink',
  [methods.digipass]: 'dp3MfaShowLink',
};

/** Methods that ask for something else than a code by message. */
const wordings: Readonly<Record<string, () => void>> = {
  [methods.call]: showVRUpage,
  [methods.securityWord]: showSecurityWordPage,
  [methods.billingZip]: showBZpage,
};

export function openCodePage(reply: MfaReply): void {
  const { defaultMfa = methods.sms } = reply;
  const number = questionFor(reply, methods.sms)?.questionText ?? '';
  document.getElementById('MFAregMobileNo')?.replaceChildren(number);
  useMethod(defaultMfa);
  const reword = wordings[defaultMfa];
  if (reword) reword();
  else offerNewCode();
  if (defaultMfa === methods.sms) expectMessage();
}

/** Shows what belongs to the method, and hides what belongs to others only. */
function useMethod(method: string): void {
  const { challenge } = state();
  choose(method, challenge && questionFor(challenge.reply, method)?.questionID);
  const mark = marks[method] ?? forMessage;
  for (const element of document.querySelectorAll<HTMLElement>('.common3mfa'))
    element.hidden = !element.classList.contains(mark);
  sepatatorChcek();
}

/** Links to other methods stand apart, if there are any. */
function sepatatorChcek(): void {
  const links = elementWithId('mfa3MethodLinks', HTMLElement);
  if (links) links.hidden = !links.querySelector(':scope > :not([hidden])');
}

/** A link to another method. A code by message has yet to be sent. */
export function changeMethod({ dataset: { method = '' } }: HTMLElement): void {
  mfahideerrordiv();
  useMethod(method);
  clearMfaPassword();
  if (method === methods.sms) resend();
  else forgetMessage();
}

/** Has a new code sent. The page stays as it is. */
export function resend(): void {
  mfahideerrordiv();
  void tellFlow('generateOTP', {
    callback(reply, challenge) {
      if (isRefused(reply)) return heard(reply, challenge);
      clearMfaPassword();
      expectMessage();
      generateNewCodeMsgForUser(mfaText('phrases.mfaDynaKeyInfoMsg'));
      displayTimer();
    },
  });
}

/** Sends the code of that panel. An unlock code stays here: the phone makes the code with it. */
export function otpEntryContinueClick(panelId: string, event?: Event): void {
  event?.preventDefault();
  const fields = document.querySelectorAll<HTMLInputElement>(
    `#${panelId} :is(.digit-boxes, .mfa-inputdiv) > input`,
  );
  const field = Array.from(fields).find((one) => !one.closest('[hidden]'));
  if (!field || !commonValidator(field.id)) return;
  if (field.id === 'digiPassMfaMulticode') generateCode(field.value);
  else void tellFlow('submit', { code: field.value });
}

/** A code is complete at its full length, or above the least one. */
const isComplete = ({ value, minLength, maxLength }: HTMLInputElement) =>
  value !== '' && (value.length === maxLength || value.length > minLength);

/** While a code is typed into a plain field. */
export function watchCode(field: HTMLElement): void {
  const isReady = field instanceof HTMLInputElement && isComplete(field);
  const button = mainButtonOf(field);
  if (button) button.disabled = !isReady;
  if (isReady) sendAlone(field);
}

/** Some customers need no button to send a complete code. A word may always be longer. */
export function sendAlone(field: HTMLElement): void {
  const panel = field.closest('.mfaPage');
  if (!panel || !isAutoSubmit() || !field.hasAttribute('minlength')) return;
  const button = mainButtonOf(field);
  if (button) button.click();
  else otpEntryContinueClick(panel.id);
}
