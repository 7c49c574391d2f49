/** What analysts make of companies. They follow neither funds nor derivatives. */
import Big from 'big.js';
import { addMonths, type Day, today } from '#base/days';
import { priceAgo, seedOf } from './stock-quotes';
import { changeOf, type Stock, stocks } from './stocks';

const isFollowed = ({ isEtf, isDerivative }: Stock): boolean => !isEtf && !isDerivative;

type StockRating = 'BUY' | 'OUTPERFORM' | 'HOLD' | 'UNDERPERFORM' | 'SELL';

/** How many of them advise what. */
type Opinions = Readonly<Record<StockRating, number>>;

const leanings: readonly Opinions[] = [
  { BUY: 7, OUTPERFORM: 6, HOLD: 3, UNDERPERFORM: 1, SELL: 0 },
  { BUY: 4, OUTPERFORM: 6, HOLD: 6, UNDERPERFORM: 1, SELL: 1 },
  { BUY: 2, OUTPERFORM: 5, HOLD: 7, UNDERPERFORM: 3, SELL: 1 },
];

/** Each month one of them has come to think better of it. */
function opinionsOn(stock: Stock, monthsAgo: number): Opinions {
  const now = leanings[seedOf(stock) % leanings.length]!;
  return { ...now, OUTPERFORM: now.OUTPERFORM - monthsAgo, HOLD: now.HOLD + monthsAgo };
}

const weights: Opinions = { BUY: 5, OUTPERFORM: 4, HOLD: 3, UNDERPERFORM: 2, SELL: 1 };
const ratings = Object.keys(weights) as StockRating[];

const countOf = (opinions: Opinions): number => ratings.reduce((sum, rating) => sum + opinions[rating], 0);

/** From 1, to sell it, to 5, to buy it. */
const averageOf = (opinions: Opinions): Big =>
  new Big(ratings.reduce((sum, rating) => sum + opinions[rating] * weights[rating], 0))
    .div(countOf(opinions))
    .round(1);

/** In percent. */
const growthOf = (stock: Stock, days: number): Big =>
  new Big(stock.price).div(priceAgo(stock, days)).minus(1).times(100).round(1);

/** Nothing where nobody follows it. */
export function opinionOf(stock: Stock) {
  if (!isFollowed(stock)) return undefined;
  const [now, monthAgo, quarterAgo] = [0, 1, 3].map((months) => opinionsOn(stock, months)) as [
    Opinions,
    Opinions,
    Opinions,
  ];
  const average = averageOf(now);
  const price = new Big(stock.price);
  return {
    analysts: countOf(now),
    average,
    ratings: ratings.map((name) => ({
      name,
      data: [now[name], monthAgo[name], quarterAgo[name]] as const,
    })),
    target: {
      high: price.times('1.28'),
      mean: price.times(average.div(20).plus('0.9')),
      low: price.times('0.86'),
    },
    history: [5, 4, 3, 2, 1, 0].map((months): { readonly day: Day; readonly average: Big } => ({
      day: addMonths(today(), -months),
      average: averageOf(opinionsOn(stock, months)),
    })),
    peers: [stock, ...stocks.filter((one) => one !== stock && one.market === stock.market && isFollowed(one))]
      .slice(0, 5)
      .map((peer) => ({
        name: peer.name,
        now: new Big(changeOf(peer)),
        onew: growthOf(peer, 7),
        onem: growthOf(peer, 30),
        threem: growthOf(peer, 91),
        sixm: growthOf(peer, 182),
      })),
  };
}

/** How a company's price stands to what it earns and pays, and what all of it costs. */
export function figuresOf(stock: Stock) {
  if (!isFollowed(stock)) return {};
  const seed = seedOf(stock);
  return {
    priceEarningsRatio: new Big(seed % 170).div(10).plus(8).toFixed(1),
    dividendYield: new Big(seed % 45).div(10).toFixed(1),
    marketCapitalisation: `${new Big(seed).div(30).toFixed(1)}B`,
  };
}
