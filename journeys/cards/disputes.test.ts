/** A purchase is not as it should be, and the customer tells the bank. */
import { expect, it } from 'vitest';
import { addDays, showDay, today } from '#base/days';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  look,
  open,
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
  turnTo,
  type,
  unexpected,
} from '../support/journey';

/**
 * Exact, so that an option isn't confused with a longer one that contains its words.
 */
const choose = (option: string) => tap(page.getByRole('radio', { name: option, exact: true }));
/**
 * Makes the file from a text, without touching the disk. It is declared as a PDF whatever it
 * holds, so only its content can tell a good one from a bad one.
 */
const upload = (name: string, content: string) =>
  field('Add a document').setInputFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from(content) });

/**
 * Waits for the heading of the right shop, so that the next step doesn't act on a dialog that is
 * still opening.
 */
async function openPurchase(shop: RegExp): Promise<void> {
  await tap(row(shop));
  await dialog().getByRole('heading', { name: shop }).waitFor();
}

async function dispute(shop: RegExp): Promise<void> {
  await openPurchase(shop);
  await answer(/^Have an issue/);
  await title('Dispute a transaction').waitFor();
}

it('disputes a purchase that never came, and shows that it is disputed', async () => {
  // The shop has closed before.
  const due = addDays(today(), 1);
  await start({ signedOn: true });
  await open();
  await takeWay('Card transactions');
  await dispute(/Paper Lantern Books/);
  await read('What is wrong with it?');
  expect(await button('Check your answers').isDisabled()).toBe(true);
  await look('the first question');
  // Back from the first question leads to the list, and the dispute can be begun again from there.
  await press('Back');
  await title('Transactions').waitFor();
  await dispute(/Paper Lantern Books/);

  await choose('The amount is wrong');
  await read('Please show us your receipt');
  await choose("I never got what I've paid for");
  // The questions depend on the reason. With another reason the receipt must be gone from the page
  // altogether, not just hidden, or it would still ask for an answer.
  await page.getByText('Please show us your receipt').waitFor({ state: 'detached' });
  // Typed key by key in the order month, day, year. The bank receives the day in the form addDays
  // gave it, as the answers below show.
  await type({ Date: showDay(due, 'MMDDYYYY') });
  await choose('Yes');
  // The name holds markup, which has to appear as plain text wherever the file is listed. The
  // content lacks the beginning of a PDF, so the upload fails.
  await upload('<b>chat</b>.pdf', 'no such file');
  await read("<b>chat</b>.pdf hasn't been uploaded");
  await read("We can't read files of this kind.");
  await look('a failed upload');
  await upload('<b>chat</b>.pdf', '%PDF-1.4 chat');
  // The text has 13 bytes, and a size below one kilobyte is shown as 1 KB, not as 0.
  await read('1 KB');
  await look('all answers');

  await press('Check your answers');
  await read('<b>chat</b>.pdf');
  await look('summary');
  // Going back from the summary must keep the answers and the uploaded file.
  await press('Back');
  await read('1 KB');
  await press('Check your answers');
  bank.trouble('disputes/submit', 'refusal');
  await press('Submit dispute');
  await read("Your dispute hasn't been submitted. Please try again.");
  // Two clicks, one dispute: with the refused attempt before, that makes the two requests counted
  // below.
  await button('Submit dispute').dblclick();
  await title('We have your dispute').waitFor();
  await look('submitted');
  expect(sent('disputes/submit')).toBe(2);
  const [latest] = bank.customer().books.disputes;
  // Only the questions of the final reason are answered here. Nothing remains of the first choice,
  // that the amount was wrong.
  expect(latest?.answers.map((one) => one.answer)).toEqual([
    "I never got what I've paid for",
    due,
    'Yes',
    '<b>chat</b>.pdf',
  ]);
  await read(latest?.reference ?? '');

  await press('Done');
  await openPurchase(/Paper Lantern Books/);
  await read('You have disputed this transaction.');
  await look('disputed');
  // Once disputed, the transaction no longer offers to begin another dispute.
  expect(
    await dialog()
      .getByRole('button', { name: /^Have an issue/ })
      .count(),
  ).toBe(0);
  await answer('See your disputes');
  await title('Dispute status').waitFor();
  await read('Paper Lantern Books');
  await press('Back');
  await title('Transactions').waitFor();
  // Not back into the questions.
  await press('Back');
  await expect.poll(() => page.url()).toContain('dashboard');
  expect(unexpected()).toEqual([]);
});

it('reads and talks first, and hears when there is nothing to dispute', async () => {
  await start({ signedOn: true, market: 'HK', phone: { viewport: { width: 320, height: 640 } } });
  await open();
  await takeWay('Dispute a transaction');
  await read('Which transaction is it?');
  await look('no transaction yet');
  await tapRow(/^Questions and answers/);
  await press('Go to the website');
  const website = dialog().getByRole('link', { name: 'Open' });
  // Only the address of the link is read; the website itself is never opened.
  expect(await website.getAttribute('href')).toMatch(/disputes\/en$/);
  await press('Close');
  await tapRow(/^Talk to us/);

  await press('Show my transactions');
  await dispute(/Metro Transit/);
  await choose("I didn't make this purchase");
  await look('a small phone');
  await choose('I have it with me');
  await press('Check your answers');
  // The dispute arrives but the answer is cut off. The customer is told to look at the transaction
  // instead of sending again, and the count below stays at one.
  bank.trouble('disputes/submit', 'cut');
  await press('Submit dispute');
  await read('Please open the transaction again: it says whether we have your dispute.');
  await answer();
  await openPurchase(/Metro Transit/);
  await read('You have disputed this transaction.');
  await press('Close');
  expect(sent('disputes/submit')).toBe(1);

  // A refusal with its own code and words: the code leads to a page of its own instead of a
  // message to try again, and the words are shown there as they are.
  bank.trouble('disputes/questions', new Refusal('NOT_DISPUTABLE', 'Nobody can dispute this.'));
  await openPurchase(/Greenway Pharmacy/);
  await answer(/^Have an issue/);
  await title("You can't dispute this transaction").waitFor();
  await read('Nobody can dispute this.');
  await look('not disputable');
  await press('Back to my transactions');
  await title('Transactions').waitFor();
});

it('shows what has become of disputes, and for which the bank needs more', async () => {
  await start({ signedOn: true, market: 'HK', phone: { viewport: { width: 320, height: 640 } } });
  await open();
  // The list fails once, so the page must offer another attempt, which then succeeds.
  bank.trouble('disputes/list', 'fault');
  await takeWay('Your disputes');
  await press('Try again');
  await look('open disputes');
  await read('Only latest 50 dispute records');
  await tapRow(/Summit Sports/);
  await title('Additional Information Required').waitFor();
  await look('information required');
  await press('Done');
  await turnTo('Closed');
  await read('Starlight Cinema');
  // The shop is on the page as text but not as a button: a closed dispute has nothing more to
  // open.
  expect(await page.getByRole('button', { name: /Starlight Cinema/ }).count()).toBe(0);
  await look('closed disputes');
  await press('Help and chat');
  await title('Help and support').waitFor();
  // Help is a detour: Back returns to the disputes.
  await press('Back');
  await title('Dispute status').waitFor();
});
