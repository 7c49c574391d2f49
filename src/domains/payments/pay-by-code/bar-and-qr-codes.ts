import { inject, Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { needed, rsData } from '#core/calls/reply';

/** The codes by which a card is paid, as pictures. The bank says what stands in them, the phone draws them. */
@Injectable({ providedIn: 'root' })
export class BarAndORCodeService {
  private readonly bank = inject(AppController);
  private readonly phone = inject(BridgeService);

  qrCode(cardId: string): Observable<string> {
    return this.reference(cardId).pipe(switchMap((reference) => this.phone.r47generateQRImage(reference)));
  }

  barcode(cardId: string): Observable<string> {
    return this.reference(cardId).pipe(switchMap((reference) => this.phone.r47generateBarcode(reference)));
  }

  private reference(cardId: string): Observable<string> {
    return this.bank
      .call('payments/getCardPaymentCode', { body: { cardId } })
      .pipe(map((reply) => needed(rsData(reply).reference)));
  }
}
