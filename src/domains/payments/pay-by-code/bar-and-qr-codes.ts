import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { needed } from '#core/calls/reply';

/** The codes by which a card is paid, as pictures. The bank says what stands in them, the phone draws them. */
@Injectable({ providedIn: 'root' })
export class BarAndORCodeService {
  private readonly bank = inject(BankService);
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
      .pipe(map((reply) => needed(reply.reference)));
  }
}
