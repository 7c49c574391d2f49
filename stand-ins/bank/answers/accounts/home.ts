import type { Answers } from '#stand-ins/bank/answer';

/** The first page of a signed-on customer. The page fills itself. */
export const home: Answers = {
  pages: {
    accountSummary: {
      action: 'QXZ/as/menuRefresh.action',
      markup: () => '<div data-role="page" id="kettro-account-summary"></div>',
    },
  },
};
