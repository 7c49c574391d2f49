import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { map, type Observable } from 'rxjs';
import { type Day, readDay, today } from '#base/days';
import { readDecimal } from '#base/money';
import { foremost, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { OffersApi, type Recommendations } from '#business/api/offers-api';
import type { EntryOf } from '#bank/calls';
import type { FundOffer } from './fund-records';
import { type Half, halvesOf, methodNumbered } from './investment-methods';

/** The campaigns that offer investors a lower fee: for one fund, and for a portfolio. */
export const fundCampaign = 'RETAIL_MU_PRICE_DIY';
export const portfolioCampaign = 'RETAIL_MU_PRICE_PTF';

type Recommended = EntryOf<Recommendations['recommendedOffers']>;

/** The first that holds today for a fund in this currency. One without a wave can't be taken up. */
export function offerAmong(
  offers: readonly Recommended[],
  currency: string,
  day: Day = today(),
): FundOffer | undefined {
  return offers
    .filter((one) => one.currency?.toUpperCase() === currency.toUpperCase())
    .map(offerIn)
    .find(
      (offer) =>
        offer !== undefined &&
        offer.startDate <= day &&
        day <= offer.expiryDate &&
        new Big(offer.minAmount).lte(offer.maxAmount),
    );
}

function offerIn(offer: Recommended): (FundOffer & { readonly startDate: Day }) | undefined {
  const { campaignId, waveId, promoCode } = offer;
  const expiryDate = readDay(offer.endDate ?? offer.offerExpiryDate);
  const [feePercentage, minAmount, maxAmount] = [offer.promoRate, offer.minValue, offer.maxValue].map(
    (amount) => readDecimal(amount),
  );
  if (!campaignId || !waveId || !promoCode || !expiryDate || !feePercentage || !minAmount || !maxAmount)
    return undefined;
  const [half, ...others] = halvesIn(offer);
  if (!half) return undefined;
  const only = others.length > 0 ? undefined : half;
  return {
    campaignId,
    waveId,
    promoCode,
    feePercentage,
    minAmount,
    maxAmount,
    only,
    startDate: readDay(offer.startDate) ?? '',
    expiryDate,
    numberOfInstallments: only === 'once' ? undefined : numberIn(offer.installmentsRSP) || undefined,
  };
}

/** What has no number holds for all orders, unless it is made for savings plans. */
function halvesIn({ method, orderType }: Recommended): readonly Half[] {
  const number = String(method ?? '');
  if (number === '0') return [];
  return halvesOf(number === '' && orderType === 'RSP' ? 'monthly' : methodNumbered(number));
}

@Injectable({ providedIn: 'root' })
export class FundCampaign extends ApiBase {
  private readonly offers = inject(OffersApi);

  /** Where the bank can't say, there are none: he buys at the full fee. */
  private offersOf(campaign: string): Observable<readonly Recommended[]> {
    return this.offers
      .nboArray(({ campaignId }) => campaignId === campaign)
      .pipe(map((found): readonly Recommended[] => found ?? []));
  }

  /** @param waveId of the one with which he has come, which counts before all others. */
  offerFor(
    currency: string,
    campaign: string = fundCampaign,
    waveId?: string,
  ): Observable<FundOffer | undefined> {
    const isNamed = (offer: Recommended) => Number(waveId !== undefined && offer.waveId === waveId);
    return this.offersOf(campaign).pipe(
      map((found) => found.toSorted((one, other) => isNamed(other) - isNamed(one))),
      map((found) => offerAmong(found, currency)),
    );
  }

  /** In this currency if there is one, else in another. */
  offerFirstFor(currency: string, campaign: string): Observable<FundOffer | undefined> {
    return this.offersOf(campaign).pipe(
      map((found) => {
        const currencies = new Set([currency, ...found.flatMap((one) => one.currency ?? [])]);
        return foremost([...currencies].flatMap((one) => offerAmong(found, one) ?? []));
      }),
    );
  }

  /** For funds in these currencies, one after the other. */
  offersFor(currencies: readonly string[]): Observable<readonly (FundOffer | undefined)[]> {
    return this.offersOf(fundCampaign).pipe(
      map((found) => currencies.map((currency) => offerAmong(found, currency))),
    );
  }

  /** The customer has used the offer: its campaign ends for him. Nobody has to know how that call ends. */
  updateOffersStatus({ campaignId, waveId }: FundOffer): void {
    this.offers.takeUp(campaignId);
    const body = { campaignId, waveId, offerStatus: 'ACCEPTED' } as const;
    this.call('ebrokerage/updateOfferStatus', { body }).subscribe({ error: () => undefined });
  }
}
