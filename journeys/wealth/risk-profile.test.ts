/** An investor finds out how much risk suits him. */
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { challengesMet } from '#stand-ins/bank/books/knowledge';
import { investorAnswersOf, rate } from '#stand-ins/bank/books/suitability';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * The name has to fit exactly, so that a label which merely contains it is not ticked by mistake.
 */
const box = (name: string) => page.getByRole('checkbox', { name, exact: true });
const choice = (name: RegExp) => page.getByRole('radio', { name });

/** From the profile that he has to the first question. */
async function begin() {
  await press('Update my profile');
  // This question comes between the profile and the legal notice, so begin suits a customer who is
  // asked it. The test that starts from an order goes straight to the notice and does without
  // begin.
  await read(/^You updated your risk profile on/);
  await press('Update it');
  await title('Before you begin').waitFor();
}

/**
 * Takes the answers in the order of the questions and ends on the page that sums them up. It needs
 * exactly seven: with fewer, the wait for that page at the end would fail.
 */
async function answerAll(answers: readonly RegExp[]) {
  for (const [place, answer] of answers.entries()) {
    // Places count from 0 and titles from 1, so the first answer belongs to "Question 1 of 7" and
    // the last, at place 6, to "Question 7 of 7".
    await title(`Question ${place + 1} of 7`).waitFor();
    await choice(answer).check();
    // Place 2 is the third question, whose heading takes up the answer as a whole sentence.
    // Callers must therefore give the answer of 70 to 90% there; another one would fail here.
    if (place === 2) await heading('Each month I spend 70 to 90% of what I earn.').waitFor();
    if (place === 3) await lookAtBothSizes('question');
    await press('Continue');
  }
  await title('Check and confirm').waitFor();
}

