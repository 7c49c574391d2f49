/*
 * Shows the plans for the conversion that the road already holds and puts the chosen one beside
 * it. The conversion has to be in the road's state before this screen is created, since it is read
 * once. PlanChooser reports a plan with its offerIndicator, both go into the same state, and the
 * router moves on to the review.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { InstalmentEntries } from '../instalment-entries';
import { PlanChooser } from '../parts/plan-chooser';
import type { EppPlan } from '../plans';
import { instalmentRoad, steps } from '../road';
import { InstalmentTags } from '../tags';
import { loadTexts } from '../texts';

/** In how many instalments the chosen purchases are paid back. */
@Component({
  selector: 'choose-plan',
  imports: [AsyncPipe, controls, PlanChooser],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Plans" (back)="entries.goBack()" />
        <main class="page-body">
          @if (conversion) {
            <p>{{ fillIn(texts.Txt_Amount, { amount: amount(conversion.loanAmount) }) }}</p>
            <plan-chooser [conversion]="conversion" (planChosen)="review($event)" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    /* What leads on stands at the lower edge. */
    main {
      display: flex;
      flex: 1;
      flex-direction: column;
    }
  `,
})
export class ChoosePlan {
  private readonly utils = inject(AppUtils);
  private readonly animation = inject(AnimationService);
  protected readonly entries = inject(InstalmentEntries);
  protected readonly texts$ = loadTexts('Plans');
  protected readonly fillIn = fillIn;
  /**
   * Without a conversion the page shows its header alone, and no plan can be chosen.
   */
  protected readonly conversion = instalmentRoad.state.conversion;

  constructor() {
    inject(InstalmentTags).opened('Select Repayment Plan', false);
  }

  protected review(chosen: { readonly plan: EppPlan; readonly offerIndicator: string }): void {
    // Merges plan and offerIndicator into the state and leaves conversion and booking as they are.
    // convert() isn't called here: it would end the road, and the conversion hasn't changed.
    Object.assign(instalmentRoad.state, chosen);
    this.animation.routingService('forward', '', steps.review);
  }

  protected amount(amount: string | undefined): string {
    return this.utils.formatCurrencyHelper(this.conversion?.currencyCode, amount);
  }
}
