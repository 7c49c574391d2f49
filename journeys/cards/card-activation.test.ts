/** New cards in the legacy pages: for visitors, who get to their user id, and for customers, who also use them abroad. */
import { expect, it } from 'vitest';
import { addDays, showDay, today } from '#base/days';
import type { UserId } from '#stand-ins/bank/books/people';
import {
  answerFirst,
  bank,
  button,
  changeRules,
  chooseInLegacyMenu,
  complaints,
  dialog,
  field,
  fill,
  giveCodeInLegacyPage,
  heading,
  look,
  lookAtBothSizes,
  open,
  openLegacyHome,
  page,
  press,
  read,
  start,
  tapRow,
  title,
  turnTo,
  wholeDocument,
} from '../support/journey';

/**
 * Asks the bank's books anew on each call, so an expectation that stands after a step in the page
 * sees the state of that moment and not an earlier one.
 */
const cardsOf = (userId: UserId) => bank.customer(userId).books.accounts('card');
/**
 * Takes the first inactive card in the order of the books. Once that card is active it no longer
 * matches, so whoever needs its number or the card itself later has to fetch it before the
 * activation. Throwing here stops a test with a clear message instead of typing an undefined
 * number into the page.
 */
const newCardOf = (userId: UserId) => {
  const card = cardsOf(userId).find(({ status }) => status === 'inactive');
  if (!card) throw new Error('There is no new card');
  return card;
};

/**
 * Has to run before proveCard, whose first step presses a button on the sign-on page. The rule is
 * changed after the start and before the page is opened, and its value is the string 'false', not
 * a boolean.
 */
async function openSignOnPage(): Promise<void> {
  await start();
  await changeRules({ isTouchIDEligible: 'false' });
  await open('QVRWEB/ktcoreindex?locale=en#signon');
}

/** From the sign-on page to the card, by all that the bank asks of a visitor. */
async function proveCard(userId: UserId): Promise<void> {
  await press('Activate Card');
  await fill({ 'Card number': newCardOf(userId).number });
  await look('card number');
  await press('Continue');
  const { name } = bank.customer(userId);
  // The first try is wrong in one word only: 'haven' must be turned down, while the same name and
  // code with 'harbour' get through below.
  await fill({ 'Name on the card': name, 'Security code': '123', 'Security word': 'haven' });
  await press('Continue');
  await read("These details don't match our records.");
  // A refusal empties the security code, so the second fill has to give it again.
  expect(await field('Security code').inputValue()).toBe('');
  // His name is still there.
  await fill({ 'Security code': '123', 'Security word': 'harbour' });
  await look('details');
  await press('Continue');
  await proveDate();
}

/**
 * Shared by visitors and customers, and begins where the page asks for the date. It ends on the
 * press of Continue without waiting for what comes next, because that differs: a list of cards for
 * one caller, the review for another. Each caller waits for its own page.
 */
async function proveDate(): Promise<void> {
  await fill({ 'Expiry date (MM/YY)': '08/2029' });
  await look('expiry date');
  await press('Continue');
  // The two PINs differ in the last digit, 7391 against 7390, so Continue must stay disabled. The
  // field is left before the check, so that whatever the page does on leaving it has been set off.
  await fill({ 'New PIN': '7391', 'New PIN again': '7390' });
  await field('New PIN again').blur();
  expect(await button('Continue').isDisabled()).toBe(true);
  await look('pin');
  // Correcting the repetition alone is enough: both fields now hold 7391 and Continue can be
  // pressed.
  await fill({ 'New PIN again': '7391' });
  await press('Continue');
}

