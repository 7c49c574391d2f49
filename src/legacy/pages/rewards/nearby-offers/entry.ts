import { setGlobals } from '#base/page-globals';
import { extendRecord, KT } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import { isOffered } from './launch';
import shell from './shell.hbs';

declare global {
  interface Window {
    /** The phone answers by this name. */
    lboDisabledCallBack?: (answer?: { readonly isLBODeRegistered?: string }) => void;
  }
}

const page = 'kettro-lbo';
const row = 'lboSettings';

const withPages = onDemand(() => import('./pages'));
/**
 * These names must match the exports of the pages module.
 */
const { openSettings, makeLBOOfferCall, lboDisabledCallBack } = membersOnDemand(withPages, [
  'openSettings',
  'makeLBOOfferCall',
  'lboDisabledCallBack',
]);
const open = (): void => openSettings();

addTemplates({ [page]: shell });
extendRecord({ lbolanding: { makeLBOOfferCall } });

if (isOffered()) {
  setGlobals({ lboDisabledCallBack });
  addEntries({ lboSettings: open }, page);
  addMenuItems({ url: row, group: 'offers', label: KT.getLBOContents().LBO_Settings_PageHdr, open });
}
