import { perSession } from '#base/session';
import { KT } from '#legacy/record/record';
import { elementWithId } from '#legacy/toolkit/elements';
import { state } from './router';

interface Timer {
  ticking?: ReturnType<typeof setInterval>;
  /** Whether the end of the wait offers a new code. Each end lets the next one do so. */
  offersCode: boolean;
}

const timer = perSession((): Timer => ({ offersCode: false }));

/** A page that asks for a code opens: the customer can have a new one when the wait is over. */
export function offerNewCode(): void {
  timer().offersCode = true;
  displayTimer();
}

/** Another method is in use: there is nothing to send anew. */
export function withdrawNewCode(): void {
  clearInterval(timer().ticking);
  show('genNewCodeLink', false);
  show('generateNewOtpTimer', false);
}

/** Counts the seconds down until the customer may ask for a new code. A new count ends the one before. */
export function displayTimer(): void {
  if (KT.getIsResendOtpTimerReq() !== 'true') return;
  clearInterval(timer().ticking);
  let seconds = Number(KT.getResendOtpTimerDuration() ?? 0);
  show('genNewCodeLink', false);
  show('generateNewOtpTimer', true);
  write(seconds);
  const ticking = setInterval(() => {
    seconds--;
    if (seconds > 0) return write(seconds);
    clearInterval(ticking);
    show('generateNewOtpTimer', false);
    if (timer().offersCode) show('genNewCodeLink', true);
    timer().offersCode = true;
  }, 1000);
  timer().ticking = ticking;
  state().challenge?.scope.onEnd(() => clearInterval(ticking));
}

const write = (seconds: number) => elementWithId('timerCount', HTMLElement)?.replaceChildren(String(seconds));

function show(id: string, isShown: boolean): void {
  const element = elementWithId(id, HTMLElement);
  if (element) element.hidden = !isShown;
}
