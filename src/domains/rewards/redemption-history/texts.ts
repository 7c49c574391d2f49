import { textsOf } from '#core/controls/page-texts';
import type content from './texts/redemptionhistory.en.json';

/** The texts of the history, for a component that is being made. */
export const loadTexts = () => textsOf<typeof content>('redemptionhistory')('RedemptionHistory_100');
