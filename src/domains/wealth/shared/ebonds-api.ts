import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap, take, throwError } from 'rxjs';
import type { Request } from '#bank/calls';
import { type Day, readDay, today } from '#base/days';
import { readDecimal } from '#base/money';
import { dataOr } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { OffersApi } from '#business/api/offers-api';
import { CallFailure } from '#core/calls/failure';
import { allPages } from '#core/calls/pages';
import { listed, needed, numberIn } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { loadBondOrderTexts } from './bond-order-texts';
import { horizonQuery, inWatchlist, laterPage, nextPageIn, queryFor } from './bond-query';
import {
  bondIn,
  changeIn,
  type CodedValue,
  costsIn,
  creditRatingsIn,
  dealingIn,
  documentsIn,
  holdingIn,
  instructionIn,
  limitsIn,
  orderIn,
  payerIn,
  relationshipsIn,
  reviewedIn,
  sellersBandIn,
} from './bond-readers';
import type {
  BondChangeConsents,
  BondChangeWish,
  BondConsents,
  BondCosts,
  BondDealing,
  BondHolding,
  BondInstruction,
  BondList,
  BondOrderList,
  BondOrderPlaced,
  BondOrderRecord,
  BondOrderWish,
  BondPaper,
  BondRecord,
  BondRelationship,
  BondWish,
  CreditRating,
  EntryObstacle,
  ReviewedBondChange,
  ReviewedBondOrder,
} from './bond-records';
import { BondRules } from './bond-rules';
import type { Investor } from './bond-suitability';

type Reply<Data> = Observable<Data>;
type CodeIndex = Request<'ebonds/ebondsMultipleRetrieve'>['body']['codedValue'][number]['codeIndex'];

const notAllowed = 'customerRelationshipIsNotAllowedForEbondsTransaction';

/** Years. Whoever has given it has not said when he needs his money. */
const openHorizon = 30;

/** The bank's bonds, and all that it takes to deal in them, for screens and pages alike. */
@Injectable({ providedIn: 'root' })
export class EbondsApiService extends ApiBase {
  private readonly offers = inject(OffersApi);
  private readonly rules = inject(BondRules);
  private readonly steps = inject(Steps);
  private readonly words$ = loadBondOrderTexts('eBondsBuySell_100');

  /**
   * With whom the customer invests.
   * @param isOrdering He chooses an account that the bank has to know. To look around, its number will do.
   */
  getCustomerValidation(isOrdering = false) {
    return this.withNames((...names) =>
      this.call('ebonds/getCustomerValidation').pipe(map(relationshipsIn(...names))),
    ).pipe(
      switchMap((reply) => {
        const { relationship } = reply;
        return relationship.some(hasNumbersOnly) ? this.withAccountIds(relationship, isOrdering) : of(reply);
      }),
    );
  }

  /** Nobody can order anything for an account of which only the masked number is known. */
  private withAccountIds(all: readonly BondRelationship[], isOrdering: boolean) {
    const accounts = this.selectAccount();
    return (isOrdering ? accounts : accounts.pipe(dataOr({ relationship: [] }))).pipe(
      map(({ relationship: known }) => {
        const accountsOf = ({ relationshipId, investmentAccount }: BondRelationship) =>
          known.find((one) => one.relationshipId === relationshipId)?.investmentAccount ?? investmentAccount;
        const relationship = all.map((one) => ({ ...one, investmentAccount: accountsOf(one) }));
        return { relationship };
      }),
    );
  }

  /** With whom the customer invests, for a look at what they have ordered. */
  selectAccount() {
    return this.withNames((...names) =>
      this.call('ebonds/selectAccount').pipe(map(relationshipsIn(...names))),
    );
  }

  /** Reads with what accounts are called: in the customer's profile, and in the market for those that it doesn't know. */
  private withNames<Answer>(
    ask: (profile: CustomerProfile | undefined, anyAccount: string) => Observable<Answer>,
  ): Observable<Answer> {
    return this.words$.pipe(
      take(1),
      switchMap((words) => ask(this.appStore.getCustomerProfile(), words.Txt_eBondsInpBuySell_FISAccount)),
    );
  }

  /** What keeps a relationship from dealing in bonds, or its buyers from some of them. */
  getW8BenCheck(relationshipId: string): Observable<EntryObstacle | undefined> {
    if (!this.rules.all.CHECKW8BEN) return of(undefined);
    return this.call('ebonds/checkW8Ben', { uri: [relationshipId] }).pipe(
      map((reply): EntryObstacle | undefined => {
        const { w8BenCheckFlag, relationship } = reply;
        const asksInvestor = this.rules.isEnhanced && this.rules.all.ACCREDITEDINVESTOR;
        if (asksInvestor && relationship?.accreditedInvestorFlag === false) return 'notAccredited';
        return w8BenCheckFlag === false ? 'taxForm' : undefined;
      }),
      catchError((why: unknown) =>
        why instanceof CallFailure && why.customCode === notAllowed
          ? of('notAllowed' as const)
          : throwError(() => why),
      ),
    );
  }

