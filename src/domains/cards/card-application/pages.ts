/*
 * Describes the screens of an application as data: each page names its entry check, its rows and
 * what follows a tap, and leaves the decisions to the provider behind xsell. A call runs a
 * provider method, and the outcome it returns picks the next step, so the outcome keys here have
 * to match what the methods return. What the customer has chosen stays on the provider's road and
 * isn't passed from page to page. Many of the later pages therefore check first that the road
 * holds what they show, and otherwise lead back to a starting page.
 */
import {
  asSheet,
  block,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  consent,
  details,
  emptyList,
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
  reviewPage,
  section,
  tagged,
  tell,
  toLegacy,
  way,
  ways,
} from '#lumora/builders';
import type { Caption } from '#lumora/builders/provider';
import { loansPage, manualTapped, myInfoTapped } from './tags';
import { catalogueText, loansText, nthCardText, text, uploadText } from './texts';

/**
 * Names the provider as domain.ts registers it, so its class isn't imported here.
 */
const xsell = provider('XsellAcquisition');
const row = 'v2-label-icon-group';
const catalogueStart = open('lvq-pg-xsell-catalogue');
const lineStart = open('lvq-pg-xsell-line');
/**
 * The way back for the entry checks. The provider's again returns the target of the current road:
 * after a reload with CreditLine kept in the tab's storage, it leads to the credit line, and
 * otherwise to the catalogue.
 */
const start = call(xsell.again, { Cards: catalogueStart, CreditLine: lineStart });
const done = [text.Btn_Done, leave] as const;
/**
 * Shown only to a customer with at least one live account, since the money has to go to one of his
 * own.
 */
const draw = [text.Btn_Draw, toLegacy('ORLAVINE'), { when: xsell.canDraw }] as const;
const refused = open('lvq-pg-xsell-refused');

/** Where an application goes on. */
const onwards = {
  review: open('lvq-pg-xsell-review'),
  questions: open('lvq-pg-xsell-questions'),
  sgchoices: open('lvq-pg-xsell-method'),
  refused,
};
/**
 * Beyond the shared onwards, this has outcomes that only a new application can meet, such as
 * noCard or held. The terms page and a fresh start from the pending sheet use it, too.
 */
const apply = call(xsell.applicationAdd, {
  ...onwards,
  choices: open('lvq-pg-xsell-choices'),
  waiting: open('lvq-pg-xsell-waiting'),
  noCard: open('lvq-pg-xsell-none'),
  noLine: open('lvq-pg-xsell-line-none'),
  held: open('lvq-pg-xsell-line-held'),
});

/**
 * The provider puts the pending application on the road before it answers, so the sheets' check
 * for it holds. One that is sent gives waiting; else it is choices where he could begin another,
 * and last where he couldn't, as with a begun credit line when he already holds one.
 */
const openPending = call(xsell.openPending, {
  choices: open('lvq-pg-xsell-choices'),
  last: open('lvq-pg-xsell-last'),
  waiting: open('lvq-pg-xsell-waiting'),
});

// What there is

export const catalogue = menuPage({
  title: catalogueText.headerTitle,
  entry: call(xsell.openCatalogue, {
    shown: enter,
    product: open('lvq-pg-xsell-card'),
    none: open('lvq-pg-xsell-none'),
    begun: open('lvq-pg-xsell-begun'),
  }),
  rows: [
    section({}, [ways(xsell.pendingCards, openPending)]),
    section({}, [
      block(row, {
        from: xsell.cardRows,
        set: { variation: 'divider', actionIconVariation: 'next', imgVariation: 'card' },
        map: { descValue: 'note' },
        on: { iconClicked: tell(xsell.chooseCard, { then: open('lvq-pg-xsell-card') }) },
      }),
    ]),
    emptyList(text.Txt_Empty, { when: xsell.isEmpty }),
    heading(text.Hdr_Borrow),
    section({}, [
      way(text.Btn_Line, lineStart, { icon: 'c-cash', note: text.Txt_Line }),
      way(text.Btn_Loan, open('lvq-pg-xsell-loans'), {
        icon: 'c-loan',
        note: text.Txt_Loan,
        when: xsell.canActivatePILData,
      }),
    ]),
  ],
});

export const none = resultPage({ kind: 'nothing', title: text.Hdr_None, message: text.Txt_None, done });

/** For whom there is nothing new. */
export const begun = menuPage({
  title: text.Hdr_Pending,
  rows: [section({}, [ways(xsell.allPending, openPending)])],
});

/**
 * Shared by four of the row blocks in product below, which serves the card page and the credit
 * line alike: its rows read whichever product the road holds.
 */
