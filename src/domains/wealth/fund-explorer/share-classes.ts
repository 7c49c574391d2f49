import type { ListedFund } from '../shared/fund-records';

/** Of the funds of a ranking, by the code of the fund to which they belong. Each is asked for when its fund opens. */
export type ShareClasses = Readonly<Record<string, readonly ListedFund[] | 'failed'>>;

/** A fund that opens, and shows its classes then. */
export function withClasses<Line>(
  fund: ListedFund,
  classes: ShareClasses,
  lineOf: (fund: ListedFund) => Line,
  words: { readonly Err_Classes: string; readonly Txt_Wait: string },
) {
  const found = classes[fund.fundCode];
  return {
    ...lineOf(fund),
    classes: typeof found === 'object' ? found.map(lineOf) : [],
    noClasses: found === 'failed' ? words.Err_Classes : words.Txt_Wait,
  };
}
