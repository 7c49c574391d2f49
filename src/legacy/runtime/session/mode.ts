import { session } from '../log/storage';

/** What the legacy pages know of the session. Whoever else reads the stored number compares it with these. */
export const appModes = {
  beforeSignOn: 1,
  signedOn: 3,
  /** Balances show without a sign-on. */
  balanceView: 4,
} as const;

const key = 'appMode';

export const appMode = (): number => Number(session.storage.getItem(key));

export const setAppMode = (mode: number): void => session.storage.setItem(key, String(mode));

/** In whatever mode: the numbers beside those above are modes of a signed-on customer, too. */
export const isSignedOn = (): boolean =>
  ![0, appModes.beforeSignOn, appModes.balanceView].includes(appMode());
