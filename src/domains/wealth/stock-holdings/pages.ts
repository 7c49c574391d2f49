/*
 * Describes the pages on a customer's holdings as data: builders tie texts and blocks to members
 * of one provider, and map the outcomes of its calls to the next page. The list is where
 * everything starts; its sheets for filter and order change the provider's state, which the list
 * follows. Tapping a share stores it there before the detail page opens. Sheets and pages that
 * need such state check for it on entry and otherwise lead to the list.
 */
import {
  back,
  block,
  button,
  call,
  chips,
  choice,
  close,
  details,
  emptyList,
  enter,
  errorSheet,
  heading,
  headline,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  sheet,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  wayOut,
  ways,
} from '#lumora/builders';
import { browseText } from '../stock-browse/public';
import { headerText, labelText as text } from '../shared/stock-label';
import { left, refreshed } from './tags';

/**
 * The name is the key under which the domain registers the provider. Its members are handed to the
 * builders as references and are not called here.
 */
const shares = provider('StockHoldings');
const start = open('LVQ_STOCKSERVICES_STOCKHOLDINGS');
/**
 * The account is known once the list has been opened. Without this check, the filter and the order
 * could open with no list behind them.
 */
const isOpen = onlyIf(shares.isOpen, start);
/**
 * The detail page reads the chosen share with `need`, so it must not open before one has been
 * tapped.
 */
const hasChosen = onlyIf(shares.hasChosen, start);

/**
 * Opening brings the first page of shares, and `onShown` fetches the rest while the list already
 * shows. A failed request for shares is caught in the provider: it appears as a line with a button
 * to try again, and not by way of the `error` outcome here.
 */
export const holdings = menuPage({
  title: text.Hdr_StkHoldings_Header,
  header: wayOut(headerText.Lbl_A11Y_Close_Button),
  entry: call(shares.open, {
    ready: enter,
    accountopening: open('LVQ_STOCKSERVICES_AO'),
    error: open('lvq-pg-stock-holdings-unavailable'),
  }),
  action: {
    icon: 'c-download',
    label: headerText.Lbl_A11Y_Download_Button,
    onTap: call(shares.getStockHoldingDownloadBauParamsToDownload, {
      success: stay,
      error: open('lvq-pg-stock-holdings-not-saved'),
    }),
  },
  pinned: [
    block('v2-search-bar', {
      from: shares.getStkHoldingSearchData,
      set: {
        placeholder: text.Txt_StkHoldings_SearchPlaceHolder,
        cancelText: text.Lbl_StockHoldings_SearchCancel,
        btnIcon: 'c-filter',
        a11yUIUXAria: { searchButton: { ariaLabel: text.Hdr_Filter } },
      },
      on: { valueChanged: tell(shares.searchFor), filterClicked: open('lvq-pg-stock-holdings-filter') },
    }),
  ],
  rows: [
    note(shares.whose),
    details(shares.total),
    button(headerText.Lbl_A11Y_Refresh_Button, tagged(refreshed, tell(shares.refresh)), {
      look: 'link',
      when: shares.hasHoldings,
    }),
    choice(text.Lbl_Order, shares.orderName, open('lvq-pg-stock-holdings-order'), {
      when: shares.hasHoldings,
    }),
    paragraph(browseText.Txt_NoPrices, { when: shares.hidesPrices }),
    button(browseText.Btn_Agreements, tell(shares.seeAgreements), { when: shares.hidesPrices, look: 'link' }),
    ways(
      shares.rows,
      tagged(
        shares.holdingTag,
        tell(shares.selectStockHolding, { then: open('lvq-pg-stock-holdings-detail') }),
      ),
    ),
    headline(
      text.Lbl_StkHoldings_Empty_Icon,
      text.Lbl_StkHoldings_Empty_Title,
      text.Lbl_StkHoldings_Empty_Desc,
      { when: shares.isEmpty },
    ),
    emptyList(text.Txt_NoMatch, { when: shares.showsNone }),
    paragraph(text.Err_Load, { when: shares.hasFailed }),
    button(browseText.Btn_Again, tell(shares.tryAgain), {
      when: shares.hasFailed,
      look: 'secondary',
    }),
    way(text.Txt_StkHoldings_CustMessageTitle, open('lvq-pg-stock-holdings-reminder'), { icon: 'c-info' }),
  ],
  onShown: tell(shares.loadRest),
  onPullDown: tagged(refreshed, tell(shares.refresh)),
  onBack: tagged(left, leave),
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
export const notSaved = errorSheet({ title: text.Hdr_NotSaved });

/**
 * Each choice takes effect as it is tapped, so the button below has nothing to save: it reports
 * the filter and closes. A heading and its chips carry the same `when`, lest a heading stand
 * alone.
 */
export const filter = sheet({
  title: text.Hdr_Filter,
  entry: isOpen,
  blocks: [
    heading(text.Lbl_Account, { when: shares.hasSeveralAccounts }),
    chips(text.Lbl_Account, shares.accountChoices, tell(shares.chooseAccount), {
      when: shares.hasSeveralAccounts,
    }),
    heading(text.Lbl_StkHoldings_filter_MARKETS),
    block('v2-chips', {
      from: shares.marketChoices,
      set: {
        isChoiceChip: true,
        variation: 'large-grey-fullwidth',
        a11yAria: { ariaLabel: text.Lbl_StkHoldings_filter_MARKETS },
      },
      on: { selectionUpdated: tell(shares.chooseMarket) },
    }),
    heading(text.Lbl_Movement),
    chips(text.Lbl_Movement, shares.movementChoices, tagged(shares.movementTag, tell(shares.chooseMovement))),
    heading(text.Lbl_Currency, { when: shares.hasRates }),
    chips(text.Lbl_Currency, shares.currencyChoices, tell(shares.chooseCurrency), { when: shares.hasRates }),
  ],
  footer: [button(text.Btn_Done, tagged(shares.filterTag, close()))],
});

/**
 * The order is stored first, and then the sheet closes, so the list behind it is already sorted
 * anew.
 */
export const order = pickerSheet({
  title: text.Lbl_Order,
  entry: isOpen,
  options: shares.orders,
  onPick: tagged(shares.orderTag, tell(shares.chooseOrder, { then: close() })),
});

/**
 * Needs no check on entry, as it shows fixed texts and nothing of the provider's.
 */
export const reminder = sheet({
  title: text.Txt_StkHoldings_CustMessageTitle,
  blocks: [paragraph(text.Txt_StkHoldings_CustMessageDesc)],
  footer: [button(text.Btn_StkHoldings_CustMessageCancel, close())],
});

/**
 * `onShown` also runs when the customer returns from an order. The provider then looks the share
 * up again, and 'gone' leads back to the list, for example after he has sold all of it. Selling
 * can be disabled by `canSell`, buying more cannot.
 */
export const holding = page({
  title: text.Hdr_StkHoldings_detail_Header,
  tag: shares.detailTag,
  entry: hasChosen,
  blocks: [
    heading(shares.holdingName),
    details(shares.details),
    way(text.Btn_Stock, tell(shares.seeChosen), { icon: 'c-chart' }),
  ],
  footer: [
    button(text.Btn_Sell, tagged(shares.tradeTag, tell(shares.sell)), { enabled: shares.canSell }),
    button(text.Btn_Buy, tagged(shares.tradeTag, tell(shares.buyMore)), { look: 'secondary' }),
  ],
  onShown: call(shares.renewChosen, { held: stay, gone: back }),
});
