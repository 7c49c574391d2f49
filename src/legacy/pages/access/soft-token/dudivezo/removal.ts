/** The DudiVezo leaves the phone. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { unblockUI } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import { forgetRegistration, isVasco } from '../facts';
import { beginFlow, waitFor } from '../flow';
import { digipass, keepUnlockCode, ownToken } from '../phone';
import { show } from '../show';
import { texts } from '../texts';
import { forgiveWrongCodes } from './codes';
import { disagreeDone1 } from './leave';

export const showUnregisterPopup = (): void => ask('unregisterPopup', KT.unRegisterPopUp(), unregister);

async function unregister(): Promise<void> {
  await beginFlow('aboutDudiVezo', { event: 'submit', expects: 'tokenRemoved' });
  await unregisterDone();
}

/** The bank takes no more codes of this token. */
export async function unregisterDone(): Promise<void> {
  await removeToken();
  forgiveWrongCodes();
  disagreeDone1();
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.mfaUnregisterConfirmation);
}

/** There is room for one token: that of another customer has to go first. At the bank it stays his. */
export function _deactivateOrUnregisterZVP(): void {
  unblockUI();
  ask('deactivatePopup', texts.otherCustomersToken, async () => {
    await removeToken();
    show('kettro-aboutDudiVezo');
  });
}

async function removeToken(): Promise<void> {
  if (isVasco()) await digipass.remove();
  else ownToken.remove();
  keepUnlockCode('');
  forgetRegistration();
}

const ask = (popupid: string, content = '', remove: () => Promise<void>) =>
  showPopup({
    popupid,
    content,
    leftLabel: KT.DisagreeCancelLabel() ?? commonTexts.no,
    rightLabel: KT.DisagreeContinueLabel() ?? commonTexts.yes,
    rightBtnFunc: () => cancelPopup(() => waitFor(remove())),
  });
