import { map } from 'rxjs';
import { screenTextsOf } from '#core/controls/page-texts';
import content from './texts/ebonds.en.json';
import { type Words, wordsOf } from './words';

export type Texts = (typeof content)['ebonds'];

/** The texts of one page, for a component that is being made. */
export const loadTexts = screenTextsOf('ebonds', 'ebonds', content.ebonds);

/** Those of a bond's page, by what they are about. */
export const loadWords = <About extends keyof Words>(about: About) =>
  loadTexts('ebonds200Content').pipe(map((texts): Words[About] => wordsOf(texts)[about]));
