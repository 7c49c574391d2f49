/** The flow of the plans at the bank, and the way back through their pages. */
import { emptyAll } from '#legacy/runtime/fields/field';
import { FormFlow, type Step } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import type { Rendered } from '#legacy/toolkit/templates';

const page = 'kettro-eppLaunch';

interface Visit {
  readonly flow: FormFlow;
  /** The card that the customer has come from; empty: all of his. */
  accountIndex: string;
  /** The steps that he has passed, and the one that shows: for the way back. */
  eppPrevPageArray: readonly string[];
}

export const road = new Road<Visit>([page], (scope) => ({
  flow: new FormFlow('eppService', scope),
  accountIndex: '',
  eppPrevPageArray: [],
}));

/** A step of the flow whose reply these pages show themselves. */
export const goingOn = (fields: Step['fields']) =>
  ({ event: 'continue', fields, viewmode: 'popup', screenName: 'ktro_epp_continue' }) as const;

const current = () => shownStep(document.querySelector(`#${page} .steps`));

export function showNext(rendered: Rendered): void {
  const { state } = road;
  showSteps(page, rendered);
  state.eppPrevPageArray = [...state.eppPrevPageArray, current()?.id ?? ''];
}

/** To the step before, or out. Nothing that was typed stays behind. */
export function _eppViewClose(): void {
  const { state } = road;
  const left = current();
  if (left) emptyAll(left);
  state.eppPrevPageArray = state.eppPrevPageArray.slice(0, -1);
  const before = state.eppPrevPageArray.at(-1);
  if (before) goToStep(before, 'reverse');
  else returnToAccounts();
}
