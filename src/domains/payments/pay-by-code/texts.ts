import { textsOf } from '#core/controls/page-texts';
import type content from './texts/pay-by-code.en.json';

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf<typeof content>('pay-by-code');
