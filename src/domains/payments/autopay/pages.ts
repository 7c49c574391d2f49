/*
 * Declares the autopay pages and the ways between them; state and bank calls belong to the
 * provider. From the list the customer either opens an instruction, to delete or reject it, or
 * sets up a new one: payee, form, review, confirmation. Pages that rest on earlier steps have an
 * entry condition, with the list as the place to go when it fails. Calls name a way for each
 * outcome, so a new outcome in the provider needs its way here too.
 */
import {
  asSheet,
  block,
  button,
  calendarSheet,
  call,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  leave,
  menuPage,
  namedBy,
  onlyIf,
  open,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  stay,
  tell,
  unavailablePage,
  way,
  wayOut,
  ways,
} from '#lumora/builders';
import { spokenText, text } from './texts';

const autopay = provider('Autopay');
/**
 * The list is the fallback throughout. Its entry loads the instructions, so coming back here also
 * shows what has changed.
 */
const start = open('lvq-pg-autopay-list');
/**
 * For the steps of a new instruction, which need accounts to collect from.
 */
const settingUp = onlyIf(autopay.hasSources, start);
const opened = onlyIf(autopay.isOpened, start);
/**
 * Takes the wording from the rules under `autopayRules`, with `usual` passed along as the text of
 * the app itself. For example, the rule `sofPage.cancelButton` is looked up as
 * `autopayRules.sofPage.cancelButton`; without a rule, the common close button's is used.
 */
const spoken = (usual: string, rule = 'commonA11yAttributes.Lbl_A11Y_Close_Button') =>
  wayOut(namedBy(`autopayRules.${rule}`, usual));

