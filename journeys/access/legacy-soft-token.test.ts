/** The two soft tokens in the legacy pages: from the first unlock code to codes that the bank takes, and to their end. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  changeRules,
  chooseInLegacyMenu,
  complaints,
  giveCodeInLegacyPage,
  look,
  open,
  openLegacyHome,
  openLegacySignOn,
  overhearForms,
  page,
  press,
  read,
  settle,
  signOffInLegacyMenu,
  signOn,
  start,
  title,
  troublePhone,
  type,
  wholeDocument,
} from '../support/journey';

/**
 * isTaken and askForPin start the same trial flow with this screen name, the one to check a code
 * and the other to have the page ask for it.
 */
const screenName = 'ktro_common_noForm';

/** Whether the bank takes the code as a proof of identity. */
async function isTaken(code: string): Promise<boolean> {
  // The form goes into the script as JSON, so quotes in a value cannot break it. If the controller
  // returns a promise, evaluate waits for the reply.
  const call = (form: object) =>
    page.evaluate<Record<string, string>>(
      `CS.AppController(${JSON.stringify({ appname: 'kettro', pagename: 'mfaTrial', screenName, formModel: form })})`,
    );
  // The first call opens a flow and returns its key. The code is then submitted under that key, so
  // each check runs in a flow of its own.
  const { fek } = await call({ proof: 'threeMethods' });
  const { status } = await call({ _flowExecutionKey: fek, _eventId: 'submit', otpQuestionText: code });
  return status === 'success';
}

/**
 * The code is read while it is shown and must have left the whole document after "OK". What is
 * returned is the test's only copy, ready for isTaken.
 */
async function readCode(): Promise<string> {
  const code = await page.locator('.new-code').innerText();
  await press('OK');
  expect(await wholeDocument()).not.toContain(code);
  return code;
}

async function openHome(): Promise<void> {
  await start({ signedOn: true });
  await openLegacyHome();
}

/** What the market says of the DudiVezo. */
const chooseEngine = (info: object) =>
  page.evaluate(`Object.assign(KT.getdudiVezoInfo(), ${JSON.stringify(info)})`);

/**
 * Both fields are filled, but nothing is pressed, so a test can still read a warning or prepare
 * trouble before it goes on.
 */
const chooseCode = (code: string) => type({ 'New unlock code': code, 'Once more': code });

/** Begins a flow that asks for a PIN of the soft token. The page's title says how it has ended. */
const askForPin = (proof = 'softToken') =>
  page.evaluate(`CS.AppController({
    appname: 'kettro',
    pagename: 'mfaTrial',
    screenName: '${screenName}',
    formModel: { proof: '${proof}' },
    callback: (reply) => KT.mfa.mfaUserFlowChecks(reply, { goOn: ({ status }) => (document.title = status) }),
  })`);
/**
 * The title keeps its value until something changes it. A second flow in the same document would
 * need the title reset first, or this would pass at once on the old "success".
 */
const hasPassed = () => page.waitForFunction(() => document.title === 'success');

/** A customer with a DudiVezo of the bank's own engine, whose unlock code is 135790. */
async function register(): Promise<void> {
  // The order matters: the rule is changed before the page loads, and the engine is chosen after
  // the page has loaded but before the registration begins. The function ends signed on, with the
  // token ready.
  await start();
  await changeRules({ isTouchIDEligible: 'false' });
  await openSignOn();
  await signOn();
  await chooseInLegacyMenu('Dudivezo Self Service');
  await press('Continue');
  await giveCodeInLegacyPage();
  await press('I Agree');
  await chooseCode('135790');
  await press('Continue');
  await read('DudiVezo is ready');
  await press('Continue');
}

async function openSignOn(): Promise<void> {
  // A detour over an empty page forces a real load. Going straight to an address that differs only
  // after the # would keep the old document and its state.
  await page.goto('about:blank');
  await openLegacySignOn();
  await read('Remember User ID');
  // The engine is set on an object in the loaded page, so the choice is lost with each load and
  // has to be made again. The text read above shows that the page is ready for it.
  await chooseEngine({ isVascoEnabled: 'false' });
}

