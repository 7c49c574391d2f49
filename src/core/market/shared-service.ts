import { inject, Injectable } from '@angular/core';
import type { PdfTexts } from '#core/device/pdf';
import { CommonService } from './common-service';
import type { FeatureRules } from './rule-service';

declare module './rule-service' {
  interface FeatureRules {
    /** Widgets that do without the bank's host while it is down. */
    standInWidgets: readonly string[];
  }
}

/** How a page of texts describes a document. */
interface PdfContent {
  /** Heading of the viewer. */
  readonly Dynamic_Hdr: string;
  /** Below the content server, such as "pdf/terms.pdf". */
  readonly Txt_PDF_URL?: string;
  /** The whole address of the same document elsewhere. */
  readonly Txt_PDF_ExternalURL?: string;
  /** The market wants the document from there. */
  readonly isExternalURLEnabled?: boolean;
}

@Injectable({ providedIn: 'root' })
export class SharedService {
  private readonly common = inject(CommonService);

  /** The rules of one module; none when the market lacks them. */
  getFeatureRules<Name extends keyof FeatureRules>(name: Name): Partial<FeatureRules[Name]> {
    return this.common.getFeatureRuleByKey(name) || {};
  }

  /** Such as "TransactionList.eppButton". */
  isStandInWidget(name: string): boolean {
    return (this.common.getFeatureRuleByKey('standInWidgets') || []).includes(name);
  }

  pdfReader(
    { Dynamic_Hdr, Txt_PDF_URL = '', Txt_PDF_ExternalURL, isExternalURLEnabled }: PdfContent,
    texts?: Partial<PdfTexts>,
  ): void {
    const elsewhere = isExternalURLEnabled && Txt_PDF_ExternalURL;
    const docUrl = elsewhere || this.common.getServerAsset(Txt_PDF_URL);
    this.common.openPDF({ docTitle: Dynamic_Hdr, docUrl }, texts);
  }
}
