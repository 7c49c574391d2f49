/*
 * Declares the statement pages as data: the choice of an account, its latest statement, the list
 * of all that is kept, and the sheets around a download. Where an entry is made with call, a
 * provider method runs first and the key it answers with picks what follows, so the keys in each
 * map have to match what that method returns. Blocks read their values from provider methods and
 * hand taps back to them, so what the customer has chosen is held by the providers and not here.
 */
import { openPaper } from '#business/open-paper';
import {
  block,
  call,
  chips,
  close,
  confirmSheet,
  details,
  emptyList,
  enter,
  errorSheet,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  pageView,
  paragraph,
  provider,
  replace,
  section,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
  withCountryCode,
} from '#lumora/builders';
import { accountsText, currentText, listText, pdfText } from './page-texts';

const retail = provider('RetailStatement');
const estatement = provider('Estatement');
const pdf = provider('StatementPdf');
/**
 * One kind of block serves for the account at the top, the header of the latest statement and the
 * disclaimer with its checkbox; they differ just in what is set or read.
 */
const row = 'v2-label-icon-group';
const accountLook = { titleVariation: 'strong' };

/**
 * Also the stem of the tag of the list, which adds "|monthSelected" to it, so a change here
 * changes both.
 */
const name = withCountryCode('MobileApp|Lumora|Accessing eStatements|eStatements');
const flow = { flow_name: 'View eStatements' };

/**
 * Where the customer lands when a page has nothing to work on: no latest statement, no account for
 * the list, or no paper left for the download sheet.
 */
const start = open('lvq-pg-estatement-accounts');
const list = open('lvq-pg-estatement-list');

// Whose statements

export const accounts = menuPage({
  title: accountsText.Hdr_EStatements,
  tag: pageView(name, flow),
  entry: call(estatement.getRelationships, {
    shown: enter,
    error: open('lvq-pg-estatement-unavailable'),
  }),
  intro: accountsText.Txt_Choose,
  rows: [
    emptyList(accountsText.Txt_None, { when: estatement.hasNone }),
    section({}, [
      ways(
        estatement.relationships,
        tagged(estatement.selectedStatement, call(estatement.choose, { chosen: list })),
      ),
    ]),
  ],
});

/**
 * A new try goes back to what failed. The method answers "accounts", or "list" with the account
 * and child's name as arguments, so that the list opens for the same account again.
 */
export const unavailable = unavailablePage({
  title: listText.Hdr_Unavailable,
  start: call(estatement.tryAgain, { accounts: start, list }),
  leave,
});

// The latest of an account

export const current = page({
  title: currentText.Hdr_Statement,
  tag: retail.getBankStatementSiteCataLyst,
  entry: call(retail.getRetailStatement, {
    current: enter,
    list,
    none: start,
  }),
  blocks: [
    block(row, { from: retail.account, set: accountLook }),
    section({ header: block(row, { set: { title: currentText.Hdr_Latest } }) }, [details(retail.summary)]),
    section({}, [way(currentText.Btn_Past, call(retail.openList, { list }), { icon: 'c-statement' })]),
  ],
  footer: [
    block('v2-button', {
      from: retail.currentPaper,
      set: { text: currentText.Btn_Open },
      on: { buttonClicked: openPaper },
    }),
  ],
});

// All that the bank has kept

export const statements = page({
  titleFrom: estatement.getPSEStatementHeader,
  tag: pageView(`${name}|monthSelected`, flow),
  entry: call(estatement.profileEstmtAccToView, {
    success: enter,
    none: start,
    error: open('lvq-pg-estatement-unavailable'),
  }),
  blocks: [
    block(row, { from: estatement.listedAccount, set: accountLook }),
    // In large letters it would take half of the screen if it didn't scroll along.
    block(row, {
      from: estatement.disclaimer,
      set: { title: listText.Txt_Disclaimer, titleVariation: 'small-normal' },
      on: { checkboxChanged: tell(estatement.agree) },
    }),
    paragraph(listText.Txt_Choose, { when: estatement.hasMonths }),
    chips(listText.Lbl_Year, estatement.years, tell(estatement.chooseYear), { when: estatement.hasYears }),
    block('v2-option-picker', {
      from: into('options', estatement.months),
      set: { noResult: listText.Txt_NoStatements },
      on: { itemClicked: tell(estatement.chooseMonth) },
    }),
    section({}, [
      way(listText.Btn_Paper, open('lvq-pg-estatement-paper'), {
        icon: 'c-email',
        when: estatement.isOwn,
      }),
    ]),
  ],
  footer: [
    note(estatement.missing),
    block('v2-button', {
      from: estatement.chosenPaper,
      set: { text: listText.Btn_Open },
      on: { buttonClicked: tagged(estatement.getPSPastDownloadPDFActionSiteCatalyst, openPaper) },
    }),
  ],
});

// The document

export const download = confirmSheet({
  titleFrom: pdf.getShowConfirmPDFDownloadHeader,
  entry: onlyIf(pdf.hasPaper, start),
  intro: pdfText.Txt_Download,
  confirm: [
    pdfText.Btn_Download,
    call(pdf.download, { pdfAvailable: close(), pdfNotAvailable: replace('lvq-pg-statement-failed') }),
  ],
});

export const noPdf = errorSheet({ title: pdfText.Hdr_NoPdf, message: pdfText.Txt_NoPdf });

/**
 * The tag is handed over as a method and not as a value, because it contains the name of the
 * dashboard, which is read when the method runs.
 */
export const failed = errorSheet({
  title: pdfText.Hdr_Failed,
  tag: pdf.getPDFNotAvailableSiteCatalyst,
  message: pdfText.Txt_Failed,
});
