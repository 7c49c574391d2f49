/** What stands before protected operations: a code by message, the soft token, a confirmation. */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { barriers } from './support/accessibility';
import { type Journey, picture, startJourney } from './support/phone';

let journey: Journey;
/**
 * Paths only, without host or query, so a test can look for one by its exact text. The list starts
 * empty for each test and is filled from the first page load on.
 */
let requests: string[];

beforeEach(async () => {
  journey = await startJourney({ signedOn: true });
  const { page, address } = journey;
  requests = [];
  page.on('request', (request) => requests.push(new URL(request.url()).pathname));
  // Has to be registered before `goto`, since init scripts run ahead of the page's own. It wraps
  // the `bootstrap` that the event carries, so that the promise it returns stays in
  // `globalThis.app`, from which `begin` takes the injector.
  await page.addInitScript(`document.addEventListener('container:lazyAppLoaded', ({ detail }) => {
    const { bootstrap } = detail;
    detail.bootstrap = () => (globalThis.app = bootstrap());
  })`);
  await page.goto(address);
  await heading('Good to see you').waitFor();
});

afterEach(() => journey.end());

const heading = (name: string) => journey.page.getByRole('heading', { name });
/**
 * Exact, because the keys are named by single digits: "1" would otherwise match any button with a
 * 1 in its name.
 */
const button = (name: string) => journey.page.getByRole('button', { name, exact: true });

/** Begins an operation as the screens do. Whether it may go ahead is what `outcome` waits for. */
const begin = (screen: string) =>
  journey.page.evaluate(`(async () => {
    const find = async (file, member) =>
      Object.values(await import('/r47/' + file + '.js')).find((thing) => thing?.prototype?.[member]);
    const { injector } = await app;
    const stepUp = injector.get(await find('lumora-fw', 'leaveSoon'));
    const zone = injector.get(await find('vendor', 'runOutsideAngular'));
    globalThis.outcome = new Promise((resolve, reject) =>
      zone.run(() =>
        stepUp.begin({ group: 'authentication', screen: '${screen}' }).subscribe({ next: resolve, error: reject }),
      ),
    );
  })()`);
/**
 * `begin` only stores this promise and returns, which leaves the test free to tap. The driver
 * awaits it here: it gives the first value of the step-up, or fails with its error.
 */
const outcome = () => journey.page.evaluate('outcome');

async function tap(code: string): Promise<void> {
  for (const digit of code) await button(digit).tap();
}

it('lets the customer go on with the code from the message, at the second try', async () => {
  const { page } = journey;
  await begin('statementsPDF');
  await heading('Enter your one-time code').waitFor();
  expect(await barriers(page)).toEqual([]);
  await tap('111111');
  await page.getByText("That code didn't work").waitFor();
  await picture(page, 'step-up with a wrong code');
  // Nothing is deleted after the refusal, so this also needs the sheet to take the next digit as
  // the first of a new code.
  await tap('246810');
  expect(await outcome()).toBe(true);
  await heading('Enter your one-time code').waitFor({ state: 'hidden' });
});

it('sends nothing more once the customer has closed the sheet', async () => {
  await begin('statementsPDF');
  await heading('Enter your one-time code').waitFor();
  // This code is the right one, and complete. Only closing the sheet can therefore make the
  // outcome false.
  await tap('246810');
  await button('Close').tap();
  expect(await outcome()).toBe(false);
  // A request that must not come can't be waited for, so a late one gets this long to show up.
  await journey.page.waitForTimeout(1500);
  expect(requests).not.toContain('/r47/api/interdiction/answer');
});

it('signs with the soft token, even for who has forgotten the unlock code', async () => {
  const { page } = journey;
  await begin('PayToBill');
  await heading('Enter your unlock code').waitFor();
  await tap('111111');
  await page.getByText("That code didn't work").waitFor();
  await button('More options').tap();
  await picture(page, 'step-up with the soft token');
  await button('I forgot my unlock code').tap();
  for (const title of ['Create your unlock code', 'Enter it once more']) {
    await heading(title).waitFor();
    await page.getByRole('textbox', { name: 'Unlock code' }).fill('135790');
  }
  await button('Done').tap();
  await heading('Enter your unlock code').waitFor();
  // Choosing a new code does not sign by itself: the sheet asks again, and the new code has to
  // open it.
  await tap('135790');
  expect(await outcome()).toBe(true);
});

it('asks whether the customer means it', async () => {
  const { page } = journey;
  await begin('CardSettings200');
  await heading('Is this really you?').waitFor();
  await picture(page, 'step-up by a confirmation');
  expect(await barriers(page)).toEqual([]);
  await button('Yes, go on').tap();
  expect(await outcome()).toBe(true);
});
