/*
 * Plays sign-on, resume and sign-off through `LoginService` against a stubbed `fetch` that hands
 * out prepared replies one by one. A test queues the replies with `bankReplies`, calls the
 * service, and then compares the requests recorded in `taken` with the expected steps, or looks at
 * what the reply has changed in the store and the session services. The order of the replies
 * matters, since a reply goes to whichever request comes next.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import forge from 'node-forge';
import { lastValueFrom } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { makeServiceConfig } from '#core/app/service-config';
import { ServiceConfigService } from '#core/calls/service-config';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { CommonService } from '#core/market/common-service';
import { SessionService } from '#core/session/session-service';
import { AppStore } from '#core/stores/app-store';
import { profileIn } from '#core/stores/customer-profile';
import { LoginService } from './login-service';

const flow = { status: 'success', errorCode: '0000', fekName: 'key' };
const profile = { appMode: '3', accountClusters: [{ catagoryCode: '4' }] };
const asks = { ...flow, status: 'error', errorCode: 'MULTILOGINERROR', fek: 'asked' };
const welcomes = { ...flow, fek: 'in', ...profile };
const hasExpired = { status: 'error', errorCode: 'SPENT_KEY' };
const hasFailed = { status: 'error', errorCode: 'NO_SESSION' };

let login: LoginService;
let store: AppStore;
/**
 * Steps in the order in which they were sent. The list lasts through a test, so a second
 * `bankReplies` adds to it.
 */
let taken: string[];

/** The bank's replies to the steps of the flow, in this order. */
function bankReplies(...replies: object[]): void {
  vi.stubGlobal('fetch', (address: string, { body }: { readonly body: URLSearchParams }) => {
    // The last part of the address, the event and the key, without those that are absent:
    // `authenticate.jws terminatePrevSessionAndContinue asked`, or just `begin.jws`.
    taken.push([address.split('/').at(-1), body.get('_eventId'), body.get('key')].filter(Boolean).join(' '));
    const reply = replies.shift();
    // An empty queue stands for a bank that doesn't answer; `bankReplies()` without replies makes
    // use of it.
    if (!reply) return Promise.reject(new Error('Nobody answers'));
    // Told by identity, not by content: a spread copy of `hasFailed` would come with status 200.
    const status = reply === hasExpired ? 410 : reply === hasFailed ? 500 : 200;
    return Promise.resolve(Response.json(reply, { status }));
  });
}

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const config = makeServiceConfig({ ruleVersion: null, thick: null, developerMode: null, apiServer: '' });
  TestBed.inject(ServiceConfigService).setServiceConfig(config);
  login = TestBed.inject(LoginService);
  store = TestBed.inject(AppStore);
  taken = [];
});

/**
 * The password has the form that `thinClientEncrypt` gives: the key's id, `,b`, then hex digits.
 */
const inputs = { userId: 'demo', password: 'key-1,bc0de' };
const end = 'authenticate.jws terminatePrevSessionAndContinue';

it.each([
  { name: 'goes on', replies: [asks, welcomes], road: ['authenticate.jws', `${end} asked`] },
  {
    name: 'starts again when the flow has expired',
    replies: [asks, hasExpired, asks, welcomes],
    road: ['authenticate.jws', `${end} asked`, 'authenticate.jws', `${end} asked`],
  },
  {
    name: 'starts again, and the other session is gone by then',
    replies: [asks, hasExpired, welcomes],
    road: ['authenticate.jws', `${end} asked`, 'authenticate.jws'],
  },
])('ends the session at another device and $name', async ({ replies, road }) => {
  bankReplies(...replies);
  await lastValueFrom(login.login(inputs));
  expect(login.isLoggedIn).toBe(false);
  // The flow of the first `login` still waits for an answer. With this set, the second one goes on
  // with its key `asked` instead of authenticating from the beginning.
  login.concurrentSessionLogin = true;
  await lastValueFrom(login.login(inputs));
  expect(taken).toEqual(road);
  expect(store.getCustomerProfile()).toEqual(profileIn(profile));
  // The next customer's own credentials count again.
  expect(login.concurrentSessionLogin).toBe(false);
});

