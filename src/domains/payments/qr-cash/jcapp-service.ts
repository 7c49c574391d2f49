/*
 * Talks to the bank about cash from a machine: which accounts can pay, whether an amount is
 * agreed, what the scanned machine holds, and the withdrawal itself. Agreement and machine are
 * kept in the state of cashRoad. withdrawal asks for the agreement itself through preprocess, so
 * an earlier one for the same wish is used again.
 */
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { map, type Observable, of, tap } from 'rxjs';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type PayingAccount, payingAccountIn } from '../shared/paying-accounts';
import { machineIn, preprocessedIn } from './readers';
import { cashRoad, type Preprocessed, type Receipt, type Wish } from './road';

/** Cash from machines at the bank. */
@Injectable({ providedIn: 'root' })
export class JcappService {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);

  accounts(): Observable<readonly PayingAccount[]> {
    return this.bank
      .call('qrCash/getAccounts')
      .pipe(map(({ accountDetails }) => listed(payingAccountIn, listed('sourceAccountId', accountDetails))));
  }

  /** Sees to it that the bank has agreed to this amount from this account. It is asked once for both. */
  preprocess(wish: Wish): Observable<Preprocessed> {
    const { sourceAccountId, transactionAmount } = wish;
    const { state } = cashRoad;
    const last = state.preprocessed;
    // Amounts are compared as numbers, so "100" and "100.00" are the same wish. Before the first
    // agreement the accounts already differ, and Big is not reached without an amount.
    const isSame =
      last?.sourceAccountId === sourceAccountId && new Big(last.transactionAmount).eq(transactionAmount);
    if (isSame) return of(last);
    return this.bank.call('qrCash/preprocess', { body: { sourceAccountId, transactionAmount } }).pipe(
      map((reply) => preprocessedIn(reply, wish)),
      tap((preprocessed) => (state.preprocessed = preprocessed)),
    );
  }

  /**
   * Keeps the code together with the machine that it led to, and tells the caller only that it is
   * done.
   */
  readMachine(content: string): Observable<void> {
    const { state } = cashRoad;
    return this.bank
      .call('qrCash/resolveCode', { body: { content } })
      .pipe(map((reply) => void (state.scanned = { content, qrSnPResponse: machineIn(reply) })));
  }

  /** @param content of the code on the machine that is to pay out. */
  withdrawal(wish: Wish, content: string): Plan<Receipt> {
    // The last request carries controlFlowId and the code but neither account nor amount, so the
    // bank must have agreed to those in the step before.
    return this.steps
      .given({ ...wish, content })
      .ask((order) => this.preprocess(order))
      .stepUp('qrCash')
      .request(
        ({ controlFlowId }) => this.bank.call('qrCash/withdraw', { body: { controlFlowId, content } }),
        { whereToLook: 'accounts' },
      );
  }
}