export const list = menuPage({
  title: text.Hdr_Autopay,
  entry: call(autopay.loadInstructions, { list: enter, error: open('lvq-pg-autopay-unavailable') }),
  intro: autopay.introduction,
  rows: [ways(autopay.instructions, call(autopay.openInstruction, { opened: open('lvq-pg-autopay-one') }))],
  footer: [text.Btn_Add, open('lvq-pg-autopay-payee')],
  onBack: leave,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * The merchants are fetched before their sheet opens, since that sheet lets nobody in without
 * them.
 */
const toMerchants = call(autopay.getMerchantList, {
  list: open('lvq-pg-autopay-merchants'),
  error: open('lvq-pg-autopay-no-merchants'),
});

const toBanks = call(autopay.getBankList, {
  list: open('lvq-pg-autopay-banks'),
  error: open('lvq-pg-autopay-no-banks'),
});

/**
 * Source accounts are read on entry, before either way can be taken, because the form that both
 * lead to requires them. A merchant is picked from a sheet first; for a bank account the form
 * opens at once, and the bank is chosen there.
 */
export const payee = asSheet(
  menuPage({
    title: text.Hdr_Payee,
    entry: call(autopay.getSouceAccountData, {
      ready: enter,
      noAccount: open('lvq-pg-autopay-no-account'),
    }),
    rows: [
      way(text.Btn_Merchant, toMerchants, {
        icon: 'c-shopping',
        note: text.Txt_Merchant,
      }),
      way(text.Btn_Bank, tell(autopay.chooseAccount, { then: open('lvq-pg-autopay-add') }), {
        icon: 'c-bank',
        note: text.Txt_Bank,
      }),
    ],
  }),
);

export const noAccount = unavailablePage({
  title: text.Hdr_NoAccount,
  message: text.Txt_NoAccount,
  leave: start,
});

/**
 * Searching and loading more both stay on the sheet when they succeed. A failed search stays too,
 * while a failed request for more opens the error sheet.
 */
export const merchants = pickerSheet({
  title: text.Hdr_Merchants,
  header: spoken(spokenText.merchants.Lbl_A11Y_Close_Button),
  tag: autopay.setMerchantPageSC,
  entry: onlyIf(autopay.hasMerchants, start),
  options: autopay.merchants,
  // It leads nowhere: else the page would take no further letter until the bank has answered the first.
  search: { onSearch: call(autopay.findMerchant, { list: stay, error: stay }) },
  onPick: tell(autopay.chooseMerchant, { then: open('lvq-pg-autopay-add') }),
  footer: [
    text.Btn_More,
    call(autopay.getMerchantListDetailsAction, { list: stay, error: open('lvq-pg-autopay-no-merchants') }),
    { when: autopay.hasMoreMerchants, look: 'secondary', cssClass: 'shows-more' },
  ],
});

/**
 * Opened from the form, so a pick only closes it and the form is there again. The search has no
 * call of its own, unlike that for merchants.
 */
export const banks = pickerSheet({
  title: text.Hdr_Banks,
  header: spoken(spokenText.banks.Lbl_A11Y_Close_Button),
  tag: autopay.setBankPageSC,
  entry: onlyIf(autopay.hasBanks, start),
  options: autopay.banks,
  search: {},
  onPick: tell(autopay.chooseBank, { then: close() }),
  footer: [
    text.Btn_More,
    call(autopay.loadMoreBankEvent, { list: stay, error: open('lvq-pg-autopay-no-banks') }),
    { when: autopay.hasMoreBanks, look: 'secondary', cssClass: 'shows-more' },
  ],
});

export const noMerchants = errorSheet({
  title: text.Hdr_NoMerchants,
  tag: autopay.merchantErrorTag,
  message: text.Txt_TryLater,
});

export const noBanks = errorSheet({
  title: text.Hdr_NoBanks,
  tag: autopay.bankErrorTag,
  message: text.Txt_TryLater,
});

/**
 * Shared by the fields that make sense only for a payee with a bank account; a merchant's details
 * stand in their place.
 */
const toAccount = { when: autopay.isToAccount };

/**
 * Used by both the form and the sheet that changes the end from the review, so a change here shows
 * in both. The row for the date appears only while `hasEnd` holds.
 */
const endFields = [
  block('v2-label-icon-group', {
    from: autopay.untilCancelled,
    set: { title: text.Lbl_UntilCancelled, isSwitch: true },
    on: { switchToggle: tell(autopay.updateUntilCancel) },
  }),
  choice(text.Lbl_End, autopay.endField, open('lvq-pg-autopay-calendar'), { when: autopay.hasEnd }),
];

/**
 * Either the merchant's details or the name, bank and number are shown, as the payee was chosen.
 * The button to the review depends on `canReview`, which also guards the review's own entry.
 */
export const add = formPage({
  title: text.Hdr_Add,
  header: spoken(spokenText.add.Lbl_A11Y_Back_Button, 'detailsPage.backButton'),
  entry: settingUp,
  onShown: tell(autopay.forgetEnd),
  fields: [
    details(autopay.payee, { when: autopay.isToMerchant }),
    field(text.Lbl_Name, autopay.nameField, tell(autopay.enterName), { ...toAccount, maxLength: 35 }),
    choice(text.Lbl_Bank, autopay.bankField, toBanks, toAccount),
    field(text.Lbl_Number, autopay.numberField, tell(autopay.enterNumber), { ...toAccount, maxLength: 35 }),
    field(text.Lbl_Reference, autopay.referenceField, tell(autopay.enterReference), { maxLength: 35 }),
    choice(text.Lbl_Source, autopay.sourceField, open('lvq-pg-autopay-sources')),
    field(text.Lbl_Amount, autopay.amountField, tell(autopay.amountValueChanged), { kind: 'amount' }),
    ...endFields,
  ],
  submit: [text.Btn_Next, open('lvq-pg-autopay-review'), { enabled: autopay.canReview }],
});

export const sources = pickerSheet({
  title: text.Hdr_Sources,
  header: spoken(spokenText.sources.Lbl_A11Y_Close_Button, 'sofPage.cancelButton'),
  entry: settingUp,
  options: autopay.sources,
  onPick: tell(autopay.chooseSource, { then: close() }),
});

export const calendar = calendarSheet({
  title: text.Hdr_Calendar,
  header: spoken(spokenText.calendar.Lbl_A11Y_Close_Button),
  entry: settingUp,
  days: autopay.days,
  onPick: tell(autopay.chooseEnd, { then: close() }),
});

/**
 * `beginEnd` must run before the sheet for the end opens, as that sheet's entry asks for
 * `isChangingEnd`. Once confirmed, the result replaces the review instead of opening on top of it.
 * Where the outcome is unknown, the list is loaded again and can tell whether the instruction
 * exists.
 */
export const review = reviewPage({
  title: text.Hdr_Review,
  header: spoken(spokenText.review.Lbl_A11Y_Back_Button, 'reviewPage.headerSection.backButton'),
  tag: autopay.setReviewPrevPageSC,
  entry: onlyIf(autopay.canReview, start),
  details: autopay.summary,
  blocks: [
    way(text.Btn_ChangeEnd, tell(autopay.beginEnd, { then: open('lvq-pg-autopay-end') }), {
      icon: 'c-calendar',
    }),
  ],
  confirm: [
    text.Btn_Confirm,
    call(autopay.getConfirmation, {
      done: replace('lvq-pg-autopay-confirmation'),
      refused: open('lvq-pg-autopay-failed'),
      unknown: start,
    }),
  ],
});

/**
 * Changes take effect through `setEnd` on the button, which is enabled only while `isEndWhole`
 * holds.
 */
export const end = asSheet(
  formPage({
    title: text.Hdr_Calendar,
    header: spoken(
      spokenText.review.Lbl_A11Y_Close_Button,
      'reviewPage.expiryDateSection.expireDate.cancelButton',
    ),
    entry: onlyIf(autopay.isChangingEnd, start),
    fields: endFields,
    submit: [text.Btn_SetEnd, tell(autopay.setEnd, { then: close() }), { enabled: autopay.isEndWhole }],
  }),
);

export const confirmation = resultPage({
  title: text.Hdr_Confirmation,
  entry: onlyIf(autopay.isSetUp, start),
  message: autopay.confirmed,
  details: autopay.receipt,
  done: [text.Btn_Done, start],
});

/**
 * The title comes from the provider, not from the fixed texts.
 */
export const failed = errorSheet({ title: autopay.failedTitle });

export const one = menuPage({
  title: text.Hdr_One,
  tag: autopay.setDetailPageSC,
  entry: opened,
  intro: autopay.standing,
  rows: [
    details(autopay.details),
    button(text.Btn_Delete, open('lvq-pg-autopay-delete'), { when: autopay.canDelete, look: 'secondary' }),
    button(text.Btn_Reject, open('lvq-pg-autopay-reject'), { when: autopay.canReject, look: 'secondary' }),
  ],
});

/**
 * Deleting and rejecting make the same call and differ only in the page shown when it is done. A
 * refusal replaces the question with the sheet that says nothing has changed.
 */
const decide = (done: 'lvq-pg-autopay-deleted' | 'lvq-pg-autopay-rejected') =>
  call(autopay.popupConfirmEvent, {
    done: open(done),
    refused: replace('lvq-pg-autopay-unchanged'),
    unknown: start,
  });

export const deletion = confirmSheet({
  title: text.Hdr_Delete,
  tag: autopay.setPopupPageSC,
  entry: opened,
  intro: text.Txt_Delete,
  confirm: [text.Btn_ConfirmDelete, decide('lvq-pg-autopay-deleted')],
  cancel: [text.Btn_Keep, close()],
});

export const rejection = confirmSheet({
  title: text.Hdr_Reject,
  tag: autopay.setPopupPageSC,
  entry: opened,
  intro: text.Txt_Reject,
  confirm: [text.Btn_ConfirmReject, decide('lvq-pg-autopay-rejected')],
  cancel: [text.Btn_Keep, close()],
});

/**
 * Common to both results: neither can be entered before a decision has been made, and both show
 * the same parties.
 */
const decided = { entry: onlyIf(autopay.isDecided, start), details: autopay.parties } as const;

export const deleted = resultPage({
  ...decided,
  title: text.Hdr_Deleted,
  message: text.Txt_Deleted,
  done: [text.Btn_Done, start],
});

export const rejected = resultPage({
  ...decided,
  title: text.Hdr_Rejected,
  message: text.Txt_Rejected,
  done: [text.Btn_Done, start],
});

/** It may have changed elsewhere: the list says how things stand. */
export const unchanged = errorSheet({ title: text.Hdr_Unchanged, done: [text.Btn_Done, start] });
