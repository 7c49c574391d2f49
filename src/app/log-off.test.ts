/*
 * Ends sessions by refused calls, by news from other tabs and by the app itself, and checks which
 * steps LogOff takes and in what order. The stubs write into one shared list, done, which
 * beforeEach empties before it signs a customer in and calls listen(). Leaving is asynchronous, so
 * the tests wait for the list instead of reading it at once.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { beforeEach, expect, it, vi } from 'vitest';
import { onPageEvent } from '#base/page-events';
import { session } from '#base/session';
import { AppController } from '#core/calls/app-controller';
import { type AppSource, CommonService } from '#core/market/common-service';
import { startApp } from '#core/testing/screen';
import { LogOff } from './log-off';

let done: string[];
const note = (name: string) => () => void done.push(name);

const legacyPages = {
  getR47Flow: () => ({ renderBlankView: note('blank view') }),
  globalNav: { goToSignonPage: note('legacy sign-on') },
  util: { multiLoginError: note('why') },
};

beforeEach(() => {
  done = [];
  // The third argument of route is the address, so /main in the list means the container's sign-on
  // page.
  startApp().route.mockImplementation((_, __, target) => void done.push(target));
  // push returns the new length, which is above 0, so the navigation resolves to true.
  vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockImplementation((target) =>
    Promise.resolve(done.push(target as string) > 0),
  );
  vi.stubGlobal('nativePlugin', { logoffUser: note('phone') });
  vi.spyOn(console, 'error').mockReturnValue();
  session.signOn();
  TestBed.inject(LogOff).listen();
});

/**
 * Source and record together decide the door: without phone screens, a QJV_ source that has a
 * record leads to the legacy pages, and the rest go to the container's sign-on page.
 */
function host(source: AppSource, record?: object): void {
  vi.stubGlobal('KT', record);
  vi.spyOn(TestBed.inject(CommonService), 'appSource', 'get').mockReturnValue(source);
}

it.each<[AppSource, object | undefined, readonly string[]]>([
  ['CO_NATIVE', legacyPages, ['phone']],
  ['QJV_NATIVE', undefined, ['phone']],
  ['CO_HYBRID', legacyPages, ['/main']],
  ['QJV_HYBRID', undefined, ['/main']],
  ['QJV_BROWSER', legacyPages, ['blank view', 'legacy sign-on', 'why']],
])('ends once what the bank has ended, and leaves %s by its own door', async (source, record, steps) => {
  host(source, record);
  vi.stubGlobal('fetch', () => Promise.resolve(new Response('{}', { status: 401 })));
  // Both calls get a 401, yet the steps appear once: after the first end the session is no longer
  // a customer's, and the handler returns early.
  for (const service of ['cards/cardListing', 'moneyLock/getHoldingAccounts'] as const)
    TestBed.inject(AppController)
      .call(service)
      .subscribe({ error: () => {} });
  await vi.waitFor(() => expect(done).toEqual(['/none', ...steps]));
  expect(session.state).toBe('visitor');
});

it('ends the session here that another device has taken over', async () => {
  host('QJV_BROWSER', legacyPages);
  // The status is 200 here, so it is the error code in the body that ends the session.
  vi.stubGlobal('fetch', () =>
    Promise.resolve(Response.json({ status: 'error', errorCode: 'MULTILOGINERROR' })),
  );
  TestBed.inject(AppController)
    .step('setuppushnotification/manageAlerts', '', {})
    .subscribe({ error: () => {} });
  await vi.waitFor(() => expect(done).toEqual(['/none', 'blank view', 'legacy sign-on', 'why']));
});

it('has the legacy pages say why the bank has locked a customer out', async () => {
  const multiLoginError = vi.fn();
  host('QJV_BROWSER', { ...legacyPages, util: { multiLoginError } });
  // The bank's words reach the legacy pages only for a locked account; for other codes the handler
  // passes on an empty string.
  const errorData = { code: 'MFA_LOCKED', errorMsg: 'Too many codes were wrong.' };
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json({ rs: { errorData } }, { status: 401 })));
  const body = { id: '1', code: '1' };
  TestBed.inject(AppController)
    .call('interdiction/answer', { body })
    .subscribe({ error: () => {} });
  await vi.waitFor(() => expect(multiLoginError).toHaveBeenCalledWith({ errorMsg: errorData.errorMsg }));
});

it('asks the legacy side for its own view where the blank one can not be shown', async () => {
  // An empty record still counts as a legacy side but has no getR47Flow: the call for the blank
  // view throws, and the page event takes its place.
  host('QJV_HYBRID', {});
  const stop = onPageEvent(document, 'r47:backToKT', note('own view'));
  TestBed.inject(LogOff).logoffUser();
  await vi.waitFor(() => expect(done).toContain('own view'));
  // The listener sits on document, which outlives this test.
  stop();
});

it('makes way for another customer who signs on in another tab, and for no other news from there', async () => {
  host('CO_BROWSER', legacyPages);
  session.signOn('1');
  const tab = new BroadcastChannel('sign-ons');
  // The customer's own id changes nothing, while the next one ends his session. The exact list
  // proves that he left only once.
  tab.postMessage('1');
  tab.postMessage('2');
  await vi.waitFor(() => expect(done).toEqual(['/none', '/main']));
  tab.close();
});

it('leaves with the customer when he signs off in another tab, and stays with any other', async () => {
  host('CO_BROWSER', legacyPages);
  session.signOn('1');
  const tab = new BroadcastChannel('sign-ons');
  const heard = vi.fn();
  tab.addEventListener('message', ({ data }) => heard(data));
  // News about customer 2 must pass by customer 1; only the message after it makes him leave.
  tab.postMessage({ ended: '2' });
  tab.postMessage({ ended: '1' });
  await vi.waitFor(() => expect(done).toEqual(['/none', '/main']));
  // The last message has ended the session, and a visitor would ignore the next one.
  session.signOn('1');
  // That tab doesn't know whom it has signed off.
  tab.postMessage({});
  await vi.waitFor(() => expect(session.state).toBe('visitor'));
  session.signOn('1');
  session.end({ reason: 'signOff', by: 'legacy' });
  // Sign-ons are announced on the same channel, so only the last message counts. Its id is the one
  // remembered from the latest sign-on.
  await vi.waitFor(() => expect(heard).toHaveBeenLastCalledWith({ ended: '1' }));
  tab.close();
});

it('clears the screen of a customer who is in, also where a sign-on is given up', async () => {
  host('CO_BROWSER', legacyPages);
  session.end({ reason: 'abandoned', by: 'container' });
  await vi.waitFor(() => expect(done).toEqual(['/none', '/main']));
});
