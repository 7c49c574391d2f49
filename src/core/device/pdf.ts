/*
 * Hands a document's title and address to the phone's viewer, with the texts that the phone shows
 * around it. `pdfTextsIn` renames a market page's fields and leaves the missing ones undefined.
 * `showPdf` then fills each gap from the English texts in `usual` and makes one of two calls, by
 * platform. Both calls take the texts by position, so their order matters as much as their
 * content.
 */
import type { Phone } from './phone';

export interface PdfDocument {
  readonly docTitle: string;
  readonly docUrl: string;
}

/** What the phone says around a document. */
export interface PdfTexts {
  readonly loading: string;
  readonly loaded: string;
  readonly failed: string;
  /** Asked before the document is saved. */
  readonly noteTitle: string;
  readonly noteText: string;
  readonly noteOk: string;
  readonly noteCancel: string;
  /** Shown when the phone may not save files. */
  readonly deniedTitle: string;
  readonly deniedText: string;
  readonly deniedCancel: string;
  readonly deniedSettings: string;
  /** What is asked otherwise on an iPhone. */
  readonly onIos?: Partial<Pick<PdfTexts, 'noteTitle' | 'noteText' | 'noteOk'>>;
}

/** What the phone says around a document, by the names that the market's pages have for it. */
export interface PdfPage {
  readonly Txt_PDF_Status1?: string;
  readonly Txt_PDF_Status2?: string;
  readonly Txt_PDF_Status3?: string;
  readonly Txt_PDF_DownloadAndroidHeader?: string;
  readonly Txt_PDF_DownloadAndroidInfo?: string;
  readonly Txt_PDF_DownloadPopUp_Ok?: string;
  readonly Txt_PDF_DownloadIOSHeader?: string;
  readonly Txt_PDF_DownloadIOSInfo?: string;
  readonly Txt_PDF_DownloadPopUpIOS_Ok?: string;
  readonly Txt_PDF_DownloadPopUp_NotNow?: string;
  readonly Txt_PDF_Access?: string;
  readonly Txt_PDF_Info?: string;
  readonly Txt_PDF_DownloadPopUp_Cancel?: string;
  readonly Txt_PDF_Settings?: string;
}

/**
 * `onIos` is there even when the page has none of its fields; its members are then undefined.
 */
export const pdfTextsIn = (page: PdfPage): Partial<PdfTexts> => ({
  loading: page.Txt_PDF_Status1,
  loaded: page.Txt_PDF_Status2,
  failed: page.Txt_PDF_Status3,
  noteTitle: page.Txt_PDF_DownloadAndroidHeader,
  noteText: page.Txt_PDF_DownloadAndroidInfo,
  noteOk: page.Txt_PDF_DownloadPopUp_Ok,
  noteCancel: page.Txt_PDF_DownloadPopUp_NotNow,
  deniedTitle: page.Txt_PDF_Access,
  deniedText: page.Txt_PDF_Info,
  deniedCancel: page.Txt_PDF_DownloadPopUp_Cancel,
  deniedSettings: page.Txt_PDF_Settings,
  onIos: {
    noteTitle: page.Txt_PDF_DownloadIOSHeader,
    noteText: page.Txt_PDF_DownloadIOSInfo,
    noteOk: page.Txt_PDF_DownloadPopUpIOS_Ok,
  },
});

/**
 * `satisfies` demands each required text here but keeps the literal type, which has no `onIos`. So
 * `say` accepts only names that have an English text, and it can't come up empty.
 */
const usual = {
  loading: 'Progress',
  loaded: 'Download Complete',
  failed: 'Download Error',
  noteTitle: 'Please Note',
  noteText:
    'You are about to leave the Quenlo ® App and your document will be downloaded to your mobile device. ' +
    'For security reasons, please consider deleting the saved document after you have viewed it.',
  noteOk: 'OK',
  noteCancel: 'Cancel',
  deniedTitle: 'Permission Denied!',
  deniedText: 'Permission denied to save to SD card. Do you want enable permission to share this document?',
  deniedCancel: 'Close',
  deniedSettings: 'Open Settings',
} as const satisfies PdfTexts;

/** Shows the document in the phone's viewer. A text that is missing or empty is said in English. */
export function showPdf(phone: Phone, { docTitle, docUrl }: PdfDocument, texts: Partial<PdfTexts>): void {
  const isAndroid = phone.nativeValues.platformId === 'android';
  // Undefined members of `onIos` overwrite too: if a page has only the Android title, an iPhone
  // shows "Please Note" from `usual`, not that title.
  const own = isAndroid ? texts : { ...texts, ...texts.onIos };
  // Gives the texts in the order of the names asked for, which is the order the phone receives
  // them in.
  const say = (...names: (keyof typeof usual)[]) => names.map((name) => own[name] || usual[name]);
  const note = say('noteTitle', 'noteText', 'noteOk', 'noteCancel');
  if (isAndroid) {
    const progress = say('loading', 'loaded', 'failed');
    const denied = say('deniedTitle', 'deniedText', 'deniedCancel', 'deniedSettings');
    // Address before title here, then three progress texts, the flag, four texts of the note and
    // four of the denial.
    phone.openPDF(docUrl, docTitle, ...progress, 'true', ...note, ...denied);
  } else {
    // Title before address, the reverse of the Android call. Both are plain strings, so the
    // compiler would not notice a swap.
    phone.openEstatementWithDownload(docTitle, docUrl, 'YES', 'YES', ...note);
  }
}
