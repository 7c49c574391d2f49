import type { BillScan } from '#bridge/families/barcodes';
import { extendRecord, KT } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import { decisionPage } from '../shared/decision-page';
import { menuRows } from '../shared/menu-rows';
import { paymentTexts } from '../shared/texts';
import shell from './shell.hbs';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    pym: Pym;
  }
  interface Pym {
    /** To the payees, or first to the choice between them and the customer's accounts elsewhere. */
    pdmMenuCall(): void;
    payeeDashboard(): void;
    /** For who is about to pay somebody new, from this account. He gets back to his payment. */
    addPayeeFromPnt(accountId?: string): void;
    /** The phone has scanned a bill for the payee's form. */
    nativeScanCallbackObpAddPayee(scan: BillScan): void;
  }
}

const page = 'kettro-payeeMgmt';

const withPages = onDemand(() => import('./pages'));
const pym = membersOnDemand(withPages, [
  'pdmMenuCall',
  'payeeDashboard',
  'addPayeeFromPnt',
  'nativeScanCallbackObpAddPayee',
]);

addTemplates({ [page]: shell });
extendRecord({ pym });
addEntries({ AddPayee: () => withPages((pages) => void pages.open({ isAdding: true })) }, page);
addEntries(
  { PNT_ManagePayees: () => pym.pdmMenuCall() },
  KT.getPayeeMgmtRule()?.enableDrawee === 'true' ? decisionPage : page,
);
if (KT.getEnablePayeeFlag()?.enablePayeeFlag === 'true')
  addMenuItems({
    url: menuRows.payees,
    group: 'payments',
    label: paymentTexts.payees,
    open: () => pym.pdmMenuCall(),
  });