const lines = { variation: 'divider', imageColor: 'tap' };
const product = [
  block('v2-image-label-group', {
    from: xsell.getNthCardContent,
    set: { direction: 'column', imgSize: [240, 150] },
  }),
  section({}, [block(row, { from: xsell.getOffer, set: lines, map: { descValue: 'note' } })]),
  section({}, [block(row, { from: xsell.getLinkdata, set: lines })]),
  section({}, [block(row, { from: xsell.getDocuments, set: lines })]),
  section({}, [
    block(row, { from: xsell.getThingsSegment, set: lines }),
    ways(xsell.getTermsandCondHeader, tell(xsell.openTerms)),
  ]),
];
const applyNow = [text.Btn_Apply, tagged(xsell.getSelectApplySitecatalyst, apply)] as const;

/**
 * The title and the rows fail without a product on the road, and a reload loses it; hence the
 * check. It leads to the catalogue, where a card can be chosen again.
 */
export const card = menuPage({
  titleFrom: xsell.productName,
  entry: onlyIf(xsell.hasProduct, catalogueStart),
  rows: product,
  footer: applyNow,
});

/**
 * Needs no check for a product, because openCreditLine puts the credit line on the road itself. A
 * begun application goes before the reasons to refuse: who holds a line but has one pending comes
 * to begun, not to held.
 */
export const creditLine = menuPage({
  title: text.Btn_Line,
  entry: call(xsell.openCreditLine, {
    shown: enter,
    held: open('lvq-pg-xsell-line-held'),
    none: open('lvq-pg-xsell-line-none'),
    begun: open('lvq-pg-xsell-begun'),
  }),
  rows: [section({}, [ways(xsell.pendingCreditLine, openPending)]), ...product],
  footer: applyNow,
});

export const lineHeld = resultPage({
  kind: 'nothing',
  title: text.Hdr_LineHeld,
  message: text.Txt_LineHeld,
  done,
  also: draw,
});
export const lineNone = resultPage({
  kind: 'nothing',
  title: text.Hdr_LineNone,
  message: text.Txt_LineNone,
  done,
});

/**
 * Lists those of the two loans that are offered just then; a tap hands over to the feature that
 * lends it, along with the parameters of the offer that led here.
 */
export const loans = menuPage({
  title: loansText.headerTitle,
  tag: loansPage,
  rows: [section({}, [ways(xsell.getPILData, tell(xsell.openLoan))])],
});

// An earlier application

const pendingSheet = (intro: Caption, ending: Caption) =>
  confirmSheet({
    title: text.Hdr_Choices,
    entry: onlyIf(xsell.hasPending, start),
    intro,
    details: xsell.pendingLines,
    blocks: [note(xsell.perhapsSent)],
    confirm: [
      text.Btn_Resume,
      call(xsell.resumeAccount, { ...onwards, sgchoices: replace('lvq-pg-xsell-method') }),
    ],
    cancel: [
      ending,
      call(xsell.startOver, {
        hktnc: close(1, open('lvq-pg-xsell-terms')),
        sgchoices: close(1, apply),
        ended: start,
        refused,
        unknown: start,
      }),
    ],
  });

/**
 * What a fresh start applies for is already on the road: openPending has looked it up in today's
 * offer, not in the old application.
 */
export const choices = pendingSheet(text.Txt_Choices, text.Btn_StartOver);

/** For whom there is nothing new: he can't begin again. */
export const last = pendingSheet(text.Txt_Last, text.Btn_End);

/** Whoever starts over reads them first, except for a credit line outside of Hong Kong. */
export const terms = menuPage({
  title: text.Hdr_Terms,
  entry: onlyIf(xsell.hasProduct, start),
  intro: text.Txt_Terms,
  rows: [section({}, [ways(xsell.getTermsandCondHeader, tell(xsell.openTerms))])],
  footer: [text.Btn_Apply, apply],
});

/**
 * A sent application can be neither resumed nor begun anew from here, so closing is the one way
 * out.
 */
export const waiting = asSheet(
  reviewPage({
    title: text.Hdr_Waiting,
    entry: onlyIf(xsell.hasPending, start),
    intro: text.Txt_Waiting,
    details: xsell.pendingLines,
    confirm: [text.Btn_Close, close()],
  }),
);

// What the bank asks

export const method = asSheet(
  menuPage({
    title: text.Hdr_Method,
    tag: xsell.getDrawerChoicesSitecatalyst,
    entry: onlyIf(xsell.hasApplication, start),
    rows: [
      way(
        text.Btn_MyInfo,
        tagged(myInfoTapped, call(xsell.useMyInfo, { questions: open('lvq-pg-xsell-questions'), refused })),
        { icon: 'c-shield', note: text.Txt_MyInfo },
      ),
      way(text.Btn_Manual, tagged(manualTapped, open('lvq-pg-xsell-questions')), {
        icon: 'c-edit',
        note: text.Txt_Manual,
      }),
    ],
  }),
);

/**
 * The answers live in the provider, which also decides which fields show: the employer and the
 * limit appear only where they are wanted. Whether proof is needed comes out of applicationUpdate,
 * which leads to the documents or straight to the review.
 */
