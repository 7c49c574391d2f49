/*
 * Lays out the pages and sheets between the amounts and the review of a fund order. Key facts lead
 * to the terms, and only the terms hand the order to `check.preprocess`, whose outcome
 * `preprocessed` turns into the next step. Care and concentration may come in between, and the
 * error sheets at the end share one block of remedies. What changes here is read through `check`,
 * so the pages hold no state.
 */
import {
  back,
  call,
  careful,
  close,
  consent,
  details,
  errorSheet,
  formPage,
  onlyIf,
  open,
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
import { amounts, askable, check, looked, preprocessed } from './steps';
import { taps, views } from './tags';
import { concentrationText, misfitText, orderText, reviewText as text } from './texts';

const asked = { entry: onlyIf(check.hasInvestor, amounts) };
/**
 * Both reading pages use the same `acknowledge` and `hasRead`, so an agreement left over from the
 * key facts would already enable the button under the terms.
 */
const untilHeLeaves = { destroy: check.forgetReading };

export const keyFacts = formPage({
  title: text.Hdr_Keyfact,
  tag: views.keyfacts,
  ...asked,
  intro: text.Txt_Keyfact,
  fields: [
    section({}, [ways(check.documentRows, tell(check.openDocument))]),
    consent(check.factsConsent, tell(check.acknowledge), untilHeLeaves),
  ],
  submit: [
    orderText.Btn_MFBuy_Keyfact_ConfirmButton,
    tagged(taps.keyfacts, open('lvq-pg-mf-buy-terms')),
    { enabled: check.hasRead },
  ],
});

/**
 * `askable` is spread first, so that the keys written below it win wherever both name the same
 * one.
 */
export const terms = formPage({
  ...askable,
  title: orderText.Hdr_MFBuy_PreProcess_Terms_Header,
  ...asked,
  intro: orderText.Txt_MFBuy_Terms_By_Longtxt,
  fields: [
    section({}, [ways(check.getMFBuyTermsText, tell(check.openDocument))]),
    consent(check.termsConsent, tell(check.acknowledge), untilHeLeaves),
  ],
  submit: [
    orderText.Btn_MFBuy_Terms_ConfirmButton,
    tagged(check.TermsSitecatalyst, call(check.preprocess, preprocessed)),
    { enabled: check.hasRead },
  ],
});

/** Who may need special care thinks twice. */
export const care = warningSheet({
  titleFrom: check.careHeader,
  entry: onlyIf(check.needsCare, amounts),
  intro: check.careText,
  blocks: [ways(check.careRow, tell(check.openAssessment))],
  confirm: [careText.Btn_SC_Proceed, call(check.getConcentrationCheck, looked)],
  cancel: [careText.Btn_SC_Back, close()],
});

/**
 * The rows need the bank's answer, so whoever arrives without it is led to the amounts instead.
 */
export const concentration = formPage({
  title: concentrationText.Txt_AgreeConcCheck_Title,
  entry: onlyIf(check.isPreprocessed, amounts),
  fields: [richText(check.getMMFTrade500), section({}, [details(check.generateConcentrationCheck)])],
  submit: [concentrationText.Btn_AgreeConcCheck_Proceed, open('lvq-pg-mf-buy-review'), risky],
  cancel: [concentrationText.Btn_AgreeConcCheck_LowerBuyAmt, back, careful],
});

/**
 * The tapped hindrance goes to `putRight`, whose outcome picks the screen. Without a hindrance
 * `check.remedy` gives no rows.
 */
const remedies = [
  ways(
    check.remedy,
    call(check.putRight, {
      profile: toScreen('RISKPROFILE', check.ownRelationship),
      knowledge: toScreen('PRODUCTKNOWLEDGE', { from: 'EMF2' }),
    }),
  ),
];

export const refused = errorSheet({
  title: check.getErrorPageHeader,
  tag: check.getErrorSitecatalystPage,
  blocks: remedies,
});

/**
 * Title and message are fixed for each misfit, because a misfit leaves no refusal from which a
 * header could be taken.
 */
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

/**
 * Differs from `refused` in the title alone: `notPlacedHeader` falls back to another text where
 * the market has no header of its own.
 */
export const notPlaced = errorSheet({
  title: check.notPlacedHeader,
  tag: check.getErrorSitecatalystPage,
  blocks: remedies,
});
