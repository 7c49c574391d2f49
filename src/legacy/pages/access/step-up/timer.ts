import { KT } from '#legacy/record/record';
import { elementWithId } from '#legacy/toolkit/elements';
import { state } from './router';

let ticking: ReturnType<typeof setInterval> | undefined;

/** Whether the end of the wait offers a new code. Each end lets the next one do so. */
let offersCode = false;

/** A page that asks for a code opens: the customer can have a new one when the wait is over. */
export function offerNewCode(): void {
  offersCode = true;
  displayTimer();
}

/** Another method is in use: there is nothing to send anew. */
export function withdrawNewCode(): void {
  clearInterval(ticking);
  show('genNewCodeLink', false);
  show('generateNewOtpTimer', false);
}

/** Counts the seconds down until the customer may ask for a new code. A new count ends the one before. */
export function displayTimer(): void {
  if (KT.getIsResendOtpTimerReq() !== 'true') return;
  clearInterval(ticking);
  let seconds = Number(KT.getResendOtpTimerDuration() ?? 0);
  show('genNewCodeLink', false);
  show('generateNewOtpTimer', true);
  write(seconds);
  ticking = setInterval(() => {
    seconds--;
    if (seconds > 0) return write(seconds);
    clearInterval(ticking);
    show('generateNewOtpTimer', false);
    if (offersCode) show('genNewCodeLink', true);
    offersCode = true;
  }, 1000);
  state().challenge?.scope.onEnd(() => clearInterval(ticking));
}

const write = (seconds: number) => elementWithId('timerCount', HTMLElement)?.replaceChildren(String(seconds));

function show(id: string, isShown: boolean): void {
  const element = elementWithId(id, HTMLElement);
  if (element) element.hidden = !isShown;
}
