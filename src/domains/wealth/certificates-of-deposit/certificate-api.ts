/*
 * Turns the bank's certificate calls into observables of the records that the screens work with.
 * Lists come in pages: `allItems` asks for them through `allPages` and joins their items, and for
 * orders and holdings `orNone` turns a refusal without a reason into an empty page. An order takes
 * two calls: `preprocess` has it reviewed, and `confirmation` needs the `controlFlowId` of that
 * review. Replies are read by the functions from `readers`, often together with values that the
 * caller already has. The only state kept here is whether the risk message has been asked for.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable, catchError, of } from 'rxjs';
import { onlyOne } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { MessagesApi } from '#business/api/messages-api';
import { isRefusal } from '#core/calls/failure';
import { allPages } from '#core/calls/pages';
import { listed, needed } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountsIn } from '#core/stores/customer-profile';
import type { Payer } from '../shared/account-row';
import { laterPage } from '../shared/bond-query';
import { payerIn } from '../shared/bond-readers';
import type { FundAccount } from '../shared/fund-records';
import { certificateIn, holdingIn, offeredIn, orderIn, reviewedIn } from './readers';
import type {
  CertificateHolding,
  CertificateKey,
  CertificateOffer,
  CertificateOrder,
  CertificateRecord,
  CertificateWish,
  ConfirmedCertificateOrder,
  OfferedCertificate,
  ReviewedCertificateOrder,
} from './records';

/** Among all that lies in an investment account. */
const securityType = 'CD';

/**
 * One reply of a list that comes in parts. `allItems` keeps only the items; the start index serves
 * to ask for the next part.
 */
interface Page<Item> {
  readonly items: readonly Item[];
  /** Some replies write it as a number. */
  readonly nextStartIndex?: string | number | null;
}

/** The bank's certificates of deposit. Who buys them `BondInvestorsApi` knows. */
@Injectable({ providedIn: 'root' })
export class CertificateDepositApiService extends ApiBase {
  private readonly messages = inject(MessagesApi);
  private readonly steps = inject(Steps);
  /**
   * Guards `notifyAlert`, so that looking at certificates again in the same session doesn't ask
   * for the message again.
   */
  @Lasts('session') private hasNotified = false;

  /** Those that these people can order. */
  checkAccountStatus(relationshipId: string): Observable<readonly OfferedCertificate[]> {
    // There is no `orNone` here: a refusal reaches the caller as an error, and isn't taken for an
    // empty offer as it is in the lists of orders and holdings.
    return allItems((start) =>
      this.call('ecd/checkAccountStatus', {
        uri: [relationshipId],
        query: { fixIncomeType: 'C', nextStartIndex: start },
      }).pipe(
        map(({ investmentDetails, nextStartIndex }) => ({
          items: listed('securityCode', investmentDetails).map(offeredIn),
          nextStartIndex,
        })),
      ),
    );
  }

  /** @param known as the list has it. */
  getCredIPO(key: CertificateKey, known?: OfferedCertificate): Observable<CertificateRecord> {
    return this.call('ecd/getCredIPO', { body: key }).pipe(
      map((reply) => certificateIn(needed(reply.investmentDetails), key, known)),
    );
  }

  /** What the customer has ordered for this account, and doesn't hold yet. */
  getInproccessOrderList(accountId: string): Observable<readonly CertificateOrder[]> {
    // `orNone` stands inside the function that asks for one page, so a refusal without a reason
    // adds no items and no further start index, while items of earlier pages stay. The arrow
    // around `orderIn` matters too: passed bare to `map`, it would get the index as its second
    // argument, where the other callers hand in known values of the order.
    return allItems((start) =>
      this.call('ecd/getInproccessOrderList', {
        uri: [accountId],
        query: { securityType, nextStartIndex: start },
      }).pipe(
        map(({ investmentDetails, nextStartIndex }) => ({
          items: listed('orderId', investmentDetails).map((order) => orderIn(order)),
          nextStartIndex: laterPage(nextStartIndex),
        })),
        orNone,
      ),
    );
  }

  /**
   * A refusal isn't caught here: for a single order there is no empty answer to fall back on. The
   * number asked for is handed to `orderIn` beside the reply.
   */
  getInproccessOrderDetail(orderId: string): Observable<CertificateOrder> {
    return this.call('ecd/getInproccessOrderDetail', { uri: [orderId] }).pipe(
      map((reply) => orderIn(reply, { orderId })),
    );
  }

  getExsitHoldingList(accountId: string): Observable<readonly CertificateHolding[]> {
    return allItems((start) =>
      this.call('ecd/getExsitHoldingList', {
        uri: [accountId],
        query: { securityType, nextStartIndex: start },
      }).pipe(
        map(({ investmentDetails, nextStartIndex }) => ({
          items: listed('securityCode', investmentDetails).map(holdingIn),
          nextStartIndex: laterPage(nextStartIndex),
        })),
        orNone,
      ),
    );
  }

