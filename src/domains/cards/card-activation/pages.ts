/*
 * Takes a customer through activating a debit card: choosing it, proving that it has arrived,
 * setting a PIN, and confirming. The provider holds the state, and the outcome names that its
 * calls return are mapped here to the next page. The proof is either the CVV or the expiry date,
 * and both lead to the same PIN step. The steps after the choice check on entry that the one
 * before is done, and otherwise lead back to the list of cards.
 */
import {
  back,
  button,
  call,
  close,
  cta,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  resultPage,
  reviewPage,
  stay,
  tagged,
  tell,
  toLink,
  ways,
} from '#lumora/builders';
import { cardText, errorText, pinText, privacyText, successText, text, unknownCardText } from './texts';

const activation = provider('CardActivation');
const start = open('lvq-pg-cardactivation-cards');
/** It says of each card whether it still has to be activated. */
const allCards = open('lvq-pg-managecards-cards');

/** How the customer shows that the card has reached him. */
const proofs = { cvv: open('lvq-pg-cardactivation-cvv'), date: open('lvq-pg-cardactivation-date') };
const pinStep = open('lvq-pg-cardactivation-pin');

const pinPage = 'MobileApp|Lumora|Cards|Reset ATM PIN|Enter Pin';
/**
 * Builds the analytics tag for a button of the PIN page. 'Confirm' gives "Enter Pin:Confirm", and
 * the page name serves as the action as well.
 */
const pinClick = (name: 'Confirm' | 'Cancel') =>
  cta(pinPage, [`Enter Pin:${name}`, 'Button', 'Footer'], {
    site_name: 'Banking',
    cta_clicks: 'Click',
    action: pinPage,
  });

/**
 * The list is shown only when begin answers several. The other outcomes lead straight on: to a
 * proof, to the flow by card number, or to the page for no cards. A card picked from the list
 * leads to the same two proofs.
 */
export const cards = menuPage({
  title: text.Hdr_Cards,
  entry: call(activation.begin, {
    ...proofs,
    byNumber: open('lvq-pg-atmcard-number'),
    several: enter,
    none: open('lvq-pg-cardactivation-none'),
  }),
  rows: [ways(activation.localCardActivationCardlisting, call(activation.chooseCard, proofs))],
});

export const noCards = resultPage({
  kind: 'nothing',
  title: errorText['Txt_CardActvnLocal_Error msg'],
  message: errorText.Txt_CardActvnLocal_errorcontent,
  done: [cardText.Lbl_CardActvn_Page300_Done, leave],
});

export const cvv = formPage({
  titleFrom: activation.header,
  secured: true,
  entry: onlyIf(activation.isChosen, start),
  intro: activation.cvvQuestion,
  fields: [
    field(text.Lbl_Cvv, activation.cvvField, tell(activation.validateCvv), {
      maxLength: 3,
      destroy: activation.leaveCvv,
    }),
  ],
  submit: [
    text.Btn_Continue,
    call(activation.selectedCardCvvVerify, { right: pinStep, wrong: stay }),
    { enabled: activation.hasCvv },
  ],
});

/**
 * The button has no enabled condition, unlike the one for the CVV, so checkExpiryDate can be
 * called while the date is still empty or half typed.
 */
export const date = formPage({
  titleFrom: activation.header,
  entry: onlyIf(activation.isChosen, start),
  intro: activation.dateQuestion,
  fields: [
    field(text.Lbl_Date, activation.dateField, tell(activation.enterDate), {
      kind: 'numeric-with-slash',
      destroy: activation.leaveDate,
    }),
  ],
  submit: [text.Btn_Continue, call(activation.checkExpiryDate, { right: pinStep, wrong: stay })],
});

/**
 * The button for the phone's keyboard and the two fields exclude each other, depending on where
 * the PIN is typed. On the phone's keyboard it takes two rounds: CardPin.take answers false after
 * the first entry and asks for the repeat, which is why Continue also has an outcome that stays on
 * the page.
 */
