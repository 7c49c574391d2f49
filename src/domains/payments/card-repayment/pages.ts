/*
 * Declares the screens on which a customer sets up, changes, views or deletes the direct debit
 * that pays a card. Each screen is data for a builder: texts, rows or fields bound to members of
 * the `CardRepayment` provider, and maps from the outcome names its calls return to what comes
 * next. The card list is the hub: a tapped card leads to the set-up form or to its detail, the
 * form goes through review to a result, and the detail leads back into the form or to deletion.
 * Choices live in the provider's state, so later screens ask it on entry and name the list as
 * their fallback.
 */
import {
  button,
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
  onlyIf,
  open,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { deletionText, errorText, fromText, manageText, resultText, setUpText } from './texts';

const repayment = provider('CardRepayment');
const start = open('lvq-pg-cardrepayment-cards');
/**
 * The form and the account and plan sheets edit a draft, which exists only after a card without a
 * direct debit was tapped or editing was begun. Without one, the list is the place to start.
 */
const settingUp = onlyIf(repayment.hasDraft, start);
/**
 * Deleting needs both the card and its loaded detail, since the provider's `delete` asks for the
 * two of them.
 */
const opened = onlyIf(repayment.hasDetail, start);

/**
 * The keys here must be the strings that `getEnrollList` and `goToDetail` return. A tapped card
 * with a registration reference yields 'detail', one without yields 'setup'.
 */
export const cards = menuPage({
  title: manageText.Hdr_manageEDDA_FlexiAutoPay,
  entry: call(repayment.getEnrollList, {
    cards: enter,
    noCard: open('lvq-pg-cardrepayment-no-card'),
    error: open('lvq-pg-cardrepayment-unavailable'),
  }),
  intro: manageText.Txt_eDDA_Intro,
  rows: [
    ways(
      repayment.cards,
      call(repayment.goToDetail, {
        setup: open('lvq-pg-cardrepayment-setup'),
        detail: open('lvq-pg-cardrepayment-detail'),
      }),
    ),
  ],
  onBack: leave,
});

export const noCard = resultPage({
  kind: 'nothing',
  standsIn: true,
  title: manageText.Hdr_eDDA_NoCard,
  message: manageText.Txt_eDDA_NoCard,
  done: [manageText.Btn_eDDA_Close, leave],
});

export const unavailable = unavailablePage({
  title: errorText.Err_eDDA_Unabletoload,
  start,
  also: [errorText.Link_eDDA_UnabletoloadRetry, start],
});

/**
 * The payer decides which fields show: another bank brings the bank and the account number, an own
 * account brings the amount. When neither is known, as when an edited plan's account is missing
 * from the list, all three stay hidden until the customer chooses.
 */
export const setup = formPage({
  title: setUpText.Hdr_eDDA_Setup,
  entry: settingUp,
  fields: [
    details(repayment.card),
    choice(fromText.Txt_eDDA_DebitFrom, repayment.accountField, open('lvq-pg-cardrepayment-accounts')),
    choice(setUpText.Lbl_eDDA_Bank, repayment.bankField, open('lvq-pg-cardrepayment-banks'), {
      when: repayment.isFromOtherBank,
    }),
    field(setUpText.Lbl_eDDA_Number, repayment.numberField, tell(repayment.enterNumber), {
      maxLength: 35,
      when: repayment.isFromOtherBank,
    }),
    field(setUpText.Lbl_eDDA_Amount, repayment.amountField, tell(repayment.enterAmount), {
      kind: 'amount',
      when: repayment.isFromAccount,
    }),
    choice(setUpText.Lbl_eDDA_PaymentPlan, repayment.planField, open('lvq-pg-cardrepayment-plans')),
    field(
      setUpText.Txt_eDDA_PaymentPlanPercentage,
      repayment.percentageField,
      tell(repayment.enterPercentage),
      {
        kind: 'numeric-only',
        maxLength: 3,
        when: repayment.isPercentage,
      },
    ),
  ],
  submit: [setUpText.Btn_eDDA_Next, open('lvq-pg-cardrepayment-review'), { enabled: repayment.canReview }],
});

export const accounts = pickerSheet({
  title: fromText.Txt_eDDA_DebitFrom,
  entry: settingUp,
  options: repayment.accounts,
  onPick: tell(repayment.chooseAccount, { then: close() }),
  cancel: [fromText.Txt_eDDA_Cancel, close()],
});

/**
 * No `settingUp` guard is needed, because `getBankList` checks for the draft itself and answers
 * 'start' without one.
 */
export const banks = pickerSheet({
  title: setUpText.Lbl_eDDA_Bank,
  entry: call(repayment.getBankList, { banks: enter, start }),
  options: repayment.banks,
  search: {},
  onPick: tell(repayment.chooseBank, { then: close() }),
});

export const plans = pickerSheet({
  title: setUpText.Lbl_eDDA_PaymentPlan,
  entry: settingUp,
  options: repayment.plans,
  onPick: tell(repayment.selectPaymentOption, { then: close() }),
});

/**
 * The entry repeats the condition of the form's button, so a review without a complete request
 * falls back to the list. Success replaces this page, while a refusal opens a sheet and the draft
 * stays as it was.
 */
export const review = reviewPage({
  title: setUpText.Hdr_eDDA_Review,
  entry: onlyIf(repayment.canReview, start),
  details: repayment.summary,
  confirm: [
    setUpText.Btn_eDDA_Confirm,
    call(repayment.confirm, {
      done: replace('lvq-pg-cardrepayment-done'),
      pending: replace('lvq-pg-cardrepayment-pending'),
      refused: open('lvq-pg-cardrepayment-failed'),
      unknown: start,
    }),
  ],
});

/**
 * Both results of a confirmed set-up share this guard and receipt. `as const` keeps `done` a pair;
 * without it the type would widen to an array of mixed items.
 */
const setUp = {
  entry: onlyIf(repayment.isSetUp, start),
  details: repayment.receipt,
  done: [resultText.Lnk_eDDA_Done, start],
} as const;

export const done = resultPage({
  ...setUp,
  title: resultText.Hdr_eDDA_Done,
  message: resultText.Txt_eDDA_Done,
});

export const pending = resultPage({
  ...setUp,
  kind: 'pending',
  title: resultText.Hdr_eDDA_Pending,
  message: resultText.Txt_eDDA_Desc4,
});

export const failed = errorSheet({ title: errorText.Hdr_eDDA_Failed });

/**
 * Retrying opens the detail again, and with it the entry call that failed. Leaving goes to the
 * list instead.
 */
const toDetail = open('lvq-pg-cardrepayment-detail');

export const noDetail = unavailablePage({
  title: errorText.Err_eDDA_Unabletoload,
  start: toDetail,
  leave: start,
  also: [errorText.Link_eDDA_UnabletoloadRetry, toDetail],
});

/**
 * A direct debit that is still pending offers neither button, as `isActive` is false for it.
 */
export const detail = menuPage({
  title: manageText.Hdr_manageEDDA_FlexiAutoPay,
  entry: call(repayment.getSelectedEnrollDetail, {
    detail: enter,
    start,
    error: open('lvq-pg-cardrepayment-no-detail'),
  }),
  intro: repayment.standing,
  rows: [
    details(repayment.details),
    button(
      manageText.Btn_eDDA_Edit,
      tell(repayment.beginDraft, { then: open('lvq-pg-cardrepayment-setup') }),
      {
        when: repayment.isActive,
      },
    ),
    button(manageText.Btn_eDDA_Delete, open('lvq-pg-cardrepayment-delete'), {
      when: repayment.isActive,
      look: 'secondary',
    }),
  ],
});

/**
 * `CONFIRM_DELETE` is the very string that the provider's `delete` returns on success, so the two
 * must change together.
 */
export const deletion = confirmSheet({
  title: manageText.Hdr_eDDA_Delete,
  entry: opened,
  intro: manageText.Txt_eDDA_Delete,
  confirm: [
    manageText.Btn_eDDA_ConfirmDelete,
    call(repayment.delete, {
      CONFIRM_DELETE: open('lvq-pg-cardrepayment-deleted'),
      refused: replace('lvq-pg-cardrepayment-kept'),
      unknown: start,
    }),
  ],
  cancel: [manageText.Btn_eDDA_Keep, close()],
});

export const deleted = resultPage({
  title: deletionText.Lnk_eDDADelete_Desc1,
  entry: onlyIf(repayment.isDeleted, start),
  message: deletionText.Lnk_eDDADelete_Desc2,
  details: repayment.card,
  done: [resultText.Lnk_eDDA_Done, start],
});

/** It may have changed elsewhere: the list says how things stand. */
export const kept = errorSheet({
  title: errorText.Hdr_eDDA_Failed,
  done: [resultText.Lnk_eDDA_Done, start],
});
