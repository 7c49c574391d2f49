/** What the bank offers to single customers, until they have answered. */
import type { Call } from '../answer';
import type { Market } from '../markets';
import { remember } from '../sessions';
import { applicationsOf } from './applications';
import { canHaveCard } from './credit-cards';
import type { Customer } from './customers';
import { cheaperPayments, type FundOffer, fundOffersFor, offersBegin, offersEnd } from './fund-offers';
import { needsOf } from './insurance-needs';
import { loanFor } from './personal-loans';

/**
 * What openCampaigns hands out. An answer is kept under the campaignId alone, so entries that
 * share one are settled together, whatever their waveId.
 */
interface Campaign {
  readonly campaignId: string;
  readonly waveId: string;
  /** Where the app shows it. */
  readonly containerId: string;
  readonly productCode: string;
  readonly contentId: string;
  /** Of an offer for an account: whom it is for, and which account it is. */
  readonly segCode?: string;
  readonly pcode?: string;
  /** Of an offer for insurance: which one it is. */
  readonly userFields?: readonly { readonly userFieldsKey: string; readonly userFieldsValue: string }[];
}

/**
 * The rule is asked anew on each call of openCampaigns, so an offer comes and goes with the
 * customer's books and segment, even before he answers.
 */
interface Offered extends Campaign {
  readonly isFor: (customer: Customer, market: Market) => boolean;
}

const onDashboard = { waveId: '1', containerId: 'QJV_DASHBOARD' };
/**
 * Both entries built on this share one campaignId. Whoever declines UPGRADE as GOLD is therefore
 * not shown DOWNGRADE either, should his segment change while the answer is remembered.
 */
const invitation = { ...onDashboard, campaignId: 'C-2026-07', contentId: 'Relationship' };

const campaigns: readonly Offered[] = [
  {
    ...invitation,
    productCode: 'UPGRADE',
    // GOLD with childhood set gets neither invitation, as the next entry leaves out GOLD
    // altogether.
    isFor: ({ segment, childhood }) => segment === 'GOLD' && !childhood,
  },
  { ...invitation, waveId: '2', productCode: 'DOWNGRADE', isFor: ({ segment }) => segment !== 'GOLD' },
  {
    campaignId: 'C-2026-09',
    ...onDashboard,
    productCode: 'PWP',
    contentId: 'PayWithPoints',
    // One card must have the points by itself: 12,000 on one card are enough, 6,000 on each of two
    // are not.
    isFor: ({ books }) => books.accounts('card').some(({ points }) => points >= 10_000),
  },
  {
    campaignId: 'C-2026-10',
    ...onDashboard,
    productCode: 'UPL',
    contentId: 'PersonalLoan',
    // This and the top-up below compare the same result of loanFor with different values, so a
    // customer sees at most one of them.
    isFor: ({ books }, market) => loanFor(books, market) === 'new',
  },
  {
    campaignId: 'C-2026-11',
    ...onDashboard,
    productCode: 'UPL_TOPUP',
    contentId: 'LoanTopUp',
    isFor: ({ books }, market) => loanFor(books, market) === 'topUp',
  },
  {
    campaignId: 'C-2026-12',
    ...onDashboard,
    productCode: 'CARD',
    contentId: 'FirstCard',
    // A draft does not hide the offer, so the customer can come back to it and go on. An
    // application that began elsewhere, or without a campaign, does not hide it either.
    isFor: (customer) =>
      canHaveCard({ customer }) &&
      customer.books.accounts('card').length === 0 &&
      !applicationsOf(customer).some(
        ({ campaign, status }) => campaign?.campaignId === 'C-2026-12' && status !== 'DRAFT',
      ),
  },
  {
    campaignId: 'C-2026-13',
    ...onDashboard,
    productCode: 'DEPOSIT',
    contentId: 'AccountOffer',
    segCode: 'Velgrave',
    pcode: 'HYSAC',
    // Here the product counts, not the campaign: an application for HYSAC hides the offer however
    // it began, unless it is still a draft.
    isFor: (customer) =>
      customer.segment === 'VELGRAVE' &&
      !applicationsOf(customer).some(
        ({ productCode, status }) => productCode === 'HYSAC' && status !== 'DRAFT',
      ),
  },
  {
    campaignId: 'C-2026-14',
    ...onDashboard,
    productCode: 'FCO',
    contentId: 'DigitalWealth',
    // True as well for a customer without a single account, since every() holds for an empty list.
    isFor: ({ books }) => books.accounts().every(({ kind }) => kind === 'card'),
  },
  {
    campaignId: 'C-2026-22',
    ...onDashboard,
    productCode: 'INSURANCE',
    contentId: 'HealthInsurance',
    userFields: [{ userFieldsKey: 'INSURANCE_PRODUCT_ID', userFieldsValue: 'HEALTHQUOTE' }],
    isFor: (customer) => needsOf(customer).includes('HOSPITAL'),
  },
  {
    campaignId: 'C-2026-08',
    waveId: '1',
    containerId: 'CROSS_SELL_RETAIL',
    productCode: 'STO_CS',
    contentId: 'Creditshield',
    // It has another containerId than the rest, so openCampaigns never returns it together with
    // those for the dashboard.
    isFor: ({ books }) => books.accounts('card').length > 0,
  },
];

type Answer = 'INTERESTED' | 'DECLINED';

/**
 * One map for each customer, from campaignId to his latest answer. A second answer to the same
 * campaign replaces the first.
 */
const answered = remember((_: Customer) => new Map<string, Answer>());

/** Those that he has not answered yet. */
export const openCampaigns = (
  { customer, market }: Pick<Call, 'customer' | 'market'>,
  containerId: string,
): readonly Campaign[] =>
  [
    ...campaigns.filter((one) => one.isFor(customer, market)),
    ...fundOffersFor(customer.books).map(priceOffer),
  ].filter((one) => one.containerId === containerId && !answered(customer).has(one.campaignId));

/**
 * Brings a fund offer into the shape of the campaigns above, so that both pass the same filter by
 * container and answer. Rate and amounts become strings, and the dates are the same for all fund
 * offers. Only the fields named here go out: whatever else the offer holds stays behind in the
 * rest object.
 */
const priceOffer = ({ campaignId, waveId, code, currency, ...offer }: FundOffer) => ({
  campaignId,
  waveId,
  currency,
  promoCode: code,
  containerId: 'QJV_DASHBOARD',
  productCode: 'FUND',
  contentId: 'FundOffer',
  promoRate: offer.feeRate.toFixed(),
  minValue: offer.minimum.toFixed(),
  maxValue: offer.maximum.toFixed(),
  startDate: offersBegin,
  endDate: offersEnd,
  installmentsRSP: String(cheaperPayments),
});

/**
 * Either answer takes the campaign off the list of openCampaigns. The id is not compared with the
 * known campaigns, so an unknown one is stored without effect on that list.
 */
export const noteAnswer = (customer: Customer, campaignId: string, answer: Answer): void =>
  void answered(customer).set(campaignId, answer);

/**
 * False both for a customer who is interested and for one who has not answered yet.
 */
export const hasDeclined = (customer: Customer, campaignId: string): boolean =>
  answered(customer).get(campaignId) === 'DECLINED';
