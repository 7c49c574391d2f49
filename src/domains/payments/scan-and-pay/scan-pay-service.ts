import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import type { Decimal } from '#base/money';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { type FormReply, granted, needed } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import type { ScannedCode } from './code';

interface Enrolment extends FormReply {
  /** Pairs this phone with the customer. */
  readonly token: string;
}

interface Order {
  /** Of the code. */
  readonly content: string;
  readonly srcuuid: string;
  readonly AMOUNT: Decimal;
  readonly TIP: Decimal;
  readonly purposeOfTransfer: string;
}

interface Review extends FormReply {
  readonly payeeNickName: string;
  readonly proxyAccountId: string;
  readonly proxyAccountIdType: string;
  readonly transactionAmount: Decimal;
  readonly transactionCurrencyCode: string;
}

export interface Receipt extends FormReply {
  readonly transactionReferenceId?: string;
  /** Of what has paid. */
  readonly available?: Decimal;
}

/** The bank no longer knows this phone. */
export const notEnrolled = 'NOT_ENROLLED';

const operation = 'kettro_qrPay_transfer';

/** Paying by QR code at the bank, and what the phone keeps for it: only a phone that was paired can pay. */
@Injectable({ providedIn: 'root' })
export class ScanPayService {
  private readonly bank = inject(AppController);
  private readonly phone = inject(BridgeService);
  private readonly store = inject(AppStore);
  private readonly steps = inject(Steps);

  /** Whose phone it is to be. */
  private get enrolledQRScanPay(): string {
    return this.store.getCustomerProfile()?.activeUserId ?? '';
  }

  /** This phone is paired with this customer. */
  getIsScanPayActivated(): Observable<boolean> {
    if (!this.store.getGlobalConfig().getIsThick()) return of(false);
    return this.phone.r47getScanPayInfo().pipe(
      map(({ custName }) => custName !== '' && custName === this.enrolledQRScanPay),
      catchError(() => of(false)),
    );
  }

  enrollScanPay(fromSettings: boolean, whereToLook: string): Plan<Enrolment> {
    return this.steps
      .given({ fromSettings })
      .prepare(() => this.phone.getDeviceIdInfo().pipe(map(({ deviceId }) => ({ deviceId }))))
      .prepare(() => this.initScanPayAPI())
      .stepUp('scanAndPayEnable')
      .form((enrolment) => this.take<Enrolment>('scanQREnable', enrolment), {
        whereToLook: { text: whereToLook },
        afterwards: ({ token }) =>
          this.phone.r47saveScanPayInfo({ token: needed(token), custName: this.enrolledQRScanPay }),
      });
  }

  /** The bank first. What it may have forgotten is of no use in the phone, either. */
  disableScanPay(whereToLook: string): Plan {
    const forget = () => this.forgetPhone();
    return this.steps
      .given()
      .prepare(() => this.begin())
      .form((pairing) => this.take('scanQRDisable', pairing), {
        whereToLook: { text: whereToLook },
        afterwards: forget,
        inDoubt: forget,
      });
  }

  forgetPhone(): Observable<unknown> {
    return this.phone.r47deleteScanPayInfo();
  }

  /** Who is paid by the code, and how. */
  readCode(content: string): Observable<ScannedCode> {
    return this.begin().pipe(
      switchMap((pairing) => this.take<ScannedCode>('scanQRRead', { ...pairing, content })),
      map(granted),
    );
  }

  payment(order: Order): Plan<Receipt> {
    return this.steps
      .given(order)
      .prepare((fields) =>
        this.begin().pipe(
          switchMap((pairing) => this.take<Review>('scanQRReview', { ...pairing, ...fields })),
          map(granted),
        ),
      )
      .stepUp('scanAndPay')
      .sign('scan_pay', (review) => ({
        payeeNickName: review.payeeNickName,
        payeeType: 'proxy',
        proxyAccountId: review.proxyAccountId,
        transactionAmount: review.transactionAmount,
        transactionCurrencyCode: review.transactionCurrencyCode,
        proxyAccountIdType: review.proxyAccountIdType,
        requestDateTime: new Date().toISOString(),
      }))
      .form(({ fek }) => this.take<Receipt>('scanQRPay', { fek }), {
        whereToLook: 'accounts',
      });
  }

  /** Each thing that the customer does is a flow of its own: the key of one that has failed is never used again. */
  private initScanPayAPI(): Observable<{ readonly fek?: string }> {
    return this.bank.postFormData('scanPay', operation, scanPayBase).pipe(
      map(granted),
      map(({ fek }) => ({ fek })),
    );
  }

  /** The same for a phone that is paired. */
  private begin() {
    return this.phone
      .r47getScanPayInfo()
      .pipe(
        switchMap(({ token, deviceId, deviceStartTime }) =>
          this.initScanPayAPI().pipe(map((flow) => ({ ...flow, token, deviceId, deviceStartTime }))),
        ),
      );
  }

  private take<Reply extends FormReply>(_eventId: string, { fek, ...fields }: Fields) {
    const form = { ...scanPayBase, ...fields, _flowExecutionKey: fek, _eventId };
    return this.bank.postFormData<Reply>('scanPay', operation, form);
  }
}

/** What the bank is told at each step. */
const scanPayBase = { screenName: operation, scanType: 'ST001', isPreLogin: false };
