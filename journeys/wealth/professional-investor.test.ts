/** An investor with much money becomes a professional one, and an ordinary one again. */
import { expect, it } from 'vitest';
import { professionalOf } from '#stand-ins/bank/books/investor-status';
import { investorAnswersOf, rate } from '#stand-ins/bank/books/suitability';
import { untilNextVisit } from '#stand-ins/bank/sessions';
import {
  bank,
  button,
  chooseDocument,
  dialog,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  say,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Handing in documents and giving up the status both go through this one request. A trouble set
 * for it therefore strikes whichever of the two comes next, and the count taken of it covers both.
 */
const update = 'irpknepi/piStatusUpdate';

/** People at the bank have looked at what he has sent. */
const review = () =>
  untilNextVisit(bank.customer('demo-wealth'))
    .splice(0)
    .forEach((work) => work());

/**
 * Begins at the declaration and ends where documents are asked for, so it serves again after a
 * rejection. "No" is tried first for the advice it brings. "Yes" alone is not enough: Continue
 * stays disabled until the box is ticked.
 */
async function declare(): Promise<void> {
  await title('Professional investor').waitFor();
  await say('Experience and means', 'No');
  await read(/better to stay an ordinary investor/);
  await say('Experience and means', 'Yes');
  expect(await button('Continue').isDisabled()).toBe(true);
  await tap(page.getByRole('checkbox'));
  await press('Continue');
  await title('Show us what you own').waitFor();
}

/**
 * Adds a document of the given size and ticks the box, but leaves the submitting to the caller,
 * who may want to set a trouble first. The box is looked up without a name, so there may be only
 * one on the page.
 */
async function addDocument(name: string, kilobytes: number): Promise<void> {
  await press('Add a document');
  await chooseDocument(name, kilobytes);
  await read(name);
  await tap(page.getByRole('checkbox'));
}

it('shows what he owns until the bank is content, and gives the status back', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  const professional = professionalOf(bank.customer('demo-wealth'));
  await open();
  await takeWay('Professional investor');
  await press('What changes for you');
  await read('You give up some protection');
  await look('what changes');
  await press('Close');
  await lookAtBothSizes('declaration');
  await declare();
  expect(await button('Submit').isDisabled()).toBe(true);
  await addDocument('balance.pdf', 1);
  await lookAtBothSizes('documents');
  bank.trouble(update, 'refusal');
  await press('Submit');
  await title('We could not take your documents').waitFor();
  await look('refused');
  await press('Close');
  await button('Submit').dblclick();
  await title('We have your documents').waitFor();
  // Two requests: the one that was refused, and one for the double click. A third would mean that
  // the second click had sent the documents again.
  expect(sent(update)).toBe(2);
  await lookAtBothSizes('sent');
  await press('Done');
  await takeWay('Professional investor');
  await title('We are looking at your documents').waitFor();
  await look('pending');
  await press('Done');

  // The documents wait until this runs the bank's pending work. The first review ends in a
  // rejection, and he has to declare and hand in documents once more.
  review();
  await takeWay('Professional investor');
  await read(/^We could not accept your last documents/);
  await look('rejected');
  await declare();
  await addDocument('statement of investments.pdf', 300);
  // The answer gets lost, not the documents. The page after the dialog already says that the bank
  // is looking at them, so he need not send them again.
  bank.trouble(update, 'lost');
  await press('Submit');
  await read(/what has reached us stands there/);
  await tap(dialog().last().getByRole('button').last());
  await title('We are looking at your documents').waitFor();
  await press('Done');

  // This time the review approves him, which the second half of the test needs: only a
  // professional investor can give the status back.
  review();
  await takeWay('Professional investor');
  await title('You are a professional investor').waitFor();
  await lookAtBothSizes('professional');
  await press('Become an ordinary investor');
  await look('giving it up');
  bank.trouble(update, 'refusal');
  await press('Yes, become one');
  await title('Your status has not changed').waitFor();
  await press('Close');
  // The refusal must leave the books as they were. Only the second attempt, without a trouble,
  // turns APPROVED into ORDINARY.
  expect(professional.status).toBe('APPROVED');
  await press('Become an ordinary investor');
  await press('Yes, become one');
  await title('You are an ordinary investor again').waitFor();
  await look('ordinary again');
  expect(professional.status).toBe('ORDINARY');
  await press('Done');
  expect(unexpected(/REFUSED|no answer|irpknepi/)).toEqual([]);
});

it('leads whoever owns too little to his risk profile', async () => {
  await start({ market: 'AE', customer: 'demo' });
  await open('?link=LUMORA_PROFESSIONALINVESTOR');
  await title("You can't become a professional investor yet").waitFor();
  await lookAtBothSizes('unable');
  await tapRow('Update my risk profile');
  await title('Your risk profile').waitFor();
  const [own] = bank.customer().books.relationships;
  const known = investorAnswersOf(bank.customer(), own, 1)!;
  // While he is at his risk profile, his net worth becomes ten times what it was, and his other
  // answers stay. Going back must then open the declaration, which shows that the app asks the
  // bank again and doesn't repeat its earlier verdict.
  rate(own, { ...known, netWorth: known.netWorth.times(10) });
  await page.goBack();
  await title('Professional investor').waitFor();
  expect(unexpected()).toEqual([]);
});
