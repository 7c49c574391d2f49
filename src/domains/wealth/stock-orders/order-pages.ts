import {
  accordion,
  button,
  call,
  close,
  confirmSheet,
  details,
  errorSheet,
  heading,
  leave,
  menuPage,
  onlyIf,
  open,
  page,
  provider,
  replace,
  resultPage,
  section,
  sheet,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import { shown, taps } from './tags';
import { adviceText, statusText as text, tradesText } from './texts';

const placed = provider('PlacedStockOrder');
const changes = provider('StockOrderChange');
const start = open('LVQ_STOCKSERVICES_TRADESTATUS');
const hasOrder = onlyIf(placed.hasOrder, start);
const row = 'v2-label-icon-group';

export const order = menuPage({
  title: text.Hdr_TradeStatus_OrderDetails_Header,
  tag: shown.order,
  entry: hasOrder,
  action: { icon: 'c-question', label: text.Btn_Statuses, onTap: open('lvq-pg-tradestatus-statuses') },
  rows: [
    heading(placed.stockName),
    section({}, [details(placed.orderLines)]),
    way(
      adviceText.Hdr_TradeStatus_SecuritiesTransactionAdvice_Header,
      call(placed.getTransactionAdvice, {
        one: tagged(shown.advice, open('lvq-pg-tradestatus-advice')),
        several: tagged(shown.advices, open('lvq-pg-tradestatus-advices')),
        none: open('lvq-pg-tradestatus-refused'),
      }),
      { icon: 'c-document', when: placed.hasTraded },
    ),
    button(
      text.Btn_Modify,
      call(changes.getTradeStatusModify, {
        success: open('lvq-pg-tradestatus-modify'),
        refused: open('lvq-pg-tradestatus-refused'),
      }),
      { when: placed.canModify },
    ),
    button(
      text.Btn_CancelOrder_DeleteOrder,
      tagged(placed.getTradestatusDeleteStartSiteCatalyst, open('lvq-pg-tradestatus-cancel')),
      { when: placed.canCancel, look: 'secondary' },
    ),
  ],
});

export const statuses = sheet({ title: text.Btn_Statuses, blocks: [details(placed.getStatusDesc)] });

export const refused = errorSheet({ title: text.Hdr_Refused });

// Its end

export const cancel = confirmSheet({
  title: text.Hdr_Cancel,
  entry: hasOrder,
  details: placed.cancelLines,
  blocks: [details(placed.getCancelDisclaimer)],
  confirm: [
    text.Btn_CancelOrder_DeleteOrder,
    call(placed.deleteOrder, {
      cancelled: open('lvq-pg-tradestatus-cancelled'),
      refused: replace('lvq-pg-tradestatus-refused'),
      unknown: start,
    }),
    { look: 'negative' },
  ],
  cancel: [text.Btn_Keep, close()],
});

export const cancelled = resultPage({
  title: text.Hdr_Cancelled,
  message: text.Txt_Cancelled,
  entry: onlyIf(placed.isCancelled, start),
  blocks: [
    section({}, [
      accordion(
        {
          from: placed.getCancelAcc,
          onExpand: tagged(placed.getTradestatusCancelSuccessAccordionSiteCatalyst),
        },
        ({ head }) => [head(row, {})],
      ),
    ]),
  ],
  done: [text.Btn_CancelOrder_Done, tagged(placed.getTradestatusCancelDoneSiteCatalyst, leave)],
  also: [
    text.Txt_CancelOrder_TrackYourOrders,
    tagged(
      placed.getTradestatusCancelTrackSiteCatalyst,
      call(placed.trackOrder, { listed: start, error: start }),
    ),
  ],
});

/** Below the result. */
export const cancelledOrder = page({ blocks: [details(placed.orderLines)] });

// What it has cost

export const advices = menuPage({
  title: tradesText.Hdr_TradeStatus_ViewTransactionAdvice_Header,
  tag: placed.getViewTransactionAdviceSitecatalyst,
  entry: onlyIf(placed.hasAdvices, start),
  intro: adviceText.Txt_Advices,
  rows: [
    section({}, [
      ways(placed.adviceRows, tell(placed.chooseAdvice, { then: open('lvq-pg-tradestatus-advice') })),
    ]),
  ],
});

export const advice = page({
  title: adviceText.Hdr_TradeStatus_SecuritiesTransactionAdvice_Header,
  tag: placed.getSecurityTransactionAdviceSitecatalyst,
  entry: onlyIf(placed.hasAdvice, start),
  blocks: [
    heading(placed.stockName),
    section({}, [details(placed.adviceLines)]),
    section({}, [
      accordion({ from: placed.getAdviceFeeExpand, onExpand: tagged(taps.fees) }, ({ head }) => [
        head(row, {}),
      ]),
    ]),
  ],
});

export const adviceFees = page({ blocks: [details(placed.feeLines)] });
