/*
 * Lays out the pages of the flow and the ways between them, while the LimitDecrease provider
 * decides and supplies what they show. The path runs from the cards to the limit, its confirmation
 * and the result. The pages for those last three steps each check on entry that the provider holds
 * what they need, and lead back to the start otherwise.
 */
import {
  call,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  leave,
  menuPage,
  milestone,
  onlyIf,
  open,
  pageView,
  provider,
  replace,
  resultPage,
  section,
  tell,
  unavailablePage,
  ways,
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

const decrease = provider('LimitDecrease');
const start = open('lvq-pg-limitdecrease-cards');
const enterLimit = open('lvq-pg-limitdecrease-limit');
const done = [text.Btn_Done, leave] as const;

const name = withCountryCode('MobileApp|Lumora|Credit Limit Decrease');
const flow = { pagecat: 'wesl account services', flow_name: 'Credit Limit Decrease' };

/**
 * The first three keys are words that begin returns. With several cards the customer stays here to
 * choose; with one he never sees this list, as begin has already set the card.
 */
export const cards = menuPage({
  title: text.Hdr_Cards,
  tag: pageView(`${name}|Cards`, flow),
  entry: call(decrease.begin, {
    several: enter,
    one: enterLimit,
    none: open('lvq-pg-limitdecrease-none'),
    error: open('lvq-pg-limitdecrease-unavailable'),
  }),
  intro: text.Txt_Cards,
  rows: [section({}, [ways(decrease.cardRows, tell(decrease.choose, { then: enterLimit }))])],
});

export const none = resultPage({ kind: 'nothing', title: text.Hdr_None, message: text.Txt_None, done });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * Needs a card but no limit yet. The way on opens only once hasLimit holds, which is also what the
 * confirmation asks for on entry.
 */
export const limit = formPage({
  title: text.Hdr_Limit,
  tag: milestone(name, ['service', 'start', flow.flow_name], flow),
  entry: onlyIf(decrease.hasCard, start),
  fields: [
    section({}, [details(decrease.present)]),
    field(text.Lbl_New, decrease.limitField, tell(decrease.enterLimit), { kind: 'amount' }),
  ],
  note: text.Txt_Owed,
  submit: [text.Btn_Continue, open('lvq-pg-limitdecrease-confirm'), { enabled: decrease.hasLimit }],
});

/**
 * Where it stays unknown whether the bank has lowered the limit, the customer goes back to the
 * start: the cards are loaded afresh there and show the limit that now holds.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  tag: pageView(`${name}|Confirm`, flow),
  entry: onlyIf(decrease.hasLimit, start),
  details: decrease.summary,
  note: text.Txt_ForGood,
  confirm: [
    text.Btn_Confirm,
    call(decrease.lower, {
      lowered: open('lvq-pg-limitdecrease-lowered'),
      refused: replace('lvq-pg-limitdecrease-failed'),
      unknown: start,
    }),
  ],
});

export const failed = errorSheet({
  title: text.Hdr_Failed,
  message: text.Txt_Failed,
  also: [text.Btn_Again, start],
});

/**
 * The same summary as on the confirmation, but once the order has its reply it tells the limit
 * that the bank names there.
 */
export const lowered = resultPage({
  title: text.Hdr_Done,
  tag: milestone(`${name}|Done`, ['service', 'complete', flow.flow_name], flow),
  entry: onlyIf(decrease.isLowered, start),
  details: decrease.summary,
  done,
});
