/*
 * Runs the bridge service against a page whose phone entries are stubbed as globals. A test stubs
 * the entries it needs, calls the service, and then lets either the recorded phone or the stub
 * itself answer, so that arguments, results and failures can be compared. Service and stubs last
 * for one test only, which is why a test that needs entries puts them there itself.
 */
import { NgZone } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, from, type Observable } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { globals, members } from '#bridge/operations';
import { recordPhone } from '#bridge/testing/phone';
import { type Phone, PHONE } from '#core/device/phone';
import { BridgeService } from './bridge-service';

let service: BridgeService;

beforeEach(() => {
  TestBed.resetTestingModule();
  // Whatever injects PHONE gets the very instance under test, because the factory asks the same
  // injector for it.
  TestBed.configureTestingModule({
    providers: [{ provide: PHONE, useFactory: (): Phone => TestBed.inject(BridgeService) }],
  });
  service = TestBed.inject(BridgeService);
});

afterEach(() => vi.unstubAllGlobals());

/**
 * In order: title, call, the name under which the phone is asked, the arguments that reach it, its
 * raw answer, and what the subscriber gets. The third row changes both ways: "1234" goes out in
 * Base64 as "MTIzNA==", and of the answer's two fields only "c0de" comes back.
 */
const answers: [
  string,
  (phone: BridgeService) => Observable<unknown>,
  string,
  unknown[],
  unknown,
  unknown,
][] = [
  [
    'a member',
    (phone) => phone.getStatusBarHeight(),
    'NativeFrameworkPlugin.getStatusBarHeight',
    [],
    '{"statusBarHeight":20}',
    { statusBarHeight: 20 },
  ],
  [
    'a global',
    (phone) => phone.decryptAESDataFlash('c0de'),
    'RSAPlugin.decryptAESData',
    ['c0de'],
    { decryptedData: '42' },
    { decryptedData: '42' },
  ],
  [
    'a global, in part',
    (phone) => phone.getR47DoubleEncryptionObservable(',a', '1234'),
    'RSAPlugin.getDoubleEncryption',
    [',a', 'MTIzNA=='],
    { ivNumber: '', encrytedvalue: 'c0de' },
    'c0de',
  ],
  [
    'the member that fits',
    (phone) => phone.showScreenshotWithLoader(false),
    'NativeFrameworkPlugin.hideScreenshotWithLoader',
    [],
    'OK',
    true,
  ],
];

it.each(answers)('asks once and streams the answer of %s', (_, call, name, args, answer, result) => {
  // The globals lie directly on the page, the members together under `nativePlugin`.
  for (const [entry, operation] of Object.entries({ ...globals, nativePlugin: members }))
    vi.stubGlobal(entry, operation);
  const asked = recordPhone();
  const heard: unknown[] = [];
  const stream = call(service);
  // Each value adds two items, itself and whether it arrived in Angular's zone. The answer is
  // given outside that zone, so `true` means the service has gone back in.
  stream.subscribe((value) => heard.push(value, NgZone.isInAngularZone()));
  asked[0]?.success?.(answer);
  expect(heard).toEqual([result, true]);
  // This subscriber comes after the answer and still gets it, while `asked` must hold a single
  // call.
  stream.subscribe((value) => heard.push(value));
  expect(heard).toEqual([result, true, result]);
  expect(asked).toMatchObject([{ name, args }]);
});

it('puts the callbacks where the entry expects them', async () => {
  // Callbacks come first here and the list third. Echoing the list proves that it landed in its
  // place.
  vi.stubGlobal('openMultiplePDF', (succeed: (answer: unknown) => void, _fail: unknown, list: unknown) =>
    succeed(list),
  );
  // Here an unused value precedes a single callback that takes the error first, so "offline" has
  // to become a rejection.
  vi.stubGlobal('nativePlugin', {
    refreshDashboardData: (_unused: unknown, callback: (error: unknown, result?: unknown) => void) =>
      callback('offline'),
  });
  const documents = [{ url: 'terms.pdf' }];
  await expect(firstValueFrom(service.openMultiplePDF(documents))).resolves.toBe(documents);
  await expect(service.refreshDashboardData()).rejects.toBe('offline');
});

it('fails in the way of each kind where the page has no such entry', async () => {
  const missing = /^This page has no /;
  for (const answer of [
    service.customerProfile,
    service.getEnvironmentName(),
    service.openLinkInBrowser('/help'),
    from(service.refreshDashboardData()),
  ])
    await expect(firstValueFrom(answer)).rejects.toThrow(missing);
  // With no result there is nothing to carry a failure, so the call must simply return.
  expect(() => service.showTransparentLoader(true)).not.toThrow();
});

it('gives up on a phone that stays silent, but not on a customer who takes his time', () => {
  vi.useFakeTimers();
  vi.stubGlobal('nativePlugin', members);
  recordPhone();
  const failures: string[] = [];
  const note = (name: string) => ({ error: () => failures.push(name) });
  service.identityServiceGetTransmitSigningRule().subscribe(note('the rule'));
  service.identityServiceTransmitSigning(['bill_pay', 'transactionDetails', {}]).subscribe(note('the sheet'));
  expect(failures).toEqual([]);
  // The phone never answers. One minute exceeds the limit of the rule, while the sheet waits for
  // the customer and must still be pending.
  vi.advanceTimersByTime(60_000);
  expect(failures).toEqual(['the rule']);
  vi.useRealTimers();
});

it('uncovers the first screen, whichever splash screen lies over it', () => {
  vi.useFakeTimers();
  vi.stubGlobal('clearSplashScreen', globals.clearSplashScreen);
  vi.stubGlobal('r47ClearSplashScreen', globals.r47ClearSplashScreen);
  const asked = recordPhone();
  service.clearSplashScreen();
  // Runs out the timers first, so that a delayed hide counts in the order too.
  vi.runAllTimers();
  expect(asked.map(({ name }) => name)).toEqual(['R47CustomSplashScreen.hide', 'CustomSplashScreen.hide']);
  vi.useRealTimers();
});

it('reads the profile afresh for each subscriber', async () => {
  let reads = 0;
  vi.stubGlobal('nativePlugin', {
    getCustomerProfile: (callback: (error: null, profile: object) => void) =>
      callback(null, { customerID: String(++reads) }),
  });
  const { customerProfile } = service;
  // Taking the stream asks nothing; only subscribing does. A replayed answer would give "1" twice
  // below.
  expect(reads).toBe(0);
  expect(await firstValueFrom(customerProfile)).toMatchObject({ customerID: '1' });
  expect(await firstValueFrom(customerProfile)).toMatchObject({ customerID: '2' });
});

it('takes the back button from the first listener to the last, and tells only the latest', () => {
  const registerForBackPress = vi.fn<(callback: (error: null) => void) => void>();
  const unregisterForBackPress = vi.fn();
  vi.stubGlobal('nativePlugin', { registerForBackPress, unregisterForBackPress });
  const heard: string[] = [];
  const screen = service.onBackPressed().subscribe(() => heard.push('screen'));
  const sheet = service.onBackPressed().subscribe(() => heard.push('sheet'));
  // Both presses go through the callback of the first registration: the first reaches only
  // "sheet", the second, once that has left, "screen".
  const press = () => registerForBackPress.mock.calls[0]?.[0](null);
  press();
  sheet.unsubscribe();
  press();
  expect(heard).toEqual(['sheet', 'screen']);
  expect(unregisterForBackPress).not.toHaveBeenCalled();
  screen.unsubscribe();
  expect(unregisterForBackPress).toHaveBeenCalledOnce();
  expect(registerForBackPress).toHaveBeenCalledOnce();
});
