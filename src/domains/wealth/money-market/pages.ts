/*
 * Describes the pages for finding a fund, looking at it and going on to buy it, as data for the
 * page builders. The provider behind them holds the logic: its methods answer with a key, and the
 * map next to each call says where that key leads. From the list a customer opens a fund's sheet,
 * and from there the settlement details, the fund's details or the purchase. Before he leaves for
 * another screen, keepPlan is told first.
 */
import {
  asSheet,
  block,
  call,
  chips,
  details,
  emptyList,
  enter,
  errorSheet,
  into,
  menuPage,
  onlyIf,
  open,
  provider,
  richText,
  stay,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { introText, profileText, searchText, settlementText } from './page-texts';

const mmf = provider('MoneyMarketFund');
/**
 * The way back for pages that were opened without what they need.
 */
const start = open('lvq-pg-mmf-intro');

export const unavailable = unavailablePage({ title: introText.Hdr_Unavailable, start });

/**
 * The entry answer decides whether the list appears at all: begin leads back to the intro, error
 * to the sheet for unavailable funds. Sorting waits for an answer and stays on the page, whereas
 * keyword and currency are just told to the provider.
 */
export const funds = menuPage({
  title: searchText.Txt_CoffrelSearch_Title1,
  entry: call(mmf.initMoneyMaretParams, {
    SUCCESS: enter,
    begin: start,
    error: open('lvq-pg-mmf-unavailable'),
  }),
  rows: [
    block('v2-image-label-group', { from: into('imgSrc', mmf.searchPicture) }),
    richText(searchText.Lbl_CoffrelSearch_Text),
    block('v2-search-bar', {
      from: mmf.getSearchInput,
      set: {
        placeholder: searchText.Lbl_CoffrelSearch_TextWM,
        a11yUIUXAria: { clearIcon: { ariaLabel: searchText.Txt_CoffrelSearch_Cancel } },
      },
      on: { valueChanged: tell(mmf.searchByKeyword) },
    }),
    chips(searchText.Txt_SortBy_Text, mmf.getSearchSortFilterList, call(mmf.sort, { SUCCESS: stay })),
    chips(searchText.Lbl_Currency, mmf.getSearchMarketFilterList, tell(mmf.chooseCurrency)),
    ways(
      mmf.fundRows,
      call(mmf.clickFundSearchItem, {
        success: open('lvq-pg-mmf-fund'),
        failure: open('lvq-pg-mmf-no-fund'),
      }),
    ),
    emptyList(searchText.Txt_None, { when: mmf.hasNoFund }),
    way(searchText.Link_ViewMFList_Text, tell(mmf.keepPlan, { then: toScreen('KRQMUTUALFUNDSEARCH') }), {
      icon: 'c-stock',
    }),
  ],
  note: mmf.getSearchFooter,
});

export const noFund = errorSheet({ title: introText.Hdr_Unavailable, message: searchText.Txt_NoFund });

/**
 * Needs a chosen fund and leads to the intro without one. The buy button asks checkIRP first: on
 * SUCCESS the plan is kept and the purchase opens with the selected fund, on NO_IRP the sheet
 * about the missing profile opens instead.
 */
export const fund = asSheet(
  menuPage({
    titleFrom: mmf.fundName,
    entry: onlyIf(mmf.hasFund, start),
    rows: [
      details(mmf.fundDetails),
      way(settlementText.Hrd_SettlementDate_Header, open('lvq-pg-mmf-settlement'), {
        when: mmf.tellsSettlement,
        icon: 'c-clock',
      }),
      way(searchText.Btn_Details, call(mmf.openDetails, { details: open('lvq-pg-mutualfund-funddetails') }), {
        icon: 'c-info',
      }),
    ],
    footer: [
      searchText.Btn_Buy,
      call(mmf.checkIRP, {
        SUCCESS: tell(mmf.keepPlan, { then: toScreen('MUTUALFUND', mmf.selectedFund) }),
        NO_IRP: open('lvq-pg-mmf-no-profile'),
      }),
    ],
  }),
);

/**
 * Has the same entry condition as the fund's sheet, because its rows describe that same chosen
 * fund.
 */
export const settlement = asSheet(
  menuPage({
    title: settlementText.Hrd_SettlementDate_Header,
    header: {
      a11yHeader: {
        headerText: {
          ariaLabel: `${settlementText.Hrd_SettlementDate_Header}${settlementText.Txt_Aria_Header_Mark}`,
        },
      },
    },
    entry: onlyIf(mmf.hasFund, start),
    rows: [details(mmf.settlementDetails)],
  }),
);

/**
 * Offers a second button besides the message, which keeps the plan before it opens the risk
 * profile.
 */
export const noProfile = errorSheet({
  title: profileText.Txt_NoIRP_Title,
  message: profileText.Txt_NoIRP_Text,
  also: [
    profileText.Btn_ReviewIRP,
    call(mmf.openRiskProfile, { screens: tell(mmf.keepPlan, { then: toScreen('RISKPROFILE') }) }),
  ],
});
