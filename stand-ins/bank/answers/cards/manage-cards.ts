import type { Answers } from '#stand-ins/bank/answer';

/** All cards and accounts in one place. What it lists are answers of the features behind it. */
export const manageCards: Answers = {
  rules: {
    featureRules: {
      isKTRefreshDisplayL1DebitCardFunctions: true,
      isKTRefreshDisplayListAccount: true,
      enable_ktref_reportLost_L1: true,
      enable_ktref_replacecard_L1: true,
      isPNSRevampEnabled: true,
      isTempCardLockUnlockFromPNSEnabled: true,
    },
  },
  ways: [{ group: 'Cards', label: 'Cards and accounts', key: 'managecards', shows: 'Cards and accounts' }],
};