it('leads a visitor from his new card to his user id', async () => {
  await openSignOnPage();
  // Kept now, while the card is still inactive, for the search through the document further down.
  const { number } = newCardOf('demo-cards');
  await proveCard('demo-cards');
  await title('Your cards').waitFor();
  await look('cards of a visitor');
  // Two quick clicks must still lead to the one review page.
  await page.getByRole('button', { name: 'Travel Card' }).dblclick();
  await title('Activate your card').waitFor();
  await look('review');
  // By the time of the review, neither the card number nor the PIN, the security word or the
  // surname may be left anywhere in the document. A single hit of the four alternatives fails the
  // test.
  expect(await wholeDocument()).not.toMatch(new RegExp(`${number}|7391|harbour|Marlow`));
  await press('Activate');
  await giveCodeInLegacyPage();
  await read('Your Travel Card');
  await look('active');
  // One matching pair is enough, so the other cards of this customer may have any status. The PIN
  // is the one typed in proveDate, which shows that it reached the bank together with the
  // activation.
  expect(cardsOf('demo-cards').map(({ status, pin }) => [status, pin])).toContainEqual(['active', '7391']);

  await press('See your user ID');
  await look('user id');
  await press('Sign on');
  // Only the password is filled in, so this sign-on relies on the user ID being there already.
  await fill({ Password: 'Quenlo2026' });
  await press('Sign On');
  await read('Hello, Casey Marlow');
  expect(complaints).toEqual([]);
});

it('activates cards that came together, and makes their holder a customer', async () => {
  await openSignOnPage();
  await proveCard('demo-new');
  // One row is tapped and the checkbox then widens the choice to the cards that came with it. A
  // single Activate and a single code have to serve for both.
  await tapRow('Oakline Card');
  await page.getByLabel('All of them').check();
  await look('cards together');
  await press('Continue');
  await press('Activate');
  await giveCodeInLegacyPage();
  await press('Create a user ID');
  await title('Your sign-on').waitFor();
  // Back from the sign-on form must return to the page of the active cards, from which the form is
  // opened a second time below.
  await press('Back');
  await read('Your Oakline Card for Two');
  await look('active, for a newcomer');
  // Compares the whole list: exactly two cards, both active. A third card, or one left inactive,
  // would fail here.
  expect(cardsOf('demo-new').map(({ status }) => status)).toEqual(['active', 'active']);

  await press('Create a user ID');
  await fill({
    'E-mail address': 'riley@example.com',
    'E-mail address again': 'riley@example.com',
    Password: 'Harbour2026',
    'Password again': 'Harbour2026',
  });
  await press('Continue');
  // In each pair the first press opens a slot and the second picks from what it offers, so the two
  // can't change places.
  for (const [slot, question] of [
    ['Choose question 1', 'What was the name of your first school?'],
    ['Choose question 2', 'What was your first pet called?'],
    ['Choose a hint for your security word', 'A place by the sea'],
  ] as const) {
    await press(slot);
    await press(question);
  }
  // Playwright's all() takes the fields that are there at this moment and doesn't wait for more.
  // The questions must have been chosen before, or the loop could pass over answers that are still
  // missing.
  for (const box of await field('Your answer').all()) await box.fill('Hillside');
  await fill({ 'Your security word': 'harbour' });
  await press('Continue');
  await page.getByLabel('I accept the terms and conditions').check();
  await press('Register');
  await press('Sign on');
  await fill({ Password: 'Harbour2026' });
  await press('Sign On');
  await read('Hello, Riley Thorne');
  expect(complaints).toEqual([]);
});

