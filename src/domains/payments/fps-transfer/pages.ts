/*
 * Declares the screens of an FPS transfer as data: pages and sheets are put together by builders,
 * and take their conditions, lists and actions from one provider, `pay`. Where a step can end in
 * several ways, the provider method answers with a key such as 'payee', 'suspicious' or 'refused',
 * and the map beside the call says which page that key leads to. A customer goes from the payee to
 * the amount, the review and a result, with warning sheets in between when the payee or the
 * payment looks risky. Entry guards send those who lack the needed state back to the start.
 */
import {
  button,
  call,
  choice,
  close,
  enter,
  errorSheet,
  field,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  unavailablePage,
  warningSheet,
  way,
  ways,
} from '#lumora/builders';
import { paymentPages } from '../shared/payment-pages';
import { paymentText } from '../shared/payment-texts';
import { notPrinted } from '../shared/print-receipt';
import { amountText, bankText, payeeText, reviewText, text } from './page-texts';
import { scamAlert, setFPSPaymentsEventSC, setFPSSuspiciousPayeeSpeedbumpEventSC } from './tags';

/**
 * Methods are handed over as references, such as `pay.isPaid`, and aren't called here. The keys
 * they answer with must match the maps below.
 */
const pay = provider('FpsTransfer');
/**
 * Guards fall back to it, the result pages offer it for another payment, and a payment that ends
 * as 'unknown' leads here too, not to the sheet for refusals.
 */
const start = open('lvq-pg-fpstransfer-destinations');
/**
 * Guards the sheets that make sense only once a payee is chosen: picking a currency, for one,
 * needs the destination to be there.
 */
const midway = onlyIf(pay.hasDestination, start);
/**
 * Shared by two failures on entry: the check of the network, which comes first, and the loading of
 * the payees, which follows only if that check succeeds.
 */
const unavailable = open('lvq-pg-fpstransfer-unavailable');
const amount = open('lvq-pg-fpstransfer-amount');
/**
 * Three ways lead here from the amount: directly, or through the `reported` or `risk` sheet once
 * the customer confirms.
 */
const review = open('lvq-pg-fpstransfer-review');

/**
 * Saved and new payees end in the same two ways, so both calls share this map; the one for new
 * payees adds 'refused'.
 */
const payeeOutcomes = { payee: amount, suspicious: open('lvq-pg-fpstransfer-scam') };

/**
 * Each label is both the text of a button and the argument of its tag, so what is reported is what
 * the customer saw.
 */
const { Btn_FraudContinue: goOn, Lbl_FPS200_FraudCancel: stop } = amountText;

/**
 * Makes both final pages, which differ only in kind, title and message. The guard `pay.isPaid`
 * stands before both, so a pending payment has to satisfy it as well. The two buttons for details
 * call the same method, and `isCollapsed` and `isOpen` decide which of them is shown.
 */
const result = ({
  kind,
  title,
  message,
}: Pick<Parameters<typeof resultPage>[0], 'title' | 'message'> & { kind: 'success' | 'pending' }) =>
  resultPage({
    kind,
    title,
    message,
    tag: pay.setFPSPaymentConfirmPageEventSC,
    entry: onlyIf(pay.isPaid, start),
    details: pay.updateShowHideDisplay,
    blocks: [
      button(text.Btn_ShowDetails, tell(pay.updateConfirmationShowHideDetails), {
        when: pay.isCollapsed,
        look: 'link',
        cssClass: notPrinted,
      }),
      button(text.Btn_HideDetails, tell(pay.updateConfirmationShowHideDetails), {
        when: pay.isOpen,
        look: 'link',
        cssClass: notPrinted,
      }),
      button(paymentText.Btn_Another, start, { look: 'secondary', cssClass: notPrinted }),
    ],
    done: [paymentText.Btn_Done, leave, { cssClass: notPrinted }],
    also: [paymentText.Btn_Print, tell(pay.showPrintReceipt), { cssClass: notPrinted }],
  });

/**
 * One warning for two moments. A payee who is already suspicious when chosen leads to `scam`,
 * which goes on to the amount; one whom `pay.next` finds suspicious leads to `reported`, which
 * needs an amount and goes on to the review. Cancelling only closes the sheet, so the customer
 * stays where he was.
 */
const scamSheet = (entry: typeof midway, next: typeof amount) =>
  warningSheet({
    title: text.Hdr_Scam,
    tag: scamAlert,
    entry,
    intro: pay.suspiciousText,
    confirm: [goOn, tagged(setFPSSuspiciousPayeeSpeedbumpEventSC(goOn), next)],
    cancel: [stop, tagged(setFPSSuspiciousPayeeSpeedbumpEventSC(stop, true), close())],
  });

/**
 * The shared pages are spread first, so an entry below wins over a shared one of the same name.
 * Keys match the ends of the names that are opened: `invalidCurrency` is reached as
 * 'lvq-pg-fpstransfer-invalid-currency', so a key can't be renamed without its `open` call.
 * Message and bill number both report to `enterRemarks`, as the form keeps one text for the two.
 */
