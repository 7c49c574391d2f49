/** Milliseconds of rest that make a press a hold. */
const holdTime = 500;
/** Pixels that a finger moves even when it means to rest. */
const rest = 10;
/** Pixels sideways that make a stroke a swipe. */
const swipeDistance = 150;

/**
 * Adds the events `tap`, `taphold`, `swipeleft` and `swiperight` to everything on the page. A tap is the
 * browser's click, so it comes from a finger, a mouse or the keyboard, and whoever prevents it prevents the
 * click. Strokes come from touch only where the style sheet keeps sideways panning from the browser.
 */
export function watchTaps(): void {
  let press: { readonly target: EventTarget | null; readonly x: number; readonly y: number } | undefined;
  let hold: ReturnType<typeof setTimeout>;

  document.addEventListener('click', (event) => {
    if (!send(event.target, 'tap')) event.preventDefault();
  });

  document.addEventListener('pointerdown', (event) => {
    if (!event.isPrimary) return;
    const { target, clientX: x, clientY: y } = event;
    press = { target, x, y };
    clearTimeout(hold);
    hold = setTimeout(() => send(target, 'taphold'), holdTime);
  });

  document.addEventListener('pointermove', (event) => {
    if (press && Math.hypot(event.clientX - press.x, event.clientY - press.y) > rest) clearTimeout(hold);
  });

  document.addEventListener('pointerup', (event) => {
    clearTimeout(hold);
    if (!press || !event.isPrimary) return;
    const across = event.clientX - press.x;
    const along = event.clientY - press.y;
    if (Math.abs(across) >= swipeDistance && Math.abs(across) > 2 * Math.abs(along)) {
      send(press.target, across < 0 ? 'swipeleft' : 'swiperight');
    }
    press = undefined;
  });

  document.addEventListener('pointercancel', () => {
    clearTimeout(hold);
    press = undefined;
  });
}

const send = (target: EventTarget | null, name: string): boolean =>
  target?.dispatchEvent(new Event(name, { bubbles: true, cancelable: true })) ?? true;
