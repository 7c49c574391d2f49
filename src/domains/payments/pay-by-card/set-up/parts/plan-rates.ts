import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { ratesOf } from '../../rates';
import type { InstalmentPlan } from '../../tollway-data-service';
import { loadTexts } from '../texts';

/** What an instalment plan costs a year, as the country wants it shown. */
@Component({
  selector: 'plan-rates',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @for (one of ratesOf(plan, country); track one.rate) {
        <zorv-label-value
          [labelValue]="texts.Txt_Rates[one.rate]"
          [contentValue]="one.percent + texts.Txt_TollwayReg_Sel_EPP_percentage"
        />
      }
    }
  `,
})
export class PlanRates {
  protected readonly country = inject(CommonService).countryCode;
  protected readonly texts$ = loadTexts('TollwaySetup_Fees');
  protected readonly ratesOf = ratesOf;
  @Input({ required: true }) plan!: InstalmentPlan;
}
