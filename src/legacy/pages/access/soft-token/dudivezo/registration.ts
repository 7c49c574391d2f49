/** The customer gets a DudiVezo. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { appMode, appModes } from '#legacy/runtime/session/mode';
import { isVasco } from '../facts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { openFlow, waitFor } from '../flow';
import { showSignOn } from '../leave';
import { beginSetUp, takeUnlockCode } from '../set-up';
import { show } from '../show';
import { newCode } from '../unlock-code';
import { replaceUnlockCode } from './lock';
import { unlessAnothersToken } from './removal';
import { registration } from './steps';

const terms = 'kettro-dudivezoTermsandCondition';
const unlockCodePage = 'kettro-setUnlockCodeZVP';

/** Not every market has terms for it. */
const hasTerms = () => KT.getDudivezoTnc() === 'true';

/**
 * Someone signed on starts at once, after the check for another customer's token. For anyone else
 * the flag on `window` outlasts the sign-on page, and `callPreloginZVP` picks it up.
 */
export function continueToDudivezo(): void {
  if (appMode() === appModes.signedOn)
    void unlessAnothersToken(() => {
      waitFor(
        openFlow(bankStep('aboutDudiVezo/ktro_dudivezo_init', '', {}), hasTerms() ? terms : unlockCodePage),
      );
      SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.dudiVezoOTP);
    });
  else {
    window.preLoginDudivezo = true;
    showSignOn();
  }
}

/** Goes on after the sign-on. */
export async function callPreloginZVP(): Promise<void> {
  // Without the flag, this sign-on had nothing to do with a DudiVezo. It is cleared before the
  // first wait, so a second call can't start the registration twice.
  if (!window.preLoginDudivezo) return;
  window.preLoginDudivezo = false;
  // No check is needed on this branch, as `agreeZvpTNC` makes its own.
  if (!hasTerms()) return agreeZvpTNC();
  const step = bankStep('aboutDudiVezo/ktro_common_noForm', '', { fromFlow: 'fromSignon' });
  await unlessAnothersToken(() => waitFor(openFlow(step, terms)));
}

/** The customer takes the terms: his unlock code comes next. */
export const agreeZvpTNC = (): Promise<void> => unlessAnothersToken(() => show(unlockCodePage));

export const beginRegistration = (): void =>
  beginSetUp({
    steps: registration(),
    ready({ unlockCode }) {
      // Runs once the steps are through, not when the code is entered. It also drops the count of
      // wrong codes, so a lock earned earlier doesn't hold for the new code.
      replaceUnlockCode(unlockCode);
      show('kettro-registeredZVP');
    },
    giveUp: () => show('kettro-aboutDudiVezo'),
  });

/**
 * The kind of token is asked for when the code is taken, because `newCode` is told whether it is
 * meant for a DIGIPASS.
 */
export const validateUnlockCode = (): Promise<void> =>
  takeUnlockCode(() => newCode({ forDigipass: isVasco() }));
