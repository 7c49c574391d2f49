/** Lays the page that asks over the one that the customer was on. */
import { perSession } from '#base/session';
import { listen } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { goToSignonPage } from '#legacy/runtime/navigation/sign-off';
import { isSignedOn } from '#legacy/runtime/session/mode';

/** Id of the page on which the customer proves who he is. */
export const mfaPage = 'kettro-mfa';

/** That one, and the soft token's own. */
export const askingPages = `#${mfaPage}, #kettro-otpAuthenticate`;

const isAsking = () => pages.activePage?.matches(askingPages) === true;

interface Covered {
  page?: HTMLElement | null;
  /** Pixels. */
  scrolled?: number;
  /** It has heard that it is hidden. */
  hasHeard?: boolean;
}

const behind = perSession((): Covered => ({}));

// The bank's state map has led here.
listen(document, 'pagebeforeshow', askingPages, () => {
  if (!isAsking()) Object.assign(behind(), { page: pages.activePage, hasHeard: true });
});

// The flow goes on to another page.
listen(document, 'pagehide', askingPages, () => {
  if (isAsking()) return;
  const { page, hasHeard } = behind();
  if (page && !hasHeard) pages.trigger(page.id, 'pagehide');
  behind().hasHeard = true;
});

listen(document, 'pageremove', askingPages, () => (behind().page = null));

/** The page behind hears nothing, and stays as the customer left it. */
export function cover(page: HTMLElement): void {
  if (pages.activePage === page) return;
  if (!isAsking()) Object.assign(behind(), { page: pages.activePage, scrolled: scrollY, hasHeard: false });
  pages.activePage = page;
  scrollTo(0, 0);
}

/** Brings the page behind back, unless the flow has gone on to another. */
export function uncover(): void {
  if (!isAsking()) return;
  const { page, scrolled = 0, hasHeard } = behind();
  if (!page?.isConnected) leave();
  else if (hasHeard) pages.change(page.id, { transition: 'fade', direction: 'reverse' });
  else {
    pages.activePage = page;
    scrollTo(0, scrolled);
    page.focus({ preventScroll: true });
  }
}

function leave(): void {
  if (isSignedOn()) HomeIconClick();
  else void goToSignonPage();
}
