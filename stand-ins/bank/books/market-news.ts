/** What is told of the markets and of the companies whose shares are traded there. */
import { addDays, type Day, today } from '#base/days';
import { homeFirst, marketNames, stocks } from './stocks';

/**
 * Makes up news by putting the names of markets and shares into fixed lines. `stories` goes
 * through the markets, the home one first, and through the categories; `storiesOf` crosses each
 * line with its subjects, and the result is sorted by day and time. Nothing is kept between calls:
 * days are counted back from today, so the same story moves along with the calendar.
 */
export interface Story {
  readonly id: string;
  readonly market: string;
  readonly category: string;
  readonly headline: string;
  readonly text: readonly string[];
  readonly day: Day;
  /** Of the latest ones. */
  readonly time?: string;
  /** The company that it is about. */
  readonly stockCode?: string;
}

type Line = readonly [headline: string, text: string];

/**
 * The place of a line in its list is its age in weeks, so the first is the latest news and the
 * seventh is at least 42 days old. `{name}` is filled in once and in the headline alone; in the
 * text it would stay as it is.
 */
const ofCompanies: readonly Line[] = [
  [
    '{name} tells of a steady quarter',
    'Sales were a little above those of last year, and costs stayed as they were.',
  ],
  [
    '{name} names a new head of finance',
    'She has been with the company for eleven years and begins in the spring.',
  ],
  ['{name} buys back shares', 'Over the next months the company wants to take back up to two in a hundred.'],
  [
    '{name} expects more orders next year',
    'Its customers plan further ahead than they did, the company says.',
  ],
  [
    '{name} pays as much to its owners as last year',
    'The payment comes in two parts, the first one next month.',
  ],
  ['{name} opens a second site', 'It takes up work in the summer and is to employ four hundred people.'],
  ['{name} settles with its suppliers', 'Both sides have agreed on prices for the next three years.'],
];

const ofMarkets: readonly Line[] = [
  ['{name} closes a little higher', 'Most shares gained, though few were traded.'],
  [
    '{name} waits for the central bank',
    'Nobody expects another rate. What it says of next year counts for more.',
  ],
  ['Quiet trading before the holidays: {name}', 'Many investors have closed their books for the year.'],
  ['{name} gives back the gains of the morning', 'A weak start elsewhere has spread in the afternoon.'],
  ['Transport leads the way up: {name}', 'Fuel has become cheaper for the third week in a row.'],
  ['{name} little moved at noon', 'As many shares rose as fell.'],
];

const ofEconomy: readonly Line[] = [
  ['Prices rise more slowly: {name}', 'Food and energy cost hardly more than a year ago.'],
  ['More people at work: {name}', 'Hotels and restaurants have hired most.'],
  ['Homes cost what they did last year: {name}', 'Fewer were sold, and more are being built.'],
];

/**
 * The sort keeps the order of equals, so within a market this order decides between stories of the
 * same day and time.
 */
export const categories = ['Companies', 'Markets', 'Economy'] as const;

const lines = { Companies: ofCompanies, Markets: ofMarkets, Economy: ofEconomy };

const storiesOf = (market: string, category: (typeof categories)[number]): readonly Story[] =>
  lines[category].flatMap(([headline, text], week) => {
    // A market without ordinary shares has no company stories. The other categories have the
    // market itself as their one subject, so their stories carry no `stockCode`.
    const subjects =
      category === 'Companies'
        ? stocks.filter((stock) => stock.market === market && !stock.isDerivative && !stock.isEtf)
        : [{ name: marketNames[market] ?? market, code: undefined }];
    // The fourth subject of the third line has week 2 and place 3, and its story is 7 * 2 + 3 = 17
    // days old. In week 0 it would be 3 days old, told at 12:40. Hours run from 09 to 16 and then
    // start again. The id is made of these places, so reordering lines or stocks gives it to
    // another story.
    return subjects.map(({ name, code }, place) => ({
      id: [market, category, week, place].join('-'),
      market,
      category,
      headline: headline.replace('{name}', name),
      text: [text, 'Figures are preliminary and can still change.'],
      day: addDays(today(), -(7 * week + place)),
      time: week === 0 ? `${String(9 + (place % 8)).padStart(2, '0')}:40` : undefined,
      stockCode: code,
    }));
  });

/**
 * Compared as text, which is why hours are padded to two digits. A story without a time counts as
 * earlier than a timed one of the same day.
 */
const whenOf = ({ day, time = '' }: Story): string => day + time;

/** The latest first, and of those told at the same time what concerns the market at home. */
export const stories = (home = 'US'): readonly Story[] =>
  homeFirst(home, Object.keys(marketNames))
    .flatMap((market) => categories.flatMap((category) => storiesOf(market, category)))
    .toSorted((one, other) => whenOf(other).localeCompare(whenOf(one)));
