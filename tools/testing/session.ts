/** What belongs to the page, which all tests of a file share, begins anew after each. */
import { afterEach } from 'vitest';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';

afterEach(() => {
  session.end({ reason: 'endedByBank', by: 'container' });
  session.bankHasHeard();
  screenOwner.giveTo('container');
});
