/** A private client sees what researchers say of the markets; nobody else does. */
import { expect, it } from 'vitest';
import {
  bank,
  dialog,
  lookAtBothSizes,
  open,
  press,
  read,
  start,
  takeWay,
  tap,
  tapRow,
  unexpected,
} from '../support/journey';

const way = 'Exclusive research';

it('plays a video, and tells what to think of it', async () => {
  await start({ market: 'HK', customer: 'demo-private' });
  await open();
  // The fault has to be in place before the way is taken, as the token is asked for on arrival.
  // The same screen must recover on the retry.
  bank.trouble('research/token', 'fault');
  await takeWay(way);
  await read("We can't reach the research at the moment.");
  await press('Try again');
  await read('The week in five charts');
  await lookAtBothSizes('videos');
  await press('Play the video: The week in five charts');
  await dialog().last().waitFor();
  await lookAtBothSizes('video');
  // Dialogs can lie over one another, so the last one is taken, and in it the last button.
  await tap(dialog().last().getByRole('button').last());
  await tapRow('About this research');
  await read(/are no advice to buy or sell/);
  await lookAtBothSizes('about');
  await press('Close');
  await press('Back');
  // The fault set up above leaves a complaint with 500 in it, which is let pass. Anything else
  // fails the test.
  expect(unexpected(/500/)).toEqual([]);
});

it('keeps others out', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay(way);
  await read(/^This research is for private clients/);
  await lookAtBothSizes('for private clients');
});
