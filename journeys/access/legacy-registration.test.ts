/** Visitors of the legacy pages who can't sign on yet, and a customer who needn't: all begin at the sign-on page. */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { cardOf } from '#stand-ins/bank/books/customers';
import {
  answer,
  bank,
  button,
  changeRules,
  chooseInLegacyMenu,
  field,
  fill,
  giveCodeInLegacyPage,
  look,
  open,
  overhearForms,
  page,
  press,
  read,
  signOffInLegacyMenu,
  signOn,
  start,
  takeWay,
  unexpected,
} from '../support/journey';

// The rule is changed before the page is opened, so that the page already starts with it. All
// tests begin here signed off.
beforeEach(async () => {
  await start();
  // Nobody is offered another way to sign on in between.
  await changeRules({ isTouchIDEligible: 'false' });
  await open('QVRWEB/ktcoreindex?locale=en#signon');
});
// Whoever comes from the newer pages is asked for, and may be nobody yet.
afterEach(() => expect(unexpected(/accountSummary/)).toEqual([]));

const newPassword = 'Harbour2026';

async function choosePassword(): Promise<void> {
  await fill({ Password: newPassword, 'Password again': newPassword });
}

/** The market wants these secrets sealed from now on. Answers what the forms carry in a field. */
async function sealSecrets(): Promise<(name: string) => (string | undefined)[]> {
  // Changes the rules that the loaded page holds in memory. The page's scripts must have run
  // before, and a reload would undo it.
  await page.evaluate(`Object.assign(KT.getfieldEligibleForEncryption(), {
    isPasswordSupportedDoubleEncryption: 'true',
    isCvvSupportedDoubleEncryption: 'true',
  })`);
  const forms = await overhearForms();
  // The forms are looked through when the answer is asked for, not now, so it covers what is sent
  // later. Forms without the field are left out.
  return (name) => forms.map((form) => form[name]).filter(Boolean);
}

/**
 * Stands for any run of at least 300 characters. The password in plain text has 11 and can't
 * match.
 */
const sealed = expect.stringMatching(/.{300}/);

/** The page knows his user id by now. */
async function comeInWith(password: string, name = 'Robin Sample'): Promise<void> {
  await fill({ Password: password });
  await press('Sign On');
  await read(`Hello, ${name}`);
}

it('registers a new customer', async () => {
  // The card starts inactive so that its activation along with the registration can be seen. Were
  // there no such card, the check of its status at the end would fail.
  const card = cardOf(bank.customer(), '4000000000000093');
  if (card) card.status = 'inactive';
  // `evaluate` doesn't wait for the page to be ready, so the field is awaited before the rules are
  // changed.
  await field('User ID').waitFor();
  const sent = await sealSecrets();
  await press('Register');
  await press('Get started');
  await field('My own card').check();
  await press('Continue');
  await fill({
    'Card number': '4000 0000 0000 0093',
    'Security code': '123',
    'Date of birth': '1985-04-12',
    Postcode: '120003',
  });
  await look('registration');
  await press('Continue');
  await giveCodeInLegacyPage();

  await fill({ 'E-mail address': 'robin@example.com', 'E-mail address again': 'robin@example.com' });
  await choosePassword();
  await press('Continue');
  for (const [slot, question] of [
    ['Choose question 1', 'What was the name of your first school?'],
    ['Choose question 2', 'What was your first pet called?'],
    ['Choose a hint for your security word', 'A place by the sea'],
  ] as const) {
    // The second tap must not choose the question that comes up under it.
    await button(slot).dblclick();
    await press(question);
  }
  // These fields share one label and are filled in turn. `all()` takes what is there at that
  // moment and doesn't wait, so the questions have to be chosen first.
  for (const box of await field('Your answer').all()) await box.fill('Hillside');
  await fill({ 'Your security word': 'Lighthouse' });
  await look('registration questions');
  await press('Continue');
  await page.getByLabel('I accept the terms and conditions').check();
  await page.getByLabel('Activate my card, too').check();
  await press('Register');
  await press('Sign on');
  expect(card?.status).toBe('active');
  // The length of a list counts in `toMatchObject`, too: exactly one letter has gone out, with the
  // user ID.
  expect(bank.customer()).toMatchObject({
    securityWord: 'Lighthouse',
    securityHint: 'A place by the sea',
    letters: [{ code: 'USER_ID', to: 'robin@example.com', notes: { userId: 'demo' } }],
  });
  // The security code is sent once and sealed. The password may travel in more than one form, so
  // at least one sealed value is asked for, and the line after next makes sure that none carries
  // it in plain text.
  expect(sent('CVV')).toEqual([sealed]);
  expect(sent('regNewPassword')).toContainEqual(sealed);
  expect([...sent('regNewPassword'), ...sent('regConfirmPassword')]).not.toContain(newPassword);
  await comeInWith(newPassword);
});

