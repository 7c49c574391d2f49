/** Runs on every entry page before anything that needs more than a very old web view has. */
import { fillGaps } from './gaps';

/** What came with iOS 15.4 and Chrome 108, and what no script can stand in for. */
const isYoungEnough =
  typeof HTMLDialogElement !== 'undefined' &&
  typeof structuredClone !== 'undefined' &&
  CSS.supports('selector(:has(a))') &&
  CSS.supports('height', '1dvh');

if (isYoungEnough) fillGaps();
else {
  window.stop();
  location.replace('/r47/update.html');
}
