/** What customers have looked for on pages, as pages keep it. */
interface Sought {
  readonly stockCode: string;
  readonly stockMarket?: string;
}

interface RecentSearch<Stock extends Sought> {
  readonly payload: Stock;
  /** Whose it is, where it could outlast him. */
  readonly customer?: string;
}

/** How many are kept. */
const most = 10;

export const searchesIn = <Stock extends Sought>(kept: unknown): readonly RecentSearch<Stock>[] =>
  Array.isArray(kept) ? (kept as readonly RecentSearch<Stock>[]) : [];

/** The latest first, and no share twice. */
export function withLatest<Stock extends Sought>(
  latest: RecentSearch<Stock>,
  before: readonly RecentSearch<Stock>[],
): readonly RecentSearch<Stock>[] {
  const { stockCode, stockMarket } = latest.payload;
  const others = before.filter(
    ({ payload }) => payload.stockCode !== stockCode || payload.stockMarket !== stockMarket,
  );
  return [latest, ...others].slice(0, most);
}
