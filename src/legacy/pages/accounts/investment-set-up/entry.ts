/*
 * Registers the ways into the set-up of investments: the page's shell, an entry for links and a
 * quick task on accounts. Both ways end in open(), which brings in the pages themselves on demand.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addQuickTasks } from '#legacy/runtime/navigation/quick-tasks';
import { onDemand } from '#legacy/runtime/page/on-demand';
import type { Account } from '#legacy/runtime/profile/profile';
import { addTemplates } from '#legacy/toolkit/templates';
import { investmentAccounts, isCashAccount, isInvestment } from '../shared/accounts';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-investments-setup';

const withPages = onDemand(() => import('./pages'));
const open = (account?: Account): void => withPages((pages) => pages.open(account));

const hasInvestments = () => investmentAccounts().length > 0;

addTemplates({ [page]: shell });
addEntries(
  {
    INVSTMNT_DEPOSIT: ({ extra }) => {
      const accountId = extra?.['accountId'];
      // Only a string is taken as an id; anything else opens the form with no account chosen.
      open(typeof accountId === 'string' ? { accountId } : undefined);
    },
  },
  page,
);
addQuickTasks({
  label: texts.addMoney,
  // A cash account qualifies only if there is an investment to pay into.
  isFor: (account) => isInvestment(account) || (isCashAccount(account) && hasInvestments()),
  open,
});
