import { textsOf } from '#core/controls/page-texts';
import content from './texts/postlogin.en.json';

const loadPage = textsOf('postlogin', content);

export type Texts = (typeof content)['TransactionManagerContent'];

/** All screens of the corner share their texts. */
export const loadTexts = () => loadPage('TransactionManagerContent');

/** A text whose name ends with a code of the bank's. Empty for a code that has none. */
export function textFor(
  texts: Texts,
  prefix: 'Txt_Product_' | 'Txt_About_' | 'TC_Txt_TransactionStatus_',
  code: string,
) {
  const text = (texts as Readonly<Record<string, unknown>>)[prefix + code];
  return typeof text === 'string' ? text : '';
}

/** The bank marks the place of an item's description in whichever way: all from the first brace to the last. */
export const withDescription = (text: string, description: string): string =>
  text.replace(/\{.*\}/, () => description);
