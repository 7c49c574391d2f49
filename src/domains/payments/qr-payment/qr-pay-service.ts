import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import type { Decimal } from '#base/money';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { cashSteps, type Machine, openCashAt } from '../qr-cash/public';
import { LiveQuote } from '#business/live-quote';
import { type Quote, type Receipt, type ScannedCode, usualAccount, type Wish } from './code';
import { chooseAccount, qrRoad, steps } from './road';
import { QrPaySoftTokenService } from './soft-token-service';

interface Consent {
  readonly customerConsentDetails?: readonly { readonly consentStatusCode: string }[];
}

const isAccepted = ({ customerConsentDetails: [first] = [] }: Consent): boolean =>
  first?.consentStatusCode === 'ACCEPTED';

/** The bank can say yes, and that the consent doesn't hold. */
const inForce = (reply: ServiceReply<Consent> | null): ServiceReply<Consent> | null =>
  reply?.rs?.success && !isAccepted(reply.rs.rsData ?? {})
    ? { rs: { errorData: { code: 'NOT_ACCEPTED' } } }
    : reply;

export interface Order {
  /** Of the code. */
  readonly content: string;
  readonly payeeNickName: string;
  readonly sourceAccountId: string;
  /** What the payee gets. */
  readonly transactionAmount: Decimal;
  /** Where money is exchanged. */
  readonly quoteId?: string;
  readonly purposeOfTransfer: string;
  readonly remarks: string;
}

interface Review {
  readonly controlFlowId: string;
  readonly proxyAccountId: string;
  readonly proxyAccountIdType: string;
  readonly transactionCurrencyCode: string;
}

/** Milliseconds without a further change until the bank is asked for a rate. */
const pause = 2000;

/** Paying by QR code at the bank, under a consent that the customer gives once. */
@Injectable({ providedIn: 'root' })
export class QrPayService {
  private readonly bank = inject(AppController);
  private readonly phone = inject(BridgeService);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly steps = inject(Steps);
  private readonly softToken = inject(QrPaySoftTokenService);

  isSwitchedOn(): Observable<boolean> {
    return this.ask<Consent>('getCustomerConsent').pipe(map(isAccepted));
  }

  apiCustomerConsentUpdate(whereToLook: string): Plan<Consent> {
    return this.steps
      .given({ accept: true, countryCode: this.common.countryCode })
      .prepare(() => this.readSigningRule())
      .stepUp('scanAndPayEnable')
      .sign('scan_pay', () => signingRecord({ transactionAmount: '0' }))
      .request(
        (consent) =>
          this.bank.post<ServiceReply<Consent>>('qrPay', 'customerConsentUpdate', consent).pipe(map(inForce)),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** Begins a payment, or a withdrawal at a cash machine, and gives its first step. Nothing of the code before is left. */
  resolveCode(content: string): Observable<string> {
    return this.ask<ScannedCode | Machine>('resolveCode', { content }).pipe(
      map((resolved) => {
        qrRoad.end();
        if ('atmName' in resolved) {
          openCashAt(content, resolved);
          return cashSteps.amount;
        }
        this.beginPayment(content, resolved);
        return steps.amount;
      }),
    );
  }

  /** The bank holds the rate from its review on, so that the customer has all the time that his step-up takes. */
  payment(order: Order): Plan<Receipt> {
    return this.steps
      .given(order)
      .ask(({ payeeNickName: _, ...request }) =>
        this.bank.post<ServiceReply<Review>>('qrPay', 'preprocess', request),
      )
      .stepUp('scanAndPay')
      .sign('scan_pay', signingRecord)
      .request(
        ({ controlFlowId }) => this.bank.post<ServiceReply<Receipt>>('qrPay', 'transfer', { controlFlowId }),
        { whereToLook: 'accounts' },
      );
  }

  private beginPayment(content: string, qrSnPResponse: ScannedCode): void {
    this.softToken.setDPRegistration();
    const getExchangeRate = (wish: Wish) => this.ask<Quote>('exchangeRate', { content, ...wish });
    const rate = new LiveQuote(qrRoad.scope, getExchangeRate, pause);
    qrRoad.state.scanned = { content, qrSnPResponse, rate };
    const account = usualAccount(qrSnPResponse, this.utils.getLocalCurrency());
    if (account) chooseAccount(account, qrSnPResponse.transactionAmount);
  }

  private readSigningRule() {
    return this.phone.identityServiceGetTransmitSigningRule().pipe(
      catchError(() => of('N')),
      map((rule) => ({ transmitSigningEnabled: rule === 'Y' })),
    );
  }

  private ask<Data>(operation: string, question?: object): Observable<Data> {
    return this.bank.post<ServiceReply<Data>>('qrPay', operation, question).pipe(map(rsData));
  }
}

/** What the customer signs: who gets how much. */
const signingRecord = ({
  payeeNickName = '',
  proxyAccountId = '',
  transactionAmount,
  transactionCurrencyCode = '',
  proxyAccountIdType = '',
}: { readonly transactionAmount: string } & Partial<Omit<Order & Review, 'transactionAmount'>>) => ({
  payeeNickName,
  payeeType: 'proxy',
  proxyAccountId,
  transactionAmount,
  transactionCurrencyCode,
  proxyAccountIdType,
  requestDateTime: new Date().toISOString(),
});
