/*
 * Declares the dashboard as data: which blocks stand in which order, which provider fills them,
 * and where a tap leads. On entry dash.arrive answers 'shown' to let the page appear; a tap then
 * either opens a fixed screen or calls a provider method whose answer picks one of the ways listed
 * with it. Greeting and shortcuts come first, then accounts, cards, loans and offers, and at the
 * end a list of ways, some of them under a condition. Decisions stay in the providers, while the
 * page maps their answers to screens.
 */
import { accountLook } from '#business/account-row';
import {
  block,
  call,
  emptyList,
  enter,
  into,
  open,
  page,
  pageView,
  provider,
  section,
  stay,
  tagged,
  tell,
  toLegacy,
  toScreen,
  way,
  withCountryCode,
} from '#lumora/builders';
import { dashboardLinkTapped } from '#domains/rewards/mastercard-rebate/public';
import { text } from './texts';

/**
 * Providers are referred to by name and not imported. 'LumoraDashboard' and 'DashboardOffers' are
 * keys of the domain's providers object, so a key renamed there has to be renamed here too.
 */
const dash = provider('LumoraDashboard');
const offers = provider('DashboardOffers');
const ota = provider('Ota');
const rewards = provider('RewardsBanner');
const market = provider('MarketPlace');
const partners = provider('Partners');
/**
 * Deposits, investments, cards, loans and offers share this block, so their providers have to
 * deliver rows of the same shape, and accountLook is set on each of them.
 */
const row = 'v2-label-icon-group';

/**
 * Used by the cards directly, and by the loans where dash.openLoan answers 'ledger'. It passes on
 * dash.chosen, so both lead to the same older screen.
 */
const openLedger = toLegacy('ADA', dash.chosen);
const openConcierge = open('lvq-pg-marketplace-concierge');
/**
 * The banner reports a tap under two event names; both are bound to this one way, so they end on
 * the same screen.
 */
const openRewards = call(rewards.openRewards, { card: open('lvq-pg-rewards-points') });

/**
 * The keys beside each call are the answers its provider method can give, so a new answer there
 * needs a way here. For example, takeUp answers 'points' for the product code PWP, which opens
 * 'lvq-pg-pointsoffer-000'. For DEPOSIT it answers with the key 'account' and arguments, and the
 * way is 'lvq-pg-accountoffer-landing'. UPGRADE and DOWNGRADE have no entry among the products and
 * become 'invitation', whose older screen gets its data from offers.campaign. A row for a cash
 * loan carries an empty payload, which is no invitation and so gives 'cashLoan'.
 */
