/** Customers insure their health: by a health plan, and by health protection. */
import { afterEach, expect, it } from 'vitest';
import {
  balance,
  bank,
  button,
  fill,
  giveCodeByMessage,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  pressPhoneBack,
  answer,
  read,
  say,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  dialog,
  tap,
  unexpected,
} from '../support/journey';

// Each journey provokes takeOut troubles of its own, so the pattern lets those by; whatever else
// was complained of fails the journey that has just ended.
afterEach(() => expect(unexpected(/REFUSED|takeOut|no answer/)).toEqual([]));

/**
 * Reads the bank's books afresh at each call, so it can be asked again after a further step.
 */
const letters = () => bank.customer().letters.map(({ code }) => code);
/**
 * The entry added last. With nothing scheduled this is undefined, which the match below would not
 * accept.
 */
const planned = () => bank.customer().books.scheduled.at(-1);

it('takes out a health plan that suits the customer', async () => {
  await start({ market: 'RU', signedOn: true });
  await open();
  await takeWay('Health plan');
  await read(/^From RUB.1.900,00 a month/);
  await lookAtBothSizes('landing');
  await tapRow('Benefits and exclusions');
  await lookAtBothSizes('benefits');
  await press('Done');
  await tapRow('Product documents');
  await look('documents');
  await press('Close');
  await tapRow('Your personal quote');
  await lookAtBothSizes('quote');
  await answer('Get started');

  // With no question answered there is no going on; the two answers that follow make the button
  // usable.
  expect(await button('Continue').isDisabled()).toBe(true);
  await say('Have you smoked in the last twelve months?', 'Yes');
  await say('Where do you work?', 'At height, or at sea');
  await lookAtBothSizes('questions');
  await press('Continue');
  await lookAtBothSizes('declaration');
  await press('No, none of it');

  // The answers raise the price by a quarter: 1.900,00 × 1,25 = 2.375,00. The Plus plan chosen
  // further down reads 3.625,00.
  await read(/2.375,00/);
  await lookAtBothSizes('plan');
  await tapRow(/^Plan/);
  await title('Change your plan').waitFor();
  await look('plans');
  await answer(/^Plus/);
  await read(/3.625,00/);
  // Going back leads to the declaration, which has to be answered again. The chosen plan must
  // outlast that, so the price is still 3.625,00 and not 2.375,00.
  await pressPhoneBack();
  await press('No, none of it');
  await read(/3.625,00/);
  await press('Proceed to payment');
  await say('How often do you want to pay?', 'Pay yearly');
  // A year costs eleven months: 3.625,00 × 11 = 39.875,00.
  await read(/39.875,00/);
  expect(await button('Proceed to review').isDisabled()).toBe(true);
  await lookAtBothSizes('payment');
  await tapRow(/^Platinum/);
  await look('card chosen');
  await press('Proceed to review');
  await lookAtBothSizes('review');
  await press('Continue to the terms');
  await lookAtBothSizes('terms');
  // Set before the press, because it meets the next takeOut. The refused customer keeps his
  // choices and goes on from the review, not from the start.
  bank.trouble('healthPlan/takeOut', 'refusal');
  await press('Agree and pay');
  await giveCodeByMessage();
  await read(/^That didn't work/);
  await look('refused');
  await answer('Close');
  await press('Continue to the terms');
  // A double tap must buy once. The count of 2 below is the refused attempt and this one; a second
  // request from the double tap would make it 3.
  await button('Agree and pay').dblclick();
  await giveCodeByMessage();
  await title('You are insured').waitFor();
  await lookAtBothSizes('insured');
  await press('Summary');
  await look('summary');
  expect(sent('healthPlan/takeOut')).toBe(2);
  expect(letters()).toContain('INSURANCE_POLICY');
  expect(planned()).toMatchObject({ description: 'Health plan', isOfService: true });

  await press('Your policies');
  await read('Health plan');
  await look('policies');
  await pressPhoneBack();

  // The same way in as at the beginning, but the customer now holds the cover, so he is told so
  // instead of being asked the questions.
  await press('Get started');
  await read('You have this cover already, and nobody needs it twice.');
  await lookAtBothSizes('once is enough');
});

it('has whoever is not healthy talk to somebody, and insures the others', async () => {
  await start({ market: 'PH', signedOn: true });
  await open('?link=LUMORA_HEALTHPROTECTION');
  await press('Get started');
  await lookAtBothSizes('what lies ahead');
  await press('Continue');
  await say('Have you smoked in the last twelve months?', 'No');
  // A yes to the declaration leads to a call by somebody instead of a price.
  await press('Yes');
  await read(/^With your answer the insurer wants to know more/);
  await press('Preferred time');
  await answer(/15:00–18:00/);
  await lookAtBothSizes('advice');
  await press('Ask for a call');
  await title("We'll call you").waitFor();
  expect(letters()).toContain('INSURANCE_CALL');
  await press('Done');

  await tapRow('Chat with us');
  await fill({ 'Your question': 'Does it pay abroad?' });
  await look('chat');
  await press('Send');
  await title('Your question has reached us').waitFor();
  await press('Done');

  await press('Get started');
  await press('Continue');
  await say('Have you smoked in the last twelve months?', 'No');
  await title('Your health declaration').waitFor();
  // A reload in the middle of the declaration drops the answers: the way begins again at the first
  // button, and the smoking question is put once more.
  await page.reload();
  await press('Get started');
  await press('Continue');
  await say('Have you smoked in the last twelve months?', 'No');
  await press('No, none of it');
  await press('Proceed to payment');
  await press('Pay from an account');
  await tapRow(/^Everyday Account/);
  await look('account chosen');
  await press('Proceed to review');
  await press('Continue to the terms');
  // Has to be read before the purchase, since the check below compares the two balances.
  const before = balance('Everyday Account');
  // The bank carries the order out, but its answer gets lost. The customer is sent to his accounts
  // rather than invited to pay again, and the balance has fallen by 475 exactly once.
  bank.trouble('healthProtection/takeOut', 'lost');
  await press('Agree and pay');
  await giveCodeByMessage();
  await read('Look at your accounts first', dialog().last());
  // Dialogs can lie above one another, so the last one is the one to answer, by its last button.
  await tap(dialog().last().getByRole('button').last());
  await read('Health protection');
  expect(Number(balance('Everyday Account'))).toBe(Number(before) - 475);
  await press('Get started');
  await title("We can't offer you this plan").waitFor();

  // A link that is older than what is on sale.
  await page.evaluate("openDeeplink('LUMORA_HEALTHPLAN', { productCode: 'GONE' })");
  await title('This plan is no longer sold').waitFor();
  await look('no longer sold');
  await press('Discover insurance');
  await title('Insurance').waitFor();
});
