import { textsOf } from '#core/controls/page-texts';
import content from './texts/emgm.en.json';

export type Texts = (typeof content)['EMGM_100'];

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('emgm', content);
