/*
 * Lays out the way to a further currency for a card: choose one, look at its rate, confirm, and
 * see how it went. A choice is stored before the rate page opens, and the pages for rate and
 * success lead back to the start when the visit lacks what they show. The contents and the
 * outcomes to branch on come from the provider, so the keys in each call have to match the strings
 * that its methods return.
 */
import {
  call,
  emptyList,
  enter,
  errorSheet,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  resultPage,
  reviewPage,
  section,
  sheet,
  stay,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import { accounts, start } from './page-steps';
import { addedView, fundClick, selectView } from './page-tags';
import { addText, text } from './page-texts';

const addition = provider('NewWalletCurrency');

/**
 * The outcome 'begin' leads to the landing page instead of showing the list.
 */
export const add = menuPage({
  title: text.Hdr_SelectCurrency,
  tag: selectView,
  entry: call(addition.qxpAddCurrencyDeeplink, {
    shown: enter,
    begin: start,
  }),
  intro: addition.getGwFxSelectCurrencyDetails,
  rows: [
    section({}, [
      ways(
        addition.getCurrencyWithEFXrates,
        tagged(
          addition.getGwAddCurrencyClickSiteCatalyst,
          tell(addition.chooseCurrency, { then: open('lvq-pg-nomara-rate') }),
        ),
      ),
    ]),
    emptyList(text.Txt_AllCurrencies, { when: addition.hasNoFurther }),
    way(text.Btn_Help, open('lvq-pg-nomara-help'), { icon: 'c-info' }),
  ],
});

export const help = sheet({
  title: addText.Hdr_gwAddCurrency_102,
  blocks: [paragraph(text.Txt_Help1), paragraph(text.Txt_Help2)],
});

/**
 * The cancel button opens a future order for the same currency. When this page shows again,
 * comeBack looks whether the currency is still to be added: 'missing' stays here, 'held' goes to
 * the start.
 */
export const rate = reviewPage({
  title: text.Hdr_Rate,
  entry: onlyIf(addition.hasCurrency, start),
  onShown: call(addition.comeBack, { missing: stay, held: start }),
  details: addition.currencyDetails,
  note: addition.newAccountText,
  confirm: [
    addText.btn_TRScreenAddCurrency,
    call(addition.enrollSelectedCurrency, {
      added: open('lvq-pg-nomara-added'),
      refused: open('lvq-pg-nomara-not-added'),
      unknown: start,
    }),
  ],
  cancel: [
    addText.btn_TRScreenSetFutureOrder,
    call(addition.currencyToBuy, { pair: open('lvq-pg-ForexFutureOrder-100') }),
  ],
});

/**
 * The button for funding hands on the account that the bank named in its answer, if it named one.
 */
export const added = resultPage({
  title: text.Hdr_CurrencyAdded,
  tag: addedView,
  entry: onlyIf(addition.isAdded, start),
  message: addition.addedText,
  details: addition.currencyDetails,
  done: [text.Btn_Done, start],
  also: [
    text.Btn_Fund,
    tagged(fundClick, call(addition.currencyToBuy, { pair: open('lvq-pg-ForexBuySell-100') })),
  ],
});

/** He may have accounts in other currencies from which the card doesn't pay yet. */
export const notAdded = errorSheet({
  title: text.Hdr_NotAdded,
  message: text.Txt_NotAdded,
  also: [text.Btn_LinkAccount, open('lvq-pg-nomara-currencies'), { when: accounts.canLink }],
});
