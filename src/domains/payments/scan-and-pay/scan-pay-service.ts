import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import type { StepFields } from '#bank/calls';
import { now } from '#base/dates';
import { type Decimal, readDecimal } from '#base/money';
import { BridgeService } from '#core/bridge/bridge-service';
import { needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { codeIn, type ScannedCode } from './code';

interface Order {
  /** Of the code. */
  readonly content: string;
  readonly srcuuid: string;
  readonly AMOUNT: Decimal;
  readonly TIP: Decimal;
  readonly purposeOfTransfer: string;
}

export interface Receipt {
  readonly transactionReferenceId?: string;
  /** In what has paid. */
  readonly available?: Decimal;
}

/** The bank no longer knows this phone. */
export const notEnrolled = 'NOT_ENROLLED';

const flow = 'scanPay/kettro_qrPay_transfer';

/** Paying by QR code at the bank, and what the phone keeps for it: only a phone that was paired can pay. */
@Injectable({ providedIn: 'root' })
export class ScanPayService {
  private readonly bank = inject(BankService);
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

  enrollScanPay(fromSettings: boolean, whereToLook: string): Plan {
    return this.steps
      .given({ fromSettings })
      .ask(() => this.phone.getDeviceIdInfo().pipe(map(({ deviceId }) => ({ deviceId }))))
      .ask((told) => this.initScanPayAPI(told))
      .stepUp('scanAndPayEnable')
      .form(
        ({ fek, ...told }) => this.bank.step(flow, 'scanQREnable', { ...scanPayBase, ...told }, { fek }),
        {
          whereToLook: { text: whereToLook },
          afterwards: ({ token }) =>
            this.phone.r47saveScanPayInfo({ token: needed(token), custName: this.enrolledQRScanPay }),
        },
      );
  }

  /** The bank first. What it may have forgotten is of no use in the phone, either. */
  disableScanPay(whereToLook: string): Plan {
    const forget = () => this.forgetPhone();
    return this.steps
      .given()
      .ask(() => this.begin())
      .form(
        ({ fek, phone }) => this.bank.step(flow, 'scanQRDisable', { ...scanPayBase, ...phone }, { fek }),
        {
          whereToLook: { text: whereToLook },
          afterwards: forget,
          inDoubt: forget,
        },
      );
  }

  forgetPhone(): Observable<unknown> {
    return this.phone.r47deleteScanPayInfo();
  }

  /** Who is paid by the code, and how. */
  readCode(content: string): Observable<ScannedCode> {
    return this.begin().pipe(
      switchMap(({ fek, phone }) =>
        this.bank.step(flow, 'scanQRRead', { ...scanPayBase, ...phone, content }, { fek }),
      ),
      map((reply) => codeIn(reply, this.store.getGlobalConfig().getMaskCharacter())),
    );
  }

  payment(order: Order): Plan<Receipt> {
    const { content, purposeOfTransfer, ...money } = order;
    return this.steps
      .given()
      .ask(() => this.begin())
      .ask(({ fek, phone }) =>
        this.bank
          .step(flow, 'scanQRReview', { ...scanPayBase, ...phone, ...order }, { fek })
          .pipe(map((reply) => ({ review: reply }))),
      )
      .stepUp('scanAndPay')
      .sign('scan_pay', ({ review }) => ({
        payeeNickName: review.payeeNickName,
        payeeType: 'proxy',
        proxyAccountId: review.proxyAccountId,
        transactionAmount: readDecimal(review.transactionAmount),
        transactionCurrencyCode: review.transactionCurrencyCode,
        proxyAccountIdType: review.proxyAccountIdType,
        requestDateTime: now().toISOString(),
      }))
      .form(
        ({ phone, review: { fek } }) =>
          this.bank
            .step(flow, 'scanQRPay', { ...scanPayBase, ...phone, ...money }, { fek })
            .pipe(map((reply) => ({ ...reply, available: readDecimal(reply.available) }))),
        { whereToLook: 'accounts' },
      );
  }

  /** Each thing that the customer does is a flow of its own: the key of one that has failed is never used again. */
  private initScanPayAPI(told: Partial<Told> = {}): Observable<{ readonly fek?: string }> {
    return this.bank.step(flow, '', { ...scanPayBase, ...told }).pipe(map(({ fek }) => ({ fek })));
  }

  /** Begins a flow with what the bank has to know of a paired phone. */
  private begin() {
    return this.phone
      .r47getScanPayInfo()
      .pipe(switchMap((phone) => this.initScanPayAPI(phone).pipe(map((begun) => ({ ...begun, phone })))));
  }
}

type Told = StepFields<typeof flow, ''>;

/** What the bank is told at each step, unless it is known better. */
const scanPayBase: Told = {
  fromSettings: false,
  fromEnrollment: false,
  fromDeepDrop: false,
  isPreLogin: false,
  scanType: 'ST001',
  srcuuid: 'SOF id',
  AMOUNT: '0.00' as Decimal,
  TIP: '0.00' as Decimal,
  deviceStartTime: 'NA',
  deviceId: '',
  token: 'NA',
  custName: '',
  networkId: '',
  alreadyregisterId: '',
  sameLoginId: 'Y',
};
