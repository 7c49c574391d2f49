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
}

const usual: PdfTexts = {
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
};

/** Shows the document in the phone's viewer. A text that is missing or empty is said in English. */
export function showPdf(phone: Phone, { docTitle, docUrl }: PdfDocument, texts: Partial<PdfTexts>): void {
  const say = (...names: (keyof PdfTexts)[]) => names.map((name) => texts[name] || usual[name]);
  const note = say('noteTitle', 'noteText', 'noteOk', 'noteCancel');
  if (phone.nativeValues.platformId === 'android') {
    const progress = say('loading', 'loaded', 'failed');
    const denied = say('deniedTitle', 'deniedText', 'deniedCancel', 'deniedSettings');
    phone.openPDF(docUrl, docTitle, ...progress, 'true', ...note, ...denied);
  } else {
    phone.openEstatementWithDownload(docTitle, docUrl, 'YES', 'YES', ...note);
  }
}
