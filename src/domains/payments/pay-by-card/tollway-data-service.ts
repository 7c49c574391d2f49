import { listedOrNone } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, tap } from 'rxjs';
import { type Day, readDay } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { listed, needed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import {
  axsMerchantIn,
  condominiumIn,
  feesIn,
  instalmentIn,
  merchantIn,
  payeeAccountIn,
  payeeIn,
  payingCardIn,
} from './readers';
import type {
  AxsMerchant,
  AxsMerchantDetail,
  BillPaymentPayee,
  BillType,
  Condominium,
  EpscoMerchant,
  FeeQuestion,
  Fees,
  Instalment,
  PayeeDetails,
  PayingCard,
  RegisteredPayee,
} from './records';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Payments by card can be paid back in instalments, by the market or the month in which it began. */
    isTollwayEppEnable?: boolean;
    isTollwayEppEnable_M3?: boolean;
    isTollwayEppEnable_M4?: boolean;
    isTollwayAUEppEnable?: boolean;
  }
}

declare module '#core/market/rule-service' {
  interface FeatureRules {
    isTollwayEppSupported: boolean;
  }
}

declare module '#core/stores/values' {
  interface ApplicationValues {
    tollwayAXSMerchantList: readonly AxsMerchant[];
  }
}

/** The bank's side of paying by card. It keeps nothing of a journey: the road of each does. */
@Injectable({ providedIn: 'root' })
export class TollwayDataService {
  private readonly bank = inject(BankService);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);

  /** The earliest day on which such a payment can be made. Fails for who can't make any. */
  apiTollwayEligibility(): Observable<Day | undefined> {
    this.store.addCustStore('tollwayManagePaymentEnrollmentList');
    const offerId = this.store.getCustStore('tollwayOfferId');
    return this.bank
      .call('payments/crdCardPaymentsEnrlEligiblity', { query: { offerId } })
      .pipe(map(({ eligibleStartDate }) => readDay(eligibleStartDate)));
  }

  /** Whether the bank has this branch. */
  bankBranchValidation(bankCode: string, branchCode: string): Observable<boolean> {
    const fields = {
      screenName: 'ktro_common_noForm',
      bankId: `${bankCode}000`,
      beneficiaryBankIdentificationCode: branchCode,
    } as const;
    return this.bank
      .step('eddaServices/BankBranchValidation', '', fields)
      .pipe(map((reply) => reply.transID === 'Valid_Branch'));
  }

  apiTollwayAXSMerchantList(): Observable<readonly AxsMerchant[]> {
    const known = this.store.getValue('tollwayAXSMerchantList');
    if (known) return of(known);
    return this.bank.call('payments/crdCardPaymentsMerchantListing').pipe(
      map((list) => listed('merchantId', list).map(axsMerchantIn)),
      tap((merchants) => {
        if (merchants.length > 0) this.store.setValue('tollwayAXSMerchantList', merchants);
      }),
    );
  }

  apiTollwayAXSMerchantDetails(chosen: AxsMerchantDetail['merchantDetails']): Observable<AxsMerchantDetail> {
    const { merchantId } = chosen;
    return this.bank
      .call('payments/crdCardPaymentsMerchantDetailsInq', { query: { merchantId } })
      .pipe(map((reply) => merchantIn(reply, chosen)));
  }

  /** By the number of its management corporation. */
  apiCondominiumDetailsInquiry(mcstNo: string): Observable<Condominium> {
    return this.bank.call('payments/crdCardPaymentsCondoDetails', { uri: [mcstNo] }).pipe(map(condominiumIn));
  }

  /** How much can be borrowed on a credit line. Nothing where the bank doesn't say: it checks each amount anyway. */
  getAccountDetails(accountId: string): Observable<Decimal | undefined> {
    return this.bank.call('accountDetails/accountDetails', { uri: [accountId] }).pipe(
      map(({ orlavineAccount }) => readDecimal(orlavineAccount?.creditLimitAmount)),
      catchError(() => of(undefined)),
    );
  }

  /** The cards that can pay so much. */
  apiTollwayRewardPointsList(transactionAmount: Decimal): Observable<readonly PayingCard[]> {
    const profile = this.store.getCustomerProfile();
    return this.bank
      .call('payments/creditCardPaymentsEnrollmentRewards', { query: { transactionAmount } })
      .pipe(
        map(({ rewardDetails }) =>
          listed('cardId', rewardDetails).map((card) => payingCardIn(card, profile)),
        ),
      );
  }

  apiTollwayFees({ startDate, endDate = startDate, frequency, ...whatFor }: FeeQuestion): Observable<Fees> {
    const query = {
      standingInstructionStartDate: startDate,
      standingInstructionEndDate: endDate,
      paymentFrequency: frequency,
      ...(this.hasInstalments && whatFor),
    };
    return this.bank.call('payments/crdCardPaymentsEnrlFees', { query }).pipe(map(feesIn));
  }

  get hasInstalments(): boolean {
    const rules = this.store.getGlobalConfig().functionsEligible;
    return (
      rules.isTollwayEppEnable ||
      rules.isTollwayEppEnable_M3 ||
      rules.isTollwayEppEnable_M4 ||
      rules.isTollwayAUEppEnable ||
      this.common.getFeatureRuleByKey('isTollwayEppSupported')
    );
  }

  /** The companies of one kind that send bills, as far as they have a number. */
  getMerchantDetails(billerCategoryCode: string): Observable<readonly EpscoMerchant[]> {
    return this.bank.call('merchantList/merchantList', { query: { billerCategoryCode } }).pipe(
      map(({ merchantInformation }) => {
        const [first = []] = needed(merchantInformation);
        return listedOrNone('merchantNumber', [first].flat()).map(
          ({ merchantNumber, merchantName = '' }) => ({
            merchantNumber,
            merchantName,
          }),
        );
      }),
    );
  }

  /** The bills that one of them tells apart, as far as they have a code and a name. */
  getMerchantBillInfo(merchantNumber: string): Observable<readonly BillType[]> {
    return this.bank
      .call('payments/getMerchantBillInfo', { uri: [merchantNumber] })
      .pipe(
        map((reply) =>
          listedOrNone('billTypeCode', reply.merchantBillInfoList).flatMap(
            ({ billTypeCode, englishBillDescription }) =>
              englishBillDescription ? { billTypeCode, englishBillDescription } : [],
          ),
        ),
      );
  }

  /** One page, and where the next begins. */
  apiBillPaymentPayee(
    nextStartIndex = '',
  ): Observable<{ readonly payeeList: readonly RegisteredPayee[]; readonly nextStartIndex?: string }> {
    return this.bank.call('payments/getBillPaymentPayees', { query: { nextStartIndex } }).pipe(
      map(({ payeeList, nextStartIndex: next }) => ({
        payeeList: listed('payeeId', payeeList).map(payeeIn),
        nextStartIndex: next,
      })),
    );
  }

  apiPayeeDetails(payeeId: string): Observable<PayeeDetails> {
    return this.payeeWith(payeeId).pipe(map(payeeAccountIn));
  }

  apiBillPayeeDetails(payeeId: string): Observable<BillPaymentPayee> {
    return this.payeeWith(payeeId).pipe(
      map(({ billPaymentPayee }) => ({ payeeAccountNumber: '', ...needed(billPaymentPayee) })),
    );
  }

  private payeeWith(payeeId: string) {
    return this.bank
      .call('payeeDetails/payeeIdDetails', { uri: [payeeId] })
      .pipe(map(({ PayeeDetailsResponse: details }) => needed(details)));
  }

  /** What else can be paid for. */
  apiPaymentsMiscelleanous(): Observable<readonly string[]> {
    return this.bank
      .call('globalPayeeReferenceData/globalPayeeReferenceData')
      .pipe(
        map(({ referenceDataDetails }) =>
          listed('referenceDataValue', referenceDataDetails).map((one) => one.referenceDataValue),
        ),
      );
  }

  getEppRepaymentSchedule(
    cardId: string,
    loanAmount: Decimal,
    tenor: number,
  ): Observable<readonly Instalment[]> {
    const query = { cardId, loanAmount, tenor: String(tenor) };
    return this.bank
      .call('payments/creditCardEppScheduleRepayment', { uri: [cardId], query })
      .pipe(map((list) => listed(instalmentIn, list)));
  }

  /** The bank warns of accounts that were reported to it. It names the warning that it has given. */
  validatePayee(payeeAccountNumber: string): Observable<string | undefined> {
    return this.bank
      .call('payments/crdCardPaymentsPayeeValidation', { query: { payeeAccountNumber } })
      .pipe(map(({ payeeValidationId }) => payeeValidationId));
  }

  /** The bank may check a payment that it has taken before it is certain. */
  isSettled(reference: string): Observable<boolean> {
    return this.bank
      .call('payments/crdCardPaymentsEnrollmentStatus', { uri: [reference] })
      .pipe(map(({ enrollmentStatus }) => enrollmentStatus === 'ACTIVE'));
  }
}
