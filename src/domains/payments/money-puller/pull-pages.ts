/*
 * Declares the pages on which the customer gets money: whom to ask, how much and into which
 * account, then review and result. A pull enters at the amount page straight from the payer list,
 * or by way of the proxy form or its contacts. Most content and checks come from the one provider,
 * whose returned keys choose the next page. Where an entry check fails, the customer is sent to
 * the payer list.
 */
import {
  block,
  button,
  call,
  chips,
  choice,
  close,
  details,
  enter,
  field,
  formPage,
  note,
  onlyIf,
  open,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  stay,
  tell,
  ways,
} from '#lumora/builders';
import { back, closes, text } from './texts';

const pull = provider('MoneyPuller');
const start = open('lvq-pg-moneypuller-100');
/**
 * Limits the links and the reference fields of the review to ad hoc pulls.
 */
const isAdhoc = { when: pull.isAdhoc };

/**
 * The button starts the search before it opens the contacts. Next has the proxy verified first and
 * opens the amount page only if that succeeds; with "notFound" the customer stays on the form.
 */
export const proxy = formPage({
  title: text.amount.Hdr_MoneyPuller_Proxy,
  header: back,
  entry: onlyIf(pull.isBegun, start),
  intro: text.amount.Txt_MoneyPuller_Proxy,
  fields: [
    chips(text.amount.Lbl_MoneyPuller_ProxyType, pull.proxyTypes, tell(pull.tapProxyType)),
    field(text.amount.Lbl_MoneyPuller_Proxy, pull.proxyField, tell(pull.enterProxy), { maxLength: 20 }),
    button(
      text.amount.Btn_MoneyPuller_Contacts,
      tell(pull.beginSearch, { then: open('lvq-pg-moneypuller-contacts') }),
      { look: 'secondary' },
    ),
  ],
  submit: [
    text.amount.Btn_Next,
    call(pull.verifyProxy, { redirectToAmountPage: open('lvq-pg-moneypuller-200'), notFound: stay }),
    { enabled: pull.hasProxy },
  ],
});

/**
 * A pick is a call, not a mere choice: it can lead straight to the amount page, past the form's
 * Next. With "notFound" the sheet closes.
 */
export const contacts = pickerSheet({
  title: text.amount.Btn_MoneyPuller_Contacts,
  header: closes,
  entry: onlyIf(pull.isBegun, start),
  options: pull.contacts,
  search: { onSearch: tell(pull.searchContacts) },
  noResult: text.amount.Txt_MoneyPuller_NoContact,
  onPick: call(pull.chooseContact, {
    redirectToAmountPage: open('lvq-pg-moneypuller-200'),
    notFound: close(),
  }),
});

/**
 * The entry call decides whether the form shows at all: without an account, without what the pull
 * needs or after an error, the customer goes elsewhere. Next makes no call, it opens the review.
 */
export const amount = formPage({
  title: text.amount.Hdr_MoneyPuller_200,
  header: back,
  entry: call(pull.openAmount, {
    ACCOUNTS: enter,
    NO_ACCOUNT: open('lvq-pg-moneypuller-no-account'),
    start,
    error: open('lvq-pg-moneypuller-unavailable'),
  }),
  fields: [
    details(pull.formatPayerBankDetails),
    choice(text.recap.Txt_MoneyPuller_600_RequestTo, pull.accountField, open('lvq-pg-moneypuller-accounts')),
    note(pull.availableAmount),
    field(text.amount.Lbl_Amount, pull.amountField, tell(pull.enterAmount), { kind: 'amount' }),
  ],
  submit: [text.amount.Btn_Next, open('lvq-pg-moneypuller-600'), { enabled: pull.hasAmount }],
});

/**
 * Picking stores the account before the sheet closes; the account field and the available amount
 * follow from it.
 */
export const accounts = pickerSheet({
  title: text.recap.Txt_MoneyPuller_600_RequestTo,
  header: closes,
  entry: onlyIf(pull.isComing, start),
  options: pull.accountOptions,
  onPick: tell(pull.chooseAccount, { then: close() }),
});

/**
 * Reached from the entry of the amount page when it reports "NO_ACCOUNT".
 */
export const noAccount = resultPage({
  kind: 'nothing',
  standsIn: true,
  title: text.amount.Hdr_MoneyPuller_NoAccount,
  message: text.amount.Txt_MoneyPuller_NoAccount,
  done: [text.aria.Btn_MoneyPuller_Close, start],
});

/**
 * The button has a condition of its own, enableConfirmButton, apart from the hasAmount checked on
 * entry. Success replaces this page with the result; a refusal opens the error sheet declared with
 * the payer pages.
 */
export const recap = reviewPage({
  title: text.recap.Hdr_MoneyPuller_600,
  header: back,
  entry: onlyIf(pull.hasAmount, start),
  tag: pull.recapTag,
  details: pull.summary,
  blocks: [
    ways(pull.links, call(pull.openLink, { LINK: open('lvq-pg-moneypuller-link') }), isAdhoc),
    block('v2-input', {
      ...isAdhoc,
      from: pull.references,
      on: { valueChanged: tell(pull.enterReference, { kv: true }) },
    }),
  ],
  confirm: [
    text.recap.Btn_MoneyPuller_600_Confirm,
    call(pull.btnAction, {
      MPTransactionSucess: replace('lvq-pg-moneypuller-700'),
      refused: open('lvq-pg-moneypuller-failed'),
      unknown: start,
    }),
    { enabled: pull.enableConfirmButton, cssClass: 'lv-submit' },
  ],
});

/**
 * The title is read from the provider, not fixed, as the sheet opens from the rows of pull.links.
 */
export const link = pickerSheet({
  titleFrom: pull.linkTitle,
  header: closes,
  entry: onlyIf(pull.isDeclaring, start),
  options: pull.linkOptions,
  onPick: tell(pull.chooseLink, { then: close() }),
});

export const pulled = resultPage({
  title: text.result.Txt_MoneyPuller_700_Pulled,
  iconLabel: text.aria.Txt_MoneyPuller_iconSuccess,
  entry: onlyIf(pull.isDone, start),
  message: text.result.Txt_MoneyPuller_700_PulledMessage,
  details: pull.result,
  done: [text.result.Btn_Done, start],
});
