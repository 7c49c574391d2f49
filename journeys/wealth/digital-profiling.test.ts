/** A digital-wealth customer sees his investment profiles, and renews them. */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { challengesMet, knowledgeOf } from '#stand-ins/bank/books/knowledge';
import { investorAnswersOf } from '#stand-ins/bank/books/suitability';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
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
 * The patterns given to this are anchored at the start, so a radio button may carry more words
 * after its title.
 */
const choice = (name: RegExp) => page.getByRole('radio', { name });
/**
 * A currency on the sheet that is open. The name must match exactly, so that a longer one
 * containing the same letters isn't taken.
 */
const bubble = (name: string) => dialog().getByRole('button', { name, exact: true });
/**
 * Gives a promise of the text "true" or "false", not of a boolean, so callers await it and compare
 * with strings.
 */
const isOn = (name: string) => bubble(name).getAttribute('aria-pressed');

/**
 * Ends only when the profiles are on the screen, so callers may press at once. The one-time code
 * stands between the menu and the screen and has to be given every time.
 */
async function openProfiles() {
  await open();
  await takeWay('Investment profile');
  await giveCodeByMessage();
  await title('Your investment profile').waitFor();
}

// Renews his own profile through a failed check, a refusal and a double click, then a second time
// up to the day's limit. The parts build on one another: the counts of sent requests run on
// through the whole test.
it('renews the profile of one of his relationships', async () => {
  await start({ customer: 'demo-wealth' });
  const customer = bank.customer('demo-wealth');
  // These are the objects in the books themselves, so what the bank changes later can be read from
  // them without fetching them again.
  const [own, joint] = customer.books.relationships;
  await openProfiles();
  await read('Growing');
  await lookAtBothSizes('profiles');
  await press('Update the risk profile: Yours alone');
  await title('Check and confirm').waitFor();
  await lookAtBothSizes('review');
  await press('What you should know');
  await read(/completely and truthfully/);
  await press('Close');

  await tapRow(/^Savings and investments/);
  // Zero is the edge: the amount must be above it, so the step stays open with its message.
  await fill({ 'Savings and investments': '0' });
  await press('Done');
  await read('Please enter an amount above zero.');
  // Typed with a point, it is shown further down as 2.500,50, in the way this market writes
  // amounts.
  await fill({ 'Savings and investments': '2500.50' });
  await tapRow(/^Currencies that you invest in/);
  await tap(bubble('EUR'));
  await lookAtBothSizes('currencies');
  expect([await isOn('EUR'), await isOn('JPY')]).toEqual(['true', 'false']);
  // Both places are measured before the mouse goes down, as the bubbles may move during the drag.
  // The 30 added below puts the pointer inside a bubble instead of on its corner.
  const [from, to] = [await bubble('JPY').boundingBox(), await bubble('HKD').boundingBox()];
  await page.mouse.move(from!.x + 30, from!.y + 30);
  await page.mouse.down();
  // Goes in five steps, so the page gets several moves as from a real hand and not a single jump.
  await page.mouse.move(to!.x + 30, to!.y + 30, { steps: 5 });
  await page.mouse.up();
  await lookAtBothSizes('currencies, dragged');
  // A drag must move the bubble without choosing it: letting go is no tap, neither for the dragged
  // one nor for the one beneath.
  expect([await isOn('JPY'), await isOn('HKD')]).toEqual(['false', 'false']);
  // Turns the currency on from the keyboard, which has to work as a tap does. The saved answers
  // below contain it.
  await bubble('JPY').press('Enter');
  // Searched for in the sheet alone, since the step behind has a "Done" of its own that is pressed
  // next.
  await tap(dialog().getByRole('button', { name: 'Done' }));
  await lookAtBothSizes('money');
  // The first "Done" finds no connection and keeps what he entered. The second sends the same
  // answers and gets as far as the advice.
  bank.trouble('krqRiskProfile/riskProfilePreprocess', 'unheard');
  await press('Done');
  await read(/Check your connection/);
  await press('Done');
  await read(/^You have little set aside/);
  await press('Go on');
  await row(/^Savings and investments.*2.500,50/).waitFor();
  await tapRow(/^Which of these investors/);
  await choice(/^Careful/).check();
  await lookAtBothSizes('question');
  await press('Done');
  await tapRow(/^When will you need/);
  await choice(/^Within a year/).check();
  await press('Done');
  await row(/^When will you need.*Within a year/).waitFor();
  // After the sheet has closed, the focus must be on the row that was changed, so that someone
  // using a keyboard goes on from there.
  expect(await page.evaluate(() => document.activeElement?.textContent)).toMatch(/Within a year/);

  bank.trouble('krqRiskProfile/riskProfileConfirm', new Refusal('NOT_UPDATED', ''));
  await press('Confirm');
  await read("Your profile wasn't updated. The old one still holds.");
  // Two quick clicks must count as one confirmation.
  await button('Confirm').dblclick();
  await title('Your risk profile is updated').waitFor();
  // One that was refused and one from the double click make two. A third would mean that both
  // clicks were sent.
  expect(sent('krqRiskProfile/riskProfileConfirm')).toBe(2);
  expect(own.riskProfile).toEqual({ rating: 3, expiresOn: addMonths(today(), 12) });
  // Only the relationship that he chose is renewed, and the joint one keeps its date.
  expect(joint?.riskProfile?.expiresOn).not.toBe(addMonths(today(), 12));
  // EUR was tapped and JPY set by Enter. USD was never touched here, so it comes from the earlier
  // answers and has to be kept.
  expect(investorAnswersOf(customer, own, 1)?.currencies).toEqual(['EUR', 'JPY', 'USD']);
  await press('Show my answers');
  await lookAtBothSizes('renewed');
  await press('Done');
  await heading('Have your needs changed, too?').waitFor();
  await lookAtBothSizes('needs');
  await press('Update them now');
  await title('Your situation').waitFor();
  await press('Back');
  await read('Balanced');

  // Twice a day is all that he may renew it, and of that he is told before.
  Object.assign(customer, { bornOn: '1955-04-12' });
  // Stops at the warning, with nothing sent yet. It starts from the list of profiles, so whoever
  // calls it must be back there first.
  const confirmAgain = async () => {
    await press('Update the risk profile: Yours alone');
    await press('Confirm');
    await heading('Before you proceed').waitFor();
  };
  await confirmAgain();
  await lookAtBothSizes('the last time today');
  await press('Proceed');
  await heading('Please consider your age').waitFor();
  await press('Not now');
  // Declining at the question about his age sends nothing, so the count is still two.
  expect(sent('krqRiskProfile/riskProfileConfirm')).toBe(2);
  await press('Back');
  await confirmAgain();
  await press('Proceed');
  // The bank does the work, but its answer never arrives. That the limit is reached afterwards
  // shows that this renewal was counted.
  bank.trouble('krqRiskProfile/riskProfileConfirm', 'lost');
  await press('I understand, go on');
  await read(/to see whether it has been updated/);
  await answer();
  await title('Your investment profile').waitFor();
  await press('Update the risk profile: Yours alone');
  await read(/as often as you can in a day/);
  await lookAtBothSizes('too often');
  // Leaves out the failures made above: the refusals, the day's limit, the unheard check and the
  // answer that was lost.
  expect(unexpected(/REFUSED|DAILY_LIMIT|riskProfile(Preprocess|Confirm)|no answer/)).toEqual([]);
});

