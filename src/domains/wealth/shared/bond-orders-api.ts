import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { type Day, readDay, today } from '#base/days';
import { dataOr } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { listed, needed } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { laterPage } from './bond-query';
import { changeIn, costsIn, instructionIn, orderIn, reviewedIn } from './bond-readers';
import type {
  BondChangeConsents,
  BondChangeWish,
  BondConsents,
  BondCosts,
  BondInstruction,
  BondOrderList,
  BondOrderPlaced,
  BondOrderRecord,
  BondOrderWish,
  BondRecord,
  ReviewedBondChange,
  ReviewedBondOrder,
} from './bond-records';

/** Orders of bonds: what they cost, their review, and what becomes of them. */
@Injectable({ providedIn: 'root' })
export class BondOrdersApi extends ApiBase {
  private readonly steps = inject(Steps);

  /** The days until which an order can wait. */
  getGoodTillDates(): Observable<readonly Day[]> {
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

  /** What an order would cost, without any check. */
  viewBondsCalculator(
    {
      securityCode,
      securityCurrencyCode: currencyCode,
    }: Pick<BondRecord, 'securityCode' | 'securityCurrencyCode'>,
    wish: Pick<BondOrderWish, 'orderTransactionType' | 'quantity' | 'customerPrice'>,
  ): Observable<BondCosts> {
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
  }: BondOrderWish): Observable<ReviewedBondOrder> {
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

  /** The latest first, page by page. Without a status, all. */
  viewOrderList(accountId: string, transactionStatus = '', nextStartIndex = ''): Observable<BondOrderList> {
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
  viewInstruction(orderReferenceId: string): Observable<BondInstruction> {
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
  bondsModifyPreprocess({ goodTillDate, known, ...wish }: BondChangeWish): Observable<ReviewedBondChange> {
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
}

/** Until when an order stands. */
const durationOf = (expiryGoodTillDate: Day) => ({
  orderDuration: expiryGoodTillDate > today() ? ('GTD' as const) : ('DAY' as const),
  expiryGoodTillDate,
});

const heeded = (known: readonly string[] = []) =>
  known.length > 0 ? { warningDetails: known.map((code) => ({ code })) } : {};
