import { inject, Injectable } from '@angular/core';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import type { EbondsRules } from '#core/stores/global-config';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    ebonds?: EbondsRules;
  }
  interface EbondsRules {
    /** Orders show who owes the money, in place of what the bond is called. */
    readonly ISSWAPISSUENAMESUPPORT?: boolean;
    /** Customers read until when orders are carried out today. */
    readonly ISSHOWCUTOFFTIME?: boolean;
    /** The bank checks at the entry who has signed the tax form. */
    readonly CHECKW8BEN?: boolean;
    /** Only accredited investors deal in bonds. */
    readonly ACCREDITEDINVESTOR?: boolean;
    /** Bonds suit everybody, however soon he needs his money. */
    readonly NOTCHECKINVESTMENTTIMEHORIZON?: boolean;
    /** What the bank recommends to all counts as no advice. */
    readonly SUPPORTSOLICITED?: boolean;
    /** An order's price can't be far from the market's. */
    readonly isPriceBondSupport?: boolean;
    /** Also a bond that nobody offers at present can be ordered. */
    readonly allowNATransaction?: boolean;
    /** What is special about a bond stands in its documents only. */
    readonly ISDOCENABLE?: boolean;
    /** Under which the bank knows the accounts for bonds. */
    readonly pendingApplicationProductCode?: string;
  }
}

declare module '#core/market/rule-service' {
  interface FeatureRules {
    isEbondsEnhanceFlowSupported: boolean;
    /** Customers see their orders in the app. Without it, the bank writes to them what they have bought. */
    isEbondsRefinedFlowSupported: boolean;
    /** They can look for bonds that are riskier than suits them. */
    isRiskRatingSupportedInFilterBy: boolean;
    /** They can open an account for bonds here. */
    isEbondsAOFlowSupported: boolean;
    /** Relationships of customers across the border bear a mark, ... */
    isNeedCheckGBACustomerForEbond: boolean;
    /** ... or only those that are across it themselves, where he comes from his watchlist. */
    isEbondsRelationshipGBASupported: boolean;
  }
}

/** What a market's rules say of bonds. */
@Injectable({ providedIn: 'root' })
export class BondRules {
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  get all(): EbondsRules {
    return this.store.getGlobalConfig().functionsEligible.ebonds ?? {};
  }

  get isEnhanced(): boolean {
    return this.common.getFeatureRuleByKey('isEbondsEnhanceFlowSupported');
  }

  get isRefined(): boolean {
    return this.common.getFeatureRuleByKey('isEbondsRefinedFlowSupported');
  }

  get marksAcrossBorder(): boolean {
    return this.common.getFeatureRuleByKey('isEbondsRelationshipGBASupported');
  }

  /** In markets that don't tell his relationships apart. */
  get isCustomerAcrossBorder(): boolean {
    if (this.marksAcrossBorder || !this.common.getFeatureRuleByKey('isNeedCheckGBACustomerForEbond'))
      return false;
    return this.store.getCustomerProfile()?.relationshipPricingGroup?.[4] === '3';
  }

  get opensAccounts(): boolean {
    return this.common.getFeatureRuleByKey('isEbondsAOFlowSupported');
  }
}
