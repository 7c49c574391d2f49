import {
  accordion,
  back,
  button,
  call,
  careful,
  close,
  consent,
  details,
  errorSheet,
  formPage,
  heading,
  leave,
  onlyIf,
  open,
  page,
  resultPage,
  reviewPage,
  richText,
  risky,
  section,
  tagged,
  tell,
  toScreen,
  warningSheet,
  ways,
} from '#lumora/builders';
import { careText } from '../shared/care-text';
import { followOrder, toFundOrders } from '../shared/to-fund-orders';
import { amounts, askable, looked, preprocessed, review, start, trade } from './steps';
import { taps, views } from './tags';
import { concentrationText, misfitText, orderText, reviewText as text } from './texts';

const asked = { entry: onlyIf(review.hasInvestor, amounts) };
const untilHeLeaves = { destroy: review.forgetReading };

export const keyFacts = formPage({
  title: text.Hdr_Keyfact,
  tag: views.keyfacts,
  ...asked,
  intro: text.Txt_Keyfact,
  fields: [
    section({}, [ways(review.documentRows, tell(review.openDocument))]),
    consent(review.factsConsent, tell(review.acknowledge), untilHeLeaves),
  ],
  submit: [
    orderText.Btn_MFBuy_Keyfact_ConfirmButton,
    tagged(taps.keyfacts, open('lvq-pg-mf-buy-terms')),
    { enabled: review.hasRead },
  ],
});

export const terms = formPage({
  ...askable,
  title: orderText.Hdr_MFBuy_PreProcess_Terms_Header,
  ...asked,
  intro: orderText.Txt_MFBuy_Terms_By_Longtxt,
  fields: [
    section({}, [ways(review.getMFBuyTermsText, tell(review.openDocument))]),
    consent(review.termsConsent, tell(review.acknowledge), untilHeLeaves),
  ],
  submit: [
    orderText.Btn_MFBuy_Terms_ConfirmButton,
    tagged(review.TermsSitecatalyst, call(review.preprocess, preprocessed)),
    { enabled: review.hasRead },
  ],
});

/** Who may need special care thinks twice. */
export const care = warningSheet({
  titleFrom: review.careHeader,
  entry: onlyIf(review.needsCare, amounts),
  intro: review.careText,
  blocks: [ways(review.careRow, tell(review.openAssessment))],
  confirm: [careText.Btn_SC_Proceed, call(review.getConcentrationCheck, looked)],
  cancel: [careText.Btn_SC_Back, close()],
});

export const concentration = formPage({
  title: concentrationText.Txt_AgreeConcCheck_Title,
  entry: onlyIf(review.isPreprocessed, amounts),
  fields: [richText(review.getMMFTrade500), section({}, [details(review.generateConcentrationCheck)])],
  submit: [concentrationText.Btn_AgreeConcCheck_Proceed, open('lvq-pg-mf-buy-review'), risky],
  cancel: [concentrationText.Btn_AgreeConcCheck_LowerBuyAmt, back, careful],
});

const remedies = [
  ways(
    review.remedy,
    call(review.putRight, {
      profile: toScreen('RISKPROFILE', review.ownRelationship),
      knowledge: toScreen('PRODUCTKNOWLEDGE', { from: 'EMF2' }),
    }),
  ),
];

export const refused = errorSheet({
  title: review.getErrorPageHeader,
  tag: review.getErrorSitecatalystPage,
  blocks: remedies,
});

const unsuited = (title: string, message: string) =>
  errorSheet({
    title,
    message,
    blocks: remedies,
    also: [misfitText.Btn_BackToDashboard, toScreen('WEALTHDASHBOARD')],
  });

export const tooRisky = unsuited(misfitText.Txt_WarrCheck_Title, misfitText.Txt_WarrCheck_Text);
export const tooLong = unsuited(misfitText.Txt_TenureCheck_Title, misfitText.Txt_TenureCheck_Text);
export const otherCurrency = unsuited(
  misfitText.Txt_RefCurrencyCheck_Title,
  misfitText.Txt_RefCurrencyCheck_Text,
);

export const notPlaced = errorSheet({
  title: review.notPlacedHeader,
  tag: review.getErrorSitecatalystPage,
  blocks: remedies,
});

