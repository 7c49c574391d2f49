import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fillIn } from '#base/text';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { earnedKind, earnedWord } from './currencies';
import { loadTexts } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** All that cards earn has decimals, or only what is as good as money. */
    isDecimalValueSupported: boolean;
    isDecimalValueSupportedBasedCurrency: boolean;
  }
}

/** What the card earns is counted with decimals. */
export function isNonGRCard(common: CommonService, rewardCategoryCode: string): boolean {
  const isAsGoodAsMoney = !['POINTS', 'MILES'].includes(earnedKind(rewardCategoryCode));
  return (
    common.getFeatureRuleByKey('isDecimalValueSupported') ||
    (common.getFeatureRuleByKey('isDecimalValueSupportedBasedCurrency') && isAsGoodAsMoney)
  );
}

/** For a component that is being made: so much of what a card earns, in words, such as "5,000 miles". */
export function earnedWords(): (count: number, rewardCategoryCode?: string) => string {
  const utils = inject(AppUtils);
  const common = inject(CommonService);
  let texts: Readonly<Record<`Txt_${ReturnType<typeof earnedWord>}`, string>> | undefined;
  loadTexts('earned')
    .pipe(takeUntilDestroyed())
    .subscribe((loaded) => (texts = loaded));
  return (count, code = '') =>
    texts
      ? fillIn(texts[`Txt_${earnedWord(code)}`], {
          count: utils.formatAmount(count, isNonGRCard(common, code) ? 2 : 0),
        })
      : '';
}