/** From the question whether he has forgotten it. */
async function resetCode(code: string): Promise<void> {
  // Here the question is already open. The "Yes" leads to a code from the bank, and only then may
  // the new unlock code be chosen; the old one is never asked for.
  await press('Yes');
  await giveCodeInLegacyPage();
  await chooseCode(code);
  await press('Save');
  await read('Your unlock code is changed');
  await press('Continue');
}

async function unlock(code: string): Promise<void> {
  // Nothing is awaited after "Confirm", because the callers use this for right and wrong codes
  // alike and look at the outcome themselves.
  await type({ 'Enter Zorv Pass Unlock Code': code });
  await press('Confirm');
}

it("gives the customer a DudiVezo, by the bank's own engine", async () => {
  await openHome();
  await chooseEngine({ isVascoEnabled: 'false' });
  await chooseInLegacyMenu('Dudivezo Self Service');
  await look('offer');
  await press('Continue');
  await giveCodeInLegacyPage();
  await look('terms');
  await press('I Agree');
  // The two codes differ in the last digit only. Correcting the second field alone must be enough
  // to go on.
  await type({ 'New unlock code': '135790', 'Once more': '135791' });
  await read("Code don't match");
  await look('mismatch');
  await type({ 'Once more': '135790' });
  await press('Continue');
  await read('DudiVezo is ready');
  await look('ready');
  await press('Continue');

  await chooseInLegacyMenu('Generate OTP');
  // A single wrong digit is refused, and from this refusal the customer goes on to the reset.
  await unlock('135791');
  await read('Please enter the Unlock Code exactly');
  await look('wrong code');
  await press('Forgot Unlock Code?');
  await resetCode('864209');

  await chooseInLegacyMenu('Generate OTP');
  await unlock('864209');
  await look('code');
  // The PIN made after the reset is tried at the bank, which shows that phone and bank still agree
  // although the unlock code has changed.
  expect(await isTaken(await readCode())).toBe(true);

  await chooseInLegacyMenu('Dudivezo Self Service');
  await press('Your PINs are refused?');
  // The trouble meets the first attempt only: the second "Synchronise" succeeds without anything
  // being switched back.
  await troublePhone('resync');
  await press('Synchronise');
  await read("Your DudiVezo can't make a one-time PIN.");
  await look('resynchronisation');
  // Listening starts before the second attempt, so that the forms sent by it are caught.
  const forms = await overhearForms();
  await press('Synchronise');
  await read('DudiVezo is in step');
  // Without a matching form the empty object leaves otp1 undefined, and the test fails at the next
  // expectation and not in the destructuring.
  const { otp1, otp2 } = forms.find((form) => 'otp1' in form) ?? {};
  expect(otp1).toMatch(/^\d+$/);
  // Both one-time passwords went to the bank only. The digits need no escaping in the pattern, and
  // finding either of them in the document fails the test.
  expect(await wholeDocument()).not.toMatch(new RegExp(`${otp1}|${otp2}`));
  await press('Continue');

  // The page for a PIN is left without an unlock code, and the self service must open normally all
  // the same.
  await chooseInLegacyMenu('Generate OTP');
  await chooseInLegacyMenu('Dudivezo Self Service');
  await look('self service');
  await press('Remove DudiVezo from this phone');
  await press('Yes');
  await read('Hello, Robin Sample');
  // Opening the self service again proves the removal: it shows the first offer once more and not
  // the menu of a registered token.
  await chooseInLegacyMenu('Dudivezo Self Service');
  await read('All you need is an unlock code');
  expect(complaints).toEqual([]);
});

