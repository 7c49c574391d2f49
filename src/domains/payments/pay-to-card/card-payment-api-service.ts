import { inject, Injectable } from '@angular/core';
import { finalize, map, type Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { paymentCurrency } from '../shared/currency';
import type { Quote, Receipt as PaymentReceipt, Recurrence, Wish } from '../shared/payment';
import type { Eligibility, PayableCard, SourceAccount } from './accounts';

declare module '#core/stores/values' {
  interface CustomerValues {
    CardPaymentPersonalSourceAccounts: readonly SourceAccount[];
    CardPaymentDraweeSourceAccounts: readonly SourceAccount[];
  }
}

interface PaymentInput {
  readonly sourceAccountId: string;
  readonly destinationAccountId: string;
  readonly transactionAmount: Decimal;
  readonly remarks?: string;
  readonly transferPurpose?: string;
  readonly transferPurpose_sub?: string;
  readonly paymentScheduleType: 'IMMEDIATE' | 'FUTURE_DATE';
  /** Missing when it is paid at once. */
  readonly futureDatedTransaction?: Day;
  readonly draweeId?: string;
  readonly beneficiaryAccountCurrencyCode?: string;
  readonly standingInstruction?: Recurrence;
  /** Where money is exchanged. */
  readonly quoteId?: string;
}

export interface Receipt extends PaymentReceipt {
  /** Of the account that has paid. Another bank doesn't say. */
  readonly availableBalance?: Decimal;
}

/** The bank's side of paying a card. What it says stands in the customer store, where other screens find it. */
@Injectable({ providedIn: 'root' })
export class CardPaymentApiService {
  private readonly bank = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly steps = inject(Steps);

  /** The cards that can be paid now. */
  loadCards(): Observable<readonly PayableCard[]> {
    return this.getCardSourceEligibility().pipe(
      map((reply) => {
        const cards = this.payCardResponseHandler(reply);
        this.updateCustStore(reply, cards);
        return cards;
      }),
    );
  }

  /** All cards of his profile that take a payment, also one that comes from none of his accounts. */
  loadOwnCards(): Observable<readonly PayableCard[]> {
    return this.getCardSourceEligibility().pipe(map((reply) => this.ownCards(reply)));
  }

  getCardSourceEligibility(): Observable<Eligibility> {
    return this.bank
      .post<ServiceReply<{ CardPaymentsSrcAcctEligibilityResponse: Eligibility }>>(
        'payments',
        'getCardPaymentSourceAccounts',
      )
      .pipe(map((reply) => rsData(reply).CardPaymentsSrcAcctEligibilityResponse));
  }

  /** Those of them that are in his profile. */
  ownCards({ cardDetails = [] }: Eligibility): readonly PayableCard[] {
    const own = accountsIn(this.store.getCustomerProfile(), categories.cards);
    return cardDetails
      .filter(({ accountId }) => own.some(({ cloakedAccountNo }) => cloakedAccountNo === accountId))
      .map(({ accountId, ...card }) => ({ ...card, cardId: accountId }));
  }

  /** Those of his profile that some account can pay. */
  payCardResponseHandler(reply: Eligibility): readonly PayableCard[] {
    return this.ownCards(reply)
      .map((card) => ({
        ...card,
        personalSourceAccountIds: this.setValidPersonalAcc(card.personalSourceAccountIds, reply),
        draweeSourceAccountIds: this.setValidDraweeAcc(card.draweeSourceAccountIds, reply),
      }))
      .filter((card) => card.personalSourceAccountIds.length + card.draweeSourceAccountIds.length > 0);
  }

  /** Accounts in other currencies can't pay. */
  private setValidPersonalAcc(
    ids: PayableCard['personalSourceAccountIds'],
    { personalSourceAccounts = [] }: Eligibility,
  ): PayableCard['personalSourceAccountIds'] {
    const currency = paymentCurrency(this.store, this.utils);
    this.store.addCustStore('businessPrimaryCurrency', currency);
    return ids.filter(({ accountId }) =>
      personalSourceAccounts.some((one) => one.accountId === accountId && one.currencyCode === currency),
    );
  }

  private setValidDraweeAcc(
    ids: PayableCard['draweeSourceAccountIds'],
    { draweeSourceAccounts = [] }: Eligibility,
  ): PayableCard['draweeSourceAccountIds'] {
    return ids.filter(({ accountId }) => draweeSourceAccounts.some((one) => one.accountId === accountId));
  }

  private updateCustStore(
    { personalSourceAccounts, draweeSourceAccounts }: Eligibility,
    cards: readonly PayableCard[],
  ): void {
    this.store.addCustStore('CardPaymentDestAccounts', cards);
    this.store.addCustStore('CardPaymentDraweeSourceAccounts', draweeSourceAccounts);
    this.store.addCustStore('CardPaymentPersonalSourceAccounts', personalSourceAccounts);
    this.store.addCustStore('showPaytoCard', Boolean(personalSourceAccounts ?? draweeSourceAccounts));
  }

  /** Who can pay this card. */
  sourcesFor({ personalSourceAccountIds, draweeSourceAccountIds }: PayableCard): readonly SourceAccount[] {
    const ids = [...personalSourceAccountIds, ...draweeSourceAccountIds].map(({ accountId }) => accountId);
    const personal = this.store.getCustStore('CardPaymentPersonalSourceAccounts') ?? [];
    const drawees = this.store.getCustStore('CardPaymentDraweeSourceAccounts') ?? [];
    return [...personal, ...drawees].filter(({ accountId }) => ids.includes(accountId));
  }

  cardPaymentRate(wish: Wish): Observable<Quote> {
    return this.bank.post<ServiceReply<Quote>>('payments', 'cardPaymentRate', wish).pipe(map(rsData));
  }

  payment(input: PaymentInput): Plan<Receipt> {
    const order = this.steps.given(prepareCardPreprocessPaymentRequest(input));
    const preprocess = (request: object) =>
      this.bank.post<ServiceReply<{ readonly controlFlowId: string }>>(
        'payments',
        'cardPaymentPreprocess',
        request,
      );
    // The bank holds a rate from its review on: it would run out while the customer looks for his code.
    const reviewed = input.quoteId
      ? order.ask(preprocess).stepUp('payToCard')
      : order.stepUp('payToCard').ask(preprocess);
    return reviewed.request(
      ({ controlFlowId }) =>
        this.bank
          .post<ServiceReply<Receipt>>('payments', 'cardPayment', { controlFlowId })
          // Whatever comes of it, what can be paid is to be asked for anew.
          .pipe(finalize(() => this.store.addCustStore('CardPaymentDestAccounts'))),
      { whereToLook: 'accounts' },
    );
  }
}

const prepareCardPreprocessPaymentRequest = ({ transferPurpose_sub, ...input }: PaymentInput) => ({
  CardPaymentPreprocessRequest: {
    ...input,
    transferCurrencyIndicator: 'DESTINATION',
    chargeBearer: 'OUR',
    paymentSource: input.draweeId ? 'DRAWEE' : 'PERSONAL',
    subTransferPurpose: transferPurpose_sub,
  },
});