export const dashboard = page({
  title: text.Hdr_Dashboard,
  tag: pageView(withCountryCode('MobileApp|Lumora|Dashboard')),
  entry: call(dash.arrive, { shown: enter }),
  header: { hideBSHeader: true },
  // Roads end here, and the app begins: no way leads out but by what the page offers.
  onBack: stay,
  onShown: call(ota.hasBeenUpdated, { yes: open('lvq-pg-ota-up-to-date'), no: stay }),
  blocks: [
    block('dashboard-greeting', {
      from: into('name', dash.customerName),
      set: { greeting: text.Txt_Greeting, signOff: text.Btn_SignOff },
      on: { buttonClicked: tell(dash.signOff) },
    }),
    section({}, [
      block('v2-abt-005', {
        from: into('itemsData', dash.shortcuts),
        on: {
          actionClicked: call(dash.follow, {
            payments: open('lvq-pg-payments-landing'),
            blikLimits: open('lvq-pg-bliklimits-000'),
            timeDeposits: toLegacy('OTD'),
            invest: toLegacy('INVSTMNT_DEPOSIT'),
            instalments: open('lvq-pg-paylater-100'),
            cardPin: toLegacy('ResetAtmPin'),
            travelNotice: toLegacy('TRAVELNOTICE'),
            marketplace: tagged(market.getDashboardSiteCatalyst, open('lvq-pg-marketplace-100')),
            coupons: open('lvq-pg-savedoffers-000'),
            creditLine: toLegacy('ORLAVINE'),
            payLoan: open('lvq-pg-payloan-destinations'),
          }),
        },
      }),
    ]),
    emptyList(text.Txt_NothingYet, { when: dash.hasNothingYet }),
    section({}, [
      block(row, {
        from: dash.deposits,
        set: accountLook,
        on: { iconClicked: call(dash.choose, { chosen: open('lvq-pg-deposit-account') }) },
      }),
    ]),
    section({}, [
      block(row, {
        from: dash.investments,
        set: accountLook,
        on: { iconClicked: call(dash.choose, { chosen: open('lvq-pg-investment-details') }) },
      }),
    ]),
    section({}, [block(row, { from: dash.cards, set: accountLook, on: { iconClicked: openLedger } })]),
    block('v2-rewards-banner', {
      from: rewards.getRewardsForBannerOnRules,
      on: { actionClicked: openRewards, actionClickedWithOneData: openRewards },
    }),
    section({}, [
      block(row, {
        from: dash.loans,
        set: accountLook,
        on: { iconClicked: call(dash.openLoan, { ledger: openLedger, payLater: open('lvq-pg-bnpl-card') }) },
      }),
    ]),
    section({}, [
      block(row, {
        from: offers.rows,
        set: { ...accountLook, actionIconVariation: 'next' },
        on: {
          iconClicked: call(offers.takeUp, {
            cashLoan: open('cashloan-50'),
            newLoan: open('lvq-pg-uplxsell-100'),
            topUp: open('lvq-pg-upltopup-100'),
            invitation: toScreen('CUSTUPGRADE', offers.campaign),
            points: open('lvq-pg-pointsoffer-000'),
            account: open('lvq-pg-accountoffer-landing'),
            card: open('lvq-pg-xsell-catalogue'),
            healthPlan: open('lvq-pg-healthplan-quote'),
            healthQuote: open('lvq-pg-vantreo-quote'),
            incomeGuard: open('lvq-pg-halcyra-quote'),
            insurance: open('lvq-pg-insurance-landing'),
          }),
        },
      }),
    ]),
    section({}, [
      way(text.Btn_Reactivate, call(dash.reactivate, { accounts: open('lvq-pg-reactivation-accounts') }), {
        icon: 'c-refresh',
        when: dash.hasDormantAccount,
      }),
      way(text.Btn_OpenAccount, open('lvq-pg-acq-offer'), {
        icon: 'c-savings',
        when: dash.canOpenAccount,
      }),
      way(text.Btn_FurtherAccount, open('lvq-pg-aao-products'), {
        icon: 'c-savings',
        when: dash.canOpenFurtherAccount,
      }),
      way(text.Btn_WalletOffer, open('lvq-pg-nomara-benefits'), {
        icon: 'c-wallet',
        when: dash.canHaveWallet,
      }),
      way(text.Txt_Nomara, open('lvq-pg-nomara-landing'), { icon: 'c-wallet', when: dash.hasWallet }),
      way(text.Btn_Rebate, tagged(dashboardLinkTapped, open('lvq-pg-mastercardrebate-landing')), {
        icon: 'c-percent',
        when: dash.hasDebitCard,
      }),
      way(text.Btn_Concierge, call(partners.sovrainConcierge, { concierge: openConcierge }), {
        icon: 'c-star',
        when: partners.hasConcierge,
      }),
      way(text.Btn_Exceptional, call(partners.discoverExceptional, { concierge: openConcierge }), {
        icon: 'c-travel',
        when: partners.hasConcierge,
      }),
      way(text.Btn_Insurance, open('lvq-pg-insurance-landing'), { icon: 'c-insurance' }),
      way(text.Btn_Advices, open('lvq-pg-eadvice-kinds'), { icon: 'c-document' }),
      way(text.Btn_CashMachines, open('lvq-pg-atmlocator-locations'), { icon: 'c-location' }),
      way(text.Btn_Updates, open('lvq-pg-ota-settings'), { icon: 'c-refresh' }),
      way(text.Btn_Settings, open('lvq-pg-settings-menu'), { icon: 'c-settings' }),
      way(text.Btn_Help, open('lvq-pg-help-landing'), { icon: 'c-help' }),
    ]),
  ],
});
