/*
 * Takes a customer through activating an ATM card by its number. The pages keep no state
 * themselves: fields, rows and guards read from the provider, and the outcome that a call returns
 * picks the next page. The path leads from the number to the choice of account, or straight to the
 * review where there is no choice, and then to the result. The steps after the number check on
 * entry what the provider already knows, so a page opened out of turn leads back to the start.
 */
import {
  block,
  call,
  enter,
  errorSheet,
  field,
  formPage,
  leave,
  menuPage,
  onlyIf,
  open,
  provider,
  resultPage,
  reviewPage,
  stay,
  tell,
  wayOut,
  ways,
} from '#lumora/builders';
import { atmCardHeaderText, atmCardText as text } from './texts';

const atmCard = provider('AtmCardActivation');
const start = open('lvq-pg-atmcard-number');
const accountStep = open('lvq-pg-atmcard-account');
const reviewStep = open('lvq-pg-atmcard-review');
const refused = open('lvq-pg-atmcard-failed');
/** It says of each card whether it still has to be activated. */
const allCards = open('lvq-pg-managecards-cards');

const ofCard = {
  title: atmCardHeaderText.Hdr_cardactvnlocal_activate_atm_card,
  header: wayOut(atmCardHeaderText.Lbl_A11Y_Collapse_Button),
};

/**
 * A failed lookup stays on this page, with the reason at the number field, because the customer
 * can still correct what he has typed.
 */
export const number = formPage({
  ...ofCard,
  secured: true,
  entry: tell(atmCard.begin, { then: enter }),
  intro: text.Txt_Number,
  fields: [
    field(text.Lbl_Number, atmCard.numberField, tell(atmCard.enterNumber), { kind: 'numeric-with-spaces' }),
    block('v2-label-icon-group', {
      from: atmCard.pinSwitch,
      set: { title: text.Lbl_HasPin, descValue: text.Txt_HasPin, isSwitch: true },
      on: { switchToggle: tell(atmCard.switchPin) },
    }),
    field(text.Lbl_NationalId, atmCard.nationalIdField, tell(atmCard.enterNationalId), {
      when: atmCard.lacksPin,
      maxLength: 10,
    }),
  ],
  submit: [
    text.Btn_Continue,
    call(atmCard.findCard, { choose: accountStep, review: reviewStep, wrong: stay }),
    { enabled: atmCard.isComplete },
  ],
});

export const account = menuPage({
  title: text.Hdr_Account,
  entry: onlyIf(atmCard.isKnown, start),
  intro: atmCard.question,
  rows: [
    ways(
      atmCard.options,
      call(atmCard.chooseOption, {
        review: reviewStep,
        others: open('lvq-pg-atmcard-other-account'),
        refused,
      }),
    ),
  ],
});

export const otherAccount = menuPage({
  title: text.Lbl_OtherAccount,
  entry: onlyIf(atmCard.hasOthers, start),
  intro: atmCard.question,
  rows: [ways(atmCard.otherAccounts, call(atmCard.chooseAccount, { review: reviewStep, refused }))],
});

/**
 * With an unknown outcome the card may already be active, so the customer is sent to the card list
 * and not to the start for a second try.
 */
export const review = reviewPage({
  ...ofCard,
  entry: onlyIf(atmCard.hasAccount, start),
  intro: text.Txt_Review,
  details: atmCard.summary,
  confirm: [
    text.Btn_Activate,
    call(atmCard.activate, { success: open('lvq-pg-atmcard-done'), refused, unknown: allCards }),
  ],
});

/** The flow doesn't go on from a step that it has refused. */
export const failed = errorSheet({
  title: text.Hdr_Failed,
  message: text.Txt_Failed,
  done: [text.Btn_Again, start],
});

/**
 * The fallback here is the card list, not the start as on the earlier pages.
 */
export const done = resultPage({
  title: text.Hdr_Done,
  entry: onlyIf(atmCard.isActivated, allCards),
  message: atmCard.whatNow,
  details: atmCard.summary,
  done: [text.Btn_Done, leave],
});
