/** An investor says what he knows, and is asked fewer questions when he buys. */
import { afterEach, expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { assessmentOf, challengesMet, learn } from '#stand-ins/bank/books/knowledge';
import {
  bank,
  button,
  choose,
  complaints,
  dialog,
  field,
  fill,
  heading,
  lookAtBothSizes,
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
  type,
  unexpected,
} from '../support/journey';

// This runs after each test here, so a complaint beyond the ones named fails the test in which it
// came up, even where that test doesn't look at complaints itself.
afterEach(() => expect(unexpected(/REFUSED|customerKnowledgeAssessment|no answer/)).toEqual([]));

/**
 * The label has to match as a whole. Otherwise "No" would also find "None" and other labels that
 * contain it. It serves for single and multiple choices alike, as check() leaves a mark that is
 * already set.
 */
const take = (label: string) => page.getByLabel(label, { exact: true }).check();

it('renews the assessment, and changes an answer on the way', async () => {
  await start({ customer: 'demo' });
  await open();
  await takeWay('What you know of investing');
  await read(/Your assessment holds until/);
  await tap(page.getByText('Your answers', { exact: true }));
  await lookAtBothSizes('the assessment');
  await press('Change my answers');
  await title('Before you change them').waitFor();
  await lookAtBothSizes('before the change');
  await press('Continue');
  await title('Check your answers').waitFor();
  await tapRow(/Have you worked with investments/);
  await take('Yes, in accountancy, law or risk control');
  // This answer needs details, and can't be saved until the field below is filled.
  expect(await button('Save').isDisabled()).toBe(true);
  await fill({ 'Where, and as what?': 'Auditor at Fairwater' });
  await lookAtBothSizes('employment');
  bank.trouble('cka/customerKnowledgeAssessmentPreprocess', 'refusal');
  await press('Save');
  await tap(dialog().getByRole('button').last());
  // The bank refused once, and the message is closed. What he chose and typed is still there, so a
  // second press is enough.
  await press('Save');
  await read(/You know enough to buy complex products/);
  await tapRow(/What have you bought or sold/);
  await page.getByLabel('Investment funds').uncheck();
  await press('Save');
  // He takes away the one product that was marked, which turns the answer into "None". The s flag
  // lets the dots run across line breaks within the row.
  await row(/What have you bought or sold\?.*None/s).waitFor();
  // Whoever has bought nothing isn't asked how often he did, so that row has to go with the
  // product.
  expect(await row(/How often have you traded/).count()).toBe(0);
  await lookAtBothSizes('all answers');

  // A degree leads to one more question. Whoever goes back without an answer to it has changed nothing.
  const claimDegree = async () => {
    await tapRow(/What is your highest qualification/);
    await take('University degree or higher');
    await press('Save');
    await heading('Have you studied finance?').waitFor();
  };
  await claimDegree();
  await page.goBack();
  // He left at the follow-up question, so the old qualification is still the one that counts. The
  // same way is then gone again, this time to its end.
  await row(/Secondary school/).waitFor();
  await claimDegree();
  await press('Save');
  await row(/Have you studied finance/).waitFor();
  await take('My answers are true and complete.');
  bank.trouble('cka/customerKnowledgeAssessmentConfirm', 'refusal');
  await press('Confirm');
  await read("Your answers haven't been kept. Please try again later.");
  // The first try was refused. The second is a double click, which must count as one.
  await button('Confirm').dblclick();
  await heading('Thank you, we have your answers').waitFor();
  await lookAtBothSizes('assessed');
  // An object may have more fields than named here, but the list of changes must have exactly one
  // entry. Neither the refused try nor the second click may have added another.
  expect(assessmentOf(bank.customer())).toMatchObject({
    given: { AQ_UNIVERSITYANDABOVE: '', E_ADVICE: 'Auditor at Fairwater', IE_NONE: '' },
    changes: [expect.any(String)],
  });
  // Going back from the thanks leads to the finished assessment, and not into the form that has
  // been sent.
  await page.goBack();
  await read(/Your assessment holds until/);

  const assessment = assessmentOf(bank.customer());
  // The books are changed directly: the assessment ran out yesterday, and a second change is
  // entered for today beside the one made above. After the reload the app reports the expiry, but
  // puts off a new change until tomorrow.
  assessment.expiresOn = addDays(today(), -1);
  assessment.changes.push(today());
  await page.reload();
  await read(/Your assessment expired on/);
  await read(/Please come back tomorrow/);
  expect(await page.getByText(/whenever you have learned more/).count()).toBe(0);
  await lookAtBothSizes('expired');
  // As long as he has to wait, the way into the form is missing altogether, and isn't just locked.
  expect(await button('Change my answers').count()).toBe(0);
});

it('assesses who has never been, asks before he leaves, and says so where no word comes', async () => {
  await start({ customer: 'demo-accounts' });
  await openScreen('cka/declare-cka-600');
  await title('What you know of investing').waitFor();
  await press('Start');
  await take('Secondary school');
  await press('Continue');
  await press('Cancel');
  await read('Your new answers will be lost.');
  await press('Leave');
  await press('Start');
  // Leaving has thrown the answer away, so the new start must not remember it.
  expect(await page.getByLabel('Secondary school').isChecked()).toBe(false);
  await take('Secondary school');
  // Each turn first leaves the open question and then waits for the next heading. The first one
  // leaves the qualification, and after the third the course is open. The two questions in between
  // are passed without a choice, and as he has bought nothing, none about how often comes up.
  for (const question of [
    'Have you worked with investments?',
    'What have you bought or sold?',
    'Have you passed a course on complex products?',
  ]) {
    await press('Continue');
    await heading(question).waitFor();
  }
  await take('No');
  await press('Continue');
  await take('My answers are true and complete.');
  // The bank keeps the answers, but its word about them gets lost. The app can't thank him and
  // sends him to look for himself.
  bank.trouble('cka/customerKnowledgeAssessmentConfirm', 'lost');
  await press('Confirm');
  await read(/see which answers we have/);
  await tap(dialog().getByRole('button').last());
  await read(/Your assessment holds until/);
  // After the loss the app must not send the answers again on its own. One request has to be
  // enough for the assessment read above.
  expect(sent('cka/customerKnowledgeAssessmentConfirm')).toBe(1);
});

it('asks customers of the VZQ business for all their work at once', async () => {
  await start({ market: 'AU', customer: 'demo' });
  await openScreen('cka/declare-cka-130');
  await press('Change my answers');
  await press('Continue');
  await row(/Have you studied finance/).waitFor();
  // In this market no course is asked about, and the question about work speaks of three years.
  expect(await row(/passed a course/).count()).toBe(0);
  await tapRow(/worked with investments for three years/);
  await take('Yes, in accountancy, law or risk control');
  expect(await button('Save').isDisabled()).toBe(true);
  await fill({ 'Where, and as what?': 'Auditor at Fairwater' });
  await lookAtBothSizes('work in the VZQ business');
  await press('Save');
  await read(/You know enough to buy complex products/);
  await take('My answers are true and complete.');
  await press('Confirm');
  await heading('Thank you, we have your answers').waitFor();
  // The place of work must reach the books too, and not just unlock the button.
  expect(assessmentOf(bank.customer()).given).toMatchObject({ E_ADVICE: 'Auditor at Fairwater' });
});

it('tells of a product that he knows, and buys it without a question', async () => {
  await start({ customer: 'demo' });
  const customer = bank.customer();
  // He has told of them in the middle of an order, where nobody asks how often he has traded.
  learn(customer, customer.books.relationships[0], ['etf'], 'TRADING');
  await open();
  await takeWay('Profile and settings');
  await tapRow(/^Investments/);
  await tapRow(/^Products you know/);
  await read('Simple products');
  // What was learned above is a simple product, so there is no heading for complex ones yet. It
  // appears after warrants are added below.
  expect(await page.getByText('Complex products').count()).toBe(0);
  await lookAtBothSizes('products');
  await press('Change');
  await tapRow(/Warrants and options/);
  await field('How do you know them?').selectOption({ label: 'I have bought or sold them' });
  // To have traded is no full answer without a number of transactions.
  expect(await button('Apply').isDisabled()).toBe(true);
  await fill({ 'Transactions so far': '12' });
  await lookAtBothSizes('a product');
  await press('Apply');
  await lookAtBothSizes('what he knows');
  // "Apply" takes the answer over into the list, and it is this second step that brings the word
  // that it is saved.
  await press('Save');
  await read('We have saved your answers.');
  await read('Complex products');
  await lookAtBothSizes('saved');

  await takeWay('Trade in shares');
  await choose('Market', 'Hong Kong');
  await tap(page.getByRole('combobox', { name: 'Share' }));
  await page.getByLabel(/prices here can be late/).check();
  await type({ 'Name or code of a share': '08042' });
  await tap(row(/Call Warrant/));
  await choose('At which price', /market/);
  await fill({ Quantity: '5000' });
  await choose('Pay from', /Everyday/);
  await press('Next');
  // This is the point of the purchase: "Next" leads straight to the check, with no question about
  // warrants in between, because he has answered it in his settings.
  await title('Check your order').waitFor();
  expect(complaints).toEqual([]);
});

it('goes back to the platform that has sent him', async () => {
  await start({ customer: 'demo' });
  await openScreen('kne/kne-100?flow=KNE&contextId=C-2026-07');
  await press('Go on with your investment');
  await read(/the app for investments/);
  // The id from the link has to arrive in the books unchanged. The spread makes a list of them,
  // which can be compared in its order.
  expect([...challengesMet(bank.customer())]).toEqual(['C-2026-07']);
  // The button is gone once it has done its work, so the same request can't be answered twice from
  // here.
  expect(await button('Go on with your investment').count()).toBe(0);
  // The call is passed as text because the function belongs to the page, and the test's own types
  // don't know it. The app stays open meanwhile, so a new id must bring the button back without a
  // fresh start.
  await page.evaluate("openDeeplink('PRODUCTKNOWLEDGE', { flow: 'KNE', contextId: 'C-2026-08' })");
  await press('Go on with your investment');
  // The comparison with the books below doesn't wait for anything. The vanished button is the sign
  // that the second id has been dealt with.
  await button('Go on with your investment').waitFor({ state: 'hidden' });
  expect([...challengesMet(bank.customer())]).toEqual(['C-2026-07', 'C-2026-08']);
});
