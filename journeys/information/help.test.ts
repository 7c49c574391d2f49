/** Help for customers and visitors, what is new in the app, and the answer to an offer. */
import type { Locator } from 'playwright-core';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { barriers } from '../support/accessibility';
import { type Journey, picture, startJourney } from '../support/phone';

let journey: Journey;

beforeEach(async () => {
  journey = await startJourney({ signedOn: true });
});

afterEach(() => journey.end());

const open = (address: string) => journey.page.goto(journey.address + address);
const openScreen = (screen: string) => open(`r47/index.r47.html#/${screen}`);
/** People take a moment from one tap to the next; two at once count as a slip. */
const tap = async (target: Locator) => {
  await journey.page.waitForTimeout(250);
  await target.click();
};
const press = (name: string) => tap(journey.page.getByRole('button', { name, exact: true }));
const read = (text: string) => journey.page.getByText(text).first().waitFor();
const look = async (name: string) => {
  await picture(journey.page, `help, ${name}`);
  expect(await barriers(journey.page)).toEqual([]);
};

it('finds an answer by topic and by words, and the ways to the bank', async () => {
  const { page } = journey;
  await openScreen('');
  await press('Help');
  await read('Often asked');
  await look('menu');

  await press('Search for answers');
  await tap(page.getByText('Staying safe'));
  await read('My phone is lost or stolen');
  await look('topics');
  await page.getByLabel('What is it about?').fill('mortgage');
  await read('We found nothing that fits.');
  await look('nothing found');
  await page.getByLabel('What is it about?').fill('unlock code');
  await press('What is the soft token?');
  await read('It turns your phone into a key');
  await look('answer');
  await press('Back');
  await expect.poll(() => page.getByLabel('What is it about?').inputValue()).toBe('unlock code');
  await press('Back');

  await press('Get in touch');
  await page.getByRole('link', { name: '+0 800 000 000' }).waitFor();
  await look('get in touch');
  await press('Licence agreement');
  await read('What you may do');
  await press('Back');
  await press('Back');

  await press('Chat with us');
  await read('Before we chat');
  await look('terms of the chat');
  await press('Accept and chat');
  await read('Enter your one-time code');
  await page.keyboard.type('246810');
  await read('Often asked');
  expect(journey.complaints).toEqual([]);
});

it.each([
  ['', "What's new", 'Get started'],
  ['?locale=pl&region=PL', 'Co nowego', 'Zaczynamy'],
  ['?locale=zh&region=TW', '最新功能', '立即開始'],
])("shows what's new%s until the customer has seen enough", async (query, title, start) => {
  const { page } = journey;
  await page.addInitScript(() => {
    Object.assign(globalThis, { nativePlugin: { genericClose: () => (document.body.hidden = true) } });
  });
  await open(`r47/assets/intro/Intro_100.html${query}`);
  await page.getByRole('heading', { name: title }).waitFor();
  await look(`what's new ${query}`.replace('?', ''));
  await press(start);
  await page.locator('body').waitFor({ state: 'hidden' });
  expect(journey.complaints).toEqual([]);
});

it('takes the answer to an offer, with the reason', async () => {
  const { page } = journey;
  await openScreen('cust-upgrade?campaignId=C-2026-07&waveId=1');
  await read('You are invited to Platinum');
  await look('offer');
  await press('No, thank you');
  await page.getByLabel('Something else').check();
  await press('Send');
  await read('Tell us in a few words.');
  await look('reason');
  await page.getByLabel('In your own words').fill('I am moving abroad');
  await press('Send');
  await read('Thank you for telling us');
  await look('offer declined');
  await press('Done');
  await read('Robin Sample');
  expect(journey.complaints).toEqual([]);
});
