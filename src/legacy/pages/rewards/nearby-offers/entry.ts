import { setGlobals } from '#base/page-globals';
import { extendRecord, KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import { autoEnrollOnAppLaunchLBOFn, checkLboValidationOnAppLaunch, validationCheckCallBack } from './launch';
import shell from './shell.hbs';

declare global {
  interface Window {
    // The phone answers by these names.
    validationCheckCallBack?: typeof validationCheckCallBack;
    lboDisabledCallBack?: (answer?: { readonly isLBODeRegistered?: string }) => void;
  }
}

const page = 'kettro-lbo';
const row = 'lboSettings';

const withPages = onDemand(() => import('./pages'));
const { openSettings, makeLBOOfferCall, lboDisabledCallBack } = membersOnDemand(withPages, [
  'openSettings',
  'makeLBOOfferCall',
  'lboDisabledCallBack',
]);
const open = (): void => openSettings();

addTemplates({ [page]: shell });
extendRecord({ lbolanding: { makeLBOOfferCall } });

// Only a phone knows where the customer goes.
if (isThick() && KT.getLBORules().isLBORequired === 'true') {
  setGlobals({ validationCheckCallBack, lboDisabledCallBack });
  addEntries({ lboSettings: open }, page);
  addMenuItems({ url: row, group: 'offers', label: KT.getLBOContents().LBO_Settings_PageHdr, open });
  // First: a customer who is enrolled only now has yet to see his phone's own questions.
  checkLboValidationOnAppLaunch();
  autoEnrollOnAppLaunchLBOFn();
}
