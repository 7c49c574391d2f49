/*
 * Makes the planned payments reachable from the record, the links, the menu and the quick tasks,
 * while their pages are loaded only on demand. The link and the menu item open them without an
 * account; a quick task passes on the id of its own.
 */
import { accountKind } from '#base/account-states';
import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { addQuickTasks } from '#legacy/runtime/navigation/quick-tasks';
import { membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-viewScheduled';
const row = 'PNT_ViewScheduledTran';

const withPages = onDemand(() => import('./pages'));
const viewSchedule = membersOnDemand(withPages, ['open']);
/**
 * Wrapped, so that nothing a caller hands over is taken for an account id.
 */
const openAll = () => viewSchedule.open();

addTemplates({ [page]: shell });
extendRecord({ viewSchedule });
addEntries({ [row]: openAll }, page);
addMenuItems({ url: row, group: 'payments', label: texts.planned, open: openAll });
addQuickTasks({
  label: texts.planned,
  isFor: (account) => ['CHECKING', 'SAVINGS', 'CREDIT_CARD'].includes(accountKind(account)),
  open: ({ accountId }) => viewSchedule.open(accountId),
});
