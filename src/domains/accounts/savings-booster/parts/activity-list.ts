/*
 * Lists activities as buttons, each with an icon, a name and the interest that activityInterest
 * works out for it. A tap hands the whole activity to the parent through chosen; the list itself
 * remembers no selection. Nothing is drawn until the activity texts have loaded, and the parent
 * can project content between the heading and the rows.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { noValue } from '#base/text';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { activityInterest, type RateSigns } from '../booster';
import { icons } from '../icons';
import type { Activity } from '../records';
import { loadTexts } from '../texts';

/** What the customer can do for a better rate, or has done. A tap shows how far he is. */
@Component({
  selector: 'hysa-activity',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <section>
        <h2>{{ title }}</h2>
        <ng-content />
        <div class="card">
          @for (activity of hysaActivityArray; track activity.criteriaCode) {
            <button
              type="button"
              list-row
              [icon]="lookUp(icons, activity.criteriaCode, undefined)"
              (click)="chosen.emit(activity)"
            >
              {{ lookUp(texts.Names, activity.criteriaCode, noValue) }}
              <strong end>{{ activityInterest(activity, utils, signs, isHysaOldLayout) }}</strong>
            </button>
          }
        </div>
      </section>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-l);
    }
  `,
})
export class ActivityList {
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('activities');
  /**
   * Angular templates reach only members of the class, so the imported map and functions are held
   * as fields here.
   */
  protected readonly icons = icons;
  protected readonly lookUp = lookUp;
  protected readonly noValue = noValue;
  protected readonly activityInterest = activityInterest;
  /**
   * Read once, when the component is created. The strict comparison turns a missing rule into
   * false.
   */
  protected readonly isHysaOldLayout = inject(CommonService).getFeatureRuleByKey('isHysaOldLayout') === true;
  @Input({ required: true }) title!: string;
  @Input({ required: true }) signs!: RateSigns;
  /**
   * Rows are tracked by criteriaCode, so a code is expected only once in the list.
   */
  @Input({ required: true }) hysaActivityArray!: readonly Activity[];
  @Output() readonly chosen = new EventEmitter<Activity>();
}
