/** For pages whose steps are drawn when the bank's replies lead to them. */
import type { FlowReply } from '#base/flow';
import { type Rendered, showMarkup } from '../../toolkit/templates';
import type { Direction } from '../../toolkit/transitions';
import { inputEventBinding } from '../fields/controls';
import type { FlowOutcome } from '../flow/form-flow';
import { goToStep } from './go-to-step';
import { follow, showRefusal } from './send';

/** Follows the first call of a road. The page that still shows is another's: a refusal comes over it. */
export const begin = (sending: Promise<FlowOutcome>, goOn: (reply: FlowReply) => void): Promise<void> =>
  follow(sending, goOn, (refusal) => showRefusal(refusal, null));

/** Draws steps into their page, in place of what an earlier choice has left there, and leads to the first. */
export function showSteps(pageId: string, rendered: Rendered, direction?: Direction): void {
  const drawn = document.createElement('div');
  showMarkup(drawn, rendered);
  const steps = [...drawn.children];
  for (const step of steps) {
    const earlier = document.getElementById(step.id);
    if (earlier) earlier.replaceWith(step);
    else document.querySelector(`#${pageId} .steps`)?.append(step);
    inputEventBinding({ inputType: '.step-field input:not([readonly])', scrollEle: `#${step.id}` });
  }
  if (steps[0]) goToStep(steps[0].id, direction);
}
