import type { FormStep } from './answer';
import { Refusal } from './refusal';

export const outOfOrder = () => new Refusal('OUT_OF_ORDER', 'We cannot do this here. Please start again.');

/** Answers a flow by what the customer did. A flow begins without a deed, under the empty name. */
export const stepsBy =
  <Who>(steps: Readonly<Record<string, FormStep<Who>>>): FormStep<Who> =>
  (call) => {
    const step = Object.hasOwn(steps, call.event) ? steps[call.event] : undefined;
    if (!step) throw outOfOrder();
    return step(call);
  };
