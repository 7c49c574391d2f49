import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, tap } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { type Bank, PaymentsApi } from '#business/api/payments-api';
import { AppController } from '#core/calls/app-controller';
import { type FormReply, rsData, type ServiceReply } from '#core/calls/reply';
import type { RequestParameters } from '#core/calls/request';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import type { EasyPaymentPlan } from './enrolments';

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

/** Somebody who is paid through the network of merchants. */
export interface AxsMerchant {
  readonly merchantId: string;
  readonly merchantName: string;
  readonly merchantCategory: string;
}

/** One thing that such a merchant wants to know of his customer. */
export interface RequiredDetail {
  readonly fieldName?: string;
  /** "numeric" for digits. */
  readonly fieldValue?: string;
  readonly listFieldName?: string;
  /** The choices, joined by "|". */
  readonly listFieldValue?: string;
  readonly fieldMinimumLength?: number;
  readonly fieldMaximumLength?: number;
  /** Such as "0-9|'.'". */
  readonly allowedCharacters?: string;
}

/** In the first layout each place has one detail, in the second a list of them. */
export interface AxsMerchantDetail {
  readonly merchantDetails: Pick<AxsMerchant, 'merchantId' | 'merchantName'>;
  readonly accountIdentifierData?: RequiredDetail | readonly RequiredDetail[];
  readonly billReferenceDataFirst?: RequiredDetail | readonly RequiredDetail[];
  readonly billReferenceDataSecond?: RequiredDetail | readonly RequiredDetail[];
  readonly billReferenceDataThird?: RequiredDetail | readonly RequiredDetail[];
  readonly billReferenceDataFour?: RequiredDetail | readonly RequiredDetail[];
}

export interface Condominium {
  readonly condominiumName: string;
  readonly estateManagementName: string;
}

export interface EpscoMerchant {
  readonly merchantNumber: string;
  readonly merchantName: string;
  readonly merchantBillInfoList: readonly BillType[];
}

export interface BillType {
  readonly billTypeCode: string;
  readonly englishBillDescription?: string;
}

/** Whom the customer has paid before. */
export interface RegisteredPayee {
  readonly payeeId: string;
  readonly payeeName: string;
  readonly payeeNickname?: string;
  /** "BILL_PAYMENT" and "JOMPAY" for companies that send bills. All others have a bank account. */
  readonly paymentType: string;
  readonly displayAccountNumber: string;
  /** Of a company that sends bills. */
  readonly merchantNumber?: string;
}

/** Companies that send bills are found by their group. */
export const hasAccount = ({ paymentType }: RegisteredPayee): boolean =>
  !['BILL_PAYMENT', 'JOMPAY'].includes(paymentType);

export interface PayeeDetails {
  readonly payeeName: string;
  readonly payeeAccountNumber: string;
  readonly payeeBankName: string;
  readonly payeeBankCode: string;
}

/** How a company that sends bills knows the customer. */
export interface BillPaymentPayee {
  readonly payeeAccountNumber: string;
  readonly billTypeCode?: string;
}

interface PayeeDetailsResponse {
  readonly externalDomesticPayee?: PayeeDetails;
  readonly internalDomesticPayee?: PayeeDetails;
  readonly billPaymentPayee?: BillPaymentPayee;
}

/** A card that can pay, and what it earns by it. */
export interface PayingCard {
  readonly cardId: string;
  readonly cardName: string;
  readonly displayCardNumber: string;
  readonly rewardCategory: RewardProgramme;
  /** For one payment. */
  readonly rewardPoints: Decimal;
}

export type RewardProgramme =
  'miles' | 'skywardmiles' | 'qantas miles' | 'zorv reward points' | 'points' | 'merrisolpoints' | 'cashback';

export type Frequency = 'WEEKLY' | 'BIWEEKLY' | 'MONTHLY' | 'QUARTERLY' | 'SEMI_ANNUALLY' | 'ANNUALLY';

/** What fees depend on. */
export interface FeeQuestion {
  readonly startDate: Day;
  readonly endDate?: Day;
  readonly frequency?: Frequency;
  readonly cardId: string;
  readonly purposeOfPayment: string;
  readonly amount: Decimal;
}

