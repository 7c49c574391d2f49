/*
 * Makes the bank calls of an FPS transfer and turns the replies into the types that the screens
 * use. The customer first gets his details and a payee, then a quote, and payment finally builds
 * the plan that reviews, steps up and sends the order. The service keeps no state of its own:
 * profile, limits and rules are read from the stores at each call. Reply shapes are handled by the
 * readers, so callers never see the raw answers.
 */
import { refusal } from '#core/calls/failure';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { dataOr } from '#business/api/answers';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { type Availability, AvailabilityApi, fpsMode, isDown } from '../shared/availability';
import { orPending, transactionPendingReview } from '../shared/pending-review';
import { type Quote, quoteIn, reviewIn, whereToLookFor } from '../shared/payment';
import { banksIn } from './receiving-bank';
import { type Proxy, proxyIn } from './proxies';
import { detailsIn, payeeIn } from './readers';
import { isUnreachable } from './tags';
import {
  isAbove,
  type Order,
  type Payee,
  type Receipt,
  type ReceivingBanks,
  type Target,
  type TransferDetails,
  type Wish,
} from './transfers';

/** The bank also says yes, and then that the payee can't be reached. */
function unlessUnreachable(reply: Receipt): Receipt {
  // Used within map, where a throw turns into an error of the stream. A receipt with such a code
  // therefore reaches the caller as a refusal, not as a success; one with no code or another code
  // passes unchanged.
  const { confirmationErrorCode: code } = reply;
  if (code && isUnreachable(code)) throw refusal({ code });
  return reply;
}

@Injectable({ providedIn: 'root' })
export class FpsTransferService {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);
  private readonly common = inject(CommonService);
  private readonly appStore = inject(AppStore);
  private readonly availability = inject(AvailabilityApi);
  private readonly utils = inject(AppUtils);

  /** It is much for somebody whom the customer hasn't saved. */
  isRisky(amount: Decimal, currency: string): boolean {
    // Thresholds are kept by currency. A currency without one never warns, whatever the amount,
    // and neither does any amount while the feature rule is off.
    const threshold = this.appStore.getGlobalConfig().fraudWarningThreshold[currency];
    const warns = this.common.getFeatureRuleByKey('showAmountBasedFraudAlert');
    return warns && threshold !== undefined && isAbove(amount, threshold);
  }

  /** Whether payments reach anybody at present. Where the bank can't say, they do. */
  isUp(): Observable<boolean> {
    // A failed availability call becomes an empty answer, so this yields true or false where the
    // call alone would have failed.
    return this.availability.serviceAvailability().pipe(
      dataOr<Availability, Availability>({}),
      map((modes) => !isDown(modes, fpsMode)),
    );
  }

  getDetails(): Observable<TransferDetails> {
    // Read when the method is called, not when the answer arrives, so the details fit the profile
    // that the request was made under.
    const profile = this.appStore.getCustomerProfile();
    return this.bank
      .call('payments/fpsPayeeList')
      .pipe(map((reply) => detailsIn(reply, profile, this.utils.getLocalCurrency())));
  }

  /** Who gets money by it. Fails where nobody does, or not at this bank, or not in this currency. */
  findPayee(payee: Proxy, { bankCode, destinationCurrency }: Partial<Target> = {}): Observable<Payee> {
    // The normalized proxy is used twice: for the request, and again when the reply is read. The
    // bank may send the number back masked, as '•••• 0102', and the payee must keep the full
    // number that was asked for.
    const asked = proxyIn(payee);
    return this.bank
      .call('payments/fpsProxyDetails', { body: { ...asked, bankCode, destinationCurrency } })
      .pipe(map((reply) => payeeIn(reply, asked)));
  }

  /**
   * Both lists go through the same reader and stay apart, so the popular banks can be shown on
   * their own.
   */
  getReceivingBanks(): Observable<ReceivingBanks> {
    return this.bank
      .call('payments/BeneficiaryBankDetails', { query: { beneficiaryType: 'FASTER_PAYMENT_SERVICES' } })
      .pipe(
        map(({ popularBanks, otherBanks }) => ({
          popularBanks: banksIn(popularBanks),
          otherBanks: banksIn(otherBanks),
        })),
      );
  }

  fxrateFpsDetails(wish: Wish): Observable<Quote> {
    return this.bank.call('payments/fxrateFpsDetails', { body: wish }).pipe(map(quoteIn));
  }

  /** The bank holds the rate from its review on, so that the customer has all the time that his step-up takes. */
  payment(order: Order): Plan<Receipt> {
    // The steps build on each other. The review's answer carries the controlFlowId, and the final
    // request sends only that, not the order again. Within the request, orPending stands before
    // unlessUnreachable, so a receipt it supplies for a pending transfer passes the same check.
    // The transfer date decides where the customer is told to look if the outcome stays unknown.
    return this.steps
      .given(order)
      .ask((body) => this.bank.call('payments/fpsTransferPreprocess', { body }).pipe(map(reviewIn)))
      .stepUp('fpsTransfer')
      .request(
        ({ controlFlowId }) =>
          this.bank
            .call('payments/fpsFundTransfer', { body: { controlFlowId } })
            .pipe(
              orPending<Receipt>({ confirmationErrorCode: transactionPendingReview }),
              map(unlessUnreachable),
            ),
        { whereToLook: whereToLookFor(order.transferDate) },
      );
  }
}