it('goes on after the sign-on with a registration that was begun before it, by the DIGIPASS engine', async () => {
  await start();
  // He is offered no other way to sign on in between.
  await changeRules({ isTouchIDEligible: 'false' });
  await open('QVRWEB/ktcoreindex?locale=en#signon');
  // The registration begins while nobody is signed on. "Continue" leads to the sign-on, and the
  // step for the code follows directly after it, without a new choice in the menu.
  await press('Register for One-Time PIN');
  await chooseEngine({ isVascoEnabled: 'true' });
  await press('Continue');
  await signOn();
  await giveCodeInLegacyPage();
  await press('I Agree');
  await chooseCode('135790');
  await press('Continue');
  await read('DudiVezo is ready');
  await press('Continue');

  // No unlock code is asked for here: the PIN can be authorised straight away.
  await askForPin();
  await read('Please enter your one time PIN to continue.');
  await look('authorisation');
  await press('Authorize');
  await hasPassed();

  await signOffInLegacyMenu();
  // From the sign-on page a forgotten code also needs a sign-on first. Afterwards the page with
  // "Forgot your unlock code?" must be there without a detour through the menu.
  await press('Generate One-Time PIN');
  await press('Forgot Unlock Code?');
  await press('Yes');
  await signOn();
  await press('Forgot your unlock code?');
  expect(complaints).toEqual([]);
});

it("lets no other customer take over the phone's token", async () => {
  await register();
  await signOffInLegacyMenu();
  // The token on the phone belongs to the customer of register, so this second customer meets it
  // as a stranger, first by way of the reset and then by way of the registration.
  await signOn('demo-wealth');
  await chooseInLegacyMenu('Generate OTP');
  await press('Forgot Unlock Code?');
  await press('Yes');
  await read("This phone has another customer's token.");
  // "No" leaves the token where it is, as the same message on the next attempt shows. Only the
  // later "Yes" clears the way to a registration from its first step.
  await press('No');
  await chooseInLegacyMenu('Dudivezo Self Service');
  await press('Continue');
  await read("This phone has another customer's token.");
  await look('token of another');
  await press('Yes');

  // A code that the bank has not agreed to opens nothing.
  await press('Continue');
  await giveCodeInLegacyPage();
  await press('I Agree');
  await chooseCode('777111');
  // The steps before it are taken while he types.
  await settle();
  // The refusal is set only when the earlier calls are through, so that it meets the one behind
  // "Continue".
  bank.trouble('aboutDudiVezo', 'refusal');
  await press('Continue');
  await page.getByRole('alert').filter({ visible: true }).waitFor();
  // The plugin answers through a callback, so it is wrapped in a promise for evaluate to wait on.
  // Null, undefined and an empty text all count as no code kept.
  const kept = 'new Promise((tell) => nativePlugin.getUnlockCode((_, code) => tell(code)))';
  expect(await page.evaluate(kept)).toBeFalsy();
});

it('makes no PIN after too many wrong unlock codes, until the code is reset', async () => {
  // The same message has to appear in a step-up and on the page before the sign-on, so both places
  // share this check.
  const tooMany = async () => {
    await read("Your DudiVezo can't make a one-time PIN.");
    await press('OK');
  };
  await register();
  await chooseInLegacyMenu('Generate OTP');
  // A right code within the limit forgives those before it.
  for (const code of ['111111', '222222', '333333', '135790']) await unlock(code);
  // Three wrong codes and then the right one still give a PIN, so three failures are within the
  // limit.
  await readCode();
  // The count starts anew after the right code. Two failures here, "333333" as the third on the
  // page for changing the code and the same again as the fourth use up the tries: both pages share
  // one count.
  for (const code of ['111111', '222222']) await unlock(code);
  await chooseInLegacyMenu('Dudivezo Self Service');
  await press('Change your unlock code');
  await type({ 'Your unlock code': '333333' });
  await chooseCode('864209');
  await press('Save');
  await read('That is not your unlock code.');
  await press('Save');
  await read('That was one try too many.');
  await press('Cancel');
  // A flow of the bank that asks for a PIN must be refused just as the customer's own request is.
  await askForPin();
  await tooMany();
  await press('Cancel');
  await press('Yes');
  await signOffInLegacyMenu();

  // Neither the sign-off nor a fresh load of the page may lift the lock: even the right code
  // 135790 gives no PIN below.
  await openSignOn();
  await press('Generate One-Time PIN');
  await unlock('135790');
  await tooMany();
  await press('Forgot Unlock Code?');
  await press('Yes');
  await signOn();
  // After the sign-on the reset is the way out. It both sets the new code and ends the lock, as
  // the accepted PIN at the end shows.
  await press('Forgot your unlock code?');
  await resetCode('864209');
  await chooseInLegacyMenu('Generate OTP');
  await unlock('864209');
  expect(await isTaken(await readCode())).toBe(true);
});

