/*
 * Declares the pages of the tax certification and wires them to the providers that hold the
 * answers. An unseen first page clears the form; purpose, address check and declaration follow,
 * then the residences, the acknowledgement, the review and the result. A provider's check enables
 * each step's submit button, and later pages check on entry that the answers before them are
 * there, with the start as the way out.
 */
import {
  block,
  button,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  formPage,
  heading,
  into,
  leave,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  resultPage,
  reviewPage,
  section,
  tagged,
  tell,
  toScreen,
  unavailablePage,
} from '#lumora/builders';
import { closes, pickFrom, tick } from './parts';
import { clickOn, serviceOf, viewOf } from './tags';
import { text } from './texts';

const tax = provider('TaxCertification');
/**
 * Needed for one check only: the acknowledgement opens once the customer has said that he has
 * named all his residences.
 */
const residences = provider('TaxResidences');
/**
 * Leads through begin, which clears the form, so a failed check on entry costs the customer what
 * he has filled in.
 */
const start = open('lvq-pg-crs-start');

/** Never shows, so that no way back leads here: only who begins finds the form empty. */
export const begin = page({
  entry: tell(tax.setclearcache, { then: open('lvq-pg-crs-purpose') }),
  blocks: [],
});

export const purpose = formPage({
  title: text.Txt_CRS_Heading,
  tag: serviceOf('purpose', 'start'),
  entry: call(tax.getCRSHeaderData, { shown: enter, error: open('lvq-pg-crs-unavailable') }),
  intro: text.Txt_CRS_Purpose,
  fields: [
    paragraph(tax.lastCertification),
    heading(text.Hdr_CRS_Purpose),
    block('v2-option-picker', {
      from: into('options', tax.purposes),
      on: { itemClicked: tell(tax.itemCRSSelected) },
    }),
  ],
  submit: [
    text.Txt_CRS_Continue_Btn,
    tagged(clickOn('purpose', 'CRS Form Filling:Confirm'), open('lvq-pg-crs-verify')),
    { enabled: tax.hasPurpose },
  ],
  cancel: [text.Txt_CRS_back_Btn, leave],
});

/**
 * Trying again goes to the purpose page itself, which loads its data anew on entry. The form has
 * been cleared by then, so begin isn't needed.
 */
export const unavailable = unavailablePage({
  title: text.Hdr_CRS_Unavailable,
  start: open('lvq-pg-crs-purpose'),
});

/**
 * Builds the same section for both addresses. The kind goes into the click tag, for instance
 * "Verify Details:Mailing Address:Update", so the two buttons can be told apart there.
 */
const address = (from: typeof tax.getCRSVerifyResAddressData, kind: 'Current Residential' | 'Mailing') =>
  section({}, [
    details(from),
    button(
      text.Txt_CRS_MAILINGADDRESS_buttonPpdate,
      tagged(clickOn('verify', `Verify Details:${kind} Address:Update`), open('lvq-pg-crs-update-address')),
      { look: 'link', when: tax.canUpdateAddress },
    ),
  ]);

/**
 * Entry loads data instead of testing a flag, and the provider may answer 'start' to send the
 * customer back to the beginning.
 */
export const verify = formPage({
  title: text.Hdr_CRS_Verify,
  tag: viewOf('verify'),
  entry: call(tax.getCRSVerifyAPIData, { shown: enter, start }),
  fields: [
    address(tax.getCRSVerifyResAddressData, 'Current Residential'),
    address(tax.getCRSVerifyMailAddressData, 'Mailing'),
    choice(text.Txt_CRS_PLACEOFBIRTH_countryofBirth, tax.countryOfBirth, pickFrom),
  ],
  submit: [text.Txt_CRS_Continue_Btn, open('lvq-pg-crs-declaration'), { enabled: tax.hasCountryOfBirth }],
});

/**
 * The answers live in the shared store, so they are still there when the customer returns from the
 * contact details screen.
 */
