/*
 * Answers whether a customer who follows a link has an offer for an account, and declares the
 * links, texts and public page that go with it. The lookup takes the reference from the request,
 * then looks for an application that the customer has made in the same campaign. The two together
 * decide between one offer and an empty list.
 */
import { today } from '#base/days';
import type { Answers } from '#stand-ins/bank/answer';
import { accountTypeOf } from '#stand-ins/bank/books/account-products';
import { applicationsOf } from '#stand-ins/bank/books/applications';
import { fromFirstDay } from '#stand-ins/bank/books/first-day';
import { publicPage } from '#stand-ins/bank/http';
import acqoffer from '../../documents/account-offers.json' with { type: 'json' };

const way = {
  group: 'Accounts',
  label: 'An offer for an account',
  key: 'LUMORA_ACCOUNTOFFER',
  shows: 'An account for you',
} as const;

/**
 * Shared by the links, the offer and the search for an application, so a new campaign is entered
 * here once.
 */
const campaign = { campaignId: 'C-2026-16', waveId: '1' };
const productCode = 'HYSAC';
/**
 * Worked out once, when the module loads, and the same for all customers.
 */
const offerExpiryDate = fromFirstDay(30);

/** By the reference that links name. */
const offers = new Map<unknown, object>([['AO-2026-12', { ...campaign, offerId: 'O-2026-12', productCode }]]);

/** Links bring customers an offer for an account. */
export const accountOffers: Answers = {
  ways: [
    { ...way, params: { ref: 'AO-2026-12' }, markets: ['SG'] },
    {
      ...way,
      params: { segCode: 'Solvane', pcode: productCode, cpid: campaign.campaignId, wvid: campaign.waveId },
      markets: ['RU', 'HK'],
    },
  ],
  rules: { texts: { acqoffer } },
  markets: { SG: { featureRules: { isSgDeeplinkXsell: true } } },
  documents: {
    '/public/accounts/offer': publicPage(
      'Accounts that bring more',
      'What you put aside earns interest from the first day, and the account costs nothing.',
    ),
  },
  services: {
    'offers/offerLookup': ({ customer, body }) => {
      const offer = offers.get(body['referenceId']);
      // Matched by campaign, not by offer, so one application uses up the whole campaign for this
      // customer.
      const taken = applicationsOf(customer).find((one) => one.campaign?.campaignId === campaign.campaignId);
      // It is made once. Who has begun in time can go on.
      const isOver = taken ? taken.status !== 'DRAFT' : offerExpiryDate < today();
      // An unknown reference gets an empty list too, not a refusal. The day of expiry itself still
      // counts, as only an earlier date is less than today. A draft keeps the offer alive after
      // that day, and any other status ends it.
      if (!offer || isOver) return { recommendedOffers: [] };
      return {
        recommendedOffers: [
          {
            ...offer,
            customerSegment: accountTypeOf(customer),
            offerExpiryDate,
            latestOfferStatus: taken ? 'K' : 'N',
          },
        ],
      };
    },
  },
};
