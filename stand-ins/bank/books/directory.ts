/** Whom money finds by something else than an account number. All banks of a market share this list. */
import { type Bank, banks } from './banks';

export interface Listed {
  readonly name: string;
  /** Telephone numbers with the code of their country, e-mail addresses and identifiers. */
  readonly proxies: readonly string[];
  /** Where he gets it. Unless the payer wants another, it is the first. */
  readonly banks: readonly [Bank, ...Bank[]];
  readonly isCompany?: true;
  /** The police has warned of him. */
  readonly isSuspicious?: true;
}

const everybody: readonly Listed[] = [
  {
    name: 'Alma Berg',
    proxies: ['+0 800 555 0101', 'alma.berg@example.com'],
    banks: [banks.tidewater, banks.fernhill],
  },
  {
    name: 'Jonas Lind',
    proxies: ['+0 800 555 0102', '+852 5155 0102', 'jonas.lind@example.com'],
    banks: [banks.fernhill],
  },
  {
    name: 'Alex Morgan',
    proxies: ['+852 9155 0148', '+60 12 555 0148', 'alex.morgan@example.com'],
    banks: [banks.market, banks.tidewater],
  },
  {
    name: 'Mira Novak',
    proxies: ['+0 800 555 0103', 'mira.novak@example.com'],
    banks: [banks.market],
  },
  { name: 'Noor Haddad', proxies: ['5550177', '+852 6155 0177'], banks: [banks.tidewater] },
  { name: 'Corner Cafe', proxies: ['1642044'], banks: [banks.market], isCompany: true },
  { name: 'Lantern Restaurant', proxies: ['1118305'], banks: [banks.fernhill], isCompany: true },
  { name: 'City Power', proxies: ['1802044'], banks: [banks.fernhill], isCompany: true },
  {
    name: 'Swift Prize Claims',
    proxies: ['+852 6955 0190', '+60 11 555 0190', 'claims@swift-prizes.example.com'],
    banks: [banks.market],
    isSuspicious: true,
  },
];

/** However it is written. */
const plain = (proxy: string) => proxy.toLowerCase().replace(/[\s()-]/g, '');

export const isSameProxy = (one: string, other: string): boolean => plain(one) === plain(other);

export const listedUnder = (proxy: string): Listed | undefined =>
  everybody.find(({ proxies }) => proxies.some((one) => isSameProxy(one, proxy)));
