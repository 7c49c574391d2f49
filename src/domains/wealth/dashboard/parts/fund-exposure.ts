/*
 * Shows one breakdown of the customer's funds at a time, as a ring under three tabs. Choosing a
 * tab stores its type and has the loader run again, which reads the stored type. An empty answer
 * says that there are no funds, while a missing one leaves the loading state with its text for a
 * failure.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { AssetRing } from '../../shared/asset-ring';
import type { ExposureType } from '../records';
import { loadTexts } from '../texts';
import { DashboardVisit } from '../visit';
import { WealthDashboardService } from '../wealth-dashboard-service';
import { TitledPart } from './titled-part';

/** To which risks, branches and parts of the world the customer's funds expose him, taken together. */
@Component({
  selector: 'fund-exposure',
  imports: [AssetRing, AsyncPipe, controls, TabList, TitledPart],
  template: `
    @if (texts$ | async; as texts) {
      <titled-part class="card" [title]="texts.Hdr_Exposure">
        <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Hdr_Exposure">
          @for (one of types; track one) {
            <button type="button" role="tab" [attr.aria-selected]="one === type" (click)="choose(one)">
              {{ texts.Exposures[one] }}
            </button>
          }
        </lumora-uiux-tab-list>
        @if (shares.value; as all) {
          @if (all.length) {
            <asset-ring [assetClassList]="all" [percent]="texts.Txt_Percent" />
          } @else {
            <p>{{ texts.Txt_NoFunds }}</p>
          }
        } @else {
          <loading-state [of]="shares" [failure]="texts.Err_Exposure" />
        }
      </titled-part>
    }
  `,
})
export class FundExposure {
  private readonly service = inject(WealthDashboardService);
  private readonly visit = inject(DashboardVisit);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  /**
   * The order here is that of the tabs, and each entry also needs its label in texts.Exposures.
   */
  protected readonly types: readonly ExposureType[] = ['RISK', 'SECTOR', 'REGIONAL'];
  protected type: ExposureType = 'RISK';
  /**
   * The function reads the type when it runs, not when it is created. That is why the same loader
   * serves all three tabs.
   */
  protected readonly shares = new Loading(() => this.service.exposure(this.visit.relationshipId, this.type));

  protected choose(type: ExposureType): void {
    // A tap on the tab that is already chosen asks for nothing.
    if (type === this.type) return;
    // This has to come before again(), or the request would go out for the previous tab.
    this.type = type;
    this.shares.again();
  }
}
