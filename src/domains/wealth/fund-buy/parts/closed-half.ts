/*
 * Shows one notice about which half of an order the relationship's accounts leave open. The
 * template waits for the texts, then asks reasonIn for the line, which weighs the market's rules
 * against the relationship's canOrder and isUnseen. An empty string means there is nothing to
 * explain.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { FundInvestor } from '../../shared/fund-records';
import { FundPurchases } from '../fund-purchases';
import { loadTexts, type Texts } from '../texts';

/** Why an order can have only one half, where the market sells both: no account for the other takes orders. */
@Component({
  selector: 'closed-half',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <notice-box [text]="reasonIn(texts)" />
    }
  `,
  styles: ':host { display: contents; }',
})
export class ClosedHalf {
  private readonly rules = inject(FundPurchases).rules;
  protected readonly texts$ = loadTexts('closedHalf');

  @Input({ required: true }) relationship!: FundInvestor;

  protected reasonIn(texts: Texts['closedHalf']): string {
    const { canOrder, isUnseen } = this.relationship;
    // Markets without plan accounts and investors who can order both ways get no reason. Otherwise
    // isUnseen comes before the choice by half, so an unseen relationship gets its own text even
    // where canOrder.once holds.
    if (!this.rules.isRspAcctSupported || (canOrder.once && canOrder.monthly)) return '';
    if (isUnseen) return texts.Txt_Unseen;
    return canOrder.once ? texts.Err_RSPAccountTip_Text : texts.Txt_OnlyPlans;
  }
}
