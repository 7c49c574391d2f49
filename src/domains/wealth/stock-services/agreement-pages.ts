/*
 * Declares the pages on which a customer accepts the terms of the markets and says which products
 * he knows. The agreements page opens only when something is due; otherwise he goes on to the
 * start. Each agreement opens on a page of its own, is acknowledged there and then counts as given
 * in the list, and one call confirms them together. Success, refusal and an unknown outcome each
 * lead somewhere else. The knowledge page saves its answers and then has the order preprocessed.
 */
import {
  back,
  block,
  button,
  call,
  chips,
  close,
  consent,
  enter,
  errorSheet,
  formPage,
  heading,
  into,
  onlyIf,
  open,
  paragraph,
  replace,
  resultPage,
  sheet,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { agreementsText, knowledgeText } from '../stock-trade/public';
import { agreeing, confirming, knowing, preprocessed, start } from './steps';
import { tradeText as text } from './texts';

/**
 * One condition shared by the questions about use, tax residence and signature, so that they
 * appear and disappear together. The follow-up paragraphs have conditions of their own.
 */
const investor = { when: agreeing.asksInvestor };

/** He reads one after the other, and confirms them together. */
export const agreements = formPage({
  title: agreementsText.Hdr_Page,
  entry: call(agreeing.checkTradeConsentStatus, {
    due: enter,
    given: start,
    error: open('lvq-pg-tradenow-unavailable'),
  }),
  intro: agreementsText.Txt_Why,
  fields: [
    block('v2-option-picker', {
      from: into('options', agreeing.agreements),
      on: { itemClicked: tell(agreeing.openAgreement, { then: open('lvq-pg-tradenow-agreement') }) },
    }),
    heading(agreementsText.Lbl_Private, investor),
    chips(agreementsText.Lbl_Private, agreeing.uses, tell(agreeing.chooseUse), investor),
    paragraph(agreementsText.Txt_NotForProfessionals, { when: agreeing.isProfessional }),
    heading(text.Txt_USTaxResident_Title, investor),
    paragraph(text.Txt_USTaxResident_Text, investor),
    chips(
      text.Txt_USTaxResident_Title,
      agreeing.getTaxResidentSelection,
      tell(agreeing.chooseTaxResidence),
      investor,
    ),
    paragraph(text.Txt_USTaxResVal_Text, { when: agreeing.isTaxedInUS }),
    consent(agreeing.signature, tell(agreeing.sign), investor),
    way(text.Lbl_TradeNow_IFP_Disclaimer_Header, open('LVQ_STOCKSERVICES_IFP_DISCLAIMER'), {
      icon: 'c-information',
    }),
  ],
  submit: [
    agreementsText.Btn_Agree,
    call(agreeing.confirm, {
      agreed: replace('lvq-pg-tradenow-agreed'),
      refused: open('lvq-pg-tradenow-not-agreed'),
      unknown: start,
    }),
    { enabled: agreeing.canConfirm },
  ],
});

/**
 * Only informs: closing it changes nothing in the state, and the agreements can be confirmed
 * without having opened it.
 */
export const disclaimer = sheet({
  title: text.Lbl_TradeNow_IFP_Disclaimer_Header,
  blocks: [
    paragraph(text.Lbl_TradeNow_IFP_Disclaimer_Info_01),
    paragraph(text.Lbl_TradeNow_IFP_Disclaimer_Info_02),
    paragraph(text.Lbl_TradeNow_IFP_Disclaimer_Noted),
  ],
  footer: [button(text.Lbl_TradeNow_IFP_Disclaimer_Done, close())],
});

/**
 * Needs an opened agreement, because title and paragraphs are read from it; the guard sends a
 * direct visit back to the list. Choosing Yes isn't enough to count as given: the button has to be
 * tapped, which records it and goes back.
 */
export const agreement = formPage({
  titleFrom: agreeing.getWESLDetailLabel,
  entry: onlyIf(agreeing.isReading, open('LVQ_STOCKSERVICES_IFP')),
  fields: [
    block('v2-label-icon-group', { from: agreeing.paragraphs, set: { textValueVariation: 'base' } }),
    heading(text.Lbl_AgreementOpts),
    chips(
      text.Lbl_AgreementOpts,
      agreeing.agreementOpts,
      tagged(agreeing.agreementOptTag, tell(agreeing.chooseAgreementOpt)),
    ),
  ],
  submit: [
    text.Lbl_TradeNow_IFP_Signature_Detail_Btn,
    tagged(agreeing.acknowledgeTag, tell(agreeing.acknowledge, { then: back })),
    { enabled: agreeing.canAcknowledge },
  ],
});

/**
 * The reason isn't set here. It comes with the refused outcome, as the `reason` argument made by
 * the provider.
 */
export const notAgreed = errorSheet({ title: text.Hdr_NotAgreed });

/** His order comes next, whichever way he goes. */
export const agreed = resultPage({
  title: text.Txt_ConsentSuccess_Title,
  standsIn: true,
  entry: onlyIf(agreeing.hasAgreed, start),
  message: agreeing.getTradeUpdateConsentContent,
  done: [text.Btn_ConsentSuccess_Done, start],
});

/**
 * The question about the source appears only once he knows some product. Saving leads straight
 * into preprocessing the order, whose outcomes are handled by the shared `preprocessed` map, so
 * this page needn't know what comes next. After an unknown outcome he begins again at the start.
 */
export const knowledge = formPage({
  title: knowledgeText.Hdr_Page,
  standsIn: true,
  entry: onlyIf(knowing.begin, start),
  intro: knowledgeText.Txt_Why,
  fields: [
    heading(knowledgeText.Lbl_Products),
    block('v2-option-picker', {
      from: into('options', knowing.getPageInfo),
      on: { itemClicked: tell(knowing.turn) },
    }),
    heading(knowledgeText.Lbl_Source, { when: knowing.knowsSome }),
    block('v2-option-picker', {
      from: into('options', knowing.getPageInfoSelection),
      when: knowing.knowsSome,
      on: { itemClicked: tell(knowing.choose) },
    }),
  ],
  submit: [
    knowledgeText.Btn_Submit,
    call(knowing.submit, {
      saved: call(confirming.preprocess, preprocessed),
      refused: open('lvq-pg-tradenow-refused'),
      unknown: start,
    }),
    { enabled: knowing.canSubmit },
  ],
});