export const updateAddress = confirmSheet({
  title: text.Txt_CRS_Verify_Update_Address_Head,
  header: closes,
  tag: viewOf('updateAddress'),
  entry: onlyIf(tax.hasPurpose, start),
  intro: text.Txt_CRS_MAILINGADDRESS_updateAddress,
  confirm: [
    text.Btn_CRS_Update,
    tagged(clickOn('updateAddress', 'Update Address:Update'), close(1, toScreen('CONTACTDETAILS'))),
  ],
});

/**
 * The status list and the consent depend on isUsPerson. By the rule in form.ts a no completes this
 * step by itself, while a yes needs both a status and the consent.
 */
export const declaration = formPage({
  title: text.Hdr_CRS_Declaration,
  tag: viewOf('declaration'),
  entry: onlyIf(tax.hasCountryOfBirth, start),
  intro: text.Txt_CRS_TaxDeclaration_Question,
  fields: [
    chips(text.Txt_CRS_TaxDeclaration_Question, tax.getTaxDeclarationYesNoBtnData, tell(tax.answerUsPerson)),
    choice(
      text.Txt_CRS_TaxDeclaration_Residiental_status,
      tax.getTaxDeclarationResidentialStatusData,
      pickFrom,
      { when: tax.isUsPerson },
    ),
    tick(
      text.Txt_CRS_TaxDeclaration_Accept,
      tax.getTaxDeclarationRadioAcceptanceData,
      tax.agreeToReport,
      tax.isUsPerson,
    ),
  ],
  submit: [text.Txt_CRS_Continue_Btn, open('lvq-pg-crs-residences'), { enabled: tax.isDeclared }],
});

/**
 * Filling in any other answer later sets the acknowledgement back to false, so a customer who goes
 * back and changes something has to tick again before the review admits him.
 */
export const acknowledgement = formPage({
  title: text.Hdr_CRS_Declaration_Ack,
  tag: viewOf('acknowledgement'),
  entry: onlyIf(residences.hasNamedAll, start),
  fields: [
    paragraph(text.Txt_CRS_Declaration_Ack_Title1),
    paragraph(text.Txt_CRS_Declaration_Ack_Title2),
    paragraph(text.Txt_CRS_Declaration_Ack_Title3),
    paragraph(text.Txt_CRS_Declaration_Ack_Title4),
    tick(
      text.Txt_CRS_Declaration_Ack_Footer_title,
      tax.getDeclarationAckAcceptanceeData,
      tax.gettDeclarationAckFooterBtnStatus,
    ),
  ],
  submit: [text.Txt_CRS_RE_PROCEED, open('lvq-pg-crs-confirm'), { enabled: tax.hasAcknowledged }],
});

/**
 * The three outcomes differ in what becomes of the form: success is keyed true and opens the
 * result, a refusal opens the error sheet, and an unknown result goes to the start, where the form
 * is cleared.
 */
export const confirm = reviewPage({
  title: text.Txt_CRS_Self_Certification_Head,
  action: { icon: 'c-help', label: text.Lbl_CRS_Help, onTap: toScreen('HELP') },
  entry: onlyIf(tax.hasAcknowledged, start),
  details: tax.summary,
  note: text.Txt_CRS_Self_Certification_Title,
  confirm: [
    text.Txt_CRS_Self_Certification_BTN_Confirm,
    call(tax.getCRSDeclarationRes, {
      true: open('lvq-pg-crs-done'),
      refused: open('lvq-pg-crs-failed'),
      unknown: start,
    }),
  ],
});

/**
 * Asks isCertified and not for the form's answers, because the form is gone from the store once
 * the bank has it.
 */
export const done = resultPage({
  title: text.Txt_CRS_Self_Certification_Success_Head,
  tag: serviceOf('done', 'complete'),
  entry: onlyIf(tax.isCertified, start),
  message: text.Txt_CRS_Self_Certification_Success_Title1,
  note: text.Txt_CRS_Self_Certification_Success_Title2,
  done: [text.Btn_CRS_Done, leave],
});

/**
 * A refusal leads here and not to the start, so it doesn't run the clearing that would lose the
 * answers.
 */
export const failed = errorSheet({
  title: text.Txt_CRS_Self_Certification_FAIL_HEAD,
  message: text.Txt_CRS_Self_Certification_FAIL_Title,
});
