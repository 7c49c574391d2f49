/*
 * Supplies the pages with what is particular to paying cards, on top of the shared
 * PaymentProvider. The bank's eligibility is turned into destinations that carry their own offers
 * and sources; the pages then read the chosen one from the road, and paymentOf turns the finished
 * order into calls of CardPaymentApiService. A second, smaller state remembers why loading failed
 * and whether the customer has gone to the instalments, since what he owes has to be read again
 * after that.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { catchError, distinctUntilChanged, map, type Observable, of, startWith, switchMap, tap } from 'rxjs';
import { fillInName, joined } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import { CallFailure } from '#core/calls/failure';
import { MarketDays } from '#core/market/market-days';
import { EppBookingService, instalmentRules } from '#domains/lending/card-instalments/public';
import { payLaterText } from '#domains/lending/instalment-pages/public';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { usualCurrency } from '../shared/currency';
import { PaymentProvider } from '../shared/payment-provider';
import type { Destination, PaymentOrder, Wish } from '../shared/payment';
import { amountsFor, mostFrom, owesStatement, type PayableCard } from './accounts';
import { CardPaymentApiService } from './card-payment-api-service';
import { text } from './page-texts';
import { type Eligibility, sourcesIn } from './readers';

/**
 * The offers are worked out when the card is read, so they are as old as that reply.
 */
interface CardDestination extends Destination {
  readonly cardId: string;
  readonly offers: ReturnType<typeof amountsFor>;
}

interface Visit {
  /** Why no card can be paid. */
  readonly errorCode?: string;
  /** He is at the instalments, and owes less when he comes back. */
  readonly isAside?: boolean;
}

/** The customer pays a card of his from one of his accounts. */
export class PayCardFdm extends PaymentProvider<CardDestination> {
  private readonly cards = inject(CardPaymentApiService);
  private readonly marketDays = inject(MarketDays);
  private readonly instalments = inject(EppBookingService);
  private readonly instalmentRules = instalmentRules();
  private readonly features = inject(FeatureLinks);
  private readonly later = this.texts(payLaterText);
  protected readonly text = this.texts(text);
  private readonly visit = this.pageRoad((): Visit => ({}));
  protected readonly quoteFor = (wish: Wish) => this.cards.cardPaymentRate(wish);

  /**
   * The amount is the one in the card's currency, as the request names the destination's currency
   * for it. A quoteId also changes the order of steps in the service: the review is then asked for
   * before the step-up.
   */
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

  /**
   * Answers at once with 'screens', before the bank is asked anything. Otherwise the word comes
   * from offer, or is 'unavailable' when loading or offering fails.
   */
  getPayToCardList() {
    // Where the bank wants to know what the money is for, the screens ask.
    if (this.rule('payToCardPurposes')) return 'screens' as const;
    return this.withLoader(this.getPayable()).pipe(
      map((cards) => this.offer(cards)),
      catchError((why: unknown) => {
        // Kept for the error page's tag, which is built later. Failures other than a CallFailure
        // leave no code.
        this.visit.set({ errorCode: why instanceof CallFailure ? why.customCode : undefined });
        return of('unavailable' as const);
      }),
    );
  }

  /**
   * Takes the eligibility itself and not loadCards, so the customer store stays untouched and
   * cards that no account can pay still reach offer.
   */
  protected getPayable() {
    return this.cards
      .getCardSourceEligibility()
      .pipe(map((eligibility) => eligibility.cards.map((card) => this.destinationOf(card, eligibility))));
  }

  offers = () =>
    this.backFromAside().pipe(
      switchMap(() =>
        this.road.live(({ destination, amount, side }) =>
          (destination?.offers ?? []).map((offer) => ({
            name: fillInName(this.text[`Txt_${offer.kind}`], {
              amount: this.money(destination?.currency, offer.amount),
            }),
            value: offer.kind,
            checked:
              amount !== undefined &&
              side === 'DESTINATION_ACCOUNT_CURRENCY' &&
              new Big(amount).eq(offer.amount),
          })),
        ),
      ),
    );

