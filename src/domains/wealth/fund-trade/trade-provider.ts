import { inject } from '@angular/core';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { FundRules } from '../shared/fund-rules';
import { eachHalf, halvesOf, type Method } from '../shared/investment-methods';
import { FundTradeRoad } from './road';
import { orderText } from './texts';
import { methodsFor, type OpeningRules } from './trade';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers open the fund account that an order needs on the way: one that takes all orders, ... */
    emf2EnableAccountOpening: boolean;
    /** ... or one for single orders or savings plans only. */
    emf2EnableSingleAccountOpening: boolean;
    /** The bank may know already that a customer has agreed to what that takes. */
    emf2AccountOpeningEnableCustomerAgreement: boolean;
    /** Analytics hear of each step of the way to a fund. */
    eMF2FlowRelationshipSelector: boolean;
  }
}

/** What both sides of an order know: for whom it is, and how much they buy. */
export abstract class FundTradeProvider extends LumoraProviderBase {
  protected readonly road = inject(FundTradeRoad);
  protected readonly text = this.texts(orderText);
  protected readonly money = this.appUtils.formatCurrencyHelper;

  /** The half that is left out is forgotten. */
  protected setMethod(method: Method): void {
    const { state } = this.road;
    const halves = halvesOf(method);
    this.road.change({
      method,
      ...eachHalf((half) => {
        const { account, payers } = state[half];
        return halves.includes(half) ? state[half] : { account, payers };
      }),
    });
  }

  protected get methods(): readonly Method[] {
    const { relationship, ...trade } = this.road.state;
    return relationship ? methodsFor(relationship, trade, this.rules, this.openingRules) : [];
  }

  protected get rules(): FundRules {
    return this.appStore.getGlobalConfig().functionsEligible.mutualFund ?? {};
  }

  protected get openingRules(): OpeningRules {
    const rules = this.lumoraRules.functionsEligible?.mutualFundLumoraRule ?? {};
    return {
      single: this.isDesktop
        ? rules.accountOpeningSingleFlag === true
        : this.rule('emf2EnableSingleAccountOpening'),
      both: this.isDesktop ? rules.accountOpeningFlag === true : this.rule('emf2EnableAccountOpening'),
      noneAcrossBorder: rules.checkGBAForAOFlag === true,
    };
  }
}
