/** What a share costs, and how its price has come about. It is the same all day. */
import Big, { type RoundingMode } from 'big.js';
import { addDays, type Day, saturday, sunday, today, weekdayOf } from '#base/days';
import { largest, smallest } from './amounts';
import { bidAndAsk, changeOf, stepOf, type Stock } from './stocks';

/** Decimals of its price. */
export const decimalsOf = ({ price }: Stock): number => (new Big(price).lt(1) ? 3 : 2);

const priced = (stock: Stock, price: Big, way: RoundingMode = Big.roundHalfUp) =>
  price.round(decimalsOf(stock), way);

export function quoteOf(stock: Stock) {
  const price = new Big(stock.price);
  const charted = chartOf(stock, 'ONE_DAY', 'MINUTE_5').map((one) => one.price);
  const before = priced(stock, price.div(new Big(changeOf(stock)).div(100).plus(1)));
  return {
    price,
    ...bidAndAsk(stock),
    before,
    change: price.minus(before),
    open: charted[0] ?? price,
    ...extremesOf([price, ...charted]),
  };
}

const extremesOf = (prices: readonly Big[]) => ({
  high: largest(...prices),
  low: smallest(...prices),
});

/** Between which prices it was traded, if a chart shows only some of these. */
export function rangeOf(stock: Stock, charted: readonly Big[]): { readonly high: Big; readonly low: Big } {
  const { high, low } = extremesOf(charted);
  return {
    high: priced(stock, high.times('1.02'), Big.roundUp),
    low: priced(stock, low.times('0.98'), Big.roundDown),
  };
}

/** Between which prices it was traded in the last year. */
export function yearRangeOf(stock: Stock) {
  const weekly = Array.from({ length: 53 }, (_, week) => priceAgo(stock, 7 * week));
  return rangeOf(stock, weekly);
}

/** A number of its own, by which it differs from others. */
export const seedOf = ({ code }: Stock): number =>
  [...code].reduce((sum, letter, place) => sum + letter.charCodeAt(0) * (place + 3), 0);

/** Shares that have been traded today. */
export const volumeOf = (stock: Stock): number => seedOf(stock) * 7100;

/** How many want to buy, and to sell, at which prices: the best one first. Only Hong Kong tells. */
export function depthOf(stock: Stock, direction: 1 | -1) {
  const step = stepOf(stock);
  const places = stock.market === 'HK' ? [1, 2, 3] : [];
  return places.map((place) => ({
    price: new Big(stock.price).plus(step.times(place * direction)),
    quantity: (stock.lot ?? 100) * (7 - place),
    parties: 5 - place,
  }));
}

/** What it cost so many days ago. */
export function priceAgo(stock: Stock, days: number): Big {
  const seed = seedOf(stock);
  const wave = (length: number, height: number) => height * (Math.sin(days / length + seed) - Math.sin(seed));
  const sinceThen = Number(changeOf(stock)) * Math.min(days, 1) + days / 50;
  const percent = wave(0.05, 0.15) + wave(9, 2) + wave(70, 5) - sinceThen;
  return priced(stock, new Big(stock.price).times(new Big(percent).div(100).plus(1)));
}

/** The last ones, each so many days after the one before. */
export const pastPrices = (
  stock: Stock,
  days: number,
): readonly { readonly day: Day; readonly price: Big }[] =>
  Array.from({ length: 8 }, (_, place) => days * (7 - place)).map((ago) => ({
    day: addDays(today(), -ago),
    price: priceAgo(stock, ago),
  }));

/** In days. */
const spans = { ONE_DAY: 1, ONE_MONTH: 31, ONE_YEAR: 365, FIVE_YEARS: 1826 } as const;
type ChartSpan = keyof typeof spans;

/** Minutes for which the exchange is open, from half past nine. */
const session = 390;

interface Step {
  readonly days?: number;
  readonly minutes?: number;
}

/** So many days, or so many minutes of each day. */
const steps = {
  MINUTE_5: { minutes: 5 },
  MINUTE_15: { minutes: 15 },
  MINUTE_60: { minutes: 60 },
  DAY_1: { days: 1 },
  WEEK_1: { days: 7 },
  MONTH_1: { days: 28 },
} as const satisfies Readonly<Record<string, Step>>;
type ChartInterval = keyof typeof steps;

/** Exchanges rest on weekends, and as a year begins. */
const isTradingDay = (day: Day): boolean =>
  ![saturday, sunday].includes(weekdayOf(day)) && !day.endsWith('-01-01');

/** From today on, for as long as an order can wait. */
export const tradingDays = (): readonly Day[] =>
  Array.from({ length: 45 }, (_, ahead) => addDays(today(), ahead)).filter(isTradingDay);

const clock = (minute: number): string =>
  [9.5 * 60 + minute]
    .flatMap((all) => [Math.floor(all / 60), all % 60])
    .map((part) => String(part).padStart(2, '0'))
    .join(':');

/** Its prices up to the end of the last day on which there was trade. */
export function chartOf(
  stock: Stock,
  span: ChartSpan,
  interval: ChartInterval,
): readonly { readonly time: string; readonly price: Big }[] {
  const { days = 1, minutes = session }: Step = steps[interval];
  const last = [1, 2, 3].map((ago) => addDays(today(), -ago)).find(isTradingDay) ?? today();
  const times = Array.from(
    { length: Math.floor(session / minutes) },
    (_, place) => session - place * minutes,
  );
  return Array.from({ length: Math.ceil(spans[span] / days) }, (_, place) => place * days)
    .filter((ago) => isTradingDay(addDays(last, -ago)))
    .flatMap((ago) =>
      times.map((minute) => ({
        time: `${addDays(last, -ago)}T${clock(minute)}`,
        price: priceAgo(stock, ago + (1 - minute / session) / 2),
      })),
    )
    .reverse();
}
