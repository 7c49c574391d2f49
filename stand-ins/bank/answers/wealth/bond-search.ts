import type { Answers } from '#stand-ins/bank/answer';
import { publicPage } from '#stand-ins/bank/http';

const watchlist = {
  group: 'Wealth',
  label: 'Bond watchlist',
  key: 'EBONDSWATCHLIST',
  shows: 'Your bond watchlist',
} as const;

/** Customers look around among bonds. What they find stands with the bonds. */
export const bondSearch: Answers = {
  ways: [
    { group: 'Wealth', label: 'Bonds', key: 'EBONDSINTRO', shows: 'Bonds' },
    { ...watchlist, notIn: ['HK'] },
    // The dealers have something to say there.
    { ...watchlist, markets: ['HK'], leave: ['I see', 'Back'] },
    {
      group: 'Wealth',
      label: 'Questions about bonds',
      key: 'EBONDSFAQ',
      shows: 'Questions about bonds',
      // To bonds, and from there.
      leave: ['Back', 'Back'],
    },
  ],
  documents: {
    '/public/bonds/video': publicPage(
      'How bonds work',
      'Here a video shows how a bond earns interest, and is paid back.',
    ),
  },
};
