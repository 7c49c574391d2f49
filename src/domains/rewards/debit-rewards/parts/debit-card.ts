/*
 * Draws a card as its picture with the number laid over it. If the picture can't be loaded, it is
 * taken away and the number stands on the plain background.
 */
import { Component, Input } from '@angular/core';

/** A debit card as it lies in the customer's hand. */
@Component({
  selector: 'debitcard',
  template: `
    @if (!hasFailed) {
      <img [src]="image" alt="" (error)="hasFailed = true" />
    }
    <span>{{ cardNumber }}</span>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      aspect-ratio: 1.586;
      overflow: hidden;
      border-radius: var(--radius-l);
      background: var(--ink);
      color: var(--paper);
      box-shadow: var(--shadow-card);
    }

    img {
      width: 100%;
      height: 100%;
      object-fit: cover;
    }

    span {
      position: absolute;
      bottom: var(--space-5);
      left: var(--space-5);
      font-size: var(--text-l);
      font-variant-numeric: tabular-nums;
      letter-spacing: 0.08em;
    }
  `,
})
export class DebitCardTile {
  /** Address of its picture. */
  @Input({ required: true }) image!: string;
  /**
   * The only text of the tile, since the picture has an empty `alt`.
   */
  @Input({ required: true }) cardNumber!: string;
  /**
   * Set by the picture's error event, which spares the customer a broken image.
   */
  protected hasFailed = false;
}
