/** Documents, which the phone shows and saves. */
import { type Callback, plugin, record, type ResultCallback } from '../core/plugin';
import { isTrue } from '../core/read';
import { reentered } from '../core/zone';

/**
 * Each operation below pairs a name that the phone knows with a function that turns the caller's
 * arguments into the list to send. The phone reads that list by place, so the order inside each
 * returned list must stay as it is.
 */
const pdf = plugin('PDFDownloaderPlugin');

/** A document in the viewer: its title, and the name under which it is saved. */
export interface PdfDescription {
  readonly pdfHeaderLabel: string;
  readonly pdfFileName: string;
  /** The viewer lies over a design-system page. */
  readonly isLumora?: 'YES';
}

/** One of several documents in a viewer. */
interface ListedDocument {
  readonly title?: string;
  readonly url: string;
}

/** Shown when the phone may not save files. */
type Denied = [deniedTitle: string, deniedText: string, deniedCancel: string, deniedSettings: string];

/** Asked before a download. */
type Note = [noteTitle: string, noteText: string, noteOk: string, noteCancel: string];

/**
 * Fourteen places: six texts at 0 to 5, Note at 6 to 9 and Denied at 10 to 13. loadForContainer
 * cuts its list at 14 and finds the callbacks at 14 and 15, so a text added here shifts all those
 * numbers.
 */
type Download = [
  url: string,
  title: string,
  loading: string,
  loaded: string,
  failed: string,
  asksFirst: string,
  ...Note,
  ...Denied,
];

/** The callbacks stand between the texts and what only the container adds. */
type ContainerDownload = [
  ...Download,
  succeed: Callback<unknown>,
  fail: Callback<unknown>,
  sessionTimeout?: number | null,
  isQJV?: string | null,
  sessionPrompt?: typeof sessionPrompt | null,
  labels?: unknown,
];

/**
 * The title stands before the address, the reverse of Download. Both are strings, so the compiler
 * does not notice when they are swapped.
 */
type DownloadOnRequest = [
  title: string,
  url: string,
  asksFirst: 'YES' | 'NO',
  canDownload: 'YES' | 'NO',
  ...Note,
];

/** The one operation whose failure callback comes before the other. */
type TitledDocument = [
  title: string,
  url: string,
  documentTitle: string,
  done: string,
  noteTitle: string,
  noteText: string,
  noteCancel: string,
  noteOk: string,
  ...Denied,
  fail: Callback<unknown>,
  succeed: Callback<unknown>,
];

/**
 * Stands in when the container gives no timeout, and is also the popupTimeout of the default
 * prompt. It replaces null and undefined alone: a timeout of 0 is sent as 0.
 */
const sessionTimeout = 360_000;
const sessionPrompt = {
  popupTimeout: sessionTimeout,
  popupTitle: 'Session',
  popupMessage: 'Session about to expire. Extend?',
  popupOkMessage: 'OK',
  popupCancelMessage: 'Cancel',
};

/** The phone takes texts by their place, the pages have them by name. */
const inOrder = <Name extends string>(
  names: readonly Name[],
  texts: Readonly<Record<Name, string>>,
): string[] => names.map((name) => texts[name]);

/**
 * The order is that of Download: pdfUrl to settings fill places 0 to 13 of the same openPDF
 * operation. Then forR47 takes place 14, and loadStatement adds npsEnabled at 15. A name moved
 * here puts a text in the wrong place on the phone.
 */
const statementTexts = [
  'pdfUrl',
  'header',
  'progress',
  'fileDownloadSuccessToast',
  'fileDownloadErrToast',
  'downloadSpeedbumpNeeded',
  'downloadSpeedbumpHeader',
  'eStmtDownloadAndroidInfo',
  'downloadPopUpOk',
  'downloadPopUpNotNow',
  'pdfAccess',
  'info',
  'downloadPopUpCancel',
  'settings',
  'forR47',
] as const;

/**
 * The cancel button comes before the OK button here, while Note has them the other way round, so
 * the two orders cannot be shared.
 */
const confirmationTexts = [
  'base64Data',
  'title',
  'deniedTitle',
  'deniedMessage',
  'deniedCancel',
  'deniedSettings',
  'noteTitle',
  'noteText',
  'noteButtonCancel',
  'noteButtonOK',
  'noteButtonConfirm',
  'noteLabelHelp',
  'pdfShareArialabel',
  'pdfShareRoleLabel',
  'pdfCloseArialabel',
  'pdfCloseRoleLabel',
  'headerRoleLabel',
] as const;

/**
 * These follow the Base64 data, so pdfHeaderLabel is sent at place 1 and pdfFileName at place 6.
 */
