/** Documents that customers send because the bank asks for them. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  chooseDocument,
  complaints,
  dialog,
  heading,
  hostAs,
  look,
  open,
  openScreen,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * `begins` gives the first characters of the content where the kind of file matters: 'Dear bank'
 * makes one that the app can't read. Names and sizes come back in the list, where the callers wait
 * for them.
 */
async function add(name: string, kilobytes: number, begins?: string): Promise<void> {
  // Two taps before the phone can cover the page: there is one picker.
  await button('Add a document').evaluate((it: HTMLElement) => [it.click(), it.click()]);
  await chooseDocument(name, kilobytes, begins);
}

it('sends documents about two accounts, once all of them have room', async () => {
  await start({ customer: 'demo' });
  await open();
  await takeWay('Profile and settings');
  await tapRow(/^Profile and accounts/);
  await tapRow(/^Send us documents/);
  await read('What are your documents about?');
  await look('topics');
  await tapRow(/^Where a payment came from/);
  // A topic about accounts needs at least one of them before it goes on.
  expect(await button('Continue').isDisabled()).toBe(true);
  expect(await row(/^Platinum Card/).count()).toBe(0);
  await tapRow(/^Everyday Account/);
  await tapRow(/^Savings Account/);
  await look('accounts');
  await press('Continue');

  await title('Add your documents').waitFor();
  await look('no documents yet');
  // This one is too large by itself and is not kept: its message is gone once the next document is
  // added.
  await add('archive.pdf', 5001);
  await read('This document is too large.');
  await add('letter.pdf', 4000);
  await read('4 000 kB');
  expect(await page.getByText('This document is too large.').count()).toBe(0);
  await add('contract of sale, signed by both of us.pdf', 2000);
  // 4000 and 2000 kB would each do alone, but 6000 kB together are too much. The fault falls on
  // the one added last.
  await read(/^Too large beside the others/);
  await add('notes.txt', 1, 'Dear bank');
  await read(/^We can.t read files of this kind/);
  // One document with a fault holds back all the others.
  expect(await button('Submit').isDisabled()).toBe(true);
  await page.setViewportSize({ width: 320, height: 800 });
  await look('documents with faults');
  await press('Remove notes.txt');
  await press('Remove letter.pdf');
  // With the letter gone the contract has room, and its fault disappears without its being added
  // again.
  await read('2 000 kB');
  await tap(page.getByRole('checkbox'));
  // The box was ticked, and the first tap takes the tick away. The second brings it back, as
  // nothing may be sent without it.
  expect(await button('Submit').isDisabled()).toBe(true);
  await tap(page.getByRole('checkbox'));

  bank.trouble('documentUpload/submit', 'refusal');
  await press('Submit');
  await heading('We could not take your documents').waitFor();
  await look('refused');
  await press('Close');
  await button('Submit').dblclick();
  await title('We have your documents').waitFor();
  // The refused request and one more: the double click counts once.
  expect(sent('documentUpload/submit')).toBe(2);
  await look('done');
  await press('Done');
  await tapRow(/^Send us documents/);
  await read('What you have sent');
  // Four documents were tried and one was sent.
  await read(/^1 document, D/);
  await look('sent before');

  // The answer gets lost, but the bank has the document.
  await tapRow(/^Proof of your address/);
  await tapRow(/^Platinum Card/);
  await press('Continue');
  await add('bill.pdf', 20);
  await read('20 kB');
  bank.trouble('documentUpload/submit', 'lost');
  await press('Submit');
  await read(/what has reached us stands there/);
  await tap(dialog().last().getByRole('button').last());
  await read('What you have sent');
  // Once as a topic to choose and once among what has been sent, which shows that the bank has the
  // document despite the lost answer.
  expect(await page.getByText('Proof of your address').count()).toBe(2);
  expect(unexpected(/REFUSED|no answer|documentUpload/)).toEqual([]);
});

it('proves who the customer is', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Send us documents');
  await read('We still need it for your new account');
  await look('proof due');
  await tapRow(/^Proof of your identity/);
  await read('How would you like to prove who you are?');
  await look('proofs');
  await tapRow('Clear copy of NRIC/FIN');
  await add('front.pdf', 300);
  await read('front.pdf');
  await add('back.pdf', 300);
  await read('back.pdf');
  // Front and back are all that this proof takes.
  expect(await button('Add a document').isDisabled()).toBe(true);
  await look('both sides');

  // The second tap meets the other document, which has moved up.
  await button('Remove front.pdf').dblclick();
  await press('Back');
  await tapRow('Clear copy of NRIC/FIN');
  // The chosen document outlasts going back, and the second tap has not removed it.
  await read('back.pdf');
  await press('Back');
  await tapRow(/^Latest copy of Passport/);
  // Documents belong to the proof they were chosen for and do not move to another.
  expect(await page.getByText('back.pdf').count()).toBe(0);
  await page.reload();
  // After a reload the journey stands at the choice of proofs again, so the passport is picked
  // anew.
  await title('Proof of identity').waitFor();
  await tapRow(/^Latest copy of Passport/);
  await add('passport.pdf', 700);
  await read('700 kB');
  await press('Submit');
  await title('We have your proof').waitFor();
  await look('proved');
  await press('Done');
  await takeWay('Send us documents');
  await read('Proof of identity: passport');
  // Once given, the proof is no longer asked for. The direct way to it still opens and says so.
  expect(await row(/^Proof of your identity/).count()).toBe(0);
  await takeWay('Prove your identity');
  await read('At the moment we need no proof of your identity.');
  await look('nothing to prove');
  expect(complaints).toEqual([]);
});

it('takes the files of a browser', async () => {
  await start({ market: 'SG', customer: 'demo' });
  // Set before the screen opens. In a browser the button leads to the browser's own file chooser,
  // not to the phone's picker.
  await hostAs('CO_BROWSER');
  await openScreen('lumora?layoutId=lvq-pg-trailingdocument-proofs');
  await tapRow(/^Latest copy of Passport/);
  // Listening begins before the press, or the chooser could open unnoticed.
  const chooser = page.waitForEvent('filechooser');
  await press('Add a document');
  const buffer = Buffer.from('%PDF-1.4 passport');
  await (await chooser).setFiles({ name: 'passport.pdf', mimeType: 'application/pdf', buffer });
  // The content has 17 bytes, and the size shown is rounded up to a whole kilobyte.
  await read('1 kB');
  await press('Submit');
  await title('We have your proof').waitFor();
});
