/*
 * Lays out the list of past redemptions, the sheet for its order and period, and the page for when
 * loading fails. The list is entered only once RewardsCurrency has settled the card and
 * RedemptionHistory has loaded its first page. The sheet's chips change a copy of the choice, and
 * its two buttons load the list anew before the sheet closes.
 */
import {
  asSheet,
  call,
  chips,
  close,
  details,
  enter,
  formPage,
  heading,
  menuPage,
  more,
  open,
  paragraph,
  provider,
  tagged,
  tell,
  unavailablePage,
} from '#lumora/builders';
import { orderApplied, orderOpened } from './tags';
import { historyText as text } from './texts';

const rewards = provider('RewardsCurrency');
const past = provider('RedemptionHistory');
const start = open('lvq-pg-rewards-history');

/**
 * The order of the nested calls matters: getRedemptionHistory reads the card from the store, so
 * the card has to be chosen first. A failure of either call leads to the same page.
 */
export const history = menuPage({
  title: text.Hdr_History,
  titleFrom: rewards.getHistoryHeader,
  entry: call(rewards.getSelectedCardDetailForDeeplink, {
    chosen: call(past.getRedemptionHistory, {
      shown: enter,
      error: open('lvq-pg-rewards-history-unavailable'),
    }),
    noCard: open('lvq-pg-rewards-no-card'),
    error: open('lvq-pg-rewards-history-unavailable'),
  }),
  action: {
    icon: 'c-filter',
    label: text.Btn_Order,
    onTap: tagged(orderOpened, open('lvq-pg-rewards-history-order')),
  },
  rows: [
    details(past.rows),
    paragraph(past.emptyText, { when: past.isEmpty }),
    more(text.Btn_More, tell(past.getMore), { when: past.hasMore, look: 'secondary' }),
  ],
});

/**
 * beginChoice runs on entry, so picks that were left without applying are overwritten by the
 * choice the list shows.
 */
export const order = asSheet(
  formPage({
    title: text.Btn_Order,
    entry: call(past.beginChoice, { ready: enter }),
    fields: [
      heading(text.Lbl_Order),
      chips(
        text.Lbl_Order,
        past.orders,
        tagged(past.getRedemptionHistorySortSelected, tell(past.redemptionHistorySortSelected)),
      ),
      heading(text.Lbl_Since),
      chips(text.Lbl_Since, past.periods, tell(past.choosePeriod)),
    ],
    submit: [text.Btn_Apply, tagged(orderApplied, call(past.applyChoice, { shown: close() }))],
    cancel: [
      text.Btn_Reset,
      tagged(orderApplied, call(past.clearRedemptionHistoryCache, { shown: close() })),
    ],
  }),
);

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
