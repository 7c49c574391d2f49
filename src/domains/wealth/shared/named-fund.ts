import type { LinkParameters } from '#core/app/lumora-pages';
import type { FundRow } from './fund-records';

export type NamedFund = Pick<FundRow, 'fundCode'> & Partial<Pick<FundRow, 'isinCode'>>;

/** The fund of which a link speaks. */
export function fundIn({ fundCode, isinCode }: LinkParameters): NamedFund | undefined {
  if (typeof fundCode !== 'string') return undefined;
  return { fundCode, ...(typeof isinCode === 'string' && { isinCode }) };
}