it('makes the PIN for a step-up before the sign-on, after the unlock code', async () => {
  await register();
  await signOffInLegacyMenu();
  await read('Generate One-Time PIN');
  // The flow starts with nobody signed on. Before the PIN is made the unlock code has to be given,
  // and one wrong try does not end the step-up.
  await askForPin();
  await unlock('111111');
  await read('That is not your unlock code.');
  await look('unlock code in a step-up');
  await unlock('135790');
  // The exact match keeps a label that merely contains these words from being taken for the field.
  const pin = await page.getByLabel('One Time PIN', { exact: true }).inputValue();
  await page.locator('#otpAuthoriseCancel').click();
  // Cancelling must take the PIN out of the document. The next attempt therefore asks for the
  // unlock code again and makes a new one.
  expect(await wholeDocument()).not.toContain(pin);
  await look('step-up by the soft token');

  await press('Make the PIN on this phone');
  await unlock('135790');
  const forms = await overhearForms();
  // The wait is set up before the button is pressed and its result is read later, so that the
  // request cannot slip by unnoticed.
  const request = page.waitForRequest(/trial\.action/);
  await press('Authorize');
  await hasPassed();
  expect((await request).url()).toContain('viewmode=popup');
  // The comparison covers the whole list: exactly one form with an event may be sent. The two
  // reference fields are empty, since nothing on this page has filled them.
  expect(forms.filter((form) => '_eventId' in form)).toEqual([
    expect.objectContaining({
      _eventId: 'submit',
      uuidfield: '',
      refNum: '',
      actualOTP: expect.stringMatching(/^\d+$/),
    }),
  ]);
  expect(complaints).toEqual([]);
});

it('has a PIN authorised on the page to which a flow leads for it', async () => {
  await register();
  // Elements with an id can be reached in the page as global names. The values set here must turn
  // up in the form that is sent at the end.
  await page.evaluate("uuidfield.value = 'account-1'; levelThreeReferenceNo.value = 'R7'");
  await askForPin('authentication');
  // The button must be enabled before the PIN is overwritten, so that the wrong value is what the
  // next press sends.
  await expect.poll(() => button('Authorize').isEnabled()).toBe(true);
  await page.evaluate("actualOTP.value = '000000'");
  await press('Authorize');
  await read('This is not right. Please try again.');
  await look('authentication page');

  // Listening begins after the refused attempt, so the first form found below is the one that
  // passed and not the one with "000000".
  const forms = await overhearForms();
  await press('Authorize');
  await hasPassed();
  // The flow has to lead back to the home page, and the PIN that was sent must not stay behind in
  // any field.
  await read('Hello, Robin Sample');
  const sent = forms.find((form) => 'actualOTP' in form);
  expect(sent).toMatchObject({ _eventId: 'submit', uuidfield: 'account-1', refNum: 'R7' });
  expect(await wholeDocument()).not.toContain(sent?.['actualOTP']);
  expect(complaints).toEqual([]);
});

