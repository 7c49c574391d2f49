import { followFurtherRows } from './further-rows';
import { oncePerPage } from './once-per-page';
import { takeOwnDigits } from './own-digits';
import { nameScreens } from './screen-names';
import { dropStrayTaps } from './stray-taps';

/** Helps whoever taps, types and listens. Where several generations share the page, the first to ask does it for all. */
export const helpOnAllScreens = () =>
  oncePerPage('helpOnAllScreens', () => {
    dropStrayTaps();
    takeOwnDigits();
    nameScreens();
    followFurtherRows();
  });
