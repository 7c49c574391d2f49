/*
 * Lays out the order: its details, the cautions before it is done, and the form in which it is
 * changed. Each page enters through a check or a call of the order provider, and the names that
 * the call returns choose the next step. From the details the customer goes to the bond or to the
 * edit form, and from there to the calculator or the calendar.
 */
import {
  asSheet,
  back,
  block,
  button,
  calendarSheet,
  call,
  careful,
  chips,
  choice,
  close,
  details,
  enter,
  errorSheet,
  formPage,
  onlyIf,
  open,
  page,
  replace,
  richText,
  risky,
  section,
  stay,
  tagged,
  tell,
  toScreen,
  way,
} from '#lumora/builders';
import { advice, order, refused, start } from './steps';
import { cautionText, editText, orderText as text, refusalText } from './texts';

const row = 'v2-label-icon-group';
/**
 * For pages that make sense just while an edit is under way; at present that is the calendar.
 */
const isEditing = onlyIf(order.isEditing, start);

/**
 * Entering fetches the documents first, and a failure opens the sheet that says they are missing.
 * The footer turns on what has been read: with something left to read its button leads to the
 * bond's details, and once all is read the other one sends the order to review, which may open a
 * caution before going back.
 */
export const orderDetails = page({
  titleFrom: order.getBondOrderEditHeader,
  entry: call(order.getDrupalDocument, {
    getDrupalDocumentSuccess: enter,
    getDrupalDocumentFailed: open('lvq-pg-ebonds-nodocuments'),
    lost: start,
  }),
  blocks: [
    block(row, { from: order.getOrderEdit001, set: { titleVariation: 'strong' } }),
    section({}, [details(order.orderLines)]),
    section({}, [
      way(text.Btn_BondDetails, open('lvq-pg-ebonds-bonddetails'), { icon: 'c-document' }),
      way(text.Btn_eBondsDS_EditDetails, tagged(order.getOrderDetailsEditBtn, open('lvq-pg-ebonds-edit')), {
        icon: 'c-edit',
        when: order.canEdit,
      }),
      way(text.Btn_Undo, call(order.resetOrderLevel, { success: stay, refused, unknown: start }), {
        icon: 'c-refresh',
        when: order.isEdited,
      }),
    ]),
  ],
  footer: [
    button(text.Btn_eBondsDS_ViewDetails, open('lvq-pg-ebonds-bonddetails'), { when: order.hasToRead }),
    button(
      text.Btn_eBondsDS_Done,
      call(order.review, { warn: open('lvq-pg-ebonds-caution'), success: back }),
      {
        when: order.hasRead,
      },
    ),
  ],
});

export const noDocuments = errorSheet({
  title: refusalText.Err_eBondsDS_Doc_Hdr,
  blocks: [richText(order.missingDocuments)],
  done: [refusalText.Btn_eBondsDS_ErrDone, close()],
  also: [refusalText.Btn_ContactRelnMgr, toScreen('CHATTERMS'), { when: advice.isTalvaneSupported }],
});

/**
 * Asks again after each answer. While another caution is due it takes the place of this one, so
 * the sheets don't pile up; when none is left, the sheet closes and the order page goes back.
 */
const heed = call(order.checkWarningFlag, {
  warn: replace('lvq-pg-ebonds-caution'),
  success: close(1, back),
});

/** One after the other. */
export const caution = asSheet(
  page({
    titleFrom: order.cautionTitle,
    entry: onlyIf(order.isWarned, start),
    blocks: [richText(order.cautionText)],
    footer: [
      button(cautionText.Btn_eBondsDS_Agree, heed, { ...risky, when: order.asksToAgree }),
      button(cautionText.Btn_eBondsDS_Ack, heed, { ...risky, when: order.asksToAcknowledge }),
      button(cautionText.Btn_eBondsDS_Proceed, heed, { ...risky, when: order.asksToProceed }),
      button(cautionText.Btn_eBondsDS_Cancel, close(), careful),
    ],
  }),
);

/**
 * Amount and price aren't typed in the edit form. Both rows open the calculator, which starts from
 * the edit's figures and writes the accepted ones back.
 */
const tryOut = open('lvq-pg-eBondsAdCalculator-500');

/**
 * beginEdit has to come first, since the calculator turns back without an edit. Nothing is sent
 * until the submit button, which stays off while the order is unchanged.
 */
export const edit = formPage({
  title: text.Btn_eBondsDS_EditDetails,
  entry: call(order.beginEdit, { ready: enter, lost: start }),
  fields: [
    choice(text.Lbl_quantity, order.amountView, tryOut),
    choice(text.Lbl_customerPrice, order.priceView, tryOut),
    chips(
      editText.Lbl_WatchingType,
      order.watchingTypes,
      tagged(order.getEditOrder350OrderWatchingTypeItems, tell(order.chooseWatchingType)),
    ),
    choice(editText.Txt_eBondsEdit_Good_till, order.goodTillView, open('lvq-pg-ebonds-goodtill'), {
      when: order.waitsLonger,
    }),
  ],
  note: editText.Txt_EditNote,
  submit: [
    editText.Txt_eBondsEdit_Done,
    call(order.getOrderEditApply, { success: back, refused, unknown: start }),
    { enabled: order.isChanged },
  ],
});

/**
 * Picking a day stores it and closes the calendar at once, with no button to confirm it.
 */
export const goodTill = calendarSheet({
  title: editText.Txt_eBondsEdit_Good_till,
  entry: isEditing,
  days: order.getShowCalendar,
  onPick: tell(order.chooseGoodTill, { then: close() }),
});
