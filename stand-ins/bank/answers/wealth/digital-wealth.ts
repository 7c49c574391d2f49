import type { Answers } from '#stand-ins/bank/answer';

/** Customers join digital wealth in the phone's own pages. */
export const digitalWealth: Answers = {
  ways: [{ group: 'Wealth', label: 'Join digital wealth', key: 'KRQONBOARDING', shows: 'Digital wealth' }],
};
