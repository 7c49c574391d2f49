/*
 * Takes the amount the partner is to credit and the membership number, and shows what that costs
 * on the card. The fields are bound straight to the shared `transferRoad` state, from which the
 * review screen builds its order. The card is loaded afresh first, and `takeUp` derives from its
 * balance the most that can be credited. The getters work out cost, fault and readiness from the
 * state whenever they are read, so nothing has to be kept in step by hand.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { needed } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AmountInRange } from '../../shared/amount-in-range';
import { CardBalance } from '../../shared/card-balance';
import { earnedWords } from '../../shared/earned-words';
import { mostFor, pointsFor } from '../../shared/exchange';
import { leftOn, type RewardCard, RewardCards } from '../../shared/reward-cards';
import { faultIn } from '../partners';
import { steps, transferRoad } from '../road';
import { transferTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** How much the partner is to credit, and to which membership. */
@Component({
  selector: 'enter-details',
  imports: [AmountInRange, AsyncPipe, CardBalance, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <form (submit)="goToPointTransfer600($event)">
          <page-header [title]="texts.Hdr_PointsTransfer_EditAccNum" />
          <main class="page-body">
            @if (card.value; as card) {
              <card-balance [card]="card" />
              @if (canTransfer) {
                <h2>{{ partner.programName }}</h2>
                <amount-in-range
                  [label]="lookUp(texts.Lbl_Amount, partner.category, '')"
                  [least]="partner.minimumPartnerPoints"
                  [most]="most"
                  [(amount)]="state.amount"
                />
                <div class="card" role="status">
                  <zorv-label-value
                    [labelValue]="texts.Lbl_Takes"
                    [contentValue]="earned(points, card.rewardCategoryCode)"
                  />
                  <zorv-label-value
                    [labelValue]="texts.Lbl_Left"
                    [contentValue]="earned(leftOn(card, points), card.rewardCategoryCode)"
                  />
                </div>
                <div>
                  <zorv-textbox
                    [labelText]="texts.Lbl_Membership"
                    [value]="state.membershipCardNumber"
                    [mend]="withoutBlanks"
                    [errorText]="
                      fault === 'characters' ? texts.Err_PointsTansfer_EditAccNum_InvalidMembershipNum : ''
                    "
                    (onChangeEmitter)="state.membershipCardNumber = $event"
                  />
                  <small>{{ hintIn(texts) }}</small>
                </div>
                <zorv-switch
                  [toggleSwitchLabel]="texts.Lbl_SaveToFavorites"
                  [toggleState]="state.saveToFavoriteInfo"
                  (toggleOutPut)="state.saveToFavoriteInfo = $event.switchState"
                />
              } @else {
                <notice-box
                  kind="warn"
                  [text]="
                    fillIn(texts.Txt_TooFew, {
                      programme: partner.programName,
                      least: utils.formatAmount(partner.minimumPartnerPoints, 0),
                    })
                  "
                />
              }
            } @else {
              <loading-state [of]="card" [failure]="texts.Err_Load" />
            }
          </main>
          @if (canTransfer) {
            <div class="page-actions">
              <button type="submit" class="button" [disabled]="!pointsTransferEnableNext">
                {{ texts.Btn_Next }}
              </button>
            </div>
          }
        </form>
      </zorv-page>
    }
  `,
  styles: `
    /* What leads on stands at the lower edge. */
    form {
      display: flex;
      flex: 1;
      flex-direction: column;
    }
  `,
})
export class EnterDetails {
  protected readonly lookUp = lookUp;
  private readonly cards = inject(RewardCards);
  private readonly animation = inject(AnimationService);
  private readonly tags = transferTags();
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('pointsTransfer300Content');
  protected readonly earned = earnedWords();
  protected readonly fillIn = fillIn;
  protected readonly leftOn = leftOn;
  protected readonly state = transferRoad.state;
  /** The route's guard has seen to it that there is one. */
  protected readonly partner = this.state.partner!;
  /** What the partner makes of all that the card has. */
  protected most = 0;
  /** After a refusal there may be less to spend than before. */
  protected readonly card = new Loading(() =>
    this.cards.getCard(this.state.card?.cardId).pipe(tap((card) => this.takeUp(card))),
  );

  /**
   * Reported once when the screen is made, whether or not the card then loads.
   */
  constructor() {
    this.tags.opened('Make a Transfer');
  }

  /**
   * Decides between the form and the notice that there are too few points. With a minimum of 1000,
   * a `most` of 800 gives the notice, while exactly 1000 is enough. Until the card has loaded
   * `most` is 0, so with a minimum above that the Next button isn't shown either.
   */
  protected get canTransfer(): boolean {
    return this.most >= this.partner.minimumPartnerPoints;
  }

  /**
   * What the card must give for the amount asked, in the card's own points. Without an amount it
   * is 0, so the cost and the remainder can be shown before anything is typed.
   */
  protected get points(): number {
    const { amount } = this.state;
    return amount ? pointsFor(amount, this.partner.programConversionRate) : 0;
  }

  /**
   * The template has an error text for 'characters' only. Any other fault shows no error but still
   * keeps Next disabled, so the hint below the field has to explain it.
   */
  protected get fault() {
    return faultIn(this.state.membershipCardNumber, this.partner);
  }

  /**
   * Asks only whether there is an amount, not whether it lies within the limits; those are handed
   * to `amount-in-range` as `least` and `most`.
   */
  protected get pointsTransferEnableNext(): boolean {
    return this.state.amount !== undefined && !this.fault;
  }

  /**
   * Passed to the textbox as a value, not called from the template. It drops whitespace anywhere
   * in the text: '12 34 567' becomes '1234567'.
   */
  protected withoutBlanks = (typed: string): string => typed.replace(/\s/g, '');

  /**
   * Tells the length a membership number must have. With 9 as both least and most, the text for a
   * fixed length is used; with 6 and 12, the one for a range. A partner without an upper limit
   * gets no hint, even if it has a lower one.
   */
  protected hintIn({ Txt_Membership, Txt_MembershipFixed }: Texts['pointsTransfer300Content']): string {
    const { minLength_membership: least, maxLength_membership: most } = this.partner;
    if (most === Infinity) return '';
    return fillIn(least === most ? Txt_MembershipFixed : Txt_Membership, { least, most });
  }

  protected goToPointTransfer600(event: Event): void {
    // This is the browser's own submit event. Left alone, it would send the form and load the page
    // anew, losing the state held in memory.
    event.preventDefault();
    // Asked again here, so that going on doesn't rest on the button's disabled state alone.
    if (!this.pointsTransferEnableNext) return;
    this.tags.tapped('Make a Transfer', `Next:Toggle:${this.state.saveToFavoriteInfo ? 'ON' : 'OFF'}`);
    this.animation.routingService('forward', '', steps.review);
  }

  /**
   * Runs inside `tap`, before the card reaches the template, so `most` and the amount are already
   * settled when the form first shows.
   */
  private takeUp(card?: RewardCard): void {
    // Thrown within `tap`, this becomes an error of the stream, so a different or missing card
    // isn't passed on as a value.
    if (card?.cardId !== this.state.card?.cardId) throw new Error('The card is no longer in use');
    // Counted in the partner's points, like `minimumPartnerPoints` and `amount`, and not in those
    // of the card.
    this.most = mostFor(needed(card?.balance), this.partner.programConversionRate);
    // Replaces the card stored earlier, so that the review works out the remainder from this
    // balance.
    this.state.card = card;
    // An amount of 5000 typed earlier is cleared if the card now allows only 3000, and Next stays
    // disabled until a new one is given. Without an amount, `Number` gives NaN, the comparison is
    // false and nothing changes.
    if (Number(this.state.amount) > this.most) this.state.amount = undefined;
  }
}
