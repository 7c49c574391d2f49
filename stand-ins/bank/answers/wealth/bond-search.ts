import type { Answers } from '#stand-ins/bank/answer';
import { publicPage } from '#stand-ins/bank/http';

/** Customers look around among bonds. What they find stands with the bonds. */
export const bondSearch: Answers = {
  ways: [
    { group: 'Wealth', label: 'Bonds', key: 'EBONDSINTRO', shows: 'Bonds' },
    { group: 'Wealth', label: 'Bond watchlist', key: 'EBONDSWATCHLIST', shows: 'Your bond watchlist' },
    { group: 'Wealth', label: 'Questions about bonds', key: 'EBONDSFAQ', shows: 'Questions about bonds' },
  ],
  documents: {
    '/public/bonds/video': publicPage(
      'How bonds work',
      'Here a video shows how a bond earns interest, and is paid back.',
    ),
  },
};