it('updates the profile of one of his relationships', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  // His own relationship comes first in the books and the joint one second. They are kept to
  // compare what the bank holds with what the screen says.
  const [own, joint] = bank.customer('demo-wealth').books.relationships;
  await open();
  await takeWay('Risk profile');
  await read('Held together');
  await lookAtBothSizes('relationships');
  await tapRow(/Yours alone/);
  await read('Growing');
  await lookAtBothSizes('profile');
  await press('What the ratings mean');
  await read('Very bold', dialog());
  await lookAtBothSizes('ratings');
  await press('Close');
  await begin();
  await lookAtBothSizes('legal notice');
  await press('I understand');

  await title('Your finances').waitFor();
  await tap(box('Something else'));
  await read('Which other income?', dialog());
  // Closing the dialog without a word leaves the box ticked but the income unnamed, which Continue
  // must then object to.
  await press('Close');
  // The dialog has to be gone before the boxes behind it are ticked.
  await dialog().waitFor({ state: 'hidden' });
  // Six currencies, one more than the five allowed. Taking HKD away further down leaves five, and
  // Continue goes through.
  for (const one of ['EUR', 'AUD', 'CNY', 'GBP', 'HKD', 'SGD']) await box(one).check();
  await press('Continue');
  await read('Please tell us which other income you have.');
  await press('Change it');
  await fill({ 'Which other income?': 'Books that I have written' });
  await lookAtBothSizes('other income');
  await press('Done');
  await dialog().waitFor({ state: 'hidden' });
  // The amount is typed with a comma between the thousands, as people write it, and must be
  // understood so.
  await fill({ 'Savings and investments': '84,500.50' });
  await press('Continue');
  await read(/five currencies at most/);
  await lookAtBothSizes('finances');
  await box('HKD').uncheck();
  await press('Continue');
  await answerAll([
    /^Have an income/,
    /^A quarter/,
    /^70 to/,
    /^Balanced/,
    /^A little/,
    /^In one/,
    /^Sell some/,
  ]);

  await read('Balanced');
  await lookAtBothSizes('review');
  await tapRow(/^When will you need/);
  await choice(/^Within a year/).check();
  await press('Done');
  // The row must now show the new answer beside its question, which proves that Done took it over.
  await tapRow(/^When will you need.*Within a year/);
  await choice(/^In one/).check();
  // Left by the browser's own way back instead of Done. The savings emptied next show that a
  // change made this way still counts.
  await page.goBack();
  await tapRow(/^Savings and investments/);
  await fill({ 'Savings and investments': '' });
  await page.goBack();
  await read(/^Please enter what you have in savings/);
  await lookAtBothSizes('an answer is missing');
  // While an answer is missing, the button to confirm is not there at all, and one that completes
  // the finances is offered instead. The message is read first because a count doesn't wait.
  expect(await button('Confirm my profile').count()).toBe(0);
  await press('Complete your finances');
  await fill({ 'Savings and investments': '84,500.50' });
  await press('Done');
  await read('Balanced');
  // The bank refuses after the code has been given, so the screen has to say that the old profile
  // holds, and the books must still show the rating of 4.
  bank.trouble('riskProfile/riskProfileConfirm', new Refusal('NOT_UPDATED', ''));
  await press('Confirm my profile');
  await giveCodeByMessage();
  await read("Your profile wasn't updated. The old one still holds.");
  await lookAtBothSizes('not updated');
  expect(own.riskProfile?.rating).toBe(4);
  // A double click must not send the profile twice. The count of 2 below is the refused attempt
  // and this one; a second sending would make it 3.
  await button('Confirm my profile').dblclick();
  await giveCodeByMessage();
  await title('Your risk profile is updated').waitFor();
  expect(sent('riskProfile/riskProfileConfirm')).toBe(2);
  // The new rating counts for twelve months from today.
  expect(own.riskProfile).toEqual({ rating: 3, expiresOn: addMonths(today(), 12) });
  expect(joint?.riskProfile?.rating).toBe(3);
  await press('Show my answers');
  await read(/Books that I have written/);
  // Once the answers are unfolded, the focus of the keyboard must lie on them, so that whoever
  // can't see the screen gets there too.
  expect(await page.evaluate(() => document.activeElement?.textContent)).toMatch(/Books that I have written/);
  await lookAtBothSizes('updated');
  await press('Done');
  await heading('Have your needs changed, too?').waitFor();
  await lookAtBothSizes('needs');
  await press('Update them now');
  await title('Your situation').waitFor();
  await press('Back');
  await title('Your risk profile').waitFor();
  await read('Balanced');

  // Elsewhere he has updated it once more.
  rate(own, investorAnswersOf(bank.customer('demo-wealth'), own, 1)!);
  await takeWay('Risk profile');
  await tapRow(/Yours alone/);
  // The update made above and the one from elsewhere use up what a day allows. The button to
  // update stays in its place, but is disabled.
  await read(/as often as you can in a day/);
  await lookAtBothSizes('too often');
  expect(await button('Update my profile').isDisabled()).toBe(true);
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('comes from his investments, is warned for his age, and keeps the old profile', async () => {
  await start({ customer: 'demo-wealth' });
  // Object.assign changes the customer in place and hands him back. It is done before the app
  // opens, so that his age is known when he answers.
  const customer = Object.assign(bank.customer('demo-wealth'), { bornOn: '1955-04-12' });
  await open();
  await takeWay('Investments');
  await press('Your risk profile');
  await read('Growing');
  await begin();
  await press('I understand');
  await press('Continue');
  // No answer is chosen in this loop: the ones he gave before are filled in, and Continue accepts
  // them one after the other.
  for (let place = 1; place <= 7; place++) {
    await title(`Question ${place} of 7`).waitFor();
    await press('Continue');
    // The warning about his age belongs to the first question, so the steps below run for that one
    // alone.
    if (place > 1) continue;
    // He invests for growth, and has retired.
    await read(/^Whoever retires soon/);
    await lookAtBothSizes('goal and age');
    // Cancel keeps him at the question. Continue has to warn him again, and it is Proceed that
    // lets him go on.
    await press('Cancel');
    await press('Continue');
    await press('Proceed');
  }
  await title('Check and confirm').waitFor();
  await press('Confirm my profile');
  await heading('Please consider your age').waitFor();
  await lookAtBothSizes('age');
  // He turns back at the second warning, after he has pressed the button to confirm. Nothing may
  // have been sent by then.
  await press('Not now');
  await press('Cancel');
  await title('Your investments').waitFor();
  expect(sent('riskProfile/riskProfileConfirm')).toBe(0);
  // An update would have set the expiry to twelve months from today, so any other date shows that
  // the old profile is still there.
  expect(customer.books.relationships[0].riskProfile?.expiresOn).not.toBe(addMonths(today(), 12));
  expect(complaints).toEqual([]);
});

it('goes back to his order once his profile is renewed', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  const customer = bank.customer('demo-wealth');
  const [own] = customer.books.relationships;
  const answers = investorAnswersOf(customer, own, 1)!;
  // Records his former answers again with one changed: he needs the money within a year. This is
  // what stops the order further down.
  rate(own, { ...answers, choices: { ...answers.choices, HORIZON: 'YEAR' } });
  // Set after rate, so that the order meets these very values, whatever rate has left there.
  own.riskProfile = { rating: 4, expiresOn: addMonths(today(), 3) };
  await open();
  await takeWay('Buy the Balanced World Fund');
  // The title of the joint relationship goes on with "and" after the same name. The lookahead
  // leaves that row out.
  await tapRow(/^Jordan Ashby(?! and)/);
  await press('Continue');
  await fill({ 'Amount to invest now': '1200' });
  await press('Continue');
  await title('You need your money soon').waitFor();
  await tapRow('My risk profile');
  await title('Your risk profile').waitFor();
  await press('Update my profile');
  await press('I understand');
  await press('Continue');
  for (let place = 1; place <= 7; place++) {
    await title(`Question ${place} of 7`).waitFor();
    // Question 6 asks when he needs the money. It is the one that stood in the way of the order,
    // so he changes it and leaves the other six as they are.
    if (place === 6) await choice(/^In one/).check();
    await press('Continue');
  }
  await press('Confirm my profile');
  await giveCodeByMessage();
  await title('Your risk profile is updated').waitFor();
  await press('Done');
  // Done leads back to the order he came from, not on to the question about his needs as in the
  // first test.
  await title('Buy a fund').waitFor();
  await lookAtBothSizes('back at his order');
  expect(complaints).toEqual([]);
});

