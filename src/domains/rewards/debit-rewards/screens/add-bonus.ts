/*
 * Lets the customer tick programmes up to the allowed number, look at them once more in a bottom
 * sheet, and send them. `choose` keeps the selection, `confirm` opens the sheet, `addBonus` sends,
 * and `closePopup` decides by the outcome whether he stays, starts over or goes back. The card
 * comes from the state that the card list has filled.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { screenSubmission } from '#core/step-up/submission';
import { type BonusProgram, DebitRewardsApiService } from '../debit-rewards';
import { AddBonusProgram } from '../parts/add-bonus-program';
import { ProgramRow } from '../parts/program-row';
import { debitRewardsRoad } from '../road';
import { tellAddition } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** Which bonus programmes the card joins. */
@Component({
  selector: 'add-bonus',
  imports: [AddBonusProgram, AsyncPipe, controls, ProgramRow],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Add" />
        <main class="page-body">
          @if (programs.value; as data) {
            @let most = data.newBonusProgram.maxAllowedCategories;
            @if (most) {
              <p>{{ fillIn(texts.Txt_Choose, { count: most }) }}</p>
              <div class="card">
                @for (program of data.newBonusProgram.bonusPrograms; track program.bonusProgramCode) {
                  <label list-row>
                    <program-row [program]="program" [validity]="texts.Txt_AddBonusProgram_Validity" />
                    <input
                      #box
                      end
                      type="checkbox"
                      class="tick-box"
                      [checked]="chosen.includes(program)"
                      [disabled]="chosen.length >= most && !chosen.includes(program)"
                      (change)="choose(program, box.checked)"
                    />
                  </label>
                }
              </div>
            } @else {
              <p class="empty-list" role="status">{{ texts.Txt_NothingToAdd }}</p>
            }
          } @else {
            <loading-state [of]="programs" [failure]="texts.Err_Load" />
          }
        </main>
        @if (programs.value?.newBonusProgram?.maxAllowedCategories) {
          <div class="page-actions">
            <zorv-button
              [text]="texts.Btn_Continue"
              [disabled]="chosen.length === 0"
              (onTapEmitter)="confirm()"
            />
          </div>
        }
        <zorv-bottomsheet [status]="isConfirming" (resetContent)="closePopup()">
          @if (addition.isDone) {
            <result-message [title]="texts.Hdr_Added" [text]="texts.Txt_Added" />
            <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="closePopup()" />
          } @else {
            <add-bonus-program
              [bonusPrograms]="chosen"
              [isBusy]="addition.isBusy"
              [problem]="addition.refusal ? (reasonIn(addition.refusal, texts) ?? texts.Err_Add) : ''"
              (closePopup)="closePopup()"
              (addBonus)="addBonus(texts)"
            />
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
})
export class AddBonus {
  private readonly api = inject(DebitRewardsApiService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  /** The route's guard has seen to it that there is one. */
  private readonly card = debitRewardsRoad.state.card!;
  protected readonly texts$ = loadTexts('DebitRewards');
  protected readonly fillIn = fillIn;
  protected readonly reasonIn = reasonIn;
  /**
   * Drives the sheet: `isDone` swaps the question for the result, `isBusy` holds the buttons, and
   * `refusal` becomes the problem shown.
   */
  protected readonly addition = screenSubmission();
  protected readonly programs = new Loading(() => this.api.apiBonusPrograms(this.card.cardId));
  /**
   * Holds the very objects of the current load, as ticks are compared by identity. After a reload
   * the old objects would match nothing.
   */
  protected chosen: readonly BonusProgram[] = [];
  protected isConfirming = false;

  /**
   * The three steps reported are the opening of the screen, the opening of the sheet and the
   * success. The second is reported again each time the sheet opens.
   */
  constructor() {
    tellAddition(this.analytics, 'start');
  }

  /**
   * Doesn't check the limit: the template does, by disabling the unticked boxes once it is
   * reached. With a limit of 2 and two chosen, the rest are locked, but either of the two can
   * still be unticked.
   */
  protected choose(program: BonusProgram, isChosen: boolean): void {
    this.chosen = isChosen ? [...this.chosen, program] : this.chosen.filter((one) => one !== program);
  }

  /**
   * The submission is renewed before the sheet opens, because what the sheet shows hangs on its
   * state.
   */
  protected confirm(): void {
    this.addition.renew();
    this.isConfirming = true;
    tellAddition(this.analytics, 'step2');
  }

  protected addBonus(texts: Texts): void {
    const { cardId } = this.card;
    const bonusProgramCodes = this.chosen.map(({ bonusProgramCode }) => bonusProgramCode);
    this.addition
      .send(this.api.addBonusPrograms({ cardId, bonusProgramCodes }, texts.Txt_WhereToLook))
      .subscribe((outcome) => {
        // Only 'done' counts as complete. On 'unknown' the sheet closes by way of `closePopup`;
        // any other outcome leaves it open, with the refusal as the problem if there is one.
        if (outcome.kind === 'done') tellAddition(this.analytics, 'complete');
        if (outcome.kind === 'unknown') this.closePopup();
      });
  }

  /** What he has sent goes on: he hears of it here. What may have changed he sees among his programmes. */
  protected closePopup(): void {
    if (this.addition.isBusy) return;
    this.isConfirming = false;
    // Comes before the look at the refusal: a spent submission ends the visit to this screen,
    // whatever else it holds.
    if (this.addition.isSpent) return this.animation.routingService('backward', '', '');
    // Offline, the bank has refused nothing: he keeps his choice.
    const { refusal } = this.addition;
    // Without a refusal he has merely closed the sheet, so his ticks stay, just as they do
    // offline, where the status is null.
    if (!refusal || refusal.status === null) return;
    // After a real refusal the offer may be out of date, so it is loaded again and the ticks on
    // the old objects are dropped.
    this.chosen = [];
    this.programs.again();
  }
}
