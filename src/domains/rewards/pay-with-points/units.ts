import { Pipe, type PipeTransform } from '@angular/core';
import { fillIn } from '#base/text';
import { type EarnedWord, earnedWord } from '../shared/currencies';

type Units = Readonly<Record<`Txt_Unit_${EarnedWord}`, string>>;

/** Texts that say "{unit}" say what the card earns instead: points, or miles. */
export function inUnits<Texts extends Units>(texts: Texts, rewardCategoryCode?: string): Texts {
  const unit = texts[`Txt_Unit_${earnedWord(rewardCategoryCode)}`];
  const filled = Object.entries(texts).map(([key, text]: [string, unknown]) => [
    key,
    typeof text === 'string' ? fillIn(text, { unit }) : text,
  ]);
  return Object.fromEntries(filled) as Texts;
}

/** The same for the texts of a screen, once they are there. */
@Pipe({ name: 'inUnits' })
export class InUnits implements PipeTransform {
  transform<Texts extends Units>(texts: Texts | null, rewardCategoryCode?: string): Texts | null {
    return texts && inUnits(texts, rewardCategoryCode);
  }
}
