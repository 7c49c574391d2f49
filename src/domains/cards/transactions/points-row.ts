/*
 * Draws one row that tells what the card's points can do for a transaction. With a payment it is a
 * button that emits pay; without one it is plain text with the points needed and those at hand.
 * The row calculates no payment: its parent passes in either the payment or the lacking number.
 * Nothing shows when no unit is found for the card's reward category.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fillIn, fillInName } from '#base/text';
import type { RewardAccount } from '#business/api/rewards-api';
import { controls } from '#core/controls/controls';
import { earnedUnits, earnedWords, type PaidPart } from '#domains/rewards/pay-with-points/public';
import type { Texts } from './texts';

/** What the card has earned pays the transaction, or would if there were more of it. */
@Component({
  selector: 'points-row',
  imports: [controls],
  template: `
    @if (unitOf(earns); as unit) {
      @if (payment) {
        <button type="button" list-row (click)="pay.emit()">
          {{ fillInName(texts.Lbl_PayWithPoints, { unit }) }}
          <small>{{ noteOn(payment, unit) }}</small>
          @if (payment.saved; as saved) {
            <small>
              <s>{{ earned(payment.points + saved, earns) }}</s> | {{ texts.Lbl_TJ_Save }}
              {{ earned(saved, earns) }}
            </small>
          }
        </button>
      } @else {
        <div list-row>
          {{ fillIn(texts.Lbl_PayWithPoints, { unit }) }}
          <small>{{ need(lacking) }}</small>
          <small>{{ fillIn(texts.Txt_TooFewPoints, { points: available }) }}</small>
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }

    :host(:not(:first-child)) {
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class PointsRow {
  protected readonly fillIn = fillIn;
  protected readonly fillInName = fillInName;
  protected readonly earned = earnedWords();
  protected readonly unitOf = earnedUnits();

  @Input({ required: true }) texts!: Texts['detail'];
  @Input({ required: true }) account!: RewardAccount;
  /**
   * Decides between button and plain text. When its saved part is above zero, the template strikes
   * through the price before the saving: 300 points with 50 saved show 350 struck out, then 50 as
   * the saving.
   */
  @Input() payment?: PaidPart;
  /** Without a payment: so many would pay all of it. */
  @Input() lacking = 0;
  /**
   * Carries no value, as the parent already holds the payment it passed in.
   */
  @Output() readonly pay = new EventEmitter<void>();

  /** Points, miles or something else. */
  protected get earns(): string | undefined {
    return this.account.rewardCategoryCode;
  }

  protected get available(): string {
    return this.earned(this.account.availablePointBalance_number, this.earns);
  }

  /**
   * The number stands between two texts, so a translation has to fit around it: 300 miles give "It
   * takes 300 miles to pay all of it."
   */
  protected need(points: number): string {
    const { texts } = this;
    const needed = this.earned(points, this.earns);
    return `${texts.Lbl_TxnDetails_PayWithPoints_Required_Prefix} ${needed} ${texts.Lbl_TxnDetails_PayWithPoints_Required}`;
  }

  /**
   * A part payment is named as such first, even if something is saved. For a whole one, a saving
   * selects the wording with the unit and the points; without a saving it reads like the row that
   * lacks points.
   */
  protected noteOn({ points, isWhole, saved }: PaidPart, unit: string): string {
    const { texts } = this;
    const needed = this.earned(points, this.earns);
    if (!isWhole) return fillIn(texts.Txt_PayPartWithPoints, { points: needed });
    return saved
      ? `${texts.Lbl_TxnDetails_PayWithPoints} ${unit} ${texts.Lbl_TJ_with} ${needed}`
      : this.need(points);
  }
}
