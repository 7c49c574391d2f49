/** The security questions. */
import { elementWithId } from '#legacy/toolkit/elements';
import { commonValidator } from '#legacy/runtime/fields/validation';
import { tellFlow } from './answer';
import { follow, state } from './router';

/**
 * Looked up anew each time, as draw replaces the fields.
 */
const answers = () => Array.from(document.querySelectorAll<HTMLInputElement>('.cyotaMainField'));

export function watchAnswers(): void {
  const button = elementWithId('cyotaEntryNext', HTMLButtonElement);
  // One empty or invalid answer among several is enough to keep the button disabled.
  if (button) button.disabled = answers().some((field) => field.value === '' || field.ariaInvalid);
}

export function checkAnswer({ id }: HTMLElement): void {
  commonValidator(id);
  watchAnswers();
}

export function cyotaEntryNextClick(event?: Event): void {
  event?.preventDefault();
  void tellFlow('submit');
}

/** Asks the questions of the challenge once more. */
export function showCyota(): void {
  const { challenge } = state();
  if (!challenge) return;
  // Overrides any refusal in the last reply, so the questions return without its error code.
  const again = {
    ...challenge.reply,
    transID: 'mfaenterCYOTA',
    status: 'success',
    errorCode: '0000',
    mfaErrorSkipID: 'mfaenterCYOTASecAuth',
  } as const;
  // With the same call, follow keeps this challenge; another call would open a new one and cancel
  // this.
  follow(again, challenge.call);
}
