/** What analysts say of a share, in the words of screens and pages. Nothing is left blank where nobody follows it. */
import Big from 'big.js';
import { showDay } from '#base/days';
import { type Decimal, showAmount, showPercent, withCurrency } from '#base/money';
import { fillIn } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';
import type { Course } from '#lumora/widgets/charts/perfm-graph/line-plan';
import { showReturn } from '../shared/percent';
import type { Fact } from '../shared/stock-facts';
import type { AnalystConsensus, StockQuote, StockRating } from '../shared/stock-records';
import type { Texts } from './texts';

type Words = Texts['AnalystConsensus'];

interface ConsensusView {
  /** What most of them would do. */
  readonly rating: string;
  readonly score: string;
  readonly analysts: string;
  /** For each rating how many have given it: now, and earlier. `share`: percent of all, for a bar. */
  readonly ratings: readonly {
    readonly name: string;
    readonly data: readonly string[];
    readonly share: number;
  }[];
  readonly target: readonly Fact[];
  /** Percent of the way from the lowest target to the highest at which the share stands. */
  readonly trianglePosition: number;
  readonly forecast: string;
  readonly peers: readonly { readonly name: string; readonly data: readonly string[] }[];
}

/** In the order of their scores. */
const ratings: readonly StockRating[] = ['BUY', 'OUTPERFORM', 'HOLD', 'UNDERPERFORM', 'SELL'];

function positionOf({ closingPrice, targetPrice }: AnalystConsensus): number | undefined {
  if (!closingPrice || !targetPrice) return undefined;
  const { low, high } = targetPrice;
  const whole = new Big(high).minus(low);
  if (whole.lte(0)) return undefined;
  const percent = new Big(closingPrice).minus(low).div(whole).times(100).round().toNumber();
  return Math.min(Math.max(percent, 0), 100);
}

function growthOf({ closingPrice, targetPrice }: AnalystConsensus): Decimal | undefined {
  if (!closingPrice || !targetPrice) return undefined;
  return new Big(targetPrice.mean).div(closingPrice).minus(1).times(100).toFixed(2) as Decimal;
}

/** In a narrow column. */
const showChange = (percent: Decimal | undefined, { format }: Pick<AppUtils, 'format'>): string =>
  `${Number(percent) > 0 ? '+' : ''}${showPercent(percent, format, 1)}`;

const columns = ['sixm', 'threem', 'onem', 'onew', 'now'] as const;

/** The average rating, month by month, between the worst and the best. */
export const courseOfRatings = ({ history }: AnalystConsensus): Course => ({
  labels: history.map(({ day }) => showDay(day, 'MMM')),
  lines: [{ values: history.map(({ averageRating }) => Number(averageRating)) }],
  scale: [1, 5],
});

/** What the ratings mean. */
export const explained = ({ popup }: Pick<Words, 'popup'>): readonly string[] => [
  popup.content,
  ...Object.values(popup.average_score.content),
];

export function consensusView(
  consensus: AnalystConsensus,
  stock: StockQuote,
  words: Words,
  utils: Pick<AppUtils, 'format'>,
): ConsensusView {
  const { noOfAnalysts, averageRating: average, targetPrice, closingPrice, peers } = consensus;
  const nearest = average && ratings[5 - Math.round(Number(average))];
  const growth = growthOf(consensus);
  const money = (amount: Decimal | undefined, otherwise = words.average_rating.emptyScore) =>
    amount
      ? withCurrency(stock.currencyCode, showAmount(amount, utils.format, stock.priceDecimals))
      : otherwise;
  return {
    rating: nearest ? words.Ratings[nearest] : words.nodata,
    score: average
      ? fillIn(words.Txt_Score, { score: showAmount(average, utils.format) })
      : words.emptyString,
    analysts: noOfAnalysts > 0 ? fillIn(words.Txt_Analysts, { count: noOfAnalysts }) : '',
    ratings: ratings.map((rating) => {
      const data = consensus.ratings.find(({ name }) => name === rating)?.data ?? [0, 0, 0];
      return {
        name: words.Ratings[rating],
        data: data.map(String),
        share: noOfAnalysts > 0 ? (data[0] / noOfAnalysts) * 100 : 0,
      };
    }),
    target: [
      { title: words.Lbl_Low, value: money(targetPrice?.low) },
      { title: words.Lbl_Mean, value: money(targetPrice?.mean) },
      { title: words.Lbl_High, value: money(targetPrice?.high) },
      { title: words.Lbl_Close, value: money(closingPrice, words.emptyData) },
    ],
    trianglePosition: positionOf(consensus) ?? Number(words.triangle_position),
    forecast: `${words.average_target_price.forecast_growth} ${growth ? showReturn(growth, utils.format) : words.emptyData}`,
    peers: peers.map((peer) => ({
      name: peer.peers,
      data: columns.map((column) => showChange(peer[column], utils)),
    })),
  };
}
