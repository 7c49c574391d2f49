/*
 * Makes the bill page reachable from links and the menu without loading it: its code is imported
 * on demand, when it is opened. The scanner's callback goes onto the record at once and comes with
 * this entry, so it doesn't wait for the page.
 */
import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import { takeScan } from '../shared/bill-scanner';
import shell from './shell.hbs';
import { texts } from './texts';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** The phone's scanner answers here. */
    obpScanBarCodeCallBack: typeof takeScan;
  }
}

const page = 'kettro-obp';
const row = 'PNT_OnlineBillPayment';

const withPages = onDemand(() => import('./pages'));
const open = () => withPages((pages) => void pages.open());

addTemplates({ [page]: shell });
extendRecord({ obpScanBarCodeCallBack: takeScan });
addEntries({ [row]: open }, page);
addMenuItems({ url: row, group: 'payments', label: texts.payBills, open });
