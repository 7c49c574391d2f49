import { inject, Injectable } from '@angular/core';
import { BridgeService } from '#core/bridge/bridge-service';
import { LumoraService } from '#lumora/stores/lumora-service';

interface Texts {
  readonly Lbl_Agreement: string;
  readonly Txt_PDF_Filename: string;
  readonly Txt_NoAgreement: string;
}

/** What customers agree to when they borrow, as the phone shows it. */
@Injectable({ providedIn: 'root' })
export class Agreements {
  private readonly phone = inject(BridgeService);
  private readonly lumora = inject(LumoraService);

  /** A PDF as Base64. The bank may not have sent it. */
  show(pdf: string | undefined, texts: Texts, onFailure?: () => void): void {
    const { Lbl_Agreement: pdfHeaderLabel, Txt_PDF_Filename: pdfFileName, Txt_NoAgreement: message } = texts;
    const fail = () => {
      onFailure?.();
      this.lumora.showToastMessage({ message, srMessage: message });
    };
    if (!pdf) return fail();
    this.phone
      .r47GetPDFObservable(pdf, { pdfHeaderLabel, pdfFileName, isLumora: 'YES' })
      .subscribe({ error: fail });
  }
}