it.each([
  [false, 'authOTPPreProcessAgree'],
  [true, 'submit'],
])(
  'says yes to new terms in the step in which others say no, after a new password: %s',
  async (isAfter, step) => {
    bankReplies(welcomes);
    await lastValueFrom(login.acceptTerms(isAfter));
    expect(taken).toEqual([`authenticate.jws ${step}`]);
    expect(login.isLoggedIn).toBe(true);
  },
);

it('hears from the bank what the customer has proved, after it has forgotten him', async () => {
  const how = TestBed.inject(SessionService);
  const proved = () => [how.isTouchIdCustomer, how.enhancedBiometric, store.isSessionOTPAvailable()];
  async function comeBack() {
    login.clearPostLogoff();
    expect(proved()).toEqual([false, false, false]);
    bankReplies({ ...welcomes, isHRTLogin: true, sessionInterdictionDone: true });
    await lastValueFrom(login.resume());
  }
  // The enrolment counts from the next sign-on, not from the next link.
  how.isEnrolledForEnhanced = true;
  // The enrolment is stored as `agreed`, and only `inUse` makes a session enhanced. So the second
  // value stays false here, and turns true after the sign-on with the token below.
  await comeBack();
  expect(proved()).toEqual([true, false, true]);
  bankReplies(welcomes);
  await lastValueFrom(login.login({ userId: 'demo', biometricToken: 'token' }));
  await comeBack();
  expect(proved()).toEqual([true, true, true]);
  expect(store.getCustomerProfile()).toEqual(profileIn(profile));
});

// The columns are how he signs on, whether the enrolment was there before, and whether the session
// counts as enhanced, which takes both the token and the enrolment.
it.each([
  [{ biometricToken: 'token' }, true, true],
  [{ biometricToken: 'token' }, false, false],
  [{ password: 'secret' }, true, false],
])('knows a session opened by %j, enrolled %s, as enhanced: %s', async (secret, isEnrolled, isEnhanced) => {
  const how = TestBed.inject(SessionService);
  how.isEnrolledForEnhanced = isEnrolled;
  bankReplies({ ...welcomes, isHostDown: true });
  await lastValueFrom(login.login({ userId: 'demo', ...secret }));
  expect([how.enhancedBiometric, TestBed.inject(CommonService).isHostDown]).toEqual([isEnhanced, true]);
});

it('encrypts a secret so that only the bank can read it', async () => {
  const { privateKey, publicKey } = forge.pki.rsa.generateKeyPair(1024);
  store.setE2EData({
    eid: ' key-1 ',
    publicKeyMod: publicKey.n.toString(16),
    publicKeyExp: publicKey.e.toString(16),
  });
  // The result is the id, `,b` and the encrypted password in hex. Both id and password lose their
  // outer blanks, and the `ä` shows that the password is encrypted as UTF-8.
  const [id, secret = ''] = (await lastValueFrom(login.thinClientEncrypt(' pässword '))).split(',b');
  expect(id).toBe('key-1');
  expect(forge.util.decodeUtf8(privateKey.decrypt(forge.util.hexToBytes(secret)))).toBe('pässword');
});

it.each([undefined, { eid: 'key-1', publicKeyMod: '', publicKeyExp: '10001' }])(
  'encrypts nothing with the key %j',
  async (key) => {
    if (key) store.setE2EData(key);
    await expect(lastValueFrom(login.thinClientEncrypt('password'))).rejects.toThrow('no key');
  },
);

it('lets nobody in before the bank has heard that the last customer left', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  bankReplies();
  login.clearSession();
  await expect(lastValueFrom(login.resume())).rejects.toThrow('no answer');
  bankReplies(flow, flow, flow);
  for (let time = 0; time < 2; time++) await lastValueFrom(login.resume());
  // The first sign-off comes from `clearSession` and fails; the rejected `resume` adds no step.
  // The next `resume` signs off again before it begins, and the last one only begins, because the
  // bank has heard by then.
  expect(taken).toEqual(['signOff.jws', 'signOff.jws', 'begin.jws', 'begin.jws']);
});

it('lets the next customer in when the last one has signed on at another device before he left', async () => {
  // The sign-off is answered with `MULTILOGINERROR`, which counts as heard: `resume` sends no
  // second one.
  bankReplies(asks, flow);
  login.clearSession();
  await lastValueFrom(login.resume());
  expect(taken).toEqual(['signOff.jws', 'begin.jws']);
});

