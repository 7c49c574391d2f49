/*
 * Declares the pages of wealth analysis as data: blocks tied to members of the WealthAnalysis
 * provider, and taps tied to its methods or to other pages. Where a page has a call as its entry,
 * the provider is asked first, and the name of the outcome decides whether the page is entered or
 * another one opens. The pages hand each other no data when they open; what was chosen on one
 * reaches the next through the provider. The ways to the manager are written once and spread into
 * four of the pages.
 */
import {
  back,
  block,
  button,
  call,
  chips,
  details,
  emptyList,
  enter,
  heading,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  richText,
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
import { clicksOnReports } from '../advisor-reports/public';
import {
  errorText,
  glossaryText,
  investmentText,
  mainText,
  modelText,
  overviewText,
  portfolioText,
} from './page-texts';
import { type Click, clicks, views } from './tags';

/**
 * Named by its key in the domain's map of providers. The pages pass its methods on without calling
 * them, as in call(wealth.askAgain, …), where the keys beside the method are the outcomes to react
 * to.
 */
const wealth = provider('WealthAnalysis');
const start = open('lvq-pg-wealth-analysis');
/**
 * Each error outcome on these pages leads here, from an entry as well as from a later call such as
 * askAgain.
 */
const failed = open('lvq-pg-wealth-analysis-unavailable');

/**
 * Gives the two places of a click their names: [a, b] becomes { overwriteData: a, action: b }. The
 * order within the pair therefore matters.
 */
const tap = ([overwriteData, action]: Click) => ({ overwriteData, action });

/**
 * The tab goes into the tag of the click and nowhere else; the overview and the portfolio page
 * open the same sheet.
 */
const explain = (tab: string) => tagged(tap(clicks.learnMore(tab)), open('lvq-pg-wealth-analysis-gains'));

/** The ways to his relationship manager, if he has one. */
const managerContact = [
  way(portfolioText.Txt_ContactRM_ChatTitle, tagged(tap(clicks.chat), toScreen('CHATTERMS')), {
    icon: 'c-chat',
    note: portfolioText.Txt_ContactRM_ChatText,
    when: wealth.canChat,
  }),
  way(
    portfolioText.Txt_ContactRM_BookTitle,
    tagged(tap(clicks.meetManager('Portfolio Analysis')), toScreen('RMAPPOINTMENT', wealth.meeting)),
    { icon: 'c-calendar', note: portfolioText.Txt_ContactRM_BookText, when: wealth.canMeetManager },
  ),
];

/**
 * Both callers send the same tag; what differs is the relationship that goes to the screen, the
 * shown one on the portfolio page and the compared one where there is no model. The screen is tied
 * to the outcome `proven`, and no other outcome is given a target here.
 */
const updateProfile = (whose: typeof wealth.shownRelationship | typeof wealth.comparedRelationship) =>
  tagged(tap(clicks.updateProfile), call(wealth.openRiskProfile, { proven: toScreen('RISKPROFILE', whose) }));

/**
 * Trend, break-down and returns each have their own `lacks…` flag, so one of them can be replaced
 * by an error text while the others stay. A single button for all three appears with isIncomplete
 * and keeps the customer on the page if askAgain ends in `shown`. A tapped portfolio row is first
 * told to setSelectedPortfolioPayload and only `then` does the portfolio page open, because that
 * page reads its relationship from the provider and gets nothing from open(…).
 */
export const analysis = page({
  title: mainText.Hdr_Page,
  tag: { overwriteData: views.tab('OVERVIEW') },
  entry: call(wealth.getTotalAssetsTrendingData, { shown: enter, error: failed }),
  blocks: [
    heading(overviewText.Txt_TotalAssetsTrending_Title),
    block('v2-perfm-graph', {
      from: wealth.trend,
      on: { itemClicked: tell(wealth.fetchDelicatedTotalAssetsTrending) },
    }),
    details(wealth.totals),
    note(overviewText.Txt_Shared),
    emptyList(errorText.Txt_API_ErrMsg, { when: wealth.lacksTrend }),
    heading(investmentText.Txt_TotalInvAssets_AssetAllocation, { when: wealth.isInvested }),
    chips(
      investmentText.Txt_TotalInvAssets_AssetAllocation,
      wealth.breakDowns,
      tell(wealth.chooseBreakDown),
      { when: wealth.isInvested },
    ),
    block('v2-label-doughnut-chart', { from: wealth.allocation, when: wealth.isInvested }),
    note(investmentText.Txt_Help, { when: wealth.isInvested }),
    emptyList(errorText.Txt_API_ErrMsg, { when: wealth.lacksBreakDown }),
    heading(overviewText.Hdr_Returns, { when: wealth.hasInvestments }),
    ways(
      wealth.portfolioRows,
      tagged(
        tap(clicks.portfolio),
        tell(wealth.setSelectedPortfolioPayload, { then: open('lvq-pg-portfolio-analysis') }),
      ),
    ),
    way(overviewText.Btn_Explain, explain('Overview'), { icon: 'c-info', when: wealth.hasInvestments }),
    emptyList(errorText.Txt_API_ErrMsg, { when: wealth.lacksReturns }),
    button(errorText.Txt_API_ErrBtn, call(wealth.askAgain, { shown: stay, error: failed }), {
      look: 'secondary',
      when: wealth.isIncomplete,
    }),
    way(investmentText.Btn_NoInvAccount_GetStarted, open('LVQ_NTI_MODEL_PORTFOLIO_100'), {
      icon: 'c-chart',
      when: wealth.hasNone,
    }),
    way(overviewText.Btn_Reports, tagged(clicksOnReports.analysis, open('lvq-pg-fhw-before')), {
      icon: 'c-document',
      when: wealth.hasInvestments,
    }),
    way(overviewText.Btn_Insurance, tagged(tap(clicks.explorePolicies), toScreen('LUMORA_POLICIES')), {
      icon: 'c-insurance',
    }),
    way(overviewText.Txt_ZJQResearch_Title, tell(wealth.openResearch), {
      icon: 'c-idea',
      when: wealth.zjqvResearchInsightVisibilityTags,
    }),
    ...managerContact,
    note(mainText.Txt_Prices),
  ],
});

/**
 * Heading and text are read from the provider, not handed over by the way that opened the sheet.
 * The button just goes back, so it works from whichever page the customer came.
 */
export const gains = sheet({
  title: overviewText.Btn_Explain,
  tag: { overwriteData: views.gains },
  blocks: [heading(wealth.gainsHeader), richText(wealth.getGainLoss230TooltipContent)],
  footer: [button(glossaryText.Btn_Glossary_Ok, back)],
});

export const unavailable = unavailablePage({ title: mainText.Hdr_Page, start });

/**
 * The entry and the chips can end in the same three outcomes. They differ in `shown`: the entry
 * has to enter the page, while a change of relationship happens on a page that is already open and
 * so stays. Highlights and reports run followShown before they open their page, an order that
 * `then` keeps.
 */
export const portfolio = page({
  title: portfolioText.Hdr_Page,
  tag: { overwriteData: views.portfolio },
  entry: call(wealth.loadPortfolioAnalyisFrmDeeplink, { shown: enter, none: start, error: failed }),
  blocks: [
    chips(
      portfolioText.Lbl_Relationships,
      wealth.relationships,
      call(wealth.portfolioAnalysisSwiper, { shown: stay, none: start, error: failed }),
      { when: wealth.hasSeveral },
    ),
    heading(wealth.relationshipTitle),
    details(wealth.gains),
    heading(portfolioText.Hdr_Allocation),
    details(wealth.comparison),
    section({}, [
      way(
        portfolioText.Btn_Model,
        call(wealth.navigateToNTI100, { LVQ_NTI_MODEL_PORTFOLIO_100: open('LVQ_NTI_MODEL_PORTFOLIO_100') }),
        { icon: 'c-chart', when: wealth.hasModel },
      ),
      way(portfolioText.Btn_PortfolioAnalysis_UpdateIRP, updateProfile(wealth.shownRelationship), {
        icon: 'c-portfolio',
      }),
      way(
        portfolioText.Btn_Highlights,
        tell(wealth.followShown, { then: open('lvq-pg-wealth-statement-highlights') }),
        { icon: 'c-statement' },
      ),
      way(
        portfolioText.Btn_Reports,
        tagged(clicksOnReports.portfolio, tell(wealth.followShown, { then: open('lvq-pg-fhw-before') })),
        { icon: 'c-document' },
      ),
      way(overviewText.Btn_Explain, explain('Portfolio Analysis'), { icon: 'c-info' }),
      ...managerContact,
    ]),
  ],
});

/**
 * The entry chooses between two pages: NTI_100 enters this one, NTI_50 opens the page without a
 * model. That page in turn opens this one when hasModels holds, so toShowNTIData and hasModels
 * have to agree; otherwise the two pages could send the customer back and forth. The tag comes
 * from the provider here, where the other pages take a fixed one from `views`.
 */
export const model = page({
  title: modelText.Hdr_Page,
  tag: wealth.modelView,
  entry: call(wealth.toShowNTIData, {
    NTI_100: enter,
    NTI_50: open('LVQ_NTI_MODEL_PORTFOLIO_50'),
    error: failed,
  }),
  blocks: [
    block('v2-label-doughnut-chart', { from: wealth.model }),
    heading(modelText.Hdr_Statistics),
    chips(modelText.Lbl_Years, wealth.periods, tell(wealth.choosePeriod)),
    details(wealth.statistics),
    heading(modelText.Hdr_Yearly),
    details(wealth.yearlyReturns),
    note(modelText.Txt_Past),
    ...managerContact,
  ],
  footer: [button(modelText.Btn_Invest, toScreen('KRQ-MUTUAL-FUND-PORTFOLIO-INTRO'))],
});

/** No mix of funds suits him, or nobody knows yet which does. Whoever comes back with a risk profile sees his. */
export const noModel = page({
  title: modelText.Hdr_Page,
  entry: onlyIf(wealth.hasModels, open('LVQ_NTI_MODEL_PORTFOLIO_100')),
  blocks: [
    paragraph(wealth.whyNone),
    way(portfolioText.Btn_PortfolioAnalysis_UpdateIRP, updateProfile(wealth.comparedRelationship), {
      icon: 'c-portfolio',
      when: wealth.canUpdateProfile,
    }),
    way(modelText.Btn_MoneyMarket, toScreen('COFFREL'), { icon: 'c-coins', when: wealth.isTooCareful }),
    ...managerContact,
  ],
});
