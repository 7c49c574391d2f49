/*
 * Describes the screens of the transfer as data, tied to the provider's methods. Entries, buttons
 * and pickers name a method, and call() pairs the outcome that it returns with the step that
 * follows. paymentPages builds the common payment pages from the options given here, and the
 * entries after it add those for a new payee, the source account, the purpose and the limit. The
 * guards entering and midway lead to the start when the state that a page reads isn't there.
 */
import {
  block,
  call,
  choice,
  close,
  enter,
  errorSheet,
  field,
  formPage,
  leave,
  namedBy,
  onlyIf,
  open,
  pageView,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  tell,
  way,
  wayOut,
  withCountryCode,
} from '#lumora/builders';
import { paymentPages } from '../shared/payment-pages';
import { bankText, payeeText, sourcesText, spokenText, text } from './texts';

const pay = provider('ExternalDomestic');
const start = open('lvq-pg-ukfast-destinations');
const amount = open('lvq-pg-ukfast-amount');
const notAccepted = open('lvq-pg-ukfast-not-accepted');
/**
 * For pages that need the loaded accounts, such as the form for a new payee. getListingPageData
 * loads them on the start page.
 */
const entering = onlyIf(pay.hasAccounts, start);
/**
 * For sheets that belong to a payment already begun: the purposes and the limit make sense once
 * somebody has been chosen to pay.
 */
const midway = onlyIf(pay.hasDestination, start);
const back = namedBy('externalDomesticRule.AccessibilityRule.backTxt', spokenText.Lbl_Back);

/**
 * Both buttons of the form share these steps, since the intent is kept in the form and not in the
 * outcome. The keys must match what accountNameCheck returns letter for letter, SucessFlow
 * included.
 */
const checked = { SucessFlow: open('lvq-pg-ukfast-name-check'), refused: notAccepted };
/**
 * Serves both Continue and Anyway. The saved page replaces the name check rather than opening on
 * top of it, so the way back doesn't lead to saving the same payee again.
 */
const acceptName = call(pay.acceptName, {
  pay: amount,
  saved: replace('lvq-pg-ukfast-saved'),
  refused: notAccepted,
  unknown: start,
});

/**
 * The spread stands first, so a page written out below wins over one of the same name from
 * paymentPages. On the sources sheet a tap merely ticks an account: SOFPageSetup copies the
 * current one, SOFSelectionAction moves the tick and confirmSource takes it over, so cancel can
 * just close. The form for a new payee uses its cancel slot for saving, with the same condition as
 * paying. From the amount, getAmountBtnValidation leads to the review or, above the account's
 * limit for somebody who isn't saved, to tooMuch.
 */
