import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { defer, map, type Observable, of, switchMap, tap } from 'rxjs';
import type { EntryOf, StepReply } from '#bank/calls';
import { isTimeDeposit } from '#base/account-states';
import { type FlowKey, type FormReply, isRefused } from '#base/flow';
import { type Decimal, readDecimal } from '#base/money';
import { isSame } from '#base/same';
import { accountLabel } from '#base/text';
import { type Having, listedIfTold, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { judged } from '#core/calls/judged';
import { listed, needed, stepIn } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import {
  accountBy,
  accountsIn,
  categories,
  type CustomerProfile,
  idOf,
  knownBy,
} from '#core/stores/customer-profile';
import type {
  BookedCertificate,
  BookingFacts,
  Certificate,
  EarlyBreak,
  EarlyBreakRecap,
  SourceAccount,
  Tranche,
  TrancheKey,
  TrancheList,
  Withdrawal,
} from './records';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** How the bank writes in which way interest is paid: in both languages the same order, which is that of `plans`. */
    'ktrefresh-certificate-of-deposit': FrequencyNames;
  }
}

interface FrequencyNames {
  readonly interestPaymentFreqEN: readonly string[];
  readonly interestPaymentFreqCN: readonly string[];
}

const group = 'certificateOfDeposit';
const listScreen = `${group}/codListDisplayScreen` as const;
const bookingScreen = `${group}/ktro_common_noForm` as const;
const breakScreen = `${group}/codEarlyBreakInput` as const;

interface CertificateWish extends TrancheKey {
  readonly accountId: string;
  readonly depositAmount: Decimal;
}

interface CertificateList extends FormReply {
  readonly certificates: readonly Certificate[];
}

