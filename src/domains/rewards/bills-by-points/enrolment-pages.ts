/*
 * Describes the pages on which the customer picks a card, adds merchants with their account
 * numbers and confirms the enrolment. The pages keep no state: they read it from one provider and
 * pass taps back to it. The first page begins the enrolment on entry, and the pages after it have
 * entry conditions that lead to the bills page when the state they need is lacking.
 */
import {
  back,
  block,
  call,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  onlyIf,
  open,
  pickerSheet,
  provider,
  replace,
  tell,
  ways,
} from '#lumora/builders';
import { text } from './texts';

const quadrelle = provider('QuadrelleEnrolment');
const start = open('lvq-pg-quadrelle-000');
/**
 * For the pickers, which have nothing to offer before beginEnrolment has stored its lists.
 */
const midway = onlyIf(quadrelle.isEnrolling, start);

export const enrol = formPage({
  title: text.Hdr_Enrol,
  entry: call(quadrelle.beginEnrolment, {
    ready: enter,
    noCard: open('lvq-pg-quadrelle-no-card'),
    error: open('lvq-pg-quadrelle-unavailable'),
  }),
  intro: text.Txt_Enrol,
  fields: [
    block('v2-image-label-group', {
      from: quadrelle.cardPicture,
      set: { direction: 'column', imgSize: [240, 150] },
    }),
    choice(text.Lbl_Card, quadrelle.cardField, open('lvq-pg-quadrelle-cards')),
    details(quadrelle.cardPoints),
    block('v2-checkbox-group', {
      when: quadrelle.hasSelected,
      from: quadrelle.selectedMerchants,
      set: { isMultiple: true },
      on: { checkboxChanged: tell(quadrelle.selectedListCheckedChange) },
    }),
    ways(
      quadrelle.merchantTypes,
      tell(quadrelle.getMerchantNameOptionsByType, { then: open('lvq-pg-quadrelle-add') }),
    ),
  ],
  submit: [text.Btn_Enrol, open('lvq-pg-quadrelle-confirm'), { enabled: quadrelle.canEnrol }],
});

export const cards = pickerSheet({
  title: text.Hdr_Cards,
  entry: midway,
  options: quadrelle.cardOptions,
  onPick: tell(quadrelle.cardSelectIndexUpd, { then: close() }),
});

/**
 * Needs a merchant type on top of the loaded lists. Adding the account clears that type again, so
 * this condition ends with the bill it was opened for.
 */
export const add = formPage({
  title: text.Hdr_Add,
  entry: onlyIf(quadrelle.isAdding, start),
  fields: [
    choice(text.Lbl_Merchant, quadrelle.merchantField, open('lvq-pg-quadrelle-merchants')),
    field(text.Lbl_AccountNumber, quadrelle.accountNumberField, tell(quadrelle.enterAccountNumber)),
  ],
  note: text.Txt_OneAccount,
  submit: [text.Btn_Add, tell(quadrelle.addAccount, { then: back }), { enabled: quadrelle.canAdd }],
});

export const merchants = pickerSheet({
  title: text.Hdr_Merchants,
  entry: midway,
  options: quadrelle.merchantOptions,
  onPick: tell(quadrelle.chooseMerchant, { then: close() }),
});

/**
 * An unknown outcome leads to the same place as a success, because the bills page loads the
 * enrolments anew and so shows what the bank has recorded.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(quadrelle.canEnrol, start),
  details: quadrelle.enrolmentSummary,
  confirm: [
    text.Btn_Confirm,
    call(quadrelle.enrol, {
      enrolled: start,
      refused: replace('lvq-pg-quadrelle-not-enrolled'),
      unknown: start,
    }),
  ],
});

export const notEnrolled = errorSheet({ title: text.Hdr_NotEnrolled, message: text.Txt_NotEnrolled });
