/*
 * Draws the breakdown by asset class as a ring, dated today, for the relationship and tab that
 * DashboardVisit holds. An empty breakdown shows no card at all, while a missing one leaves the
 * loading state in its place, with the text for a failure.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay, today } from '#base/days';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AssetRing } from '../../shared/asset-ring';
import { loadTexts } from '../texts';
import { DashboardVisit, tabs } from '../visit';
import { WealthDashboardService } from '../wealth-dashboard-service';
import { TitledPart } from './titled-part';

/** Of what the investments on this tab are made up, or all of them. */
@Component({
  selector: 'asset-allocation',
  imports: [AssetRing, AsyncPipe, controls, TitledPart],
  template: `
    @if (texts$ | async; as texts) {
      @if (shares.value; as all) {
        @if (all.length) {
          <titled-part class="card" [title]="ofAll ? texts.Hdr_AllocationOfAll : texts.Hdr_Allocation">
            <asset-ring [assetClassList]="all" [percent]="texts.Txt_Percent" />
            <small>{{ texts.Txt_AssetAllocation_AsOf }} {{ showDay(today()) }}</small>
          </titled-part>
        }
      } @else {
        <loading-state [of]="shares" [failure]="texts.Err_Allocation" />
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class AssetAllocation {
  private readonly service = inject(WealthDashboardService);
  private readonly visit = inject(DashboardVisit);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  protected readonly showDay = showDay;
  protected readonly today = today;
  /**
   * Read once, when the part is created, and so is the choice of heading below. A change of tab
   * reaches them only if the part is created anew.
   */
  private readonly assetType = tabs[this.visit.tab].assetType;
  /** The bank has no breakdown of shares and bonds alone. */
  protected readonly ofAll = this.visit.tab === 'Securities';
  /**
   * The key names the relationship and the asset type, the two things on which the request
   * depends, so that one tab's breakdown isn't taken for another's.
   */
  protected readonly shares = new Loading(() =>
    this.service.askOnce(`allocation ${this.visit.relationshipId} ${this.assetType}`, () =>
      this.service.assetAllocation(this.visit.relationshipId, this.assetType),
    ),
  );
}
