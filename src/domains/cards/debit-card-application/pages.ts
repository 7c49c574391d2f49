/*
 * Describes the pages of the card order as data for the builders. The application page first asks
 * for an offer and shows it with terms and consent; its submit button sends the order, and the
 * returned key picks what follows.
 */
import {
  call,
  consent,
  details,
  enter,
  errorSheet,
  formPage,
  headline,
  leave,
  onlyIf,
  open,
  provider,
  replace,
  resultPage,
  tell,
  toScreen,
  way,
} from '#lumora/builders';
import { errorText, resultText, text } from './texts';

const card = provider('DebitCardActivation');
const start = open('lvq-pg-debitcard-application');
const refusal = open('lvq-pg-debitcard-refused');

/**
 * Spread into both failure pages; as const keeps 'failure' a literal type rather than a plain
 * string.
 */
const failure = {
  kind: 'failure',
  done: [errorText.Btn_Close, leave],
  also: [errorText.Btn_Contact, toScreen('HELP')],
} as const;

/**
 * The submit keys must match what navigateToDebitSuccess and endOf return, so a new end there
 * needs an entry here.
 */
export const application = formPage({
  title: text.Hdr_Application,
  entry: call(card.findOffer, { offered: enter, refused: open('lvq-pg-debitcard-no-offer') }),
  fields: [
    headline('c-card', text.Hdr_Intro, text.Txt_Intro),
    details(card.summary),
    way(text.Lbl_apply_debit_card_tc, tell(card.openTerms), { icon: 'c-document' }),
    consent(card.getDebitCardCondition, tell(card.agree)),
  ],
  submit: [
    text.Btn_Apply,
    call(card.navigateToDebitSuccess, {
      'success-page': open('lvq-pg-debitcard-success'),
      'error-page': open('lvq-pg-debitcard-error'),
      errorPopUp: refusal,
      server_unavailable_error: refusal,
      // The next account without a card would be offered here.
      unknown: replace('lvq-pg-managecards-cards'),
    }),
    { enabled: card.hasAgreed },
  ],
});

export const noOffer = resultPage({ ...failure, title: errorText.Hdr_NoOffer });

/**
 * Guarded by isOrdered, with the application page as the alternative, so that success is not
 * claimed for an order that has not gone through.
 */
export const success = resultPage({
  title: resultText.Hdr_Success,
  entry: onlyIf(card.isOrdered, start),
  message: resultText.Txt_Success,
  details: card.summary,
  done: [resultText.Btn_Done, leave],
});

export const error = resultPage({
  ...failure,
  title: errorText.Txt_apply_debit_card_error_heading,
  message: errorText.Txt_apply_debit_card_error_content,
});

export const refused = errorSheet({ title: errorText.Hdr_Refused, message: errorText.Txt_Refused });
