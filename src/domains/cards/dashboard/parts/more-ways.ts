/*
 * Lists four rows that lead to accounts, a card application, the marketplace and insurance, placed
 * inside the further-ways component. Accounts is reached by a route within the app, the other
 * three by named deep links.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { FurtherWays } from '#domains/access/sign-on/public';
import { loadTexts } from '../texts';

/** What leads away from the cards. */
@Component({
  selector: 'more-ways',
  imports: [AsyncPipe, controls, FurtherWays],
  template: `
    @if (texts$ | async; as texts) {
      <further-ways>
        <button type="button" list-row icon="wallet" (click)="openAccounts()">
          {{ texts.Btn_Accounts }}
        </button>
        <button type="button" list-row icon="card" (click)="applyForCard()">
          {{ texts.Btn_ApplyForCard }}
        </button>
        <button type="button" list-row icon="offer" (click)="openMarketplace()">
          {{ texts.Btn_Marketplace }}
        </button>
        <button type="button" list-row icon="shield" (click)="openInsurance()">
          {{ texts.Btn_Insurance }}
        </button>
      </further-ways>
    }
  `,
})
export class MoreWays {
  private readonly animation = inject(AnimationService);
  private readonly app = inject(AppService);
  /**
   * The rows wait for these texts, so none can be tapped before it has a label.
   */
  protected readonly texts$ = loadTexts('dashboard');

  protected openAccounts(): void {
    // Goes through the animation service, which is told the direction of the move along with the
    // route.
    this.animation.routingService('forward', '', 'postlogin/dashboard/accounts');
  }

  protected applyForCard(): void {
    // Only the name of the link is given here; where it leads is settled by the app service, as
    // for the two below.
    this.app.navigateWithDeeplink('LUMORA_APPLYCARD');
  }

  protected openMarketplace(): void {
    this.app.navigateWithDeeplink('LUMORA_EMARKETPLACEV2');
  }

  protected openInsurance(): void {
    this.app.navigateWithDeeplink('LUMORA_INSURANCE');
  }
}
