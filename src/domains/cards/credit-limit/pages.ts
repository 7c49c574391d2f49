/*
 * Declares the screens of the limit increase as data: what each shows, when it may be entered and
 * where each outcome leads. The `Pcli` provider holds the state and does the work, and a call's
 * answer is a key that is looked up in the map beside it. The customer goes from the choice of a
 * card to the limit, then to work and income, the review and one of the results, with documents in
 * between where they are asked for. A decision can cut this short, since `decisions` is part of
 * the map of each call that moves the application on.
 */
import {
  block,
  button,
  call,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  into,
  leave,
  menuPage,
  milestone,
  onlyIf,
  open,
  pageView,
  pickerSheet,
  provider,
  replace,
  resultPage,
  section,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { flow, name } from './page-tags';
import { documentTypeText, limitText, text, workText } from './page-texts';

/**
 * The pages only name members of this provider, so a member that is renamed there has to be
 * renamed here too.
 */
const pcli = provider('Pcli');
const row = 'v2-label-icon-group';
/**
 * Starting over goes through `again` first and opens the first page on its answer `start`. It also
 * serves as the way out for pages whose entry condition fails.
 */
const start = call(pcli.again, { start: open('pcli-100') });
/**
 * Shared by the result pages, which all end by leaving the flow.
 */
const done = [text.Btn_Done, leave] as const;

/** Where the bank's word on an application leads. */
const decisions = {
  PCLI300: open('pcli-300'),
  PCLI700: open('pcli-700'),
  PCLI800: open('pcli-800'),
  PCLI900: open('pcli-900'),
};
/**
 * Taking up an application can lead into the middle of the form or straight to a decision, so the
 * two form pages join the decisions here. The later calls list their own keys, because they can't
 * lead back to the limit page.
 */
const onwards = {
  ...decisions,
  PCLI110: open('pcli-110'),
  PCLI200: open('pcli-200'),
  error: open('pcli-unavailable'),
};

/**
 * `several` stays on this page so that the customer can choose, and `none` has a page of its own.
 * With any other answer of `begin` the list is passed over. Choosing a row uses the same
 * `onwards`, so both ways in end alike.
 */
export const accounts = menuPage({
  title: limitText.Hdr_CLIBkManageCreditLimitHdr,
  tag: pageView(`${name}|Cards`, flow),
  entry: call(pcli.begin, { ...onwards, several: enter, none: open('pcli-none') }),
  intro: pcli.accountsText,
  rows: [section({}, [ways(pcli.accountRows, call(pcli.choose, onwards))])],
});

export const none = resultPage({ kind: 'nothing', title: text.Hdr_None, message: text.Txt_None, done });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * The answer may be a decision at once, or `PCLI200`, which asks for work and income first.
 * `unknown` starts over instead of leaving the customer on a form with no application behind it.
 */
export const limit = formPage({
  title: limitText.Hdr_CLIBkManageCreditLimitHdr,
  tag: pcli.siteCatalystLumoraPCLI100Landing,
  entry: onlyIf(pcli.hasForm, start),
  fields: [
    section({}, [details(pcli.present)]),
    field(text.Lbl_New, pcli.limitField, tell(pcli.enterLimit), { kind: 'amount' }),
  ],
  note: text.Txt_MayStayEmpty,
  submit: [
    text.Btn_Next,
    call(pcli.submitApplication110, {
      ...decisions,
      PCLI200: open('pcli-200'),
      refused: open('pcli-refused'),
      unknown: start,
    }),
    { enabled: pcli.hasLimit },
  ],
});

/**
 * Both choices open the same sheet, `pcli-205`. The provider is therefore told first which list is
 * wanted, and the sheet opens only then. Nothing is sent from this page: its button leads to the
 * review.
 */
export const work = formPage({
  title: workText.Hdr_PCLI200_MainHdr,
  tag: pageView(`${name}|Employment`, flow),
  entry: onlyIf(pcli.hasForm, start),
  fields: [
    field(text.Lbl_Employer, pcli.employerField, tell(pcli.enterEmployer), { maxLength: 60 }),
    choice(text.Lbl_NOB, pcli.natureOfBusiness, tell(pcli.openBusinesses, { then: open('pcli-205') })),
    choice(text.Lbl_OCC, pcli.occupation, tell(pcli.openOccupations, { then: open('pcli-205') })),
    field(text.Lbl_Income, pcli.incomeField, tell(pcli.enterIncome), { kind: 'amount' }),
    block('v2-input', {
      from: pcli.debtFields,
      on: { valueChanged: tell(pcli.enterDebt, { kv: true }) },
    }),
    button(text.Btn_AnotherDebt, tell(pcli.addDebt), { look: 'link', when: pcli.hasTypedDebts }),
  ],
  submit: [text.Btn_Review, open('pcli-650'), { enabled: pcli.isFilledIn }],
});

/**
 * Serves businesses and occupations alike, so the title and the options come from the provider and
 * not from fixed texts. The pick is told before the sheet closes.
 */
export const list = pickerSheet({
  titleFrom: pcli.getPCLI205Hdr,
  entry: onlyIf(pcli.hasForm, start),
  search: {},
  options: pcli.listOptions,
  onPick: tell(pcli.pick, { then: close() }),
});

/**
 * Entry asks for the same `isFilledIn` that enables the button on the work page, so a half-filled
 * form can't be sent from here. A refusal replaces this sheet, where the limit page opens the
 * refusal on top of itself.
 */
export const review = confirmSheet({
  title: text.Hdr_Review,
  tag: pageView(`${name}|Review`, flow),
  entry: onlyIf(pcli.isFilledIn, start),
  details: pcli.summary,
  confirm: [
    text.Btn_Send,
    call(pcli.submitApplication, {
      ...decisions,
      refused: replace('pcli-refused'),
      unknown: start,
    }),
  ],
});

export const refused = errorSheet({ title: text.Hdr_Refused, message: text.Txt_Refused });

/**
 * From here on the guard is `isSent`, no longer `hasForm`: the application is with the bank. That
 * is why going back leaves the flow instead of returning to the form. The first block lists the
 * chosen documents, each with a button that removes it, and the second shows the error. Whoever
 * puts the upload off goes to `pcli-800`.
 */
export const documents = formPage({
  title: text.Hdr_Documents,
  tag: pageView(`${name}|Upload Documents`, flow),
  entry: onlyIf(pcli.isSent, start),
  onBack: leave,
  intro: text.Txt_Documents,
  fields: [
    block(row, {
      from: pcli.documentRows,
      set: { variation: 'divider', imageIcon: 'c-document', imageColor: 'tap' },
      on: { buttonClicked: tell(pcli.removeDocument) },
    }),
    block(row, {
      from: into('textValue', pcli.documentError),
      set: { textValueVariation: 'small-negative', a11yUIUXAria: { textValue: { role: 'alert' } } },
    }),
    button(text.Btn_Add, open('pcli-305'), { look: 'secondary' }),
  ],
  submit: [
    text.Btn_Upload,
    call(pcli.uploadDocuments, { ...decisions, unknown: start }),
    { enabled: pcli.hasDocuments },
  ],
  cancel: [text.Btn_Later, open('pcli-800')],
});

/**
 * Picking a type closes the sheet and then has the provider add a document of that type.
 */
export const documentType = pickerSheet({
  title: documentTypeText.Hdr_CLIBkPermanentCreditLimitIncreaseSelectDocHdr,
  entry: onlyIf(pcli.isSent, start),
  options: pcli.documentTypes,
  onPick: close(1, tell(pcli.addDocument)),
});

/**
 * Counted as `complete`, the counterpart of the `start` in `landing`. The other results are plain
 * page views.
 */
export const approved = resultPage({
  title: text.Hdr_Approved,
  tag: milestone(`${name}|Confirmation`, ['service', 'complete', flow.flow_name], flow),
  entry: onlyIf(pcli.isSent, start),
  message: text.Txt_Approved,
  details: pcli.resultLines,
  done,
});

export const received = resultPage({
  kind: 'pending',
  title: text.Hdr_Received,
  tag: pageView(`${name}|Received`, flow),
  entry: onlyIf(pcli.isSent, start),
  message: pcli.receivedMessage,
  details: pcli.resultLines,
  done,
});

/**
 * The only result that also offers a new start, which runs through `again` like every other
 * restart.
 */
export const rejected = resultPage({
  kind: 'failure',
  title: pcli.turnedDownTitle,
  tag: pageView(`${name}|Rejection`, flow),
  entry: onlyIf(pcli.isSent, start),
  message: text.Txt_Rejected,
  details: pcli.resultLines,
  done,
  also: [text.Btn_Again, start],
});
