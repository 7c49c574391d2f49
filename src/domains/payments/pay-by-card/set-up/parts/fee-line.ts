/*
 * Renders the fee of a card payment as one line of text, once the texts have arrived. The wording
 * comes from offeredFee, which is given the fee, the schedule, the texts and a formatter for
 * amounts. An icon follows the text only for the option NO_FEE_NO_REWARD.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import type { Decimal } from '#base/money';
import { LineIcon } from '#core/controls/line-icon';
import { AppUtils } from '#core/market/app-utils';
import { offeredFee } from '../fees';
import type { Fee } from '../set-up';
import type { Schedule } from '../schedule';
import { loadTexts } from '../../texts';

/** What the customer pays for paying by card, and how often. */
@Component({
  selector: 'fee-line',
  imports: [AsyncPipe, LineIcon],
  template: `
    @if (texts$ | async; as texts) {
      {{ offeredFee(fee, schedule, texts, money) }}
      @if (fee.option === 'NO_FEE_NO_REWARD') {
        <line-icon name="noStar" />
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      align-items: center;
      justify-content: space-between;
      gap: var(--space-2);
    }
  `,
})
export class FeeLine {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('TollwaySetup_500');
  protected readonly offeredFee = offeredFee;
  @Input({ required: true }) fee!: Fee;
  @Input({ required: true }) schedule!: Schedule;

  /**
   * An arrow function, because the template hands it to offeredFee as a value and it must still
   * find utils through this.
   */
  protected readonly money = (amount?: Decimal): string =>
    this.utils.formatWithSign(this.utils.getLocalCurrency(), amount);
}
