import { Directive, inject, Input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card } from '#business/cards/records';
import { loadWhiteLogos } from './card-faces';

/** Shares of the palette that lie well beside one another. */
const tones = [6, 2, 4, 5, 3, 1];

/** The veil keeps every colour dark enough to read on. */
const veil =
  'radial-gradient(circle at 85% -10%, rgb(255 255 255 / 22%), transparent 45%), ' +
  'linear-gradient(150deg, rgb(16 36 58 / 35%), var(--ink) 105%)';

/** The colour of a card, behind what stands on it. Each has its own, but the market's white ones have dark texts. */
@Directive({
  selector: '[face-colour]',
  host: { '[style.background]': 'background', '[style.color]': "isWhite ? 'var(--ink)' : 'var(--paper)'" },
})
export class FaceColour {
  private readonly manage = inject(CardManageService);
  private whiteLogos: readonly string[] = [];

  @Input({ required: true, alias: 'face-colour' }) card!: Card;

  constructor() {
    loadWhiteLogos()
      .pipe(takeUntilDestroyed())
      .subscribe((logos) => (this.whiteLogos = logos));
  }

  protected get isWhite(): boolean {
    return this.card.logo !== undefined && this.whiteLogos.includes(this.card.logo);
  }

  protected get background(): string {
    if (this.isWhite) return 'linear-gradient(150deg, var(--paper), #d9e0e8)';
    const place = this.manage.cards.findIndex(
      ({ encodedCardNumber }) => encodedCardNumber === this.card.encodedCardNumber,
    );
    return `${veil}, var(--series-${tones[place % tones.length] ?? 6})`;
  }
}
