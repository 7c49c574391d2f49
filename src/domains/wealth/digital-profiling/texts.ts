import { screenTextsOf, textsOf } from '#core/controls/page-texts';
import content from './texts/risk-profile-krq.en.json';

export type Texts = typeof content;

const page = 'risk-profile-krq';

/** The texts of one page, for a component that is being made. */
export const loadTexts = screenTextsOf(page, page, content);

/** Those of all pages. */
export const loadAllTexts = () => textsOf(page, { [page]: content })(page);
