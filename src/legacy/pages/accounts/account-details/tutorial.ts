/** Tells those who see the details for the first time what they can do there, until they say that they know. */
import { KT } from '#legacy/record/record';
import { local } from '#legacy/runtime/log/storage';
import { appMode, appModes } from '#legacy/runtime/session/mode';
import { bind } from '#legacy/toolkit/elements';

const key = 'helpOverlayFlagAD';

export function validateHelpTutorialDisplayAD(): boolean {
  const flag = local.storage.getItem(key) ?? 'true';
  local.storage.setItem(key, flag);
  return flag === 'true' && KT.getIsThin() !== 'true' && appMode() === appModes.signedOn;
}

bind(document, {
  'tap #tutorialSeen': () => {
    local.storage.setItem(key, 'false');
    document.getElementById('pageTransparentAD')?.remove();
  },
});
