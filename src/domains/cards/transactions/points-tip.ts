/*
 * Shows a promotional tooltip once the customer returns from a transaction, if the configuration
 * and the parent allow it. It watches pairs of values from the clicked-row stream of TransService
 * and sets the flag that the template binds to. Closing the tip is remembered in AppStore under a
 * key for the current card, which later pairs check.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { pairwise } from 'rxjs';
import { TransService } from '#business/cards/trans-service';
import { AppStore } from '#core/stores/app-store';
import { Tooltip } from '#lumora/primitives/tooltip/tooltip';
import { loadTexts } from './texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    pwpToolTipRule?: boolean;
  }
}

declare module '#core/stores/values' {
  interface ApplicationValues {
    /** By the card's id: he has closed the tip. */
    [dismissed: `Dismissed${string}`]: boolean;
  }
}

/** Tells a customer who has looked at one of his transactions that points can pay some of them. */
@Component({
  selector: 'points-tip',
  imports: [AsyncPipe, Tooltip],
  template: `
    @if (texts$ | async; as texts) {
      <lumora-uiux-v2-tooltip
        variation="promotion"
        [content]="texts.Txt_PointsTip"
        [tooltipAria]="{ closeIcon: { ariaLabel: texts.Btn_CloseTip } }"
        [showTooltip]="pwpToolTipFlag"
        (closeTooltip)="pwpToolTipClose()"
      />
    }
  `,
  styles: `
    :host {
      position: sticky;
      z-index: 1;
      bottom: calc(var(--bar, 0px) + var(--space-4));
    }
  `,
})
export class PointsTip {
  private readonly store = inject(AppStore);
  private readonly trans = inject(TransService);
  /**
   * Read once, at creation; a missing rule counts as off.
   */
  private readonly pwpToolTipRule = this.store.getGlobalConfig().functionsEligible.pwpToolTipRule === true;

  readonly texts$ = loadTexts('list');
  pwpToolTipFlag = false;
  /** There is something that points can pay. */
  @Input() payWithPointsEligible = false;

  constructor() {
    // A row followed by none means that the details were left. Opening a row gives the reverse
    // pair and hides the tip again. takeUntilDestroyed without an argument needs the injection
    // context, hence the constructor.
    this.trans.clickRowData$.pipe(pairwise(), takeUntilDestroyed()).subscribe(([before, row]) => {
      const isWanted = this.pwpToolTipRule && this.payWithPointsEligible;
      this.pwpToolTipFlag = isWanted && !!before && !row && !this.store.getValue(this.dismissed);
    });
  }

  pwpToolTipClose(): void {
    this.pwpToolTipFlag = false;
    this.store.setValue(this.dismissed, true);
  }

  /**
   * Worked out at each use, so it follows the current card: a tip closed for one card can still
   * appear for another. The const assertion keeps the template type that the store's key requires.
   */
  private get dismissed() {
    return `Dismissed${this.trans.getCurrentCard()?.encodedCardNumber ?? ''}` as const;
  }
}
