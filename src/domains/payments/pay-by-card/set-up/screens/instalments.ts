/*
 * Shows the repayment schedule of the chosen instalment plan before the customer goes on to the
 * review. Card, amount and plan come from the shared road, and the service works out the rows from
 * them. The plan's one-time fee and rates can be shown without the schedule, but the Next button
 * stays disabled until the schedule is there. Nothing is written back to the road.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import type { Instalment } from '../../records';
import { TollwayDataService } from '../../tollway-data-service';
import { oneTimeFee } from '../fees';
import { PlanRates } from '../parts/plan-rates';
import { SetUpHeader } from '../parts/set-up-header';
import { setUpRoad, steps } from '../road';
import { loadTexts, type Texts } from '../../texts';

/** How the card pays back what was chosen, month by month. */
@Component({
  selector: 'set-up-instalments',
  imports: [AsyncPipe, controls, PlanRates, SetUpHeader],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <set-up-header [title]="texts.Hdr_Instalments" />
        <main class="page-body">
          @if (plan) {
            <div class="card">
              <zorv-label-value
                [labelValue]="texts.Txt_TollwayReg_Sel_EPP_One_time"
                [contentValue]="oneTimeFee(plan, texts, money)"
              />
              <plan-rates [plan]="plan" />
            </div>
          }
          @if (tenorEppList.value; as rows) {
            <ol class="card">
              @for (row of rows; track row.installmentNumber) {
                <li list-row>
                  {{ fillIn(texts.Txt_Position, { number: row.installmentNumber, count: rows.length }) }}
                  <small>{{ interest(row, texts) }}</small>
                  <strong end>{{ money(row.installmentAmount) }}</strong>
                </li>
              }
            </ol>
          } @else {
            <loading-state [of]="tenorEppList" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Next"
            [disabled]="!tenorEppList.value"
            (onTapEmitter)="animation.routingService('forward', '', steps.reviewInstalments)"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class Instalments {
  private readonly service = inject(TollwayDataService);
  private readonly utils = inject(AppUtils);
  readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('TollwaySetup_505');
  /**
   * A template sees only members of its class, so the imported functions and the steps are
   * repeated as fields.
   */
  readonly fillIn = fillIn;
  readonly oneTimeFee = oneTimeFee;
  readonly steps = steps;
  readonly plan = setUpRoad.state.plan;
  /**
   * The state is read inside the function, so each run uses the card, amount and plan of that
   * moment.
   */
  readonly tenorEppList = new Loading(() => {
    const { card, amount, plan } = setUpRoad.state;
    // All three are needed for the request. If one is missing, EMPTY gives no value and Next stays
    // disabled.
    return card && amount && plan
      ? this.service.getEppRepaymentSchedule(card.cardId, amount, plan.tenor)
      : EMPTY;
  });

  /**
   * The interest is formatted as money first and then put in the place of the amount in
   * Txt_Interest. The template fills Txt_Position in the same way: the third of twelve rows gets
   * number 3 and count 12.
   */
  interest({ installmentInterestAmount }: Instalment, { Txt_Interest }: Texts['TollwaySetup_505']): string {
    return fillIn(Txt_Interest, { amount: this.money(installmentInterestAmount) });
  }

  /**
   * An arrow function and not a method, because the template hands it to oneTimeFee as a plain
   * function. A method passed like that would lose its this, and with it utils.
   */
  readonly money = (amount?: Decimal): string =>
    this.utils.formatWithSign(this.utils.getLocalCurrency(), amount);
}
