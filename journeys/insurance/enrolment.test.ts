/** Customers enrol for a partner's insurance: the bundle, lifestyle cover and home insurance. */
import { expect, it } from 'vitest';
import { policiesOf } from '#stand-ins/bank/books/policies';
import {
  answer,
  balance,
  bank,
  button,
  dialog,
  giveCodeByMessage,
  look,
  lookAtBothSizes,
  open,
  page,
  pick,
  press,
  pressPhoneBack,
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
 * The letters are read anew at each call, so the function can be polled until one arrives.
 */
const letters = () => bank.customer().letters.map(({ code }) => code);
/**
 * The first policy counts as the latest. The tests rely on the books putting a new policy at the
 * front.
 */
const latest = () => policiesOf(bank.customer())[0];

/**
 * Ticks whatever boxes the page has. It waits for the first one because all() takes what is there
 * at that moment and would give an empty list on a page still loading. The boxes must be clear
 * beforehand, since a tap on a ticked one would clear it.
 */
async function agree(): Promise<void> {
  await page.getByRole('checkbox').first().waitFor();
  for (const box of await page.getByRole('checkbox').all()) await tap(box);
}

it('insures a customer of Hong Kong by the bundle', async () => {
  await start({ market: 'HK', signedOn: true });
  await open();
  bank.trouble('insuranceBundle/content', 'refusal');
  await takeWay('Insurance bundle');
  await press('Try again');
  await title('Insurance bundle').waitFor();
  await lookAtBothSizes('landing');
  await tapRow('Speak with us');
  await press('Preferred time');
  await answer(/9:00–12:00/);
  await press('Ask for a call');
  await press('Done');
  await button('This offer is not for me').scrollIntoViewIfNeeded();
  await look('end of the landing');
  // Turning the offer down closes it for now, but the way to the bundle stays open, and the test
  // takes it again at once.
  await press('This offer is not for me');
  await takeWay('Insurance bundle');
  await tapRow('Frequently asked questions');
  await press('Do I need to see a doctor?');
  await look('questions');
  await press('Back');
  await press('Get started');
  await lookAtBothSizes('drawer');
  await answer('Not now');
  await press('Get started');
  await answer('Continue');
  await lookAtBothSizes('declaration');
  // The count is taken here to be compared at the end: a later visit that ends without an
  // enrolment must leave it at three.
  expect(sent('copsOffers/offersStatus')).toBe(3);
  await press('No, none of it');
  // The answer on health alone is not enough. Continue stays disabled until the declarations are
  // ticked, too.
  expect(await button('Continue').isDisabled()).toBe(true);
  await agree();
  await lookAtBothSizes('disclaimers');
  await press('Continue');
  await tap(button('Card or account'));
  await dialog().waitFor();
  await look('payers');
  await answer(/^Everyday Account/);
  await lookAtBothSizes('payment');

  await press('Proceed to review');
  // The dialog must be open before the phone's back key is pressed, or the key would act on the
  // page beneath. Afterwards the review can be asked for again, and this time the code is given.
  await dialog().waitFor();
  await pressPhoneBack();
  await press('Proceed to review');
  await giveCodeByMessage();
  await title('Review and confirm').waitFor();
  await lookAtBothSizes('review');
  // The letter is expected already at the review, before anything is paid. It is polled for, as
  // the page may be there sooner than the letter.
  await expect.poll(letters).toContain('INSURANCE_BUNDLE');
  // The balance is noted before the refused attempt, so the difference below covers both attempts.
  // A premium of 490 may go off once: the refusal costs nothing, and the double click does not pay
  // twice.
  const before = Number(balance('Everyday Account'));
  bank.trouble('insuranceBundle/reviewAndConfirm', 'refusal');
  await press('Confirm and pay');
  await read(/^That didn't work/);
  await look('refused');
  await answer('Close');
  await button('Confirm and pay').dblclick();
  await title('You are insured').waitFor();
  await lookAtBothSizes('insured');
  // One request was refused and one was accepted; a third would come from the second click.
  expect(sent('insuranceBundle/reviewAndConfirm')).toBe(2);
  expect(Number(balance('Everyday Account'))).toBe(before - 490);
  expect(latest()).toMatchObject({ productName: 'Insurance bundle' });
  // Besides the first premium, the bank must have planned a later payment, which stands last among
  // the scheduled ones.
  expect(bank.customer().books.scheduled.at(-1)).toMatchObject({ description: 'Insurance bundle' });

  await press('Your policies');
  await read('Insurance bundle');
  await pressPhoneBack();
  await open('?link=LUMORA_INSURANCEBUNDLE');
  await press('Get started');
  await answer('Continue');
  // The customer who has the bundle may look at it again, but is stopped after the drawer, before
  // any question on health.
  await read(/^You have this cover already/);
  await lookAtBothSizes('once is enough');
  await press('Speak with us');
  await title('Speak with us').waitFor();
  // Whoever can't have it has not turned the offer down.
  expect(sent('copsOffers/offersStatus')).toBe(3);
  // The call is passed as text because openDeeplink is a global of the page, unknown to the types
  // here. Its second argument leads past the landing page to the needs.
  await page.evaluate("openDeeplink('LUMORA_INSURANCEBUNDLE', { page: 'BUNDLEFNA' })");
  await title('Protection needs').waitFor();
  expect(unexpected(/REFUSED|insuranceBundle/)).toEqual([]);
});

it('finds home cover again after he has looked at another product beside it', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Device cover');
  await tapRow('Find out what you need');
  // Each choice is confirmed with Done before the next list is opened, so the order of the pairs
  // is the order of the questions.
  for (const [list, choice] of [
    ['Marital status', 'Single'],
    ['Insurance needs', 'My home'],
  ] as const) {
    await pick(list, choice);
    await press('Done');
  }
  await press('Save my profile');
  await press('Explore offerings and insights');
  await press('Home');
  // The needs named above included the home, so home insurance has to be offered here even though
  // the customer came from the cover for devices.
  await tapRow(/^Home insurance/);
  await title('Home insurance').waitFor();
});

it('has somebody call whoever can’t deny all, and tells where to look when no word comes', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Device cover');
  await press('Get started');
  await answer('Continue');
  // Whoever answers Yes cannot go on to pay. The enrolment turns into a wish for a call, and the
  // letter below tells the bank the product and the page where it ended.
  await press('Yes');
  await read(/^With your answer the insurer wants to know more/);
  await press('Preferred time');
  await look('times');
  await answer(/15:00–18:00/);
  await lookAtBothSizes('talk');
  await press('Ask for a call');
  await title("We'll call you").waitFor();
  await look('promised');
  expect(bank.customer().letters.at(-1)?.notes).toMatchObject({
    about: 'Device cover',
    pageName: 'Health Declaration',
  });
  await press('Done');
  await title('Device cover').waitFor();

  await open('?link=LUMORA_LIFESTYLE');
  await title('Lifestyle cover').waitFor();
  await lookAtBothSizes('lifestyle');
  await press('Get started');
  await answer('Continue');
  await press('No, none of it');
  // Reloading in the middle of the enrolment leads back to the landing page, and the question on
  // health has to be answered anew. Nothing declared before may be taken over.
  await page.reload();
  await title('Lifestyle cover').waitFor();
  await press('Get started');
  await answer('Continue');
  await press('No, none of it');
  await agree();
  await press('Continue');
  await tap(button('Card or account'));
  await answer(/^Platinum/);
  await press('Proceed to review');
  await giveCodeByMessage();
  // The bank insures the customer, but the app does not hear of it. It may not suggest paying
  // again, so it sends him to his accounts first; the books then show the policy.
  bank.trouble('lifestyleInsurance/reviewAndConfirm', 'lost');
  await press('Confirm and pay');
  await read('Look at your accounts first', dialog().last());
  await tap(dialog().last().getByRole('button').last());
  await title('Lifestyle cover').waitFor();
  expect(latest()).toMatchObject({ productName: 'Lifestyle cover' });
  await press('Get started');
  await answer('Continue');
  // Trying once more must not lead to a second policy. The app finds out about the first one and
  // ends here.
  await title("We can't insure you here").waitFor();

  bank.trouble('homeInsurance/content', 'refusal');
  await takeWay('Device cover');
  await press('Try again');
  await read('Screens, and what water has done');
  await lookAtBothSizes('devices');
  await press('Get started');
  await answer('Continue');
  await press('No, none of it');
  await agree();
  // The order differs from the bundle: from the declarations the button leads to payment directly,
  // under a label of its own.
  await press('Proceed to payment');
  await press('If you pay by card');
  await lookAtBothSizes('payment for devices');
  expect(unexpected(/reviewAndConfirm|homeInsurance|no answer|doubt/)).toEqual([]);
});
