/*
 * Draws one card: name, number and, between them, either a chip or a line that says what the card
 * needs. The state, worked out by the parent, decides between the two and also names the button.
 * The face does nothing itself: a tap emits act without a value, and the carousel adds which card
 * it was.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Card } from '#business/cards/records';
import type { CardState } from '#domains/cards/shared/card-state';
import type { Content } from '../texts';

/**
 * Maps a state to the key of its text. ACTIVE is missing on purpose, as the template shows the
 * chip for it; any other state that reaches the face needs an entry, because needs[state] is
 * looked up without a fallback. The satisfies clause checks states and keys against their types,
 * while as const keeps the exact keys for the lookup in texts.
 */
const needs = {
  INACTIVE: 'Lbl_CardImgNewCard',
  REISSUE: 'Lbl_CardImgReissuedCard',
  LOCK: 'Lbl_CardImgLocked',
  BLOCK: 'Lbl_CardImgBlocked',
} as const satisfies Partial<Record<CardState, keyof Content['cards']>>;

/** A card as it lies in the customer's hand. One that needs something says so, and what. */
@Component({
  selector: 'card-face',
  template: `
    <div class="top">
      <strong>{{ card.cardName }}</strong>
      <svg class="waves" viewBox="0 0 24 24" aria-hidden="true">
        <path d="M7 9a6 6 0 0 1 0 6M10.5 7a10 10 0 0 1 0 10M14 5a14 14 0 0 1 0 14" />
      </svg>
    </div>
    @if (state === 'ACTIVE') {
      <svg class="chip" viewBox="0 0 40 30" aria-hidden="true">
        <rect width="40" height="30" rx="5" />
        <path d="M0 10h13M0 20h13M27 10h13M27 20h13M13 0v30M27 0v30" />
      </svg>
    } @else {
      <div class="need">
        <span>{{ texts[needs[state]] }}</span>
        @if (state !== 'BLOCK') {
          <button type="button" [tabIndex]="isInFront ? 0 : -1" (click)="act.emit()">
            {{ state === 'LOCK' ? texts.Lbl_CardImgUnlockCard : texts.Lbl_CardImgActivateNow }}
          </button>
        }
      </div>
    }
    <div class="bottom">
      <span class="number">{{ card.cardNumber }}</span>
      <span class="bank" aria-hidden="true">Quenlo</span>
    </div>
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      flex-direction: column;
      justify-content: space-between;
      /* Higher than wide enough for it, where the loan beside it needs more room. */
      width: 100%;
      min-height: 100%;
      aspect-ratio: 1.586;
      padding: var(--space-5);
      overflow: hidden;
      border-radius: var(--radius-l);
      box-shadow: 0 0.5rem 1rem rgb(0 0 0 / 25%);
    }

    .top,
    .bottom,
    .need {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--space-3);
    }

    strong {
      font-size: var(--text-l);
      line-height: var(--leading-tight);
    }

    svg {
      flex: none;
      fill: none;
      stroke: currentcolor;
      stroke-width: 1.75;
      stroke-linecap: round;
    }

    .waves {
      width: 1.75rem;
      opacity: 0.75;
    }

    .chip {
      width: 2.75rem;
      fill: #e3c98b;
      stroke: #9b7f3f;
      stroke-width: 1;
    }

    .number {
      font-size: var(--text-l);
      font-variant-numeric: tabular-nums;
      letter-spacing: 0.08em;
    }

    .bank {
      font-weight: 700;
      font-style: italic;
    }

    .need,
    .bottom {
      flex-wrap: var(--row);
      gap: var(--space-1) var(--space-3);
    }

    .need > span {
      font-size: var(--text-s);
    }

    button {
      flex: none;
      min-height: var(--touch);
      padding: 0 var(--space-4);
      /* It shows on a white card, too. */
      border: var(--hairline) solid var(--line);
      border-radius: var(--touch);
      background: var(--paper);
      color: var(--ink);
      font-weight: 600;
      cursor: pointer;
    }

    :focus-visible {
      outline-offset: -5px;
    }
  `,
})
export class CardFace {
  /**
   * Held as a field so that the template can look up the text for a state.
   */
  protected readonly needs = needs;

  /**
   * The number is shown just as it stands here, without any masking or grouping by the face.
   */
  @Input({ required: true }) card!: Card;
  /** Who goes on by the Tab key passes by the others, and does not turn to them. */
  @Input({ required: true }) isInFront!: boolean;
  /**
   * Decides three things in the template. ACTIVE has neither message nor button, BLOCK has a
   * message only, and the others get a button: unlock for LOCK, activate for INACTIVE and REISSUE.
   */
  @Input({ required: true }) state!: CardState;
  /**
   * Loaded once by the carousel and handed to each face, so a face can be drawn at once and has no
   * loading state of its own.
   */
  @Input({ required: true }) texts!: Content['cards'];
  /** The customer wants it activated, or unlocked. */
  @Output() readonly act = new EventEmitter<void>();
}