it('lets a customer use his card abroad on the days that he chooses', async () => {
  await start({ customer: 'demo-services' });
  await openLegacyHome();
  await chooseInLegacyMenu('Activate a card, use it abroad');
  await title('Activate a card').waitFor();
  await look('details of a customer');
  await press('Use a card abroad');
  await title('Your cards').waitFor();
  await look('cards');
  // This card hasn't been activated, so the page has to explain itself instead of offering days.
  await tapRow('Travel Card');
  await read('Only an active card can be used abroad.');
  await look('status');
  await press('Back to your cards');

  // Counted from today, so that the periods lie ahead on whatever day the test runs: day(1) is
  // tomorrow.
  const day = (inDays: number) => addDays(today(), inDays);
  // Picks a day in the calendar that a field opens, and turns at most one month ahead. That is
  // enough for the days used here, none more than eight days away: on 28 March, day(8) is 5 April,
  // one press of 'Next month' further. A later day would need a loop.
  async function choose(label: string, chosen: string): Promise<void> {
    await field(label).click();
    // Without exact, Playwright also accepts a part of a name, and '1 May 2030' would be found in
    // '11 May 2030' and '21 May 2030' as well.
    const name = { name: showDay(chosen, 'D MMMM YYYY'), exact: true };
    if (!(await dialog().getByRole('button', name).isVisible())) await press('Next month');
    await dialog().getByRole('button', name).click();
  }
  // Leads from chosen days through the review and the code to the page that confirms them. The
  // books are compared only after this has returned.
  async function confirm(): Promise<void> {
    await press('Continue');
    await title('Check the days').waitFor();
    await look('review of the days');
    await press('Confirm');
    await giveCodeInLegacyPage();
    await read(/pays out cash abroad from/);
  }
  // A function, so that each expectation reads the books again. It gives undefined when the card
  // has no days abroad, which is what the end of the test looks for.
  const stay = () => cardsOf('demo-services').find(({ name }) => name === 'Platinum Card')?.abroad;
  const platinum = page.getByRole('button', { name: 'Platinum Card' });
  await platinum.click();
  await choose('First day abroad', day(1));
  await choose('Last day abroad', day(4));
  await look('days abroad');
  await confirm();
  await look('on abroad');
  expect(stay()).toEqual({ from: day(1), to: day(4) });

  await press('Done');
  await platinum.click();
  // The last day would now come before the first.
  await choose('First day abroad', day(6));
  // The new first day, day(6), lies past the saved last day, day(4). That field must be emptied
  // rather than moved along, and without a last day there is nothing to continue with.
  expect([await field('Last day abroad').inputValue(), await button('Continue').isDisabled()]).toEqual([
    '',
    true,
  ]);
  await choose('Last day abroad', day(8));
  await confirm();
  expect(stay()).toEqual({ from: day(6), to: day(8) });

  await press('Done');
  // The bank may say how the days are dropped, and neither which they are nor whose.
  await page.route(/cardActivation\.action/, async (route) => {
    // The request still goes to the bank, and only the names in its reply are changed: "from":
    // arrives as "_from":. The route stays in place for the rest of the test, so the replies to
    // switching off are changed, too, and the page must name the card from what it knew before.
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replace(/"(card|from|to)":/g, '"_$1":') });
  });
  await platinum.click();
  await read(/^Your Platinum Card.* can pay out/);
  await press('Switch off now');
  await read(/^Your Platinum Card.* no longer pays out cash abroad/);
  expect(stay()).toBeUndefined();
  await press('Done');
  await press('Back');
  await title('Activate a card').waitFor();
  expect(complaints).toEqual([]);
});

it('activates several cards that a customer finds among his own, and offers one to the wallet', async () => {
  await start({ customer: 'demo-services' });
  const { books } = bank.customer('demo-services');
  const [account] = books.accounts('current');
  const travelCard = newCardOf('demo-services');
  // Without a current account this would be undefined, and the comparison of the two statuses
  // below would then fail instead of passing over the missing card.
  const card = account && books.issueDebitCard({ account });
  const box = (name: string | RegExp) => page.getByRole('checkbox', { name });
  await openLegacyHome();
  await chooseInLegacyMenu('Activate a card, use it abroad');
  await press('Use a card abroad');
  await turnTo('Activation');
  expect(await button('Continue').isDisabled()).toBe(true);
  await box('Travel Card').check();
  await box(/^Debit Card/).check();
  await lookAtBothSizes('cards to activate');
  await press('Continue');
  // One date and one PIN are asked for both cards, so the page has to say on which of them the
  // date is to be found.
  await read(/^You will find the date on your Travel Card/);
  await proveDate();
  await title('Activate your card').waitFor();
  await look('review of several cards');
  // After Back, a single Continue must be enough to reach the review again, with nothing to prove
  // a second time.
  await press('Back');
  await press('Continue');
  await press('Activate');
  await field('Enter One-Time Password').waitFor();
  // Giving up the code, and confirming that, must leave the review usable: the next Activate asks
  // for a code once more.
  await press('Cancel');
  await press('Yes');
  await press('Activate');
  await field('Enter One-Time Password').waitFor();
  // It doesn't repeat which cards they are.
  bank.trouble('crda', 'bare');
  await giveCodeInLegacyPage();
  await press('What the wallet learns about you');
  await look('terms of the wallet');
  await dialog().getByRole('button').first().click();
  await look('active, for a customer');
  // Both were fetched before the activation and their status is read only now, so this relies on
  // the books changing these same objects.
  expect([travelCard, card].map((one) => one?.status)).toEqual(['active', 'active']);
  await press("Add to your phone's wallet");
  await title("Your phone's wallet").waitFor();
  await look('the wallet');
  await press('Add later');
  await read('Welcome back,');
  expect(complaints).toEqual([]);
});

