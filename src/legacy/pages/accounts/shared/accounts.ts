import { KT } from '#legacy/record/record';
import type { Account } from '#legacy/runtime/profile/profile';

/** Holds the market's own money, which can be paid into it and out of it at any time. */
export const isCashAccount = ({ productType = '', balInfo = [] }: Account): boolean =>
  ['CHECKING', 'SAVINGS'].includes(productType) &&
  balInfo[0]?.balanceCurrency === KT.getMoneyFormat().currency;
