import { textsOf } from '#core/controls/page-texts';
import content from './texts/ebonds.en.json';

export type Texts = (typeof content)['eBondsFAQ'];

const textsOfPage = textsOf('ebonds', content);

/** For a component that is being made. */
export const loadQuestionTexts = () => textsOfPage('eBondsFAQ');
