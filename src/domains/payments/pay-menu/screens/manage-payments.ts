import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { LumoraPages } from '#core/app/lumora-pages';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { LegacyPayments } from '../legacy-payments';
import { manageable } from '../manageable';
import { loadTexts } from '../texts';

/** Payees, plans, templates and limits. */
@Component({
  selector: 'manage-payments',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_ManagePayments" [backLabel]="texts.Lbl_Back" (back)="goBack()" />
        <main class="page-body">
          <div class="card">
            @for (item of items; track item.payModule) {
              <button type="button" list-row (click)="navigateTo(item.payModule)">
                {{ texts[item.desc] }}
              </button>
            }
            <button type="button" list-row (click)="openLimits()">{{ texts.Txt_Payment_Limits }}</button>
          </div>
        </main>
      </zorv-page>
    }
  `,
})
export class Payment110 {
  private readonly animation = inject(AnimationService);
  private readonly legacy = inject(LegacyPayments);
  private readonly pages = inject(LumoraPages);
  readonly texts$ = loadTexts('Payment_110');
  readonly items = manageable.filter(({ payModule }) => this.legacy.has(payModule));

  navigateTo(payModule: string): void {
    this.legacy.open(payModule);
  }

  openLimits(): void {
    this.pages.navigateWithDeeplink('LUMORA_LIMITMANAGE');
  }

  goBack(): void {
    this.animation.routingService('backward', '', 'pnt/Payment_101', { replaceUrl: true });
  }
}
