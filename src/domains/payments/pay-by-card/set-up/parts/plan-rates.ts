/*
 * Lists the yearly rates of an instalment plan as pairs of label and value. bothRatesOf picks them
 * from the plan and the country code, then rateTitle and rateText word each one with the loaded
 * texts.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { bothRatesOf, rateText, rateTitle } from '../../rates';
import type { InstalmentPlan } from '../../records';
import { loadTexts } from '../../texts';

/** What an instalment plan costs a year, as the country wants it shown. */
@Component({
  selector: 'plan-rates',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @for (one of bothRatesOf(plan, country); track one.rate) {
        <zorv-label-value
          [labelValue]="rateTitle(one.rate, texts)"
          [contentValue]="rateText(one.percent, texts)"
        />
      }
    }
  `,
})
export class PlanRates {
  protected readonly country = inject(CommonService).countryCode;
  protected readonly texts$ = loadTexts('TollwaySetup_610');
  /**
   * The template tracks the rows by their rate, so the results for one plan need to differ in it.
   */
  protected readonly bothRatesOf = bothRatesOf;
  protected readonly rateTitle = rateTitle;
  protected readonly rateText = rateText;
  @Input({ required: true }) plan!: InstalmentPlan;
}
