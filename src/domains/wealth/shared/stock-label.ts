import { textsIn } from '#lumora/builders';
import type { NamedStock } from './stock-records';
import content from './texts/stockservice.en.json';

const textOf = textsIn('stockservice', content);

/** Of what he holds, and of how analytics name shares. */
export const labelText = textOf('StockHoldings');
/** What the buttons of headers are called. */
export const headerText = textOf('common-a11y-attributes');

type LabelWords = Readonly<(typeof content)['StockHoldings']>;

/** How the bank's analytics know a share: "00721.Hong Kong". */
export const stockLabel = (
  { stockCode, stockMarket }: Pick<NamedStock, 'stockCode' | 'stockMarket'>,
  { Lbl_StkHoldings_Point: point, List_StkHoldings_Market_Mapping: markets }: LabelWords,
): string => `${stockCode}${point}${markets[stockMarket]}`;
