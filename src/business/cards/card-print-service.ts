import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { BankService } from '#core/calls/bank-service';
import { needed } from '#core/calls/reply';

/** What a card says besides its name. A secret: drop it as soon as the customer has read it. */
export interface CardPrint {
  readonly accountnoplain: string;
  /** The bank may keep it back. */
  readonly securityCode?: string;
}

/** "4000 0000 0012 345", counted from the left. */
const inFours = (digits: string): string => digits.replace(/\d{4}(?=\d)/g, '$& ');

/** The whole numbers of cards. */
@Injectable({ providedIn: 'root' })
export class CardPrintService {
  private readonly bank = inject(BankService);
  private readonly bridge = inject(BridgeService);

  /** The bank gives it after the step-up "flashDigitalCard" only, and the phone alone can read it. Fails where either doesn't. */
  getCardPrint(clockedAccountNum: string): Observable<CardPrint> {
    return this.bank.step('fetchEncryptedCardNum/ktro_common_noForm', '', { clockedAccountNum }).pipe(
      switchMap(({ accountClusters, encSecurityCode }) =>
        forkJoin({
          number: this.decrypt(needed(accountClusters?.[0]?.objAccountInfoTab?.[0]?.encAccountNo)),
          securityCode: encSecurityCode ? this.decrypt(encSecurityCode) : of(undefined),
        }),
      ),
      map(({ number, securityCode }) => ({ accountnoplain: inFours(number), securityCode })),
    );
  }

  /** Where there is no phone that could read the card, the bank gives its number as it is, after the same step-up. */
  getAccountNumber(cloakedAccountNo: string): Observable<CardPrint> {
    return this.bank
      .call('cards/accountNumber', { body: { cloakedAccountNo } })
      .pipe(map((reply) => ({ accountnoplain: inFours(needed(reply?.[1]?.value)) })));
  }

  private decrypt(encrypted: string): Observable<string> {
    return this.bridge.decryptAESDataFlash(encrypted).pipe(
      map((answer) => {
        if (!answer?.decryptedData) throw new Error('The phone cannot read the card');
        return answer.decryptedData;
      }),
    );
  }
}
