/*
 * Registers things with a scope and with a session, ends both, and looks at what is left.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { Scope } from './scope';
import { perSession, session } from './session';

afterEach(() => vi.useRealTimers());

it('takes its roads, timers and waits with it, the newest first', async () => {
  vi.useFakeTimers();
  const heard: string[] = [];
  const scope = new Scope();
  scope.onEnd(() => heard.push('scope'));
  scope.child().onEnd(() => heard.push('road'));
  // The second call takes the wish back at once, so these words must never be heard.
  scope.onEnd(() => heard.push('taken back'))();
  scope.after(10, () => heard.push('timer'));
  // Both promises are settled already, but their handlers run only after the `end()` below:
  // `during` then swaps in a promise that never settles.
  void scope.during(Promise.resolve()).then(() => heard.push('reply'));
  scope.during(Promise.reject(new Error())).catch(() => heard.push('failure'));

  scope.end();
  // The second call finds the scope ended and returns, so no farewell is heard twice.
  scope.end();
  await vi.runAllTimersAsync();
  expect(heard).toEqual(['road', 'scope']);
  // A child of an ended scope ends at once, as `onEnd` runs a late farewell immediately.
  expect(scope.child().hasEnded).toBe(true);
});

it("gives the next customer nothing of the last one's, and holds a sign-off until the bank has heard", () => {
  const payees = perSession((): string[] => []);
  session.signOn();
  payees().push('Ada');
  expect(payees()).toEqual(['Ada']);

  session.end({ reason: 'signOff', by: 'container' });
  expect(payees()).toEqual([]);
  expect(session.state).toBe('signOffUnheard');
  session.bankHasHeard();
  expect(session.state).toBe('visitor');
});
