import { textsOf } from '#core/controls/page-texts';
import content from './texts/paywithpoints.en.json';

export type Texts = (typeof content)['payWithPoints'];

/** For a screen or sheet that is being made. */
export const loadTexts = () => textsOf('paywithpoints', content)('payWithPoints');
