import { forkJoin } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import content from './texts/risk-profile.en.json';

export type Texts = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('risk-profile', content);

/** Those of the questions that have a page of their own, by its number. */
export const loadQuestionTexts = () =>
  forkJoin({
    330: loadTexts('riskProfile330Content'),
    360: loadTexts('riskProfile360Content'),
    390: loadTexts('riskProfile390Content'),
    400: loadTexts('riskProfile400Content'),
    430: loadTexts('riskProfile430Content'),
    460: loadTexts('riskProfile460Content'),
    490: loadTexts('rp490Content'),
  });
