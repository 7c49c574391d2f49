/** Visitors of the legacy pages who can't sign on yet, and a customer who needn't: all begin at the sign-on page. */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { barriers } from '../support/accessibility';
import { changeRules } from '../support/market';
import { type Journey, picture, startJourney } from '../support/phone';

let journey: Journey;
beforeEach(async () => {
  journey = await startJourney();
  // Nobody is offered another way to sign on in between.
  await changeRules(journey.page, { isTouchIDEligible: 'false' });
  await journey.page.goto(`${journey.address}QVRWEB/ktcoreindex?locale=en#signon`);
});
afterEach(async () => {
  expect(journey.complaints).toEqual([]);
  await journey.end();
});

const newPassword = 'Harbour2026';
const press = (name: string) => journey.page.getByRole('button', { name, exact: true }).click();
const field = (label: string) => journey.page.getByLabel(label, { exact: true }).filter({ visible: true });

async function look(name: string): Promise<void> {
  expect(await barriers(journey.page)).toEqual([]);
  await picture(journey.page, name);
}

async function giveCode(): Promise<void> {
  await field('Enter One-Time Password').fill('246810');
  await press('Continue');
}

async function choosePassword(): Promise<void> {
  await field('Password').fill(newPassword);
  await field('Password again').fill(newPassword);
}

async function signOn(password: string): Promise<void> {
  await field('Password').fill(password);
  await press('Sign On');
  await journey.page.getByText('Hello, Robin Sample').waitFor();
}

it('registers a new customer', async () => {
  const { page } = journey;
  await press('Register');
  await press('Get started');
  await field('My own card').check();
  await press('Continue');
  await field('Card number').fill('4000 0000 0000 0093');
  await field('Security code').fill('123');
  await field('Date of birth').fill('1985-04-12');
  await field('Postcode').fill('10115');
  await look('registration');
  await press('Continue');
  await giveCode();

  await field('E-mail address').fill('robin@example.com');
  await field('E-mail address again').fill('robin@example.com');
  await choosePassword();
  await press('Continue');
  for (const [slot, question] of [
    ['Choose question 1', 'What was the name of your first school?'],
    ['Choose question 2', 'What was your first pet called?'],
    ['Choose a hint for your security word', 'A place by the sea'],
  ] as const) {
    // The second tap must not choose the question that comes up under it.
    await page.getByRole('button', { name: slot, exact: true }).dblclick();
    await press(question);
  }
  for (const answer of await field('Your answer').all()) await answer.fill('Hillside');
  await field('Your security word').fill('harbour');
  await look('registration questions');
  await press('Continue');
  await page.getByLabel('I accept the terms and conditions').check();
  await press('Register');
  await press('Sign on');
  await signOn(newPassword);
});

it('gives a customer his user id back, and a new password', async () => {
  await press('Forgot User ID');
  await field('With my mobile number').check();
  await field('Mobile number').fill('5550142');
  await field('Date of birth').fill('1985-04-12');
  await look('forgotten user id');
  await press('Continue');
  await press('Sign on');

  await press('Forgot Password');
  await press('Continue');
  await field('User ID').fill('demo');
  await field('Card number').fill('4000000000000093');
  await field('Date of birth').fill('1985-04-12');
  await press('Continue');
  await giveCode();
  await choosePassword();
  await look('forgotten password');
  await press('Save');
  await press('Sign on');
  await signOn(newPassword);
});

it('shows balances without a sign-on until the customer no longer wants it', async () => {
  const { page } = journey;
  // The bank asks this customer as soon as he has signed on.
  await field('User ID').fill('demo-balances');
  await field('Password').fill('Quenlo2026');
  await press('Sign On');
  await press('Continue');
  await page.getByLabel('I want to see my balances without signing on').check();
  await press('Turn on');
  await page.getByText('Your balances are on.').waitFor();
  await press('Back');
  await press('Menu');
  await press('Sign off');
  await page.getByRole('dialog').getByRole('button', { name: 'Sign off' }).click();

  await press('My balances');
  await page.getByText('Everyday Account').waitFor();
  await look('balances before sign-on');
  await press('Sign on');
  await signOn('Quenlo2026');

  await press('Menu');
  await press('Balances at a glance');
  await press('Turn off');
  await press('Leave them off');
  await press('Done');
  await page.getByText('Hello, Robin Sample').waitFor();
  expect(await page.evaluate(() => localStorage.getItem('tindrelUserId'))).toBeNull();
});
