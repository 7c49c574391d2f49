import { perSession, session } from './session';
import { joined } from './text';

/** What a change of screen gives the focus to, in each generation. */
const screens = "app, lumora-widget-layout-engine, [data-role='page'], .step";

/** What leads on from a screen. */
const controls = 'a, button, [role=button]';

const nameOfApp = document.title;

/** By the name of a screen, the words of what the customer went on from there. */
const rows = perSession(() => new Map<string, string>());

const wordsOf = (control: Element) => (control.ariaLabel ?? control.textContent).trim();

/** Others may lie behind the one on top. */
const headingOf = (screen: Element) =>
  [...screen.querySelectorAll('h1')].findLast((heading) => heading.checkVisibility());

/**
 * The document takes the name of its screen, and the focus goes on from the screen to the heading: whoever hears the
 * app learns where he is. Nothing comes of it until the heading is there.
 */
export function beginAtHeading(screen: Element): HTMLElement | undefined {
  const heading = headingOf(screen);
  if (!heading) return undefined;
  document.title = joined(' – ', heading.textContent.trim(), nameOfApp);
  if (document.activeElement === screen) {
    heading.tabIndex = -1;
    heading.focus({ preventScroll: true });
  }
  return heading;
}

/**
 * Whoever comes back to a screen goes on at what he left it by, unless he is busy elsewhere in it already. False: that is
 * yet to be drawn.
 */
export function returnToRow(screen: Element, options?: FocusOptions): boolean {
  const words = rows().get(document.title);
  const heading = headingOf(screen);
  const isAtStart = [document.body, screen, heading].some((one) => one === document.activeElement);
  if (!words || !heading || !isAtStart) return true;
  const row = [...screen.querySelectorAll<HTMLElement>(controls)].find(
    (control) => wordsOf(control) === words && control.checkVisibility(),
  );
  row?.focus(options);
  return row !== undefined;
}

let drawing: MutationObserver | undefined;

/**
 * A sheet that closes gives the focus back to a control of the screen below, whose name then holds again. Some screens are
 * drawn only once they show.
 */
function follow({ target }: Event): void {
  const screen = target instanceof Element && target.closest(screens);
  if (!screen) return;
  drawing?.disconnect();
  if (beginAtHeading(screen)) return;
  drawing = new MutationObserver((_, self) => {
    if (!screen.checkVisibility() || beginAtHeading(screen)) self.disconnect();
  });
  drawing.observe(screen, { childList: true, subtree: true, attributeFilter: ['hidden', 'class'] });
}

/** The screen, or what lies over it, in which an element stands. */
export const screenOf = (element: Element) => element.closest(`dialog, ${screens}`);

/** Before the heading stands the way back. What lies over a screen is gone when the customer comes back. */
function noteRow({ target }: Event): void {
  const control = target instanceof Element ? target.closest(controls) : null;
  const screen = control && screenOf(control);
  const heading = screen?.matches(screens) ? headingOf(screen) : undefined;
  if (control && heading && heading.compareDocumentPosition(control) & Node.DOCUMENT_POSITION_FOLLOWING)
    rows().set(document.title, wordsOf(control));
}

export function nameScreens(): void {
  document.addEventListener('focusin', follow);
  document.addEventListener('click', noteRow, { capture: true });
  // The heading may be the customer's name. Sheets that close with his session give the focus back to it once more.
  session.onEveryEnd(() => queueMicrotask(() => (document.title = nameOfApp)));
}
