/*
 * Shows documents to the customer, given either by address or as base64 content. Content is first
 * turned into a data address, so both kinds go through the same sheets and links. Answers that ask
 * for a decision compare the button taken with the agreeing one.
 */
import type { Answers } from '#bridge/core/plugin';
import type { globals, members, PdfDescription } from '#bridge/families/documents';
import { accept } from '../accept';
import { linkTo, showPage, showSheet } from '../sheet';

/**
 * The content must be bare base64, since the prefix is added here.
 */
const pdf = (base64: string) => `data:application/pdf;base64,${base64}`;

const load = (url: string, title: string) => showPage(title, url);
const show = (base64: string, title: string) => showPage(title, pdf(base64));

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
  'PDFDownloaderPlugin.showDocuments': async (title: string, url: string) => {
    // fetch also resolves for a 404, so the status decides whether the page hears of a failure.
    if (!(await fetch(url)).ok) throw new Error('There is no such document');
    return showPage(title, url);
  },
  'PDFDownloaderPlugin.openMultiplePDF': async (...documents) => {
    // Each document is a link within one sheet.
    const links = documents.map(({ title, url }) => linkTo(url, title));
    return (await showSheet('Documents', links, ['Done', 'Cancel'])) === 'Done';
  },
  'PDFDownloaderPlugin.showPDF': show,
  'PDFDownloaderPlugin.openPDFKT': show,
  'PDFDownloaderPlugin.r47openPDF': (base64: string, { pdfHeaderLabel }: PdfDescription) =>
    show(base64, pdfHeaderLabel),
  'PDFDownloaderPlugin.showPDFWithConfirmation': async (base64, title) =>
    String((await showSheet(title, [linkTo(pdf(base64))], ['Confirm', 'Cancel'])) === 'Confirm'),
};
