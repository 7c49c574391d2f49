/*
 * Asks the bank's currency services and turns their answers, in which much may be missing, into
 * the records that the pages work with. Rates, quotes and terms come as plain observables, with
 * the market's rate or the customer's own accounts filling some of the gaps. A deal, an order or
 * an alert comes as a `Plan` made with `steps`, which the caller has to send. A quote's
 * `controlFlowId` links `preprocessBuySell` to `toConfirmBuySell`, while a future order fetches
 * its own within the plan.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { currencyOf } from '#base/account-balances';
import type { Day } from '#base/days';
import { readDecimal, readPositive } from '#base/money';
import { type Having, listedOrNone, numberIn } from '#base/told';
import { liveAccounts } from '#business/accounts-in-use';
import { ifRefused } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { listed, needed } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountBy, type CustomerProfile } from '#core/stores/customer-profile';
import type {
  CurrencyPair,
  Exchanged,
  ExchangeQuote,
  FutureWish,
  NewAlert,
  OrderPlaced,
  PairRate,
  PastPrice,
  Price,
  QuoteWish,
  RateEnquiry,
  TradingAccount,
} from './records';
import { amountsAt, priceFor, usualCurrencies } from './trades';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** Milliseconds from one look at a rate to the next. */
    'Forex:fxRatesRequestInterval': number;
  }
}

/** What the bank does for those who deal in currencies. */
@Injectable({ providedIn: 'root' })
export class CurrencyTrades extends ApiBase {
  private readonly steps = inject(Steps);

  /** How long a rate shows before the next one is asked for. */
  get ratesInterval(): number {
    // In milliseconds, while `validFor` counts seconds: the 60,000 used where the customer has no
    // value of his own becomes 60.
    return this.appStore.getCustStore('Forex:fxRatesRequestInterval') ?? 60_000;
  }

  /** Where the bank names no accounts for it, the customer deals between all of his own. */
  getTradingTerms() {
    const profile = this.appStore.getCustomerProfile();
    const own = profile && liveAccounts(profile).map(({ cloakedAccountNo: accountId }) => ({ accountId }));
    // A refusal is turned into an answer with both parts undefined, so it takes the same way as an
    // answer that leaves them out. The default `own` steps in for undefined alone: an empty list
    // from the bank stays empty.
    return this.call('nwallet/tradingTerms').pipe(
      ifRefused(of({ accounts: undefined, currencies: undefined })),
      map(({ accounts: told = own, currencies }) => {
        // The customer's own accounts come as bare ids, so `accountIn` must look up their name,
        // number and currency in the profile.
        const accounts = listed('accountId', told).map((account) => accountIn(account, profile));
        return {
          accounts,
          currencies: currencies ?? usualCurrencies(accounts.map(({ currencyCode }) => currencyCode)),
        };
      }),
    );
  }

  /** What the customer's wish costs at this moment. */
  getFxRateBySelectedCcyPair(pair: CurrencyPair): Observable<PairRate> {
    // One pair is asked for, so the first rate is the one that counts. It has no fallback: a rate
    // that is missing or not positive goes to `needed` as nothing.
    return this.call('nwallet/fxRates', { body: { fxList: [pair], productType: null } }).pipe(
      map(({ fxRates }) => ({
        ...priceFor(pair, needed(readPositive(fxRates?.[0]?.customerSellrate))),
        validFor: this.ratesInterval / 1000,
      })),
    );
  }

  /** Since that day. */
  getPerformance(pair: CurrencyPair, first: Day): Observable<readonly PastPrice[]> {
    return this.call('nwallet/fxPerformance', { body: { ...pair, first } }).pipe(
      map(({ values }) =>
        listed(({ date, price: told }) => {
          // A day without a date or a positive price gives an empty list and so drops out, rather
          // than showing as a fall to zero.
          const price = readPositive(told);
          return date && price ? [{ date, price }] : [];
        }, values),
      ),
    );
  }

