/*
 * Draws one card as a small decorative face beside the text that nameOf gives for it, with an
 * optional note beneath, and derives the colour of the face from the card's image name.
 */
import { Component, Input } from '@angular/core';
import { type CardEntry, nameOf } from '../cards';

/** Shares of the palette. */
const tones = 6;

/** A card by its face, name and last digits. The face is so small that only its colour tells it from others. */
@Component({
  selector: 'card-name',
  template: `
    <span class="face" aria-hidden="true" [style.--tone]="'var(--series-' + tone + ')'"></span>
    <span class="name">
      {{ nameOf(card) }}
      @if (note) {
        <small>{{ note }}</small>
      }
    </span>
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      align-items: center;
      gap: var(--space-3);
      min-width: 0;
    }

    .name {
      flex: 1;
      min-width: 0;
    }

    .face {
      position: relative;
      flex: none;
      /* It says no more when letters are large. */
      width: 48px;
      aspect-ratio: 1.586;
      border-radius: 0.3rem;
      background: linear-gradient(150deg, transparent, rgb(16 36 58 / 55%)), var(--tone);
      box-shadow: var(--shadow-card);
    }

    /* Its chip. */
    .face::after {
      content: '';
      position: absolute;
      top: 38%;
      left: 14%;
      width: 0.55rem;
      height: 0.42rem;
      border-radius: 0.1rem;
      background: #e3c98b;
    }
  `,
})
export class CardName {
  @Input({ required: true }) card!: CardEntry;
  @Input() note?: string;

  protected readonly nameOf = nameOf;

  /**
   * The last three characters of the image name are read as a number that picks a series colour
   * from 1 to 6. An ending of 014 gives 14 % 6 = 2, so tone 3. An ending that is no number becomes
   * 0, which gives tone 1.
   */
  protected get tone(): number {
    return 1 + ((Number(this.card.cardImageName.slice(-3)) || 0) % tones);
  }
}
