import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import type { Reply } from '#bank/calls';
import { now } from '#base/dates';
import { type Decimal, readDecimal } from '#base/money';
import { foremost, listedOrNone } from '#base/told';
import { LoggerService } from '#core/analytics/loggers';
import { refusal } from '#core/calls/failure';
import { allPages } from '#core/calls/pages';
import { listed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { SessionService } from '#core/session/session-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { usualCurrency } from '../shared/currency';
import { type Quote, quoteIn, whereToLookFor, type Wish } from '../shared/payment';
import { type Order, registeredBill, signedAs, transactionKindOf, typedInBill } from './orders';
import {
  type Biller,
  type BillType,
  canBePaid,
  type Recipient,
  recipientOf,
  type RegisteredPayee,
} from './payees';
import {
  billDetailsIn,
  billerIn,
  billTypeIn,
  companionsIn,
  payeeIn,
  receiptIn,
  sourceIn,
  sourceListIn,
} from './readers';
import type { BillDetails, Receipt } from './records';
import {
  type CompanionCard,
  isCard,
  mayHaveCompanions,
  sortCardsByCustProfile,
  type SourceAccount,
  sourcesFor,
  type SourceList,
} from './sources';

/** One of the payees, in what currency he is paid, and from where: also from accounts in another one. */
export interface PayableBill {
  readonly recipient: Recipient;
  readonly currency: string;
  readonly sources: readonly SourceAccount[];
  /** The one that pays unless he chooses another: the first on the payee's list. */
  readonly payerId?: string;
}

interface Reviewed {
  readonly controlFlowId: string;
  readonly transactionFee?: Decimal;
}

/** So many companies are shown at most. The bank sends one more when there are more. */
export const mostBillers = 200;

/** The bank's side of paying bills. */
@Injectable({ providedIn: 'root' })
export class PayBillService {
  private readonly bank = inject(BankService);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly common = inject(CommonService);
  private readonly session = inject(SessionService);
  private readonly steps = inject(Steps);
  private readonly logger = inject(LoggerService).prettyLogger('PayBillService');

  private get features() {
    return this.store.getGlobalConfig().functionsEligible;
  }

  private get mask(): string {
    return this.store.getGlobalConfig().getMaskCharacter();
  }

  /** Those that can be paid, of all pages. */
  getPayeeList(): Observable<readonly RegisteredPayee[]> {
    return allPages((nextStartIndex) => this.apiPayeeList(nextStartIndex)).pipe(
      map((pages) => pages.flatMap(({ payeeList }) => listed('payeeId', payeeList).map(payeeIn))),
      map((payees) => payees.filter((payee) => canBePaid(payee, this.features))),
    );
  }

  private apiPayeeList(nextStartIndex?: string) {
    return this.bank.call('payments/getBillPaymentPayees', { query: { nextStartIndex } });
  }

  /** The companies that take payments: all, or where they are too many those with this text. */
  getMerchantDetails(searchText?: string): Observable<readonly Biller[]> {
    const query = searchText ? { searchText, maxRecordCount: mostBillers } : {};
    return this.bank
      .read('payments/getMerchantDetails', { query })
      .pipe(map((reply) => listed('merchantID', reply.merchantInformationList).map(billerIn)));
  }

  /** The kinds of bill that a company tells apart: none where the bank doesn't know the company. */
  apiMerchantBillInfo(merchantId: string): Observable<readonly BillType[]> {
    if (!merchantId) return of([]);
    return this.bank
      .call('payments/getMerchantBillInfo', { uri: [merchantId] })
      .pipe(map((reply) => listedOrNone('billTypeCode', reply.merchantBillInfoList).map(billTypeIn)));
  }

  /** What the company wants of the customer now. */
  billDetailsInquiryAPI(id: string): Observable<BillDetails> {
    return this.bank.call('payments/mpayBillDetails', { uri: [id] }).pipe(map(billDetailsIn));
  }

  /** From where this bill can be paid in this currency, in the order of the customer's accounts. */
  sourcesOf({ payeeType, id }: Recipient, currency: string): Observable<readonly SourceAccount[]> {
    const fitting =
      payeeType === 'existing' ? this.getSourceAccountsByPayeeId(id) : this.apiAdHocSourceAccount();
    return forkJoin([fitting, this.companionCards()]).pipe(
      map(([all, companions]) =>
        sortCardsByCustProfile(
          all.filter((one) => one.sourceAccountCurrencyCode === currency),
          this.store.getCustomerProfile(),
          companions,
        ),
      ),
      // A new company is paid only from what is the customer's own, or a companion card.
      map((all) => all.filter(({ productName }) => payeeType === 'existing' || productName !== undefined)),
    );
  }

  /** Without them, the customer's own accounts can pay as before. */
  private companionCards(): Observable<readonly CompanionCard[]> {
    const kinds = this.store.getGlobalConfig().getUtilCardImg();
    if (!mayHaveCompanions(kinds, this.store.getCustomerProfile())) return of([]);
    return this.bank.call('cards/cardListing').pipe(
      map(companionsIn),
      catchError((error: unknown) => {
        this.logger.error('companionCards()', error);
        return of([]);
      }),
    );
  }

  getPayableBills(): Observable<readonly PayableBill[]> {
    return forkJoin([this.getPayeeList(), this.getSourceList()]).pipe(
      map(([payees, list]) =>
        payees.map((payee) => {
          const sources = sourcesFor(list, payee.payeeId);
          return {
            recipient: recipientOf(payee),
            currency: payee.payeeAccountCurrencyCode || usualCurrency(this.store, this.utils),
            sources: sortCardsByCustProfile(sources, this.store.getCustomerProfile()),
            payerId: foremost(sources)?.sourceAccountId,
          };
        }),
      ),
    );
  }

  private getSourceAccountsByPayeeId(payeeId: string): Observable<readonly SourceAccount[]> {
    return this.getSourceList().pipe(map((list) => sourcesFor(list, payeeId)));
  }

  private getSourceList(): Observable<SourceList> {
    return this.bank
      .call('payments/getBillPaymentSourceAccounts')
      .pipe(map((reply) => sourceListIn(reply, this.mask)));
  }

  private apiAdHocSourceAccount(): Observable<readonly SourceAccount[]> {
    return this.bank.call('payments/getEligibleSourceForAdhocBillPayment').pipe(
      map(({ sourceAccounts }) =>
        listed('sourceAccountId', sourceAccounts)
          .map((one) => sourceIn(one, this.mask))
          .filter(isCard),
      ),
    );
  }

  /** What it costs to pay this. */
  feeFor(order: Order): Observable<Decimal> {
    return this.reviewRegistered('payments/billPaymentMpayPreprocess', order).pipe(
      map(({ transactionFee = '0' as Decimal }) => transactionFee),
    );
  }

  billPaymentRate(wish: Wish): Observable<Quote> {
    return this.bank.call('payments/billPaymentRate', { body: wish }).pipe(map(quoteIn));
  }

  payment(order: Order): Plan<Receipt> {
    const { recipient, source, amount, terms } = order;
    const isRegistered = recipient.payeeType === 'existing';
    const rule = this.common.getFeatureRuleByKey('transmitObj') || undefined;
    const signed = signedAs(order, this.features, rule);
    const draft = this.steps.given({ order });
    const kind = { transactionKind: transactionKindOf(recipient, this.isEnhanced) };
    const review = ({ order: given }: { readonly order: Order }) =>
      isRegistered
        ? this.reviewRegistered('payments/billPaymentPreprocess', given)
        : this.reviewTypedIn(given);
    // The bank holds a rate from its review on: it would run out while the customer looks for his code.
    const reviewed = terms?.quoteId
      ? draft.ask(review).stepUp('PayToBill', kind)
      : draft.stepUp('PayToBill', kind).ask(review);
    return reviewed
      .sign(
        signed?.functionCode,
        () => ({
          functionCode: signed?.functionCode,
          payeeType: signed?.payeeType,
          payeeName: recipient.nickName,
          beneficiaryAccountId: recipient.merchantId,
          transactionAmount: amount,
          requestDateTime: now().toISOString(),
          transactionCurrencyCode: this.utils.currencyLabel(source.sourceAccountCurrencyCode),
        }),
        { isDue: signed !== undefined },
      )
      .request(
        ({ controlFlowId }) =>
          this.bank
            .call(isRegistered ? 'payments/billPayment' : 'payments/adhocBillPayment', {
              body: { controlFlowId },
            })
            .pipe(map(receiptIn)),
        { whereToLook: whereToLookFor(order.date) },
      );
  }

  /** For its own payees the bank gives no reason: it opens nothing for who would pay too much in a day. */
  private reviewRegistered(
    service: 'payments/billPaymentPreprocess' | 'payments/billPaymentMpayPreprocess',
    order: Order,
  ): Observable<Reviewed> {
    return this.bank
      .call(service, { body: registeredBill(order, this.features) })
      .pipe(map((given) => reviewedIn(given, 'dailyTransactionAmountLimitReached')));
  }

  private reviewTypedIn(order: Order): Observable<Reviewed> {
    const body = typedInBill(order, this.features);
    return this.bank
      .call('payments/adhocBillPaymentPreprocess', { body })
      .pipe(map((given) => reviewedIn(given, '')));
  }

  /** The phone's biometrics may stand in for the code, where the payee is not remembered. */
  private get isEnhanced(): boolean {
    const isAllowed = this.common.enhancedTouchIDAllowed || this.common.enhancedFaceIDAllowed;
    return (
      isAllowed && this.session.enhancedBiometric && this.store.getGlobalConfig().getIsEnhHrtBillpayNormal()
    );
  }
}

/** What is reviewed but not opened to be paid is refused, as by this code. */
function reviewedIn(
  { controlFlowId, transactionFee }: Reply<'payments/billPaymentPreprocess'>,
  unopened: string,
): Reviewed {
  if (!controlFlowId) throw refusal({ code: unopened });
  return { controlFlowId, transactionFee: readDecimal(transactionFee) };
}
