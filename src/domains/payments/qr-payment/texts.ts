import { screenTextsOf } from '#core/controls/page-texts';
import content from './texts/postlogin.en.json';

export type Texts = typeof content.PNT_ScanAndPay;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = screenTextsOf('postlogin', 'PNT_ScanAndPay', content.PNT_ScanAndPay);