const mailTexts = [
  'pdfHeaderLabel',
  'pdfFooterLabel',
  'pdfMailTo',
  'pdfMailSubject',
  'pdfMailContent',
  'pdfFileName',
] as const;

/**
 * Makes each name in a list a required text, so a name added to the list must also be given by
 * typed callers. This needs the "as const" on the lists; without it any string would pass as a
 * key.
 */
type Texts<Names extends readonly string[]> = Readonly<Record<Names[number], string>>;

interface StatementData {
  readonly identifier: 'STMT_WITH_DATA';
  readonly binaryData: string;
  readonly displayData: PdfDescription;
  /** The viewer may ask how the customer likes it. */
  readonly npsEnabled: unknown;
}

interface StatementAddress {
  readonly identifier: 'STMT_WITH_URL';
  readonly displayData: Texts<typeof statementTexts>;
  readonly npsEnabled: unknown;
}

const showStatement = pdf('r47openPDF', ({ binaryData, displayData, npsEnabled }: StatementData) => [
  binaryData,
  displayData,
  npsEnabled,
]).member();
const loadStatement = pdf('openPDF', ({ displayData, npsEnabled }: StatementAddress) => [
  ...inOrder(statementTexts, displayData),
  npsEnabled,
]).member();

/**
 * Drops the two callbacks at 14 and 15, so what follows them moves forward: 'true' is sent at 14,
 * the timeout from 16 at 15, the value from 17 at 16, the prompt at 17 and the labels at 18.
 */
const loadForContainer = pdf('r47openPDFUrl', (...given: ContainerDownload) => [
  ...given.slice(0, 14),
  'true',
  given[16] ?? sessionTimeout,
  given[17] ?? 'no',
  given[18] ?? sessionPrompt,
  given[19],
]).r47First();
/**
 * Cuts off the callbacks at 12 and 13, which are functions and not texts for the phone.
 */
const showTitled = pdf('showDocuments', (...given: TitledDocument) => given.slice(0, 12)).r47First();
/**
 * The 8 equals the number of places in DownloadOnRequest, four of its own and four from Note. Keep
 * them equal when a text is added.
 */
const downloadOnRequest = pdf('openEstatementWithDownload', (...given: DownloadOnRequest) => given, 8);

export const globals = {
  openPDF: pdf('openPDF', (...given: Download) => given).tell(),
  // Hands over the callbacks first, then the whole list again; loadForContainer leaves them out of
  // what it sends.
  r47OpenPDF: (...given: ContainerDownload): void => loadForContainer(given[14], given[15], ...given),
  /** On iPhones, which have no permission to ask for. */
  openEstatementWithDownload: downloadOnRequest.tell(),
  openKTTermAndConditionWithDownload: downloadOnRequest.r47(),
  openPDFInNative: pdf('download', (url: string) => [url]).tell(),
  // Takes 13 before 12 because TitledDocument has the failure callback first, while showTitled
  // wants success first.
  showEcdPdf: (...given: TitledDocument): void => showTitled(given[13], given[12], ...given),
  openMultiplePDF: reentered(
    pdf('openMultiplePDF', (documents: readonly ListedDocument[]) => [...documents]).r47First(),
  ),

  showBase64PDF: pdf('showPDF', (base64: string, title: string, ...denied: Denied) => [
    base64,
    title,
    ...denied,
  ]).tell(),
  openNativePDFView: pdf('openPDFKT', (base64: string, texts: Texts<typeof mailTexts>) => [
    base64,
    ...inOrder(mailTexts, texts),
  ]).tell(),
  r47openNativePDFView: pdf('r47openPDF', (base64: string, description: PdfDescription) => [
    base64,
    description,
    false,
  ]).r47(),
  r47DownloadPdf: pdf('r47DownloadPdf', record<unknown>).r47First(),
};

export const members = {
  // The identifier decides whether the viewer gets the data itself or an address to load. A null
  // request or an unknown identifier does not reach the phone: the callback gets the error text
  // and a null result, and without a callback nothing happens.
  openPdfInViewer(request?: StatementData | StatementAddress | null, callback?: ResultCallback<unknown>) {
    if (request?.identifier === 'STMT_WITH_DATA') showStatement(request, callback);
    else if (request?.identifier === 'STMT_WITH_URL') loadStatement(request, callback);
    else if (typeof callback === 'function') callback('No matching identifier added.', null);
  },
  /** Whether the customer confirmed it. */
  showBase64PDFWithConfirmation: pdf('showPDFWithConfirmation', (texts: Texts<typeof confirmationTexts>) =>
    inOrder(confirmationTexts, texts),
  ).member(isTrue),
  downloadPdfBase64: pdf('downloadPdfBase64', record<unknown>).member(),
  showEwalletPDF: pdf('openEWalletPDF', record<unknown>).member(),
};
