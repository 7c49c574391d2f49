/** The accounts that an alert watches. */
import { commonTexts } from '#legacy/runtime/texts';
import { elementWithId } from '#legacy/toolkit/elements';
import type { Direction } from '#legacy/toolkit/transitions';
import render from './accounts.hbs';
import type { Alert } from './alert';
import { showStep } from './flow';

/**
 * The ticks are read from the page at each call; no copy is held, so the boxes themselves are the
 * state.
 */
const ticked = () => document.querySelectorAll<HTMLInputElement>('#kettro-psnccaccounts input:checked');

export function showAccounts(
  { accounts = [], alertAccountInfo, alertId }: Alert,
  direction?: Direction,
): void {
  // A new alert has no alertAccountInfo, which gives an empty set: no row is ticked, and isWaiting
  // is true.
  const watched = new Set(alertAccountInfo?.map(({ alertAccUUID }) => alertAccUUID));
  const rows = accounts.map((account) => ({ ...account, isWatched: watched.has(account.alertAccUUID) }));
  const action = alertId ? commonTexts.done : commonTexts.continue;
  showStep('kettro-psnccaccounts', render({ rows, action, isWaiting: watched.size === 0 }), direction);
}

/** An alert without accounts would never come. */
export function watchAccounts(): void {
  const button = elementWithId('psn-addAccountBtns', HTMLButtonElement);
  if (button) button.disabled = ticked().length === 0;
}

/**
 * Replaces the alert's accounts with those ticked, in the order of alert.accounts: with A, B and C
 * on offer and C and A ticked, it holds A and C. It changes the alert handed in and needs the step
 * still in the document.
 */
export function takeAccounts(alert: Alert): void {
  const chosen = new Set(Array.from(ticked(), ({ value }) => value));
  alert.alertAccountInfo = (alert.accounts ?? []).filter(({ alertAccUUID }) => chosen.has(alertAccUUID));
}