/** The bank's flow for certificates of deposit. All begins with the list of those that the customer has. */
@Injectable({ providedIn: 'root' })
export class Certificates extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly appUtils = inject(AppUtils);
  private readonly controller = inject(AppController);
  /** Brought by the last step. */
  @Lasts('session') private key?: FlowKey = undefined;

  getCodListDisplay(): Observable<CertificateList> {
    return this.askForList().pipe(
      map((reply) => bringing('codAccountInfo', reply)),
      map(({ codAccountInfo, ...reply }) => ({
        ...reply,
        certificates: needed(codAccountInfo).map(({ accountName = '', accountNo = '', ...more }) => ({
          accountName,
          accountNo,
          ...more,
        })),
      })),
    );
  }

  private askForList() {
    return this.goOn(() => this.controller.step(listScreen, '', { codNewBinaryForOTP: 'true' }));
  }

  /** Whoever has no certificate yet may get a no to the list. Its key will do. */
  private begin(): Observable<unknown> {
    return this.askForList().pipe(map((reply) => bringing('fek', reply)));
  }

  /** Walks the flow from its start. */
  getTranchesList(): Observable<TrancheList> {
    const profile = this.appStore.getCustomerProfile();
    return this.begin().pipe(
      switchMap(() =>
        this.goOn((key) =>
          this.controller.step(bookingScreen, 'getTranchesList', { newBookingSupported: 'true' }, key),
        ),
      ),
      map((reply) => bringing('codTranchInfo', reply)),
      map(({ codTranchInfo, sourceAccounts, ...reply }) => ({
        ...reply,
        tranches: listed(trancheIn, codTranchInfo),
        payers: (listedIfTold('accountId', sourceAccounts) ?? this.depositAccounts(profile)).map((payer) =>
          payerIn(payer, profile),
        ),
      })),
    );
  }

  /** Where the bank doesn't say which accounts can pay, it refuses the others itself. */
  private depositAccounts(profile: CustomerProfile | undefined) {
    const local = this.appUtils.getLocalCurrency();
    return accountsIn(profile, categories.deposits)
      .filter((one) => one.currency === local && !isTimeDeposit(one))
      .map((account) => ({ accountId: idOf(account) }));
  }

  /** Changes nothing yet. */
  reviewBooking(wish: CertificateWish): Observable<FormReply & BookingFacts> {
    return this.ready((key) =>
      this.controller.step(bookingScreen, 'getCodRecapScreen', { ...wish }, key),
    ).pipe(
      map(stepIn),
      map(({ fieldInfoList, ...reply }) => {
        const { depositAmount = wish.depositAmount, ...facts } = factsIn(fieldInfoList);
        return { ...reply, ...facts, depositAmount };
      }),
    );
  }

  /** What was reviewed last. */
  book(recap: FlowKey, text: string): Plan<BookedCertificate> {
    return this.steps
      .given()
      .stepUp('ktro_common_noForm', { group })
      .form(
        () =>
          this.goOn((key) => this.controller.step(bookingScreen, 'getCodConfirmScreen', {}, key), recap).pipe(
            judged(bookingScreen, (reply) => wholeYes(stepIn(reply && hearingComplaints(reply)))),
            map(({ fieldInfoList, headerData, ...reply }) => ({
              ...reply,
              ...factsIn(fieldInfoList),
              reference: referenceIn(headerData),
            })),
          ),
        { whereToLook: { text }, endsAt: ['navigateToCODConfirm'] },
      );
  }

  getEarlyBreak({ uuid }: Certificate): Observable<EarlyBreak> {
    return this.ready((key) =>
      this.controller.step(breakScreen, 'getCodEarlyBreakScreen', { uuid }, key),
    ).pipe(
      map(stepIn),
      map(({ selectedSrcAcct, principal, mostInPart, ...reply }) => {
        if ((reply.transID || breakInput) !== breakInput) throw new CallFailure(200, JSON.stringify(reply));
        return {
          ...reply,
          currencyCode: selectedSrcAcct?.currSymbol,
          principal: readDecimal(principal),
          mostInPart: readDecimal(mostInPart),
        };
      }),
    );
  }

  /** Changes nothing yet. */
  reviewWithdrawal({ uuid }: Certificate, principalWithdrawalAmount: Decimal): Observable<EarlyBreakRecap> {
    const profile = this.appStore.getCustomerProfile();
    const wish = { uuid, principalWithdrawalAmount };
    return this.ready((key) =>
      this.controller.step(breakScreen, 'getCodEarlyBreakRecapScreen', wish, key),
    ).pipe(
      map((reply) => leadingOn(stepIn(reply))),
      map(({ accountId, interestAmount, totalAmount, ...reply }) => ({
        ...reply,
        uuid: reply.uuid ?? uuid,
        principalWithdrawalAmount: readDecimal(reply.principalWithdrawalAmount) ?? principalWithdrawalAmount,
        interestAmount: readDecimal(interestAmount),
        totalAmount: readDecimal(totalAmount),
        paidTo: accountLabel(accountBy(profile, accountId)),
      })),
    );
  }

  /** What was reviewed last. */
  withdraw({ uuid, ...recap }: EarlyBreakRecap): Plan<Withdrawal> {
    return this.steps
      .given({ uuid })
      .stepUp('codEarlyBreakInput', { group })
      .form(
        (wish) =>
          this.goOn(
            (key) => this.controller.step(breakScreen, 'getCodEarlyBreakConfirmScreen', wish, key),
            recap,
          ).pipe(
            judged(breakScreen, (reply) => leadingOn(stepIn(reply))),
            map(({ selectedSrcAcct, principalWithdrawalAmount, ...reply }) => ({
              ...reply,
              currencyCode: selectedSrcAcct?.currSymbol,
              principalWithdrawalAmount: readDecimal(principalWithdrawalAmount),
              reference: selectedSrcAcct?.trancheName,
            })),
          ),
        { whereToLook: 'accounts' },
      );
  }

  /** Without a key, the flow begins anew. */
  private ready<Reply extends FormReply>(take: TakeStep<Reply>): Observable<Reply | null> {
    const begun = this.key ? of(true) : this.begin();
    return begun.pipe(switchMap(() => this.goOn(take)));
  }

  /**
   * Each step spends the key of the one before. A no mostly brings a new one, too; that of a lost answer is not known.
   * @param reviewed what is confirmed: where a no has brought none, its key still stands.
   */
  private goOn<Reply extends FormReply>(
    take: TakeStep<Reply>,
    reviewed: FlowKey = {},
  ): Observable<Reply | null> {
    return defer(() => {
      const { key = reviewed } = this;
      this.key = undefined;
      return take(key);
    }).pipe(
      tap((reply) => {
        if (reply?.fek) this.key = reply;
      }),
    );
  }
}

type TakeStep<Reply> = (key: FlowKey) => Observable<Reply | null>;

/** What is asked for shows, whatever the bank says beside it. */
const bringing = <Reply extends FormReply>(wanted: keyof Reply, reply: Reply | null): Reply =>
  reply?.[wanted] ? { ...reply, status: 'success', errorCode: '0000' } : stepIn(reply);

/** Where the flow has to be before anything can be taken out. */
const breakInput = 'navigateToCodEarlyBreakInput';

/** Where the flow is back at the amount, nothing was reviewed, and nobody knows whether anything was paid out. */
function leadingOn<Reply extends FormReply>(reply: Reply): Reply {
  if (reply.transID === breakInput) throw new CallFailure(200, JSON.stringify(reply));
  return reply;
}

/** Of a booking the bank's complaint is its no, also beside the code of a success. */
const hearingComplaints = <Reply extends FormReply>(reply: Reply): Reply =>
  reply.errorMsg && !isRefused(reply) ? { ...reply, status: 'error', errorCode: '' } : reply;

