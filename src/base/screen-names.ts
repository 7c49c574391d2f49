import { session } from './session';
import { joined } from './text';

/** What a change of screen gives the focus to, in each generation. */
const screens = "app, lumora-widget-layout-engine, [data-role='page'], .step";

const nameOfApp = document.title;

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

function follow({ target }: Event): void {
  if (target instanceof Element && target.matches(screens)) beginAtHeading(target);
}

/** Where several generations share the page, the first to ask does it for all. */
export function nameScreens(): void {
  document.addEventListener('focusin', follow);
  // The heading may have been the customer's name.
  session.onEveryEnd(() => void (document.title = nameOfApp));
}
