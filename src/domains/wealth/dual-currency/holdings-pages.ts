/*
 * Declares the holdings list, its filter sheet, the picker for one filter and the page of a single
 * holding. The list's entry loads the data; the other three check that the state they read is
 * there, with the list as their alternative. Taps go to the provider, which asks again where
 * needed and changes the state from which the rows are drawn.
 */
import {
  asSheet,
  block,
  button,
  call,
  chips,
  close,
  details,
  emptyList,
  enter,
  menuPage,
  more,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  section,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import { holdings, toHolding, unavailable } from './steps';
import { holdingsText as text } from './texts';

const start = open('lvq-pg-ebq-holdings');

/**
 * The conditions of the lower rows are independent of one another. When a second page fails, the
 * rows of the first stay, with the error text and the retry button below them.
 */
export const list = menuPage({
  titleFrom: holdings.getHoldingListHeaderWESL,
  tag: holdings.getEbqHoldingSummarySGTaggingData,
  entry: call(holdings.openHoldings, { found: enter, error: unavailable }),
  action: { icon: 'c-filter', label: text.Hdr_Filter, onTap: open('lvq-pg-ebq-holdings-filter') },
  rows: [
    chips(text.Lbl_Tabs, holdings.tabs, tell(holdings.clickHoldingsTab)),
    block('v2-label-icon-group', {
      from: holdings.maturingSoon,
      when: holdings.isCurrent,
      set: { title: text.Lbl_MaturingSoon, isSwitch: true },
      on: { switchToggle: tagged(holdings.getToggleTaggingData, tell(holdings.switchMaturingSoon)) },
    }),
    ways(holdings.holdingRows, tell(holdings.getEBQForDetailPage, { then: toHolding })),
    emptyList(holdings.getEmptyHoldingsList, { when: holdings.hasNone }),
    more(text.Btn_More, tell(holdings.findMore), { when: holdings.hasMore }),
    paragraph(text.Err_Load, { when: holdings.hasFailed }),
    button(text.Btn_Again, tell(holdings.findAgain), { when: holdings.hasFailed, look: 'secondary' }),
    button(text.Btn_Clear, tell(holdings.resetFilter), { when: holdings.getFilterApplied, look: 'link' }),
  ],
});

/**
 * Each option takes effect as soon as it is picked, so the footer button has nothing to apply and
 * just closes the sheet.
 */
export const filter = asSheet(
  menuPage({
    title: text.Hdr_Filter,
    entry: onlyIf(holdings.isOpen, start),
    rows: [
      ways(holdings.filterRows, tell(holdings.openDropdown, { then: open('lvq-pg-ebq-holdings-options') })),
    ],
    footer: [text.Btn_Show, close()],
  }),
);

/**
 * The tap on a filter row stores the dimension before this sheet opens; title, tag and options are
 * all derived from it.
 */
export const options = pickerSheet({
  titleFrom: holdings.dropdownName,
  tag: holdings.getDropdownPageTag,
  entry: onlyIf(holdings.hasDropdown, start),
  options: holdings.dropdownOptions,
  onPick: tagged(holdings.getOptionSelectedTaggingData, tell(holdings.chooseOption, { then: close() })),
});

/**
 * The holding comes from the visit and not from the list's state, so the page can show one that
 * was tapped elsewhere too.
 */
export const holding = page({
  titleFrom: holdings.getHoldingDetailHeader,
  tag: holdings.getBellquayBqDetailsPageTag,
  entry: onlyIf(holdings.hasHolding, start),
  blocks: [section({}, [details(holdings.holdingLines)])],
});