export const pages = {
  ...paymentPages(pay, 'fpstransfer', {
    title: text.Hdr_Fps,
    question: payeeText.Hdr_FPS_Contacts_100,
    entry: call(pay.isFpsNetworkDown, {
      success: call(pay.getPayeeList, {
        pageLoadSuccess: enter,
        ineligible: open('lvq-pg-fpstransfer-ineligible'),
        error: unavailable,
      }),
      error: unavailable,
    }),
    unavailable: text.Hdr_Unavailable,
    choose: call(pay.payeeAccountData2, payeeOutcomes),
    others: [
      paragraph(payeeText.Txt_NotListed, { when: pay.areUntold }),
      way(payeeText.Lbl_New, open('lvq-pg-fpstransfer-payee'), { icon: 'c-add' }),
    ],
    offers: [
      choice(amountText.Lbl_Currency, pay.currency, open('lvq-pg-fpstransfer-currencies')),
      choice(amountText.Lbl_Bank, pay.bank, open('lvq-pg-fpstransfer-banks')),
    ],
    receives: text.Lbl_Receive,
    fields: [
      choice(reviewText.Lbl_Purpose, pay.purpose, open('lvq-pg-fpstransfer-purposes'), {
        when: pay.hasPurposes,
      }),
      field(text.Lbl_Message, pay.message, tell(pay.enterRemarks), { when: pay.hasMessage }),
      field(reviewText.Lbl_FPS600_BillNo, pay.billReference, tell(pay.enterRemarks), {
        maxLength: 35,
        when: pay.hasBill,
      }),
    ],
    note: pay.getFpsTooltipContent,
    next: call(pay.next, {
      suspicious: open('lvq-pg-fpstransfer-reported'),
      risky: open('lvq-pg-fpstransfer-risk'),
      review,
      InvalidCurrency: open('lvq-pg-fpstransfer-invalid-currency'),
      refused: open('lvq-pg-fpstransfer-failed'),
    }),
    confirm: call(pay.pay, {
      paid: replace('lvq-pg-fpstransfer-paid'),
      pending: replace('lvq-pg-fpstransfer-pending'),
      refused: open('lvq-pg-fpstransfer-failed'),
      unknown: start,
    }),
    failed: text.Hdr_Failed,
    tag: pay.setPaymentPrioritySC,
  }),

  unavailable: unavailablePage({
    title: text.Hdr_Unavailable,
    message: text.serverUnavailable,
    start,
  }),

  payee: menuPage({
    title: payeeText.Lbl_New,
    entry: onlyIf(pay.isBegun, start),
    intro: text.Txt_NewPayee,
    rows: [
      field(text.Lbl_Proxy, pay.proxyField, tell(pay.enterProxy)),
      choice(payeeText.Lbl_CountryCode, pay.country, open('lvq-pg-fpstransfer-countries'), {
        when: pay.isNumber,
      }),
      ways(
        pay.proxies,
        call(pay.AdhocpayeeAccountData, { ...payeeOutcomes, refused: open('lvq-pg-fpstransfer-nobody') }),
      ),
    ],
  }),

  countries: pickerSheet({
    title: payeeText.Lbl_CountryCode,
    entry: onlyIf(pay.isBegun, start),
    options: pay.countries,
    onPick: tell(pay.chooseCountry, { then: close() }),
  }),

  nobody: errorSheet({ title: text.Hdr_Nobody }),

  scam: scamSheet(midway, amount),
  /** The bank has warned of the payee only since he was chosen. */
  reported: scamSheet(onlyIf(pay.hasAmount, start), review),

  risk: warningSheet({
    title: amountText.Hdr_Fraud,
    entry: onlyIf(pay.hasAmount, start),
    intro: pay.riskText,
    confirm: [goOn, tagged(setFPSPaymentsEventSC(goOn), review)],
    cancel: [stop, tagged(setFPSPaymentsEventSC(stop), close())],
  }),

  currencies: pickerSheet({
    title: amountText.Lbl_Currency,
    entry: midway,
    options: pay.currencies,
    onPick: tell(pay.currencyData, { then: close() }),
  }),

  invalidCurrency: errorSheet({
    title: amountText.Err_FPS200_invalidCurrency,
    message: amountText.Err_FPS200_invalidCurrencyMessage,
    done: [amountText.btn_Ok, close()],
  }),

  banks: pickerSheet({
    title: bankText.Hdr_FPS360_SelectReceivingbank,
    entry: call(pay.bankListEvent, { bankList: enter, start }),
    options: pay.banks,
    onPick: tell(pay.chooseBank, { then: close() }),
    search: { label: amountText.Txt_SearchBank },
    noResult: amountText.Txt_NoBank,
  }),

  purposes: pickerSheet({
    title: reviewText.Lbl_Purpose,
    entry: midway,
    options: pay.purposes,
    onPick: tell(pay.POTSelection, { then: close() }),
  }),

  failed: errorSheet({ title: text.Hdr_Failed, tag: pay.failureTag }),

  paid: result({ kind: 'success', title: text.Hdr_Done, message: pay.paidMessage }),
  pending: result({
    kind: 'pending',
    title: text.Hdr_Pending,
    message: pay.pendingText,
  }),
};
