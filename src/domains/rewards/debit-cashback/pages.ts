/*
 * Lays out the pages for instant cashback, with the provider supplying their values and
 * conditions. The landing loads the cashback, and the outcome decides whether it is shown or
 * another page opens. The sheets load nothing themselves: they read what the provider has kept,
 * and go back to the landing where that is absent.
 */
import {
  block,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  heading,
  menuPage,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  section,
  sheet,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { moneyBackText } from '../shared/page-texts';
import {
  cancelTapped,
  landingView,
  offerTapped,
  proceedTapped,
  redirectView,
  totalTapped,
  totalView,
} from './tags';
import { text } from './texts';

const cashback = provider('DebitCashback');
const start = open('lvq-pg-debitcashback-landing');

/**
 * The keys `shown`, `none` and `error` are the strings that `getCashback` gives back, so both
 * sides have to change together.
 */
export const landing = menuPage({
  title: text.Hdr_Cashback,
  tag: landingView,
  entry: call(cashback.getCashback, {
    shown: enter,
    none: open('lvq-pg-debitcashback-none'),
    error: open('lvq-pg-debitcashback-unavailable'),
  }),
  action: {
    icon: 'c-info',
    label: text.Btn_Total,
    onTap: tagged(totalTapped, open('lvq-pg-debitcashback-total')),
  },
  rows: [
    block('v2-headline', { from: cashback.monthTotal, set: { icon: 'c-coins' } }),
    choice(text.Lbl_Card, cashback.cardField, open('lvq-pg-debitcashback-cards'), {
      when: cashback.hasOtherCards,
    }),
    chips(moneyBackText.Lbl_Months, cashback.months, tell(cashback.chooseMonth), {
      when: cashback.hasMonths,
    }),
    details(cashback.rows),
    heading(text.Exclusively_Title, { when: cashback.hasOffers }),
    section({}, [
      ways(
        cashback.offers,
        tagged(offerTapped, tell(cashback.chooseOffer, { then: open('lvq-pg-debitcashback-leaving') })),
      ),
      details(cashback.offersWithoutSite),
    ]),
  ],
});

/**
 * The card has to be stored before the landing opens: `getCashback` takes it from there when the
 * entry names none.
 */
export const cards = pickerSheet({
  title: text.Hdr_Cards,
  entry: onlyIf(cashback.isOpen, start),
  options: cashback.cardOptions,
  onPick: tell(cashback.chooseCard, { then: start }),
});

export const total = sheet({
  title: text.Btn_Total,
  tag: totalView,
  entry: onlyIf(cashback.isOpen, start),
  blocks: [
    block('v2-headline', { from: cashback.lifetimeTotal, set: { icon: 'c-coins', text: text.Txt_Total } }),
    paragraph(text.Txt_How),
  ],
});

/**
 * Needs a stored shop, as both `leavingText` and `openSite` read it.
 */
export const leaving = confirmSheet({
  title: text.Hdr_Leaving,
  tag: redirectView,
  entry: onlyIf(cashback.hasOffer, start),
  intro: cashback.leavingText,
  confirm: [text.Btn_Proceed, tagged(proceedTapped, tell(cashback.openSite, { then: close() }))],
  cancel: [text.Btn_Cancel, tagged(cancelTapped, close())],
});

/**
 * Asks the bank again on entry: a customer who has a card by now goes to the landing, while `none`
 * and `error` both stay here.
 */
export const none = unavailablePage({
  title: text.Hdr_None,
  message: text.Txt_None,
  entry: call(cashback.getCashback, { shown: start, none: enter, error: enter }),
  blocks: [section({}, [way(text.Btn_Cards, tell(cashback.manageCards), { icon: 'c-card' })])],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
