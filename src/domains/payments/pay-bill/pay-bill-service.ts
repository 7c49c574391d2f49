import { inject, Injectable } from '@angular/core';
import { EMPTY, expand, forkJoin, map, type Observable, of, reduce, tap } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { rsData, type ServiceReply } from '#core/calls/reply';
import type { RequestParameters } from '#core/calls/request';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { SessionService } from '#core/session/session-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { paymentCurrency } from '../shared/currency';
import type { Quote, Wish } from '../shared/payment';
import { type Order, requestFor, signedAs, transactionKindOf } from './orders';
import {
  type Biller,
  type BillType,
  canBePaid,
  type Recipient,
  recipientOf,
  type RegisteredPayee,
} from './payees';
import {
  isCard,
  isValidSourceAccGroup,
  sortCardsByCustProfile,
  type SourceAccount,
  sourcesFor,
  type SourceList,
} from './sources';

interface PayeePage {
  readonly payeeList?: readonly RegisteredPayee[];
  /** Where the next page begins, if there is one. */
  readonly nextStartIndex?: string;
}

/** What a company wants of the customer. */
export interface OpenBill {
  readonly billAmount: Decimal;
  readonly billDueDate: Day;
}

export interface BillDetails {
  readonly customerMerchantReferenceDetails?: readonly {
    readonly customerMerchantReferenceCode: string;
    readonly customerMerchantReferenceNumber: string;
  }[];
  readonly billDetails?: readonly OpenBill[];
}

export interface Receipt {
  readonly transactionReferenceId?: string;
  readonly sourceAccount?: {
    readonly sourceAccountAvailableBalance?: Decimal;
    readonly sourceCurrencyCode?: string;
  };
  /** What has become of a company that was to be remembered. */
  readonly payeeEnrollmentStatus?: 'SUCCESS' | 'REJECTED' | 'DUPLICATE';
}

/** One of the payees, in what currency he is paid, and from where: also from accounts in another one. */
export interface PayableBill {
  readonly recipient: Recipient;
  readonly currency: string;
  readonly sources: readonly SourceAccount[];
}

interface Reviewed {
  readonly controlFlowId?: string;
  readonly transactionFee?: Decimal;
}

/** So many companies are shown at most. The bank sends one more when there are more. */
export const mostBillers = 200;

/** Reviews a bill and pays it. What is reviewed but not opened to be paid is refused, as by this code. */
const services = {
  registered: {
    review: 'billPaymentPreprocess',
    pay: 'billPayment',
    unopened: 'dailyTransactionAmountLimitReached',
  },
  typedIn: { review: 'adhocBillPaymentPreprocess', pay: 'adhocBillPayment', unopened: '' },
} as const;

/** The bank's side of paying bills. */
@Injectable({ providedIn: 'root' })
export class PayBillService {
  private readonly bank = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly common = inject(CommonService);
  private readonly session = inject(SessionService);
  private readonly steps = inject(Steps);

  private get features() {
    return this.store.getGlobalConfig().functionsEligible;
  }

  /** Those that can be paid, of all pages. */
  getPayeeList(): Observable<readonly RegisteredPayee[]> {
    return this.apiPayeeList().pipe(
      expand(({ nextStartIndex }) => (nextStartIndex ? this.apiPayeeList(nextStartIndex) : EMPTY)),
      reduce((all: readonly RegisteredPayee[], { payeeList = [] }) => [...all, ...payeeList], []),
      map((payees) => payees.filter((payee) => canBePaid(payee, this.features))),
    );
  }

  private apiPayeeList(nextStartIndex?: string): Observable<PayeePage> {
    return this.ask('getBillPaymentPayees', {}, { queryParam: { nextStartIndex } });
  }

  /** The companies that take payments: all, or where they are too many those with this text. */
  getMerchantDetails(searchText?: string): Observable<readonly Biller[]> {
    const params = searchText ? { searchText, maxRecordCount: mostBillers } : {};
    return this.bank
      .get<{ readonly merchantInformationList?: readonly Biller[] }>('payments', 'getMerchantDetails', {
        params,
      })
      .pipe(map((reply) => bare(reply).merchantInformationList ?? []));
  }

  /** The kinds of bill that a company tells apart: none where the bank doesn't know the company. */
  apiMerchantBillInfo(merchantId: string): Observable<readonly BillType[]> {
    if (!merchantId) return of([]);
    return this.bank
      .post<{ readonly merchantBillInfoList?: readonly BillType[] }>(
        'payments',
        'getMerchantBillInfo',
        {},
        { uriParam: [merchantId] },
      )
      .pipe(map((reply) => bare(reply).merchantBillInfoList ?? []));
  }

  /** What the company wants of the customer now. */
  billDetailsInquiryAPI(id: string): Observable<BillDetails> {
    return this.ask('mpayBillDetails', {}, { uriParam: [id] });
  }

