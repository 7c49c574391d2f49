/*
 * Puts the calls for paying and saving payees at other UK banks behind typed methods. Accounts and
 * rates are fetched directly and mapped by readers, while saving and paying are built as step-up
 * plans. For a payment, preprocess sends the whole order first and the transfer then refers to it.
 */
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import {
  isLater,
  type PaymentOrder,
  type Quote,
  quoteIn,
  type Receipt,
  reviewIn,
  whereToLookFor,
  type Wish,
} from '../shared/payment';
import type { CheckedPayee, ExternalAccounts, NewPayee, Particulars, Receiver } from './payees';
import { accountsIn } from './readers';

@Injectable({ providedIn: 'root' })
export class ExternalDomestic {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);

  getAccounts(): Observable<ExternalAccounts> {
    const profile = this.store.getCustomerProfile();
    return this.bank
      .call('payments/externalDomesticAccounts')
      .pipe(map((reply) => accountsIn(reply, profile)));
  }

  getFxrateDetails(wish: Wish): Observable<Quote> {
    return this.bank.call('payments/externalDomesticRate', { body: wish }).pipe(map(quoteIn));
  }

  externalDomesticAdhocNameCheck(body: NewPayee) {
    return this.bank.call('payments/externalDomesticAdhocNameCheck', { body });
  }

  externalDomesticSavePayee({ payee }: CheckedPayee, whereToLook: WhereToLook) {
    return this.steps
      .given(payee)
      .stepUp('externalDomesticPayee')
      .request((body) => this.bank.call('payments/externalDomesticSavePayee', { body }), { whereToLook });
  }

  /** To somebody whom the customer has saved, or has not. */
  externalDomesticAdhocTransfer(order: PaymentOrder<Receiver>, particulars: Particulars): Plan<Receipt> {
    // The order's details go out in preprocess. The transfer sends nothing but the controlFlowId,
    // so the steps have to stay in this order.
    return this.steps
      .given({ order, particulars })
      .ask((values) => this.preprocess(values.order, values.particulars))
      .stepUp('externalDomestic')
      .request(
        ({ controlFlowId }) =>
          this.bank.call('payments/externalDomesticAdhocTransfer', { body: { controlFlowId } }),
        { whereToLook: whereToLookFor(order.date) },
      );
  }

  private preprocess(
    { destination, source, amounts, date, recurrence }: PaymentOrder<Receiver>,
    { transferPurpose, savePayeeAs }: Particulars,
  ) {
    // Either adhocPayee or payeeId goes out, never both. A saved payee with accountId 7 gives
    // payeeId 7. Somebody new has the accountId NEW, which isn't sent: his details go instead,
    // with savePayeeAs as his nickname and savePayee true if he is to be saved.
    const { adhoc, accountId: payeeId } = destination;
    const payee = adhoc && {
      adhocPayee: { ...adhoc.payee, payeeNickName: savePayeeAs ?? adhoc.payee.payeeNickName },
      savePayee: savePayeeAs !== undefined,
    };
    // The amount is what leaves the account, in its own currency. Unless isLater holds for the
    // date, scheduleDate is undefined.
    const body = {
      ...(payee ?? { payeeId }),
      sourceAccountId: source.accountId,
      transactionAmount: amounts.sourceAmount,
      chargeBearer: 'SOURCE',
      transferCurrencyIndicator: 'SOURCE_ACCOUNT_CURRENCY',
      transferPurpose,
      quoteId: amounts.quoteId,
      scheduleDate: isLater(date) ? date : undefined,
      recurrence,
    } as const;
    return this.bank.call('payments/externalDomesticPreprocess', { body }).pipe(map(reviewIn));
  }
}
