/** Customers tell the companies whose shares and bonds they hold what they want, and change their minds. */
import { afterEach, expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  choose,
  complaints,
  field,
  fill,
  giveCodeByMessage,
  leaveOut,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
} from '../support/journey';

// A test passes only if `complaints` is empty when it ends. One that provokes trouble on purpose
// has to empty the array itself before that, which also discards whatever was gathered earlier in
// the same test.
afterEach(() => expect(complaints).toEqual([]));

const howMany = 'How many';

// The steps build on each other: the row 'You have replied' exists only because of the reply sent
// before it, and the change starts from there.
it('keeps a reply, and another in its place', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Corporate actions');
  await choose('Market', 'Hong Kong');
  await read(/There is nothing on this market/);
  await choose('Market', 'United States');
  await tap(row(/Northwind Energy.*New shares/));
  await page.getByLabel('Take new shares').check();
  for (const [entry, problem] of [
    ['11', "You can't reply for that many."],
    ['1,5', 'Please enter a whole number.'],
  ] as const) {
    // Both entries must keep the button off: 11 is one more than the 10 that goes through further
    // down, and 1,5 is no whole number.
    await fill({ [howMany]: entry });
    await field(howMany).blur();
    await read(problem);
    expect(await button('Send your reply').isEnabled()).toBe(false);
  }
  // None is no reply, and no mistake.
  await fill({ [howMany]: '0' });
  // The field is left first, so that a mistake would have had its chance to show. `count()`
  // doesn't wait, and without this step a zero could mean only that nothing had been checked yet.
  await field(howMany).blur();
  expect(await page.locator('.field-validation-error').count()).toBe(0);
  expect(await button('Send your reply').isEnabled()).toBe(false);
  await fill({ [howMany]: '10' });
  await look('a reply to a company');
  await press('Send your reply');
  await read(/We have your reply/);
  await look('what companies ask');
  await tap(row(/You have replied.*New shares/));
  await look('a reply that was given');
  await press('Change your reply');
  await page.getByLabel('Sell the right').check();
  await choose('Paid in', 'USD');
  // Having turned to another option, he can't send until he gives a number for it, though his
  // first reply had one.
  expect(await button('Send your reply').isEnabled()).toBe(false);
  await fill({ [howMany]: '4' });
  // The bank doesn't say for which options it wants a number.
  await leaveOut(/ktro_ebrk_corporateactions/, 'hasQuantity');
  await press('Send your reply');
  await tap(row(/Northwind Energy.*Dividend/));
  await page.getByLabel('Money').check();
  expect(await field(howMany).count()).toBe(1);
  await choose('Paid in', 'HKD');
  // The answer gets lost, not the reply: the page can't tell whether it arrived, yet the row then
  // says that he has replied, with HKD.
  bank.trouble('ebrkCorporateActions', 'lost');
  await press('Send your reply');
  await read(/whether your reply has arrived/);
  await press('Ok');
  // The lost answer is forgiven here and not at the end, so a complaint while the kept reply is
  // read still fails the test.
  complaints.length = 0;
  await tap(row(/You have replied.*Dividend/));
  await read('HKD');
});

const reply = 'corporateActions/replyEntitlement';
const confirm = 'Confirm';
/**
 * Made on each call, so nothing reads `page` while the module loads. The pattern holds only the
 * beginning of the label.
 */
const terms = () => page.getByRole('checkbox', { name: /^I have read what I am asked/ });