it.each([
  ['whom the bank no longer knows', flow, true, { ...flow, errorCode: 'NO_SESSION' }],
  ['whom the bank no longer knows, by a fault', flow, true, hasFailed],
  ['whom it still knows', welcomes, false, { ...flow, errorCode: 'NO_SESSION' }],
])('takes a refused sign-off of somebody %s for heard: %s', async (_, known, isHeard, answer) => {
  vi.spyOn(console, 'error').mockReturnValue();
  // The refusal alone doesn't settle it, so `begin.jws` asks whom the bank knows. A bare `flow`
  // names nobody, and the sign-off counts as heard; `welcomes` shows that he is still in, and it
  // stays unheard.
  bankReplies(answer, known, welcomes);
  login.clearSession();
  // `clearSession` isn't awaited, so the steps and then the state are polled for.
  await vi.waitFor(() => expect(taken).toEqual(['signOff.jws', 'begin.jws']));
  await vi.waitFor(() => expect(session.state).toBe(isHeard ? 'visitor' : 'signOffUnheard'));
});

it.each([{}, { transID: 'accsummary' }])(
  'asks whom the bank has let in where it has said no more than yes: %j',
  async (more) => {
    // The first reply says success but nothing of a customer, with or without `accsummary`; the
    // profile comes only with the second.
    bankReplies({ ...flow, ...more }, welcomes);
    await lastValueFrom(login.login(inputs));
    expect([login.isLoggedIn, ...taken]).toEqual([true, 'authenticate.jws', 'begin.jws']);
  },
);

it.each([
  [{ appMode: 3 }, true],
  [{ appMode: '1', customerID: 'c-1' }, false],
  [{ accountClusters: [] }, true],
  [{ customerID: 'c-1' }, true],
  [{ customerID: 'c-1', transID: 'TNC100' }, false],
  [{ customerID: 'c-1', transID: 'accsummary' }, true],
])('takes from the reply %j whether the customer is in: %s', async (reply, isIn) => {
  // Only one reply is queued, so the decision has to come from it. An id is enough by itself, but
  // not beside `appMode` 1 or `TNC100`; an empty list of clusters is enough too.
  bankReplies({ ...flow, ...reply });
  await lastValueFrom(login.login(inputs));
  expect(login.isLoggedIn).toBe(isIn);
});

it('takes nobody into a session whose sign-on has brought no answer', async () => {
  bankReplies();
  await expect(lastValueFrom(login.login(inputs))).rejects.toThrow('no answer');
  // The bank may have opened a session although its answer was lost, so `resume` signs off before
  // it begins.
  bankReplies(flow, flow);
  await lastValueFrom(login.resume());
  expect(taken).toEqual(['authenticate.jws', 'signOff.jws', 'begin.jws']);
});

it('keeps the session of a second try after a first one without an answer', async () => {
  bankReplies();
  await expect(lastValueFrom(login.login(inputs))).rejects.toThrow('no answer');
  // The second try signs off the doubtful session first. Its own success settles the matter: the
  // `resume` after it goes straight to `begin.jws`, where another sign-off would end the new
  // session.
  bankReplies(flow, welcomes, welcomes);
  await lastValueFrom(login.login(inputs));
  expect(await lastValueFrom(login.resume())).toBe(true);
  expect(taken).toEqual(['authenticate.jws', 'signOff.jws', 'authenticate.jws', 'begin.jws']);
});

it('leaves nothing of the customer behind, whether the bank answers or not', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  bankReplies(welcomes);
  await lastValueFrom(login.login(inputs));
  store.addCustStore('selectedCardId', 'card-1');
  const links = TestBed.inject(DeeplinkService);
  links.select({ key: 'WATCHLIST' });
  // The queue is empty by now, so the sign-off gets no answer. The checks follow without waiting:
  // the customer's data must be gone as soon as the call returns, not once the bank has replied.
  login.clearSession();
  expect(login.isLoggedIn).toBe(false);
  expect(store.getCustStore('selectedCardId')).toBeUndefined();
  expect(links.getSelectedRule()).toBeUndefined();
  expect(taken.at(-1)).toBe('signOff.jws');
});
