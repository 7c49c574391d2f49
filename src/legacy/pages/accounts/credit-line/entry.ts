/*
 * Makes the credit line reachable by link, menu and quick tasks, and registers the shell of its
 * page. Each way ends in open, which goes through withPages to the pages imported on demand.
 */
import { accountKind } from '#base/account-states';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { addQuickTasks } from '#legacy/runtime/navigation/quick-tasks';
import { onDemand } from '#legacy/runtime/page/on-demand';
import type { Account } from '#legacy/runtime/profile/profile';
import { addTemplates } from '#legacy/toolkit/templates';
import { isCashAccount } from '../shared/accounts';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-orlavine-setup';

const withPages = onDemand(() => import('./pages'));
const open = (account?: Account): void => withPages((pages) => pages.open(account));
const label = texts.creditLine;

addTemplates({ [page]: shell });
addEntries({ ORLAVINE: () => open() }, page);
addMenuItems({ url: 'orlavine', group: 'accounts', label, open });
// Both tasks open the same set-up. They differ in their label and in the accounts they are offered
// for.
addQuickTasks(
  { label, isFor: isCashAccount, open },
  { label: texts.takeMoney, isFor: (account) => accountKind(account) === 'CREDIT_LINE', open },
);
