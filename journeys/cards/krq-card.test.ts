/** The card for digital wealth: had at once, or looked at, and not for everybody. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  lookAtBothSizes,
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
  unexpected,
} from '../support/journey';

/**
 * Applying takes two calls, this one first. If it fails, the second is not sent.
 */
const update = 'krq_xsellcreditcard/krq_applicationupdate';
const submit = 'krq_xsellcreditcard/krq_applicationsubmit';

/**
 * Goes from the card's page to its terms and ticks both boxes. Next must stay disabled after the
 * first. The caller presses it, so the page can be looked at before.
 */
async function accept(): Promise<void> {
  await press('Get this card');
  await title('Key facts and terms').waitFor();
  await tap(page.getByRole('checkbox').first());
  expect(await button('Next').isDisabled()).toBe(true);
  await tap(page.getByRole('checkbox').last());
}

it('gives the card in three steps to whoever finds it beside his investments', async () => {
  await start({ signedOn: true, customer: 'demo-wealth' });
  // A function, so that the books are read when asked and include a card added later.
  const cards = () => bank.customer('demo-wealth').books.accounts('card');
  await open();
  await takeWay('Investments');
  await tap(row(/^Horizon Card/));
  await title('Horizon Card').waitFor();
  await lookAtBothSizes('landing');
  await accept();
  await lookAtBothSizes('terms');
  await press('Next');
  await title('Summary and declaration').waitFor();
  await lookAtBothSizes('summary');
  bank.trouble(update, 'refusal');
  await press('Declare and apply');
  await title('This did not work').waitFor();
  await lookAtBothSizes('refused');
  await answer('Close');
  // The refusal was met by the first call, so the summary is still there to be sent again. Two
  // clicks count as one.
  await button('Declare and apply').dblclick();
  await title('Your card is on its way').waitFor();
  await lookAtBothSizes('success');
  // Two updates, one refused and one accepted, but a single submission.
  expect([sent(update), sent(submit)]).toEqual([2, 1]);
  expect(cards().map(({ name, status }) => [name, status])).toContainEqual(['Horizon Card', 'inactive']);
  await press('Done');
  await title('Your investments').waitFor();
  // The way that leads others to the application tells an owner that he has the card already.
  await takeWay('Your card for digital wealth');
  await title('You have this card').waitFor();
  expect(unexpected()).toEqual([]);
});

it('has the application once the customer has agreed, whatever comes after', async () => {
  await start({ signedOn: true, customer: 'demo-wealth', market: 'SG' });
  await open();
  await takeWay('Your card for digital wealth');
  await accept();
  await press('Next');
  // No answer comes to the first call, so the page can't say whether it has worked. After Escape
  // the customer goes through the terms again from the card's page.
  bank.trouble(update, 'unheard');
  await press('Declare and apply');
  await read("We don't know");
  await page.keyboard.press('Escape');
  await accept();
  await press('Next');
  // Now the second call loses its answer, after the first has gone through. The customer is
  // thanked instead of being told of a failure, and his applications show the card.
  bank.trouble(submit, 'lost');
  await press('Declare and apply');
  await title('Thank you').waitFor();
  await lookAtBothSizes('thanks');
  await press('Your applications');
  await read('Done');
  await tapRow(/^Horizon Card/);
  await read('This card has to be activated');
  expect(unexpected(/REFUSED|krq_|no answer/)).toEqual([]);
});

it('shows others how to become clients of digital wealth', async () => {
  await start({ signedOn: true });
  // The link opens the card's page directly, so the page itself has to find out that this customer
  // isn't entitled to it.
  await open('?link=LUMORA_KRQCARD');
  await title('This card is for digital wealth clients').waitFor();
  await lookAtBothSizes('not for this customer');
  await press('Become a digital wealth client');
  await title('Digital wealth').waitFor();
  await lookAtBothSizes('onboarding');
  await press('Open an account for it');
  await read('A phone now opens the application for digital wealth.');
  await press('Back');
  await title('This card is for digital wealth clients').waitFor();
  expect(unexpected()).toEqual([]);
});
