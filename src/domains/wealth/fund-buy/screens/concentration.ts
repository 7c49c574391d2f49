import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import type { ConcentrationItem } from '../../shared/fund-records';
import { fundPurchaseRoad } from '../road';
import { loadTexts } from '../texts';

/** With his order, the customer would have put much into one fund, one kind of product or one fund house. */
@Component({
  selector: 'fund-concentration',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Concentration" />
        <main class="page-body">
          <p>{{ texts.Txt_Concentration }}</p>
          @for (half of halves; track half.name) {
            @if (half.items.length) {
              <h2>{{ texts[half.name].Title }} {{ order.fund?.fundName }}</h2>
              <div class="card">
                @for (item of half.items; track item.category) {
                  <div list-row icon="warning">
                    {{ texts[half.name][item.category] }}
                    <small>{{ texts.Lbl_Threshold }} {{ item.thresholdAdjustmentAmount }}%</small>
                    <strong [class.over]="item.categoryResult === 'F'">{{
                      item.categoryResult === 'F'
                        ? texts.Txt_Trade_CategoryResult_Over
                        : texts.Txt_Trade_CategoryResult_Moderate
                    }}</strong>
                  </div>
                }
              </div>
            }
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Next" (onTapEmitter)="goOn()" />
          <zorv-button quiet [text]="texts.Btn_LowerBuyAmount" (onTapEmitter)="goBack()" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }

    strong {
      display: block;
      font-size: var(--text-s);
    }

    .over {
      color: var(--bad);
    }
  `,
})
export class FundConcentration {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('concentration');
  protected readonly order = fundPurchaseRoad.state;
  protected readonly halves: readonly {
    readonly name: 'OneTimeInv' | 'MonthlyInv';
    readonly items: readonly ConcentrationItem[];
  }[] = [
    { name: 'OneTimeInv', items: this.order.reviewed?.concentrationCheckResult.oneTime ?? [] },
    { name: 'MonthlyInv', items: this.order.reviewed?.concentrationCheckResult.monthly ?? [] },
  ];

  protected goOn(): void {
    this.animation.routingService('forward', '', this.order.reviewStep);
  }

  protected goBack(): void {
    this.animation.routingService('backward', '', '');
  }
}
