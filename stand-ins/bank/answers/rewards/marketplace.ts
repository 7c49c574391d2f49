import * as v from 'valibot';
import type { Marketplace, SavedOffer } from '#domains/rewards/marketplace/offers';
import { today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { offersOn } from '#stand-ins/bank/books/card-offers';
import { pocketOf, saveCoupon } from '#stand-ins/bank/books/coupons';
import { fromFirstDay } from '#stand-ins/bank/books/first-day';
import { shopOf } from '#stand-ins/bank/books/shops';
import { currentOffers, merchantIdOf, shopKinds } from '#stand-ins/bank/books/special-offers';
import { goesTo } from '#stand-ins/bank/books/spending';
import { cardInUse } from '#stand-ins/bank/cards';
import { Refusal } from '#stand-ins/bank/refusal';

const pictures = { Dining: 'c-dining', Shopping: 'c-shopping', Travel: 'c-travel', Leisure: 'c-voucher' };

function marketplace(call: ServiceCall): Marketplace {
  const pocket = pocketOf(call.customer);
  const cardBenefits = call.body['cardId'] ? offersOn(cardInUse(call)) : [];
  return {
    savedOfferCount: pocket.filter(
      ({ couponId, isUsed, expiresOn }) => couponId && !isUsed && expiresOn >= today(),
    ).length,
    offers: currentOffers().map(({ code, kind, merchant, deal, terms, days, site }) => {
      const kept = pocket.find(({ couponId }) => couponId === code);
      return {
        offerId: code,
        merchantId: merchantIdOf(merchant),
        merchantName: merchant,
        offer: deal,
        category: shopKinds[kind].group,
        imgSrc: pictures[shopKinds[kind].group],
        termsAndConditions: terms,
        expiresOn: fromFirstDay(days),
        promoCode: kept?.promoCode,
        isUsed: kept?.isUsed,
        isSelectedForYou: goesTo(call.customer.books, merchant),
        site: site?.address,
        place: shopOf(merchant, call.market),
      };
    }),
    // A code or an enrolment has to be asked for; these come to whoever pays with the card.
    cardBenefits: cardBenefits
      .filter(({ redeemedBy }) => redeemedBy === 'card')
      .map(({ merchant, deal, terms, days }) => ({
        merchantName: merchant,
        offer: deal,
        termsAndConditions: terms,
        expiresOn: fromFirstDay(days),
      })),
  };
}

const wanted = v.object({ offerId: v.string() });

function saveOffer({ customer, body }: ServiceCall): SavedOffer {
  const { offerId } = v.parse(wanted, body);
  const offer = currentOffers().find(({ code }) => code === offerId);
  if (!offer) throw new Refusal('NO_SUCH_OFFER', 'The shop has ended this offer.');
  const { code: couponId, merchant: merchantName, kind, deal, terms, days } = offer;
  const category = shopKinds[kind].group;
  const expiresOn = fromFirstDay(days);
  const coupon = { couponId, merchantName, category, offer: deal, terms, expiresOn };
  return { promoCode: saveCoupon(customer, coupon).promoCode };
}

const way = { group: 'Rewards', label: 'Marketplace', key: 'LUMORA_EMARKETPLACEV2' } as const;

/** What shops offer to all customers, and what comes with their cards. */
export const rewardsMarketplace: Answers = {
  ways: [
    { ...way, shows: 'Marketplace', markets: ['RU', 'HK'] },
    { ...way, shows: 'Deals and offers', markets: ['SG'] },
    {
      group: 'Rewards',
      label: 'Offers of one shop',
      key: 'LUMORA_MERCHANT',
      params: { merchantId: merchantIdOf('Green Bowl') },
      shows: 'Green Bowl',
    },
  ],
  markets: {
    HK: { featureRules: { lvqV2MarketplaceHkReshuffle: true } },
    SG: {
      featureRules: {
        isMarketplaceInForYouEnabled: true,
        isForYouEnabled: true,
        isForYouRewardsTabEnabled: true,
      },
    },
  },
  services: {
    'rewardsMarketplace/getMarketplace': marketplace,
    'rewardsMarketplace/saveOffer': saveOffer,
  },
};
