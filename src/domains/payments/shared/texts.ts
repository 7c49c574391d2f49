import { textsOf } from '#core/controls/page-texts';
import type content from './texts/payments.en.json';

/** The texts that all ways to pay share, for a component that is being made. */
export const loadTexts = textsOf<typeof content>('payments');
