import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import type { FeeOption } from '../../enrolments';
import type { PayingCard } from '../../tollway-data-service';
import { calculateTotalPointsByDuration, programmes, rewardUnit } from '../rewards';
import type { Schedule } from '../schedule';
import { loadTexts, type Texts } from '../texts';

/** What a card earns: with one payment, or with all of a schedule. */
@Component({
  selector: 'rewards-row',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <small>{{ label }}</small>
      <span>
        <line-icon [name]="programme.rewardIcon" />
        {{ programme.showRewardCurrency ? utils.getLocalCurrency() : '' }} {{ rewardsPoints }}
        {{ unit(texts) }}
      </span>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    small {
      display: block;
      color: var(--ink-soft);
      font-size: var(--text-s);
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
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('TollwaySetup_Rewards');

  @Input({ required: true }) card!: PayingCard;
  @Input() label = '';
  @Input() schedule?: Schedule;
  @Input() option?: FeeOption;

  protected get programme() {
    return programmes[this.card.rewardCategory];
  }

  /** Who pays no fee earns nothing. */
  protected get rewardsPoints(): string {
    if (this.option === 'NO_FEE_NO_REWARD') return '0';
    const { card, schedule, country, utils } = this;
    return calculateTotalPointsByDuration(card.rewardPoints, schedule, country, utils.format);
  }

  protected unit(texts: Texts['TollwaySetup_Rewards']): string {
    return rewardUnit(this.card.rewardCategory, this.option, texts);
  }
}
