import { textsIn } from '#lumora/builders';
import type { NamedStock } from './stock-records';
import content from './texts/stockservice.en.json';

/** Of what he holds, and of how analytics name shares. */
export const labelText = textsIn('stockservice', content)('StockHoldings');

type LabelWords = Readonly<(typeof content)['StockHoldings']>;

/** How the bank's analytics know a share: "00721.Hong Kong". */
export const stockLabel = (
  { stockCode, stockMarket }: Pick<NamedStock, 'stockCode' | 'stockMarket'>,
  { Lbl_StkHoldings_Point: point, List_StkHoldings_Market_Mapping: markets }: LabelWords,
): string => `${stockCode}${point}${markets[stockMarket]}`;
