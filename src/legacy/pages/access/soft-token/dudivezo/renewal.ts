/** Another unlock code for the DudiVezo. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { deepLinkInitiation } from '#legacy/runtime/links/deep-links';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { commonTexts } from '#legacy/runtime/texts';
import { isVasco } from '../facts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { openFlow, waitFor } from '../flow';
import { showSignOn } from '../leave';
import { Refusal } from '../refusal';
import { beginSetUp, takeUnlockCode } from '../set-up';
import { show } from '../show';
import { texts } from '../texts';
import { enteredCode, newCode } from '../unlock-code';
import { replaceUnlockCode, tryUnlockCode } from './lock';
import { unlessAnothersToken } from './removal';
import { renewal } from './steps';

/** For customers who know the code that they have. */
export const resetUnlockCode = (): void =>
  void unlessAnothersToken(() => {
    const step = bankStep('resetUnlockCodeZVP/ktro_common_noForm', '', {});
    waitFor(openFlow(step, 'kettro-resetUnlockCodeZVP'));
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.mfaUnlockCodeEntryScreen);
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.mfaDudiVezounlockCodeSetup);
  });

/** Whoever isn't signed on does that first: the bank has to know whose token it is. */
export const forgotUnlockCode = (): void =>
  showPopup({
    popupid: 'zvpForgotPopup',
    content: texts.confirmRenewal,
    leftLabel: KT.DisagreeCancelLabel() ?? commonTexts.no,
    rightLabel: KT.DisagreeContinueLabel() ?? commonTexts.yes,
    rightBtnFunc: () => cancelPopup(isSignedOn() ? resetForgotUnlockCode : signOnFirst),
  });

function signOnFirst(): void {
  deepLinkInitiation('DP-DUDIVEZO');
  showSignOn();
}

/** The bank asks for another proof of identity in its place. */
export const resetForgotUnlockCode = (): void =>
  void unlessAnothersToken(() => {
    const step = bankStep('forgotUnlockReset/ktro_common_noForm', '', {});
    waitFor(openFlow(step, 'kettro-forgotUnlockReset'));
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.mfaForgotUnlockCodeReset);
  });

export const beginRenewal = (page: Parameters<typeof renewal>[0]): void =>
  beginSetUp({
    steps: renewal(page),
    ready({ unlockCode }) {
      replaceUnlockCode(unlockCode);
      show('kettro-resetUnlockSuccess');
    },
    giveUp: () => show('kettro-aboutDudiVezo'),
  });

/** "Save" on the page of either. Who knows his code has to enter it. */
export const renewUnlockCode = ({ knowsOld }: { readonly knowsOld: boolean }): Promise<void> =>
  takeUnlockCode(async () => {
    const verdict = knowsOld ? await tryUnlockCode(enteredCode()) : 'right';
    if (verdict === 'locked') throw new Refusal(texts.tooManyWrongCodes);
    if (verdict === 'wrong') throw new Refusal(texts.wrongUnlockCode);
    return newCode({ forDigipass: isVasco() });
  });
