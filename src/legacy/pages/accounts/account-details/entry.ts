import { extendRecord, KT } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { HomeIconClick, ledger } from '#legacy/runtime/navigation/home';
import { addQuickTasks } from '#legacy/runtime/navigation/quick-tasks';
import { drawOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { listen } from '#legacy/toolkit/elements';
import { isCard } from '#legacy/runtime/profile/profile';
import { addTemplates } from '#legacy/toolkit/templates';
import searchShell from './search/shell.hbs';
import shell from './shell.hbs';
import { texts } from './texts';

const withPages = onDemand(() => import('./pages'));

extendRecord({
  accDetails: {
    openLedger: (accountId) => withPages(({ open }) => open({ accountId })),
    // The details end where the first page shows.
    closeLedgerView: HomeIconClick,
  },
});
addTemplates({ [ledger]: shell, 'kettro-accountSearch': searchShell });
addEntries(
  {
    ADA: ({ account, extra }) => {
      const accountId = extra?.['accountId'];
      return withPages(({ open }) =>
        open(typeof accountId === 'string' ? { accountId } : { accountNumber: account }),
      );
    },
  },
  ledger,
);
addQuickTasks(
  {
    label: texts.instalmentDeals,
    isFor: (account) => isCard(account) && Boolean(KT.getZorvFlintmereLink()),
    open: () => withPages(({ rewardRedeemPopUp }) => rewardRedeemPopUp()),
  },
  {
    label: texts.chooseAlerts,
    isFor: () => KT.getIsPushNotificationTurnedOn() === 'true',
    open: () => withPages(({ followAlert }) => followAlert('PSN')),
  },
);

listen(
  document,
  'pageinit',
  `#${ledger}`,
  drawOnDemand(withPages, ({ fill }) => fill()),
);
