import { inject, Injectable } from '@angular/core';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { PageRoad } from '#lumora/providers/page-road';
import type { Tap } from '#lumora/providers/calls';
import { ChosenInvestor } from '../shared/chosen-investor';
import type { FundRecord, FundRelationship } from '../shared/fund-records';
import type { NamedFund } from '../shared/named-fund';
import { startFor } from './rankings';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** What investors across the border are offered. */
    eMF2FlowRetailGBA: boolean;
    eMF2LumoraMutualFundBuy: boolean;
  }
}

interface Visit {
  /** Missing until the bank has been asked. */
  readonly relationships?: readonly FundRelationship[];
  readonly areRated?: boolean;
  /** The fund that he has opened, and what the bank says of it. */
  readonly asked?: NamedFund;
  readonly fund?: FundRecord;
  /** He has come from what he holds of it: in this account. */
  readonly heldIn?: string;
  /** It is to take the place of one that he holds. */
  readonly isForSwitch?: boolean;
  /** He was looking for a money-market fund. */
  readonly isFromTQ?: boolean;
}

/** At which fund the customer looks, and for whom it may be: for all pages that show some. */
@Injectable({ providedIn: 'root' })
export class FundVisit extends PageRoad<Visit> {
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly investor = inject(ChosenInvestor);

  constructor() {
    super(() => ({}));
  }

  /** Where he begins: the landing page is not for everybody. */
  get start() {
    return startFor({
      gba: this.gba,
      isKrqFlow: this.common.isKrqFlow,
      servesRetailGba: this.common.getFeatureRuleByKey('eMF2FlowRetailGBA'),
      hasExplorer: this.common.getFeatureRuleByKey('eMF2LumoraMutualFundBuy'),
    });
  }

  /** The bank writes it in any case of letters. */
  private get gba(): string | undefined {
    return this.store.getCustomerProfile()?.gbaCustomerHoldingNonGbaAccountIndicator?.toUpperCase();
  }

  /** He has accounts on both sides of the border. */
  get isOnBothSides(): boolean {
    return this.gba === 'RETAIL_GBA';
  }

  /** Who is to invest has come from across the border. Whom the landing page doesn't serve has, for whomever he invests. */
  get isAcrossBorder(): boolean {
    const { investors, start } = this;
    if (start !== 'LvqEMF2') return true;
    return investors.length > 0 && investors.every(({ isAcrossBorder }) => isAcrossBorder);
  }

  /** All who may invest, until he has chosen one of them. */
  get investors(): readonly FundRelationship[] {
    const { relationships = [] } = this.state;
    const chosen = relationships.filter(this.investor.isChosen);
    return chosen.length > 0 ? chosen : relationships;
  }
}

/** The outcome of a tap on a fund: `{ fund: open('lvq-pg-mutualfund-funddetails') }`. */
export const toFund = ({ payload: { fundCode, isinCode } }: Tap<NamedFund>) =>
  ({ key: 'fund', args: { fundCode, isinCode } }) as const;
