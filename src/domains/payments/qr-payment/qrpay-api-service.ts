import { refusal } from '#core/calls/failure';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import type { Reply } from '#bank/calls';
import { now } from '#base/dates';
import type { Decimal } from '#base/money';
import { BridgeService } from '#core/bridge/bridge-service';
import { needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { cashSteps, machineIn, openCashAt } from '../qr-cash/public';
import { LiveQuote } from '#business/live-quote';
import {
  accountsFor,
  type Receipt,
  type ScannedCode,
  type SourceAccount,
  usualAccount,
  type Wish,
} from './code';
import { codeIn, isAccepted, quoteIn } from './readers';
import { chooseAccount, qrRoad, steps } from './road';
import { QrPaySoftTokenService } from './soft-token-service';

type Consent = Reply<'qrPay/customerConsentUpdate'>;

/** The bank can say yes, and that the consent doesn't hold. */
function inForce(consent: Consent): Consent {
  if (isAccepted(consent)) return consent;
  throw refusal({ code: 'NOT_ACCEPTED' });
}

interface Order {
  /** Of the code. */
  readonly content: string;
  readonly payeeNickName: string;
  readonly sourceAccountId: string;
  /** What the payee gets. */
  readonly transactionAmount: Decimal;
  /** Where money is exchanged. */
  readonly quoteId?: string;
  readonly purposeOfTransfer?: string;
  readonly remarks: string;
}

type Review = Reply<'qrPay/preprocess'>;

/** Milliseconds without a further change until the bank is asked for a rate. */
const pause = 2000;

/** Paying by QR code at the bank, under a consent that the customer gives once. */
@Injectable({ providedIn: 'root' })
export class QrpayApiService {
  private readonly bank = inject(BankService);
  private readonly phone = inject(BridgeService);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly steps = inject(Steps);
  private readonly softToken = inject(QrPaySoftTokenService);

  isSwitchedOn(): Observable<boolean> {
    return this.bank.call('qrPay/getCustomerConsent').pipe(map(isAccepted));
  }

  apiCustomerConsentUpdate(whereToLook: string): Plan<Consent> {
    return this.steps
      .given({ accept: true, countryCode: this.common.countryCode })
      .ask(() => this.readSigningRule())
      .stepUp('scanAndPayEnable')
      .sign('scan_pay', () => signingRecord({ transactionAmount: '0' }))
      .request((body) => this.bank.call('qrPay/customerConsentUpdate', { body }).pipe(map(inForce)), {
        whereToLook: { text: whereToLook },
      });
  }

  /** Begins a payment, or a withdrawal at a cash machine, and gives its first step. Nothing of the code before is left. */
  resolveCode(content: string): Observable<string> {
    return this.bank.call('qrPay/resolveCode', { body: { content } }).pipe(
      map((resolved) => {
        qrRoad.end();
        if (resolved.availableNotes) {
          openCashAt(content, machineIn(resolved));
          return cashSteps.amount;
        }
        this.beginPayment(content, codeIn(resolved));
        return steps.amount;
      }),
    );
  }

  /** The bank holds the rate from its review on, so that the customer has all the time that his step-up takes. */
  payment(order: Order): Plan<Receipt> {
    return this.steps
      .given(order)
      .ask(({ payeeNickName: _, ...body }) =>
        this.bank
          .call('qrPay/preprocess', { body })
          .pipe(map(({ controlFlowId, ...review }) => ({ ...review, controlFlowId: needed(controlFlowId) }))),
      )
      .stepUp('scanAndPay')
      .sign('scan_pay', signingRecord)
      .request(({ controlFlowId }) => this.bank.call('qrPay/transfer', { body: { controlFlowId } }), {
        whereToLook: 'accounts',
      });
  }

  /** The accounts that can pay a code at this moment. */
  getAccounts(content: string): Observable<readonly SourceAccount[]> {
    return this.bank
      .call('qrPay/resolveCode', { body: { content } })
      .pipe(map((resolved) => accountsFor(codeIn(resolved))));
  }

  private beginPayment(content: string, qrSnPResponse: ScannedCode): void {
    this.softToken.setDPRegistration();
    const getExchangeRate = (wish: Wish) =>
      this.bank
        .call('qrPay/exchangeRate', { body: { content, ...wish } })
        .pipe(map((told) => quoteIn(told, wish)));
    const rate = new LiveQuote(qrRoad.scope, getExchangeRate, pause);
    Object.assign(qrRoad.state, {
      scanned: { content, qrSnPResponse, rate },
      accounts: accountsFor(qrSnPResponse),
    });
    const account = usualAccount(qrSnPResponse, this.utils.getLocalCurrency());
    if (account) chooseAccount(account, qrSnPResponse.transactionAmount);
  }

  private readSigningRule() {
    return this.phone.identityServiceGetTransmitSigningRule().pipe(
      catchError(() => of('N')),
      map((rule) => ({ transmitSigningEnabled: rule === 'Y' })),
    );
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
  requestDateTime: now().toISOString(),
});
