/** What points are exchanged for: money, or the miles of an airline. */
import Big from 'big.js';

/** What it takes to get so much, by what one point brings. */
export const pointsFor = (amount: Big.BigSource, rate: string): number =>
  new Big(amount).div(rate).round(0, Big.roundHalfUp).toNumber();

/** What these points bring in the end: in place of a typed amount, since only whole points are given. */
export const broughtBy = (points: number, rate: string): number =>
  new Big(points).times(rate).round(0, Big.roundHalfUp).toNumber();

/** The most that so many points bring. Only whole ones are exchanged. */
export const mostFor = (points: number, rate: string, decimals = 0): number =>
  new Big(points).round(0, Big.roundDown).times(rate).round(decimals, Big.roundDown).toNumber();
