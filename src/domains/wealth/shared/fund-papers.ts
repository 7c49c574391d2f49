/*
 * Opens documents about funds and turns lists of them into rows. Each row carries its document as
 * the payload, in the shape that `open` takes. The wording comes from the market's texts, and a
 * text that is missing there is passed on as undefined.
 */
import { inject, Injectable } from '@angular/core';
import { CommonService } from '#core/market/common-service';
import { ContentService } from '#core/texts/content-service';
import type { FundDocument } from './fund-records';

/** What the phone says around a document, in the market's words where it has any for funds. */
interface Words {
  readonly Txt_MACTrade_ProgressToast?: string;
  readonly Txt_MACTrade_SuccessToast?: string;
  readonly Txt_MACTrade_ErrToast?: string;
  readonly Txt_MACTrade_PDFNoteTitle?: string;
  readonly Txt_MACTrade_PDFNoteText?: string;
  readonly Txt_MACTrade_PDFNoteButtonOK?: string;
  readonly Txt_MACTrade_PDFNoteButtonCancel?: string;
  readonly Txt_MACTrade_DeniedTitle?: string;
  readonly Txt_MACTrade_DeniedMessage?: string;
  readonly Txt_MACTrade_DeniedCancel?: string;
  readonly Txt_MACTrade_DeniedSettings?: string;
}

/** Opens what there is to read of funds, for screens and pages alike. */
@Injectable({ providedIn: 'root' })
export class FundPapers {
  private readonly common = inject(CommonService);
  private readonly content = inject(ContentService);

  open({ title, url }: FundDocument): void {
    // Looked up at each opening, so texts that reach the store after this service was created
    // still count. Where the store has none, the empty object keeps the reads below from failing.
    const words = this.content.getContentFromStore<Words>('mutualfund', 'MutualFund') ?? {};
    const document = { docTitle: title, docUrl: url };
    // Nothing is returned, so the caller learns neither when the document is open nor whether it
    // failed; the customer is told through these texts.
    this.common.openPDF(document, {
      loading: words.Txt_MACTrade_ProgressToast,
      loaded: words.Txt_MACTrade_SuccessToast,
      failed: words.Txt_MACTrade_ErrToast,
      noteTitle: words.Txt_MACTrade_PDFNoteTitle,
      noteText: words.Txt_MACTrade_PDFNoteText,
      noteOk: words.Txt_MACTrade_PDFNoteButtonOK,
      noteCancel: words.Txt_MACTrade_PDFNoteButtonCancel,
      deniedTitle: words.Txt_MACTrade_DeniedTitle,
      deniedText: words.Txt_MACTrade_DeniedMessage,
      deniedCancel: words.Txt_MACTrade_DeniedCancel,
      deniedSettings: words.Txt_MACTrade_DeniedSettings,
    });
  }
}

/** Each as a row of a page. */
export const paperRows = (papers: readonly FundDocument[]) =>
  papers.map((paper) => ({ title: paper.title, imageIcon: 'c-document', payload: paper }));