  /** From where this bill can be paid, in the order of the customer's accounts. */
  sourcesOf({ payeeType, id, paymentType }: Recipient): Observable<readonly SourceAccount[]> {
    const fitting =
      payeeType === 'existing'
        ? this.getSourceAccountsByPayeeId(id).pipe(
            map((all) => all.filter((one) => isValidSourceAccGroup(one, paymentType))),
          )
        : this.apiAdHocSourceAccount();
    const currency = paymentCurrency(this.store, this.utils);
    return fitting.pipe(
      map((all) => all.filter((one) => one.sourceAccountCurrencyCode === currency)),
      map((all) => sortCardsByCustProfile(all, this.store.getCustomerProfile())),
      // A new company is paid only from what the customer knows by a name.
      map((all) => all.filter(({ productName }) => payeeType === 'existing' || productName)),
    );
  }

  getPayableBills(): Observable<readonly PayableBill[]> {
    return forkJoin([this.getPayeeList(), this.getSourceList()]).pipe(
      map(([payees, list]) =>
        payees.map((payee) => {
          const recipient = recipientOf(payee);
          const sources = sourcesFor(list, payee.payeeId).filter((one) =>
            isValidSourceAccGroup(one, recipient.paymentType),
          );
          return {
            recipient,
            currency: payee.payeeAccountCurrencyCode || paymentCurrency(this.store, this.utils),
            sources: sortCardsByCustProfile(sources, this.store.getCustomerProfile()),
          };
        }),
      ),
    );
  }

  private getSourceAccountsByPayeeId(payeeId: string): Observable<readonly SourceAccount[]> {
    return this.getSourceList().pipe(map((list) => sourcesFor(list, payeeId)));
  }

  private getSourceList(): Observable<SourceList> {
    return this.ask('getBillPaymentSourceAccounts');
  }

  private apiAdHocSourceAccount(): Observable<readonly SourceAccount[]> {
    return this.ask<Pick<SourceList, 'sourceAccounts'>>('getEligibleSourceForAdhocBillPayment').pipe(
      map(({ sourceAccounts }) => sourceAccounts.filter(isCard)),
    );
  }

  /** What it costs to pay this. */
  feeFor(order: Order): Observable<Decimal> {
    return this.review(
      'billPaymentMpayPreprocess',
      this.requestFor(order),
      services.registered.unopened,
    ).pipe(map(({ transactionFee = '0' as Decimal }) => transactionFee));
  }

  billPaymentRate(wish: Wish): Observable<Quote> {
    return this.ask('billPaymentRate', wish);
  }

  payment(order: Order): Plan<Receipt> {
    const { recipient, source, amount, terms } = order;
    const { review, pay, unopened } = services[recipient.payeeType === 'existing' ? 'registered' : 'typedIn'];
    const rule = this.common.getFeatureRuleByKey('transmitObj') || undefined;
    const signed = signedAs(order, this.features, rule);
    const draft = this.steps.given(this.requestFor(order));
    const kind = { transactionKind: transactionKindOf(recipient, this.isEnhanced) };
    const ask = (request: object) => this.review(review, request, unopened);
    // The bank holds a rate from its review on: it would run out while the customer looks for his code.
    const reviewed = terms?.quoteId
      ? draft.prepare(ask).stepUp('PayToBill', kind)
      : draft.stepUp('PayToBill', kind).prepare(ask);
    return reviewed
      .sign(
        signed?.functionCode,
        () => ({
          ...signed,
          payeeName: recipient.nickName,
          beneficiaryAccountId: recipient.merchantId,
          transactionAmount: amount,
          requestDateTime: new Date().toISOString(),
          transactionCurrencyCode: this.utils.currencyLabel(source.sourceAccountCurrencyCode),
        }),
        { isDue: signed !== undefined },
      )
      .request(
        ({ controlFlowId }) => this.bank.post<ServiceReply<Receipt>>('payments', pay, { controlFlowId }),
        { whereToLook: 'accounts' },
      );
  }

  private review(service: string, request: object, unopened: string): Observable<Reviewed> {
    return this.ask<Reviewed>(service, request).pipe(
      tap(({ controlFlowId }) => {
        if (!controlFlowId) throw new CallFailure(200, JSON.stringify({ code: unopened }));
      }),
    );
  }

  private requestFor(order: Order): object {
    return requestFor(order, this.features, paymentCurrency(this.store, this.utils));
  }

  /** The phone's biometrics may stand in for the code, where the payee is not remembered. */
  private get isEnhanced(): boolean {
    const isAllowed = this.common.enhancedTouchIDAllowed || this.common.enhancedFaceIDAllowed;
    return (
      isAllowed && this.session.enhancedBiometric && this.store.getGlobalConfig().getIsEnhHrtBillpayNormal()
    );
  }

  private ask<Data>(service: string, body?: object, parameters?: RequestParameters): Observable<Data> {
    return this.bank.post<ServiceReply<Data>>('payments', service, body, parameters).pipe(map(rsData));
  }
}

/** Such a reply has no envelope, unless it is a refusal. */
function bare<Reply extends object>(reply: Reply | null): Reply {
  if (!reply || 'rs' in reply) throw new CallFailure(200, JSON.stringify(reply));
  return reply;
}
