import { returnToRow } from '#base/screen-names';
import { elementWithId } from '../../toolkit/elements';
import { browserFunc } from '../page/address';
import { type Direction, playTransition } from '../../toolkit/transitions';

/** One that is on its way out still shows, but no longer counts. */
const shown = '.step:not([hidden], .out)';

export const shownStep = (steps: Element | null | undefined): HTMLElement | null | undefined =>
  steps?.querySelector<HTMLElement>(shown);

/** Shows a step in place of the one that its page shows. */
export function goToStep(id: string, direction: Direction = 'forward'): void {
  const entering = elementWithId(id, HTMLElement);
  const leaving = shownStep(entering?.closest('.steps'));
  if (!entering || entering === leaving) return;
  followHash(entering, leaving, direction);
  entering.hidden = false;
  scrollTo(0, 0);
  entering.focus({ preventScroll: true });
  // What has been done is told at the top.
  const hasNotice = entering.querySelector('.notice[role=status]')?.checkVisibility();
  if (direction === 'reverse' && !hasNotice) returnToRow(entering);
  if (!leaving) return;
  void playTransition(entering, leaving, 'slide', direction).then(() => {
    // The customer may be on his way back already.
    leaving.hidden = !leaving.classList.contains('in');
  });
}

/** A step can have a key of its own in the address, its `hash`. On the way back from there the one before returns. */
function followHash(
  entering: HTMLElement,
  leaving: HTMLElement | null | undefined,
  direction: Direction,
): void {
  const { hash } = entering.dataset;
  if (hash && direction === 'forward') entering.dataset['hashBefore'] = browserFunc.currentHashValue;
  const key = hash || (direction === 'reverse' && leaving?.dataset['hashBefore']);
  if (key) browserFunc.setHashValue(key);
}
