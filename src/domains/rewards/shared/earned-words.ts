import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import Big from 'big.js';
import { readDecimal } from '#base/money';
import { fillIn } from '#base/text';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { type EarnedName, earnedName, isAsGoodAsMoney } from './currencies';
import { loadTexts } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** All that cards earn has decimals, or only what is as good as money. */
    isDecimalValueSupported: boolean;
    isDecimalValueSupportedBasedCurrency: boolean;
  }
}

/** In what has been redeemed, this is counted with decimals. */
export function isNonGRCard(common: CommonService, rewardCategoryCode?: string): boolean {
  return (
    common.getFeatureRuleByKey('isDecimalValueSupported') ||
    (common.getFeatureRuleByKey('isDecimalValueSupportedBasedCurrency') &&
      isAsGoodAsMoney(rewardCategoryCode))
  );
}

type Words = Readonly<Record<`Txt_${EarnedName}`, string>>;

/** So much of what a card earns, in words, such as "5,000 miles". A dash stands for a missing figure. */
type InWords = (count: number | undefined, rewardCategoryCode?: string) => string;

/** The figure alone, for who is being made: as exact as the bank tells it, unless the market knows whole ones only. */
export function earnedFigures(): InWords {
  const utils = inject(AppUtils);
  const { TWCOToggle } = inject(AppStore).getGlobalConfig().functionsEligible;
  return (count) => {
    const told = readDecimal(count);
    // Differences of binary fractions end in "0000001".
    const exact = told && new Big(told).round(2);
    const shown = TWCOToggle ? exact?.round(0, Big.roundDown) : exact;
    return utils.formatAmount(shown, shown?.mod(1).eq(0) === false ? 2 : 0);
  };
}

/** The figure of what has been redeemed: there the market says what has decimals. */
export function redeemedFigures(): InWords {
  const utils = inject(AppUtils);
  const common = inject(CommonService);
  return (count, code) => utils.formatAmount(count, isNonGRCard(common, code) ? 2 : 0);
}

/** For a provider that is being made, which hands over its texts `earnedText`. */
export function earnedWordsOf(texts: Partial<Words>, figure = earnedFigures()): InWords {
  return (count, code) => fillIn(texts[`Txt_${earnedName(code)}`], { count: figure(count, code) });
}

/** For a component that is being made. Nothing until the words are there. */
export function earnedWords(figure = earnedFigures()): InWords {
  const texts: Partial<Words> = {};
  loadTexts('earned')
    .pipe(takeUntilDestroyed())
    .subscribe((loaded) => Object.assign(texts, loaded));
  return earnedWordsOf(texts, figure);
}
