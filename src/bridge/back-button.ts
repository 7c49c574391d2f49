/** The phone's back button. It is asked for here only, and a press goes to the side that has the screen. */
import { oncePerPage } from '#base/once-per-page';
import { screenOwner } from '#base/screen-owner';
import { callPage } from './core/page';

interface Taker {
  readonly side: 'legacy' | 'container';
  readonly goBack: () => void;
}

const takers = oncePerPage('backButton', () => new Set<Taker>());

/**
 * Takes the presses while that side has the screen, until the returned function is called. Only who came last
 * hears of one: a sheet over a screen, not the screen below.
 */
export function takeBackButton(side: Taker['side'], goBack: () => void): () => void {
  const taker = { side, goBack };
  if (takers.size === 0) tellPhone('registerForBackPress', press);
  takers.add(taker);
  return () => {
    if (takers.delete(taker) && takers.size === 0) tellPhone('unregisterForBackPress');
  };
}

function press(error: unknown): void {
  if (error !== null) return;
  const showing = screenOwner.showsContainer ? 'container' : screenOwner.current;
  [...takers].findLast(({ side }) => side === showing)?.goBack();
}

function tellPhone(operation: string, ...values: unknown[]): void {
  try {
    callPage(`nativePlugin.${operation}`, ...values);
  } catch {
    // A browser has no such button.
  }
}
