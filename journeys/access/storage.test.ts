/** A phone whose storage is full, or closed to the app, keeps nobody from signing on, or off. */
import { describe, expect, it } from 'vitest';
import {
  complaints,
  field,
  open,
  page,
  press,
  read,
  sent,
  signOffInLegacyMenu,
  signOn,
  start,
} from '../support/journey';

const fill = `for (const store of [localStorage, sessionStorage])
  for (let text = 'x'.repeat(2 ** 20); text; )
    try { store.setItem(Math.random(), text); } catch { text = text.slice(1 + text.length / 2); }`;
const close = `for (const name of ['localStorage', 'sessionStorage'])
  Object.defineProperty(window, name, { get() { throw new DOMException('No', 'SecurityError'); } });`;

describe.each([
  ['full', fill],
  ['closed', close],
])('where it is %s', (_, spoil) => {
  async function arrive(entry: string): Promise<void> {
    await start();
    await page.addInitScript(spoil);
    await open(entry);
    await press('Sign on');
    await signOn();
    await read('Robin Sample');
  }

  it('signs off in the container', async () => {
    await arrive('r47/index.r47.html');
    await press('Sign off');
    await field('User ID').waitFor();
    expect(await page.getByText('Robin Sample').count()).toBe(0);
    expect(sent('signOff')).toBe(1);
    expect(complaints).toEqual([]);
  });

  it('signs off in the legacy pages', async () => {
    await arrive('');
    await page.evaluate('KT.globalNav.HomeIconClick()');
    await read('Hello, Robin Sample');
    await signOffInLegacyMenu();
    await page.locator('#kettro-SignOn').waitFor();
    expect(await page.getByText('Robin Sample').count()).toBe(0);
    expect(sent('signoff')).toBe(1);
    expect(complaints).toEqual([]);
  });
});
