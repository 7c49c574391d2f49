/** Tells those who see the details for the first time what they can do there, until they say that they know. */
import { local } from '#base/storage';
import { KT } from '#legacy/record/record';
import { appMode, appModes } from '#legacy/runtime/session/mode';
import { bind } from '#legacy/toolkit/elements';

const key = 'helpOverlayFlagAD';

export function validateHelpTutorialDisplayAD(): boolean {
  const flag = local.getItem(key) ?? 'true';
  local.setItem(key, flag);
  return flag === 'true' && KT.getIsThin() !== 'true' && appMode() === appModes.signedOn;
}

bind(document, {
  'tap #tutorialSeen': () => {
    local.setItem(key, 'false');
    document.getElementById('pageTransparentAD')?.remove();
  },
});
