/** For pages whose steps are drawn when the bank's replies lead to them. */
import type { FormReply } from '#base/flow';
import { session } from '#base/session';
import { pages } from '../../toolkit/pages';
import { type Rendered, showMarkup } from '../../toolkit/templates';
import type { Direction } from '../../toolkit/transitions';
import { inputEventBinding } from '../fields/controls';
import type { FlowOutcome } from '../flow/form-flow';
import { showPage } from '../flow/views';
import { showAjaxErrorPopup } from '../page/network';
import { goToStep, shownStep } from './go-to-step';
import { follow, leaveRoad, notPossibleHere } from './send';

/**
 * Follows the first call of a road. The page that still shows is another's, as a rule, and a refusal comes over it. Who
 * would begin anew from one of the road's own pages is led away from it, also from one that the reply has just opened.
 */
export async function begin<Reply = FormReply>(
  sending: Promise<FlowOutcome<Reply>>,
  goOn: (reply: Reply) => void,
): Promise<void> {
  const page = pages.activePage;
  await follow(sending, goOn, ({ errorMsg }) => showAjaxErrorPopup('', errorMsg, undefined, session.scope));
  if ((await sending).kind === 'done') page?.removeAttribute('data-emptied');
  else if (page?.hasAttribute('data-emptied') || pages.activePage?.querySelector('.steps:empty')) leaveRoad();
}

type With<Reply, List extends keyof Reply> = Reply & {
  readonly [Name in List]-?: NonNullable<Reply[Name]>;
};

/** A list is told if it is empty, or at least one of its entries says something. */
const isTold = (list: unknown): list is readonly unknown[] =>
  Array.isArray(list) &&
  (list.length === 0 ||
    list.some((entry: unknown) => typeof entry !== 'object' || Object.keys(entry ?? {}).length > 0));

/**
 * For a first call whose page is there to choose from these lists. Where one is empty or missing, the customer hears that
 * it can't be done at present.
 */
export async function needing<Reply, List extends keyof Reply>(
  sending: Promise<FlowOutcome<Reply>>,
  ...lists: readonly List[]
): Promise<FlowOutcome<With<Reply, List>>> {
  const isFilled = (list: unknown) => isTold(list) && list.length > 0;
  return provided(sending, (reply): reply is With<Reply, List> =>
    lists.every((name) => isFilled(reply[name])),
  );
}

/**
 * For a first call whose page shows these lists, such as what he has paid. Empty ones are an answer; where one is
 * missing, the customer hears that it can't be done at present.
 */
export async function telling<Reply, List extends keyof Reply>(
  sending: Promise<FlowOutcome<Reply>>,
  ...lists: readonly List[]
): Promise<FlowOutcome<With<Reply, List>>> {
  return provided(sending, (reply): reply is With<Reply, List> => lists.every((name) => isTold(reply[name])));
}

/** For any call whose reply leads on by the list that it has. Without one of these it says nothing. */
export async function leading<Reply>(
  sending: Promise<FlowOutcome<Reply>>,
  ...lists: readonly (keyof Reply)[]
): Promise<FlowOutcome<Reply>> {
  return provided(sending, (reply): reply is Reply => lists.some((name) => isTold(reply[name])));
}

async function provided<Reply, Useful extends Reply>(
  sending: Promise<FlowOutcome<Reply>>,
  isUseful: (reply: Reply) => reply is Useful,
): Promise<FlowOutcome<Useful>> {
  const outcome = await sending;
  if (outcome.kind !== 'done') return outcome;
  const { reply } = outcome;
  if (isUseful(reply)) return { ...outcome, reply };
  return { kind: 'refused', why: notPossibleHere() };
}

/** Draws steps into their page, in place of what an earlier choice has left there, and leads to the first. */
export function showSteps(pageId: string, rendered: Rendered, direction?: Direction): void {
  showPage(pageId);
  const drawn = document.createElement('div');
  showMarkup(drawn, rendered);
  const steps = [...drawn.querySelectorAll<HTMLElement>(':scope > *')];
  const shown = shownStep(document.getElementById(pageId));
  for (const step of steps) {
    const earlier = document.getElementById(step.id);
    // Behind the step that shows it stays hidden until that one leaves.
    if (earlier && shown) step.hidden = earlier !== shown;
    if (earlier) earlier.replaceWith(step);
    else document.querySelector(`#${pageId} .steps`)?.append(step);
    inputEventBinding({ inputType: '.step-field input:not([readonly])', scrollEle: `#${step.id}` });
  }
  if (steps[0]) goToStep(steps[0].id, direction);
}

/**
 * Draws the end of a road. What the customer has entered and confirmed gives way to it, so no tap sends it again, and
 * he reads it from its top, however far down the button was that he pressed.
 */
export function showEnd(pageId: string, rendered: Rendered): void {
  const steps = document.querySelector(`#${pageId} .steps`);
  if (!steps) return;
  showMarkup(steps, rendered);
  scrollTo(0, 0);
  shownStep(steps)?.focus({ preventScroll: true });
}