// Nothing of a half-finished questionnaire may survive, neither after leaving it nor after a
// reload. So the whole road is walked three times, and only the third is confirmed.
it('answers for the first time, leaves, and finds the road at its start after a reload', async () => {
  await start({ customer: 'demo-wealth' });
  const [own] = bank.customer('demo-wealth').books.relationships;
  Object.assign(own, { riskProfile: undefined });
  await openScreen(`risk-profile-krq/investment-profiling-100-krq?cloakedRelNo=${own.id}&moduleName=IRP`);
  await giveCodeByMessage();
  await read('No risk profile yet');
  // A count doesn't wait, so it's taken only after the text above has shown that the screen is
  // loaded.
  expect(await heading('Held together').count()).toBe(0);
  expect(await heading('Products you know').count()).toBe(0);
  await lookAtBothSizes('none yet');
  // Goes from the list of profiles to the final check. Pressing "Continue" with nothing filled in
  // has to bring up the message each time, which proves that no earlier answer was kept.
  const answerAll = async () => {
    await press('Begin the risk profile: Yours alone');
    await press('Continue');
    await read('Please choose what you do.');
    await lookAtBothSizes('missing answers');
    await fill({ 'Savings and investments': '900000' });
    await field('What you do').selectOption({ label: 'Employed' });
    await tapRow(/^Currencies that you invest in/);
    await tap(bubble('USD'));
    await answer('Done');
    await press('Continue');
    const answers = [/^Make as much/, /^Less/, /^less than half/, /^Bold/, /^Strongly/, /^In more/];
    // The money step is the first question, so place 0 is question 2, and place 5, the last
    // answer, is question 7 of 7.
    for (const [place, one] of answers.entries()) {
      await title(`Question ${place + 2} of 7`).waitFor();
      await choice(one).check();
      await press('Continue');
    }
    await title('Check and confirm').waitFor();
  };
  await answerAll();
  await press('Back');
  await heading('Are you sure?').waitFor();
  await lookAtBothSizes('are you sure');
  await press('Leave');
  await read('No risk profile yet');
  await answerAll();
  await page.reload();
  // The reload has ended the step-up, too, so a new code is needed before he can begin.
  await giveCodeByMessage();
  await answerAll();
  await press('Confirm');
  await title('Your risk profile is ready').waitFor();
  expect(own.riskProfile?.rating).toBe(6);
  await press('Done');
  await press('Later');
  await read('Very bold');

  // Elsewhere he has told of debts, too, and nothing is left.
  Object.assign(investorAnswersOf(bank.customer('demo-wealth'), own, 1)!, { netWorth: new Big(0) });
  // The button says "Update" now, as a profile exists. With nothing left in his net worth he is
  // led to a talk about money instead of the final check.
  await press('Update the risk profile: Yours alone');
  await title("Let's talk about money").waitFor();
  const other = 'risk-profile-krq/investment-profiling-100-krq?cloakedRelNo=other&moduleName=IRP';
  // Changing the hash moves within the running app, without a reload, so no new code is asked for.
  // The id in it belongs to none of his relationships.
  await page.evaluate((to) => (location.hash = `/${to}`), other);
  await read(/^We make no risk profile here/);
  expect(complaints).toEqual([]);
});