export interface InstalmentPlan extends EasyPaymentPlan {
  readonly loanBookingFee: Decimal;
  /** The same in percent. */
  readonly oneTimeServiceFee: string;
  readonly totalRepaymentAmount: Decimal;
  readonly initialFee: Decimal;
}

export interface Fees {
  /** Of a single payment. */
  readonly serviceFee?: Decimal;
  /** With each of several payments, or once for all of them. */
  readonly recurringFeeAmount?: Decimal;
  readonly lumpSumFeeAmount?: Decimal;
  readonly easyPaymentPlans?: readonly InstalmentPlan[];
}

export interface Instalment {
  readonly installmentNumber: number;
  readonly installmentAmount: Decimal;
  readonly principalAmount: Decimal;
  readonly installmentInterestAmount: Decimal;
}

/** The bank's side of paying by card. It keeps nothing of a journey: the road of each does. */
@Injectable({ providedIn: 'root' })
export class TollwayDataService {
  private readonly bank = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly payments = inject(PaymentsApi);

  /** The earliest day on which such a payment can be made. Fails for who can't make any. */
  apiTollwayEligibility(): Observable<Day | undefined> {
    this.store.addCustStore('tollwayManagePaymentEnrollmentList');
    const offerId = this.store.getCustStore('tollwayOfferId');
    return this.ask<{ eligibleStartDate?: Day }>('crdCardPaymentsEnrlEligiblity', {
      queryParam: offerId ? { offerId } : {},
    }).pipe(map(({ eligibleStartDate }) => eligibleStartDate));
  }

  getBankList(): Observable<readonly Bank[]> {
    return this.payments.getBankList().pipe(map((reply) => rsData(reply).bankInformationList));
  }

  /** Whether the bank has this branch. */
  bankBranchValidation(bankCode: string, branchCode: string): Observable<boolean> {
    return this.bank
      .postFormData<FormReply>('eddaServices', 'BankBranchValidation', {
        screenName: 'ktro_common_noForm',
        bankId: `${bankCode}000`,
        beneficiaryBankIdentificationCode: branchCode,
      })
      .pipe(map((reply) => reply?.transID === 'Valid_Branch'));
  }

  apiTollwayAXSMerchantList(): Observable<readonly AxsMerchant[]> {
    const known = this.store.getValue('tollwayAXSMerchantList');
    if (known) return of(known);
    return this.ask<{ merchantListing: readonly AxsMerchant[] }>('crdCardPaymentsMerchantListing').pipe(
      map(({ merchantListing }) => merchantListing),
      tap((merchants) => this.store.setValue('tollwayAXSMerchantList', merchants)),
    );
  }

  apiTollwayAXSMerchantDetails(merchantId: string): Observable<AxsMerchantDetail> {
    return this.ask('crdCardPaymentsMerchantDetailsInq', { queryParam: { merchantId } });
  }

  /** By the number of its management corporation. */
  apiCondominiumDetailsInquiry(mcstNo: string): Observable<Condominium> {
    return this.ask<{ CondominiumDetailsInquiryResponse: Condominium }>('crdCardPaymentsCondoDetails', {
      uriParam: [mcstNo],
    }).pipe(map(({ CondominiumDetailsInquiryResponse: condominium }) => condominium));
  }

  /** The cards that can pay so much. */
  apiTollwayRewardPointsList(transactionAmount: Decimal): Observable<readonly PayingCard[]> {
    return this.ask<{ rewardDetails: readonly PayingCard[] }>('creditCardPaymentsEnrollmentRewards', {
      queryParam: { transactionAmount },
    }).pipe(map(({ rewardDetails }) => rewardDetails));
  }

  apiTollwayFees({ startDate, endDate = startDate, frequency, ...whatFor }: FeeQuestion): Observable<Fees> {
    return this.ask('crdCardPaymentsEnrlFees', {
      queryParam: {
        standingInstructionStartDate: startDate,
        standingInstructionEndDate: endDate,
        ...(this.hasInstalments && whatFor),
        ...(frequency && { paymentFrequency: frequency }),
      },
    });
  }

