/*
 * Talks to the bank about switching one held fund into another. The calls build on each other:
 * `getTargets` lists the funds to switch into, `preconfirm` prices the switch into one of them,
 * and `confirmTransaction` turns that answer into a plan that places the order. Optional or
 * loosely typed fields of the replies are evened out here, so that pages get one fixed shape.
 */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { isSet } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { flowIn } from '../shared/fund-readers';
import type { FundHolding } from '../shared/fund-sales';
import { LastFundOrder } from '../shared/last-fund-order';

/** A fund that can take the place of another. */
export interface SwitchTarget {
  readonly fundCode: string;
  /**
   * The fund code, where the bank sends no name.
   */
  readonly fundName: string;
  /** Such as "Bonds". */
  readonly fundAssetTypeName?: string;
  /**
   * Empty where the bank sends none, so check it before formatting a price with it.
   */
  readonly currencyCode: string;
  /** From "1", the most careful, to "6". */
  readonly productRiskLevel?: string;
  /** Of one unit. */
  readonly latestPrice?: Decimal;
}

/**
 * The bank's answer to one set of fund, target and units. It has to be asked for anew when one of
 * them changes.
 */
export interface SwitchPreconfirmation {
  /** In which it is switched. */
  readonly mfAccountId: string;
  /**
   * Links the confirmation to this answer: it is the one value handed to the plan.
   */
  readonly controlFlowId: string;
  readonly orderDate?: Day;
  /** One of the funds is dealt in later: until then the order waits. */
  readonly orderApplicableInNextCycleFlag: boolean | undefined;
  /** At today's prices. */
  readonly switchInUnits?: Decimal;
}

/**
 * The reference can be missing even after a switch, so whatever shows it must do without.
 */
export interface SwitchedFund {
  readonly orderReferenceId?: string;
}

/** Switches what investors hold of one fund into another. */
@Injectable({ providedIn: 'root' })
export class FundSwitchOrderService extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly lastOrder = inject(LastFundOrder);

  /** Of one kind after the other. */
  getTargets(fundCode: string) {
    // A risk level of 3 becomes "3", while a missing one stays undefined instead of turning into
    // the text "undefined".
    return this.call('mutualFund/getSwitchInFunds', { query: { fundCode } }).pipe(
      map(({ funds }) => ({
        funds: listed('fundCode', funds).map(
          ({ fundCode: code, productRiskLevel, ...fund }): SwitchTarget => ({
            fundCode: code,
            fundName: fund.fundName ?? code,
            fundAssetTypeName: fund.fundAssetTypeName,
            currencyCode: fund.currencyCode ?? '',
            productRiskLevel: productRiskLevel === undefined ? undefined : String(productRiskLevel),
            latestPrice: readDecimal(fund.latestPrice),
          }),
        ),
      })),
    );
  }

  /** Changes nothing yet. */
  preconfirm(
    { mfAccountId, fundCode }: FundHolding,
    { fundCode: switchInFundCode }: SwitchTarget,
    unitsToSwitch: Decimal,
  ) {
    const body = { mfAccountId, fundCode, switchInFundCode, unitsToSwitch };
    // The account is copied from the holding, not read from the reply, so that
    // `confirmTransaction` can note it without being given the holding again.
    return this.call('mutualFund/switchPreprocess', { body }).pipe(
      map((priced): SwitchPreconfirmation => ({
        mfAccountId,
        controlFlowId: flowIn(priced),
        orderDate: priced.orderDate,
        orderApplicableInNextCycleFlag: isSet(priced.orderApplicableInNextCycleFlag),
        switchInUnits: readDecimal(priced.switchInUnits),
      })),
    );
  }

  /**
   * The account is noted as soon as the plan is made, before the order is requested. Neither funds
   * nor units are passed: the flow id stands for them.
   */
  confirmTransaction({ controlFlowId, mfAccountId }: SwitchPreconfirmation): Plan<SwitchedFund> {
    this.lastOrder.note({ once: { accountId: mfAccountId } });
    return this.steps
      .given({ controlFlowId })
      .stepUp('mutualFundSwitch')
      .request((body) => this.call('mutualFund/switchConfirm', { body }), { whereToLook: 'fundOrders' });
  }
}
