/** Why the customer pays, where his market wants to know. */

declare module '#core/market/rule-service' {
  interface FeatureRules {
    payToCardPurposes: readonly Purpose[];
  }
}

export interface Purpose {
  readonly id: string;
  readonly text: string;
  /** As the bank takes it. */
  readonly value: string;
  readonly POTListingSub?: readonly Omit<Purpose, 'POTListingSub'>[];
}

/** For whoever finds no other: he says it in his own words. */
export const otherPurpose = '0010';

interface Chosen {
  readonly purpose: string;
  readonly subPurpose: string;
  readonly comment: string;
}

/** Everything that is asked for has been said. */
export function isSaid(purposes: readonly Purpose[], chosen: Chosen, leastComment: number): boolean {
  if (purposes.length === 0) return true;
  const main = purposes.find(({ value }) => value === chosen.purpose);
  const sub = main?.POTListingSub?.find(({ value }) => value === chosen.subPurpose);
  if (!main || (main.POTListingSub && !sub)) return false;
  return (sub ?? main).id !== otherPurpose || chosen.comment.trim().length >= leastComment;
}
