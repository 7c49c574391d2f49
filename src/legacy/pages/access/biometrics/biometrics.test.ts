/*
 * Drives the sign-on by finger against a recorded phone: the calls to the bridge collect in
 * `phone`, and a test answers them through their `success` callbacks. `openSignOn` has to come
 * first, since it sends the first lookup, and then one `answer` settles one user of the search.
 * Timers are faked, so the pause before the lookup and the patience with a silent phone pass at
 * once. The link, the hidden fields and `touchID` show the outcome.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Scope } from '#base/scope';
import { globals as device } from '#bridge/families/device';
import { globals as identity } from '#bridge/families/identity';
import { type Asked, recordPhone } from '#bridge/testing/phone';
import { KT } from '#legacy/record/record';
import { Sandbox } from '#legacy/runtime/page/hub';
import { loadRecord } from '#legacy/testing/record';
import '#legacy/toolkit/toolkit';
import { record } from './pages';
import { setMaxTryFlag } from './stored';
import { cancelLabel, touchID } from './touch-id';

let phone: Asked[];

/**
 * The id 'constructor' is also a property that plain objects inherit, so a list of users kept in
 * an object and read carelessly would find an entry for him that nobody stored.
 */
const names = new Map([
  ['constructor', 'Sam'],
  ['kim', 'Kim'],
]);

const valueOf = (id: string) => document.querySelector<HTMLInputElement>(`#${id}`)?.value;
/**
 * Null while the link is hidden, so `link()?.disabled` is undefined when no finger is offered.
 */
const link = () => document.querySelector<HTMLButtonElement>('#touchIDLink:not(.displayNone)');

/** The phone says whether it knows the finger of the user whom it was asked about last. */
async function answer(isEnabled: boolean): Promise<void> {
  // Only the latest lookup is answered, because the search asks about the next user after it has
  // heard about the one before.
  phone.findLast(({ name }) => name.endsWith('retrieveAndroidFPUser'))?.success?.(String(isEnabled));
  // No time passes, but the waiting promises run, so the search has moved on to the next user
  // before the test does.
  await vi.advanceTimersByTimeAsync(0);
}

async function openSignOn(): Promise<void> {
  record._checkTouchIdFlow();
  // The last call so far asks whether the phone can tell fingers. Without this yes
  // `touchIDSupported` could stay 'false', and `offer` would stop there.
  phone.at(-1)?.success?.('true');
  // As long as `pause` in the sign-on: only then does the first lookup go out.
  await vi.advanceTimersByTimeAsync(300);
}

beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
  // Undefined is not false, so `accSummaryPopup` makes no offer until a sign-on has begun.
  delete window.notToShowPopUp;
  phone = recordPhone();
  loadRecord({ isTouchIDEligible: 'true', isSamsungFPEligible: 'false', isThin: 'false' });
  Object.assign(globalThis, device, identity);
  Object.assign(KT, {
    touchID: Object.assign(touchID, record),
    rememberUserIdList: {
      loggedUsers: () => names,
      // With the active user and the names above, the search gets constructor, constructor, kim,
      // kim, lee, and asks about constructor, kim, lee. Only lee comes from this list alone.
      rememberedIds: () => ['kim', 'lee'],
      keepName: () => {},
      getSelectedUIDstatus: () => 'constructor',
    },
    signon: { userId: 'kim' },
  });
  // An earlier test may have left the link visible or disabled.
  document.getElementById('touchIDLink')?.remove();
  document.body.insertAdjacentHTML('beforeend', '<button id="touchIDLink" class="displayNone"></button>');
});

afterEach(() => vi.useRealTimers());

// A no leads to the next user and a yes ends the search, so the second answer for sam comes too
// late to change anything.
it.each([
  ['sam', [true, false], 'constructor'],
  ['kim', [false, true], 'kim'],
  ['lee, who signs on in the container', [false, false, true], 'lee'],
  ['nobody', [false, false, false], ''],
])('finds out that the phone knows the finger of %s', async (_, answers, user) => {
  await openSignOn();
  for (const isEnabled of answers) await answer(isEnabled);
  expect(touchID.existingTouchIDEnabledUser).toBe(user);
  expect(link()?.disabled).toBe(user ? false : undefined);
  expect(valueOf('touchIDSupported')).toBe(user ? '' : 'true');
});

it('asks for no finger before the customer does, however late the phone answers the lookup', async () => {
  await openSignOn();
  // Beginning anew sets the scenario back to 'defaultlogin', so the pending answer no longer looks
  // like one to the lookup. Only the missing wish for a finger keeps it from fetching the token.
  record._checkTouchIdFlow();
  await answer(true);
  expect(phone.map(({ name }) => name).join()).not.toContain('retrieveAndroidFPToken');
  expect(touchID.existingTouchIDEnabledUser).toBe('constructor');
});

