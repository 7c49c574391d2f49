/*
 * Shows a risk rating as a card with a six-part scale and an expiry date, and behind a button a
 * sheet with the meaning of the ratings. Nothing renders until `texts$` has emitted. `inWords`
 * then lays the page's own words over the loaded ones, and `nameOf` takes its texts from that
 * merge. `explain` opens the sheet and tells the parent; the sheet's `resetContent` puts
 * `isExplained` back.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { showDay, today } from '#base/days';
import { controls } from '#core/controls/controls';
import { loadTexts, type Texts } from '../texts';

type RatingTexts = Texts['riskProfileRating'];
/**
 * Strings, so that they compare directly with the `rating` input. As single digits they also sort
 * rightly as text: for '4', `one <= rating` marks '1' to '4' and leaves two parts plain.
 */
const ratings = ['1', '2', '3', '4', '5', '6'] as const;
const meaningOf = {
  1: 'Txt_RiskRatingOverlay_LongDesc1',
  2: 'Txt_RiskRatingOverlay_LongDesc2',
  3: 'Txt_RiskRatingOverlay_LongDesc3',
  4: 'Txt_RiskRatingOverlay_LongDesc4',
  5: 'Txt_RiskRatingOverlay_LongDesc5',
  6: 'Txt_RiskRatingOverlay_LongDesc6',
} as const;

/** A risk rating, until when it holds, and on a sheet what the others would mean. */
@Component({
  selector: 'risk-rating',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as own) {
      @let texts = inWords(own);
      <div class="card">
        <p class="label">{{ texts.Txt_RiskAttitude }}</p>
        <p class="rating">{{ nameOf(rating, texts) }}</p>
        <div class="scale" aria-hidden="true">
          @for (one of ratings; track one) {
            <span [class.reached]="one <= rating"></span>
          }
        </div>
        @if (expiryDate) {
          <p [class.expired]="isExpired">
            {{ isExpired ? texts.Txt_RiskProfile_ExpiredOn : texts.Txt_ExpiryDate }}
            <span>{{ showDay(expiryDate, 'DD MMMM YYYY') }}</span>
          </p>
        }
        <button type="button" class="link" (click)="explain()">
          {{ texts.Btn_Explain }}
        </button>
      </div>
      <zorv-bottomsheet [status]="isExplained" (resetContent)="isExplained = false">
        <h2>{{ texts.Txt_RiskRating_Text }} {{ nameOf(rating, texts) }}</h2>
        <div class="card">
          @for (one of ratings; track one) {
            <div list-row [attr.aria-current]="one === rating || null">
              {{ nameOf(one, texts) }}
              <small>{{ texts[meaningOf[one]] }}</small>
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

    .expired > span {
      text-transform: uppercase;
    }

    [aria-current] {
      font-weight: 600;
    }
  `,
})
export class RiskRating {
  protected readonly texts$ = loadTexts('riskProfileRating');
  /**
   * A template sees the members of its component, not the constants of the module, so these are
   * handed on as fields.
   */
  protected readonly ratings = ratings;
  protected readonly meaningOf = meaningOf;
  protected readonly showDay = showDay;
  protected isExplained = false;

  @Input({ required: true }) rating!: string;
  /**
   * Undefined or empty leaves out the whole line on expiry.
   */
  @Input() expiryDate?: string;
  /** Of a page that has its own. */
  @Input() words: Partial<RatingTexts> = {};
  /** He has asked what the ratings mean. */
  @Output() readonly explained = new EventEmitter<void>();

  /**
   * Strictly before today: a rating that expires today still shows `Txt_ExpiryDate`, and
   * `Txt_ExpiredOn` from tomorrow on.
   */
  protected get isExpired(): boolean {
    return this.expiryDate !== undefined && this.expiryDate < today();
  }

  protected explain(): void {
    this.isExplained = true;
    this.explained.emit();
  }

  /**
   * The later spread wins: a key in `words` replaces the loaded text of that name, and the others
   * stay.
   */
  protected inWords(own: RatingTexts): RatingTexts {
    return { ...own, ...this.words };
  }

  /** One that the app doesn't know yet stands as the bank has it. */
  protected nameOf(rating: string, texts: RatingTexts): string {
    // `find` narrows the string to one of the literals, from which the key of the text is built:
    // '3' reads `Txt_riskDesc_Rating3`, while '7' isn't found and comes out as '7'.
    const known = ratings.find((one) => one === rating);
    return known ? `${known} - ${texts[`Txt_riskDesc_Rating${known}`]}` : rating;
  }
}