  /** From where he can pay for bonds, and where he can get the proceeds. */
  getSettlementAccounts() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('ebonds/settlementAccount').pipe(
      map(({ settlementAccount }) =>
        listed('settlementAccountId', settlementAccount).map((one) => payerIn(one, profile)),
      ),
    );
  }

  getBulkDetailsByCategory(wish: BondWish): Reply<BondList> {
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

  /**
   * Whether a relationship has the time to wait until the bond is paid back. Nothing, if they haven't said when they
   * need their money. Where the bond has no time, the bank decides on the order.
   */
  getRelaionshipTimeHorizon(
    relationshipId: string,
    { tenurePeriod }: BondRecord,
  ): Observable<boolean | undefined> {
    if (this.rules.all.NOTCHECKINVESTMENTTIMEHORIZON) return of(true);
    return this.call('ebonds/getBulkDetailsByCategory', { body: horizonQuery(relationshipId) }).pipe(
      map((reply) => {
        const years = readDecimal(reply.investmentTimeHorizon);
        if (!years || Number(years) === openHorizon) return undefined;
        return !tenurePeriod || Number(years) >= Number(tenurePeriod);
      }),
    );
  }

  /** With all on which it hangs whether a bond suits them. Whoever has no profile has said nothing of his time either. */
  withTime(investor: BondRelationship, bond: BondRecord): Observable<BondRelationship & Investor> {
    if (investor.needsProfile) return of(investor);
    return this.getRelaionshipTimeHorizon(investor.relationshipId, bond).pipe(
      map((hasTime) => ({ ...investor, hasTime })),
    );
  }

  /** The best first. A list can be narrowed down by them. */
  fetchCreditRatingList(): Observable<readonly CreditRating[]> {
    return this.call('ebonds/fetchCreditRatingList', { query: { codeIndex: 'SP-RATING-SEQ' } }).pipe(
      map((reply) => creditRatingsIn(reply)),
    );
  }

  getDealingDay(): Reply<BondDealing> {
    return this.codedValues('SPECIAL_CUTOFF', 'MESSAGE_COND').pipe(
      map(({ codedValues = [] }) => dealingIn(codedValues, today())),
    );
  }

  /** The days until which an order can wait. */
  getGoodTillDates(): Reply<readonly Day[]> {
    return this.call('ebonds/goodTillDate').pipe(
      map(({ goodTillDate }) =>
        listed(({ expiryGoodTillDate }) => readDay(expiryGoodTillDate) ?? [], goodTillDate),
      ),
    );
  }

  /**
   * For the form of an order: the days until which it can wait. As long as the bank can't say, these are the days that
   * the customer has chosen already, or this day only.
   */
  getDaysToWait(...chosen: readonly (Day | undefined)[]): Observable<readonly Day[]> {
    const known = [...new Set(chosen.flatMap((day) => day || []))].toSorted();
    const otherwise = known.length > 0 ? known : [today()];
    return this.getGoodTillDates().pipe(
      dataOr(otherwise),
      map((days) => (days.length > 0 ? days : otherwise)),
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
  getProductDetails(securityCode: string): Reply<BondRecord> {
    const { allowNATransaction, isPriceBondSupport } = this.rules.all;
    const needsPrice = isPriceBondSupport && !allowNATransaction;
    return forkJoin([
      this.call('ebonds/getProductDetails', { body: { securityCode } }),
      this.getLimits(),
    ]).pipe(
      switchMap(([reply, limits]) =>
        of(reply).pipe(
          map(({ bondsDetails: bond, bondsTransactionEligibilityChekFlag: isClosed }) => ({
            ...bondIn(needed(bond), limitsIn(limits, bond?.securityCurrencyCode)),
            ...(!needsPrice && { buyStop: undefined }),
            ...(isClosed && { buyStop: 'BLACKOUT' as const }),
          })),
        ),
      ),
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
  getTCDocument(): Reply<readonly BondPaper[]> {
    return this.call('ebonds/getTCDocument').pipe(map(({ documentObjList }) => documentsIn(documentObjList)));
  }

  /** What there is to read of one bond. */
  getDocuments(securityCode: string): Reply<readonly BondPaper[]> {
    return this.call('ebonds/getDocuments', { body: { securityCode } }).pipe(
      map(({ documentObjList }) => documentsIn(documentObjList)),
    );
  }

  /** What an order would cost, without any check. */
  viewBondsCalculator(
    {
      securityCode,
      securityCurrencyCode: currencyCode,
    }: Pick<BondRecord, 'securityCode' | 'securityCurrencyCode'>,
    wish: Pick<BondOrderWish, 'orderTransactionType' | 'quantity' | 'customerPrice'>,
  ): Reply<BondCosts> {
    const { quantity: nominalAmount, ...order } = wish;
    return this.call('ebonds/viewBondsCalculator', {
      body: { securityCode, currencyCode, nominalAmount, ...order },
    }).pipe(map(costsIn));
  }

  /** Changes nothing yet. */
  preprocess({
    accountId: bondsAccountId,
    quantity,
    goodTillDate,
    known,
    ...wish
  }: BondOrderWish): Reply<ReviewedBondOrder> {
    const terms = { quantity: Number(quantity), ...durationOf(goodTillDate) };
    return this.call('ebonds/bondsPreprocess', {
      body: { ...wish, ...terms, bondsAccountId, ...heeded(known) },
    }).pipe(map((order) => ({ ...reviewedIn(order, known), controlFlowId: needed(order.controlFlowId) })));
  }

  fetchconfirmation(
    { controlFlowId }: ReviewedBondOrder,
    consents: BondConsents,
    whereToLook: WhereToLook,
  ): Plan<BondOrderPlaced> {
    return this.steps
      .given({ controlFlowId, documentViewed: true, ...consents })
      .stepUp('ebonds')
      .request((body) => this.call('ebonds/fetchconfirmation', { body }), { whereToLook });
  }

  /** What he can sell. */
  getHoldings(): Reply<readonly BondHolding[]> {
    return this.withNames((...names) =>
      forkJoin([this.call('ebonds/holdings'), this.getLimits()]).pipe(
        switchMap(([reply, limits]) =>
          of(reply).pipe(map(({ holdings }) => listed((one) => holdingIn(one, limits, ...names), holdings))),
        ),
      ),
    );
  }

  /** The latest first, page by page. Without a status, all. */
  viewOrderList(accountId: string, transactionStatus = '', nextStartIndex = ''): Reply<BondOrderList> {
    const profile = this.appStore.getCustomerProfile();
    return this.call('ebonds/viewOrderList', {
      query: { accountId, transactionStatus, nextStartIndex },
    }).pipe(
      map(({ orderDetails, nextStartIndex, moreIndicatorFlag }) => ({
        orderDetails: listed(
          (order) =>
            (order.id ?? order.orderReferenceId ?? order.securityCode)
              ? orderIn(order, accountId, profile)
              : [],
          orderDetails,
        ),
        nextStartIndex: moreIndicatorFlag === false ? undefined : laterPage(nextStartIndex),
      })),
    );
  }

  /** How an order will be once its change is made. */
  viewInstruction(orderReferenceId: string): Reply<BondInstruction> {
    return this.call('ebonds/viewInstruction', { query: { orderReferenceId } }).pipe(map(instructionIn));
  }

  /** Refused as "NO_OPEN_ORDER" when it has been carried out in the meantime. */
  orderCancel({ id, accountId: cloakedAccountId }: BondOrderRecord, whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ uri: [id] as const, query: { cloakedAccountId } })
      .request((order) => this.call('ebonds/deleteOrder', order), {
        whereToLook,
      });
  }

  /** Changes nothing yet. */
  bondsModifyPreprocess({ goodTillDate, known, ...wish }: BondChangeWish): Reply<ReviewedBondChange> {
    return this.call('ebonds/bondsModifyPreprocess', {
      body: { ...wish, ...(goodTillDate && durationOf(goodTillDate)), ...heeded(known) },
    }).pipe(map((change) => changeIn(change, known)));
  }

  fetchModifyConfirmation(
    { controlFlowId }: ReviewedBondChange,
    consents: BondChangeConsents,
    whereToLook: WhereToLook,
  ): Plan<BondOrderPlaced> {
    return this.steps
      .given({ controlFlowId, ...consents })
      .stepUp('ebonds')
      .request((body) => this.call('ebonds/fetchModifyConfirmation', { body }), { whereToLook });
  }

  /** Whether the customer has applied for an account that holds bonds. Not, if nobody knows. */
  fetchPendingApplication(): Observable<boolean> {
    const { pendingApplicationProductCode: productCode } = this.rules.all;
    return this.call('ebonds/fetchPendingApplication', { body: { productCode } }).pipe(
      map((reply) => (reply.applicationDetails ?? []).length > 0),
      catchError(() => of(false)),
    );
  }

  /** Opens the accounts that have waited for it. */
  signTaxForm(whereToLook: WhereToLook): Plan<unknown> {
    return this.steps
      .given({ isForeignOwner: true })
      .request((body) => this.call('ebonds/signW8Ben', { body }), { whereToLook });
  }
}

const hasNumbersOnly = ({ investmentAccount }: BondRelationship): boolean =>
  investmentAccount.some(({ accountId, displayAccountNumber }) => accountId === displayAccountNumber);

/** Until when an order stands. */
const durationOf = (expiryGoodTillDate: Day) => ({
  orderDuration: expiryGoodTillDate > today() ? ('GTD' as const) : ('DAY' as const),
  expiryGoodTillDate,
});

const heeded = (known: readonly string[] = []) =>
  known.length > 0 ? { warningDetails: known.map((code) => ({ code })) } : {};

const watched = ({ securityCode, securityCurrencyCode, stockMarket }: BondRecord) => ({
  securityCode,
  securityCurrencyCode,
  stockMarket,
  ...inWatchlist,
});
