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
import { text } from './texts';

const repayment = provider('CardRepayment');
const start = open('lvq-pg-cardrepayment-cards');
const settingUp = onlyIf(repayment.hasDraft, start);
const opened = onlyIf(repayment.hasDetail, start);

export const cards = menuPage({
  title: text.Hdr_manageEDDA_FlexiAutoPay,
  entry: call(repayment.getEnrollList, {
    cards: enter,
    noCard: open('lvq-pg-cardrepayment-no-card'),
    error: open('lvq-pg-cardrepayment-unavailable'),
  }),
  intro: text.Txt_eDDA_Intro,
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
  title: text.Hdr_eDDA_NoCard,
  message: text.Txt_eDDA_NoCard,
  done: [text.Btn_eDDA_Close, leave],
});

export const unavailable = unavailablePage({ title: text.Err_eDDA_Unabletoload, start });

export const setup = formPage({
  title: text.Hdr_eDDA_Setup,
  entry: settingUp,
  fields: [
    details(repayment.card),
    choice(text.Txt_eDDA_DebitFrom, repayment.accountField, open('lvq-pg-cardrepayment-accounts')),
    choice(text.Lbl_eDDA_Bank, repayment.bankField, open('lvq-pg-cardrepayment-banks'), {
      when: repayment.isFromOtherBank,
    }),
    field(text.Lbl_eDDA_Number, repayment.numberField, tell(repayment.enterNumber), {
      maxLength: 35,
      when: repayment.isFromOtherBank,
    }),
    field(text.Lbl_eDDA_Amount, repayment.amountField, tell(repayment.enterAmount), {
      kind: 'amount',
      when: repayment.isFromAccount,
    }),
    choice(text.Lbl_eDDA_PaymentPlan, repayment.planField, open('lvq-pg-cardrepayment-plans')),
    field(text.Txt_eDDA_PaymentPlanPercentage, repayment.percentageField, tell(repayment.enterPercentage), {
      kind: 'numeric-only',
      maxLength: 3,
      when: repayment.isPercentage,
    }),
  ],
  submit: [text.Btn_eDDA_Next, open('lvq-pg-cardrepayment-review'), { enabled: repayment.canReview }],
});

export const accounts = pickerSheet({
  title: text.Txt_eDDA_DebitFrom,
  entry: settingUp,
  options: repayment.accounts,
  onPick: tell(repayment.chooseAccount, { then: close() }),
});

export const banks = pickerSheet({
  title: text.Lbl_eDDA_Bank,
  entry: call(repayment.getBankList, { banks: enter, start }),
  options: repayment.banks,
  search: {},
  onPick: tell(repayment.chooseBank, { then: close() }),
});

export const plans = pickerSheet({
  title: text.Lbl_eDDA_PaymentPlan,
  entry: settingUp,
  options: repayment.plans,
  onPick: tell(repayment.selectPaymentOption, { then: close() }),
});

export const review = reviewPage({
  title: text.Hdr_eDDA_Review,
  entry: onlyIf(repayment.canReview, start),
  details: repayment.summary,
  confirm: [
    text.Btn_eDDA_Confirm,
    call(repayment.confirm, {
      done: replace('lvq-pg-cardrepayment-done'),
      pending: replace('lvq-pg-cardrepayment-pending'),
      refused: open('lvq-pg-cardrepayment-failed'),
      unknown: start,
    }),
  ],
});

const setUp = {
  entry: onlyIf(repayment.isSetUp, start),
  details: repayment.receipt,
  done: [text.Lnk_eDDA_Done, start],
} as const;

export const done = resultPage({ ...setUp, title: text.Hdr_eDDA_Done, message: text.Txt_eDDA_Done });

export const pending = resultPage({
  ...setUp,
  kind: 'pending',
  title: text.Hdr_eDDA_Pending,
  message: text.Txt_eDDA_Desc4,
});

export const failed = errorSheet({ title: text.Hdr_eDDA_Failed });

export const detail = menuPage({
  title: text.Hdr_manageEDDA_FlexiAutoPay,
  entry: opened,
  intro: repayment.standing,
  rows: [
    details(repayment.details),
    button(text.Btn_eDDA_Edit, tell(repayment.beginDraft, { then: open('lvq-pg-cardrepayment-setup') }), {
      when: repayment.isActive,
    }),
    button(text.Btn_eDDA_Delete, open('lvq-pg-cardrepayment-delete'), {
      when: repayment.isActive,
      look: 'secondary',
    }),
  ],
});

export const deletion = confirmSheet({
  title: text.Hdr_eDDA_Delete,
  entry: opened,
  intro: text.Txt_eDDA_Delete,
  confirm: [
    text.Btn_eDDA_ConfirmDelete,
    call(repayment.delete, {
      CONFIRM_DELETE: open('lvq-pg-cardrepayment-deleted'),
      refused: replace('lvq-pg-cardrepayment-kept'),
      unknown: start,
    }),
  ],
  cancel: [text.Btn_eDDA_Keep, close()],
});

export const deleted = resultPage({
  title: text.Lnk_eDDADelete_Desc1,
  entry: onlyIf(repayment.isDeleted, start),
  message: text.Lnk_eDDADelete_Desc2,
  details: repayment.card,
  done: [text.Lnk_eDDA_Done, start],
});

export const kept = errorSheet({ title: text.Hdr_eDDA_Failed });
