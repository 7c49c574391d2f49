/** Pages that the bank serves, in a market that has some. */
import { expect, it } from 'vitest';
import {
  complaints,
  lastRow,
  look,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  requests,
  start,
  takeWay,
  tap,
  title,
} from '../support/journey';

it("walks from the bank's pages into the app's own, and asks for the files once", async () => {
  await start({ market: 'AU', customer: 'demo' });
  await open();
  await takeWay('Lock money');
  await read('Put your savings under lock and key');
  await read('Unlock it in a branch, in person');
  await look('introduction');
  await press('Choose an account');
  await title('Where is the money?').waitFor();
  await read('You can lock all that is not needed for your bills.');
  await look('accounts');
  await tap(lastRow(/^Savings Account/));
  await title('Amount to lock').waitFor();
  await pressPhoneBack();
  await title('Where is the money?').waitFor();
  // Counted after the walk has gone forward and back again, so a page that fetched its files anew
  // on the return to the accounts would raise the number above two.
  expect(requests.filter((request) => request.includes('/metadata/'))).toHaveLength(2);
  expect(complaints).toEqual([]);

  // The customer stands at the choice of an account by now, yet after a reload the walk begins
  // with the introduction again.
  await page.reload();
  await read('Put your savings under lock and key');
});