it("takes the bank's yes for a card that is tapped, whatever else it leaves out", async () => {
  await start({ customer: 'demo-services' });
  await openLegacyHome();
  // Set after the home page has opened, and set again before each of the next two steps that are
  // to get a bare reply, so that none depends on how long one setting lasts.
  bank.trouble('crda', 'bare');
  await chooseInLegacyMenu('Activate a card, use it abroad');
  await field('Name on the card').waitFor();
  await look('details that are always asked for');
  bank.trouble('crda', 'bare');
  await press('Use a card abroad');
  await turnTo('Activation');
  bank.trouble('crda', 'bare');
  await tapRow('Travel Card');
  // The tap leads straight to the active card, with no date, PIN or code in between.
  await read(/^Your Travel Card.* is active/);
});

it('calls no card active while the bank wants to know more, whether its reply brings a new key or not', async () => {
  await start({ customer: 'demo-services' });
  await openLegacyHome();
  await chooseInLegacyMenu('Activate a card, use it abroad');
  await press('Use a card abroad');
  await turnTo('Activation');
  await answerFirst(/ktro_crda_crdaExpDateActivation/, async (route) => {
    const response = await route.fetch();
    // Takes fek out of the reply and hands on the rest as it came. The page must still understand
    // that the bank asks for the expiry date.
    const { fek, ...reply } = (await response.json()) as Record<string, unknown>;
    await route.fulfill({ response, json: reply });
  });
  await tapRow('Travel Card');
  await title('Expiry date').waitFor();
});

it("doesn't say that a card is active when no answer came", async () => {
  await start({ customer: 'demo-services' });
  await openLegacyHome();
  await chooseInLegacyMenu('Activate a card, use it abroad');
  await fill({ 'Card number': newCardOf('demo-services').number, 'Security code': '123' });
  await press('Continue');
  await proveDate();
  await tapRow('Travel Card');
  await press('Activate');
  // Typed here by hand, so that the loss can be set between filling in the code and the press that
  // sends it.
  await fill({ 'Enter One-Time Password': '246810' });
  bank.trouble('crda', 'lost');
  await press('Continue');
  await read("We don't know whether this went through");
  await press('Ok');
  await heading('Your accounts').waitFor();
  // The bank did activate the card and only its answer got lost. Both a success and a failure on
  // the page would have been a guess.
  expect(cardsOf('demo-services').map(({ status }) => status)).not.toContain('inactive');
});

it('calls no card active either where the bank has a question after the last look', async () => {
  await start({ customer: 'demo-services' });
  await openLegacyHome();
  await chooseInLegacyMenu('Activate a card, use it abroad');
  await press('Use a card abroad');
  await turnTo('Activation');
  // Answers in place of the bank with nothing but a success and the name of the next step. Since
  // the status is 'success' both times, the page may not take that alone for an active card:
  // 'crdaVerify' must open the review, and 'crdaPin' must lead from there to the PIN.
  const leadTo = (transID: string) =>
    answerFirst(/cardActivation\.action/, (route) =>
      route.fulfill({ json: { status: 'success', errorCode: '0000', transID } }),
    );
  await leadTo('crdaVerify');
  await tapRow('Travel Card');
  await button('Activate').waitFor();
  await leadTo('crdaPin');
  await press('Activate');
  await field('New PIN').waitFor();
});
