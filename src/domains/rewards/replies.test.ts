/*
 * Feeds canned replies of the bank, many with gaps or odd spellings, through the services and
 * providers of the rewards pages and checks what comes out. Each test calls `startApp` with
 * replies listed by the name of the call, before it injects anything. Where cards have to be
 * matched with accounts, it then puts a customer profile into `AppStore`. Providers are built by
 * hand inside an injection context. A rule that returns throughout is that a gap in a reply must
 * not pass for an empty answer.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { RewardsApi } from '#business/api/rewards-api';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { categories } from '#core/stores/customer-profile';
import { show, startApp } from '#core/testing/screen';
import { QuadrelleMerchantService } from './bills-by-points/merchants';
import { QuadrelleFdm } from './bills-by-points/provider';
import { BundlesApi } from './card-bundles/bundles';
import { PelvantoFdm } from './card-bundles/provider';
import { RedemptionCatalogue } from './catalogue/vouchers';
import { ConvertToCashService } from './convert-to-cash/convert-to-cash-service';
import { ConvertToCash } from './convert-to-cash/screens/choose-amount';
import { DebitCardFdm } from './debit-cashback/provider';
import { OffersFdm } from './marketplace/offers-provider';
import { MarketPlaceFdm } from './marketplace/provider';
import content from './marketplace/texts/postlogin.en.json';
import { PayWithPointsService } from './pay-with-points/pay-with-points-service';
import { PointsTransferService } from './points-transfer/points-transfer-service';
import { RecurringPoints } from './pay-with-points/screens/recurring';
import { SpendAndGetApi } from './spend-and-enjoy/offers';
import { SpendAndGetFdm } from './spend-and-enjoy/provider';
import { RewardsBannerFdm } from './points/banner';
import { RewardsCurrencyFdm } from './points/provider';
import { WelcomeGifts } from './welcome-gift/gifts';
import { WelcomeGiftFdm } from './welcome-gift/provider';
import { RedemptionHistoryService } from './shared/redemptions';
import { type RewardCard, RewardCards } from './shared/reward-cards';

// One day in three spellings, each sent through three services. All have to give '2026-12-31', so
// a service that passed the bank's spelling on would fail with '31/12/2026' or '31 Dec 2026'.
it.each(['2026-12-31', '31/12/2026', '31 Dec 2026'])('reads the day "%s"', async (day) => {
  startApp({
    services: {
      'rewardsRedeem/redemptionHistory': {
        redemptions: [{ inventoryName: 'Two seats', transactionDate: day }],
      },
      'rewardsSpendAndGet/getOffers': { offers: [{ id: '1', type: 'ongoing', validTo: day }] },
      'rewardsWelcome/getOffer': { endDate: day },
    },
  });
  const { redemptions } = await firstValueFrom(
    TestBed.inject(RedemptionHistoryService).getRedemptions('1', 'DESC'),
  );
  const offers = await firstValueFrom(TestBed.inject(SpendAndGetApi).getOffers());
  const gift = await firstValueFrom(TestBed.inject(WelcomeGifts).getWelcomeWidgetOffer('1'));
  expect([redemptions[0]?.transactionDate, offers?.[0]?.validTo, gift.offer?.endDate]).toEqual(
    Array.from({ length: 3 }, () => '2026-12-31'),
  );
});

// The expected values keep two cases apart. Nothing comes of `{}`, so the gift is undefined; a
// reply with only a target counts as an offer, and its missing gift reads as an empty string.
it.each([
  [{}, undefined],
  [{ target: '500' }, ''],
])('takes the reply %j for a welcome gift only where it says anything', async (told, gift) => {
  startApp({ services: { 'rewardsWelcome/getOffer': told } });
  const found = TestBed.inject(WelcomeGifts).getWelcomeWidgetOffer('1');
  expect((await firstValueFrom(found)).offer?.gift).toBe(gift);
});

// The limit arrives as text. '5' becomes the number 5, while '0' becomes undefined, so that it
// does not act as a limit of no vouchers at all.
it.each([
  ['5', 5],
  ['0', undefined],
])('lets customers buy vouchers of which the bank gives "%s" at a time', async (maxQuantity, most) => {
  const voucherList = [{ itemId: '1', points: 900, maxQuantity }];
  startApp({ services: { 'rewardsCatalogue/getVoucherList': { voucherList } } });
  const wanted = { cardId: '1', listPage: 'VoucherList' } as const;
  const list = TestBed.inject(RedemptionCatalogue).getVoucherList(wanted);
  expect((await firstValueFrom(list)).vouchers[0]?.maxQuantity).toBe(most);
});

it('says what a welcome gift takes also where the bank names neither its last day nor its currency', async () => {
  // The offer has a target but no currency. The only 'USD' given in this test stands with the
  // account in the profile whose `cloakedAccountNo` equals the `cardId`.
  const rewardAccounts = [{ cardId: '1' }];
  const offer = { id: 'G', gift: 'A suitcase', target: '500' };
  startApp({
    services: { 'rewardsRedeem/rewardsInquiry': { rewardAccounts }, 'rewardsWelcome/getOffer': offer },
  });
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [
      { catagoryCode: categories.cards, objAccountInfoTab: [{ cloakedAccountNo: '1', currency: 'USD' }] },
    ],
  });
  // Answers true for whichever rule is asked, so no feature switch can hide the gift.
  vi.spyOn(TestBed.inject(CommonService), 'getFeatureRuleByKey').mockReturnValue(true);
  const provider = TestBed.runInInjectionContext(() => new WelcomeGiftFdm());
  await firstValueFrom(provider.prepare());
  await firstValueFrom(provider.getWelcomeOffer({ params: {} }));
  // `\s` also matches a no-break space, which currency formatting often puts between the code and
  // the amount.
  expect(provider.giftCard()?.desc).toMatch(/spent USD\s500/);
});

it('takes a card for subscribed whose bundle the bank does not name', async () => {
  // The word 'MONTHLY' has to come out as true, although the subscription has no `bundleId`. The
  // second card has no subscription and must stay without one, which shows that the first result
  // is no default.
  const cards = [{ cardId: '1', subscription: { autoRenewal: 'MONTHLY' } }, { cardId: '2' }];
  startApp({ services: { 'rewardsBundles/inquiry': { cards } } });
  const [first, second] = await firstValueFrom(TestBed.inject(BundlesApi).getBundles());
  expect([first?.subscription?.autoRenewal, second?.subscription]).toEqual([true, undefined]);
});

it('explains the bundle that the card has, also after a look at another', async () => {
  // Title, identifier and explanation are the same word, so the question that is shown tells which
  // bundle it comes from.
  const bundles = ['Own', 'Other'].map((title) => ({
    identifier: title,
    title,
    howItWorks: { value: title },
  }));
  const cards = [{ cardId: '1', subscription: { bundleId: 'Own' }, bundles }];
  startApp({ services: { 'rewardsBundles/inquiry': { cards } } });
  const provider = TestBed.runInInjectionContext(() => new PelvantoFdm());
  await firstValueFrom(provider.prepare());
  await firstValueFrom(provider.getSelectedBundleData({ params: {} }));
  const other = (await firstValueFrom(provider.bundles()))?.[1];
  // Looking at 'Other' turns the questions to it. `openToast` then has to bring back those of
  // 'Own', the bundle that the subscription names by its `bundleId`.
  provider.switchCurrentBundle(other!);
  expect(provider.questions()[0]?.question).toBe('Other');
  provider.openToast();
  expect(provider.questions()[0]?.question).toBe('Own');
});

// Neither row gives the bundle a fee, so `isFeeInTerms` is true in both. With terms the
// subscription goes through. Without them the customer would have been told no fee anywhere, and
// the outcome is a refusal although the canned reply to `subscribe` is the same.
it.each([
  ['It costs 5 a month.', 'subscribed'],
  [undefined, 'refused'],
])('subscribes to a bundle whose fee stands only in the terms "%s"', async (termsTxt, key) => {
  const cards = [{ cardId: '1', termsTxt, bundles: [{ identifier: 'B', title: 'Bundle' }] }];
  const services = { 'rewardsBundles/inquiry': { cards }, 'rewardsBundles/subscribe': {} };
  startApp({ services });
  const provider = TestBed.runInInjectionContext(() => new PelvantoFdm());
  await firstValueFrom(provider.prepare());
  await firstValueFrom(provider.getSelectedBundleData({ params: {} }));
  const [bundle] = (await firstValueFrom(provider.bundles())) ?? [];
  provider.switchCurrentBundle(bundle!);
  expect([await firstValueFrom(provider.isFeeInTerms()), provider.termsTxt()]).toEqual([
    true,
    termsTxt ?? '',
  ]);
  const outcome = await firstValueFrom<unknown>(provider.subscribe());
  // Success is a bare string and a refusal is an object with a `key`, hence the two ways to
  // compare.
  expect(outcome).toEqual(key === 'refused' ? expect.objectContaining({ key }) : key);
});

// Each entry here lacks something that its page can't do without. Dropping it would leave an empty
// list, which tells the customer that there is nothing to have; the first three questions have to
// fail instead.
it('calls nothing empty of which the bank leaves out what it costs, or by what it knows it', async () => {
  startApp({
    services: {
      'rewardsCatalogue/getVoucherList': { voucherList: [{ itemId: '1' }] },
      'rewardsCatalogue/getCatalogue': { voucherList: [{ itemId: '1' }] },
      'rewardsRedeem/pointsTransferPartners': { partners: [{ affinityPartnerId: '1' }] },
      'rewardsRedeem/rewardsInquiry': { rewardAccounts: [] },
      'rewardsQuadrelle/getQuadrelleMerchantList': { merchantList: [{ merchantDescription: 'Bluebell' }] },
    },
  });
  const vouchers = TestBed.inject(RedemptionCatalogue);
  const questions: readonly Observable<unknown>[] = [
    vouchers.getVoucherList({ cardId: '1', listPage: 'VoucherList' }),
    TestBed.inject(PointsTransferService).getPartners({ cardId: '1' } as RewardCard),
    TestBed.inject(QuadrelleMerchantService).getRewardsQuadrelleMerchantList(),
  ];
  for (const question of questions) await expect(firstValueFrom(question)).rejects.toThrow();
  // The catalogue as a whole does not fail over the same voucher. Its list is undefined, which can
  // still be told from an empty one.
  const catalogue = await firstValueFrom(vouchers.getCatalogue('1'));
  expect(catalogue.voucherList).toBeUndefined();
});

// Entries are enough for 'shown' even where `cards` is missing, and so is a listed card without
// entries. An empty `cards` is a clear answer and gives 'none', while `{}` says nothing and gives
// 'error'.
it.each([
  [{ entries: [{ transactionDate: '2026-12-30', amount: '5.00' }] }, 'shown'],
  [{ cards: [{ displayCardNumber: '4711' }], entries: [] }, 'shown'],
  [{ cards: [] }, 'none'],
  [{}, 'error'],
])('says that the customer has no debit card only where the bank lists none: %j', async (told, page) => {
  startApp({ services: { 'debitRewards/instantCashback': told } });
  const cashback = TestBed.runInInjectionContext(() => new DebitCardFdm());
  expect(await firstValueFrom(cashback.getCashback({ params: {} }))).toBe(page);
});

it('lists shops that give something back also where the bank names no site of theirs', async () => {
  const offers = [{ merchantName: 'Grocer' }, { merchantName: 'Cinema', site: '/cinema' }];
  startApp({ services: { 'debitRewards/instantCashback': { entries: [], offers } } });
  const cashback = TestBed.runInInjectionContext(() => new DebitCardFdm());
  await firstValueFrom(cashback.prepare());
  await firstValueFrom(cashback.getCashback({ params: {} }));
  // `toMatchObject` also compares the length of an array, so each shop has to stand in one list
  // and not in both.
  expect(cashback.offers()).toMatchObject([{ title: 'Cinema' }]);
  expect(cashback.offersWithoutSite()).toMatchObject([{ title: 'Grocer' }]);
});

// There are three outcomes, not two: 'Y' is true, 'N' and the empty string are false, and a
// missing flag stays undefined, so that "not told" can be kept apart from "no".
it.each([
  ['Y', true],
  ['N', false],
  ['', false],
  [undefined, undefined],
])('lets points pay purchases where the bank says so: "%s"', async (payWithPointsEligibleFlag, canPay) => {
  const rewardAccounts = [{ cardId: '1', payWithPointsEligibleFlag }];
  startApp({ services: { 'rewardsRedeem/rewardsInquiry': { rewardAccounts } } });
  const data = await firstValueFrom(TestBed.inject(RewardsApi).getRewardsAccountsData());
  expect(data?.rewardAccounts[0]?.payWithPointsEligibleFlag).toBe(canPay);
});

// An empty list is an answer and stays empty. In the second row the bank names card '1', but no
// profile was set, so no account matches it; null then says that the cards are not known, where an
// empty list would say that there are none.
it.each([
  [[], []],
  [[{ cardId: '1' }], null],
])('says that no card earns anything only where the bank lists none: %j', async (rewardAccounts, cards) => {
  startApp({ services: { 'rewardsRedeem/rewardsInquiry': { rewardAccounts } } });
  expect(await firstValueFrom(TestBed.inject(RewardCards).getCards())).toEqual(cards);
});

// The balance is the place in the array: 0 for 'poor' and 1 for 'rich', so 'rich' wins when
// nothing else decides. The card in view beats the balance, a chosen card beats the one in view,
// and 'elsewhere' counts for nothing because no card has that id.
it.each([
  [undefined, undefined, 'rich'],
  ['poor', undefined, 'poor'],
  ['poor', 'rich', 'rich'],
  ['elsewhere', undefined, 'rich'],
])(
  'begins with the card in view, "%s", unless he has chosen another: "%s"',
  async (seen, chosen, expected) => {
    const rewardAccounts = ['poor', 'rich'].map((cardId, place) => ({
      cardId,
      availablePointBalance_number: place,
    }));
    startApp({ services: { 'rewardsRedeem/rewardsInquiry': { rewardAccounts } } });
    const store = TestBed.inject(AppStore);
    const objAccountInfoTab = rewardAccounts.map(({ cardId }) => ({ cloakedAccountNo: cardId }));
    store._setCustomerProfile({ accountClusters: [{ catagoryCode: categories.cards, objAccountInfoTab }] });
    if (seen) store.addCustStore('selectedCardId', seen);
    const cards = TestBed.inject(RewardCards);
    if (chosen) cards.choose({ cardId: chosen, title: '' });
    expect((await firstValueFrom(cards.getCard()))?.cardId).toBe(expected);
  },
);

// The phone names the card by a string or by an object whose `cardId` is a number. Both have to
// reach the bank as the string '2'. Only card '1' has a balance, so '2' can't come from a choice
// of the card with the most points.
it.each(['2', { cardId: 2, title: 'Card' }])(
  'opens a shop for the card that the phone names by %j',
  async (selectedCard) => {
    const rewardAccounts = [{ cardId: '1', availablePointBalance_number: 10 }, { cardId: '2' }];
    const offers = [{ offerId: '1', merchantId: 'SHOP', merchantName: 'Shop' }];
    const { calls } = startApp({
      services: {
        'rewardsRedeem/rewardsInquiry': { rewardAccounts },
        'rewardsMarketplace/getMarketplace': { offers },
      },
    });
    const objAccountInfoTab = rewardAccounts.map(({ cardId }) => ({ cloakedAccountNo: cardId }));
    TestBed.inject(AppStore)._setCustomerProfile({
      accountClusters: [{ catagoryCode: categories.cards, objAccountInfoTab }],
    });
    const market = TestBed.runInInjectionContext(() => new MarketPlaceFdm());
    const shop = market.setMerchantDetailFromNative({ params: { merchantId: 'SHOP', selectedCard } });
    expect(await firstValueFrom(shop)).toBe('shown');
    // The last recorded call is the one whose body has to carry the card, whatever was asked
    // before it.
    expect(calls.at(-1)?.body).toMatchObject({ cardId: '2' });
  },
);

it('says that points of a card become no cash only where it has no terms for that, and not where their rate is missing', async () => {
  // Card '1' has no `programDetails`, so `termsFor` gives undefined: its points don't become cash.
  // Card '2' has a minimum but no rate, and there `termsFor` throws, as a gap must not read as
  // "not possible".
  const rewardAccounts = [{ cardId: '1' }, { cardId: '2', programDetails: { minimumRedemptionAmount: '5' } }];
  startApp({ services: { 'rewardsRedeem/rewardsInquiry': { rewardAccounts } } });
  const objAccountInfoTab = rewardAccounts.map(({ cardId }) => ({ cloakedAccountNo: cardId }));
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: categories.cards, objAccountInfoTab }],
  });
  const [without, untold] = (await firstValueFrom(TestBed.inject(RewardCards).getCards())) ?? [];
  const conversion = TestBed.inject(ConvertToCashService);
  expect(conversion.termsFor(without!)).toBeUndefined();
  expect(() => conversion.termsFor(untold!)).toThrow();
  // Opens the screen with the very card whose terms throw, to show that this failure does not take
  // the choice of cards away with it.
  TestBed.inject(RewardCards).choose(untold!);
  const { nativeElement } = await show(ConvertToCash);
  // He can turn to the other card.
  expect((nativeElement as HTMLElement).querySelector('card-balance choice-row')).not.toBeNull();
});

// The second value is the key of the text expected. An offer without a merchant's name is of no
// use and counts like a missing list, as 'Hdr_Unavailable', not as 'Txt_NoBrands'. The last row
// has a usable shop, so there is nothing to explain.
it.each([
  [{ offers: [] }, 'Txt_NoBrands'],
  [{ offers: [{ offerId: '1' }] }, 'Hdr_Unavailable'],
  [{}, 'Hdr_Unavailable'],
  [{ offers: [{ offerId: '1', merchantName: 'Shop' }] }, undefined],
] as const)('says that no shop has an offer only where the bank lists none: %j', async (told, why) => {
  startApp({
    services: {
      'rewardsMarketplace/getMarketplace': told,
      'rewardsRedeem/rewardsInquiry': { rewardAccounts: [] },
    },
  });
  // `market` makes the call and `offers` tells the outcome, so the result has to pass through
  // something that both of them share.
  const [market, offers] = TestBed.runInInjectionContext(() => [new MarketPlaceFdm(), new OffersFdm()]);
  await firstValueFrom(offers.prepare());
  await firstValueFrom(market.marketPlaceInitCall({ params: {} }));
  // `why &&` lets undefined through for the row that expects no text; otherwise the key is looked
  // up in the page's own content.
  expect(offers.whyNoMerchants()).toBe(why && content.marketplace[why]);
});

// The profile holds both cards, but the bank lists only '1' among those that earn. A customer who
// comes from '2' must be told that it can't pay, and must not be moved to '1' unasked.
it.each([
  ['1', true],
  ['2', false],
])(
  'lets the points of a card pay by themselves only where the customer has come from it: %s',
  async (cardId, isIt) => {
    const rewardAccounts = [{ cardId: '1', availablePointBalance_number: 10 }];
    const queryParamMap = convertToParamMap({ cardId });
    // Angular refuses an override once the test module has been instantiated, so this stands ahead
    // of everything that could inject.
    TestBed.overrideProvider(ActivatedRoute, { useValue: { snapshot: { queryParamMap } } });
    const { calls } = startApp({
      services: {
        'rewardsRedeem/rewardsInquiry': { rewardAccounts },
        'recurringPWPMerchantList/1': { merchantDetails: [{ merchantName: 'Shop' }] },
      },
    });
    const objAccountInfoTab = ['1', '2'].map((cloakedAccountNo) => ({ cloakedAccountNo }));
    TestBed.inject(AppStore)._setCustomerProfile({
      accountClusters: [{ catagoryCode: categories.cards, objAccountInfoTab }],
    });
    const { nativeElement } = await show(RecurringPoints);
    // The id is part of the call's name, as in 'recurringPWPMerchantList/1', so the beginning of
    // the name is compared. That catches a call for either card.
    const asked = calls.some(({ name }) => name.startsWith('recurringPWPMerchantList'));
    const isRefused = (nativeElement as HTMLElement).textContent.includes("can't pay automatically");
    // Both values turn together: card '1' gives true and false, card '2' gives false and true. A
    // refusal that still asked for merchants would fail here.
    expect([asked, isRefused]).toEqual([isIt, !isIt]);
    // Checks the same rule in the provider, which is given the id through `params`.
    const always = TestBed.runInInjectionContext(() => new RewardsCurrencyFdm());
    const found = await firstValueFrom(always.takeCardThatPays({ params: { cardId } }));
    expect(found).toBe(isIt ? 'chosen' : 'notThisCard');
  },
);

// 'LOCKED' reads as 'available' and not as 'ongoing', and a missing type stays undefined, so
// neither makes an offer look as if it were under way.
it.each([
  ['Available', 'available'],
  ['LOCKED', 'available'],
  ['FULFILLMENT_ONGOING', 'ongoing'],
  [undefined, undefined],
])('takes no offer to be under way of which the bank says "%s"', async (type, expected) => {
  startApp({ services: { 'rewardsSpendAndGet/getOffers': { offers: [{ id: '1', type }] } } });
  const offers = await firstValueFrom(TestBed.inject(SpendAndGetApi).getOffers());
  expect(offers?.[0]?.type).toBe(expected);
});

// The rows differ in what is lacking. First there is no list at all, then an account and a
// purchase without an id, and last a purchase that has its id and amount but not what it costs in
// points. The history is asked with an empty reply in each row.
it.each([
  ['the list', {}, {}],
  ['what its entries go by', { rewardAccounts: [{}] }, { transactions: [{ transactionAmount: '90.00' }] }],
  ['prices', {}, { transactions: [{ transactionReferenceId: '1', transactionAmount: '90.00' }] }],
])('calls nothing empty of which the bank leaves out %s', async (_, accounts, purchases) => {
  startApp({
    services: {
      'rewardsRedeem/rewardsInquiry': accounts,
      'rewardsRedeem/eligibleTransactions': purchases,
      'rewardsRedeem/redemptionHistory': {},
    },
  });
  const card = { cardId: '1' } as RewardCard;
  // A question may own up to a gap in two ways: by giving null or by failing. Any other value, an
  // empty list among them, becomes false and breaks the test.
  const hasFailed = (question: Observable<unknown>) =>
    firstValueFrom(question.pipe(map((found) => found === null))).catch(() => true);
  const questions = [
    TestBed.inject(RewardCards).getCards(),
    TestBed.inject(PayWithPointsService).selectAndCreditEligibleTransactions(card),
    TestBed.inject(RedemptionHistoryService).getRedemptions('1', 'DESC'),
  ];
  expect(await Promise.all(questions.map(hasFailed))).toEqual([true, true, true]);
});

it('leaves the customer the way to new bills and offers where the bank leaves out those that he has', async () => {
  // Only the reward accounts are given here; `services` names neither enrolments nor offers. Both
  // pages still have to open, as 'enrolled' and 'shown', and `areUntold` records that the bills
  // are unknown and not simply none.
  startApp({ services: { 'rewardsRedeem/rewardsInquiry': { rewardAccounts: [{ cardId: '1' }] } } });
  const account = { cloakedAccountNo: '1', accountStatus: 'ACTIVE' };
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: categories.cards, objAccountInfoTab: [account] }],
  });
  const [bills, offers] = TestBed.runInInjectionContext(() => [new QuadrelleFdm(), new SpendAndGetFdm()]);
  expect(await firstValueFrom(bills.getEnrolments())).toBe('enrolled');
  expect(bills.areUntold()).toBe(true);
  expect(await firstValueFrom(offers.getOffers())).toBe('shown');
});

// With an empty `cardId` and two cards there is no telling which one pays, so the summary uses
// words in place of a number. 'uuid-2' is no `cardId` either, but the profile has it as the `UUID`
// of account '2', which leads to the card shown as '0002'.
it.each([
  ['', 'The card that you chose for this bill'],
  // By another of its ids than among those that earn something.
  ['uuid-2', '0002'],
])(
  'lets points pay a bill also where the bank says "%s" for one of several cards',
  async (cardId, paidWith) => {
    const cards = ['1', '2'].map((id) => ({
      cardId: id,
      accountName: 'Cashback',
      displayCardNumber: `000${id}`,
    }));
    const bill = { billId: 'B', points: 650 };
    startApp({
      services: {
        'rewardsQuadrelle/enrolments': { enrollmentDetails: [{ merchantNumber: '4101', cardId, bill }] },
        'rewardsRedeem/rewardsInquiry': { rewardAccounts: cards },
      },
    });
    const objAccountInfoTab = cards.map((one) => ({
      cloakedAccountNo: one.cardId,
      UUID: `uuid-${one.cardId}`,
    }));
    TestBed.inject(AppStore)._setCustomerProfile({
      accountClusters: [{ catagoryCode: categories.cards, objAccountInfoTab }],
    });
    const bills = TestBed.runInInjectionContext(() => new QuadrelleFdm());
    await firstValueFrom(bills.prepare());
    await firstValueFrom(bills.getEnrolments());
    const [due] = bills.dueBills();
    // The bill is chosen by the payload that `dueBills` gave out with it. If no bill were due,
    // this line would throw, because `!` only quiets the compiler.
    bills.chooseBill({ payload: due!.payload });
    // Looks through all rows of the summary, so the test does not fix the place of the one about
    // the card.
    expect(bills.billSummary().map(({ value }) => value)).toContainEqual(expect.stringContaining(paidWith));
  },
);

it('adds up what several cards earn only where it is the same', async () => {
  // 'POINTS' and 'PTS' count as the same currency, so the first two cards share a tile that goes
  // by 'card 0', while 'STARS' and 'GEMS' keep their own. `cardId` is the place in the array here,
  // and the balances fall from 100 to 97, which settles the order of the tiles.
  const rewardAccounts = ['POINTS', 'PTS', 'STARS', 'GEMS'].map((rewardCategoryCode, cardId) => ({
    cardId: `card ${cardId}`,
    rewardCategoryCode,
    availablePointBalance_number: 100 - cardId,
  }));
  startApp({ services: { 'rewardsRedeem/rewardsInquiry': { rewardAccounts } } });
  const objAccountInfoTab = rewardAccounts.map(({ cardId }) => ({ cloakedAccountNo: cardId }));
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: categories.cards, objAccountInfoTab }],
  });
  const banner = TestBed.runInInjectionContext(() => new RewardsBannerFdm());
  const shown = await firstValueFrom(banner.getRewardsLiteBanner());
  const tiles = shown && [shown.firstItem, ...shown.subList].map(({ cardId }) => cardId);
  expect(tiles).toEqual(['card 0', 'card 2', 'card 3']);
});

it('finds the card that a link names by another of its ids', async () => {
  // Without an id the card with 9000 points is found. 'less, in links' is the `accountId` of an
  // account in the profile and not a `cardId`, so the way to 'less' leads through the profile. As
  // 'less' has only 10 points, finding it shows that the id was not ignored.
  const rewardAccounts = [
    { cardId: 'most', availablePointBalance_number: 9000 },
    { cardId: 'less', availablePointBalance_number: 10 },
  ];
  startApp({ services: { 'rewardsRedeem/rewardsInquiry': { rewardAccounts } } });
  const objAccountInfoTab = rewardAccounts.map(({ cardId }) => ({
    cloakedAccountNo: cardId,
    accountId: `${cardId}, in links`,
  }));
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: categories.cards, objAccountInfoTab }],
  });
  const cards = TestBed.inject(RewardCards);
  const found = async (id?: string) => (await firstValueFrom(cards.getCard(id)))?.cardId;
  expect([await found(), await found('less, in links')]).toEqual(['most', 'less']);
});
