/*
 * Draws one referral offer as a card with a picture, a title, further texts and a button. It keeps
 * no state of its own and calls no service: the parent hands in the texts and `isBusy`, and hears
 * of a tap through `referOffer`.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { IconName } from '#core/controls/line-icon';
import type { OfferRole } from '../referrals';

/**
 * The `Record` type makes the compiler demand an icon for each new role. The role also serves as a
 * CSS class, so a background of its own needs a rule in `styles`; 'EMGM_CC' and 'EMGM_OS' have
 * none and keep that of `.picture`.
 */
const icons: Readonly<Record<OfferRole, IconName>> = {
  EMGM_CC: 'card',
  EMGM_OS: 'account',
  EMGM_VG: 'star',
  EMGM_ZJQ: 'shield',
  EMGM_LOAN: 'cash',
};

/** What a friend gets, and the customer for him. */
@Component({
  selector: 'app-e-mgm-card-block',
  imports: [controls],
  host: { class: 'card' },
  template: `
    @if (imageUrl) {
      <img class="picture" alt="" [src]="imageUrl" />
    } @else if (image) {
      <div class="picture" [class]="image"><line-icon [name]="icons[image]" /></div>
    }
    <h2>{{ text1 }}</h2>
    @if (text2) {
      <p [markup]="text2 | safeMarkup"></p>
    }
    @if (text3) {
      <p>
        <small>{{ text3 }}</small>
      </p>
    }
    <zorv-button
      [text]="text4"
      [a11yAria]="text4 + ': ' + text1"
      [spinnerBtn]="isBusy"
      (onTapEmitter)="referOffer.emit()"
    />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }

    .picture {
      display: grid;
      place-items: center;
      width: 100%;
      height: 7.5rem;
      border-radius: var(--radius-s);
      background: var(--brand-soft);
      color: var(--action);
      object-fit: cover;
    }

    line-icon {
      font-size: var(--icon-xl);
    }

    .EMGM_VG,
    .EMGM_ZJQ {
      background: var(--brand);
      color: var(--on-action);
    }

    .EMGM_LOAN {
      background: var(--good-soft);
      color: var(--good);
    }

    h2 {
      font-size: var(--text-l);
    }
  `,
})
export class EMgmCardBlock {
  protected readonly icons = icons;
  @Input({ required: true }) text1!: string;
  /** May hold markup. */
  @Input({ required: true }) text2!: string;
  /**
   * Left out or empty, it draws no paragraph.
   */
  @Input() text3? = '';
  @Input({ required: true }) text4!: string;
  /** Whose picture it has, unless there is one of its own. */
  @Input() image?: OfferRole;
  /**
   * Wins over `image`. With neither of them the card has no picture.
   */
  @Input() imageUrl?: string;
  @Input() isBusy = false;
  @Output() readonly referOffer = new EventEmitter<void>();
}
