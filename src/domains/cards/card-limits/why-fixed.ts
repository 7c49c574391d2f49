import type { ManagedCard } from '#domains/cards/manage-cards/public';

interface Words {
  readonly Txt_ManageLimitsParentalControl: string;
  readonly Txt_ManageLimitsParentcontent: string;
}

/** What is said to somebody who can only look at the limits of a card. */
export const whyFixed = ({ settledBy }: ManagedCard, words: Words): string =>
  settledBy === 'parent' ? words.Txt_ManageLimitsParentalControl : words.Txt_ManageLimitsParentcontent;
