import { inject } from '@angular/core';
import Big from 'big.js';
import { catchError, map, of } from 'rxjs';
import { fillIn, joined } from '#base/text';
import { CallFailure } from '#core/calls/failure';
import { MarketDays } from '#core/market/market-days';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { PaymentProvider } from '../shared/payment-provider';
import type { Destination, PaymentOrder, Wish } from '../shared/payment';
import { amountsFor, mostFrom, owesStatement, type PayableCard } from './accounts';
import { CardPaymentApiService } from './card-payment-api-service';
import { text } from './page-texts';
import { type Eligibility, sourcesIn } from './readers';

interface CardDestination extends Destination {
  readonly offers: ReturnType<typeof amountsFor>;
}

/** The customer pays a card of his from one of his accounts. */
export class PayCardFdm extends PaymentProvider<CardDestination> {
  private readonly cards = inject(CardPaymentApiService);
  private readonly marketDays = inject(MarketDays);
  protected readonly text = this.texts(text);
  private readonly trouble = this.flow((): { readonly errorCode?: string } => ({}));
  protected readonly quoteFor = (wish: Wish) => this.cards.cardPaymentRate(wish);

  protected readonly paymentOf = ({ destination, source, amounts, date, recurrence }: PaymentOrder) =>
    this.cards.payment({
      source,
      destinationAccountId: destination.accountId,
      transactionAmount: amounts.destinationAmount,
      date,
      remarks: '',
      beneficiaryAccountCurrencyCode: destination.currency,
      standingInstruction: recurrence,
      quoteId: amounts.quoteId,
    });

  getPayToCardList() {
    // Where the bank wants to know what the money is for, the screens ask.
    if (this.rule('payToCardPurposes')) return 'screens' as const;
    return this.withLoader(this.cards.getCardSourceEligibility()).pipe(
      map((eligibility) =>
        this.offer(eligibility.cards.map((card) => this.destinationOf(card, eligibility))),
      ),
      catchError((why: unknown) => {
        this.trouble.set({ errorCode: why instanceof CallFailure ? why.customCode : undefined });
        return of('unavailable' as const);
      }),
    );
  }

  offers = () =>
    this.road.live(({ destination, amount, side }) =>
      (destination?.offers ?? []).map((offer) => ({
        name: fillIn(this.text[`Txt_${offer.kind}`], {
          amount: this.money(destination?.currency, offer.amount),
        }),
        value: offer.kind,
        checked:
          amount !== undefined && side === 'DESTINATION_ACCOUNT_CURRENCY' && new Big(amount).eq(offer.amount),
      })),
    );

  takeOffer({ payload: { clickedItem } }: Tap<Selection>): void {
    const offer = this.road.need('destination').offers.find(({ kind }) => kind === clickedItem);
    if (offer) this.takeUp(offer.amount);
  }

  setPayCardConfirmationDetailsSiteCatalyst = () =>
    this.tag(['pay cards:confirmation', 'pay cards'], this.road.need('paid'), 'IMMEDIATE');

  setPayCardErrorSiteCatalyst() {
    const { errorCode } = this.trouble.state;
    const error = { errorMessage: 'unable to load', errorCode, errorType: errorCode && 'error' };
    const { overwriteData } = this.tag(['pay cards:unable to load', 'pay cards']);
    return { overwriteData: { ...overwriteData, error } };
  }

  private destinationOf(card: PayableCard, eligibility: Eligibility): CardDestination {
    return {
      accountId: card.accountId,
      accountName: card.cardName,
      displayAccountNumber: card.displayCardNumber,
      currency: card.currencyCode,
      owed: card.outstandingBalance,
      offers: amountsFor(card),
      facts:
        card.paymentDueDate && owesStatement(card)
          ? [{ title: this.text.Lbl_Due, value: this.marketDays.showDay(card.paymentDueDate) }]
          : [],
      sources: sourcesIn(card, eligibility)
        // Money is exchanged only between accounts here.
        .filter(({ isDrawee, currencyCode }) => !isDrawee || currencyCode === card.currencyCode)
        .map((account) => ({
          accountId: account.accountId,
          accountName: joined(', ', account.accountName, account.bankName),
          displayAccountNumber: account.displayAccountNumber,
          currency: account.currencyCode,
          isDrawee: account.isDrawee,
          availableBalance: mostFrom(account, this.appStore.getGlobalConfig().functionsEligible),
        })),
    };
  }
}
