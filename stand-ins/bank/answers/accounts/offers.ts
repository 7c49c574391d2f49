/*
 * Picks the offers for one container of the pages. The card container gets at most one offer, to
 * pay a purchase by instalments. Other containers get the campaigns that are open for them, and
 * the dashboards get the top bonds after those.
 */
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { bonds } from '#stand-ins/bank/books/bonds';
import { openCampaigns } from '#stand-ins/bank/books/campaigns';
import { convertibleOn } from '#stand-ins/bank/books/instalments';
import { Refusal } from '#stand-ins/bank/refusal';

/** Containers of the dashboards, which are one here. */
const dashboards = ['QJV_DASHBOARD', 'KRQ_QJV_DASHBOARD'];

function recommendedOffers(call: ServiceCall) {
  const { customer, market, body } = call;
  const containerId = String(body['containerId']);
  if (containerId === 'CARD_DASHBOARD') {
    const card = customer.books.account(body['cardId']);
    // Only the first convertible purchase counts. Without one, purchase is undefined and the list
    // is empty.
    const [purchase] = convertibleOn(customer.books, card, market);
    return purchase ? [{ campaignId: 'INSTALMENTS', waveId: '1', productCode: 'EPP', contentId: 'EPP' }] : [];
  }
  const isDashboard = dashboards.includes(containerId);
  // Campaigns are looked up under one name for both dashboards. The containerId is taken out of
  // each offer before it goes into the answer.
  const own = openCampaigns(call, isDashboard ? 'QJV_DASHBOARD' : containerId).map(
    ({ containerId: _, ...offer }) => offer,
  );
  // The bonds are declared further down. That works because this runs on a call, when the module
  // has loaded.
  return isDashboard ? [...own, ...bondsOfTheMonth] : own;
}

/** For everybody. */
const bondsOfTheMonth = bonds
  .filter(({ isTopPick }) => isTopPick)
  .map(({ code }) => ({ campaignId: `BOND-${code}`, waveId: '1', productCode: code, contentId: 'Bond' }));

/** What the bank would like the customer to have next. */
export const offers: Answers = {
  rules: {
    texts: {
      postlogin: {
        lumoraDashboard: {
          Txt_UPGRADE: 'You are invited to Platinum',
          Txt_DOWNGRADE: 'Pay a lower monthly fee',
          Txt_DEPOSIT: 'A savings account that pays you more',
          Txt_CARD: 'A credit card with a welcome gift',
          Txt_INSURANCE: 'Insurance, with a price made for you',
        },
      },
    },
  },
  services: {
    'NBOList/offerListV2': (call) => {
      // Compared as text, so the number 4 is refused.
      if (call.body['recommendedOfferIndicator'] !== '4')
        throw new Refusal('BAD_REQUEST', 'There is no such list.', { status: 400 });
      return { recommendedOffers: recommendedOffers(call) };
    },
  },
};
