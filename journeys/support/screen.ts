/** What a customer sees and does on any screen. Things are found as he finds them: by role and by their words. */
import { setTimeout as pause } from 'node:timers/promises';
import type { Locator } from 'playwright-core';
import { expect, onTestFinished } from 'vitest';
import { barriers } from './accessibility';
import { remember } from './last-look';
import { keepPicture } from './pictures';
import { page } from './start';

type Entries = Readonly<Record<string, string>>;

export const button = (name: string) => page.getByRole('button', { name, exact: true });
export const heading = (name: string) => page.getByRole('heading', { name });
/** A heading with these very words. */
export const title = (name: string) => page.getByRole('heading', { name, exact: true }).first();
/** A row, a tile or a button with these words. */
export const row = (name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true }).first();
/** A row on a page that lies over another one with such a row. */
export const lastRow = (name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true }).last();
export const dialog = () => page.getByRole('dialog');
/** What the dialog, the sheet or the list over the page offers; without a name the last of it. */
export const option = (name: string | RegExp = /.*/) =>
  dialog().getByRole('button', { name }).filter({ visible: true }).last();
export const field = (label: string) =>
  page
    .getByRole('textbox', { name: label, exact: true })
    .or(page.getByLabel(label, { exact: true }).and(page.locator(':not([role=region])')))
    .filter({ visible: true });

/** Waits until these words show. */
export const read = (text: string | RegExp, within: Pick<Locator, 'getByText'> = page) =>
  within.getByText(text).filter({ visible: true }).first().waitFor();

/** People take a moment from one tap to the next. */
const usualPause = 100;
let betweenTaps = usualPause;
let lastTap = 0;

/** For this journey, where two quick taps count as one. */
export function tapCalmly(): void {
  betweenTaps = 250;
  onTestFinished(() => void (betweenTaps = usualPause));
}

export async function tap(target: Locator): Promise<void> {
  await pause(Math.max(0, lastTap + betweenTaps - Date.now()));
  await target.click();
  lastTap = Date.now();
}

export const press = (name: string) => tap(button(name));
/** Of a few views of one thing. */
export const tab = (name: string) => page.getByRole('tab', { name, exact: true });
export const turnTo = (name: string) => tap(tab(name));
export const tapRow = (name: string | RegExp) => tap(lastRow(name));
export const answer = (name?: string | RegExp) => tap(option(name));

/** To a question of a form. */
export async function say(question: string, choice: string): Promise<void> {
  await tap(page.getByLabel(question).getByText(choice, { exact: true }));
  remember(question, choice, false);
}

/** Opens a list by its row, and takes entries of it. */
export async function pick(list: string | RegExp, ...entries: readonly (string | RegExp)[]): Promise<void> {
  await tapRow(list);
  for (const entry of entries) {
    await answer(entry);
    if (typeof entry === 'string') remember(String(list), entry, false);
  }
}

export const pressPhoneBack = () => page.keyboard.press('F2');

/**
 * A legacy page's loader comes a turn after the tap. Until it goes, the page swallows keys, and may be on its way out.
 * Under a sheet of the phone it waits for the customer.
 */
async function outlastLoader(): Promise<void> {
  await page.evaluate(() => new Promise((done) => setTimeout(done)));
  await page.locator('body:not(:has(> dialog.card)) dialog.loader[open]').waitFor({ state: 'detached' });
  await page.locator('body:not(:has(> dialog.card)) .phone-waiting').waitFor({ state: 'detached' });
}

async function freeField(label: string): Promise<Locator> {
  await field(label).waitFor();
  await outlastLoader();
  return field(label);
}

/** Replaces what stands in the fields with these labels, as pasting does. */
export async function fill(entries: Entries): Promise<void> {
  for (const [label, text] of Object.entries(entries)) {
    const box = await freeField(label);
    // An amount field writes its text anew for whoever comes to it.
    await box.focus();
    await box.fill(text);
    remember(label, text, true);
  }
}

/** Key by key, for fields that hear each. */
export async function type(entries: Entries): Promise<void> {
  for (const [label, text] of Object.entries(entries)) {
    await (await freeField(label)).pressSequentially(text);
    remember(label, text, true);
  }
}

/** Opens a legacy page's field that is chosen over the page, and takes an entry. */
export async function choose(label: string, entry: string | RegExp): Promise<void> {
  await tap(page.getByRole('combobox', { name: label, exact: true }));
  await answer(entry);
  if (typeof entry === 'string') remember(label, entry, false);
}

/** Looks at the page as it stands: a picture for people, and nobody may be kept out. */
export async function look(name: string): Promise<void> {
  await outlastLoader();
  await keepPicture(page, name);
  expect(await barriers(page)).toEqual([]);
}

/** On a phone of the smallest size, too. */
export async function lookAtBothSizes(name: string): Promise<void> {
  await look(name);
  const size = page.viewportSize();
  await page.setViewportSize({ width: 320, height: 700 });
  // What has become longer than the page can be scrolled by keys only once it has been measured.
  await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done, 50))));
  await look(`${name}, small`);
  if (size) await page.setViewportSize(size);
}

/** All that the document holds, seen or not: its markup, and what stands in its fields. */
export async function wholeDocument(): Promise<string> {
  const parts = await page.evaluate(() => [
    document.body.innerHTML,
    ...Array.from(document.querySelectorAll('input'), ({ value }) => value),
  ]);
  // The compiler's marks have digits, too, and any code may be among them.
  return parts.join('\n').replace(/ _ng(content|host)-[\w-]+(="")?/g, '');
}
