/*
 * Shows what a card earns, under a label and beside the icon of the card's reward programme. The
 * card decides the programme; the text comes from earnedText, which also takes the country, the
 * currency symbol and the optional schedule and option into account.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import type { FeeOption } from '../../enrolments';
import type { PayingCard } from '../../records';
import { earnedText, programmeOf } from '../rewards';
import type { Schedule } from '../schedule';
import { loadTexts, type Texts } from '../../texts';

/** What a card earns: with one payment, or with all of a schedule. */
@Component({
  selector: 'rewards-row',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (earned(texts); as earned) {
        <small>{{ label }}</small>
        <span>
          <line-icon [name]="programme.rewardIcon" />
          {{ earned }}
        </span>
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }

    span {
      display: flex;
      align-items: center;
      gap: var(--space-1);
      color: var(--action);
    }
  `,
})
export class RewardsRow {
  private readonly country = inject(CommonService).countryCode;
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('TollwaySetup_700');

  @Input({ required: true }) card!: PayingCard;
  @Input() label = '';
  @Input() schedule?: Schedule;
  @Input() option?: FeeOption;

  /**
   * Worked out anew at each reading, so the icon follows when another card is passed in.
   */
  protected get programme() {
    return programmeOf(this.card);
  }

  /**
   * The template tests the result, so an empty text hides the whole row, label and icon included.
   */
  protected earned(texts: Texts['TollwaySetup_700']): string {
    const { card, country, utils } = this;
    const currency = utils.getCurrencySymbol();
    // The component itself is the second argument and so hands over schedule and option under
    // those names. Renaming either input would change what earnedText is given.
    return earnedText(card, this, texts, { country, currency, format: utils.format });
  }
}
