/** A flow of the legacy pages asks for a further proof: it goes on after the right one, and can be left. */
import { beforeEach, expect, it } from 'vitest';
import {
  complaints,
  heading,
  look,
  openLegacyHome,
  page,
  press,
  read,
  start,
  type,
} from '../support/journey';

// Each test gets a fresh page, so the mark that begin leaves on the page's global object cannot
// carry over from one test to the next.
beforeEach(async () => {
  await start({ signedOn: true });
  await openLegacyHome();
});

/**
 * The greeting shows that the flow has closed its own page and returned home. The tests await it
 * before they look at the mark.
 */
const home = () => read('Hello, Robin Sample');

/** Begins the flow that asks for this proof. The view that it leads to counts as arrived. */
const begin = (proof: string) =>
  page.evaluate(`CS.AppController({
    appname: 'kettro',
    pagename: 'mfaTrial',
    screenName: 'ktro_common_noForm',
    formModel: { proof: '${proof}' },
    callback: (reply) => KT.mfa.mfaUserFlowChecks(reply, { goOn: ({ transID }) => (globalThis.arrived = transID) }),
  })`);
/**
 * Undefined means that the flow has not gone on. After the right proof it holds the id of the view
 * that the bank's reply names.
 */
const arrived = () => page.evaluate('globalThis.arrived');

it('refuses a wrong code in place, and lets the flow go on after the right one', async () => {
  await begin('code');
  await type({ 'Enter One-Time Password': '111111' });
  await press('Continue');
  await page.getByRole('alert').getByText('This is not right. Please try again.').waitFor();
  await look('wrong code');
  // The alert has already been awaited here, so a flow that wrongly went on would have had time to
  // leave its mark.
  expect(await arrived()).toBeUndefined();

  await type({ 'Enter One-Time Password': '246810' });
  // The second try is sent with Enter and the first with the button, so both ways of submitting
  // are covered.
  await page.keyboard.press('Enter');
  await home();
  expect(await arrived()).toBe('mfaTrialPassed');
  expect(complaints).toEqual([]);
});

it('can be left, and the flow asks anew the next time', async () => {
  await begin('code');
  await press('Cancel');
  await look('cancel');
  await press('Yes');
  await home();
  // Returning home is not enough: a flow that was left must not count as passed.
  expect(await arrived()).toBeUndefined();

  // A second flow in the same page must start from its own first step, here with questions, and
  // must not resume the one that was cancelled.
  await begin('questions');
  await look('questions');
  await type({ 'What was the name of your first school?': 'Hillside' });
  await type({ 'In which town did your parents meet?': 'Bergen' });
  await press('Submit');
  await home();
  expect(await arrived()).toBe('mfaTrialPassed');
});

it('lets the customer choose how he gets the code', async () => {
  await begin('choice');
  await press('Select');
  await look('methods');
  await press('••••0142');
  // The box is ticked before "Continue", once a method has been chosen from the list.
  await page.getByRole('checkbox').check();
  await look('choice');
  await press('Continue');
  // A method that has been chosen can still be given up. The flow then goes on by the new one and
  // takes the code in the same kind of field.
  await press('Change Method');
  await press('I call the bank');
  await heading('Enter your code').waitFor();
  await type({ 'Enter One-Time Password': '246810' });
  await press('Continue');
  await home();
  expect(await arrived()).toBe('mfaTrialPassed');
});

it("shows of the bank's markup what a message needs, and opens its links beside the app", async () => {
  // The sample mixes what should stay, a paragraph and a link, with what should not: a form, a
  // class, a style that covers the screen, an image and a password field.
  const disclaimer = `<form><p class="popup" style="position:fixed;inset:0"><img src="/seen"><input type="password">
    <a href="/privacy">Our promise</a></p></form>`;
  // The reply is passed on with the sample in place of its own disclaimer. No goOn is given, since
  // this flow only has to show its page.
  await page.evaluate(`CS.AppController({
    appname: 'kettro',
    pagename: 'mfaTrial',
    screenName: 'ktro_common_noForm',
    formModel: { proof: 'code' },
    callback: (reply) => KT.mfa.mfaUserFlowChecks({ ...reply, disclaimer: ${JSON.stringify(disclaimer)} }),
  })`);
  const shown = page.locator('.OTPDiscl').filter({ visible: true });
  // The pattern covers the markup from beginning to end, so any leftover tag or attribute fails
  // it. The white space allowed before the link is what remains of the line break after the
  // removed elements.
  expect(await shown.innerHTML()).toMatch(/^<p>\s*<a href="\/privacy" rel="external">Our promise<\/a><\/p>$/);

  // The address is noted before the link is followed. The dialog takes its name from the link's
  // text, and the app beneath must not have moved.
  const here = page.url();
  await shown.getByRole('link').click();
  await page.getByRole('dialog', { name: 'Our promise' }).waitFor();
  expect(page.url()).toBe(here);
});

it('waits while the customer chooses among methods that the bank begins with', async () => {
  await begin('list');
  // "Back" only asks whether to leave. After "No" the same list must still be there and usable,
  // with the flow neither ended nor passed.
  await press('Back');
  await press('No');
  expect(await arrived()).toBeUndefined();
  await press('••••0142');
  await type({ 'Enter One-Time Password': '246810' });
  await press('Continue');
  await home();
  expect(await arrived()).toBe('mfaTrialPassed');
});

it('has a field for the PIN of a token', async () => {
  await begin('choice');
  await press('Select');
  await press('The PIN of my token');
  await press('Continue');
  // The wording tells the customer where to look for this PIN. The field is the one used for a
  // code that the bank sends, so the rest of the flow is the same.
  await read('that your hardware token shows');
  await type({ 'Enter One-Time Password': '246810' });
  await look('hardware token');
  await press('Continue');
  await home();
  expect(await arrived()).toBe('mfaTrialPassed');
});