  /** From where the customer can pay for what this account will hold. */
  getSettlementAccoutsList(
    { accountId, displayAccountNumber }: FundAccount,
    currencyCode: string,
  ): Observable<readonly Payer[]> {
    // Read once, when the method is called, and then used for every account in the reply. A
    // profile that changes while the call runs has no effect on it.
    const profile = this.appStore.getCustomerProfile();
    return this.call('ecd/getSettlementAccoutsList', {
      uri: [accountId],
      query: { displayAccountNumber, currencyCode },
    }).pipe(
      map((reply) =>
        listed('settlementAccountId', reply.settlementAccount).map((account) => payerIn(account, profile)),
      ),
    );
  }

  /** In which currency the account with this number is, if it is the only one of the customer's. */
  currencyOf(displayAccountNumber: string | undefined): string | undefined {
    const all = accountsIn(this.appStore.getCustomerProfile());
    return onlyOne(all.filter(({ accountNumber }) => accountNumber === displayAccountNumber))?.currency;
  }

  /** Nothing where the offer has ended, or was for somebody else. */
  getOfferDetail(offerId: string): Observable<CertificateOffer | undefined> {
    return this.call('ecd/getOfferDetail', { body: { offerId } }).pipe(
      map((offer) => {
        const { ecdOffer, offerExpiryDate } = offer;
        // An empty object is how the reply says that there is no offer. With at least one field in
        // it, the offer is built, and its `offerId` comes from the request, not from the reply.
        return Object.keys(offer).length > 0 ? { offerId, ecdOffer, offerExpiryDate } : undefined;
      }),
    );
  }

  customerSpecialCategoryCheck(): Observable<boolean> {
    // Only the boolean `true` counts. A missing flag, or the text "true", gives `false`.
    return this.call('ecd/customerSpecialCategoryCheck').pipe(
      map((reply) => reply.customerSpecialCategoryFlag === true),
    );
  }

  /** The bank writes to whoever looks at certificates what he risks with them, once in a visit. */
  notifyAlert(): void {
    if (this.hasNotified) return;
    // Set before the call goes out, so a second screen that asks while the first call still runs
    // sends nothing. It also stays set when the call fails: there is no second try.
    this.hasNotified = true;
    // The empty error handler is needed: without one, RxJS would report a failed call as an
    // uncaught error, though nobody waits for this message.
    this.messages
      .notifyAlert({ messageCode: 'CERTIFICATE_RISKS', notes: [] })
      .subscribe({ error: () => undefined });
  }

  /** Changes nothing yet. */
  preprocess(
    { securityCode, securityName = securityCode, currencyCode }: CertificateRecord,
    { account, settlementAccount, ...wish }: CertificateWish,
  ): Observable<ReviewedCertificateOrder> {
    const numberOf = ({ displayAccountNumber }: FundAccount) => ({ displayAccountNumber });
    // The accounts were taken out of the wish beforehand, so only their ids go to the bank, and
    // the rest of the wish is sent as it stands.
    const body = {
      securityCode,
      ...wish,
      accountId: account.accountId,
      settlementAccountId: settlementAccount.accountId,
    };
    // The reply is completed with what was chosen: name, amount, currency and account numbers. The
    // name falls back to the security code when the certificate has none.
    return this.call('ecd/ecdTradePreprocess', { body }).pipe(
      map((told) =>
        reviewedIn(told, {
          securityName,
          investmentAmount: wish.investmentAmount,
          investmentAmountCurrencyCode: currencyCode,
          tradeAccount: numberOf(account),
          settlementAccount: numberOf(settlementAccount),
        }),
      ),
    );
  }

  confirmation(
    reviewed: ReviewedCertificateOrder,
    whereToLook: WhereToLook,
  ): Plan<ConfirmedCertificateOrder> {
    // The `controlFlowId` ties the confirmation to the order that was reviewed, and `steps`
    // supplies the body of the call. `orderStatus` is set after the spread, so it is the one from
    // this reply, whatever `orderIn` returned.
    return this.steps
      .given({ controlFlowId: reviewed.controlFlowId })
      .stepUp('ecd')
      .request(
        (body) =>
          this.call('ecd/ecdTradeConfirmation', { body }).pipe(
            map((told) => ({ ...orderIn(told, reviewed), orderStatus: told.orderStatus })),
          ),
        { whereToLook },
      );
  }
}

/** A no without a reason says that there are none. */
const orNone = <Item>(page: Observable<Page<Item>>): Observable<Page<Item>> =>
  page.pipe(
    catchError((why: unknown) => {
      // Both conditions count: a refusal with a `customCode`, and a failure that is no refusal,
      // are thrown on, so that a broken connection doesn't look like an account without
      // certificates.
      if (isRefusal(why) && !why.customCode) return of({ items: [] });
      throw why;
    }),
  );

/**
 * Pages with 20, 20 and 5 items become one list of 45, in the order in which the pages came.
 * `start` is optional because the first page has no index to start from.
 */
const allItems = <Item>(ask: (start?: string) => Observable<Page<Item>>): Observable<readonly Item[]> =>
  allPages(ask).pipe(map((pages) => pages.flatMap(({ items }) => items)));
