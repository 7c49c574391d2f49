/** What a share costs, and how its price has come about. It is the same all day. */
import Big, { type RoundingMode } from 'big.js';
import { addDays, type Day, today } from '#base/days';
import { bidAndAsk, changeOf, type Stock } from './stocks';

/** Decimals of its price. */
export const decimalsOf = ({ price }: Stock): number => (new Big(price).lt(1) ? 3 : 2);

const priced = (stock: Stock, price: Big, way: RoundingMode = Big.roundHalfUp) =>
  price.round(decimalsOf(stock), way);

export function quoteOf(stock: Stock) {
  const price = new Big(stock.price);
  const before = priced(stock, price.div(new Big(changeOf(stock)).div(100).plus(1)));
  return {
    price,
    ...bidAndAsk(stock),
    before,
    change: price.minus(before),
    open: priced(stock, before.plus(price).div(2)),
    high: priced(stock, price.times('1.01'), Big.roundUp),
    low: priced(stock, price.times('0.98'), Big.roundDown),
    yearHigh: priced(stock, price.times('1.32'), Big.roundUp),
    yearLow: priced(stock, price.times('0.71'), Big.roundDown),
  };
}

/** Shares that have been traded today. */
export const volumeOf = ({ code }: Stock): number =>
  [...code].reduce((sum, letter, place) => sum + letter.charCodeAt(0) * (place + 3), 0) * 7100;

/** How many want to buy, and to sell, at which prices: the best one first. Only Hong Kong tells. */
export function depthOf(stock: Stock, direction: 1 | -1) {
  const step = new Big(stock.price).lt(1) ? '0.005' : '0.05';
  const places = stock.market === 'HK' ? [1, 2, 3] : [];
  return places.map((place) => ({
    price: new Big(stock.price).plus(new Big(step).times(place * direction)),
    quantity: (stock.lot ?? 100) * (7 - place),
    parties: 5 - place,
  }));
}

/** The last ones, each so many days after the one before. */
export function pastPrices(
  stock: Stock,
  days: number,
): readonly { readonly day: Day; readonly price: Big }[] {
  const steps = [-3, -3.5, -1, -2, 0.5, 1, -0.5, 0];
  return steps.map((percent, place) => ({
    day: addDays(today(), -days * (steps.length - 1 - place)),
    price: priced(
      stock,
      new Big(stock.price).times(new Big(percent).times(Math.sqrt(days)).div(100).plus(1)),
    ),
  }));
}
