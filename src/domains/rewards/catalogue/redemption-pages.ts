/*
 * Describes the steps of buying a voucher: its details with the quantity, the terms, the
 * confirmation, the result and two sheets for refusals. The voucher chosen in the catalogue is
 * taken over when the details page is entered, then reviewed, and only then redeemed. Later steps
 * check on entry that the one before has been done and name the catalogue as the way out.
 * VoucherRedemptionFdm keeps the state of the purchase, while RedemptionCatalogueFdm knows where
 * the customer came from.
 */
import {
  back,
  block,
  call,
  close,
  confirmSheet,
  details,
  errorSheet,
  formPage,
  group,
  onlyIf,
  open,
  paragraph,
  provider,
  replace,
  resultPage,
  sheet,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { quantityTyped } from './tags';
import { errorText, text } from './texts';

const redemption = provider('VoucherRedemption');
const rewards = provider('RedemptionCatalogue');
const start = open('lvq-pg-redemptioncatalogue-000');
/**
 * Goes on where the customer was choosing: to the list if he opened it from his pocket, else to
 * the catalogue. Three of the steps below share it.
 */
const goOn = call(rewards.buyAnother, {
  catalogue: start,
  list: open('lvq-pg-redemptioncatalogue-list'),
});
const openPocket = replace('lvq-pg-savedoffers-000');

/**
 * One view feeds all three parts: quantityField gives the value and its error to the input, and
 * hasFewer and hasMore to the buttons. Each change is stored as it is typed, but reported only
 * when the input loses focus. Two digits fit, so at most 99 can be typed, whatever the voucher
 * allows.
 */
const quantity = group({ from: redemption.quantityField, cssClass: 'd-flex' }, (place) => [
  place('v2-button', {
    cssClass: 'lumora-pt-4',
    set: {
      text: text.Btn_Fewer,
      buttonVariation: 'secondary',
      a11yUIUXAria: { button: { ariaLabel: text.Lbl_Fewer } },
    },
    map: { isEnabled: 'hasFewer' },
    on: {
      buttonClicked: tagged(redemption.getMultipleVouchersDecreaseSiteCatalyst, tell(redemption.takeOneAway)),
    },
  }),
  place('v2-input', {
    cssClass: 'lv-fill lumora-p-0 lumora-mt-3 lumora-mb-3',
    set: { titleText: text.Lbl_Quantity, variation: 'numeric-only', maxLength: 2 },
    on: { valueChanged: tell(redemption.enterQuantity), focusOut: tagged(quantityTyped) },
  }),
  place('v2-button', {
    cssClass: 'lumora-pt-4',
    set: {
      text: text.Btn_More,
      buttonVariation: 'secondary',
      a11yUIUXAria: { button: { ariaLabel: text.Lbl_More } },
    },
    map: { isEnabled: 'hasMore' },
    on: {
      buttonClicked: tagged(redemption.getMultipleVouchersIncreaseSiteCatalyst, tell(redemption.addOne)),
    },
  }),
]);

/**
 * Entering takes over the chosen voucher, so this page has to come before all others here. The
 * keys in onBack cover both versions of leaveOffer, including those it builds from the kind of
 * list. Submitting only asks for a review; nothing is bought until the confirmation.
 */
export const offer = formPage({
  titleFrom: redemption.getRewardRedeemOfferDetailPageHeader,
  entry: onlyIf(redemption.takeOffer, start),
  onBack: call(rewards.leaveOffer, {
    goToRedemptionCatalogue: back,
    goBackPocketV2: replace('lvq-pg-savedoffers-v2-000'),
    goBackToVoucherListV2: back,
    goBackToEnoughPointsListV2: back,
    goBackToSelectedForYouListV2: back,
    goBack: back,
  }),
  fields: [
    block('v2-image-label-group', {
      from: redemption.offerCard,
      set: { variation: 'card', imgVariation: 'large' },
    }),
    details(redemption.prices),
    quantity,
    details(redemption.total),
    way(text.Btn_Terms, open('lvq-pg-redeemoffer-terms'), { icon: 'c-document' }),
  ],
  submit: [
    text.Btn_Get,
    call(redemption.reviewVouchers, {
      reviewed: open('lvq-pg-redeemoffer-confirm'),
      insufficient: open('lvq-pg-redeemoffer-insufficient'),
      refused: open('lvq-pg-redeemoffer-refused'),
    }),
    { enabled: redemption.canRedeem },
  ],
});

/**
 * Needs just the offer and no review, since it opens from the details page.
 */
export const terms = sheet({
  titleFrom: redemption.getTNCHeaderV2,
  entry: onlyIf(redemption.hasOffer, start),
  blocks: [paragraph(redemption.terms)],
});

/**
 * Opens only after a review, whose result is what gets redeemed. The outcomes replace this sheet
 * instead of opening above it, so that a step back doesn't lead to a confirmation already used.
 */
export const confirm = confirmSheet({
  titleFrom: redemption.getPreConfirmPageHeader,
  entry: onlyIf(redemption.isReviewed, start),
  details: redemption.summary,
  note: text.Txt_NoWayBack,
  confirm: [
    text.Btn_Confirm,
    call(redemption.callOTP, {
      redeemed: replace('lvq-pg-redeemoffer-redeemed'),
      insufficient: replace('lvq-pg-redeemoffer-insufficient'),
      refused: replace('lvq-pg-redeemoffer-refused'),
      unknown: goOn,
    }),
  ],
});

/**
 * Entry depends on the finished order, not on the review, so the page can't claim a purchase that
 * is still under way. The summary is the one from the confirmation, now with a reference if the
 * reply has one.
 */
export const redeemed = resultPage({
  title: text.Hdr_Redeemed,
  entry: onlyIf(redemption.isRedeemed, start),
  message: text.Txt_Redeemed,
  details: redemption.summary,
  done: [
    text.Btn_Done,
    call(redemption.clickDoneInConfirmPage, {
      goRedemptionCataloguePage: start,
      goMyVoucherListPageFromV2: replace('lvq-pg-savedoffers-v2-vouchers'),
      goYourVoucherV2: openPocket,
      goMyVoucherListPage: openPocket,
    }),
  ],
  also: [text.Btn_Another, goOn],
});

/**
 * Closing returns to what lies beneath, where the customer can change the quantity.
 */
export const refused = errorSheet({
  title: errorText.Error_multiVouchersHeader_Text,
  message: errorText.Error_multiVouchersBody_Text,
  done: [errorText.Error_Footer_Text, close()],
});

/**
 * Leads on to the catalogue or the list instead of closing, where something cheaper can be chosen.
 */
export const insufficient = errorSheet({
  title: errorText.Error_multiVouchersInsufficientHead_Text,
  message: errorText.Error_multiVouchersInsufficientBody_Text,
  done: [errorText.Error_Footer_Text, goOn],
});
