import { session } from '#base/session';
import { tab } from '#base/storage';

/** What the legacy pages know of the session. Whoever else reads the stored number compares it with these. */
export const appModes = {
  beforeSignOn: 1,
  signedOn: 3,
  /** Balances show without a sign-on. */
  balanceView: 4,
} as const;

const key = 'appMode';

/** Until the bank has told it, nobody is signed on. */
export const appMode = (): number => Number(tab.getItem(key)) || appModes.beforeSignOn;

export const setAppMode = (mode: number): void => tab.setItem(key, String(mode));

/** The numbers beside those above are modes of a signed-on customer, too. */
export const isCustomerMode = (mode: number): boolean =>
  mode > 0 && mode !== appModes.beforeSignOn && mode !== appModes.balanceView;

export const isSignedOn = (): boolean => isCustomerMode(appMode());

/** Leaves the session storage as a visitor finds it, whatever pages have put there. */
export function forgetStored(): void {
  tab.clear();
  setAppMode(appModes.beforeSignOn);
}

/**
 * The bank says at the start whom it knows. That doesn't count against what has happened here since, nor against a
 * sign-off that it has yet to hear.
 */
export function takeModeOfBank(mode: number): void {
  if (session.state !== 'visitor') return;
  if (mode === appModes.beforeSignOn) forgetStored();
  else setAppMode(mode);
}
