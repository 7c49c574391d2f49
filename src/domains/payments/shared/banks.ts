import { Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';

export interface Bank {
  readonly bankIdentifierCode: string;
  readonly bankName: string;
  /** What some countries want behind the code of a new payee's bank. */
  readonly bankIndication?: string;
}

/** Some banks go by their names alone. */
export const isSameBank = (one: Bank, other: Bank | undefined): boolean =>
  one.bankIdentifierCode === other?.bankIdentifierCode &&
  (one.bankIdentifierCode !== '' || one.bankName === other.bankName);

@Injectable({ providedIn: 'root' })
export class Banks extends ApiBase {
  /** The other banks of the country. */
  getBankList(): Observable<readonly Bank[]> {
    return this.call('payments/bankList').pipe(
      map(({ bankInformationList }) =>
        listed('bankName', bankInformationList).map((told) => ({ bankIdentifierCode: '', ...told })),
      ),
    );
  }
}