it('offers no finger to a user who has run out of tries, until he signs on by password', async () => {
  setMaxTryFlag(true);
  await openSignOn();
  await answer(true);
  await answer(false);
  expect(link()?.disabled).toBe(true);
  expect(localStorage.getItem('tidMaxAuthAttempt')).toBe('{"constructor":true}');
  // Another customer's password says nothing of this one.
  new Sandbox().publish('signedOn');
  expect(localStorage.getItem('tidMaxAuthAttempt')).toBe('{"constructor":true}');
  // Now the one who signs on is the active user whose tries ran out. `touchIdLoginInitiated` is
  // still false, which counts as a sign-on by password, so the flag is cleared.
  KT.signon.userId = 'constructor';
  new Sandbox().publish('signedOn');
  expect(localStorage.getItem('tidMaxAuthAttempt')).toBe('{"constructor":false}');
});

it.each([
  ['EOS00_TI_651', false],
  ['EOS00_TI_306', true],
])('after the refusal %s still offers the finger: %s', async (errorCode, isOffered) => {
  await openSignOn();
  await answer(true);
  // Set after `openSignOn`, which resets it. A refusal withdraws the finger only if the sign-on
  // was begun with one.
  touchID.touchIdLoginInitiated = true;
  new Sandbox().publish('signOnRefused', errorCode);
  expect(link() !== null).toBe(isOffered);
  expect(touchID.existingTouchIDEnabledUser).toBe(isOffered ? 'constructor' : '');
});

it('waits for the phone before the bank hears that the token is gone, but not for ever', async () => {
  // Reads the field at the moment the promise settles, so the result shows what the bank would be
  // told then.
  const told = vi.fn(() => valueOf('touchIDTokenRemoved'));
  void record._isRememberUserIdChecked().then(told);
  await answer(false);
  expect(told).not.toHaveBeenCalled();
  await answer(true);
  expect(told).toHaveLastReturnedWith('false');

  void record._isRememberUserIdChecked().then(told);
  // Nobody answers this second search. After the 2,000 milliseconds of `patience` it ends with no
  // user, and the token counts as removed.
  await vi.advanceTimersByTimeAsync(2_000);
  expect(told).toHaveLastReturnedWith('true');
});

it.each([
  [undefined, false, false],
  ['alreadySavedUserFlag', true, true],
  ['fromRegistration', true, false],
] as const)('begins a sign-on in the mode %s', (mode, isOfferHeld, isRemembered) => {
  record._checkTouchIdFlow(mode);
  expect([window.notToShowPopUp, touchID.rememberedUserFlag]).toEqual([isOfferHeld, isRemembered]);
});

it('offers the finger once after a sign-on, if the phone knows nobody by it', async () => {
  expect(record.accSummaryPopup()).toBe(true);
  await openSignOn();
  await answer(false);
  await answer(false);
  // The first call shows the offer and sets `notToShowPopUp`, so the second finds it already made.
  // The next `openSignOn` clears the flag again.
  expect([record.accSummaryPopup(), record.accSummaryPopup()]).toEqual([false, true]);
  await openSignOn();
  await answer(true);
  expect(record.accSummaryPopup()).toBe(true);
});

it.each(['RZKTouchID_CNL', 'VAZTouchID_CNL'])('has the market word "Cancel" as %s', (name) => {
  loadRecord({ tidHrtContentKT: { [name]: 'Leave it' } });
  expect(cancelLabel()).toBe('Leave it');
});

it('lets nobody in by a finger that comes after the sign-off', async () => {
  // Marks the pending request as overtaken by a sign-off, so the callback returns before it fills
  // in a token.
  touchID.retrieveTouchIDItemCallbackScenaroID = 'signoff';
  await record.retrieveTouchIDItemCallback({ token: 'late' });
  expect(valueOf('touchIDToken')).not.toBe('late');
});

it('asks for the password once its sheet has come, unless the question is over by then', async () => {
  // Loading the entry puts `touchIdHrt` on the record, which the set-up above leaves out.
  await import('./entry');
  const ask = async (scope: Scope, isOver = false) => {
    KT.touchIdHrt.showHrt({ reply: { status: 'success' }, scope, prove: vi.fn(), giveUp: vi.fn() });
    if (isOver) scope.end();
    await vi.dynamicImportSettled();
    return document.querySelector('#touchIdHrt[open] #hrtPassword') !== null;
  };
  // The question that is over goes first: the other one leaves its dialog open, and this check
  // would find it.
  expect(await ask(new Scope(), true)).toBe(false);
  expect(await ask(new Scope())).toBe(true);
});
