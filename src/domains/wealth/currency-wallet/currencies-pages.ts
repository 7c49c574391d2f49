/*
 * Lays out the list of a card's currency accounts, the sheet for one of them, and the sheet that
 * links a further one. A tap in the list stores the account in the visit and then opens a sheet,
 * which reads it from there. Both sheets therefore check hasAccount on entry and otherwise lead to
 * the start.
 */
import {
  call,
  close,
  confirmSheet,
  details,
  errorSheet,
  menuPage,
  onlyIf,
  open,
  replace,
  section,
  tagged,
  tell,
  way,
  ways,
  asSheet,
} from '#lumora/builders';
import { accounts, addCurrency, showCurrency, start, wallet } from './page-steps';
import { addText, selectText, text } from './page-texts';

/**
 * The two sections differ in what a tap does: an account already linked opens its own sheet,
 * another one the sheet for linking it.
 */
export const currencies = menuPage({
  title: selectText.Txt_GWAccountDetails_Title,
  entry: onlyIf(wallet.isOn, start),
  onShown: tell(accounts.renew),
  intro: accounts.getCurrencyManagerHeaderContent,
  rows: [
    section({}, [ways(accounts.currencyAccounts, showCurrency)]),
    section({}, [
      ways(accounts.otherAccounts, tell(accounts.chooseAccount, { then: open('lvq-pg-nomara-link') })),
    ]),
  ],
  footer: [text.Btn_AddCurrency, addCurrency],
});

/**
 * Buying, future orders, alerts and their overview appear only for a foreign account, so the
 * card's own account is left with its details. Three of these ways share accountToFill, whose
 * 'pair' outcome carries the currency and the account to the page that opens. Each way is tagged
 * separately, since the analytics tell them apart.
 */
export const currency = asSheet(
  menuPage({
    titleFrom: accounts.accountName,
    entry: onlyIf(accounts.hasAccount, start),
    rows: [
      details(accounts.accountDetails),
      way(
        text.Btn_Details,
        tagged(
          accounts.getNomaraDetailSiteCatalyst,
          call(accounts.accountToShow, { account: open('lvq-pg-deposit-account') }),
        ),
        { icon: 'c-statement' },
      ),
      way(
        text.Btn_Buy,
        tagged(
          accounts.getNomaraBuySellCurrencyConversionSiteCatalyst,
          call(accounts.accountToFill, { pair: open('lvq-pg-ForexBuySell-100') }),
        ),
        { icon: 'c-exchange', when: accounts.isForeign },
      ),
      way(
        text.Btn_FutureOrder,
        tagged(
          accounts.getNomaraFutureOrderSiteCatalyst,
          call(accounts.accountToFill, { pair: open('lvq-pg-ForexFutureOrder-100') }),
        ),
        { icon: 'c-clock', when: accounts.isForeign },
      ),
      way(
        text.Btn_PriceAlert,
        tagged(
          accounts.getNomaraPriceAlertSiteCatalyst,
          call(accounts.accountToFill, { pair: open('lvq-pg-ForexAddPriceAlert-100') }),
        ),
        { icon: 'c-notification', when: accounts.isForeign },
      ),
      way(
        text.Btn_AlertsAndOrders,
        tagged(accounts.getNomaraAlertOrderSiteCatalyst, open('lvq-pg-forex-alertsorders')),
        { icon: 'c-history', when: accounts.isForeign },
      ),
    ],
  }),
);

/**
 * A refusal replaces this sheet with the error instead of opening on top of it. An unknown outcome
 * goes to the start just as success does.
 */
export const link = confirmSheet({
  title: text.Hdr_Link,
  entry: onlyIf(accounts.hasAccount, start),
  intro: accounts.linkText,
  details: accounts.accountDetails,
  confirm: [
    addText.btn_enrollaccount,
    call(accounts.enrollSelectedLinkedAccountsForCcy, {
      linked: start,
      refused: replace('lvq-pg-nomara-not-linked'),
      unknown: start,
    }),
  ],
  cancel: [addText.btn_enrolllater, close()],
});

export const notLinked = errorSheet({ title: text.Hdr_NotLinked, message: text.Txt_NotEnabled });
