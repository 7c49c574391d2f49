/** Of a hundred. Providers write numbers as texts, too. */
export type Percent = number | string;

/** From 0 to 100. What is no number is 0. */
export const percentOf = (percent: Percent | undefined): number =>
  Math.min(Math.max(Number(percent) || 0, 0), 100);
