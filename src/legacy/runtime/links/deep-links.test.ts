import { beforeEach, expect, it, vi } from 'vitest';
import { onPageEvent } from '#base/page-events';
import { KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { appModes, setAppMode } from '../session/mode';
import { callDeeplink, deeplink, deepLinkInitiation } from './deep-links';
import { addEntries } from './entries';
import './features';

vi.mock('./from-container', () => ({ comeOver: () => Promise.resolve() }));

const openLedger = vi.fn();
addEntries({ ADA: openLedger });

const popup = () => document.querySelector('#commonPopup[open] .pop-co-content')?.textContent;
const press = (button: 'Left' | 'Right') => document.getElementById(`pop${button}Btn`)?.click();

beforeEach(() => {
  openLedger.mockClear();
  loadRecord({ http404ErrorMsg: 'no such page' });
  KT.DeepLinkParams = {};
  setAppMode(appModes.beforeSignOn);
});

it.each([
  ['DP-ADA;acc=7', 'ADA', '7'],
  ['DP-ADA;acc=7=8', 'ADA', '7'],
  ['DP-PaymentAndTransfer', 'PaymentAndTransfer', undefined],
  ['DP-ADA-extra', 'ADA', undefined],
  ['DP-ADA;x', 'ADA;x', undefined],
  ['XP-ADA', 'kept', undefined],
  ['DP', 'kept', undefined],
  ['DP-;acc=7', 'kept', undefined],
  ['', 'kept', undefined],
])('reads %j', (value, module, account) => {
  KT.DeepLinkParams = { DeepModule: 'kept' };
  deepLinkInitiation(value);
  expect([KT.DeepLinkParams.DeepModule, KT.DeepLinkParams.accNo]).toEqual([module, account]);
});

it.each([
  ['DP-ADA', {}],
  ['DP-ADA;acc=0070', { account: 70 }],
  ['DP-ADA;acc=90071992547409931', undefined],
  ['DP-ADA;acc=7e2', undefined],
  ['DP-constructor', undefined],
])('opens what %j leads to, or says that it cannot', (value, arrival) => {
  deepLinkInitiation(value);
  callDeeplink();
  expect(openLedger.mock.calls).toEqual(arrival ? [[arrival]] : []);
  if (!arrival) expect(popup()).toBe('no such page');
});

it('keeps a link until the customer has signed on, and no longer', () => {
  deepLinkInitiation('DP-ADA');
  deeplink.clearDeepParms();
  setAppMode(appModes.signedOn);
  callDeeplink();
  expect(openLedger).toHaveBeenCalledOnce();
  deeplink.clearDeepParms();
  expect(KT.DeepLinkParams).toEqual({});
});

it('holds a link to a newer feature until the container has started', async () => {
  const heard = vi.fn();
  const stop = onPageEvent(document, 'container:KTCommunication', heard);
  let start = (_hasCome: boolean) => {};
  const whenStarted = new Promise<boolean>((resolve) => (start = resolve));
  Object.assign(KT, { containerSwitch: { whenStarted } });
  deepLinkInitiation('DP-FHW');
  callDeeplink();
  await Promise.resolve();
  expect(heard).not.toHaveBeenCalled();
  start(true);
  await vi.waitFor(() =>
    expect(heard).toHaveBeenCalledWith({ type: 'deepLink', links: ['LUMORA_FHWREPORT'] }),
  );
  stop();
});

it('says in a browser that a link to a newer feature leads nowhere', () => {
  loadRecord({ http404ErrorMsg: 'only in the app', isThin: 'true' });
  deepLinkInitiation('DP-FHW');
  callDeeplink();
  expect(popup()).toBe('only in the app');
});

it('asks a signed-on customer first, and takes nothing of the address into the question', async () => {
  setAppMode(appModes.signedOn);
  location.hash = '#<img src=x onerror=alert(1)>';
  deepLinkInitiation('DP-ADA');
  expect(popup()).toContain('will be lost');
  expect(popup()).not.toContain('alert');
  press('Right');
  expect([openLedger.mock.calls, KT.DeepLinkParams]).toEqual([[], {}]);

  deepLinkInitiation('DP-ADA');
  press('Left');
  await vi.waitFor(() => expect(openLedger).toHaveBeenCalledOnce());
});

it.each([
  ['e-statement', ['', 'false', '', 'true', ''], 'To e-statement, e-statement'],
  ['', ['', 'false', '', 'true', ''], 'Sign on first'],
  ['e-statement', ['', 'true', '', 'true', ''], ''],
  ['e-statement', ['', 'false', '', '', ''], ''],
])('says on the sign-on page where a link to %j leads (%j)', (name, row, text) => {
  Object.assign(KT, {
    getDeeplinkFunction: () => ({ ADA: row }),
    getDeeplinkModuleSignonText: () => name,
    getDeeplinkSignonDynamicText: () => 'To {0}, {0}',
    getDeeplinkSignonGenericText: () => 'Sign on first',
  });
  document.body.innerHTML = '<p id="deeplinkSignonText">old</p>';
  deepLinkInitiation('DP-ADA');
  deeplink.displayMessageonSignon();
  const place = document.getElementById('deeplinkSignonText');
  expect([place?.textContent, place?.classList.contains('displayNone')]).toEqual([text, !text]);
});
