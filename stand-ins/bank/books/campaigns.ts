/** What the bank offers to single customers, until they have answered. */
import { remember } from '../sessions';
import type { Customer } from './customers';

interface Campaign {
  readonly campaignId: string;
  readonly waveId: string;
  /** Where the app shows it. */
  readonly containerId: string;
  readonly productCode: string;
  readonly contentId: string;
}

const invitation = { campaignId: 'C-2026-07', containerId: 'QJV_DASHBOARD', contentId: 'Relationship' };

const campaigns: readonly (Campaign & { readonly isFor: (customer: Customer) => boolean })[] = [
  { ...invitation, waveId: '1', productCode: 'UPGRADE', isFor: ({ segment }) => segment === 'GOLD' },
  { ...invitation, waveId: '2', productCode: 'DOWNGRADE', isFor: ({ segment }) => segment !== 'GOLD' },
  {
    campaignId: 'C-2026-09',
    waveId: '1',
    containerId: 'QJV_DASHBOARD',
    productCode: 'PWP',
    contentId: 'PayWithPoints',
    isFor: ({ books }) => books.accounts('card').some(({ points }) => points >= 10_000),
  },
  {
    campaignId: 'C-2026-08',
    waveId: '1',
    containerId: 'CROSS_SELL_RETAIL',
    productCode: 'STO_CS',
    contentId: 'Creditshield',
    isFor: ({ books }) => books.accounts('card').length > 0,
  },
];

const answered = remember((_: Customer) => new Set<string>());

/** Those that he has not answered yet. */
export const openCampaigns = (customer: Customer, containerId: string): readonly Campaign[] =>
  campaigns.filter(
    (one) =>
      one.containerId === containerId && one.isFor(customer) && !answered(customer).has(one.campaignId),
  );

export const noteAnswer = (customer: Customer, campaignId: string): void =>
  void answered(customer).add(campaignId);
