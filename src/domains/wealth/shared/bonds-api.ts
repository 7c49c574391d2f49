import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import type { Request } from '#bank/calls';
import { today } from '#base/days';
import { numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { OffersApi } from '#business/api/offers-api';
import { allPages } from '#core/calls/pages';
import { listed, needed } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { inWatchlist, nextPageIn, queryFor } from './bond-query';
import {
  bondIn,
  type CodedValue,
  creditRatingsIn,
  dealingIn,
  documentsIn,
  limitsIn,
  sellersBandIn,
} from './bond-readers';
import type { BondDealing, BondList, BondPaper, BondRecord, BondWish, CreditRating } from './bond-records';
import { BondRules } from './bond-rules';

type CodeIndex = Request<'ebonds/ebondsMultipleRetrieve'>['body']['codedValue'][number]['codeIndex'];

/** The bank's bonds: how the customer finds them, what there is to read of them, and those on which he keeps an eye. */
@Injectable({ providedIn: 'root' })
export class BondsApi extends ApiBase {
  private readonly offers = inject(OffersApi);
  private readonly rules = inject(BondRules);
  private readonly steps = inject(Steps);

  getBulkDetailsByCategory(wish: BondWish): Observable<BondList> {
    return this.only(wish).pipe(
      switchMap((only) =>
        only?.length === 0
          ? of({ bulkProductDetails: [], totalNumberOfRecords: '0' })
          : this.call('ebonds/getBulkDetailsByCategory', { body: queryFor(wish, only) }),
      ),
      map(({ bulkProductDetails: told = [], totalNumberOfRecords, ...page }) => {
        const bulkProductDetails = listed('securityCode', told).map((bond) => bondIn(bond));
        return {
          bulkProductDetails,
          totalNumberOfRecords: numberIn(totalNumberOfRecords) ?? bulkProductDetails.length,
          nextStartIndex: nextPageIn(page),
        };
      }),
    );
  }

  /** All bonds on which the customer keeps an eye, or those of them that he wants to see. */
  getWatchlist(wish: BondWish = {}): Observable<readonly BondRecord[]> {
    return allPages((nextStartIndex) =>
      this.getBulkDetailsByCategory({ ...wish, category: 'Watchlist', nextStartIndex }),
    ).pipe(map((pages) => pages.flatMap(({ bulkProductDetails }) => bulkProductDetails)));
  }

  /** The top picks are what the bank would like him to have next. It knows which of these are bonds. */
  private only({ category }: BondWish): Observable<readonly { readonly securityCode: string }[] | undefined> {
    if (category !== 'TopPicks') return of(undefined);
    return this.offers
      .nboArray(({ productCode }) => Boolean(productCode))
      .pipe(
        map((found) => needed(found).flatMap(({ productCode }) => productCode ?? [])),
        map((codes) => codes.map((securityCode) => ({ securityCode }))),
      );
  }

  /** The best first. A list can be narrowed down by them. */
  fetchCreditRatingList(): Observable<readonly CreditRating[]> {
    return this.call('ebonds/fetchCreditRatingList', { query: { codeIndex: 'SP-RATING-SEQ' } }).pipe(
      map((reply) => creditRatingsIn(reply)),
    );
  }

  getDealingDay(): Observable<BondDealing> {
    return this.codedValues('SPECIAL_CUTOFF', 'MESSAGE_COND').pipe(
      map(({ codedValues = [] }) => dealingIn(codedValues, today())),
    );
  }

  private codedValues(...indexes: readonly CodeIndex[]) {
    return this.call('ebonds/ebondsMultipleRetrieve', {
      body: { codedValue: indexes.map((codeIndex) => ({ codeIndex })) },
    });
  }

  /** Refused as "WATCHLIST_FULL" when he watches 20 already. */
  addBondsToWatchlist(bond: BondRecord, whereToLook: WhereToLook): Plan {
    return this.steps
      .given(watched(bond))
      .request((body) => this.call('ebonds/addBondsToWatchlist', { body }), { whereToLook });
  }

  deleteBondsFormWatchlist(bond: BondRecord, whereToLook: WhereToLook): Plan {
    return this.steps
      .given(watched(bond))
      .request((body) => this.call('ebonds/deleteBondsFormWatchlist', { body }), { whereToLook });
  }

  /** With what the bank takes in one order, as far as it says so. */
  getProductDetails(securityCode: string): Observable<BondRecord> {
    const { allowNATransaction, isPriceBondSupport } = this.rules.all;
    const needsPrice = isPriceBondSupport && !allowNATransaction;
    return forkJoin([
      this.call('ebonds/getProductDetails', { body: { securityCode } }),
      this.getLimits(),
    ]).pipe(
      map(([{ bondsDetails: bond, bondsTransactionEligibilityChekFlag: isClosed }, limits]) => ({
        ...bondIn(needed(bond), limitsIn(limits, bond?.securityCurrencyCode)),
        ...(!needsPrice && { buyStop: undefined }),
        ...(isClosed && { buyStop: 'BLACKOUT' as const }),
      })),
    );
  }

  /** What it takes in one order. Without them, the bank decides on the order. */
  getLimits(): Observable<readonly CodedValue[]> {
    const { isPriceBondSupport } = this.rules.all;
    const bands = isPriceBondSupport ? (['CU_EDIT_SPREAD'] as const) : [];
    const known = this.codedValues('LARGE_AMOUNT_LIMIT', ...bands).pipe(
      map((reply) => reply.codedValues ?? []),
      catchError(() => of([])),
    );
    if (!isPriceBondSupport || this.rules.isEnhanced) return known;
    const ofSellers = this.call('ebonds/fetchCreditRatingList', {
      query: { codeIndex: 'CU_EDIT_SPREAD' },
    }).pipe(
      map((reply) => sellersBandIn(reply)),
      catchError(() => of([])),
    );
    return forkJoin([known, ofSellers]).pipe(map((limits) => limits.flat()));
  }

  /** The terms of dealing in bonds. */
  getTCDocument(): Observable<readonly BondPaper[]> {
    return this.call('ebonds/getTCDocument').pipe(map(({ documentObjList }) => documentsIn(documentObjList)));
  }

  /** What there is to read of one bond. */
  getDocuments(securityCode: string): Observable<readonly BondPaper[]> {
    return this.call('ebonds/getDocuments', { body: { securityCode } }).pipe(
      map(({ documentObjList }) => documentsIn(documentObjList)),
    );
  }
}

const watched = ({ securityCode, securityCurrencyCode, stockMarket }: BondRecord) => ({
  securityCode,
  securityCurrencyCode,
  stockMarket,
  ...inWatchlist,
});
