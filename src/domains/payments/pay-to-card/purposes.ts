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
const otherPurpose = '0010';

interface Chosen {
  readonly purpose: string;
  readonly subPurpose: string;
}

/** The more exact of the two, where the first leads to more. */
function lastChosen(purposes: readonly Purpose[], { purpose, subPurpose }: Chosen): Purpose | undefined {
  const main = purposes.find(({ value }) => value === purpose);
  return main?.POTListingSub ? main.POTListingSub.find(({ value }) => value === subPurpose) : main;
}

export const wantsComment = (purposes: readonly Purpose[], chosen: Chosen): boolean =>
  lastChosen(purposes, chosen)?.id === otherPurpose;

/** Everything that is asked for has been said. */
export function isSaid(
  purposes: readonly Purpose[],
  { comment, ...chosen }: Chosen & { readonly comment: string },
  leastComment: number,
): boolean {
  if (purposes.length === 0) return true;
  if (wantsComment(purposes, chosen)) return comment.trim().length >= leastComment;
  return lastChosen(purposes, chosen) !== undefined;
}
