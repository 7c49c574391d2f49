import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, switchMap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { type FormReply, granted } from '#core/calls/reply';
import { LumoraController } from '#lumora/providers/lumora-controller';

/** What a card says besides its name. A secret: drop it as soon as the customer has read it. */
export interface CardPrint {
  readonly accountnoplain: string;
  readonly securityCode: string;
}

interface EncryptedCard extends FormReply {
  readonly accountClusters: readonly {
    readonly objAccountInfoTab: readonly { readonly encAccountNo: string }[];
  }[];
  readonly encSecurityCode: string;
}

/** "4000 0000 0012 345", counted from the left. */
const inFours = (digits: string): string => digits.replace(/\d{4}(?=\d)/g, '$& ');

/** The whole numbers of cards. */
@Injectable({ providedIn: 'root' })
export class CardPrintService {
  private readonly controller = inject(LumoraController);
  private readonly bridge = inject(BridgeService);

  /** The bank gives it after the step-up "flashDigitalCard" only, and the phone alone can read it. Fails where either doesn't. */
  getCardPrint(clockedAccountNum: string): Observable<CardPrint> {
    const screenName = 'ktro_common_noForm';
    return this.controller
      .postFormData<EncryptedCard>('fetchEncryptedCardNum', screenName, { screenName, clockedAccountNum })
      .pipe(
        map(granted),
        switchMap((card) => this.decrypt(card)),
      );
  }

  private decrypt({ accountClusters: [cluster], encSecurityCode }: EncryptedCard): Observable<CardPrint> {
    const encrypted = [cluster?.objAccountInfoTab[0]?.encAccountNo ?? '', encSecurityCode];
    return forkJoin(encrypted.map((value) => this.bridge.decryptAESDataFlash(value))).pipe(
      map(([number, code]) => {
        if (!number?.decryptedData || !code?.decryptedData) throw new Error('The phone cannot read the card');
        return { accountnoplain: inFours(number.decryptedData), securityCode: code.decryptedData };
      }),
    );
  }
}