export const pin = formPage({
  title: text.Hdr_Pin,
  secured: true,
  entry: onlyIf(activation.isProven, start),
  onShown: tell(activation.beginPin),
  fields: [
    paragraph(activation.pinQuestion, { destroy: activation.resetCFCAInput }),
    button(text.Btn_Keyboard, tell(activation.openKeyboard), {
      when: activation.isTypedOnPhone,
      look: 'secondary',
    }),
    field(text.Lbl_Pin, activation.pinField, tell(activation.enterPin), {
      when: activation.isTypedHere,
      onLeave: tell(activation.leavePin),
    }),
    field(text.Lbl_PinAgain, activation.repeatField, tell(activation.repeatPin), {
      when: activation.isTypedHere,
      onLeave: tell(activation.leaveRepeat),
    }),
  ],
  submit: [
    text.Btn_Continue,
    tagged(
      pinClick('Confirm'),
      call(activation.takePin, { taken: open('lvq-pg-cardactivation-review'), goOn: stay }),
    ),
    { enabled: activation.isPinReady },
  ],
  cancel: [text.Btn_Cancel, tagged(pinClick('Cancel'), leave)],
});

/**
 * Going back first calls chooseOtherPin, as the sheet for another PIN does, so the PIN step isn't
 * simply shown again as it was left. An unknown outcome leads to the card list, because the card
 * may already be active and a second try would not tell.
 */
export const review = reviewPage({
  titleFrom: activation.header,
  entry: onlyIf(activation.hasPin, start),
  onBack: tell(activation.chooseOtherPin, { then: back }),
  blocks: [
    paragraph(text.Txt_Review, { destroy: activation.leaveReview }),
    details(activation.getCardActivationCardNum),
  ],
  note: privacyText.Txt_CardActvn_privacy_content,
  confirm: [
    text.Btn_Activate,
    call(activation.confirmCardActivation, {
      success: open('lvq-pg-cardactivation-done'),
      otherPin: open('lvq-pg-cardactivation-other-pin'),
      notRecognised: open('lvq-pg-cardactivation-not-recognised'),
      refused: open('lvq-pg-cardactivation-failed'),
      unknown: allCards,
    }),
  ],
});

/**
 * Returns to the PIN step and not to the start, so the proof isn't asked for again. This relies on
 * isProven still holding after chooseOtherPin, or the guard of that step would lead back to the
 * list.
 */
export const otherPin = errorSheet({
  title: text.Hdr_OtherPin,
  done: [pinText.Lbl_ResetPin_Done, tell(activation.chooseOtherPin, { then: pinStep })],
});

/**
 * Shared by the two sheets below, which differ only in the text of their button.
 */
const failure = { title: errorText.Txt_CardActvnLocal_service_unavailable };

export const notRecognised = errorSheet({
  ...failure,
  done: [unknownCardText.lbl_CardActvn_done, close()],
});

export const failed = errorSheet({ ...failure, done: [cardText.Lbl_CardActvn_Page300_Done, close()] });

/**
 * Where the button leads is decided when it is pressed: the call answers with one of these three
 * names. Only the link to the card page is given a card, by cardToServe. Whoever gets here without
 * an activated card is sent to the card list.
 */
export const done = resultPage({
  title: successText.Lbl_CardActvnLocal_successful_msg,
  iconLabel: successText.Lbl_A11Y_Success_Tick,
  entry: onlyIf(activation.isActivated, allCards),
  message: text.Txt_Activated,
  details: activation.getCardNumCardActivationLoc,
  done: [
    cardText.Lbl_CardActvn_Page300_Done,
    call(activation.onClickDoneCardActivation, {
      leave,
      KTRefreshFlash: toLink('LUMORA_CARDPAGE', activation.cardToServe),
      ManageCards: toLink('managecards'),
    }),
  ],
});
