/*
 * Lays out the screens from the choice at maturity, through the review, to the result of a
 * booking; the `review` provider supplies their state and actions. `autoRenew` leads to `recap`,
 * directly or by way of `sameAccount`, and `recap` leads to `success`. Each page or sheet has an
 * entry condition, with `start` as the other way out. The outcomes that `goOn` and `book` return
 * are looked up as keys in the `call` maps here, so both sides must change together.
 */
import {
  accordion,
  back,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  consent,
  details,
  formPage,
  heading,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  resultPage,
  reviewPage,
  section,
  sheet,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import { failure, list, review, start, td } from './steps';
import { taps, views } from './tags';
import {
  accountText,
  choiceText,
  currencyText,
  informationText,
  messageText,
  recapText,
  renewalText,
  resultText,
  reviewText,
  text,
} from './texts';

/** What happens when a deposit is due. */
export const instructionFields = [
  chips(choiceText.Txt_AcctLinkage_Card_Title, review.renewalChoices, tell(review.chooseRenewal)),
  choice(
    text.Lbl_PaidTo,
    review.payOutView,
    tell(review.beginPayOut, { then: open('lvq-pg-timedeposit-transfer-to') }),
    { when: review.isPaidOut },
  ),
];

/**
 * Continue stays disabled until `hasInstructions` holds. A renewal goes straight to the review; a
 * payout passes through `sameAccount` first.
 */
export const autoRenew = formPage({
  title: renewalText.Hdr_timedeposit_auto_renew,
  tag: views.autoRenew,
  entry: onlyIf(td.hasSimulation, start),
  intro: renewalText.Txt_timedeposit_renew_content,
  fields: instructionFields,
  submit: [
    text.Btn_Continue,
    call(review.goOn, {
      review: open('lvq-pg-timedeposit-review'),
      sameAccount: open('lvq-pg-timedeposit-same-account'),
    }),
    { enabled: review.hasInstructions },
  ],
});

/**
 * Confirming copies the ticked account to `payOutTo`. Cancelling only closes the sheet, so an
 * account chosen earlier still stands.
 */
export const transferTo = pickerSheet({
  title: accountText.Hdr_timedeposit_transfer_to,
  entry: onlyIf(review.isChoosing, start),
  options: review.payOutOptions,
  onPick: tell(review.tick),
  footer: [
    recapText.Lbl_timedeposit_confirm,
    tell(review.choosePayOut, { then: close() }),
    { enabled: review.hasTicked },
  ],
  cancel: [messageText.Lbl_timedeposit_cancel, close()],
});

export const sameAccount = confirmSheet({
  title: reviewText.Hdr_SameAccount,
  entry: onlyIf(review.canConfirm, start),
  intro: currencyText.Txt_AcctLinkage_Card_Title,
  confirm: [currencyText.lbl_current_principal, open('lvq-pg-timedeposit-review')],
  cancel: [currencyText.txt_USD_header, close()],
});

const toInformation = tagged(taps.information, open('lvq-pg-timedeposit-information'));

/**
 * Going back runs the clearing first and then leaves, so neither the renewal choice nor the
 * agreement carries over to another review. Once `renewal` is cleared, `canConfirm` no longer
 * holds, and this page can't be entered again before a new choice.
 */
export const recap = reviewPage({
  title: reviewText.Hdr_Review,
  entry: onlyIf(review.canConfirm, start),
  details: review.reviewLines,
  blocks: [
    heading(recapText.Txt_timedeposit_investment_interest, { when: review.isOlder }),
    section({}, [
      way(informationText.Hdr_timedeposit_value_date, toInformation, {
        icon: 'c-calendar',
        when: review.isNewer,
      }),
      way(informationText.Hdr_timedeposit_information, toInformation, {
        icon: 'c-info',
        when: review.isOlder,
      }),
      way(recapText.Txt_timedeposit_terms_condition_label2, tell(review.openTerms), {
        icon: 'c-document',
        when: review.showsTerms,
      }),
      ways(review.getReviewConfirmLink, tell(review.openGuide), { when: review.isNewer }),
    ]),
    consent(review.terms, tell(review.agree), { when: review.showsTerms }),
  ],
  confirm: [
    recapText.Lbl_timedeposit_confirm,
    tagged(
      taps.confirm,
      call(review.book, { booked: open('lvq-pg-timedeposit-success'), refused: failure, unknown: list }),
    ),
    { enabled: review.canSend },
  ],
  onBack: tell(review.clearStoredValueReviewConfirm, { then: back }),
});

export const information = sheet({
  titleFrom: review.informationTitle,
  entry: onlyIf(review.canConfirm, start),
  blocks: [paragraph(review.transferText)],
});

/**
 * Shared by the result and its summary. It looks at `order.isDone`, whereas the review screens
 * require that the order is not spent.
 */
const booked = onlyIf(review.isBooked, start);

/**
 * Only the head of the accordion is drawn here. Its entry, from `getViewSummaryInfo`, names the
 * layout of the body.
 */
export const success = resultPage({
  title: reviewText.Hdr_Success,
  entry: booked,
  message: review.reference,
  blocks: [
    section({}, [
      accordion({ from: review.getViewSummaryInfo }, ({ head }) => [head('v2-label-icon-group', {})]),
    ]),
  ],
  done: [resultText.Lbl_timedeposit_renewal, list],
});

/** Below the result. */
export const summary = page({ entry: booked, blocks: [details(review.reviewLines)] });
