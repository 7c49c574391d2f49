import { call, open, provider, stay } from '#lumora/builders';

/** The step that opens a statement or an advice, which the tapped row or button brings as its payload. */
export const openPaper = call(provider('StatementPdf').pdfClick, {
  pdfAvailable: stay,
  pdfNotAvailable: open('lvq-pg-statement-failed'),
  noPDFSupport: open('lvq-pg-statement-no-pdf'),
  showConfirmPDFDownload: open('lvq-pg-statement-download'),
});