export const pages = {
  ...paymentPages(pay, 'ukfast', {
    title: text.Hdr_Payees,
    wayOut: { back, close: spokenText.Lbl_Close },
    question: namedBy('externalDomesticRule.landingPage.listTitle.text', text.Hdr_Saved),
    asks: pay.hasPayees,
    entry: call(pay.getListingPageData, {
      payees: enter,
      ineligible: open('lvq-pg-ukfast-ineligible'),
      error: open('lvq-pg-ukfast-unavailable'),
    }),
    unavailable: text.Hdr_Unavailable,
    above: [
      way(
        namedBy('externalDomesticRule.landingPage.makeTransferBtn.title', text.Btn_New),
        tell(pay.resetAdhocflow, { then: open('lvq-pg-ukfast-new') }),
        { icon: 'c-add' },
      ),
      block('v2-search-bar', {
        when: pay.hasPayees,
        from: pay.search,
        set: {
          placeholder: namedBy('externalDomesticRule.landingPage.search.placeholder', text.Lbl_Search),
        },
        on: { valueChanged: tell(pay.searchPayee) },
      }),
    ],
    others: [paragraph(pay.noPayeeText, { when: pay.hasNoResult })],
    receives: text.Lbl_Receive,
    fields: [
      choice(text.Lbl_Purpose, pay.purposeField, open('lvq-pg-ukfast-purposes'), {
        when: pay.hasPurposes,
      }),
      block('v2-label-icon-group', {
        when: pay.isAdhocFlow,
        from: pay.savedPayeeToggleStatus,
        set: { title: text.Lbl_SavePayee, isSwitch: true },
        on: { switchToggle: tell(pay.switchSaving) },
      }),
      field(text.Lbl_SaveAs, pay.savedPayeeAsField, tell(pay.enterSavedPayeeAs), {
        maxLength: 20,
        when: pay.savesAfterwards,
      }),
    ],
    next: call(pay.getAmountBtnValidation, {
      successFlow: open('lvq-pg-ukfast-review'),
      errorPopup: open('lvq-pg-ukfast-too-much'),
    }),
    note: text.Txt_Limits,
    tag: pageView(withCountryCode('MobileApp|Lumora|External domestic transfer')),
    failed: text.Hdr_Failed,
  }),

  sources: pickerSheet({
    title: namedBy('externalDomesticRule.sourceOfFundPage.title', sourcesText.Hdr_Sources),
    entry: call(pay.SOFPageSetup, { sources: enter, start }),
    options: pay.SOFList,
    onPick: tell(pay.SOFSelectionAction),
    footer: [
      namedBy('externalDomesticRule.sourceOfFundPage.proceedBtn.text', sourcesText.Btn_Proceed),
      tell(pay.confirmSource, { then: close() }),
    ],
    cancel: [
      namedBy('externalDomesticRule.sourceOfFundPage.cancelBtn.text', sourcesText.Btn_Cancel),
      close(),
    ],
  }),

  newPayee: formPage({
    title: namedBy('externalDomesticRule.addNewPayeePage.headerText', payeeText.Hdr_NewPayee),
    header: wayOut(back),
    entry: entering,
    fields: [
      choice(payeeText.Lbl_Bank, pay.bankField, open('lvq-pg-ukfast-banks')),
      choice(payeeText.Lbl_AccountType, pay.accountTypeField, open('lvq-pg-ukfast-account-types')),
      block('v2-input', { from: pay.payeeFields, on: { valueChanged: tell(pay.enterField, { kv: true }) } }),
    ],
    note: payeeText.Txt_NameCheck,
    submit: [payeeText.Btn_Pay, call(pay.checkToPay, checked), { enabled: pay.checkBtnStateAddNewPayee }],
    cancel: [
      payeeText.Btn_Save,
      call(pay.checkToSave, checked),
      { enabled: pay.checkBtnStateAddNewPayee, look: 'secondary' },
    ],
  }),

  banks: pickerSheet({
    title: namedBy('externalDomesticRule.bankListPage.pageHeader', bankText.Hdr_Banks),
    header: wayOut(back),
    entry: call(pay.getBankList, { banks: enter, start }),
    options: pay.banks,
    search: { label: bankText.Lbl_SearchBank },
    onPick: tell(pay.bankSelectionAction, { then: close() }),
  }),

  accountTypes: pickerSheet({
    title: namedBy(
      'externalDomesticRule.addNewPayeePage.accountType.accountTypePage.pageHeaderTxt',
      payeeText.Lbl_AccountType,
    ),
    header: wayOut(back),
    entry: entering,
    options: pay.accountTypes,
    onPick: tell(pay.accountTypeSelectionAction, { then: close() }),
  }),

  nameCheck: reviewPage({
    title: payeeText.Hdr_NameCheck,
    entry: onlyIf(pay.isChecked, start),
    intro: pay.reasonText,
    details: pay.newPayeeLines,
    confirm: [payeeText.Btn_Continue, acceptName, { when: pay.isMatch }],
    cancel: [payeeText.Btn_Anyway, acceptName, { when: pay.isMismatch, look: 'secondary' }],
  }),

  notAccepted: errorSheet({ title: payeeText.Hdr_NotAccepted }),

  saved: resultPage({
    title: payeeText.Hdr_PayeeSaved,
    entry: onlyIf(pay.isSaved, start),
    details: pay.savedLines,
    done: [payeeText.Btn_Done, leave],
    also: [payeeText.Btn_PayNow, tell(pay.payJustSaved, { then: amount })],
  }),

  purposes: pickerSheet({
    title: text.Hdr_Purpose,
    entry: midway,
    options: pay.purposes,
    onPick: tell(pay.POTSelectionAction, { then: close() }),
  }),

  tooMuch: errorSheet({ title: text.Hdr_TooMuch, entry: midway, message: pay.limitText }),
};