it('follows a link while the step-up waits, and leaves with it where there is none', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  // Leaves him in front of the code without giving it, which is the moment at which a link is
  // followed.
  const wait = async () => {
    await takeWay('Investment profile');
    await heading('Enter your one-time code').waitFor();
  };
  // Each key stands with the title that must follow. The last one needs the step-up itself, so he
  // ends at the code again, and the loop leaves that open for the step after it.
  const links = [
    ['SETTINGS', 'Settings'],
    ['LUMORA_INVESTMENTS', 'Your investments'],
    ['DUDIVEZO', 'DudiVezo'],
    ['KRQINVESTMENTPROFILE', 'Enter your one-time code'],
  ] as const;
  for (const [key, words] of links) {
    await wait();
    // With void the call returns nothing, so the test doesn't wait for a promise that may stay
    // open as long as the code is asked for.
    await page.evaluate(`void openDeeplink('${key}')`);
    await title(words).waitFor();
    // Whoever is led back would be so by now.
    await page.waitForTimeout(500);
    // The same title a second time: it must not only have come but also have stayed, after the
    // step-up was given up.
    await title(words).waitFor();
  }
  await press('Close');
  // Closing the code must not let him in. This is fulfilled as well if the title isn't there at
  // all.
  await title('Your investment profile').waitFor({ state: 'hidden' });
  expect(complaints).toEqual([]);
});

it('says which products he knows, and goes back to the platform that has sent him', async () => {
  await start({ customer: 'demo-wealth' });
  const customer = bank.customer('demo-wealth');
  // Empties every relationship, so that none of them can supply knowledge to the screen.
  for (const one of customer.books.relationships) one.knowledge = [];
  await openProfiles();
  await read(/haven't told us yet/);
  await press('Update the products that you know');
  await title('Which products do you know?').waitFor();
  const tell = async (product: RegExp) => {
    await tapRow(product);
    await field('How do you know them?').selectOption({ label: 'I have worked with them' });
    await press('Apply');
  };
  await tell(/^Structured notes/);
  // One product isn't enough to go on. The button comes only after the second has been told.
  expect(await button('Continue').count()).toBe(0);
  await tell(/^Bonds/);
  await lookAtBothSizes('products');
  await press('Continue');
  await read('We have saved your answers.');
  await press('Done');
  await title('Your investment profile').waitFor();
  await read('Bonds');
  expect(knowledgeOf(customer, 'bond')?.source).toBe('WORK');

  // Here the platform has sent him, and the link carries the id that must be reported back when
  // he's done.
  await openScreen('risk-profile-krq/product-knowledge-krq?flow=KNE&UniqueID=&contextId=C-31&relayState=s-');
  // His answers are saved, and only the report to the platform is refused.
  bank.trouble('kne/actionChallengeCompleted', new Refusal('BUSY', ''));
  await press('Update');
  await read(/couldn't lead you back/);
  await press('Go on with your investment');
  await read(/the app for investments/);
  expect([...challengesMet(customer)]).toEqual(['C-31']);
  // One from the first half and one from here. The second attempt to go back therefore repeats the
  // report alone and doesn't save his answers again.
  expect(sent('kne/knowledgeAndExperienceUpdate')).toBe(2);
  expect(unexpected(/BUSY/)).toEqual([]);
});
