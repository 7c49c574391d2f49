/** What confirms to customers that money has come in. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  dialog,
  giveCodeByMessage,
  heading,
  lastRow,
  look,
  open,
  page,
  press,
  read,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * Reckoned from today's date, so that June of that year is wholly past on whatever day the test
 * runs.
 */
const lastYear = String(new Date().getFullYear() - 1);

it('shows what has come in, by kind, relationship and month', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  await open();
  await takeWay('Profile and settings');
  await tap(lastRow('Profile and accounts'));
  await tap(lastRow('E-advices'));
  await read('An e-advice confirms what has been paid to you in a month.');
  await look('kinds');
  // The fault meets one request: after closing the message, the same tap below brings the list.
  bank.trouble('advices/list', 'fault');
  await tap(lastRow(/^Bank e-advices/));
  await title("We can't show your e-advices right now").waitFor();
  await press('Close');

  await tap(lastRow(/^Bank e-advices/));
  await lastRow(/^Everyday Account/).waitFor();
  await look('bank');
  await tap(lastRow(/^Year/));
  await title('Select a year').waitFor();
  await look('years');
  await answer(lastYear);
  await tap(lastRow(/^Month/));
  await title('Select a month').waitFor();
  await look('months');
  await answer('June');
  await lastRow(/^Month June/).waitFor();
  await tap(lastRow(/^Everyday Account/));
  await heading('Enter your one-time code').waitFor();
  // Closing the code opens no document, and the next tap has to ask for a code anew.
  await answer(/^Close/);
  await tap(lastRow(/^Everyday Account/));
  await giveCodeByMessage();
  // The link carries the document itself as a data URL. The pattern fixes its type and first
  // characters and leaves the rest open.
  expect(await dialog().getByRole('link').getAttribute('href')).toMatch(
    /^data:application\/pdf;base64,JVBERi/,
  );
  await answer('Close');

  await press('Back');
  await tap(lastRow(/^E-advices by relationship/));
  await read(/^Everyday Account, /);
  await look('relationships');
  // A relationship without advices says so in words, where an empty list could be taken for one
  // that is still loading.
  await tap(lastRow(/and partner/));
  await read('There are no e-advices yet.');
  await press('Back');
  await tap(lastRow(/^Jordan Ashby Everyday Account/));
  await lastRow(/^Year/).waitFor();
  // The narrow window is set here and stays for the cards as well.
  await page.setViewportSize({ width: 320, height: 700 });
  await look('of a relationship');
  // The first Back returns to the relationships and the second to the kinds, where the cards are
  // chosen.
  await press('Back');
  await press('Back');
  await tap(lastRow(/^Card e-advices/));
  await lastRow(/^Platinum Card/).waitFor();
  await look('cards');
  await press('Back');
  await press('Back');
  await title('Profile and accounts').waitFor();
  // The fault provoked above explains a 500; other complaints are not allowed.
  expect(unexpected(/500/)).toEqual([]);
});
