import { Pipe, type PipeTransform } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fillIn } from '#base/text';
import { type EarnedWord, earnedWord } from '../shared/currencies';
import { loadTexts } from './texts';

type Units = Readonly<Record<`Txt_PWPMultiTxnSel_PayWith${EarnedWord}`, string>>;

/** What the card earns: points, or miles. */
export const unitIn = (texts: Units, rewardCategoryCode?: string): string =>
  texts[`Txt_PWPMultiTxnSel_PayWith${earnedWord(rewardCategoryCode)}`];

/** What cards earn, for a component of another feature that is being made. Nothing until the words are there. */
export function earnedUnits(): (rewardCategoryCode?: string) => string {
  let texts: Units | undefined;
  loadTexts('PayWithPoints_600')
    .pipe(takeUntilDestroyed())
    .subscribe((loaded) => (texts = loaded));
  return (code) => (texts ? unitIn(texts, code) : '');
}

/** Texts that say "{unit}" say what the card earns instead. */
export function inUnits<Texts extends Units>(texts: Texts, rewardCategoryCode?: string): Texts {
  const unit = unitIn(texts, rewardCategoryCode);
  const filled = Object.entries(texts).map(([key, text]: [string, unknown]) => [
    key,
    typeof text === 'string' ? fillIn(text, { unit }) : text,
  ]);
  return Object.fromEntries(filled) as Texts;
}

/** Lets the texts of a screen say what the card earns, once they are there. */
@Pipe({ name: 'inUnits' })
export class InUnits implements PipeTransform {
  transform<Texts extends Units>(texts: Texts | null, rewardCategoryCode?: string): Texts | null {
    return texts && inUnits(texts, rewardCategoryCode);
  }
}
