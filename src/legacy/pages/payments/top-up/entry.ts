/*
 * Registers mobile top-ups with the app: their shell, their link and their row in the payments
 * menu. Link and row share one `open`, which fetches the pages through `onDemand`.
 */
import { extendRecord, KT } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

declare module '#legacy/record/added-later' {
  interface MtuFlow {
    /** "true" where customers type each number, and keep none. */
    isAdHocOnly(): string;
  }
}

const page = 'kettro-mtuSetUp';
const withPages = onDemand(() => import('./pages'));
const open = (): void => withPages((pages) => pages.open());

addTemplates({ [page]: shell });
// Read from the rules at each call; where there are none, the answer is 'false'.
extendRecord({ mtuFlow: { isAdHocOnly: () => KT.getAdHocMobileTopUpRules()?.isAdHocOnly ?? 'false' } });
addEntries({ topUpMobile: open }, page);
addMenuItems({ url: 'MobileTopUp', group: 'payments', label: texts.topUp, open });