  /** Once he is back from the instalments, the bank is asked again for what he owes. */
  private backFromAside(): Observable<unknown> {
    // Usually there is nothing to wait for, and the offers follow at once.
    if (!this.visit.state.isAside) return of(undefined);
    return this.getPayable().pipe(
      tap((cards) => {
        // The road gets the new figures before the flag is cleared. If the call fails, the flag
        // stays set and the next visit to the offers asks again.
        this.road.set(this.renewed(cards));
        this.visit.set({ isAside: false });
      }),
    );
  }

  /**
   * The tapped item is the value given in offers, which is the offer's kind. A kind that the card
   * no longer offers changes nothing.
   */
  takeOffer({ payload: { clickedItem } }: Tap<Selection>): void {
    const offer = this.road.need('destination').offers.find(({ kind }) => kind === clickedItem);
    if (offer) this.takeUp(offer.amount);
  }

  /** What is left of the card's latest statement can be paid month by month, if it is enough for that. */
  getLoanBanner = () =>
    this.road
      .live(({ destination }) => destination?.cardId)
      .pipe(
        distinctUntilChanged(),
        switchMap((cardId) =>
          cardId && this.instalmentRules.convertsStatements ? this.loanBannerFor(cardId) : of([]),
        ),
        startWith([]),
      );

  /**
   * One line or none. A failure counts as none, so the banner can't keep anyone from paying. The
   * payload carries the card on to convertStatement.
   */
  private loanBannerFor(cardId: string): Observable<readonly (Line & Tap<string>)[]> {
    const {
      lbl_paylater_payToCardNative_title: title,
      lbl_paylater_payToCardNative_desc: note,
      lbl_paylater_payToCardNative_icon: imageIcon,
    } = this.later;
    return this.instalments.getConvertibleStatement(cardId).pipe(
      map((statement) => (statement ? [{ title, note, imageIcon, payload: cardId }] : [])),
      catchError(() => of([])),
    );
  }

  convertStatement({ payload: cardId }: Tap<string>): Promise<void> {
    // Set before leaving, as offers reads it on the way back to decide whether to load again.
    this.visit.set({ isAside: true });
    return this.features.open('LVQSTATEMENT', { cardId });
  }

  setPayCardConfirmationDetailsSiteCatalyst = () =>
    this.tag(['pay cards:confirmation', 'pay cards'], this.road.need('paid'), 'IMMEDIATE');

  /**
   * Without a code errorType is left undefined too, so the tag claims no type for an unknown
   * failure.
   */
  setPayCardErrorSiteCatalyst() {
    const { errorCode } = this.visit.state;
    const error = { errorMessage: 'unable to load', errorCode, errorType: errorCode && 'error' };
    const { overwriteData } = this.tag(['pay cards:unable to load', 'pay cards']);
    return { overwriteData: { ...overwriteData, error } };
  }

  /**
   * For a card in HKD, an own account in USD stays, since its money can be exchanged; another
   * bank's account in USD is dropped, and one without a currency stays and is taken to be in HKD.
   * The due date is shown only while the card's status is not the current balance. Accounts of
   * other banks get no available balance, because mostFrom gives undefined for them.
   */
  private destinationOf(card: PayableCard, eligibility: Eligibility): CardDestination {
    // Profiles may leave a card's currency out; the fallback then also decides which accounts of
    // other banks are kept below.
    const currency = card.currencyCode || usualCurrency(this.appStore, this.appUtils);
    return {
      cardId: card.cardId,
      accountId: card.accountId,
      accountName: card.cardName,
      displayAccountNumber: card.displayCardNumber,
      currency,
      owed: card.outstandingBalance,
      offers: amountsFor(card),
      facts:
        card.paymentDueDate && owesStatement(card)
          ? [{ title: this.text.Lbl_Due, value: this.marketDays.showDay(card.paymentDueDate) }]
          : [],
      sources: sourcesIn(card, eligibility)
        // Money is exchanged only between accounts here. Our bank need not know what another one keeps an account in.
        .filter(({ isDrawee, currencyCode }) => !isDrawee || !currencyCode || currencyCode === currency)
        .map((account) => ({
          accountId: account.accountId,
          accountName: joined(', ', account.accountName, account.bankName),
          displayAccountNumber: account.displayAccountNumber,
          currency: account.currencyCode || currency,
          isDrawee: account.isDrawee,
          availableBalance: mostFrom(account, this.appStore.getGlobalConfig().functionsEligible),
        })),
    };
  }
}
