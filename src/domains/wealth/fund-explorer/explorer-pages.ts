/*
 * Lays out the pages and sheets for searching, sorting, filtering and comparing funds. They hold
 * no state themselves: what they show and what a tap does comes from the FundExplorer and
 * FundComparison providers, to which the builders bind them. The list page is the way in and
 * starts the first search. The sheets and comparison pages check on entry that the state they need
 * is there, and otherwise lead back to the list. Steps such as open() are values built once here
 * and carried out only on a tap or an entry.
 */
import {
  back,
  block,
  button,
  call,
  choice,
  close,
  details,
  emptyList,
  enter,
  errorSheet,
  field,
  fixed,
  formPage,
  heading,
  into,
  leave,
  menuPage,
  more,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  section,
  sheet,
  stay,
  tabs,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { comparisonBegun, questionsOpened } from './tags';
import { comparisonText, explorerText as text, filterText, listText, sectorText, compareText } from './texts';

const explorer = provider('FundExplorer');
const comparison = provider('FundComparison');
const start = open('lvq-pg-mutualfund-explorer');
/**
 * Holds once a search has been noted, even one that failed. Someone who opens a later page
 * directly has none, and starts at the list.
 */
const isOpen = onlyIf(explorer.isOpen, start);
/**
 * The key that toFund returns picks the step. The arguments beside it carry the fund and whether
 * this is a switch, both of which the fund page reads on entry.
 */
const openFund = call(explorer.toFund, { fund: open('lvq-pg-mutualfund-funddetails') });
const askable = {
  action: {
    icon: 'c-question',
    label: text.Hdr_Search_Frequently_Icon,
    onTap: tagged(questionsOpened, open('lvq-pg-mutualfund-faq')),
  },
} as const;

/**
 * Shared by the list and the selection. An empty answer and a failed search exclude each other: a
 * failure leaves no list at all, so only the error and its button show.
 */
const noFunds = [
  emptyList(text.Txt_Expolorer_NoFundDesc, { when: explorer.getNoFundText }),
  paragraph(listText.Err_Load, { when: explorer.hasFailed }),
  button(text.Btn_Again, tell(explorer.searchAgain), { when: explorer.hasFailed, look: 'secondary' }),
];
const furtherFunds = more(listText.Btn_More, tell(explorer.loadMore), { when: explorer.hasMore });

/**
 * The keys of the entry have to match the outcomes of fundExplorerDeepdrop: a passed check enters,
 * a refused one leaves. A failed first search still enters, and the page then shows its error and
 * the button to try again. In a switch the footer is hidden, as there is nothing to compare.
 */
export const funds = menuPage({
  title: text.Lbl_Expolorer_Header,
  tag: explorer.getFundExplorerSitecatalystWesl,
  entry: call(explorer.fundExplorerDeepdrop, {
    successOTPAuthentication: enter,
    left: leave,
    error: open('lvq-pg-mutualfund-explorer-unavailable'),
  }),
  ...askable,
  pinned: [
    block('v2-search-bar', {
      from: explorer.search,
      set: {
        placeholder: listText.Txt_Aria_Search,
        btnIcon: 'c-filter',
        a11yUIUXAria: { searchButton: { ariaLabel: filterText.Hdr_Page } },
      },
      on: {
        valueChanged: tell(explorer.type),
        searchIconClick: tagged(explorer.getFundSearchSitecatalyst),
        filterClicked: tell(explorer.clickRefineButton, { then: open('lvq-pg-mutualfund-refine') }),
      },
    }),
  ],
  rows: [
    choice(listText.Txt_MFSearch_SortBy, explorer.chosenOrder, open('lvq-pg-mutualfund-sort')),
    note(explorer.count),
    note(explorer.returnPeriod),
    paragraph(explorer.filterNote, { when: explorer.isFiltered }),
    button(listText.Txt_FilterFunds_Clearfilter, tell(explorer.clearFilters), {
      when: explorer.isFiltered,
      look: 'link',
    }),
    ...noFunds,
    ways(explorer.rows, openFund),
    furtherFunds,
    note(text.Txt_Explorer_FocusFunds_Disclaimer, { when: explorer.isFocusList }),
  ],
  note: listText.Txt_MFSearch_Disclaimer2,
  footer: [
    text.Btn_Expolorer_SelectFundsForC,
    tagged(
      comparisonBegun,
      tell(comparison.openComparisonPage, { then: open('lvq-pg-mutualfund-selection') }),
    ),
    { enabled: comparison.canStart, when: explorer.canCompare },
  ],
  onShown: tell(explorer.finishSearch),
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * A pick runs the search again with the same word and filters, in the new order.
 */
export const sorting = pickerSheet({
  title: listText.Txt_MFSearch_SortBy,
  entry: isOpen,
  options: explorer.sortOptions,
  onPick: tell(explorer.changeSortByOption, { then: close() }),
});

/**
 * These chips allow several at once and report them as clickedItems. Only the groups above them
 * are a single choice, reported as clickedItem, and the provider's handlers read the one or the
 * other accordingly.
 */
const someOf = { set: { variation: 'large-grey' } } as const;

/**
 * Every field here changes a draft, not the list. Submitting copies the draft and searches, and
 * stays disabled while the draft equals what already applies. Cancelling needs no undoing, because
 * the next visit starts its draft afresh. Clearing all also touches just the draft and has to be
 * submitted like any other change. openFirstCriterion gives 'criterion' no more than once for each
 * visit, so that closing the sheet of options doesn't open it again.
 */
export const refine = formPage({
  title: filterText.Hdr_Page,
  entry: isOpen,
  action: { text: filterText.Btn_ClearAll, onTap: tell(explorer.clearAllRefineOptions) },
  fields: [
    paragraph(filterText.Err_Load, { when: explorer.lacksCriteria }),
    section({}, [
      ways(
        explorer.criteriaRows,
        tell(explorer.chooseCriterion, { then: open('lvq-pg-mutualfund-refine-options') }),
      ),
    ]),
    heading(text.Hdr_Groups),
    block('v2-chips', {
      from: explorer.checkEMF2SearchFundFilter,
      set: { isChoiceChip: true, variation: 'large-grey', a11yAria: { ariaLabel: text.Hdr_Groups } },
      on: { selectionUpdated: tell(explorer.changeFundCategory) },
    }),
    heading(filterText.Txt_FilterByDistType),
    block('v2-chips', {
      from: explorer.distributionTypes,
      set: { ...someOf.set, a11yAria: { ariaLabel: filterText.Txt_FilterByDistType } },
      on: { selectionUpdated: tell(explorer.changeRefineDistributionType) },
    }),
    heading(text.Hdr_Frequency),
    block('v2-chips', {
      from: explorer.distributionFrequencies,
      set: { ...someOf.set, a11yAria: { ariaLabel: text.Hdr_Frequency } },
      on: { selectionUpdated: tell(explorer.changeDistributionFrequency) },
    }),
    heading(text.Hdr_Stars),
    note(text.Txt_MorningStar_Tooltip),
    block('v2-chips', {
      from: explorer.initRefineMorningStartRating,
      set: { ...someOf.set, a11yAria: { ariaLabel: text.Hdr_Stars } },
      on: { selectionUpdated: tell(explorer.changeMorningStarRating) },
    }),
    heading(text.Txt_Investment_Amount),
    note(text.Txt_Investment_Tooltip),
    field(text.Lbl_Minimum, explorer.minimumField, tell(explorer.minInstAmountInput), {
      kind: 'numeric-only',
      maxLength: 9,
    }),
    field(text.Lbl_Maximum, explorer.maximumField, tell(explorer.maxInstAmountInput), {
      kind: 'numeric-only',
      maxLength: 9,
    }),
  ],
  submit: [
    text.Btn_RightPage_bottomButton_select,
    tell(explorer.applyRefineOptions, { then: back }),
    { enabled: explorer.checkExplorerRefinePageIsDirty },
  ],
  cancel: [text.Btn_RightPage_bottomButton_cancel, back],
  onShown: call(explorer.openFirstCriterion, {
    criterion: open('lvq-pg-mutualfund-refine-options'),
    none: stay,
  }),
});

/**
 * Each tap goes into the draft at once, so the button at the bottom has nothing to save and simply
 * closes. The entry needs both a chosen criterion and loaded criteria, since the options are made
 * of the two.
 */
export const refineOptions = sheet({
  titleFrom: explorer.criterionName,
  entry: onlyIf(explorer.hasCriterion, start),
  blocks: [
    note(explorer.limit),
    block('v2-option-picker', {
      from: into('options', explorer.criterionOptions),
      on: { itemClicked: tell(explorer.clickCriterionOption) },
    }),
  ],
  footer: [button(sectorText.Txt_Filter_Select, close())],
});

// Funds side by side

const toggle = { itemClicked: tell(comparison.toggle) };

/**
 * Searches with the same state as the list page, so a word typed here is still there when he goes
 * back. finishSearch is called here as well, in case he came before the answer to his last word.
 */
export const selection = page({
  title: text.Lbl_Expolorer_SelectUpTo3Funds,
  entry: isOpen,
  ...askable,
  blocks: [
    block('v2-search-bar', {
      from: explorer.search,
      set: { placeholder: listText.Txt_Aria_Search },
      on: { valueChanged: tell(explorer.type) },
    }),
    ...noFunds,
    block('v2-option-picker', {
      from: into('options', comparison.options),
      when: comparison.canStart,
      on: toggle,
    }),
    furtherFunds,
  ],
  footer: [
    block('v2-label-icon-group', {
      when: comparison.getNothingSelectInfo,
      set: {
        imageIcon: text.Txt_Compare_FundExplorer_NothingImageIcon,
        title: text.Txt_Compare_FundExplorer_Nothing,
        titleVariation: 'base-strong',
        descValue: text.Txt_Compare_FundExplorer_Lorem,
      },
    }),
    button(
      comparisonText.Btn_Choice,
      tell(comparison.openChoice, { then: open('lvq-pg-mutualfund-choice') }),
      { enabled: comparison.hasPicks },
    ),
  ],
  onShown: tell(explorer.finishSearch),
});

/**
 * Ticks go through the same toggle as on the selection page, so a fund taken out here is taken out
 * there too. The comparison has its own two outcomes, and a failed one opens the error sheet at
 * the end of this file.
 */
export const picks = sheet({
  title: comparisonText.Hdr_Choice,
  entry: onlyIf(comparison.hasCandidates, start),
  blocks: [
    block('v2-option-picker', {
      from: into('options', comparison.getCurrentSelectedFundItemList),
      on: toggle,
    }),
  ],
  footer: [
    button(
      comparisonText.Btn_Comparison_Compare,
      call(comparison.compare, {
        compared: open('lvq-pg-mutualfund-comparison'),
        error: open('lvq-pg-mutualfund-comparison-failed'),
      }),
      { enabled: comparison.getSelectedfundButtonData },
    ),
  ],
});

/**
 * The page and each of its four tabs check this for themselves, because every tab is a registered
 * page with its own id.
 */
const hasCompared = onlyIf(comparison.hasCompared, start);

/**
 * Each layoutId has to be an id registered in domain.ts. The funds below the tabs open their pages
 * in the same way as rows of the list.
 */
export const compare = page({
  title: compareText.Hdr_Page,
  entry: hasCompared,
  blocks: [
    tabs({
      from: fixed([
        {
          title: comparisonText.Lbl_Comparison_Performance,
          item: { layoutId: 'lvq-pg-mutualfund-comparison-performance' },
        },
        {
          title: comparisonText.Lbl_Comparison_Portfolio,
          item: { layoutId: 'lvq-pg-mutualfund-comparison-portfolio' },
        },
        {
          title: comparisonText.Lbl_Comparison_Geography,
          item: { layoutId: 'lvq-pg-mutualfund-comparison-geography' },
        },
        {
          title: comparisonText.Lbl_Comparison_Sectors,
          item: { layoutId: 'lvq-pg-mutualfund-comparison-sectors' },
        },
      ]),
    }),
    section({}, [ways(comparison.comparedFunds, openFund)]),
  ],
});

export const performance = page({
  entry: hasCompared,
  blocks: [
    block('v2-perfm-graph', { from: comparison.course, set: { showOptions: false } }),
    details(comparison.returns),
    note(compareText.Txt_FundPerformace_Disclaimer),
  ],
});

/**
 * The three charts differ only in their source. The parameter takes its type from portfolio, so
 * geography and sectors must return data of the same shape to compile.
 */
const shares = (from: typeof comparison.portfolio) =>
  page({ entry: hasCompared, blocks: [block('v2-label-doughnut-chart', { from })] });

export const portfolio = shares(comparison.portfolio);
export const geography = shares(comparison.geography);
export const sectors = shares(comparison.sectors);

export const notCompared = errorSheet({ title: compareText.Err_Load });
