/** An investor finds out whether he needs special care. */
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { assessmentFor, vcStatusOf } from '#stand-ins/bank/books/investor-status';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  fill,
  look,
  lookAtBothSizes,
  open,
  openScreen,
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

const update = 'vulnerablecustomer/updateVCAQuestionnaire';
const confirm = 'vulnerablecustomer/confirmVCAResult';

/**
 * Answers and goes no further. The callers press Continue themselves, since some of them set up
 * trouble with the bank in between.
 */
async function answerBoth(schooling: string, following: string): Promise<void> {
  await say('How long did you go to school?', schooling);
  await say('Does anything make it hard for you to follow what we tell you?', following);
}

it('agrees that he needs care, and says what would help him', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Profile and settings');
  await tapRow(/^Investments/);
  await tapRow(/^Special care/);
  await read(/^You need no special care. We'll ask/);
  await lookAtBothSizes('overview');
  await tapRow(/^When you invest/);
  // Neither question has an answer yet. Once both have one, the button can be pressed.
  expect(await button('Continue').isDisabled()).toBe(true);
  await answerBoth('Up to six years', 'My sight or my hearing');
  await lookAtBothSizes('questions');
  bank.trouble(update, 'refusal');
  await press('Continue');
  await title("We couldn't keep your answers").waitFor();
  await look('refused');
  await press('Close');
  // Pressed twice in a row on purpose, to show that an impatient customer does not send his
  // answers twice. They were kept after the refusal, so he need not give them again.
  await button('Continue').dblclick();
  await title('Our result').waitFor();
  // One request was refused, and one came from the double press. A third would mean that both
  // presses went out.
  expect(sent(update)).toBe(2);
  await read("We'd like to take special care of you");
  await say('Do you agree with this result?', 'Yes');
  await press('What would help you?');
  await look('kinds of support');
  await answer('Somebody I trust joins me');
  await read('Somebody I trust joins me');
  await lookAtBothSizes('result');
  await button('Proceed').dblclick();
  await title('Thank you').waitFor();
  await lookAtBothSizes('agreed');
  // The double press on Proceed must confirm the result a single time.
  expect(sent(confirm)).toBe(1);
  // The page has said its thanks, but what counts is in the books: he is marked as agreeing, and
  // the help he picked is kept with his investment assessment.
  expect(vcStatusOf(bank.customer())).toBe('Y');
  expect(assessmentFor(bank.customer(), 'investment')?.support).toBe('COMPANION');
  await press('Done');
  await tapRow(/^Special care/);
  await read(/^We take special care of you. We'll ask/);
  expect(unexpected()).toEqual([]);
});

it('sees it otherwise than the bank, and does not lose a result whose answer is lost', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Special care');
  await tapRow(/^When you invest/);
  await answerBoth('Up to six years', 'The language');
  // The answers reach the bank, but its reply does not come back. The page cannot know how it
  // ended and says so. The overview then shows that the result was kept.
  bank.trouble(update, 'lost');
  await press('Continue');
  await read(/what has reached us stands there/);
  await tap(dialog().last().getByRole('button').last());
  await read(/^We take special care of you. We'll ask/);
  await tapRow(/^When you invest/);
  await answerBoth('Up to six years', 'The language');
  await press('Continue');
  await say('Do you agree with this result?', 'No');
  // Help is offered to those who agree. After a No the button must be gone, whereas the test above
  // needs it after a Yes.
  expect(await button('What would help you?').count()).toBe(0);
  await press('Proceed');
  await read(/^We have noted that you don't agree/);
  expect(vcStatusOf(bank.customer())).toBe('D');
  // Loading the page again throws away what it remembered, so the sentence that follows must come
  // from what the bank has stored.
  await page.reload();
  await read("You don't agree with our result.");
  // The pattern lets through the complaints that the lost reply causes. Whatever else went wrong
  // still fails the test.
  expect(unexpected(/no answer|vulnerablecustomer/)).toEqual([]);
});

it('is asked before he buys a fund, and finds his order again', async () => {
  await start({ market: 'HK', customer: 'demo-wealth' });
  const customer = bank.customer('demo-wealth');
  // An assessment that ran out yesterday is what makes the order stop and ask. If there were none,
  // the date would land on an empty object and change nothing.
  Object.assign(assessmentFor(customer, 'investment') ?? {}, { expiresOn: addDays(today(), -1) });
  const fund = JSON.stringify({ fundCode: 'GLBD', isinCode: '', riskRating: '2' });
  await openScreen(`mutual-fund/mac-200?entryPoint=FundSearch&selectedFund=${encodeURIComponent(fund)}`);
  // The part in brackets rules out a name followed by "and", so the account held by two people is
  // not picked by mistake.
  await page.getByRole('radio', { name: /^Jordan Ashby(?! and)/ }).check();
  await press('Continue');
  await fill({ 'Amount to invest now': '20,000' });
  await press('Continue');
  await read('Do you need special care?');
  await look('before an order');
  await press('Answer two questions');
  await tapRow(/^When you invest/);
  await answerBoth('Longer, or I have studied', 'No');
  bank.trouble(update, 'bare');
  await press('Continue');
  await say('Do you agree with this result?', 'Yes');
  await press('Proceed');
  await title('Thank you').waitFor();
  await press('Done');
  await title('How much do you invest?').waitFor();
  // The way through the questions left the order behind and came back to it. The amount must still
  // stand there as he typed it.
  expect(await field('Amount to invest now').inputValue()).toBe('20,000');
  await press('Continue');
  await title('Check and confirm').waitFor();
  expect(unexpected()).toEqual([]);
});
