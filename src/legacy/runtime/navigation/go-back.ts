import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { leaveDialog } from '../page/dialogs';
import { isPageBlocked } from '../page/loader';
import { isSignedOn } from '../session/mode';
import { shownStep } from '../steps/go-to-step';
import { home, HomeIconClick } from './home';
import { showSignoffPopup } from './sign-off';

/**
 * What the back button of the phone or the browser does: it leaves the dialog on top, or presses the page's own
 * button with the mark `data-back`, or leads to the first page. Answers false where a visitor is there already.
 */
export function goBack(): boolean {
  // What is under way has to end first.
  if (isPageBlocked() || leaveDialog()) return true;
  const { activePage } = pages;
  const buttons = activePage?.querySelectorAll<HTMLElement>('[data-back]') ?? [];
  const own = [...buttons].find((button) => !button.closest('[hidden], .displayNone, .out'));
  if (own) own.click();
  // The phone may have signed him off by itself, without a word to this page.
  else if (activePage?.id === 'kettro-SignOn') return false;
  else if (isSignedOn()) (activePage?.id === home ? showSignoffPopup : HomeIconClick)();
  else KT.presignon.presignonFlowNavigation();
  return true;
}

/** The way back leads no further than to the page that shows: to an earlier step, say. */
export function staysOnPage(): boolean {
  if (isPageBlocked() || document.querySelector('dialog[open]')) return true;
  const { activePage } = pages;
  const step = shownStep(activePage);
  return Boolean(step && step !== activePage?.querySelector('.step'));
}
