/*
 * Takes the number of units to sell of the chosen fund and shows beside it how many are held and
 * at what price. What is typed goes through changeSale into the road, which also drops the bank's
 * last price. The number and its fault are read from that text whenever they are needed and not
 * stored here, so they can't lag behind it or behind another fund. The surrounding form gets the
 * number and reports when the page is to be told to the analytics.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import type { Decimal } from '#base/money';
import { joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import type { FundHolding } from '../../shared/fund-sales';
import { SellForm } from '../parts/sell-form';
import { changeSale, fundSaleRoad } from '../road';
import { tellKrqUnits, tellNext, tellPage } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { availableIn, faultIn, priceOf, showUnits, unitDecimals, unitsIn } from '../units';

/** What the customer sells, and how much of it. */
@Component({
  selector: 'fund-sell-input',
  imports: [AsyncPipe, controls, SellForm],
  template: `
    @if (texts$ | async; as texts) {
      <sell-form
        [title]="texts.Hdr_Units"
        [none]="texts.Txt_None"
        [units]="units"
        (proposed)="tellShown()"
        (pressed)="tellPressed()"
      >
        @if (sale.fundDetail; as fund) {
          <div class="card">
            <zorv-label-value
              [labelValue]="texts.Lbl_Held"
              [contentValue]="showUnits(availableIn(fund), utils.format)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_Price"
              [contentValue]="priceOf(fund, texts.Txt_MFSellInput_AsOf, utils.format)"
            />
          </div>
          <zorv-textbox
            valueType="amount"
            [digitLength]="unitDecimals"
            [labelText]="texts.Lbl_Units"
            [value]="sale.typedUnits"
            [errorText]="faultOf(fund, texts)"
            (onChangeEmitter)="change({ typedUnits: $event })"
          />
        }
      </sell-form>
    }
  `,
})
export class FundSellInputComponent {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('units');
  protected readonly unitDecimals = unitDecimals;
  protected readonly availableIn = availableIn;
  protected readonly showUnits = showUnits;
  protected readonly priceOf = priceOf;
  /**
   * Can be handed on as it is, because changeSale works on the road and needs no this.
   */
  protected readonly change = changeSale;
  protected readonly sale = fundSaleRoad.state;

  /**
   * Without a fund there is no number, whatever the field holds.
   */
  protected get units(): Decimal | undefined {
    const { fundDetail, typedUnits } = this.sale;
    return fundDetail && unitsIn(this.utils.readTyped(typedUnits), fundDetail);
  }

  protected faultOf(fund: FundHolding, texts: Texts['units']): string {
    // Judges the number as typed, not the units getter above, whose number has already been
    // through unitsIn.
    const units = this.utils.readTyped(this.sale.typedUnits);
    const fault = units && faultIn(units, fund);
    if (!fault) return '';
    // The other fault needs a number, so its sentence is put together from two texts with the
    // least in between: with a minimum of 10, the first text, 10, the second. The keys of the two
    // flows differ just in mf and MF, so mind the case when changing them.
    return fault === 'tooMany'
      ? texts.Err_TooMany
      : joined(
          ' ',
          this.common.isKrqFlow ? texts.Err_mfSellInput_MinFundCheck1 : texts.Err_MFSellInput_MinFundCheck1,
          this.utils.amountFormatter(fund.minimumUnitsForRedemption),
          this.common.isKrqFlow ? texts.Err_mfSellInput_MinFundCheck2 : texts.Err_MFSellInput_MinFundCheck2,
        );
  }

  /**
   * Runs when the form reports proposed, not in the constructor, as one of the two reports names
   * the fund. If there is none, it gets an empty name.
   */
  protected tellShown(): void {
    if (this.common.isKrqFlow) tellKrqUnits(this.analytics, this.sale.fundDetail?.fundName ?? '');
    else tellPage(this.analytics, 'mf-sell-200');
  }

  protected tellPressed(): void {
    if (this.common.isKrqFlow) tellNext(this.analytics);
  }
}
