/** Lays the page that asks over the one that the customer was on. */
import { listen } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { goToSignonPage } from '#legacy/runtime/navigation/sign-off';
import { isSignedOn } from '#legacy/runtime/session/mode';

/** Id of the page on which the customer proves who he is. */
export const mfaPage = 'kettro-mfa';

let behind: HTMLElement | null = null;
/** Pixels. */
let scrolled = 0;
/** The page behind has heard that it is hidden. */
let isTold = false;

// The bank's state map has led here.
listen(document, 'pagebeforeshow', `#${mfaPage}`, () => {
  behind = pages.activePage;
  isTold = true;
});

// The flow goes on to another page.
listen(document, 'pagehide', `#${mfaPage}`, () => {
  if (behind && !isTold) pages.trigger(behind.id, 'pagehide');
  isTold = true;
});

listen(document, 'pageremove', `#${mfaPage}`, () => (behind = null));

/** The page behind hears nothing, and stays as the customer left it. */
export function cover(page: HTMLElement): void {
  if (pages.activePage === page) return;
  behind = pages.activePage;
  scrolled = scrollY;
  isTold = false;
  pages.activePage = page;
  scrollTo(0, 0);
}

/** Brings the page behind back, unless the flow has gone on to another. */
export function uncover(): void {
  if (pages.activePage?.id !== mfaPage) return;
  if (!behind?.isConnected) leave();
  else if (isTold) pages.change(behind.id, { transition: 'fade', direction: 'reverse' });
  else {
    pages.activePage = behind;
    scrollTo(0, scrolled);
    behind.focus({ preventScroll: true });
  }
}

function leave(): void {
  if (isSignedOn()) HomeIconClick();
  else void goToSignonPage();
}
