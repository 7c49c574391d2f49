/** The stretches that many roads share: into the app, through its menu, and out. */
import type { Locator } from 'playwright-core';
import { expect } from 'vitest';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { customer } from '#stand-ins/bank/customer';
import { answer, button, field, fill, heading, press, read, type } from './screen';
import { address, answered, bank, page, requests } from './start';

const unlockCode = '135790';

/** Without a path, what the phone opens. */
export const open = (path = '') => page.goto(address + path);
/** A route of the container, in a web view of its own. */
export const openScreen = (route: string) => open(`r47/index.r47.html#/${route}`);
export const openLegacySignOn = () => open('QVRWEB/ktcoreindex#signon');

/** Takes a signed-on customer to the first of the legacy pages. */
export async function openLegacyHome(): Promise<void> {
  // Until the bank has greeted them, the legacy pages lead to the app.
  const greeted = page.waitForEvent('requestfinished', (request) => /presignon\/init/.test(request.url()));
  await Promise.all([greeted, open()]);
  await page.locator('app :is(h1, h2)').filter({ visible: true }).first().waitFor();
  // The container shows its first screen a moment before it has written the address, and would lead back there.
  await page.waitForURL(/#\//);
  await page.evaluate('KT.globalNav.HomeIconClick()');
  await read('Hello, ');
}

/** From there to the details of an account, by a link as an alert on the phone brings it. */
export async function openLedger(accountName: string): Promise<void> {
  const { books } = bank.customer();
  const account = books.accounts().find(({ name }) => name === accountName);
  await page.evaluate(`deepLinkInitiation('DP-ADA;acc=${account?.number}')`);
  await press('Yes');
}

/** On the sign-on page of either generation. What the bank says to it is for the journey to read. */
export async function signOn(userId: string = customer.userId, password: string = customer.password) {
  await fill({ 'User ID': userId, Password: password });
  await field('Password').press('Enter');
}

/** On the container's sheet, which is about to rise. */
export async function giveCodeByMessage(code = codeByMessage): Promise<void> {
  await heading('Enter your one-time code').waitFor();
  for (const digit of code) await button(digit).tap();
}

/** With which his soft token signs. */
export async function giveUnlockCode(): Promise<void> {
  await heading('Enter your unlock code').waitFor();
  for (const digit of unlockCode) await button(digit).tap();
}

export async function giveCodeInLegacyPage(): Promise<void> {
  await type({ 'Enter One-Time Password': codeByMessage });
  await press('Continue');
}

/** Who is about to sign something, and has no soft token in this phone, sets it up first. */
export async function setUpSoftToken(): Promise<void> {
  await press('Set up now');
  await giveCodeByMessage();
  for (const words of ['Create your unlock code', 'Enter it once more']) {
    await read(words);
    await type({ 'Unlock code': unlockCode });
  }
  await press('Done');
}

/** Until the page has all that it has asked for, asks for nothing more, and no legacy page is on its way. */
export async function settle(): Promise<void> {
  const loader = page.locator('dialog.loader[open]');
  for (let known = -1; known < requests.length;) {
    known = answered;
    // A busy page comes to this once it is through, and may have asked for more by then.
    await page.evaluate("scheduler.postTask(() => {}, { priority: 'background' })");
    await page.waitForTimeout(20);
  }
  await loader.waitFor({ state: 'detached' });
}

/** Waits for what lies behind a step-up, and gives the code from the message if either generation asks for it. */
export async function passStepUp(behind: Locator): Promise<void> {
  const keyPad = heading('Enter your one-time code');
  const legacyField = field('Enter One-Time Password');
  await behind.or(keyPad).or(legacyField).first().waitFor();
  // A screen may stand there before it has asked for the proof, and for a moment before it says that it waits.
  const waits = page.getByRole('status', { name: 'Please wait' }).first();
  let still = 0;
  const hasSettled = async () => {
    still = (await waits.isHidden()) ? still + 1 : 0;
    return still > (answered < requests.length ? 8 : 2) || (await keyPad.isVisible());
  };
  await expect.poll(hasSettled, { interval: 20 }).toBe(true);
  if (await keyPad.isVisible()) await giveCodeByMessage();
  else if (await legacyField.isVisible()) await giveCodeInLegacyPage();
  await behind.waitFor();
}

export async function chooseInLegacyMenu(row: string): Promise<void> {
  await press('Menu');
  await press(row);
}

export async function signOffInLegacyMenu(): Promise<void> {
  await chooseInLegacyMenu('Sign off');
  await answer('Sign off');
}

/** What the bank's books say, such as "84250.75". */
export function balance(name: string): string | undefined {
  const { books } = bank.customer();
  const account = books.accounts().find((one) => one.name === name);
  return account && books.balance(account).toFixed(2);
}

/** What the customer has paid to somebody, the latest first of each account. */
export function paidTo(name: string): readonly string[] {
  const { books } = bank.customer();
  return books
    .accounts()
    .flatMap((account) => books.postings(account))
    .filter(({ counterpart }) => counterpart === name)
    .map(({ amount }) => amount.toFixed(2));
}
