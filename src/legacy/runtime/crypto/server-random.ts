import type { DecryptedValues } from '#bridge/families/encryption';
import { commonLogger } from '../log/log';
import { appMode, appModes } from '../session/mode';
import { phone, withoutPhone } from './phone';
import { openInPage } from './page-cipher';

/** The bank's random, good for one form. Phone and page both keep it. */
let random = '';
/** Milliseconds since 1970. */
let staleFrom = 0;

/** Some phones name their answers like the bank's fields. */
type Opened = DecryptedValues & {
  readonly serverRandomNo?: string;
  readonly serverRandomExpiryTime?: string;
  readonly screenwiseEligibilty?: string;
};

/** Randoms go stale only before the customer has signed on. */
export function hasServerRandom(): boolean {
  const mode = appMode();
  const ages = mode === appModes.beforeSignOn || mode === appModes.balanceView;
  return random !== '' && !(ages && Date.now() > staleFrom);
}

export const serverRandom = (): string => random;

/** What the bank encrypts under the session key. */
export interface SealedValues {
  readonly serverRandomNo?: string;
  /** Seconds. */
  readonly serverRandomExpiryTime?: string;
  readonly screenwiseEligibilty?: string;
  readonly isE2EEapplicable?: string;
  readonly whiteListUrls?: string;
}

/** Opens what the bank sent, and keeps the random among it for the next form. */
export async function openValues(sealed: SealedValues): Promise<Opened> {
  const request = {
    srv_ran: sealed.serverRandomNo ?? '',
    srv_exptime: sealed.serverRandomExpiryTime ?? '',
    screenwise_eli: sealed.screenwiseEligibilty ?? '',
    isE2EApplicable: sealed.isE2EEapplicable ?? '',
    whitelist: sealed.whiteListUrls ?? '',
  };
  random = '';
  const opened: Opened = await phone.openValues(request).catch(withoutPhone(() => openInPage(request)));
  random = opened.decrypt_srv_ran ?? opened.serverRandomNo ?? '';
  if (!random) throw new Error('The random of the bank cannot be opened');
  const seconds = opened.decrypt_srv_exptime ?? opened.serverRandomExpiryTime;
  if (seconds) staleFrom = Date.now() + Number(seconds) * 1000;
  return opened;
}

/** Nothing is encrypted with the random any more: neither here nor by the phone. */
export async function forgetServerRandom(): Promise<void> {
  random = '';
  await phone.forgetServerRandom().catch(commonLogger);
}

/** The phone says that it has forgotten its copy. */
export function clearServerRandomValue(): void {
  random = '';
}
