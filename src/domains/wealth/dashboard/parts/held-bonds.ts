import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import type { HeldBond } from '../records';
import { RoomWays } from '../rooms';
import { loadTexts } from '../texts';
import { DashboardVisit } from '../visit';
import { WealthDashboardService } from '../wealth-dashboard-service';

/** The bonds and certificates of deposit that the customer holds. Without any, there is nothing. */
@Component({
  selector: 'held-bonds',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (bonds.value; as all) {
        @if (all.length) {
          <card-section [title]="texts.Hdr_Bonds">
            @for (bond of all; track $index) {
              <button type="button" list-row (click)="open(bond)">
                {{ bond.securityName }}
                <small>{{ bond.isCertificate ? texts.Txt_Certificate : texts.Txt_Bond }}</small>
                <span end>{{ utils.formatCurrencyHelper(bond.productCurrencyCode, bond.marketValue) }}</span>
              </button>
            }
          </card-section>
        }
      } @else if (bonds.value === null) {
        <notice-box kind="bad" [text]="texts.Err_Bonds" />
      } @else {
        <loading-state [of]="bonds" [failure]="texts.Err_Bonds" />
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    span {
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class HeldBonds {
  private readonly service = inject(WealthDashboardService);
  private readonly visit = inject(DashboardVisit);
  private readonly ways = inject(RoomWays);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  protected readonly bonds = new Loading(() =>
    this.service
      .holdings(this.visit.relationshipId, 'ALL')
      .pipe(map(({ bondDetails }) => bondDetails ?? null)),
  );

  protected open({ securityCode, isCertificate, accountId }: HeldBond): void {
    this.ways.lead(isCertificate ? 'certificates-deposit/holding-detail' : 'ebonds/ebonds-100', {
      securityCode,
      accountId,
    });
  }
}