it('answers the issuer of a bond for a part of it, and then for all', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Replies to issuers');
  await title('Select corporate action').waitFor();
  await tapRow(/^Bonds/);
  await lookAtBothSizes('shares or bonds');
  // The row works as a switch: the first tap chose it, this one takes the choice back and so turns
  // Next off, and the third chooses it again.
  await tapRow(/^Bonds/);
  expect(await button('Next').isDisabled()).toBe(true);
  await tapRow(/^Bonds/);
  await press('Next');
  await row(/^City Transit.*Vote/).waitFor();
  await lookAtBothSizes('pending');
  await press('What is a corporate action?');
  await lookAtBothSizes('about');
  await press('Close');
  await tapRow(/^City Transit.*Early repayment/);
  await read(/^4\.25% coupon \| Due 15\sJun\s2031 \| USD$/);
  await tapRow(/^You can reply for/);
  await lookAtBothSizes('a figure');
  await press('Close');

  await tapRow(/^What you want/);
  await tapRow('Give back a part');
  // 1,500 is above the 1,000.00 that the message names, so Select stays off. Exactly 1,000 is
  // accepted: the limit itself is allowed.
  await fill({ 'For how much': '1,500' });
  await read(/^Up to USD\s1,000\.00\. In steps of/);
  expect(await button('Select').isDisabled()).toBe(true);
  await lookAtBothSizes('half a lot');
  await fill({ 'For how much': '1,000' });
  await press('Select');
  await tapRow(/^Remarks/);
  await fill({ 'Your remarks': 'Please pay before the year ends.' });
  await lookAtBothSizes('remarks');
  await press('Save');
  // Ticking comes too early here, as the document is unopened, and Confirm stays off. Once it has
  // been opened, Confirm works without another tap on the box.
  await tap(terms());
  await read('Please open the document before you reply.');
  expect(await button(confirm).isDisabled()).toBe(true);
  await lookAtBothSizes('not read yet');
  await tapRow(/^Offer document/);
  await answer('Close');
  await lookAtBothSizes('a reply to an issuer');
  bank.trouble(reply, new Refusal('TOO_MANY', 'You can reply for 5 at most.'));
  await press(confirm);
  await read('You can reply for 5 at most.');
  await lookAtBothSizes('refused');
  await press('Close');
  // Two quick clicks may send one reply only. With the refused one that makes 2 calls; 3 would
  // mean that he replied twice.
  await button(confirm).dblclick();
  await title('We have your reply').waitFor();
  expect(sent(reply)).toBe(2);
  await tap(page.getByText('Show summary'));
  await read('Give back a part');
  await lookAtBothSizes('replied');

  await press('See all corporate actions');
  await tapRow(/^City Transit.*Early repayment/);
  await read('Please pay before the year ends.');
  await tapRow(/^What you want/);
  await tapRow('Give back all of it');
  await press('Select');
  // The document isn't opened again for the second reply; the box is enough this time.
  await tap(terms());
  // The second reply counts although its answer is lost: the list then leads to 'Give back all of
  // it', with the remarks that he didn't enter again.
  bank.trouble(reply, 'lost');
  await press(confirm);
  await read(/it shows the reply that we have/);
  await answer();
  await tapRow(/^City Transit.*Early repayment/);
  await read('Give back all of it');
  await read('Please pay before the year ends.');
  complaints.length = 0;
});

it('sees on legacy pages what he has answered elsewhere', async () => {
  await start({ customer: 'demo' });
  await open();
  await takeWay('Home of investors');
  await press('Shares');
  await press('Answer a company');
  await giveCodeByMessage();
  await title('Select corporate action').waitFor();
  await tapRow(/^Shares/);
  await press('Next');
  await tapRow(/^Northwind Energy.*New shares/);
  await title('Corporate action details').waitFor();
  await lookAtBothSizes('a question to shareholders');
  await tapRow(/^What you want/);
  await tapRow('Sell the right, paid in HKD');
  await fill({ 'For how much': '11' });
  await read('Up to 10');
  await fill({ 'For how much': '4' });
  await press('Select');
  await tap(terms());
  await press(confirm);
  await title('We have your reply').waitFor();
  // Going back from the confirmation leads out of the whole reply to his wealth, not into the form
  // that was just sent.
  await pressPhoneBack();
  await title('Your wealth').waitFor();
  await takeWay('Corporate actions');
  await choose('Market', 'United States');
  await tap(row(/Northwind Energy.*You have replied.*New shares/));
  await read('Sell the right');
  await read('HKD');
});

it('hears of a matter to which he can only reply by telephone', async () => {
  await start({ signedOn: true });
  await open();
  // Set before the page is opened, so that its first answers pass through here too. The quotes in
  // the search text limit the change to the whole name `eventId`; the rest of the real response
  // stays, and the page finds no such field.
  await page.route('**/*.action*', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replaceAll('"eventId"', '"_"') });
  });
  await takeWay('Corporate actions');
  await choose('Market', 'United States');
  await tap(row(/Northwind Energy.*New shares/));
  await read(/Please call us/);
});
