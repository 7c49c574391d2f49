/*
 * Lays out the letters flow and wires its screens to the Letters provider. The customer picks a
 * kind of letter, ticks a card, checks the details and names an addressee, and then gets the
 * issued letter. The provider's methods answer with outcome names, which the map beside each call
 * turns into the next screen. The later screens need what earlier steps have stored, so their
 * entry guards lead to start when it isn't there.
 */
import {
  button,
  call,
  close,
  consent,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  pickerSheet,
  provider,
  replace,
  resultPage,
  section,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import { notApplicableView } from './tags';
import { detailsText, errorText, listText } from './texts';

const letters = provider('Letters');
const start = open('lvq-pg-letters-list');
/**
 * One sheet serves a card list that fails, details that fail or are refused, and a letter that is
 * refused. Its words depend only on the kind of letter.
 */
const failure = open('lvq-pg-letters-failed');

export const list = menuPage({
  title: listText.Hdr_Letters,
  entry: enter,
  intro: listText.Txt_Letters,
  rows: [
    section({}, [
      ways(
        letters.letterTypes,
        tagged(
          letters.clickTypeSiteCatalyst,
          call(letters.chooseType, {
            cards: open('lvq-pg-letters-cards'),
            noCard: open('lvq-pg-letters-no-card'),
            error: failure,
          }),
        ),
      ),
    ]),
  ],
});

/**
 * Picking an option only ticks it; the footer button moves on, and is disabled until a card is
 * ticked.
 */
export const cards = pickerSheet({
  title: listText.Hdr_Cards,
  tag: letters.getCardListSiteCatalyst,
  entry: onlyIf(letters.hasCards, start),
  options: letters.cardOptions,
  onPick: tell(letters.tickCard),
  blocks: [
    note(`${listText['Txt_T&C']}${listText['Lbl_T&C']}.`),
    button(listText['Lbl_T&C'], tell(letters.openTerms), { look: 'link' }),
  ],
  footer: [
    listText.Lbl_proceedBtn,
    tagged(
      letters.clickProceedSiteCatalyst,
      call(letters.proceed, {
        success: open('lvq-pg-letters-details'),
        unavailable: open('lvq-pg-letters-not-applicable'),
        refused: failure,
        error: failure,
      }),
    ),
    { enabled: letters.hasCard },
  ],
  cancel: [listText.Lbl_cancelBtn, tagged(letters.clickCancelSiteCatalyst, close())],
});

/**
 * The button needs both the consent and a fitting addressee. The issued letter replaces this page
 * where the other outcomes open one, so that the form already sent doesn't stay behind the result.
 * An unknown outcome leads to start, not to the failure sheet, because the letter may have been
 * issued.
 */
export const letterDetails = formPage({
  title: detailsText.Hdr_Details,
  tag: letters.getCardDetailsSiteCatalyst,
  entry: onlyIf(letters.hasDetail, start),
  fields: [
    heading(letters.getLetterValidationDetailsHeaderText),
    details(letters.letterDetails),
    field(detailsText.Lbl_Addressee, letters.addresseeField, tell(letters.enterAddressee)),
    consent(letters.getLetterDetailsRadioTxt, tell(letters.agree)),
  ],
  submit: [
    listText.Lbl_proceedBtn,
    tagged(
      letters.toDownloadPdfSiteCatalyst,
      call(letters.issue, {
        issued: replace('lvq-pg-letters-issued'),
        refused: failure,
        unknown: start,
      }),
    ),
    { enabled: letters.lettersProceedBtnValidation },
  ],
});

export const issued = resultPage({
  title: detailsText.Hdr_Issued,
  entry: onlyIf(letters.isIssued, start),
  message: letters.whereItIs,
  details: letters.issuedDetails,
  done: [detailsText.Btn_Done, leave],
  also: [detailsText.Btn_Open, tell(letters.showLetter), { when: letters.hasPaper }],
});

/**
 * Shared by the three error sheets. Without "as const" the pair would widen to an array, and the
 * compiler would no longer know that the label comes first and the action second.
 */
const done = [errorText.Btn_Error_DoneBtn, close()] as const;

export const noCard = errorSheet({
  title: errorText.Hdr_NoCard,
  tag: letters.getCardListErrSiteCatalyst,
  message: letters.getLettersCardListErrorBodyText,
  done,
});

/**
 * Reached only by the outcome "unavailable", which the provider gives for clearance letters alone,
 * so the tag needs no type.
 */
export const notApplicable = errorSheet({
  title: errorText.Hdr_NotApplicable,
  tag: notApplicableView,
  message: letters.getLetterDetailsErrorBodyText,
  done,
});

export const failed = errorSheet({
  title: errorText.Hdr_SomethingWrong,
  tag: letters.lettersCommonErrSiteCatalyst,
  message: letters.getSomethingWentWrongBodyText,
  done,
});
