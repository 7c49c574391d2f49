/** Help for customers who don't remember their security word. */
import type { StepUpReply } from '#bank/calls';
import { type FormReply, isRefused } from '#base/flow';
import { elementWithId } from '#legacy/toolkit/elements';
import { heard, tellFlow } from './answer';
import type { Challenge } from './router';
import { mfaText } from './texts';

/** Shows the help of a field or hides it. While something is wrong with the field, its message has the place. */
export function toggleSecurityHelpText(container: Element): void {
  const help = container.querySelector<HTMLElement>('.commonHelpMsg');
  const button = container.querySelector('.helpIcon');
  if (!help || !button) return;
  help.hidden = !help.hidden || container.querySelector('.field-validation-error') !== null;
  button.ariaExpanded = String(!help.hidden);
}

/** Asks the bank for the customer's hint. With the hint in sight, the link closes it. */
export function showSecurityHint(): void {
  const hint = elementWithId('needHintMsgMfa', HTMLElement);
  if (hint?.hidden === false) showHint('');
  else void tellFlow('displaySecHint', { callback: _getSecurityHintMsg });
}

function _getSecurityHintMsg(reply: FormReply & StepUpReply, challenge: Challenge): void {
  if (isRefused(reply)) return heard(reply, challenge);
  showHint(reply.secHintMessage ?? '');
}

function showHint(text: string): void {
  const hint = elementWithId('needHintMsgMfa', HTMLElement);
  const link = document.getElementById('securityhint');
  if (!hint || !link) return;
  hint.replaceChildren(text);
  hint.hidden = !text;
  link.ariaExpanded = String(!hint.hidden);
  link.replaceChildren(text ? mfaText('phrases.Reg_CloseHint') : mfaText('phrases.Reg_NeedHint'));
}
