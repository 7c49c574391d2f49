/*
 * Lists the cover that is being bought, straight from the state of `travelCoverRoad`. It takes no
 * inputs and changes nothing, so the review and the result show whatever the road holds at that
 * moment. The card, with the rows that a parent puts into it, appears only once the texts have
 * loaded.
 */
import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { showDay } from '#base/days';
import { joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { travelCoverRoad } from '../road';
import { loadTexts } from '../texts';
import { othersIn } from '../travellers';
import { lastDayOf } from '../trip';

/** What is bought, on its review and on its result. Other rows may stand first. */
@Component({
  selector: 'cover-summary',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <ng-content />
        <zorv-label-value [labelValue]="texts.Lbl_Plan" [contentValue]="state.plan?.planName ?? ''" />
        <zorv-label-value [labelValue]="texts.Lbl_Options" [contentValue]="options" />
        <zorv-label-value [labelValue]="texts.Lbl_PromoCode" [contentValue]="state.promotionCode" />
        <zorv-label-value
          [labelValue]="texts.Lbl_Destination"
          [contentValue]="state.trip.destination?.value ?? ''"
        />
        <zorv-label-value
          [labelValue]="texts.Lbl_Dates"
          [contentValue]="showDay(state.trip.startsOn) + ' – ' + showDay(lastDayOf(state.trip))"
        />
        <zorv-label-value [labelValue]="texts.Lbl_Insured" [contentValue]="names" />
      </div>
    }
  `,
  styles: ':host { display: contents; }',
})
export class CoverSummary {
  protected readonly texts$ = loadTexts('da600');
  protected readonly lastDayOf = lastDayOf;
  protected readonly showDay = showDay;
  protected readonly state = travelCoverRoad.state;

  /**
   * Keeps the order of the offer, not that of choosing: with A, B and C offered and C, then A
   * chosen, it gives the titles of A and C. A chosen id that isn't offered is left out, and with
   * no offer the row is empty.
   */
  protected get options(): string {
    const { offered, optionalCovers: chosen } = this.state;
    const covers = offered?.optionalCovers.filter(({ coverId }) => chosen.includes(coverId)) ?? [];
    return covers.map(({ title }) => title).join(', ');
  }

  /**
   * The policy holder comes first, and only if he travels himself. With Ann as holder and Ben from
   * `othersIn`, the row names both, or Ben alone if Ann stays at home.
   */
  protected get names(): string {
    const { offer, isTravelling } = this.state;
    const holder = isTravelling && offer ? [offer.policyHolder] : [];
    return [...holder, ...othersIn(this.state)]
      .map(({ firstName, lastName }) => joined(' ', firstName, lastName))
      .join(', ');
  }
}
