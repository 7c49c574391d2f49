/** What stands before protected operations, such as the chat with the bank: a code, the soft token, a confirmation. */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { barriers } from '../support/accessibility';
import { type Journey, picture, startJourney } from '../support/phone';

let journey: Journey;
let requests: string[];

beforeEach(async () => {
  journey = await startJourney({ signedOn: true });
  requests = [];
  journey.page.on('request', (request) => requests.push(new URL(request.url()).pathname));
  await journey.page.goto(`${journey.address}r47/index.r47.html#/help`);
  await button('Chat with us').tap();
});

afterEach(() => journey.end());

const heading = (name: string) => journey.page.getByRole('heading', { name });
const button = (name: string) => journey.page.getByRole('button', { name, exact: true });
/** Who has got to the chat finds the menu behind it. */
const hasPassed = () => heading('Help and support').waitFor();

/** The customer wants to chat. What the bank asks for is up to its rule, which may be that of another operation. */
async function begin(screen = 'eChatHelpSupport'): Promise<void> {
  await journey.page.route('**/interdiction/start', (route) =>
    route.continue({ postData: { group: 'authentication', screen } }),
  );
  await button('Accept and chat').tap();
}

async function tap(code: string): Promise<void> {
  for (const digit of code) await button(digit).tap();
}

it('lets the customer go on with the code from the message, at the second try', async () => {
  const { page } = journey;
  await begin();
  await heading('Enter your one-time code').waitFor();
  expect(await barriers(page)).toEqual([]);
  await tap('111111');
  await page.getByText("That code didn't work").waitFor();
  await picture(page, 'step-up with a wrong code');
  await tap('246810');
  await hasPassed();
  expect(await heading('Enter your one-time code').isVisible()).toBe(false);
});

it('sends nothing more once the customer has closed the sheet, and waits no longer', async () => {
  await begin();
  await heading('Enter your one-time code').waitFor();
  await tap('246810');
  await button('Close').tap();
  await journey.page.waitForTimeout(1500);
  expect(requests).not.toContain('/r47/api/interdiction/answer');
  expect(await button('Accept and chat').getAttribute('aria-busy')).toBeNull();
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
    await tap('135790');
  }
  await button('Done').tap();
  await heading('Enter your unlock code').waitFor();
  await tap('135790');
  await hasPassed();
});

it('asks whether the customer means it', async () => {
  const { page } = journey;
  await begin('CardSettings200');
  await heading('Is this really you?').waitFor();
  await picture(page, 'step-up by a confirmation');
  expect(await barriers(page)).toEqual([]);
  await button('Yes, go on').tap();
  await hasPassed();
});