it('gives the customer a DIGIPASS', async () => {
  await openHome();
  await chooseInLegacyMenu('DIGIPASS');
  await look('DIGIPASS offer');
  await press('Set up DIGIPASS');
  await title('One-Time Password').waitFor();
  // Leaving in the middle, at the step for the code, must lead back to the offer, from which the
  // set-up begins anew.
  await press('Cancel');
  await press('Yes');
  await press('Set up DIGIPASS');
  await giveCodeInLegacyPage();
  // This code matches its repetition and is refused all the same, because equality alone does not
  // make an unlock code acceptable.
  await chooseCode('123456');
  await press('Continue');
  await read("That's too easy to guess");
  await look('weak code');
  // Filling replaces what a field holds, so nothing of the refused code remains in front of the
  // new one.
  await page.getByLabel('New unlock code').fill('135790');
  await page.getByLabel('Once more').fill('135790');
  await press('Continue');
  await read('Your DIGIPASS is ready');
  await press('Continue');

  await chooseInLegacyMenu('DIGIPASS');
  await look('DIGIPASS self service');
  await press('Generate a code');
  await type({ 'Enter your unlock code': '135791' });
  await press('Continue');
  await read('The unlock code is wrong');
  await type({ 'Enter your unlock code': '135790' });
  await press('Continue');
  // The PIN comes after one wrong unlock code, so a single mistake does not spoil what the token
  // makes next.
  expect(await isTaken(await readCode())).toBe(true);

  await press('Cancel');
  await press('Your codes are refused?');
  await read('The clock of your DIGIPASS is right again.');
  await press('Ok');
  await press('Remove DIGIPASS from this phone');
  await press('Yes');
  // The offer to set it up is back, which shows that the removal has reached the page.
  await press('Set up DIGIPASS');
  expect(complaints).toEqual([]);
});

it('offers a DIGIPASS at each sign-on until the customer would rather not, where the market wants it so', async () => {
  const isOffered = () => read('A DIGIPASS in your phone confirms that it is you');
  await start({ market: 'UK' });
  await openLegacySignOn();
  await signOn();
  // To the finger.
  await answer('No');
  await isOffered();
  await look('DIGIPASS offer at the sign-on');
  // Escape closes the offer without an answer, so it has to come back at the next sign-on. Only
  // the "No" below ends it.
  await page.keyboard.press('Escape');
  await signOffInLegacyMenu();
  await changeRules({ isTouchIDEligible: 'false' });
  // The changed rule takes effect with a new load. From then on the question about the finger no
  // longer comes before the offer.
  await page.reload();
  await signOn();
  await isOffered();
  await answer('No');
  await signOffInLegacyMenu();
  await signOn();
  // The menu is reached right after the sign-on, so no offer stands in between. The set-up can
  // still be found there by choice.
  await chooseInLegacyMenu('DIGIPASS');
  // Clearing the storage makes the phone forget the "No". It has to happen before the empty page
  // is opened, because that page has no access to this site's storage.
  await page.evaluate('localStorage.clear()');

  await page.goto('about:blank');
  await openLegacySignOn();
  await signOn();
  const forms = await overhearForms();
  await answer('Set up DIGIPASS');
  await giveCodeInLegacyPage();
  await chooseCode('135790');
  await press('Continue');
  await read('Your DIGIPASS is ready');
  // The form that activates the token must carry the key of its flow, which ties it to the set-up
  // that was begun.
  const first = forms.find((form) => form['_eventId'] === 'dataActivation');
  expect(first).toHaveProperty('_flowExecutionKey');
  await press('Continue');
  expect(complaints).toEqual([]);
});

it('offers a DIGIPASS beside the finger that signs a customer on', async () => {
  await start({ market: 'UK' });
  await openLegacySignOn();
  await signOn();
  // "Yes" registers the finger first, with a code from the bank, so that the next sign-on can go
  // without a password.
  await answer('Yes');
  await press('Continue');
  await giveCodeInLegacyPage();
  await read('Hello, Robin Sample');
  await signOffInLegacyMenu();
  await press('Sign on with Touch ID sensor');
  await read('Your finger signs you on.');
  await look('DIGIPASS offer beside the finger');
  // The wait starts before the answer and is awaited after it, which proves that this very answer
  // begins the set-up at the bank.
  const begins = page.waitForRequest(/digipass\/set-up\.action/);
  await answer('Set up DIGIPASS');
  await begins;
  await giveCodeInLegacyPage();
  await chooseCode('135790');
  await press('Continue');
  await read('Your DIGIPASS is ready');
  expect(complaints).toEqual([]);
});