export const questions = formPage({
  titleFrom: xsell.getHkXsellKeslHeader,
  entry: onlyIf(xsell.hasApplication, start),
  fields: [
    choice(text.Lbl_Employment, xsell.employmentField, open('lvq-pg-xsell-employment')),
    field(text.Lbl_Employer, xsell.employerField, tell(xsell.enterEmployer), {
      maxLength: 60,
      when: xsell.hasEmployer,
    }),
    field(text.Lbl_Income, xsell.incomeField, tell(xsell.enterIncome), { kind: 'amount' }),
    field(text.Lbl_Limit, xsell.limitField, tell(xsell.enterLimit), {
      kind: 'amount',
      when: xsell.wantsLimit,
    }),
  ],
  submit: [
    text.Btn_Next,
    call(xsell.applicationUpdate, {
      review: open('lvq-pg-xsell-review'),
      documents: open('lvq-pg-xsell-documents'),
      refused,
    }),
    { enabled: xsell.isFilledIn },
  ],
});

export const employment = pickerSheet({
  title: text.Lbl_Employment,
  entry: onlyIf(xsell.hasApplication, start),
  options: xsell.employmentOptions,
  onPick: tell(xsell.chooseEmployment, { then: close() }),
});

/**
 * Next calls nothing in the provider and just opens the review, so hasAllDocuments is what holds
 * the customer here until the files are there.
 */
export const documents = formPage({
  title: uploadText.Lbl_DocUpload_Header,
  entry: onlyIf(xsell.hasApplication, start),
  intro: text.Txt_Proof,
  fields: [
    block('v2-input', {
      from: xsell.documentRows,
      set: { dropdownIcon: 'c-upload' },
      on: { labelClicked: tell(xsell.chooseDocument, { kv: true }) },
    }),
  ],
  submit: [text.Btn_Next, open('lvq-pg-xsell-review'), { enabled: xsell.hasAllDocuments }],
});

/**
 * The cannabis heading and its chips carry the same condition, and have to change together, or one
 * would stand without the other. An unknown outcome leads back to the start, where pending
 * applications are read again.
 */
export const review = reviewPage({
  title: nthCardText.choicesHeaderTitle,
  entry: onlyIf(xsell.hasApplication, start),
  intro: xsell.getDrawerSubmissionHeaderText,
  blocks: [
    section({}, [details(xsell.summary)]),
    heading(nthCardText.Txt_Cannabis_Question, { when: xsell.showCannabis }),
    chips(nthCardText.Txt_Cannabis_Question, xsell.getCannabisText, tell(xsell.answerCannabis), {
      when: xsell.showCannabis,
    }),
    section({}, [ways(xsell.getTermsandCondHeader, tell(xsell.openTerms))]),
    consent(xsell.getDrawerSubmissionTNC, tell(xsell.agree)),
  ],
  confirm: [
    text.Btn_Submit,
    call(xsell.getFinalSubmit, {
      Cards: open('lvq-pg-xsell-booked'),
      CreditLine: open('lvq-pg-xsell-line-booked'),
      PENDING: open('lvq-pg-xsell-received'),
      DECLINED: open('lvq-pg-xsell-declined'),
      navigateToNTB: open('lvq-pg-xsell-ntb'),
      refused,
      unknown: start,
    }),
    { enabled: xsell.canSubmit },
  ],
});

/**
 * Has no entry check, unlike the other sheets here, as resuming or starting over can be refused as
 * well as the final submission.
 */
export const notDone = errorSheet({ title: text.Hdr_Refused });

export const elsewhere = errorSheet({
  title: text.Hdr_Refused,
  entry: onlyIf(xsell.hasApplication, start),
  message: text.Txt_Elsewhere,
  also: [text.Btn_Elsewhere, tell(xsell.sgmyinfoNTB, { then: close() })],
});

// What has come of it

const isDecided = onlyIf(xsell.isDecided, start);

export const booked = resultPage({
  title: text.Hdr_Booked,
  entry: isDecided,
  message: text.Txt_Booked,
  details: xsell.resultLines,
  done,
});

/**
 * Differs from a booked card by the button to draw money, which canDraw may still hide.
 */
export const lineBooked = resultPage({
  title: text.Hdr_LineBooked,
  entry: isDecided,
  message: text.Txt_LineBooked,
  details: xsell.resultLines,
  done,
  also: draw,
});

export const received = resultPage({
  kind: 'pending',
  title: text.Hdr_Received,
  entry: isDecided,
  message: text.Txt_ReceivedBy,
  details: xsell.resultLines,
  done,
  also: [text.Btn_Follow, tell(xsell.openTracker), { when: xsell.hasTracker }],
});

/**
 * Trying again keeps to the same road: a declined credit line leads to the credit line's page,
 * whose entry looks at the customer anew.
 */
export const declined = resultPage({
  kind: 'failure',
  title: text.Hdr_Declined,
  entry: isDecided,
  message: text.Txt_Declined,
  details: xsell.resultLines,
  done,
  also: [text.Btn_Again, start],
});
