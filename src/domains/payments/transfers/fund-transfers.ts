/*
 * Carries the calls to the bank for transfers: accounts and payees, the details of one payee, a
 * rate, and the transfer itself. Lists, details and rates pass through readers, so callers get the
 * app's records and not the bank's replies. A transfer runs in a fixed order: a preprocess call
 * that becomes the review, a step-up, then the final request. Flow PT0 takes its own branch for
 * the rate and for the preprocess, because there the destination is named as an account and not as
 * a payee.
 */
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { AppUtils } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import {
  isLater,
  type PaymentOrder,
  type Quote,
  quoteIn,
  reviewIn,
  whereToLookFor,
  type Wish,
} from '../shared/payment';
import { orPending } from '../shared/pending-review';
import {
  routeOf,
  type TransferAccounts,
  type TransferDestination,
  type TransferReceipt,
} from './destinations';
import type { Answers } from './fields';
import { accountsIn, payeeDetailsIn } from './readers';

/**
 * Either newPayee or payeeId goes out, not both. Somebody new has just the placeholder 'NEW' as
 * his accountId, which would mean nothing as a payeeId.
 */
const payeeOf = ({ accountId, newPayee, currency }: TransferDestination) => ({
  ...(newPayee ? { newPayee } : { payeeId: accountId }),
  transactionCurrencyCode: currency,
});

@Injectable({ providedIn: 'root' })
export class FundTransfers {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);

  getAccounts(): Observable<TransferAccounts> {
    // Read when the method is called, not when the reply comes. Own accounts get their names,
    // numbers and currencies from it.
    const profile = this.store.getCustomerProfile();
    return this.bank.call('payments/getPayeeList').pipe(map((reply) => accountsIn(reply, profile)));
  }

  getPayeeDetails(payeeId: string): Observable<ReturnType<typeof payeeDetailsIn>> {
    const localCurrency = this.utils.getLocalCurrency();
    return this.bank
      .call('payeeDetails/payeeIdDetails', { uri: [payeeId] })
      .pipe(map((reply) => payeeDetailsIn(reply, localCurrency)));
  }

  getRate(
    { sourceAccountId, amount, transferCurrencyIndicator }: Wish,
    destination: TransferDestination,
  ): Observable<Quote> {
    const { flow, accountId: destinationAccountId, currency: transactionCurrencyCode } = destination;
    const body = {
      sourceAccountId,
      amount,
      transferCurrencyIndicator,
      ...(flow === 'PT0' ? { destinationAccountId, transactionCurrencyCode } : payeeOf(destination)),
    };
    return this.bank.call('payments/fundTransferRate', { body }).pipe(map(quoteIn));
  }

  /**
   * The final call has nothing but controlFlowId in its body, so whatever the bank is to know of
   * the order must go out with the preprocess.
   */
  transfer(order: PaymentOrder<TransferDestination>, answers: Answers): Plan<TransferReceipt> {
    return this.steps
      .given({ order, answers })
      .ask((values) => this.preprocess(values.order, values.answers).pipe(map(reviewIn)))
      .stepUp('fundTransfer')
      .request(
        ({ controlFlowId }) =>
          this.bank
            .call('payments/fundTransfer', { body: { controlFlowId } })
            .pipe(orPending<TransferReceipt>({ isPendingReview: true })),
        { whereToLook: whereToLookFor(order.date) },
      );
  }

  private preprocess(
    { destination, source, amounts, date, recurrence }: PaymentOrder<TransferDestination>,
    { transferPurpose, paymentPriority, remarks = '', additionalField, ...answers }: Answers,
  ) {
    // The amount sent is the one that arrives, which is why the PT0 body below names the
    // destination's currency. A date that isn't later gives IMMEDIATE and no scheduleDate.
    const shared = {
      sourceAccountId: source.accountId,
      transactionAmount: amounts.destinationAmount,
      quoteId: amounts.quoteId,
      transferPurpose,
      remarks,
      paymentScheduleType: isLater(date) ? 'FUTURE_DATE' : 'IMMEDIATE',
      scheduleDate: isLater(date) ? date : undefined,
      recurrence,
    } as const;
    if (destination.flow === 'PT0')
      return this.bank.call('payments/personalDomesticPreprocess', {
        body: {
          ...shared,
          destinationAccountId: destination.accountId,
          transferCurrencyIndicator: 'DESTINATION_ACCOUNT_CURRENCY',
        },
      });
    // Partner answers that were not given go out as empty texts, so farthreadFields has its four
    // keys whenever it is sent.
    const { nationalID = '', beneAddress = '', bankCode = '', taxId = '' } = answers;
    // An answer goes out only with the flow that takes it: the form gives a paymentPriority to
    // payees of other flows too, and here it is dropped unless the flow is PT2.
    return this.bank.call('payments/transferPreprocess', {
      body: {
        ...shared,
        ...payeeOf(destination),
        paymentPriority: destination.flow === 'PT2' ? paymentPriority : undefined,
        additionalField: (destination.flow === 'PT5' && additionalField) || undefined,
        farthreadFields:
          routeOf(destination) === 'FARTHREAD' ? { nationalID, beneAddress, bankCode, taxId } : undefined,
      },
    });
  }
}
