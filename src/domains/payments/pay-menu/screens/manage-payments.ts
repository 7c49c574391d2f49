/*
 * Lists what the customer can manage and leads to it. The first rows are legacy modules, opened
 * through LegacyPayments; the rest are links handed to LumoraPages.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { LumoraPages } from '#core/app/lumora-pages';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { LegacyPayments } from '../legacy-payments';
import { manageable, onPages } from '../manageable';
import { loadTexts } from '../texts';

/** Payees, plans, templates and limits. */
@Component({
  selector: 'manage-payments',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_ManagePayments" (back)="goBack()" />
        <main class="page-body">
          <div class="card">
            @for (item of items; track item.payModule) {
              <button type="button" list-row (click)="navigateTo(item.payModule)">
                {{ texts[item.desc] }}
              </button>
            }
            @for (item of pageItems; track item.link) {
              <button type="button" list-row (click)="pages.navigateWithDeeplink(item.link)">
                {{ texts[item.desc] }}
              </button>
            }
          </div>
        </main>
      </zorv-page>
    }
  `,
})
export class Payment110 {
  private readonly animation = inject(AnimationService);
  private readonly legacy = inject(LegacyPayments);
  protected readonly pages = inject(LumoraPages);
  readonly texts$ = loadTexts('Payment_110');
  /**
   * Filtered once, at creation. Where has() finds no legacy pages, this list is empty and only
   * pageItems remain.
   */
  readonly items = manageable.filter(({ payModule }) => this.legacy.has(payModule));
  /**
   * Taken whole, as these rows don't depend on a legacy module.
   */
  protected readonly pageItems = onPages;

  navigateTo(payModule: string): void {
    // The rows were filtered by the same lookup that open() uses, so a key is expected here;
    // without one the tap would do nothing.
    this.legacy.open(payModule);
  }

  goBack(): void {
    // With replaceUrl the landing takes this screen's place in the history, so going back from
    // there doesn't return here.
    this.animation.routingService('backward', '', 'pnt/Payment_101', { replaceUrl: true });
  }
}
