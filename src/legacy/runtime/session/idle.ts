/** Watches for a customer who does nothing: asks whether he is still there, and gives him up in the end. */
import { screenOwner } from '#base/screen-owner';
import { settings } from '#base/settings';
import { KT } from '../../record/record';
import { commonLogger } from '../log/log';
import { keepAlive } from './bank';
import { sessionState as state } from './state';
import { endWarning, isWarning, warn } from './warning';

const second = 1_000;
const rule = (name: 'sessionCount' | 'sessionExpireTime' | 'sessionCountDownTime' | 'timeoutBuffer') =>
  KT.getPreSignonRule('sessionRules', name);

let listening = new AbortController();
let telling: ReturnType<typeof setTimeout> | undefined;
let giveUp = () => {};
/** When the customer last did something, by a time that nobody can set. It may stand still while the phone sleeps. */
let lastSign = 0;

/** Counts from now on. `expire` runs when the time is up, or when the bank has no such session any more. */
export function startTimer(expire: () => void): void {
  stopTimer();
  giveUp = expire;
  listening = new AbortController();
  const { signal } = listening;
  for (const name of ['pointerdown', 'keydown']) {
    document.addEventListener(name, noteActivity, { signal, capture: true, passive: true });
  }
  document.addEventListener('visibilitychange', comeBack, { signal });
  const stopListening = screenOwner.onChange((owner) => {
    if (owner === 'legacy') comeBack();
  });
  signal.addEventListener('abort', stopListening);
  // The bank's own session lasts a little longer.
  state.getSessionTimeoutValue((rule('sessionExpireTime') - rule('timeoutBuffer')) * second);
  state.getSessionTimer(setInterval(watch, second));
  state.getSessionEnabled(true);
  state.getSessionExtendCount(0);
  restartCount();
}

export function stopTimer(): void {
  listening.abort();
  clearInterval(state.getSessionTimer() ?? undefined);
  clearTimeout(telling);
  telling = undefined;
  state.getSessionTimer(null);
  state.getSessionEnabled(false);
  endWarning();
}

/** Gives the customer the full time again. */
export function restartCount(): void {
  state.getSessionOldTime(Date.now());
  lastSign = performance.now();
  endWarning();
}

/** Gives the customer the full time again, here and at the bank. */
export function extendServerSession(): void {
  if (!state.getSessionEnabled()) return;
  restartCount();
  void askBank();
}

/**
 * Asks the bank whether the session goes on, which is no sign of life of the customer's. When it can't be reached,
 * the session goes on all the same.
 */
export async function askBank(goesOnUnheard = true): Promise<void> {
  const goesOn = await keepAlive().catch((error: unknown) => {
    commonLogger(error);
    return goesOnUnheard;
  });
  if (!goesOn && state.getSessionEnabled()) giveUp();
}

function timeLeft(): number {
  const idle = Math.max(Date.now() - (state.getSessionOldTime() ?? 0), performance.now() - lastSign);
  return (state.getSessionTimeoutValue() ?? 0) - idle;
}

/** The customer may be busy elsewhere, also in the phone's own screens, which count for themselves. */
const isUnseen = () => document.hidden || screenOwner.current === 'phone';

function watch(): void {
  // The container counts for itself, and knows where its customers go afterwards.
  if (screenOwner.showsContainer) return restartCount();
  if (isUnseen()) return;
  const left = timeLeft();
  if (left <= 0) giveUp();
  else if (left <= rule('sessionCountDownTime') * second && mayAsk()) {
    warn(Math.ceil(left / second), { stay, leave: () => void KT.globalNav.signoffCall() });
  }
}

/**
 * Who only ever says that he is still there has to sign on again at some time. In the container's screens it is
 * the container that asks.
 */
const mayAsk = () => screenOwner.current === 'legacy' && state.getSessionExtendCount() < rule('sessionCount');

function stay(): void {
  state.getSessionExtendCount(state.getSessionExtendCount() + 1);
  state.getPrevExtendTime(Date.now());
  extendServerSession();
}

/** While the question shows, only an answer counts. The bank hears of it later, and once for many steps. */
function noteActivity(): void {
  if (isWarning()) return;
  state.getSessionExtendCount(0);
  restartCount();
  telling ??= setTimeout(() => {
    telling = undefined;
    void askBank();
  }, settings.services.keepAlive);
}

/** Only the bank knows whether he has been. */
function comeBack(): void {
  if (isUnseen() || timeLeft() > 0) return;
  restartCount();
  void askBank(false);
}
