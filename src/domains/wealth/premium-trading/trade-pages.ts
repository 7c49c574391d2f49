/** Premium clients order shares. */
import {
  accordion,
  block,
  button,
  calendarSheet,
  call,
  chips,
  choice,
  close,
  details,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  leave,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  section,
  sheet,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import * as tags from './tags';
import {
  agreementText,
  consentGivenText,
  errorText,
  estimateText,
  marketDataText,
  noticeText,
  searchText,
  tradeText as text,
} from './texts';

const trade = provider('TqnTrade');
const agreement = provider('TqnAgreement');
/**
 * Works on the same order as `trade`: what `trade.review` stores is what lets him into the review,
 * and a later change in the form shuts him out again.
 */
const placing = provider('TqnReview');
const finder = provider('TqnSearch');
/**
 * Both a destination and the fallback of the entry conditions below: whoever opens a later page
 * without what it needs lands on the order form.
 */
const start = open('lvq-pg-tqn-tradenow');
/**
 * Named like the outcome, so that the maps of outcomes below can take it in by shorthand.
 */
const failed = open('lvq-pg-tqn-error');
/**
 * Both agreement pages share this condition: they open while an agreement is under way and
 * otherwise lead to the order form, whose own entry decides anew what is missing.
 */
const isAgreeing = onlyIf(agreement.isAgreeing, start);

// What he agrees to first

const sent = { agreed: replace('lvq-pg-tqn-consent-300'), failed, unknown: start } as const;

/**
 * First of two agreements. The outcome `marketData` leads on to the second; the outcomes in `sent`
 * are shared with that page. After `agreed` the success page replaces this one, so Back does not
 * return him to a form that he has already sent.
 */
export const onlineTrading = formPage({
  title: agreementText.Txt_OnlineTradingAgreement_Title,
  tag: tags.consentShown,
  entry: isAgreeing,
  intro: agreementText.Txt_OnlineTradingAgreement_Txt,
  fields: [
    block('v2-label-icon-group', {
      from: agreement.onlineTradingAgreement,
      set: { textValueVariation: 'base' },
    }),
  ],
  submit: [
    agreementText.Btn_OnlineTradingAgreement_Done,
    tagged(
      tags.consentGiven,
      call(agreement.acceptOnlineTrading, { marketData: open('lvq-pg-tqn-consent-230'), ...sent }),
    ),
  ],
});

/**
 * Last of the two agreements, so its outcomes are just those in `sent`. The two exchange documents
 * are opened by the provider, through `tell`, and reading them is not a condition for going on
 * here.
 */
export const marketData = formPage({
  title: marketDataText.Hdr_MarketDataAgreement,
  entry: isAgreeing,
  fields: [
    block('v2-label-icon-group', {
      from: agreement.marketDataAgreement,
      set: { textValueVariation: 'base' },
    }),
    way(marketDataText.Lbl_NYSESubsriberAgreement_text, tell(agreement.openNyseAgreement), {
      icon: 'c-document',
    }),
    way(marketDataText.Lbl_NASDAQSubsriberAgreement_text, tell(agreement.openNasdaqAgreement), {
      icon: 'c-document',
    }),
  ],
  submit: [
    marketDataText.Btn_MarketDataAgreement_Done,
    tagged(tags.qualificationGiven, call(agreement.agree, sent)),
  ],
});

/** His order or his watchlists come next, whichever way he goes. */
export const agreed = resultPage({
  title: consentGivenText.Txt_ConsentSuccess_Title,
  standsIn: true,
  entry: onlyIf(agreement.hasAgreed, start),
  message: agreement.getTradeUpdateConsentContent,
  done: [
    consentGivenText.Btn_ConsentSuccess_Done,
    call(agreement.goOn, { order: start, watchlists: open('lvq-pg-tqn-watchlists') }),
  ],
});

// The order

const possible = { when: trade.hasStock };

/**
 * The entry runs before the form is shown, and the key it answers with picks the way: `ready`
 * enters, a missing agreement opens its page, and both `failed` and `error` lead to the full
 * failure page, since there is no form yet to go back to. Without a share he sees the share's row
 * and the empty notice; what carries `possible` appears once the quote is there. The price also
 * disappears for a market order. `isComplete` must hold before `trade.review` runs, because that
 * method asks the draft for its share, side, quantity and group.
 */
export const order = formPage({
  title: text.Hdr_TradeNow,
  tag: trade.estimateTag,
  entry: call(trade.initTradeNowDeepLink, {
    ready: enter,
    onlineTrading: open('lvq-pg-tqn-consent-220'),
    marketData: open('lvq-pg-tqn-consent-230'),
    noAccount: open('lvq-pg-tqn-no-account'),
    notHere: leave,
    failed: open('lvq-pg-tqn-unavailable'),
    error: open('lvq-pg-tqn-unavailable'),
  }),
  action: { icon: 'c-history', label: text.Btn_Orders, onTap: tell(trade.seeOrders) },
  onBack: leave,
  fields: [
    note(noticeText.Txt_TradeNow_NonRegAcct_Notice, { when: trade.isUnregistered }),
    button(noticeText.Btn_CloseNotice, tell(trade.closeNotice), {
      look: 'link',
      when: trade.isUnregistered,
    }),
    choice(text.Lbl_Share, trade.chosenStock, tagged(tags.edit, open('lvq-pg-tqn-search'))),
    emptyList(text.Txt_NoShare, { when: trade.lacksStock }),
    section({}, [
      details(trade.price, possible),
      accordion(
        { from: trade.getStockKeyStats, ...possible, onExpand: tagged(trade.statisticsTag) },
        ({ head }) => [head('v2-label-icon-group', {})],
      ),
    ]),
    way(
      text.Btn_Watch,
      tagged(finder.bookmarkTag, call(trade.watch, { watch: open('lvq-pg-tqn-watchlist-choice') })),
      {
        icon: 'c-bookmark',
        when: trade.canWatch,
      },
    ),
    heading(text.Hdr_Side, possible),
    chips(text.Lbl_Side, trade.sides, tagged(trade.sideTag, tell(trade.chooseSide)), possible),
    choice(text.Lbl_Type, trade.orderType, open('lvq-pg-tqn-types'), possible),
    field(text.Lbl_Price, trade.priceField, tell(trade.clickOrderPriceTQN), {
      kind: 'amount',
      when: trade.isPriced,
    }),
    field(text.Lbl_Quantity, trade.quantityField, tell(trade.enterQuantity), { kind: 'amount', ...possible }),
    choice(text.Lbl_GoodTill, trade.goodTill, open('lvq-pg-tqn-calendar'), possible),
    choice(text.Lbl_Group, trade.group, open('lvq-pg-tqn-groups'), possible),
    button(estimateText.Hdr_EstimatedTotal, tagged(trade.tooltipTag, open('lvq-pg-tqn-estimate')), {
      look: 'link',
      ...possible,
    }),
  ],
  submit: [
    text.Btn_Review,
    call(trade.review, { review: open('lvq-pg-tqn-review'), failed }),
    { enabled: trade.isComplete },
  ],
});

/**
 * Reached when the client's list of account groups comes back empty, before agreements are checked
 * or a share is quoted.
 */
export const noAccount = unavailablePage({ title: text.Hdr_NoAccount, message: text.Txt_NoAccount });

/** Where a road can't begin. */
export const unavailable = resultPage({
  kind: 'failure',
  standsIn: true,
  title: errorText.Err_BrokerageAccessFailure_Header,
  done: [errorText.Btn_Close, leave],
});

export const error = errorSheet({ title: errorText.Err_BrokerageAccessFailure_Header });

/**
 * Shared by the sheet over the order form and the page of its own, so that both prepare the finder
 * in the same way before they show.
 */
const looking = {
  title: searchText.Hdr_ManualSearch_Header,
  entry: call(finder.initTQNTradeNowManualSearch, { ready: enter }),
} as const;

/**
 * The text and the market chip both go to the finder, which owns the matches shown underneath. An
 * empty result and a failed search have separate conditions, so a failure is not shown as a share
 * that does not exist.
 */
const question = [
  block('v2-search-bar', {
    from: finder.searchBox,
    set: {
      placeholder: searchText.Txt_ManualSearch_StockSearch_Title,
      cancelText: searchText.Lbl_ManualSearch_Cancel_Search,
    },
    on: { valueChanged: tell(finder.searchFor) },
  }),
  chips(searchText.Lbl_Market, finder.markets, tell(finder.filterPartialSearchByMarketTQN)),
  note(searchText.Txt_ManualSearch_Noresults_Txt, { when: finder.hasNoResult }),
  paragraph(searchText.Err_Search, { when: finder.searchFailed }),
  heading(finder.resultCount),
];

/**
 * The matches are put into the picker's `options`. What a tap does is left out, because the two
 * users of this differ in just that.
 */
const found = {
  from: into('options', finder.matches),
  set: { noResult: searchText.Txt_ManualSearch_Noresults_Title },
} as const;

/**
 * A picked share closes the sheet and starts the draft over with its quote: account group and side
 * stay, while quantity, order type and day go back to their defaults. `stay` is enough for
 * `ready`, since the order form already lies beneath.
 */
export const search = sheet({
  ...looking,
  blocks: [
    ...question,
    block('v2-option-picker', {
      ...found,
      on: { itemClicked: close(1, call(trade.chooseStock, { ready: stay, failed })) },
    }),
  ],
});

/** The phone leads here, and gets him back. With a share, he goes on to its order. */
export const browse = page({
  ...looking,
  blocks: [
    ...question,
    block('v2-option-picker', {
      ...found,
      on: { itemClicked: tell(trade.tradeInFound) },
    }),
  ],
  onBack: leave,
});

/**
 * For the parts of the form that make no sense without a share. Opened while the draft has none,
 * they lead to the form instead.
 */
const hasStock = onlyIf(trade.hasStock, start);

/** Below their heading. */
export const keyStatistics = page({ entry: hasStock, blocks: [details(trade.keyStatistics)] });

/**
 * The choice is stored before the sheet closes, so the form beneath already shows it. With
 * MARKET_ORDER its price field goes, and a limit order brings it back with the text typed before.
 */
export const types = pickerSheet({
  title: text.Lbl_Type,
  entry: hasStock,
  options: trade.getOrderTypeDescGroup,
  onPick: tagged(trade.typeTag, tell(trade.chooseType, { then: close() })),
});

/**
 * The picked day is stored as it is, without another check, so the sheet has to keep him to the
 * open days that `trade.days` describes.
 */
export const calendar = calendarSheet({
  title: text.Lbl_GoodTill,
  entry: hasStock,
  days: trade.days,
  onPick: tell(trade.inputedGoodTillDate, { then: close() }),
});

/**
 * Picking a group changes the account that the order is reviewed for, so a review made for the
 * former group is dropped.
 */
export const groups = pickerSheet({
  title: text.Lbl_Group,
  entry: hasStock,
  options: trade.groups,
  onPick: tagged(tags.account, tell(trade.chooseGroup, { then: close() })),
});

/**
 * Explains the total in fixed texts and calculates nothing. It has no entry condition, and its tag
 * copes with a draft without a share, too.
 */
export const estimate = sheet({
  title: estimateText.Hdr_EstimatedTotal,
  tag: trade.estimateTag,
  blocks: [
    heading(estimateText.Txt_EstimatedTotal_Title),
    paragraph(estimateText.Txt_EstimatedTotal_Desc),
    heading(estimateText.Txt_EstimatedTotal_Title1),
    paragraph(estimateText.Txt_EstimatedTotal_Desc1),
  ],
  footer: [button(estimateText.Btn_EstimatedTotal_Done, close())],
});

/**
 * Going back to the form and changing the order clears the review, so an order that differs from
 * the reviewed one is not confirmed here. For `unknown` it opens his orders instead of the error:
 * he can look there whether the order has arrived before he sends it again.
 */
export const review = reviewPage({
  title: text.Hdr_Review,
  entry: onlyIf(placing.isReviewed, start),
  blocks: [
    section({}, [
      accordion({ from: placing.getPreconfirmPageTQN }, ({ head }) => [
        head('v2-label-icon-group', { set: { titleVariation: 'strong' } }),
      ]),
    ]),
  ],
  confirm: [
    text.Btn_Confirm,
    call(placing.confirmOrderAndReviewTQN, {
      placed: open('lvq-pg-tqn-placed'),
      failed,
      unknown: open('lvq-pg-tqn-orders'),
    }),
  ],
});

/** Below its heading. */
export const reviewed = page({
  entry: onlyIf(placing.isReviewed, start),
  blocks: [details(placing.reviewLines)],
});

/**
 * Opens once the order is placed; a visit without that leads to the form. For another trade,
 * `makeAnotherTradeTQN` runs before the form opens, so that the form's entry meets the state it
 * has left.
 */
export const placed = resultPage({
  title: text.Hdr_Placed,
  entry: onlyIf(placing.isPlaced, start),
  message: placing.initMsgTQN,
  details: placing.getSuccessPageTQN,
  blocks: [
    way(text.Btn_Orders, call(placing.trackOrder, { listed: open('lvq-pg-tqn-orders') }), {
      icon: 'c-history',
    }),
  ],
  done: [text.Btn_Done, leave],
  also: [text.Btn_Another, tell(placing.makeAnotherTradeTQN, { then: start })],
});
