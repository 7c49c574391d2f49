import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { loadTexts, type Texts } from '../texts';

type RatingTexts = Texts['riskProfileRating'];
const ratings = ['1', '2', '3', '4', '5', '6'] as const;

/** A risk rating, until when it holds, and on a sheet what the others would mean. */
@Component({
  selector: 'risk-rating',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <p class="label">{{ texts.Txt_RiskAttitude }}</p>
        <p class="rating">{{ nameIn(texts) }}</p>
        <div class="scale" aria-hidden="true">
          @for (one of ratings; track one) {
            <span [class.reached]="one <= rating"></span>
          }
        </div>
        @if (expiryDate) {
          <p [class.expired]="isExpired">
            {{
              fillIn(isExpired ? texts.Txt_ExpiredOn : texts.Txt_ValidUntil, { date: showDay(expiryDate) })
            }}
          </p>
        }
        <button type="button" class="link" (click)="explain()">
          {{ texts.Txt_RiskRating_Text }}
        </button>
      </div>
      <zorv-bottomsheet [status]="isExplained" (resetContent)="isExplained = false">
        <h2>{{ texts.Txt_RiskRating_Text }}</h2>
        <div class="card">
          @for (one of ratings; track one) {
            <div list-row [attr.aria-current]="one === rating || null">
              {{ one }}. {{ texts.Txt_Ratings[one] }}
              <small>{{ texts.Txt_Meanings[one] }}</small>
            </div>
          }
        </div>
      </zorv-bottomsheet>
    }
  `,
  styles: `
    .card:not(:has([list-row])) {
      display: grid;
      justify-items: start;
      gap: var(--space-2);
    }

    .label {
      color: var(--ink-soft);
    }

    .rating {
      font-size: var(--text-l);
      font-weight: 600;
    }

    .scale {
      display: grid;
      grid-template-columns: repeat(6, 1fr);
      gap: var(--space-1);
      width: 100%;
    }

    .scale > span {
      height: 0.5rem;
      border-radius: 0.25rem;
      background: var(--line);
    }

    .scale > .reached {
      background: var(--action);
    }

    .expired {
      color: var(--bad);
    }

    [aria-current] {
      font-weight: 600;
    }
  `,
})
export class RiskRating {
  protected readonly texts$ = loadTexts('riskProfileRating');
  protected readonly ratings = ratings;
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  protected isExplained = false;

  @Input({ required: true }) rating!: string;
  @Input() expiryDate?: string;
  /** He has asked what the ratings mean. */
  @Output() readonly explained = new EventEmitter<void>();

  protected get isExpired(): boolean {
    return this.expiryDate !== undefined && this.expiryDate < today();
  }

  protected explain(): void {
    this.isExplained = true;
    this.explained.emit();
  }

  /** A rating that the app doesn't know yet stands as the bank has it. */
  protected nameIn({ Txt_Ratings }: RatingTexts): string {
    const known = ratings.find((one) => one === this.rating);
    return known ? Txt_Ratings[known] : this.rating;
  }
}
