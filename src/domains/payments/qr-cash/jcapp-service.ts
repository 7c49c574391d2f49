import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { map, type Observable, of, tap } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { PayingAccount } from '../shared/paying-account';
import type { Machine } from './machine';
import { cashRoad, type Preprocessed, type Receipt, type Wish } from './road';

/** Cash from machines at the bank. */
@Injectable({ providedIn: 'root' })
export class JcappService {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);

  accounts(): Observable<readonly PayingAccount[]> {
    return this.ask<{ readonly accountDetails: readonly PayingAccount[] }>('getAccounts').pipe(
      map(({ accountDetails }) => accountDetails),
    );
  }

  /** Sees to it that the bank has agreed to this amount from this account. It is asked once for both. */
  preprocess({ sourceAccountId, transactionAmount }: Wish): Observable<Preprocessed> {
    const { state } = cashRoad;
    const last = state.preprocessed;
    const isSame =
      last?.sourceAccountId === sourceAccountId && new Big(last.transactionAmount).eq(transactionAmount);
    if (isSame) return of(last);
    return this.ask<Preprocessed>('preprocess', { sourceAccountId, transactionAmount }).pipe(
      tap((preprocessed) => (state.preprocessed = preprocessed)),
    );
  }

  readMachine(content: string): Observable<void> {
    const { state } = cashRoad;
    return this.ask<Machine>('resolveCode', { content }).pipe(
      map((qrSnPResponse) => void (state.scanned = { content, qrSnPResponse })),
    );
  }

  /** @param content of the code on the machine that is to pay out. */
  withdrawal(wish: Wish, content: string): Plan<Receipt> {
    return this.steps
      .given({ ...wish, content })
      .prepare((order) => this.preprocess(order))
      .stepUp('qrCash')
      .request(
        ({ controlFlowId }) =>
          this.bank.post<ServiceReply<Receipt>>('qrCash', 'withdraw', { controlFlowId, content }),
        { whereToLook: 'accounts' },
      );
  }

  private ask<Data>(operation: string, question?: object): Observable<Data> {
    return this.bank.post<ServiceReply<Data>>('qrCash', operation, question).pipe(map(rsData));
  }
}
