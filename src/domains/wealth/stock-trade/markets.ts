/** On which markets a customer trades. */
import type { FunctionsEligible } from '#core/stores/global-config';
import { type BrokerageAccount, StockMarketCode, type StockMarket } from '../shared/stock-records';
import { marketRule } from '../shared/stock-rules';

export const allMarkets: readonly StockMarket[] = Object.values(StockMarketCode);

/** Of those on which his accounts trade, the ones that the bank offers in digital wealth, or to all others. */
export const marketsFor = (
  accounts: readonly Pick<BrokerageAccount, 'stockDetails'>[],
  rules: Readonly<FunctionsEligible>,
  isKrq: boolean,
): readonly StockMarket[] =>
  allMarkets.filter((market) => {
    const rule = marketRule(rules, market);
    const isOffered = isKrq ? rule?.isKRQSupported : (rule?.isNonKRQSupported ?? true);
    const isHis = accounts.some(({ stockDetails }) =>
      stockDetails.some(({ stockMarket }) => stockMarket === market),
    );
    return isHis && isOffered === true;
  });
