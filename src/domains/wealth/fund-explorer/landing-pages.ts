/*
 * Lays out the page on which customers look around among funds, with the ranked lists, the sheets
 * that open over them and the sheet of one offer. Nothing is kept here: rows read from the landing
 * provider and hand taps back to it. Where a page has to choose its next step, the provider's
 * method gives a key, and the map beside the call says what that key opens. The landing page has
 * to come first, since its entry fills the state that the others read.
 */
import {
  accordion,
  asSheet,
  block,
  button,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  enter,
  heading,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  section,
  sheet,
  stay,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { landingQuestionsOpened, taps, termsOpened } from './tags';
import { landingText as text, listText, promotionText, rankedText } from './texts';

const landing = provider('FundLanding');
const watchlists = provider('FundWatchlists');
const start = open('lvq-pg-emf2-landing-100');
/**
 * What these pages show is laid down by landing.arrive. Whoever gets to one of them without it, by
 * a link for instance, is sent to the landing page instead of seeing an empty one.
 */
const isOpen = onlyIf(landing.isOpen, start);
const openFund = call(landing.toFund, { fund: open('lvq-pg-mutualfund-funddetails') });
const openExplorer = open('lvq-pg-mutualfund-explorer');
const openQuestions = tagged(landingQuestionsOpened, open('lvq-pg-mutualfund-faq'));

/**
 * Both pages spread these rows in, as both show the one ranking on the road. Asking again clears
 * the failure at once, so the two rows go before the answer is there.
 */
const failure = [
  paragraph(text.Err_Rankings, { when: landing.rankingFailed }),
  button(text.Btn_Again, tell(landing.rankAgain), { when: landing.rankingFailed, look: 'secondary' }),
];

const askable = { action: { icon: 'c-question', label: text.Txt_FAQ, onTap: openQuestions } } as const;

/**
 * The entry keeps to this page for 'LvqEMF2'; the other keys lead elsewhere. Once it shows, the
 * notice on risk has its turn first, and only its 'success' goes on to the question of the
 * version, so one showing never opens both sheets. There 'explorer' means to stay.
 */
export const browse = menuPage({
  titleFrom: landing.getGBARetailLandingHeader,
  entry: call(landing.arrive, {
    LvqEMF2: enter,
    BUY_TRADE: open('lvq-pg-mf-buy-relationship'),
    LumoraFundExplorer: openExplorer,
    R47FundExplorer: toScreen('MUTUALFUNDSEARCH'),
    error: open('lvq-pg-emf2-unavailable'),
  }),
  ...askable,
  rows: [
    heading(text.Lbl_Investor, { when: landing.hasSeveralInvestors }),
    chips(text.Lbl_Investor, landing.investors, tell(landing.chooseInvestor), {
      when: landing.hasSeveralInvestors,
    }),
    section({}, [
      way(text.Btn_Explorer, openExplorer, { icon: 'c-search', note: text.Txt_Explorer }),
      way(text.Btn_MFWatchlist_ViewAll, tagged(taps.watchlists, open('lvq-pg-mf-watchlist-300')), {
        icon: 'c-bookmark',
        note: text.Hdr_MFWatchlist_WatchlistIntro,
        when: landing.hasWatchlists,
      }),
      way(
        text.Btn_MFWatchlist_CreateWatchlist,
        tagged(taps.newWatchlist, tell(watchlists.startCreation, { then: open('lvq-pg-mf-watchlist-100') })),
        { icon: 'c-add', when: landing.hasWatchlists },
      ),
    ]),
    heading(text.Hdr_ThisMonthsHighlights_Heading3),
    chips(text.Lbl_Rankings, landing.highlightChoices, tell(landing.clickEMF2RankedFundsTabNavData)),
    note(landing.returnPeriod),
    section({}, [
      ways(landing.highlights, openFund),
      way(text.Btn_SeeAll, open('rankedfunds-200')),
      way(text.Btn_Highlights, open('lvq-pg-emf2-landing-tooltip'), { icon: 'c-info' }),
    ]),
    ...failure,
    heading(text.Hdr_Ideas),
    section({}, [
      block('v2-abt-005', {
        from: into('itemsData', landing.ideas),
        on: {
          actionClicked: tagged(
            landing.getEMF2FundIdeasDetailSiteCatalyst,
            call(landing.emf2FundIdeasClick, { explorer: openExplorer }),
          ),
        },
      }),
    ]),
    heading(text.Hdr_Offer_Carousel, { when: landing.hasOffers }),
    block('v2-image-label-group', {
      from: landing.offers,
      when: landing.hasFundOffers,
      viewmode: 'scroller-x-view',
      set: { variation: 'card', hintVariation: 'tag' },
      on: { buttonClicked: tell(landing.chooseOffer, { then: open('lvq-pg-emf2-promotion') }) },
    }),
    ways(landing.portfolioOffer, tagged(taps.portfolioOffer, tell(landing.follow))),
    heading(text.Hdr_Links),
    section({}, [
      ways(landing.usefulLinks, tagged(landing.eMF2UsefullLinksSiteCatalyst, tell(landing.follow))),
      way(text.Btn_AdvancedSearch, tell(landing.getAdvanceSearch), { icon: 'c-external' }),
      way(text.Txt_FAQ, openQuestions, { icon: 'c-question' }),
    ]),
  ],
  note: listText.Txt_MFSearch_Disclaimer2,
  onShown: call(landing.disclaimerPOC, {
    disclaimer: open('lvq-pg-emf2-tnc'),
    success: call(landing.checkSGMFVersionFlow, { PROCEED: open('lvq-pg-emf2-version'), explorer: stay }),
  }),
  onBack: leave,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * Accepting is stored, and goes on to the watchlists for whoever came for them. Putting it off
 * stores nothing: the notice keeps away for this visit only because the provider marks it as seen
 * when it comes up.
 */
export const disclaimer = confirmSheet({
  title: text.Hdr_Disclaimer,
  tag: landing.getMF2BuyDiscalimerTextWESLSiteCatalyst,
  entry: isOpen,
  intro: text.Txt_Disclaimer,
  confirm: [
    text.Btn_Accept,
    call(landing.acceptDisclaimer, { landing: close(), watchlists: open('lvq-pg-mf-watchlist-300') }),
  ],
  cancel: [text.Btn_Later, close()],
});

/** Says once that these pages have taken the place of older ones. */
export const version = confirmSheet({
  title: text.Hdr_Version,
  entry: isOpen,
  intro: text.Txt_Version,
  confirm: [text.Btn_GoOn, close()],
  cancel: [text.Btn_DoNotShowAgain, tell(landing.skipVersion, { then: close() })],
});

export const tooltip = sheet({
  title: text.Hdr_ThisMonthsHighlights_Heading3,
  entry: isOpen,
  blocks: [paragraph(text.Txt_Highlights)],
  footer: [button(text.Btn_GoOn, close())],
});

/**
 * Shows the same ranking and period as the landing page, so a change here holds there, too. The
 * classes of a fund are asked for when its row is opened; the list itself comes without them.
 */
export const rankedFunds = menuPage({
  ...askable,
  title: rankedText.Hdr_RankedFunds_Heading1,
  entry: isOpen,
  rows: [
    chips(text.Lbl_Rankings, landing.rankingChoices, tell(landing.clickEMF2RankedFundsTabNavData)),
    choice(rankedText.Hdr_Period, landing.chosenPeriod, open('lvq-pg-emf2-rankedfunds-period')),
    ...failure,
    accordion(
      {
        from: landing.rankedFunds,
        onExpand: tagged(
          landing.getEMF2FundSelectFromSortSiteCatalyst,
          tell(landing.clickEMF2RankedFundsAccordionExpanded),
        ),
      },
      ({ head, body }) => [
        head('v2-label-icon-group', { map: { descValue: 'note' } }),
        body('v2-option-picker', {
          map: { options: 'classes', noResult: 'noClasses' },
          on: { itemClicked: openFund },
        }),
      ],
    ),
  ],
});

/**
 * Picking asks the bank for the ranking anew. The option's payload is the period itself, which the
 * provider takes as it stands.
 */
export const period = pickerSheet({
  title: rankedText.Hdr_Period,
  entry: isOpen,
  options: landing.periodOptions,
  onPick: tell(landing.selectEMF2SortByPerformanceFilter, { then: close() }),
});

/**
 * landing.chooseOffer has to come before this sheet, as its title, card and button need an offer
 * on the road. Without one the entry turns to the landing page.
 */
export const promotion = asSheet(
  menuPage({
    titleFrom: landing.offerName,
    entry: onlyIf(landing.hasOffer, start),
    intro: landing.getMFPromotionCard,
    rows: [
      way(
        promotionText.Link_MFBuy_Account_Opening_Terms,
        tagged(termsOpened('Terms and Conditions'), tell(landing.openTerms)),
        { icon: 'c-document' },
      ),
    ],
    footer: [
      promotionText.Btn_MFBuy_Promotion_GetStarted,
      tagged(
        landing.clickMFPromotionSitecatalystWESL,
        call(landing.startOffer, { fund: open('lvq-pg-mutualfund-funddetails') }),
      ),
    ],
  }),
);