it('answers for the outside wealth platform, and goes back there', async () => {
  await start({ signedOn: true });
  const [own] = bank.customer().books.relationships;
  Object.assign(own, { riskProfile: undefined });
  // The contextId in the address names the challenge to be met. The same C-17 must turn up in the
  // books of the bank at the end.
  await openScreen('risk-profile/customer-relationship-200?flow=IRP&contextId=C-17&relayState=state-');
  await heading('You have no risk profile yet').waitFor();
  await lookAtBothSizes('none yet');
  await press('Begin');
  await press('I understand');
  await press('Continue');
  // Without a former profile nothing is filled in, so Continue on the untouched page has to ask
  // for the income.
  await read('Please choose where your income comes from.');
  await box('Salary').check();
  await field('What you do').selectOption({ label: 'Employed' });
  // Nothing is left over each month here. 0 must pass as an answer and not be taken for a missing
  // one.
  await fill({ 'Left over each month': '0', 'Savings and investments': '9000' });
  await box('USD').check();
  await press('Continue');
  await answerAll([/^Make as much/, /^Less/, /^70 to/, /^Bold/, /^Strongly/, /^In more/, /^Buy more/]);
  await read(/^You have little set aside/);
  await press('Confirm my profile');
  await giveCodeByMessage();
  await title('Your risk profile is updated').waitFor();
  expect(own.riskProfile?.rating).toBe(6);
  // The profile is already updated when this call is refused. He must be able to send the word
  // again without answering anew.
  bank.trouble('kne/actionChallengeCompleted', new Refusal('BUSY', ''));
  await press('Go on with investing');
  await read(/please try again/);
  await button('Done').waitFor();
  await press('Go on with investing');
  await read(/the app for investments/);
  // The refused attempt leaves no trace, and the second one counts once, for the right context.
  expect([...challengesMet(bank.customer())]).toEqual(['C-17']);
  expect(unexpected(/BUSY/)).toEqual([]);
});

it('asks for his goals last, and for more where the bank misses it', async () => {
  await start({ market: 'TW', signedOn: true });
  await openScreen('risk-profile/customer-relationship-200');
  await begin();
  await press('I understand');
  await press('Continue');
  await read(/^Each month I spend/);
  await press('Continue');
  await choice(/^Daring/).check();
  await lookAtBothSizes('by their places');
  // Starts at the question that is already on the screen, where the answer has just been changed.
  // After the fifth, the goals come on a page of their own instead of a sixth question.
  for (let place = 2; place <= 5; place++) {
    await title(`Question ${place} of 7`).waitFor();
    await press('Continue');
  }
  await title('Your goals').waitFor();
  await lookAtBothSizes('goals');
  await tapRow(/^What do you invest for/);
  await choice(/^Keep what I have/).check();
  await press('Done');
  await read('Keep what I have');
  // The savings are filled in, so the app finds nothing amiss by itself. The bank's refusal has to
  // be turned into the same message that an empty field brings.
  bank.trouble('riskProfile/riskProfilePreprocess', new Refusal('liquidNetWorthCannotBeZeroOrBlank', ''));
  await press('Continue');
  await read(/^Please enter what you have in savings/);
  await press('Complete your finances');
  // Pressed without any change: the finances are sent as they were, and this time the bank takes
  // them.
  await press('Done');
  await button('Confirm my profile').waitFor();
  expect(unexpected(/liquidNetWorth/)).toEqual([]);
});