  /** What the bank stands by for some seconds. Where it doesn't say at which rate, that of the market shows. */
  preprocessBuySell({ pair, ...wish }: QuoteWish): Observable<ExchangeQuote> {
    // The pair is kept out of the body. It serves to ask for the market's rate and to tell which
    // amount is on which side.
    return this.call('nwallet/buySellPreprocess', { body: wish }).pipe(
      switchMap(({ successResponse: told = {} }) => {
        const controlFlowId = keyIn(told);
        const { unitCurrencyCode, priceCurrencyCode } = told;
        const price = readPositive(told.price);
        const validFor = numberIn(told.validFor);
        // The bank's rate counts only if both currencies and a positive price are there. Otherwise
        // the market's rate replaces all three, so that a price is not paired with currencies from
        // another answer.
        const rate: Observable<Price> =
          unitCurrencyCode && priceCurrencyCode && price
            ? of({ unitCurrencyCode, priceCurrencyCode, price })
            : this.getFxRateBySelectedCcyPair(pair);
        return rate.pipe(
          map((found) => {
            // Both amounts are worked out from the rate, but each is used only where the bank left
            // that one out. At 8 HKD for one USD, a wish for 100 USD gives a source amount of
            // 800.00.
            const reckoned = amountsAt(found, pair, wish.amount, wish.side);
            const sourceAmount = readDecimal(told.sourceAmount);
            const destinationAmount = readDecimal(told.destinationAmount);
            // The order matters: a market rate brings its own `validFor`, which the later line
            // must override. `isPromised` is true only if the bank itself said how long the quote
            // stands; `isReckoned` is true as soon as its price or one of the amounts was missing.
            return {
              ...found,
              controlFlowId,
              sourceAmount: sourceAmount ?? reckoned.sourceAmount,
              destinationAmount: destinationAmount ?? reckoned.destinationAmount,
              validFor: validFor ?? this.ratesInterval / 1000,
              isPromised: validFor !== undefined,
              isReckoned: !price || !sourceAmount || !destinationAmount,
            };
          }),
        );
      }),
    );
  }

  /**
   * The key from the quote is all that is sent, so the deal goes through on the quote he saw and
   * not on figures from the page.
   */
  toConfirmBuySell(controlFlowId: string): Plan<Exchanged> {
    return this.steps
      .given({ controlFlowId })
      .request((quote) => this.call('nwallet/buySellConfirm', { body: quote }), { whereToLook: 'accounts' });
  }

  /**
   * Works in two calls: the first hands in the wish and gets a key, the second confirms by that
   * key alone. The amounts come from the confirmation and may be undefined.
   */
  toConfirmFutureOrder(wish: FutureWish, whereToLook: WhereToLook): Plan<OrderPlaced> {
    return this.steps
      .given(wish)
      .ask((order) =>
        this.call('nwallet/futureOrderPreprocess', { body: order }).pipe(
          map(({ successResponse }) => ({ controlFlowId: keyIn(successResponse) })),
        ),
      )
      .request(
        ({ controlFlowId }) =>
          this.call('nwallet/futureOrderConfirm', { body: { controlFlowId } }).pipe(
            map(({ orderReferenceId, sourceAmount, destinationAmount }) => ({
              orderReferenceId,
              sourceAmount: readDecimal(sourceAmount),
              destinationAmount: readDecimal(destinationAmount),
            })),
          ),
        { whereToLook },
      );
  }

  toSaveAlert(alert: NewAlert, whereToLook: WhereToLook): Plan<object> {
    return this.steps
      .given(alert)
      .request((body) => this.call('nwallet/priceAlertSave', { body }), { whereToLook });
  }

  /**
   * A rate that isn't positive is left undefined and its currency stays in the list, unlike in
   * `getPerformance`, where the whole entry goes.
   */
  getRates(enquiry: RateEnquiry) {
    return this.call('nwallet/fxRateEnquiry', { body: enquiry }).pipe(
      map(({ fxInstTypeCodeList, selectedInstType, fxRates }) => ({
        instruments: listedOrNone('InstTypeDesc', fxInstTypeCodeList).map(({ InstTypeDesc }) => InstTypeDesc),
        selectedInstType,
        rates: listed('currencyCode', fxRates).map(({ currencyCode, customerBidrate, customerSellrate }) => ({
          currencyCode,
          buyRate: readPositive(customerBidrate),
          sellRate: readPositive(customerSellrate),
        })),
      })),
    );
  }
}

/** Blanks are none. */
const keyIn = (told?: { readonly controlFlowId?: string }): string =>
  needed(told?.controlFlowId?.trim() || undefined);

/**
 * Name and number are taken from the profile first, and the bank's answer fills in; for the
 * currency and the kind of ownership it is the other way round. What neither knows becomes an
 * empty string, save for the balance, which may be undefined.
 */
function accountIn(
  { accountId, availableBalance, ...told }: Having<'accountId', ToldAccount>,
  profile: CustomerProfile | undefined,
): TradingAccount {
  const known = accountBy(profile, accountId);
  // The two sources write joint ownership in different fields, so the value is brought together
  // here and compared with both codes below.
  const owners: string | undefined = told.relationshipIdType ?? known?.relationshipType;
  return {
    accountId,
    accountName: known?.accountName ?? told.accountName ?? '',
    displayAccountNumber: known?.accountNumber ?? told.displayAccountNumber ?? '',
    currencyCode: told.currencyCode ?? currencyOf(known) ?? '',
    availableBalance: readDecimal(availableBalance),
    isJoint: owners === 'JOINT_AND_OR' || owners === 'JOT',
  };
}

type ToldAccount = EntryOf<Reply<'nwallet/tradingTerms'>['accounts']>;
