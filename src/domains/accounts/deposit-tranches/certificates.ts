import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { defer, map, type Observable, of, switchMap, tap } from 'rxjs';
import type { FlowKey } from '#base/flow';
import type { Decimal } from '#base/money';
import { ApiBase, keyOf } from '#business/api/api-base';
import { type FormReply, granted } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type {
  BookedCertificate,
  Certificate,
  CertificateList,
  EarlyBreak,
  EarlyBreakRecap,
  FieldList,
  FieldName,
  Tranche,
  TrancheList,
  Withdrawal,
} from './records';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** How the bank writes in which way interest is paid: in both languages the same order, which is that of `plans`. */
    'ktrefresh-certificate-of-deposit': FrequencyNames;
  }
}

export interface FrequencyNames {
  readonly interestPaymentFreqEN: readonly string[];
  readonly interestPaymentFreqCN: readonly string[];
}

const group = 'certificateOfDeposit';
const bookingScreen = 'ktro_common_noForm';
const breakScreen = 'codEarlyBreakInput';

export interface CertificateWish {
  readonly trancheId: string;
  readonly accountId: string;
  readonly depositAmount: Decimal;
}

/** The bank's flow for certificates of deposit. All begins with the list of those that the customer has. */
@Injectable({ providedIn: 'root' })
export class Certificates extends ApiBase {
  private readonly steps = inject(Steps);
  /** Brought by the last step. */
  @Lasts('session') private key?: FlowKey = undefined;

  getCodListDisplay(): Observable<CertificateList | null> {
    return this.stepWithoutRow<CertificateList>(group, 'codListDisplayScreen', {
      codNewBinaryForOTP: 'true',
    });
  }

  /** Walks the flow from its start. */
  getTranchesList(): Observable<TrancheList | null> {
    return this.getCodListDisplay().pipe(
      map(granted),
      switchMap(() =>
        this.getCodBookingPlanDetails<TrancheList>('getTranchesList', { newBookingSupported: 'true' }),
      ),
    );
  }

  /** Changes nothing yet. */
  reviewBooking(wish: CertificateWish): Observable<FieldList | null> {
    return this.getCodBookingPlanDetails('getCodRecapScreen', { ...wish });
  }

  /** What was reviewed last. */
  book(): Plan<BookedCertificate> {
    return this.confirm(bookingScreen, 'getCodConfirmScreen', ['navigateToCODConfirm']);
  }

  getEarlyBreak({ uuid }: Certificate): Observable<EarlyBreak | null> {
    return this.getCodWithdrawalDetails('getCodEarlyBreakScreen', { uuid });
  }

  /** Changes nothing yet. */
  reviewWithdrawal(
    { uuid }: Certificate,
    principalWithdrawalAmount: Decimal,
  ): Observable<EarlyBreakRecap | null> {
    return this.getCodWithdrawalDetails('getCodEarlyBreakRecapScreen', { uuid, principalWithdrawalAmount });
  }

  /** What was reviewed last. */
  withdraw(): Plan<Withdrawal> {
    return this.confirm(breakScreen, 'getCodEarlyBreakConfirmScreen');
  }

  /** A no brings a key, too. That of a lost answer is not known. */
  protected override stepWithoutRow<Reply extends FormReply>(
    screenGroup: string,
    screen: string,
    fields: Fields,
  ) {
    return defer(() => {
      this.key = undefined;
      return super.stepWithoutRow<Reply>(screenGroup, screen, fields);
    }).pipe(
      tap((reply) => {
        if (reply?.fek) this.key = reply;
      }),
    );
  }

  private getCodBookingPlanDetails<Reply extends FormReply>(event: string, fields: Fields) {
    return this.ask<Reply>(bookingScreen, event, fields);
  }

  private getCodWithdrawalDetails<Reply extends FormReply>(event: string, fields: Fields) {
    return this.ask<Reply>(breakScreen, event, fields);
  }

  /** Without a key, the flow begins anew. */
  private ask<Reply extends FormReply>(screen: string, event: string, fields: Fields) {
    const ready: Observable<unknown> = this.key ? of(true) : this.getCodListDisplay().pipe(map(granted));
    return ready.pipe(
      switchMap(() => this.stepWithoutRow<Reply>(group, screen, { ...this.eventOf(event), ...fields })),
    );
  }

  private confirm<Reply extends FormReply>(
    screen: string,
    event: string,
    endsAt?: readonly string[],
  ): Plan<Reply> {
    return this.steps
      .given(this.eventOf(event))
      .stepUp(screen, { group })
      .form((form) => this.stepWithoutRow<Reply>(group, screen, form), {
        whereToLook: 'accounts',
        endsAt,
      });
  }

  private eventOf(event: string): Fields {
    return { _eventId: event, ...keyOf(this.key ?? {}) };
  }
}

/** In the order in which the bank's rules name them. */
export const plans = ['half', 'monthly', 'lumpsum', 'quarterly', 'yearly'] as const;
export type InterestPlan = (typeof plans)[number];

/** Those tranches whose interest is paid in this way. */
export function tranchesOf(
  plan: InterestPlan,
  tranches: readonly Tranche[],
  { interestPaymentFreqEN, interestPaymentFreqCN }: FrequencyNames,
): readonly Tranche[] {
  const place = plans.indexOf(plan);
  return tranches.filter(({ interestPaymentFrequency: name }) =>
    [interestPaymentFreqEN, interestPaymentFreqCN].some((names) => names.indexOf(name) === place),
  );
}

export type CodAmountCheck = 'BelowMinimum' | 'AboveRemaining' | 'NotMultiple' | 'Valid';

/** A limit of zero is none. */
export function checkAmount(
  amount: Decimal,
  { minimumAmount, remainingTranchBar, muiltipleUnitOfBookAmount }: Tranche,
): CodAmountCheck {
  const wanted = new Big(amount);
  if (wanted.lt(minimumAmount)) return 'BelowMinimum';
  if (!new Big(remainingTranchBar).eq(0) && wanted.gt(remainingTranchBar)) return 'AboveRemaining';
  return wanted.gt(0) && wanted.mod(muiltipleUnitOfBookAmount).eq(0) ? 'Valid' : 'NotMultiple';
}

export function canWithdraw(amount: Decimal, { principal, mostInPart }: EarlyBreak): boolean {
  const wanted = new Big(amount);
  return wanted.gt(0) && (wanted.eq(principal) || wanted.lte(mostInPart));
}

/** Of a field that stands there twice, the later one counts. */
export const valueIn = ({ fieldInfoList = [] }: Partial<FieldList>, name: FieldName): string =>
  fieldInfoList.filter(({ fieldName }) => fieldName === name).at(-1)?.fieldValue ?? '';

export const referenceIn = (headerData = ''): string => headerData.slice(headerData.lastIndexOf('X') + 1);
