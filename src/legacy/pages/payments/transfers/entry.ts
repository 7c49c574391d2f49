/*
 * Registers the ways into a payment when it is loaded: methods on the record, named entries, menu
 * rows and a quick task. Most of them build an opening and hand it to `open`, which fetches the
 * pages through `withPages` and passes it on. A chosen merchant goes to the pages' own
 * `payMerchant` instead. Scanner answers go straight to `takeScan`, and new balances to the
 * profile, so neither needs the pages.
 */
import type { BillScan } from '#bridge/families/barcodes';
import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { addQuickTasks } from '#legacy/runtime/navigation/quick-tasks';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { isPayingAccount, updateCProfile } from '#legacy/runtime/profile/profile';
import type { Summary } from '#legacy/runtime/profile/refresh';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { addTemplates } from '#legacy/toolkit/templates';
import { takeScan } from '../shared/bill-scanner';
import { menuRows } from '../shared/menu-rows';
import type { Merchant } from '../shared/payee';
import type { Planned } from './pages';
import shell from './shell.hbs';
import { texts } from './texts';

type NewBalances = Partial<Summary>;

declare module '#legacy/record/added-later' {
  interface Pnt {
    /** Opens a payment, to this payee and from this account if they are named. Without him it is one that has waited. */
    setupPnt(payeeInstanceID?: string, accountId?: string): void;
    /** Opens a payment to a company that is none of the payees, or for a bill that was scanned among the payees. */
    payMerchant(merchant: Merchant, accountId: string): void;
    obpNativScanCallback(bill: BillScan, accountId: string): void;
    /** The container has paid, and has the customer's new balances. */
    pntAsAdaWithoutRefreshCall(reply?: NewBalances): void;
    /** Lets the customer change a payment that is planned. */
    editScheduled(planned: Planned): void;
    /** The phone's scanners answer here. */
    PNTBrazilBarCodeNativeScanCallback: typeof takeScan;
    obpNativScanCallback1: typeof takeScan;
    obpNativScanCallback2: typeof takeScan;
    obpNativScanCallback3: typeof takeScan;
  }
}

const page = 'kettro-pnt';
/**
 * Key of the entry and url of the menu row alike, so both have to change together.
 */
const barCodeRow = 'gnm-enterScanBarcode';

const loadPages = () => import('./pages');
const withPages = onDemand(loadPages);
/**
 * Taken from the pages' own `open`, so a change to what it accepts shows up here as a type error.
 */
type Opening = Parameters<Awaited<ReturnType<typeof loadPages>>['open']>[0];
const open = (opening: Opening = {}): void => withPages((pages) => void pages.open(opening));
const payByBarCode = () => open({ isByBarCode: true });

/**
 * Extras of an entry are untyped. Anything but a string counts as not given: 42 becomes undefined,
 * while '' passes through.
 */
const text = (value: unknown) => (typeof value === 'string' ? value : undefined);

addTemplates({ [page]: shell });
extendRecord({
  pnt: {
    // Wrapped, so that an argument from the caller is dropped and not taken for an opening.
    callPnt: () => open(),
    // Any payee but undefined marks the origin as payee management, even an empty string.
    setupPnt: (payeeInstanceID, accountId) =>
      open({ payeeInstanceID, accountId, origin: { fromPayeeMgmt: payeeInstanceID !== undefined } }),
    payMerchant: (merchant, accountId) => withPages((pages) => void pages.payMerchant(merchant, accountId)),
    obpNativScanCallback: ({ barcodeNumber }, accountId) =>
      open({ accountId, barcodeNumber, origin: { fromPayeeMgmt: true, fromOBPPayee: true } }),
    pntAsAdaWithoutRefreshCall(reply?: NewBalances) {
      // Every part of the reply is optional, and without account clusters the profile stays as it
      // is. The reply is spread last, so a status or error code of its own replaces the success
      // assumed here.
      if (isSignedOn() && reply?.accountClusters)
        updateCProfile({ status: 'success', errorCode: '0000', ...reply }, 'payment in the container');
    },
    editScheduled: open,
    PNTBrazilBarCodeNativeScanCallback: takeScan,
    obpNativScanCallback1: takeScan,
    obpNativScanCallback2: takeScan,
    obpNativScanCallback3: takeScan,
  },
});
addEntries(
  {
    PaymentAndTransfer: ({ extra }) =>
      open({ accountId: text(extra?.['accountId']), payeeInstanceID: text(extra?.['payeeInstanceID']) }),
    [barCodeRow]: payByBarCode,
  },
  page,
);
addMenuItems(
  { url: menuRows.setUp, group: 'payments', label: texts.payOrTransfer, open: () => open() },
  { url: barCodeRow, group: 'payments', label: texts.payByBarCode, open: payByBarCode },
);
addQuickTasks({
  label: texts.payOrTransfer,
  isFor: isPayingAccount,
  open: ({ accountId }) => open({ accountId }),
});
