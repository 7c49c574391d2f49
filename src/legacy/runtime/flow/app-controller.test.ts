/*
 * Runs the flow against a bank server started for these tests. `beforeAll` prepares the folder,
 * server, token, globals, record and templates once, and the tests share them, while each replaces
 * the body of the document. Results are read from the controller's answers, the callbacks, the
 * recorded requests and the active page.
 */
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { globals } from '#bridge/operations';
import { startBankApart } from '#stand-ins/bank/apart';
import type { Bank } from '#stand-ins/bank/bank';
import { customer } from '#stand-ins/bank/customer';
import { exec } from '#stand-ins/phone/exec';
import { KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { pages } from '../../toolkit/pages';
import { addTemplates, type Rendered } from '../../toolkit/templates';
import * as crypto from '../crypto/crypto';
import { appController } from './app-controller';
import { openPage } from './views';

let bank: Pick<Bank, 'address' | 'close'>;
let folder: string;

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'flow-'));
  await mkdir(join(folder, 'QVRWEB'));
  // The page is nothing but the placeholder, so the text of the response is the token itself.
  await writeFile(join(folder, 'QVRWEB/ktcoreindex.html'), '{{csrfToken}}');
  bank = await startBankApart(folder);
  // Relative addresses, such as that of the next fetch, resolve against this URL, so it has to be
  // set first.
  window.happyDOM.setURL(bank.address);
  const token = await (await fetch('/QVRWEB/ktcoreindex')).text();
  Object.assign(globalThis, { ...globals, WJQ_CSRF_TOKEN: token, nativeShell: { exec } });
  loadRecord({ contextRoot: 'RUJQW', docRoot: 'QVRWEB' });
  Object.assign(KT, crypto.record);
  addTemplates({
    'kettro-SignOn': () => '<div data-role="page" id="kettro-SignOn"></div>' as Rendered,
    'kettro-account-summary': () => '<div data-role="page" id="kettro-account-summary"></div>' as Rendered,
  });
});

afterAll(async () => {
  // The server was given the folder, so it closes before the folder goes.
  await bank.close();
  await rm(folder, { recursive: true });
});

it('signs a customer on through the flow, and nobody but the bank can read the password', async () => {
  const requests = vi.spyOn(globalThis, 'fetch');
  const callback = vi.fn();
  // The second form has a `username` as well, with another value, so a mix-up of forms would send
  // the wrong user.
  document.body.innerHTML = `
    <form name="authenticateForm">
      <input name="username" value="${customer.userIdInUse}" />
      <input name="password" type="password" value="${customer.password}" />
      <input type="hidden" id="fek" />
    </form>
    <form name="other"><input name="username" value="nobody" /></form>`;
  const step = {
    appname: 'kettro',
    pagename: 'authenticate',
    screenName: 'ktro_signonauthenticate',
    callback,
  };

  // The first answer is an error that carries the names and the value for the next step; the
  // hidden input, which had no name, takes `fekName` and `fek` from it.
  const asked = await appController(step);
  expect(asked).toMatchObject({ status: 'error', errorCode: 'MULTILOGINERROR' });
  expect(document.querySelector<HTMLInputElement>('#fek')).toMatchObject({
    name: asked?.fekName,
    value: asked?.fek,
  });

  // The choice goes back under the names that the first answer gave, so this step can't be built
  // before that answer is in.
  const formModel = {
    [asked?.eiName ?? '']: 'terminatePrevSessionAndContinue',
    [asked?.fekName ?? '']: asked?.fek,
  };
  await expect(appController({ ...step, formModel })).resolves.toMatchObject({ errorCode: '0000' });
  // The callback hears of the error answer as well as of the success.
  expect(callback).toHaveBeenCalledTimes(2);
  expect(pages.activePage?.id).toBe('kettro-account-summary');

  const sent = requests.mock.calls.map(([address, init]) => {
    const body = init?.body as URLSearchParams | undefined;
    return `${address as string} ${body?.toString()}`;
  });
  // Both words are plain letters and digits, which URL encoding leaves as they are, so clear text
  // in an address or a body would be found here.
  expect(sent.join()).not.toMatch(/Quenlo2026|terminate/);
  expect(sent.filter((line) => line.includes('init.jws'))).toHaveLength(1);
  expect(KT.getE2EData?.()).toMatchObject({ eid: 'key-1', publicKeyExp: '010001' });
});

it('tells each caller of its own failure, and has passwords typed again', async () => {
  document.body.innerHTML = '<input type="password" value="secret" />';
  const emptied = vi.fn();
  document.querySelector('input')?.addEventListener('input', emptied);
  // Only the next request fails; later ones go through to the real `fetch`.
  vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('no network'));
  const callbacks = [vi.fn(), vi.fn()];
  const outcomes = callbacks.map(async (errCallback) =>
    appController({ appname: 'kettro', pagename: 'signon', errCallback }),
  );
  // `allSettled` waits for both calls, where `all` would stop at the first rejection.
  await expect(Promise.allSettled(outcomes)).resolves.toMatchObject([
    { status: 'rejected' },
    { status: 'fulfilled' },
  ]);
  expect(callbacks.map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  expect(document.querySelector('input')?.value).toBe('');
  // Buttons and drawn digits go by it.
  expect(emptied).toHaveBeenCalled();
});

it('keeps a popup on the current page, and the mode in which the flow began', async () => {
  document.body.innerHTML = '<div data-role="page" id="start" class="ui-page-active"></div>';
  const shown = [];
  // The order matters: the popup must leave `start` active, and the run without a mode then moves
  // on from there.
  for (const viewmode of ['popup', ''] as const) {
    await appController({
      appname: 'kettro',
      pagename: 'signon',
      screenName: 'ktro_common_noForm',
      viewmode,
    });
    shown.push(pages.activePage?.id);
  }
  expect(shown).toEqual(['start', 'kettro-SignOn']);
});

it('opens a page by its address, or says that it cannot', async () => {
  document.body.innerHTML = '';
  const failed = vi.fn();
  // The listener sits on the document, which outlasts this test; `once` takes it off after the
  // event.
  document.addEventListener('pagechangefailed', failed, { once: true });
  await openPage('QVJ/signon/signon.action');
  expect(pages.activePage?.id).toBe('kettro-SignOn');
  await expect(openPage('XJZ/initxjz.action')).rejects.toMatchObject({ status: 404 });
  expect(failed).toHaveBeenCalledTimes(1);
});
