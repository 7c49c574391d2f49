import {
  block,
  call,
  chips,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  leave,
  onlyIf,
  open,
  pickerSheet,
  provider,
  resultPage,
  reviewPage,
  section,
  stay,
  tagged,
  tell,
  toLegacy,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { text } from './texts';

const securities = provider('SecuritiesAccountOpening');
const start = open('lvq_acq_hk_page2');

export const markets = formPage({
  title: text.Hdr_Markets,
  tag: securities.getAccountOpeningInfo,
  entry: call(securities.begin, {
    asked: enter,
    present: open('lvq-pg-secacc-present'),
    none: open('lvq-pg-secacc-none'),
    error: open('lvq-pg-secacc-unavailable'),
  }),
  intro: text.Txt_Markets,
  fields: [
    heading(text.Lbl_Markets),
    block('v2-option-picker', {
      from: into('options', securities.marketOptions),
      on: { itemClicked: tell(securities.toggleMarket) },
    }),
    heading(text.Txt_Staff),
    chips(
      text.Txt_Staff,
      securities.staffChoices,
      call(securities.toggleButton2, {
        yesConfirmation: open('lvq-pg-secacc-employed'),
        noConfirmation: stay,
      }),
    ),
    field(text.Lbl_Employer, securities.employerField, tell(securities.enterEmployer), {
      when: securities.isStaff,
      maxLength: 60,
    }),
  ],
  submit: [
    text.Btn_Next,
    tagged(securities.getAccOpeningNext, open('lvq_acq_hk_page3')),
    { enabled: securities.hasMarkets },
  ],
});

export const employed = confirmSheet({
  title: text.Hdr_Employed,
  entry: onlyIf(securities.isStaff, start),
  intro: text.Txt_Employed,
  confirm: [text.Btn_Employed, close()],
  cancel: [text.Btn_TakeBack, tell(securities.takeBack, { then: close() })],
});

export const investor = formPage({
  title: text.Hdr_Investor,
  tag: securities.getMoreInfo,
  entry: onlyIf(securities.hasMarkets, start),
  intro: text.Txt_Investor,
  fields: [
    block('v2-input', {
      from: securities.investorQuestions,
      on: {
        labelClicked: call(
          securities.ask,
          { one: open('lvq-pg-secacc-option'), several: open('lvq-pg-secacc-options') },
          { kv: true },
        ),
      },
    }),
  ],
  submit: [
    text.Btn_Next,
    tagged(securities.getUserInfoNext, open('lvq-pg-secacc-review')),
    { enabled: securities.validatePage3 },
  ],
});

const asked = { titleFrom: securities.question, entry: onlyIf(securities.isAsking, start) };

export const one = pickerSheet({
  ...asked,
  options: securities.options,
  onPick: tell(securities.setSelectedOption, { then: close() }),
});

export const several = pickerSheet({
  ...asked,
  options: securities.options,
  onPick: tell(securities.setIconOrButtonMutlipleSelectedOption),
  footer: [text.Btn_Done, close()],
});

export const review = reviewPage({
  title: text.Hdr_Review,
  entry: onlyIf(securities.validatePage3, start),
  details: securities.summary,
  blocks: [
    section({}, [
      ways(securities.payerRows, tell(securities.choosePayerFor, { then: open('lvq-pg-secacc-payers') })),
    ]),
  ],
  note: text.Txt_Risk,
  confirm: [
    text.Btn_Submit,
    call(securities.submit, {
      STP: open('lvq-pg-secacc-opened'),
      NOT_STP: open('lvq-pg-secacc-looked-at'),
      refused: open('lvq-pg-secacc-refused'),
      unknown: start,
    }),
    { enabled: securities.canSubmit },
  ],
});

export const payers = pickerSheet({
  title: text.Hdr_Payer,
  entry: onlyIf(securities.isChoosingPayer, start),
  options: securities.payers,
  onPick: tell(securities.choosePayer, { then: close() }),
});

export const opened = resultPage({
  title: text.Hdr_Opened,
  tag: securities.getAccConfirmation,
  entry: onlyIf(securities.isBooked, start),
  message: text.Txt_Opened,
  blocks: [heading(text.Hdr_Payers), details(securities.openedFor)],
  done: [text.Btn_Done, leave],
  also: [text.Btn_Trade, toLegacy('EBRK_TradeNow')],
});

export const lookedAt = resultPage({
  kind: 'pending',
  title: text.Hdr_LookedAt,
  tag: securities.getAccConfirmation,
  entry: onlyIf(securities.isLookedAt, start),
  message: text.Txt_LookedAt,
  done: [text.Btn_Done, leave],
});

export const refused = errorSheet({ title: text.Hdr_Refused, message: text.Txt_Refused });

/** Also where whoever does not know what has become of his application learns it. */
export const present = unavailablePage({
  title: text.Hdr_Present,
  message: text.Txt_Opened,
  also: [text.Btn_Trade, toLegacy('EBRK_TradeNow')],
});

export const none = unavailablePage({ title: text.Hdr_None, message: securities.whyNot });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
