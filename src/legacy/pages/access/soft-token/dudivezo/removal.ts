/** The DudiVezo leaves the phone. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import { forgetRegistration, holdsToken, isVasco, matchCustomerID } from '../facts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { goOn, newFlow, waitFor } from '../flow';
import { digipass, ownToken, readFacts, removeEnded } from '../phone';
import { show } from '../show';
import { texts } from '../texts';
import { disagreeDone1 } from './leave';
import { replaceUnlockCode } from './lock';

export const showUnregisterPopup = (): void => ask('unregisterPopup', KT.unRegisterPopUp(), unregister);

async function unregister(): Promise<void> {
  const screen = 'aboutDudiVezo/ktro_common_noForm';
  await goOn(newFlow(bankStep(screen, '', {})), bankStep(screen, 'submit', {}));
  await unregisterDone();
}

/** The bank takes no more codes of this token. */
export async function unregisterDone(): Promise<void> {
  await removeToken(removeEnded);
  disagreeDone1();
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.mfaUnregisterConfirmation);
}

/** There is room for one token. Whatever would give it a new owner or a new unlock code asks first whose it is. */
export async function unlessAnothersToken(goOn: () => void): Promise<void> {
  blockPage();
  await readFacts();
  if (holdsToken() && !matchCustomerID()) _deactivateOrUnregisterZVP();
  else goOn();
}

/** That of another customer has to go first. At the bank it stays his. */
export function _deactivateOrUnregisterZVP(): void {
  unblockUI();
  ask('deactivatePopup', texts.otherCustomersToken, async () => {
    await removeToken();
    show('kettro-aboutDudiVezo');
  });
}

async function removeToken(removeVasco: () => Promise<unknown> = digipass.remove): Promise<void> {
  if (isVasco()) await removeVasco();
  else ownToken.remove();
  replaceUnlockCode('');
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