it('gives a customer his user id back, and a new password, which lets him in again', async () => {
  // Two tries are answered as not recognized, and the third blocks his access. The new password
  // has to lift that block, or the sign-on at the end would fail.
  for (const message of ['not recognized', 'not recognized', 'Online access is blocked']) {
    await signOn('demo', 'not-mine');
    await page.getByRole('alert').getByText(message).waitFor();
  }
  await press('Forgot User ID');
  await field('With my mobile number').check();
  await fill({ 'Mobile number': '5550142', 'Date of birth': '1985-04-12' });
  await look('forgotten user id');
  await press('Continue');
  await read("We'll send it to you in full.");
  expect(bank.customer().letters).toMatchObject([{ code: 'USER_ID', notes: { userId: 'demo' } }]);
  await press('Sign on');

  const sent = await sealSecrets();
  await press('Forgot Password');
  await press('Continue');
  // The user ID is `demo`; typed with a capital letter it must be found as well.
  await fill({ 'User ID': 'Demo', 'Card number': '4000000000000093', 'Date of birth': '1985-04-12' });
  await press('Continue');
  await giveCodeInLegacyPage();
  await choosePassword();
  // Going back from the new password costs him a step: the way forward asks for a code again, and
  // the fields are filled anew.
  await press('Back');
  await press('Continue');
  await giveCodeInLegacyPage();
  await choosePassword();
  await look('forgotten password');
  await press('Save');
  await press('Sign on');
  // One value for each field shows that the detour sent nothing: the passwords leave the page only
  // by Save.
  expect([sent('resetNewPassword'), sent('resetConfirmPassword')]).toEqual([[sealed], [sealed]]);
  await comeInWith(newPassword);
});

it("warns before it leads to the bank's site for a new password", async () => {
  // The rules changed next live in the loaded page, so it has to be up before.
  await field('User ID').waitFor();
  await page.evaluate(`Object.assign(KT.getSignonRules().showExternalForgotCredRule, {
    showExternalForgotPwd: 'true',
    showExternalLinkInBrowser: 'true',
  })`);
  await press('Forgot Password');
  await answer('OK');
  // He is led out only after he has agreed to the warning.
  await page.getByRole('dialog', { name: 'Browser' }).waitFor();
});

it('shows balances without a sign-on until the customer no longer wants it', async () => {
  // The bank asks this customer as soon as he has signed on.
  await signOn('demo-balances');
  await press('Continue');
  await page.getByLabel('I want to see my balances without signing on').check();
  await press('Turn on');
  await read('Your balances are on.');
  await press('Back');
  await signOffInLegacyMenu();
  await read('You are signed off.');
  // An account is shown although he is signed off: this is what he has turned on.
  await read('Everyday Account');
  await look('signed off with balances');
  await press('Sign on');

  // Another customer is asked for himself, and his no leaves them on.
  await signOn('demo-wealth');
  await chooseInLegacyMenu('Balances at a glance');
  await read("This phone shows another customer's balances.");
  await look('balances of another');
  // The phone leads there anew while the page shows.
  await press('Continue');
  await takeWay('Balances at a glance');
  await press('No, thanks');
  await press('Only after sign-on');
  await press('Done');
  await signOffInLegacyMenu();

  // The first customer's account still shows after the second one's no. `open()` below starts
  // anew, to see that this outlasts the page.
  await press('My balances');
  await read('Everyday Account');
  await look('balances before sign-on');
  await open();
  await press('Sign on');
  await press('My balances');
  await read('Everyday Account');
  await press('Sign on');
  // The second customer's own password and name: the page remembers him, not the one whose
  // balances it shows.
  await comeInWith('Quenlo2026', 'Drew Hollis');

  // Where it is the bank that leads him there again, he is not held.
  await page.evaluate(
    `CS.AppController({
      appname: 'kettro',
      pagename: 'tindrelEnrollment',
      viewmode: 'page',
      screenName: 'ktro_tindrel_start',
    })`,
  );
  // He has declined before, and yet the page offers to turn the balances off, as they are still on
  // for this phone.
  await button('Turn off').waitFor();
  await press('Back');

  await chooseInLegacyMenu('Balances at a glance');
  await press('Turn off');
  await press('Only after sign-on');
  await press('Done');
  await read('Hello, Drew Hollis');
  // With this entry the phone knew whose balances to show. The second customer may remove it,
  // though they were the first one's.
  expect(await page.evaluate(() => localStorage.getItem('tindrelUserId'))).toBeNull();
});

it('keeps no card details of a visitor who has gone back', async () => {
  await changeRules({ isThin: 'true' });
  // The page is loaded again so that it runs under the rule changed just before.
  await page.reload();
  await field('User ID').waitFor();
  // In a browser the page's own link leads to the bank's site.
  await page.evaluate('KT.signon.registerLinkCall()');
  await press('Get started');
  await field('My own card').check();
  await press('Continue');
  await fill({ 'Card number': '4000 0000 0000 0093', 'Security code': '123' });
  await page.goBack();
  await field('User ID').waitFor();
  // It isn't enough that the fields are hidden: they have to leave the document, and what was
  // typed goes with them.
  await page.locator('#CVV, #unMaskedCARDNO').first().waitFor({ state: 'detached' });
});
