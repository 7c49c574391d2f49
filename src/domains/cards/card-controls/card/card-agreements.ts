/*
 * Fetches a credit card's agreement by the card's id and hands on the PDF from the reply, once
 * `needed` has checked it.
 */
import { Injectable } from '@angular/core';
import { map } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';

@Injectable({ providedIn: 'root' })
export class CardAgreements extends ApiBase {
  /** The contract of a credit card. */
  getIndCredAgreementBase64PDF(cardId: string) {
    return this.call('cards/creditAgreement', { body: { cardId } }).pipe(
      map(({ pdfBinary }) => needed(pdfBinary)),
    );
  }
}
