import { marketBy, type StockMarket } from '../shared/stock-records';
import { readOut } from '../shared/stock-speech';

interface Known {
  readonly stockMarket: string;
  /** By which the chips know it. */
  readonly name: string;
}

interface Chip {
  readonly name: string;
  readonly value: string;
}

/** The customer's markets in his order, as the content names them. One that it doesn't know has no chip. */
export const marketChips = (
  markets: readonly StockMarket[],
  known: readonly Known[],
  chips: readonly Chip[],
  chosen: StockMarket | undefined,
) =>
  markets.flatMap((market) => {
    const id = known.find(({ stockMarket }) => marketBy(stockMarket) === market)?.name;
    return chips
      .filter(({ value }) => value === id)
      .map(({ name }) => ({
        name,
        value: market,
        checked: market === chosen,
        chipsAria: { ariaLabel: readOut(name) },
      }));
  });