  get hasInstalments(): boolean {
    const rules = this.store.getGlobalConfig().functionsEligible;
    return Boolean(
      rules.isTollwayEppEnable ||
      rules.isTollwayEppEnable_M3 ||
      rules.isTollwayEppEnable_M4 ||
      rules.isTollwayAUEppEnable ||
      this.common.getFeatureRuleByKey('isTollwayEppSupported'),
    );
  }

  /** The companies of one kind that send bills, and the bills that each of them sends. */
  getMerchantDetails(billerCategoryCode: string): Observable<readonly EpscoMerchant[]> {
    return this.bank
      .post<ServiceReply<{ merchantInformation: readonly { merchants: readonly EpscoMerchant[] }[] }>>(
        'merchantList',
        'merchantList',
        null,
        { queryParam: { billerCategoryCode } },
      )
      .pipe(
        map(rsData),
        map(({ merchantInformation: [first] }) => first?.merchants ?? []),
      );
  }

  /** One page, and where the next begins. */
  apiBillPaymentPayee(
    nextStartIndex = '',
  ): Observable<{ readonly payeeList: readonly RegisteredPayee[]; readonly nextStartIndex?: string }> {
    return this.ask('getBillPaymentPayees', { queryParam: { nextStartIndex } });
  }

  apiPayeeDetails(payeeId: string): Observable<PayeeDetails> {
    return this.payeeWith(payeeId).pipe(
      map(({ externalDomesticPayee, internalDomesticPayee }) => {
        const details = externalDomesticPayee ?? internalDomesticPayee;
        if (!details) throw new Error('The payee has no bank account');
        return details;
      }),
    );
  }

  apiBillPayeeDetails(payeeId: string): Observable<BillPaymentPayee> {
    return this.payeeWith(payeeId).pipe(
      map(({ billPaymentPayee }) => {
        if (!billPaymentPayee) throw new Error('The payee sends no bills');
        return billPaymentPayee;
      }),
    );
  }

  private payeeWith(payeeId: string): Observable<PayeeDetailsResponse> {
    return this.bank
      .post<ServiceReply<{ PayeeDetailsResponse: PayeeDetailsResponse }>>(
        'payeeDetails',
        'payeeIdDetails',
        {},
        { uriParam: [payeeId] },
      )
      .pipe(
        map(rsData),
        map(({ PayeeDetailsResponse: details }) => details),
      );
  }

  /** What else can be paid for. */
  apiPaymentsMiscelleanous(): Observable<readonly string[]> {
    return this.bank
      .post<ServiceReply<{ referenceDataDetails: readonly { referenceDataValue: string }[] }>>(
        'globalPayeeReferenceData',
        'globalPayeeReferenceData',
      )
      .pipe(
        map(rsData),
        map(({ referenceDataDetails }) => referenceDataDetails.map((one) => one.referenceDataValue)),
      );
  }

  getEppRepaymentSchedule(
    cardId: string,
    loanAmount: Decimal,
    tenor: number,
  ): Observable<readonly Instalment[]> {
    return this.ask('creditCardEppScheduleRepayment', {
      uriParam: [cardId],
      queryParam: { cardId, loanAmount, tenor: String(tenor) },
    });
  }

  /** The bank warns of accounts that were reported to it. It names the warning that it has given. */
  validatePayee(payeeAccountNumber: string): Observable<string | undefined> {
    return this.ask<{ payeeValidationId?: string }>('crdCardPaymentsPayeeValidation', {
      queryParam: { payeeAccountNumber },
    }).pipe(map(({ payeeValidationId }) => payeeValidationId));
  }

  /** The bank may check a payment that it has taken before it is certain. */
  isSettled(reference: string): Observable<boolean> {
    return this.ask<{ enrollmentStatus: 'ACTIVE' | 'PENDING' }>('crdCardPaymentsEnrollmentStatus', {
      uriParam: [reference],
    }).pipe(map(({ enrollmentStatus }) => enrollmentStatus === 'ACTIVE'));
  }

  private ask<Data>(operation: string, parameters?: RequestParameters): Observable<Data> {
    return this.bank.post<ServiceReply<Data>>('payments', operation, null, parameters).pipe(map(rsData));
  }
}
