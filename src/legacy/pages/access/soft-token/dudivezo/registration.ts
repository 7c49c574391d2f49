/** The customer gets a DudiVezo. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { blockPage } from '#legacy/runtime/page/loader';
import { appMode, appModes } from '#legacy/runtime/session/mode';
import { holdsToken, isVasco, matchCustomerID } from '../facts';
import { beginFlow, waitFor } from '../flow';
import { showSignOn } from '../leave';
import { keepUnlockCode, readFacts } from '../phone';
import { beginSetUp, takeUnlockCode } from '../set-up';
import { show } from '../show';
import { newCode } from '../unlock-code';
import { _deactivateOrUnregisterZVP } from './removal';
import { registration } from './steps';

export function continueToDudivezo(): void {
  if (appMode() === appModes.signedOn) {
    waitFor(beginFlow('aboutDudiVezo', { screenName: 'ktro_dudivezo_init', expects: 'terms' }));
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.dudiVezoOTP);
  } else {
    window.preLoginDudivezo = true;
    showSignOn();
  }
}

/** Goes on after the sign-on, unless the phone has another customer's token: there is room for one. */
export async function callPreloginZVP(): Promise<void> {
  if (!window.preLoginDudivezo) return;
  blockPage();
  await readFacts();
  window.preLoginDudivezo = false;
  if (holdsToken() && !matchCustomerID()) _deactivateOrUnregisterZVP();
  else if (KT.getDudivezoTnc() === 'true')
    waitFor(beginFlow('aboutDudiVezo', { fields: { fromFlow: 'fromSignon' }, expects: 'terms' }));
  else agreeZvpTNC();
}

/** The customer takes the terms: his unlock code comes next. */
export const agreeZvpTNC = (): void => show('kettro-setUnlockCodeZVP');

export const beginRegistration = (): void =>
  beginSetUp({ steps: registration(), ready: () => show('kettro-registeredZVP') });

export const validateUnlockCode = (): Promise<void> =>
  takeUnlockCode(async () => {
    const unlockCode = await newCode({ forDigipass: isVasco() });
    keepUnlockCode(unlockCode);
    return unlockCode;
  });