/** With less, nobody knows whether it was booked. */
function wholeYes<Reply extends FormReply>(reply: Reply): Reply {
  const { status, transID, errorCode, errorMsg } = reply;
  if (status === 'success' && transID && errorCode && errorMsg === undefined) return reply;
  throw new CallFailure(200, '');
}

type Tranches = StepReply<typeof bookingScreen, 'getTranchesList'>;

/** Of one without a word on its time and its interest, a customer can't say whether he wants it. */
function trancheIn({
  trancheId,
  interestPaymentFrequency,
  ...told
}: EntryOf<Tranches['codTranchInfo']>): readonly Tranche[] {
  const tranche: Tranche = {
    trancheId,
    interestPaymentFrequency,
    tenor: numberIn(told.tenor),
    interestRate: readDecimal(told.interestRate),
    minimumAmount: readDecimal(told.minimumAmount),
    remainingTranchBar: readDecimal(told.remainingTranchBar),
    muiltipleUnitOfBookAmount: readDecimal(told.muiltipleUnitOfBookAmount),
  };
  return tranche.tenor || tranche.interestRate || interestPaymentFrequency ? [tranche] : [];
}

function payerIn(
  { accountId, freshFundAmount }: Having<'accountId', EntryOf<Tranches['sourceAccounts']>>,
  profile: CustomerProfile | undefined,
): SourceAccount {
  const { accountName, accountNumber } = knownBy(profile, accountId);
  return { accountId, accountName, accountNumber, freshFundAmount: readDecimal(freshFundAmount) };
}

/** Of a field that stands there twice, the later one counts. */
const factsIn = (fields: FieldList = []): BookingFacts =>
  Object.fromEntries<string | undefined>(
    fields.map(({ fieldName = '', fieldValue }) => [fieldName, fieldValue] as const),
  );

type FieldList = StepReply<typeof bookingScreen, 'getCodRecapScreen'>['fieldInfoList'];

/** In the order in which the bank's rules name them. */
export const plans = ['half', 'monthly', 'lumpsum', 'quarterly', 'yearly'] as const;
export type InterestPlan = (typeof plans)[number];

/**
 * Those tranches whose interest is paid in this way. Without a plan, those that are in none: the rules don't know the bank's
 * word for theirs.
 */
export function tranchesOf(
  plan: InterestPlan | undefined,
  tranches: readonly Tranche[],
  { interestPaymentFreqEN, interestPaymentFreqCN }: FrequencyNames = noNames,
): readonly Tranche[] {
  return tranches.filter(({ interestPaymentFrequency: name = '' }) => {
    const own = [interestPaymentFreqEN, interestPaymentFreqCN].flatMap(
      (names) => plans[names.indexOf(name)] ?? [],
    );
    return plan ? own.includes(plan) : own.length === 0;
  });
}

const noNames: FrequencyNames = { interestPaymentFreqEN: [], interestPaymentFreqCN: [] };

/** Whether the bank can tell which one is meant. */
export const isKnownAmong = (tranche: Tranche, tranches: readonly Tranche[]): boolean =>
  tranches.filter((one) => isSame(keyOf(one), keyOf(tranche))).length === 1;

/** Whether the bank reviews the one that was chosen. Without an id it may have taken another, with another rate. */
export function isMeant({ trancheId, tenor: chosen }: Tranche, { tenor }: BookingFacts): boolean {
  const reviewed = numberIn(tenor);
  return Boolean(trancheId) || reviewed === undefined || chosen === undefined || reviewed === chosen;
}

export const keyOf = ({ trancheId, tenor, interestPaymentFrequency }: Tranche): TrancheKey => ({
  trancheId,
  tenor,
  interestPaymentFrequency,
});

type CodAmountCheck = 'BelowMinimum' | 'AboveRemaining' | 'NotMultiple' | 'Valid';

/** A limit of zero is none. */
export function checkAmount(
  amount: Decimal,
  { minimumAmount = none, remainingTranchBar = none, muiltipleUnitOfBookAmount: unit = none }: Tranche,
): CodAmountCheck {
  const wanted = new Big(amount);
  if (wanted.lt(minimumAmount)) return 'BelowMinimum';
  if (!new Big(remainingTranchBar).eq(0) && wanted.gt(remainingTranchBar)) return 'AboveRemaining';
  return wanted.gt(0) && (new Big(unit).eq(0) || wanted.mod(unit).eq(0)) ? 'Valid' : 'NotMultiple';
}

const none = '0' as Decimal;

/** Where the bank names no bounds, it judges the amount itself. */
export function canWithdraw(
  amount: Decimal,
  { principal = amount, mostInPart = principal }: EarlyBreak,
): boolean {
  const wanted = new Big(amount);
  return wanted.gt(0) && (wanted.eq(principal) || wanted.lte(mostInPart));
}

export const referenceIn = (headerData = ''): string => headerData.slice(headerData.lastIndexOf('X') + 1);
