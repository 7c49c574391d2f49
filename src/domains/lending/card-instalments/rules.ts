import { inject } from '@angular/core';
import { type Decimal, readDecimal } from '#base/money';
import { AppUtils } from '#core/market/app-utils';
import { SharedService } from '#core/market/shared-service';
import { AppStore } from '#core/stores/app-store';

/** A switch, as some markets write it. */
type Flag = boolean | number;

interface EppOfferRules {
  /** The one-time fee shows in the form that the plan names; else as a percentage. */
  readonly eppOneTimeProcessingFeeByIndicate: boolean;
  /** The longest plan opens by itself. */
  readonly eppDefaultSelectMaxTenor: boolean;
  /** Purchases that are not settled yet can be converted, too. */
  readonly pendingTransactionEppEnabled: boolean;
  /** Purchases in one plan. */
  readonly noOfTxns: number;
  /** The least that they have to come to. */
  readonly enableMinimunLimitAmount: Decimal;
}

/** Another rule on the same: other markets have it in place of the one above, or beside it. */
interface MinAmountLimitParam {
  readonly enableMinTotalAmtLmtCheck: boolean;
  readonly minTotalAmtLmtAmount: Decimal | number;
}

declare module '#core/market/rule-service' {
  interface FeatureRules {
    eppOfferRules: EppOfferRules;
    minAmountLimitParam: MinAmountLimitParam;
  }
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** The customer accepts a written agreement, and proves that it is he. */
    eppEMEAUAPDF?: Flag;
    /** That agreement has the terms in it. */
    eppAgreementDocPDF?: boolean;
    /** A fixed one-time fee shows with every plan. */
    noOneTymFeeIndicator?: Flag;
    /** The amount of a statement may be typed with decimals, which count for nothing. */
    epp150EnableDecimal?: Flag;
    /** The plans come with an explanation of their interest. */
    eppHKEducation?: Flag;
    /** The short way to that explanation stands there, too. */
    eppShowOnlyUIR?: Flag;
    /** Without that, nothing leads to it either. */
    hideUIROnEPPRepayment?: Flag;
    disableStmtEpp?: boolean;
    epp?: { readonly disableCrossSell?: boolean };
  }
}

const isOn = (flag: Flag | undefined) => flag === true || flag === 1;

/** What the market settles for instalments. */
export function instalmentRules() {
  const offers = inject(SharedService).getFeatureRules('eppOfferRules');
  const { enableMinTotalAmtLmtCheck, minTotalAmtLmtAmount } =
    inject(SharedService).getFeatureRules('minAmountLimitParam');
  const functions = inject(AppStore).getGlobalConfig().functionsEligible;
  return {
    /** Of the least total. */
    currencyCode: inject(AppUtils).getLocalCurrency(),
    ...offers,
    minTotalAmtLmtAmount: enableMinTotalAmtLmtCheck ? readDecimal(minTotalAmtLmtAmount) : undefined,
    noOfTxns: offers.noOfTxns ?? Infinity,
    takesAgreement: isOn(functions.eppEMEAUAPDF),
    showTNC: functions.eppAgreementDocPDF !== true,
    alwaysShowsFixedFee: isOn(functions.noOneTymFeeIndicator),
    /** The rate with all costs is written with as many decimals as amounts. */
    writesAPRAsAmount: functions.TWCOToggle === true,
    takesDecimals: isOn(functions.epp150EnableDecimal),
    explainsInterest: isOn(functions.eppHKEducation),
    leadsToInterest:
      (!isOn(functions.eppHKEducation) || isOn(functions.eppShowOnlyUIR)) &&
      !isOn(functions.hideUIROnEPPRepayment),
    convertsStatements: functions.disableStmtEpp !== true,
    offersLoans: functions.epp?.disableCrossSell !== true,
  };
}

export type InstalmentRules = ReturnType<typeof instalmentRules>;
