import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fillIn } from '#base/text';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { earnedKind, type EarnedName, earnedName } from './currencies';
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
  const isAsGoodAsMoney = ['CASHBACK', 'SMRT', 'M1REBATE'].includes(earnedKind(rewardCategoryCode));
  return (
    common.getFeatureRuleByKey('isDecimalValueSupported') ||
    (common.getFeatureRuleByKey('isDecimalValueSupportedBasedCurrency') && isAsGoodAsMoney)
  );
}

type Words = Readonly<Record<`Txt_${EarnedName}`, string>>;

/** So much of what a card earns, in words, such as "5,000 miles". A dash stands for a missing figure. */
type InWords = (count: number | undefined, rewardCategoryCode?: string) => string;

/** The figure alone, for who is being made. Some markets write none with decimals. */
export function earnedFigures(): InWords {
  const utils = inject(AppUtils);
  const common = inject(CommonService);
  const { TWCOToggle } = inject(AppStore).getGlobalConfig().functionsEligible;
  return (count, code = '') => utils.formatAmount(count, !TWCOToggle && isNonGRCard(common, code) ? 2 : 0);
}

/** For a provider that is being made, which hands over its texts `earnedText`. */
export function earnedWordsOf(texts: Partial<Words>): InWords {
  const figure = earnedFigures();
  return (count, code) => fillIn(texts[`Txt_${earnedName(code)}`], { count: figure(count, code) });
}

/** For a component that is being made. Nothing until the words are there. */
export function earnedWords(): InWords {
  const texts: Partial<Words> = {};
  loadTexts('earned')
    .pipe(takeUntilDestroyed())
    .subscribe((loaded) => Object.assign(texts, loaded));
  return earnedWordsOf(texts);
}
