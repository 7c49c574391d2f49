import { bytesToBase64 } from '#base/crypto/base64';
import type { Answers } from '#bridge/core/plugin';
import type { globals, members, PdfDescription } from '#bridge/families/documents';
import { accept } from '../accept';
import { element, linkTo, showPage, showSheet } from '../sheet';

const pdf = (base64: string) => `data:application/pdf;base64,${base64}`;

const load = (url: string, title: string) => showPage(title, url);
const show = (base64: string, title: string) => showPage(title, pdf(base64));

/** The allowance is in kilobytes. */
async function pick(allowance: number): Promise<string> {
  const input = element('input', { type: 'file', accept: 'application/pdf,image/*', ariaLabel: 'File' });
  const choice = await showSheet('Choose a document', [input], ['Upload', 'Cancel']);
  const file = input.files?.[0];
  if (choice !== 'Upload' || !file) return JSON.stringify({ documentSize: '0.0' });
  // Rounded up: nothing but an empty file has the size 0.0.
  const size = Math.ceil(file.size / 102.4) / 10;
  if (size > allowance) return JSON.stringify({ documentErrorMessage: 'This document is too large.' });
  return JSON.stringify({
    documentName: file.name,
    documentSize: size.toFixed(1),
    documentBase64String: bytesToBase64(new Uint8Array(await file.arrayBuffer())),
  });
}

export const documents: Answers<typeof globals & typeof members> = {
  ...accept(
    'PDFDownloaderPlugin.downloadPdfBase64',
    'PDFDownloaderPlugin.openEWalletPDF',
    'PDFDownloaderPlugin.r47DownloadPdf',
  ),
  'PDFDownloaderPlugin.openPDF': load,
  'PDFDownloaderPlugin.r47openPDFUrl': load,
  'PDFDownloaderPlugin.openEstatementWithDownload': showPage,
  'PDFDownloaderPlugin.download': (url) => showPage('Document', url),
  'PDFDownloaderPlugin.showDocuments': showPage,
  'PDFDownloaderPlugin.openMultiplePDF': async (...documents) => {
    const links = documents.map(({ title, url }) => linkTo(url, title));
    return (await showSheet('Documents', links, ['Done', 'Cancel'])) === 'Done';
  },
  'PDFDownloaderPlugin.showPDF': show,
  'PDFDownloaderPlugin.openPDFKT': show,
  'PDFDownloaderPlugin.r47openPDF': (base64: string, { pdfHeaderLabel }: PdfDescription) =>
    show(base64, pdfHeaderLabel),
  'PDFDownloaderPlugin.showPDFWithConfirmation': async (base64, title) =>
    String((await showSheet(title, [linkTo(pdf(base64))], ['Confirm', 'Cancel'])) === 'Confirm'),
  'DocumentUploadPlugin.docUpload': pick,
  'DocumentUploadPlugin.docUploadServicing': pick,
};
