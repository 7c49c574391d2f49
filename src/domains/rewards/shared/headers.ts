import { inject, Injectable } from '@angular/core';
import { CommonService } from '#core/market/common-service';
import type { HeaderView } from '#lumora/engine/views';
import type { Aria } from '#lumora/primitives/core/aria';
import { a11yButtonText, a11yHeaderText } from '#lumora/providers/a11y';
import { EngineTexts } from '#lumora/texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The market has the rewards pages that were made anew for screen readers. */
    isRewardRevampedAccessibilitySupported: boolean;
  }
}

/** The headers of rewards pages, with what screen readers say of the title and of the way back. */
@Injectable({ providedIn: 'root' })
export class RewardHeaders {
  private readonly common = inject(CommonService);
  private readonly words = inject(EngineTexts).current;

  get isRevamped(): boolean {
    return this.common.getFeatureRuleByKey('isRewardRevampedAccessibilitySupported');
  }

  readonly full = (titleText: string): HeaderView =>
    this.header(titleText, { ariaLabel: this.words().Lbl_Back, tabindex: 0 });

  readonly withButton = (titleText: string): HeaderView =>
    this.header(titleText, a11yButtonText(this.words().Lbl_Back));

  private readonly header = (titleText: string, leftIcon: Aria): HeaderView => ({
    titleText,
    // Also on a sheet, which would have a cross.
    showBackArrow: true,
    a11yHeader: { headerText: a11yHeaderText(titleText, 0), leftIcon },
  });
}
