import { inject, Injectable } from '@angular/core';
import { Observable, of } from 'rxjs';
import { trusted } from '#base/addresses';
import { BridgeService } from '#core/bridge/bridge-service';
import type { PdfDocument } from '#core/device/pdf';
import { PHONE } from '#core/device/phone';
import { CommonService } from '#core/market/common-service';

/** The phone shows the document at once: no note before it, and no word on permissions. */
const unasked = ['', '', '', '', '', '', '', ''] as const;

/** Opens the documents of certificates, and says whether they have opened. */
@Injectable({ providedIn: 'root' })
export class CertificateFiles {
  private readonly bridge = inject(BridgeService);
  private readonly common = inject(CommonService);
  private readonly hasPhone = inject(PHONE) !== undefined;

  open({ docTitle, docUrl }: PdfDocument, done: string): Observable<boolean> {
    const address = trusted(docUrl);
    if (!address) return of(false);
    if (!this.hasPhone) {
      this.common.openPDF({ docTitle, docUrl: address });
      return of(true);
    }
    return new Observable<boolean>((subscriber) => {
      const tell = (hasOpened: boolean) => () => {
        subscriber.next(hasOpened);
        subscriber.complete();
      };
      this.bridge.showEcdPdf(docTitle, address, docTitle, done, ...unasked, tell(false), tell(true));
    });
  }
}
