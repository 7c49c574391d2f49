import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fillIn } from '#base/text';
import { AppUtils } from '#core/market/app-utils';
import { PayWithPointsService } from '../pay-with-points/public';
import { earnedWord } from './currencies';
import { loadTexts } from './texts';

/** For a component that is being made: so much of what a card earns, in words, such as "5,000 miles". */
export function earnedWords(): (count: number, rewardCategoryCode?: string) => string {
  const utils = inject(AppUtils);
  const points = inject(PayWithPointsService);
  let texts: Readonly<Record<`Txt_${ReturnType<typeof earnedWord>}`, string>> | undefined;
  loadTexts('earned')
    .pipe(takeUntilDestroyed())
    .subscribe((loaded) => (texts = loaded));
  return (count, code = '') =>
    texts
      ? fillIn(texts[`Txt_${earnedWord(code)}`], {
          count: utils.formatAmount(count, points.isNonGRCard(code) ? 2 : 0),
        })
      : '';
}
