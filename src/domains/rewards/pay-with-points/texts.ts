import { textsOf } from '#core/controls/page-texts';
import type content from './texts/paywithpoints.en.json';

export type Texts = (typeof content)['payWithPoints'];

/** For a screen or sheet that is being made. */
export const loadTexts = () => textsOf<typeof content>('paywithpoints')('payWithPoints');
