import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { finalize, map, type Observable } from 'rxjs';
import type { Request } from '#bank/calls';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { usualCurrency } from '../shared/currency';
import {
  isLater,
  type Quote,
  quoteIn,
  type Recurrence,
  reviewIn,
  whereToLookFor,
  type Wish,
} from '../shared/payment';
import type { PayableCard, SourceAccount } from './accounts';
import { type Eligibility, eligibilityIn, type Receipt, receiptIn, sourcesIn } from './readers';

declare module '#core/stores/values' {
  interface CustomerValues {
    CardPaymentPersonalSourceAccounts: readonly SourceAccount[];
    CardPaymentDraweeSourceAccounts: readonly SourceAccount[];
  }
}

interface PaymentInput {
  readonly source: { readonly accountId: string; readonly isDrawee?: boolean };
  /** The card. */
  readonly destinationAccountId: string;
  readonly transactionAmount: Decimal;
  /** Today, unless it is a later day. */
  readonly date?: Day;
  readonly remarks: string;
  readonly transferPurpose?: string;
  readonly transferPurpose_sub?: string;
  /** Where a payment can repeat, or be exchanged. */
  readonly beneficiaryAccountCurrencyCode?: string;
  readonly standingInstruction?: Recurrence;
  readonly quoteId?: string;
}

/** The bank's side of paying a card. What it says stands in the customer store, where other screens find it. */
@Injectable({ providedIn: 'root' })
export class CardPaymentApiService {
  private readonly bank = inject(BankService);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly steps = inject(Steps);

  /** The cards that can be paid now. Others find them in the store, with the accounts in his usual currency. */
  loadCards(currency?: string): Observable<readonly PayableCard[]> {
    const usual = usualCurrency(this.store, this.utils);
    return this.getCardSourceEligibility().pipe(
      map((eligibility) => {
        const cards = this.payCardResponseHandler(eligibility, usual);
        this.updateCustStore(eligibility, cards);
        return currency ? this.payCardResponseHandler(eligibility, currency) : cards;
      }),
    );
  }

  /** All cards of his profile that take a payment, also one that comes from none of his accounts. */
  loadOwnCards(): Observable<readonly PayableCard[]> {
    return this.getCardSourceEligibility().pipe(map(({ cards }) => cards));
  }

  getCardSourceEligibility(): Observable<Eligibility> {
    const profile = this.store.getCustomerProfile();
    const mask = this.store.getGlobalConfig().getMaskCharacter();
    return this.bank
      .call('payments/getCardPaymentSourceAccounts')
      .pipe(
        map(({ CardPaymentsSrcAcctEligibilityResponse }) =>
          eligibilityIn(needed(CardPaymentsSrcAcctEligibilityResponse), profile, mask),
        ),
      );
  }

  /** Those that some account can pay in this currency. */
  private payCardResponseHandler(eligibility: Eligibility, currency: string): readonly PayableCard[] {
    return eligibility.cards
      .map((card) => ({
        ...card,
        currencyCode: card.currencyCode || currency,
        personalSourceAccountIds: this.setValidPersonalAcc(
          card.personalSourceAccountIds,
          eligibility,
          currency,
        ),
        draweeSourceAccountIds: this.setValidDraweeAcc(card.draweeSourceAccountIds, eligibility),
      }))
      .filter((card) => card.personalSourceAccountIds.length + card.draweeSourceAccountIds.length > 0);
  }

  /** Accounts in other currencies can't pay. */
  private setValidPersonalAcc(
    ids: readonly string[],
    { personalSourceAccounts = [] }: Eligibility,
    currency: string,
  ): readonly string[] {
    return ids.filter((id) =>
      personalSourceAccounts.some((one) => one.accountId === id && one.currencyCode === currency),
    );
  }

  private setValidDraweeAcc(
    ids: readonly string[],
    { draweeSourceAccounts = [] }: Eligibility,
  ): readonly string[] {
    return ids.filter((id) => draweeSourceAccounts.some(({ accountId }) => accountId === id));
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
  sourcesFor(card: PayableCard): readonly SourceAccount[] {
    return sourcesIn(card, {
      personalSourceAccounts: this.store.getCustStore('CardPaymentPersonalSourceAccounts'),
      draweeSourceAccounts: this.store.getCustStore('CardPaymentDraweeSourceAccounts'),
    });
  }

  cardPaymentRate(wish: Wish): Observable<Quote> {
    return this.bank.call('payments/cardPaymentRate', { body: wish }).pipe(map(quoteIn));
  }

  payment(input: PaymentInput): Plan<Receipt> {
    const order = this.steps.given(prepareCardPreprocessPaymentRequest(input));
    const preprocess = (body: Preprocessed) =>
      this.bank.call('payments/cardPaymentPreprocess', { body }).pipe(map(reviewIn));
    // The bank holds a rate from its review on: it would run out while the customer looks for his code.
    const reviewed = input.quoteId
      ? order.ask(preprocess).stepUp('payToCard')
      : order.stepUp('payToCard').ask(preprocess);
    return reviewed.request(
      ({ controlFlowId }) =>
        this.bank.call('payments/cardPayment', { body: { controlFlowId } }).pipe(
          map(receiptIn),
          // Whatever comes of it, what can be paid is to be asked for anew.
          finalize(() => this.store.addCustStore('CardPaymentDestAccounts')),
        ),
      { whereToLook: whereToLookFor(input.date) },
    );
  }
}

type Preprocessed = Request<'payments/cardPaymentPreprocess'>['body'];

const prepareCardPreprocessPaymentRequest = ({ source, date, ...input }: PaymentInput): Preprocessed => ({
  CardPaymentPreprocessRequest: {
    sourceAccountId: source.accountId,
    transactionAmount: input.transactionAmount,
    transferCurrencyIndicator: 'DESTINATION_ACCOUNT_CURRENCY',
    destinationAccountId: input.destinationAccountId,
    chargeBearer: 'OUR',
    remarks: input.remarks,
    // Nothing of what nobody was asked for.
    transferPurpose: input.transferPurpose || undefined,
    subTransferPurpose: input.transferPurpose_sub || undefined,
    paymentSource: source.isDrawee ? 'DRAWEE' : 'PERSONAL',
    ...(isLater(date)
      ? { paymentScheduleType: 'FUTURE_DATE', futureDatedTransaction: { scheduleDate: date } }
      : { paymentScheduleType: 'IMMEDIATE' }),
    draweeId: source.isDrawee ? source.accountId : undefined,
    beneficiaryAccountCurrencyCode: input.beneficiaryAccountCurrencyCode,
    standingInstruction: input.standingInstruction,
    quoteId: input.quoteId,
  },
});
