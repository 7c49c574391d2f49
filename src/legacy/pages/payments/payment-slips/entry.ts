/*
 * Puts the payment slip within reach before its pages are loaded. It registers the shell, a link
 * entry and a menu item, and the last two share one `open`. That goes through `tindrelNavigation`,
 * whose callback imports the pages and opens them.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { tindrelNavigation } from '#legacy/runtime/navigation/balance-view';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-payslipgeneration';
const row = 'PNT_GenPaymentSlip';

const withPages = onDemand(() => import('./pages'));

/** Who sees his balances without a sign-on has to sign on first. */
const open = () =>
  tindrelNavigation(
    () => withPages((pages) => void pages.open()),
    undefined,
    undefined,
    'PNT_GENPAYMENTSLIP',
  );

addTemplates({ [page]: shell });
addEntries({ [row]: open }, page);
addMenuItems({ url: row, group: 'payments', label: texts.paymentSlip, open, isForVisitors: true });
