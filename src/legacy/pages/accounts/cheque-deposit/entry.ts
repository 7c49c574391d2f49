/*
 * Offers the cheque deposit as a link entry, a menu item and a quick task for cash accounts, all
 * of which end in open. The deposit code itself is imported on demand, through withPages.
 */
import { extendRecord } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { addQuickTasks } from '#legacy/runtime/navigation/quick-tasks';
import { membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import type { Account } from '#legacy/runtime/profile/profile';
import { addTemplates } from '#legacy/toolkit/templates';
import { isCashAccount } from '../shared/accounts';
import shell from './shell.hbs';
import { texts } from './texts';

const load = () => import('./deposit');

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** The phone answers here. */
    mcd: Pick<Awaited<ReturnType<typeof load>>, 'setupMCD' | 'mcdRenderImage'>;
  }
}

const page = 'kettro-mcd';

const withPages = onDemand(load);
const open = (account?: Account): void => withPages((pages) => void pages.open(account));
const label = texts.depositCheque;

// The pictures are taken by the phone.
if (isThick()) {
  // The phone's answers are reached through the record, not through an import, so both names must
  // stay as deposit.ts exports them.
  extendRecord({ mcd: membersOnDemand(withPages, ['setupMCD', 'mcdRenderImage']) });
  addTemplates({ [page]: shell });
  // The wrapper drops whatever the link passes, so the deposit begins without an account.
  addEntries({ MCD: () => open() }, page);
  addMenuItems({ url: 'MCD', group: 'accounts', label, open });
  addQuickTasks({ label, isFor: isCashAccount, open });
}
