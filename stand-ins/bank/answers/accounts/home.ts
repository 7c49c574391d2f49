import type { Answers } from '#stand-ins/bank/answer';

/** The first page of a signed-on customer. The page fills itself. */
export const home: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'Dashboard',
      key: 'DASHBOARD',
      shows: 'Robin Sample',
      leave: [],
      markets: ['RU'],
    },
    {
      group: 'Accounts',
      label: 'Account summary',
      key: 'ACCOUNTSUMMARY',
      isLegacy: true,
      shows: 'Your accounts',
      leave: [],
      markets: ['RU'],
    },
  ],
  pages: {
    accountSummary: {
      action: 'QXZ/as/menuRefresh.action',
      markup: () => '<div data-role="page" id="kettro-account-summary"></div>',
    },
  },
};
