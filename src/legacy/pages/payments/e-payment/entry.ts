/*
 * Makes the e-payment page known to the app: its shell, its menu row and the events that open it.
 * The pages themselves sit behind a dynamic import, which the handlers of the two opening events
 * ask for. A tap on the menu row calls KT.common.goToEpaymentFlow, while ePaymentSelected shows
 * the choice and epay-Manual-Input the form.
 */
import { lifeOfPage } from '#base/scope';
import { KT } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { Sandbox } from '#legacy/runtime/page/hub';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import { takeScan } from '../shared/bill-scanner';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-epntManualInput';
const row = 'PNT_EPayments';

const withPages = onDemand(() => import('./pages'));
const open = () => KT.common.goToEpaymentFlow();

addTemplates({ [page]: shell });
new Sandbox().startListening(lifeOfPage, {
  ePaymentSelected: () => withPages(({ openChoice }) => void openChoice()),
  'epay-Manual-Input': () => withPages(({ openInput }) => void openInput()),
  // The phone's scanner has read a whole bill, or one of the two bar codes on it.
  'epay-processScanInput': takeScan,
  'epay-updateToAccount': takeScan,
  'epay-updateAmount': takeScan,
});
addEntries({ [row]: open }, page);
addMenuItems({ url: row, group: 'payments', label: texts.ePayment, open, isForVisitors: true });
