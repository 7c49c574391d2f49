/*
 * Offers the plans for the trip, then options and a promotion code for the chosen one, and shows
 * what it all costs. The choices are kept in the state of travelCoverRoad and so outlast the
 * screen. The premium loader reads that state when it runs, which is why a choice is first written
 * there and recalculate called afterwards. Going on stores the price in the same state.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY, tap } from 'rxjs';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { DirectAsiaService } from '../direct-asia-service';
import { PlanTable } from '../parts/plan-table';
import type { Plan, PlansAndCover } from '../records';
import { coverIn, steps, travelCoverRoad } from '../road';
import { loadTexts, type Texts } from '../texts';
import { switched } from '../trip';

/** How well the trip is insured, and what that costs. */
@Component({
  selector: 'choose-plan',
  imports: [AsyncPipe, controls, PlanTable],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Plan" />
        <main class="page-body">
          @if (cover.value; as known) {
            <plan-table [cover]="known" [chosen]="state.plan" (choose)="choosePlan($event, texts)" />
            @if (state.plan) {
              <card-section [title]="texts.Hdr_Options">
                @for (one of known.optionalCovers; track one.coverId) {
                  <div list-row>
                    <zorv-switch
                      [toggleSwitchLabel]="one.title"
                      [toggleState]="state.optionalCovers.includes(one.coverId)"
                      (toggleOutPut)="toggleOption(one.coverId, $event.switchState)"
                    />
                    <small>{{ one.description }}</small>
                  </div>
                }
              </card-section>
              <form (submit)="$event.preventDefault(); onEnterPromoCode(known, texts)">
                <zorv-textbox
                  [labelText]="texts.Lbl_PromoCode"
                  [value]="typedCode"
                  [errorText]="isCodeWrong ? texts.Err_PromoCode : ''"
                  (onChangeEmitter)="typeCode($event)"
                  (focusOutEmitter)="onEnterPromoCode(known, texts)"
                />
              </form>
              @if (premium.value; as price) {
                <div class="card" role="status">
                  <zorv-label-value
                    [labelValue]="texts.Lbl_Premium"
                    [contentValue]="money(price.premiumAmount)"
                  />
                  @if (price.discountAmount; as discount) {
                    <p>
                      {{
                        fillIn(texts.Txt_Discount, {
                          amount: money(discount),
                          code: state.promotionCode,
                        })
                      }}
                    </p>
                  }
                </div>
              } @else {
                <loading-state [of]="premium" [failure]="texts.Err_Premium" />
              }
            }
          } @else {
            <loading-state [of]="cover" [failure]="texts.Txt_unable_to_load" [retry]="texts.Txt_retry" />
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Continue"
            [disabled]="!cover.value || !premium.value || isCodeWrong"
            (onTapEmitter)="goOn()"
          />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    .card > p {
      padding-bottom: var(--space-3);
      color: var(--ink-soft);
    }
  `,
})
export class ChoosePlan {
  private readonly animation = inject(AnimationService);
  private readonly service = inject(DirectAsiaService);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('da200');
  protected readonly fillIn = fillIn;
  /**
   * Has to stand above typedCode, which reads it as the fields are set in order.
   */
  protected readonly state = travelCoverRoad.state;
  /**
   * keepOffered runs inside the stream, before the value reaches the template, so the table
   * doesn't show a chosen plan that this trip no longer has.
   */
  protected readonly cover = new Loading(() =>
    this.service.getPlansAndCover(this.state.trip).pipe(tap((known) => this.keepOffered(known))),
  );
  protected readonly premium = new Loading(() => {
    const cover = coverIn(this.state);
    // Without a plan there is nothing to price: EMPTY ends without a value and no call is made.
    return cover ? this.service.calculatePremium(cover) : EMPTY;
  });
  /**
   * Starts from the customer's own code and not from the one in force, so the usual code doesn't
   * appear as something he typed.
   */
  protected typedCode = this.state.enteredCode;
  protected isCodeWrong = false;

  protected readonly money = (amount: string) =>
    this.utils.formatCurrencyHelper(this.utils.getLocalCurrency(), amount);

  protected choosePlan(plan: Plan, texts: Texts['da200']): void {
    this.state.plan = plan;
    // Fills in the usual code only where none is in force, so a code he entered survives a change
    // of plan. It must be set before the price is asked, because coverIn sends it along.
    this.state.promotionCode ||= this.usualCode(texts);
    this.recalculate();
  }

  protected toggleOption(coverId: string, isOn: boolean): void {
    this.state.optionalCovers = switched(this.state.optionalCovers, coverId, isOn);
    this.recalculate();
  }

  protected typeCode(code: string): void {
    // Typing only keeps the text and takes the error away. The code is looked at when the form is
    // submitted or the field loses the focus, which saves a call for the price at each letter.
    this.typedCode = code;
    this.isCodeWrong = false;
  }

  /** A code that nobody knows changes nothing. Without a list of them, the insurer decides. Without one, the usual code holds. */
  protected onEnterPromoCode({ promotionCodeList }: PlansAndCover, texts: Texts['da200']): void {
    const code = this.typedCode.trim();
    // The comparison with false matters. Without a list, some gives undefined and the code passes;
    // with a list of 'A', the code 'B' gives false and is wrong. An empty list refuses every code,
    // and an empty field is no error.
    this.isCodeWrong =
      code !== '' && promotionCodeList?.some(({ promotionCode }) => promotionCode === code) === false;
    // Submitting and then leaving the field brings the same code here twice, and the second time
    // must not ask for the price again. A wrong code stops here too, so the code in force and its
    // price stay as they were.
    if (this.isCodeWrong || code === this.state.enteredCode) return;
    this.state.enteredCode = code;
    // Clearing the field after 'A' leaves enteredCode empty and puts the usual code back in force.
    this.state.promotionCode = code || this.usualCode(texts);
    this.recalculate();
  }

  protected goOn(): void {
    // The loader goes with this screen, so the price is copied to where it outlasts it.
    this.state.premium = this.premium.value?.premiumAmount;
    this.animation.routingService('forward', '', steps.travellers);
  }

  private usualCode({ evergreen_promo_code_annual, evergreen_promo_code_single }: Texts['da200']): string {
    return this.state.trip.coverage === 'annual' ? evergreen_promo_code_annual : evergreen_promo_code_single;
  }

  /** Another trip can have other plans and options: nobody pays for what he doesn't see. */
  private keepOffered(offered: PlansAndCover): void {
    const { plans, optionalCovers } = offered;
    this.state.offered = offered;
    // The old choices are taken out first, because the next two lines overwrite them and the last
    // one compares against them.
    const { plan, optionalCovers: chosen } = this.state;
    // Takes the plan from the new list even if it has the same id, since its name and premium may
    // differ for this trip. It becomes undefined if the plan is gone.
    this.state.plan = plans.find(({ planId }) => planId === plan?.planId);
    this.state.optionalCovers = chosen.filter((one) => optionalCovers.some(({ coverId }) => coverId === one));
    // The price is asked again only if something fell away: of two chosen options with one still
    // offered, 1 < 2 holds. Without an earlier plan there was no price to correct.
    if (plan && (!this.state.plan || this.state.optionalCovers.length < chosen.length)) this.recalculate();
  }

  private recalculate(): void {
    // The stored price is cleared before the new one is asked, so it can't stand beside choices
    // that it wasn't reckoned for.
    this.state.premium = undefined;
    this.premium.again();
  }
}
