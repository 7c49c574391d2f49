import { textsOf } from '#core/controls/page-texts';
import content from './texts/pay-by-code.en.json';

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('pay-by-code', content);
