import { textsOf } from '#core/controls/page-texts';
import content from './texts/contentcommercialization.en.json';

/** For screens. */
export const loadTexts = textsOf('contentcommercialization', content);