/** The bank looks at large orders for the money market before it takes them, and takes them from nobody here. */
export const toBeChecked = errorSheet({
  title: text.Hdr_Stt,
  message: text.Txt_Stt,
  also: [text.Btn_Stt, tell(review.keepOrder, { then: toScreen('HELP') })],
});

const buy = call(review.buy, {
  Successful: open('lvq-pg-mf-buy-confirm'),
  'Partially Successful': open('lvq-pg-mf-buy-confirm-part'),
  Unsuccessful: open('lvq-pg-mf-buy-confirm-none'),
  refused: open('lvq-pg-mf-buy-failed'),
  unknown: toFundOrders,
});

/** Who needs his money soon hears that his savings plan goes on for longer. */
export const horizon = warningSheet({
  title: text.Hdr_Horizon,
  entry: onlyIf(review.isPreprocessed, amounts),
  intro: text.Txt_Horizon,
  confirm: [text.Btn_GoOnAllTheSame, close(1, buy)],
});

const order = tagged(
  taps.buy,
  call(review.checkHorizon, {
    toBeChecked: open('lvq-pg-mf-buy-to-be-checked'),
    tooLong: open('lvq-pg-mf-buy-horizon'),
    now: buy,
    changed: call(review.preprocess, preprocessed),
  }),
);

export const recap = reviewPage({
  action: { ...askable.action, label: text.Hdr_ReviewConfirm_Header_FrequentlyAskedQuestions },
  title: text.Hdr_ReviewConfirm_Header,
  tag: views.review,
  entry: onlyIf(review.isPreprocessed, amounts),
  blocks: [
    section({}, [details(review.reviewLines)]),
    ways(review.getBuyReviewPromotionCard, tell(trade.openOfferTerms)),
    ways(review.getBuyReviewPromotionBtn, call(review.useOffer, preprocessed)),
    heading(text.Lbl_ReviewConfirm_Import_Document),
    section({}, [
      accordion({ from: review.getReviewDocLabel }, ({ head }) => [head('v2-label-icon-group', {})]),
      ways(review.getUaeBuyTermAndConditions, tell(review.openDocument)),
    ]),
    button(text.Lbl_ReviewConfirm_Buy_Btn, order, { enabled: review.canConfirm, when: review.ordersBelow }),
  ],
  note: review.getReviewDisclosure,
  confirm: [
    text.Lbl_ReviewConfirm_Buy_Btn,
    order,
    { enabled: review.canConfirm, when: review.ordersInSight },
  ],
});

/** Below their heading. */
export const documents = page({
  entry: onlyIf(review.isPreprocessed, amounts),
  blocks: [
    ways(review.documentRows, tagged(review.termsAndConditionSitecatalystWESL, tell(review.openDocument))),
  ],
});

const yourOrder = text.Lbl_ReviewConfirm_Trans_Header;

const ordered = {
  tag: views.placed,
  details: review.orderedLines,
  blocks: [
    heading(yourOrder, { when: review.keepsSummary }),
    details(review.reviewLines, { when: review.keepsSummary }),
    section({}, [
      accordion(
        {
          from: review.getConfrimSummary,
          when: review.foldsSummary,
          onExpand: tell(review.toggleSummary),
          onCollapse: tell(review.toggleSummary),
        },
        ({ head }) => [head('v2-label-icon-group', {})],
      ),
    ]),
    followOrder,
    ways(review.getTradEntry, tell(review.trackFund)),
  ],
  done: [text.Btn_Done, call(review.finish, { success: leave })],
} as const;

export const placed = resultPage({
  ...ordered,
  title: text.Hdr_Placed,
  entry: onlyIf(review.isPlaced, start),
  message: text.Txt_Placed,
});

export const partlyPlaced = resultPage({
  ...ordered,
  kind: 'failure',
  title: text.Hdr_PartlyPlaced,
  entry: onlyIf(review.isPlaced, start),
  message: text.Txt_PartlyPlaced,
});

/** The bank has said yes to the order, and taken neither half. */
export const nothingPlaced = resultPage({
  kind: 'failure',
  title: text.Hdr_NotPlaced,
  entry: onlyIf(review.isPlaced, start),
  message: text.Txt_NothingPlaced,
  details: review.orderedLines,
  done: [text.Btn_Done, call(review.finish, { success: leave })],
});

/** Below the result. */
export const summary = page({
  entry: onlyIf(review.isPlaced, start),
  blocks: [heading(yourOrder), details(review.reviewLines)],
});
