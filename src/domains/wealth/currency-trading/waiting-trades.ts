/*
 * Fetches the orders and alerts that wait for a rate, and sends the bank the requests to cancel or
 * delete them. getWaiting gathers the pages of both lists side by side, and each list may fail
 * without the other. Each page runs through listed and then a mapper, which fills in absent texts
 * and reads rates and amounts as decimals. The class keeps no list of its own, so a caller has to
 * fetch again to see the effect of a cancellation.
 */
import { Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import type { Having } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { allPages } from '#core/calls/pages';
import { listed, needed } from '#core/calls/reply';
import type { FutureOrder, PriceAlert } from './records';
import { isOpenAlert } from './trades';

/** Either is missing where the bank can't tell of it. */
export interface Waiting {
  readonly orders?: readonly FutureOrder[];
  readonly alerts?: readonly PriceAlert[];
}

/** Orders and alerts that wait for a rate. */
@Injectable({ providedIn: 'root' })
export class WaitingTrades extends ApiBase {
  /** All orders and open alerts, however many pages the bank makes of them. */
  getWaiting(): Observable<Waiting> {
    // Each list catches its own failure inside the join, because forkJoin fails as a whole as soon
    // as one of its sources does.
    return forkJoin({
      orders: allPages((start) => this.getViewOrderDetails(start)).pipe(
        map((pages) => pages.flatMap((page) => page.orders)),
        catchError(() => of(undefined)),
      ),
      alerts: allPages((start) => this.getPriceAlertsdetails(start)).pipe(
        map((pages) => pages.flatMap((page) => page.userAlerts.filter(isOpenAlert))),
        catchError(() => of(undefined)),
      ),
    }).pipe(
      map((waiting) => {
        // This is undefined only when both lists failed. An empty list of orders is an answer too,
        // since ?? passes over just null and undefined.
        needed(waiting.orders ?? waiting.alerts);
        return waiting;
      }),
    );
  }

  /** One page. */
  getPriceAlertsdetails(nextStartIndex?: string) {
    // A reply without userAlerts counts as an empty page, and nextStartIndex is lifted out of
    // paginationDetails to stand beside the list.
    return this.call('nwallet/priceAlertGet', { query: { nextStartIndex } }).pipe(
      map(({ userAlerts = [], paginationDetails }) => ({
        // Of one without its state nobody knows whether it still waits.
        userAlerts: listed('rateAlertStatus', listed('callAlertReferenceId', userAlerts)).map(alertIn),
        nextStartIndex: paginationDetails?.nextStartIndex,
      })),
    );
  }

  deleteAlert(alerts: readonly PriceAlert[]) {
    // Of each alert, only the two currencies and the reference go to the bank, not its rates or
    // state.
    const alertList = alerts.map(({ bidCurrencyCode, offerCurrencyCode, callAlertReferenceId }) => ({
      bidCurrencyCode,
      offerCurrencyCode,
      callAlertReferenceId,
    }));
    return this.call('nwallet/priceAlertDelete', { body: { alertList } });
  }

  /** One page of the orders that wait for their rate or day. */
  getViewOrderDetails(nextStartIndex?: string) {
    // Whatever else the reply holds is passed on beside the orders, so that its paging fields
    // aren't lost.
    return this.call('nwallet/viewOrders', { query: { nextStartIndex } }).pipe(
      map(({ orders, ...page }) => ({ ...page, orders: listed('orderReferenceId', orders).map(orderIn) })),
    );
  }

  /**
   * The sequence number goes out under another name than it came in. An order that came without
   * one sends the '' that orderIn gave it.
   */
  cancelOrder({ orderReferenceId, orderWatchSequenceNumber: orderSequenceNumber, orderUuid }: FutureOrder) {
    return this.call('nwallet/cancelOrder', {
      body: { orderReferenceId, orderSequenceNumber, orderUuid },
    });
  }
}

/**
 * The blanks stand before the spread, so whatever the bank sent replaces them. The rates are taken
 * out of told and set last, as decimals. As a const below the class this works because it is used
 * only when a reply arrives.
 */
const alertIn = ({
  buyTargetRate,
  sellTargetRate,
  ...told
}: Having<'callAlertReferenceId', EntryOf<Reply<'nwallet/priceAlertGet'>['userAlerts']>>): PriceAlert => ({
  rateAlertStatus: '',
  offerCurrencyCode: '',
  bidCurrencyCode: '',
  ...told,
  buyTargetRate: readDecimal(buyTargetRate),
  sellTargetRate: readDecimal(sellTargetRate),
});

/**
 * Built as alertIn is: an entry with nothing but orderReferenceId 'O' keeps that and gets '' for
 * its other texts.
 */
const orderIn = ({
  targetRate,
  offerAmount,
  bidAmount,
  ...told
}: Having<'orderReferenceId', EntryOf<Reply<'nwallet/viewOrders'>['orders']>>): FutureOrder => ({
  orderWatchSequenceNumber: '',
  orderUuid: '',
  offerCurrencyCode: '',
  bidCurrencyCode: '',
  unitCurrencyCode: '',
  offerAccount: '',
  bidAccount: '',
  expiryDate: '',
  ...told,
  targetRate: readDecimal(targetRate),
  offerAmount: readDecimal(offerAmount),
  bidAmount: readDecimal(bidAmount),
});
