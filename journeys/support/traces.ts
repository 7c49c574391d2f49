/** What a customer leaves behind: looked for in the page, in what outlives it, and in the memory. */
import { expect } from 'vitest';
import { settings } from '#base/settings';
import type { AppSource } from '#core/market/common-service';
import type { Customer } from '#stand-ins/bank/books/customers';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  heading,
  homeSheet,
  hostAs,
  open,
  openScreen,
  page,
  press,
  read,
  settle,
  signOn,
  start,
  takeWay,
  tap,
} from './journey';
import { findInMemory } from './memory';

/** Whatever tells of this customer and of no other. Every id of his begins with his number. */
export function tracesOf({ name, userId, password, number, contact, books }: Customer): RegExp {
  const accounts = books.accounts();
  const balances = accounts.map((account) => books.balance(account).abs().toFixed(2));
  const words = [
    name,
    userId,
    password,
    `(?<!\\d)${number}`,
    contact.email,
    ...accounts.map(({ number }) => number),
  ];
  // Between the digits of an amount may stand any market's separators.
  const amounts = balances
    .filter((balance) => balance.length > 6 && !balance.endsWith('.00'))
    .map((balance) => [...balance.replace('.', '')].join('\\D?'));
  return new RegExp([...words, ...amounts].join('|'));
}

/** The document with its hidden parts and fields, the address, and what outlives a reload. */
const whatThePageHolds = () =>
  page.evaluate(() => ({
    document: document.documentElement.outerHTML,
    fields: JSON.stringify(
      [...document.querySelectorAll('input, textarea')].map((box) => (box as HTMLInputElement).value),
    ),
    address: location.href + JSON.stringify(history.state),
    localStorage: JSON.stringify(localStorage),
    sessionStorage: JSON.stringify(sessionStorage),
    cookies: document.cookie,
  }));

export async function findInPage(traces: RegExp): Promise<string[]> {
  const places = Object.entries(await whatThePageHolds());
  return places.flatMap(([place, text]) => traces.exec(text)?.map((trace) => `${place}: ${trace}`) ?? []);
}

export const findLeaks = async (traces: RegExp) => [
  ...(await findInPage(traces)),
  ...(await findInMemory(traces)),
];

const hasLegacyPages = () => page.evaluate<boolean>('"KT" in window');

export async function goTo(route: string): Promise<void> {
  const inLegacyPage = `KT.containerSwitch.redirectToContainerPage('/${route}')`;
  await page.evaluate((await hasLegacyPages()) ? inLegacyPage : `location.hash = '/${route}'`);
}

async function showLanding({ name }: Customer): Promise<void> {
  await goTo('postlogin/dashboard/dashboard_101');
  await page.locator('app').getByRole('heading', { name }).waitFor();
}

export async function showLegacyHome({ name }: Customer): Promise<void> {
  await page.evaluate('KT.globalNav.HomeIconClick()');
  await read(`Hello, ${name}`);
}

/** He signs on where he is asked to, and lets both sides know him. */
export async function comeIn(customer: Customer): Promise<void> {
  if (await homeSheet().isVisible()) await takeWay('Sign on');
  // The legacy pages say why the last session is over.
  if (await dialog().isVisible()) await answer();
  await settle();
  if (!(await field('User ID').isVisible())) await goTo('main');
  await signOn(customer.userId, customer.password);
  await read(customer.name);
  if (await hasLegacyPages()) await showLegacyHome(customer);
  await showLanding(customer);
  // Two screens of his for the back button to find.
  await press('Settings');
  await heading('Settings').waitFor();
  await showLanding(customer);
}

/** The end finds a challenge pending, with a digit typed. */
async function beginStepUp(): Promise<void> {
  await goTo('auth/PNSettings_050');
  await tap(page.locator('app .page-actions button').first());
  await button('2').tap();
}

export async function expectNothingLeft(
  customer: Customer,
  ending: string,
  search = findLeaks,
): Promise<void> {
  const traces = tracesOf(customer);
  await expect.poll(() => findInPage(traces), { message: ending, timeout: 10_000 }).toEqual([]);
  await settle();
  expect(await search(traces), ending).toEqual([]);
  await page.context().setOffline(false);
  for (let steps = 0; steps < 2; steps++) {
    await page.goBack();
    await settle();
    expect(await findInPage(traces), `back from ${ending}`).toEqual([]);
  }
}

export async function begin(mode: AppSource, webView: 'shared' | 'own'): Promise<[Customer, Customer]> {
  await start();
  await hostAs(mode);
  await page.clock.install();
  await (webView === 'own' ? openScreen('') : open());
  await page.locator('app > router-outlet + *').waitFor({ state: 'attached' });
  return [bank.customer('demo-wealth'), bank.customer('demo-cards')];
}

/** Opens one after another. */
export async function see(screens: readonly string[]): Promise<void> {
  for (const screen of screens) {
    await goTo(screen);
    await settle();
  }
}

/** His session runs out in the middle of a step-up. */
export async function expectForgotten(customer: Customer, afterwards: string): Promise<void> {
  await showLanding(customer);
  await beginStepUp();
  await page.clock.fastForward(settings.services.sessionTimeout);
  await heading('Please sign on again').waitFor();
  expect(await page.locator('app-sheets key-pad').count()).toBe(0);
  await expectNothingLeft(customer, afterwards);
}
