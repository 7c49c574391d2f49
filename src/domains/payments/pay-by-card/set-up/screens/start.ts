/*
 * Introduces paying by card and finds out whether this customer can use it, by asking for the
 * first day on which the bank can pay. Until that answer is there, the page shows its loading
 * state; then it shows either the button that leads to the choice of payee or a notice that there
 * is no suitable card. The help and the list of earlier payments can be reached in each of these
 * cases, as they don't depend on the answer.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map, of } from 'rxjs';
import { ifRefused } from '#business/api/answers';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { NoCardNotice } from '#domains/cards/locked-card/public';
import { PayByCardEntry } from '../../entry';
import { TollwayDataService } from '../../tollway-data-service';
import { firstDay, setUpRoad, steps } from '../road';
import { loadTexts } from '../../texts';

/** Says what paying by card is, and finds out whether the customer can. */
@Component({
  selector: 'set-up-start',
  imports: [AsyncPipe, controls, NoCardNotice],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Start" (back)="entry.leave(state)" />
        <main class="page-body">
          <line-icon class="picture" name="card" />
          <h2>{{ texts.Txt_Start }}</h2>
          <ul class="card">
            @for (point of texts.Txt_Points; track $index) {
              <li list-row [icon]="icons[$index]">{{ point }}</li>
            }
          </ul>
          <button type="button" class="link" (click)="go(steps.help)">{{ texts.Lnk_Help }}</button>
          <!-- Whoever has a new phone finds there what he has set up on the old one. -->
          <button type="button" class="link" (click)="entry.showList(state.entryPoint)">
            {{ texts.Lnk_Managed }}
          </button>
          @if (!eligibility.value) {
            <loading-state [of]="eligibility" [failure]="texts.Err_Load" />
          } @else if (!eligibility.value.isEligible) {
            <no-card-notice [text]="texts.Txt_NotEligible" />
          }
        </main>
        @if (eligibility.value?.isEligible) {
          <div class="page-actions">
            <zorv-button [text]="texts.Btn_Start" (onTapEmitter)="go(steps.choosePayee)" />
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      text-align: center;
    }
  `,
})
export class Start {
  private readonly animation = inject(AnimationService);
  private readonly service = inject(TollwayDataService);
  readonly entry = inject(PayByCardEntry);

  readonly texts$ = loadTexts('TollwaySetup_050');
  readonly steps = steps;
  /**
   * Matched by position with the points in Txt_Points, so the order here must follow the order of
   * the texts. A fourth point would get no icon.
   */
  readonly icons = ['account', 'star', 'push'] as const;
  readonly state = setUpRoad.state;
  /**
   * The day itself is thrown away here: that one came at all means eligible. The refusal is
   * handled after the map, since before it the substitute would be mapped to eligible as well. A
   * failure that ifRefused lets through stays with Loading, and the page offers Err_Load for it.
   */
  readonly eligibility = new Loading(() =>
    firstDay(this.service).pipe(
      map(() => ({ isEligible: true })),
      ifRefused(of({ isEligible: false })),
    ),
  );

  go(step: string): void {
    this.animation.routingService('forward', '', step);
  }
}
