import type { FeatureRules } from '#core/market/rule-service';
import type { Refinement } from './refine';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    eMF2FundFilterDollarOne: boolean;
    eMF2FundFilterESG: boolean;
    eMF2FundFilterFocusFund: boolean;
    /** Investors from across the border have rules of their own. */
    eMF2FundFilterDollarOneForGBA: boolean;
    eMF2FundFilterESGForGBA: boolean;
    eMF2FundFilterFocusFundForGBA: boolean;
  }
}

interface Choice {
  readonly icon: string;
  /** What the explorer narrows the list down by. */
  readonly choices: Partial<Refinement>;
  /** The market may not have it. */
  readonly rule?: 'eMF2FundFilterDollarOne' | 'eMF2FundFilterESG' | 'eMF2FundFilterFocusFund';
}

/** Funds that go together: groups that the bank has made, and themes. */
export const ideas = {
  ONE_DOLLAR: { icon: 'c-coins', choices: { tag: 'ONE_DOLLAR' }, rule: 'eMF2FundFilterDollarOne' },
  ESG: { icon: 'c-globe', choices: { tag: 'ESG' }, rule: 'eMF2FundFilterESG' },
  FOCUS: { icon: 'c-star', choices: { tag: 'FOCUS' }, rule: 'eMF2FundFilterFocusFund' },
  TECHNOLOGY: { icon: 'c-mobile', choices: { sectors: ['Technology'] } },
  HEALTH: { icon: 'c-health', choices: { sectors: ['Health'] } },
  ENERGY: { icon: 'c-idea', choices: { sectors: ['Energy'] } },
} as const satisfies Readonly<Record<string, Choice>>;

export type Idea = keyof typeof ideas;

/** By theme, the market's own codes for each of ours. Several stand between colons. */
export type ThemeCodes = Readonly<Record<string, Readonly<Record<string, string>> | undefined>>;

/** Each of them once. Where the market says nothing of a theme, ours hold. */
export function mappingThemesCodeByTag(
  themes: ThemeCodes,
  tag: Idea,
  codes: readonly string[],
): readonly string[] {
  const known = themes[tag];
  if (!known) return codes;
  return [...new Set(codes.flatMap((code) => known[code]?.split(':') ?? []))].toSorted();
}

const all: readonly (readonly [Idea, Choice])[] = Object.entries(ideas) as [Idea, Choice][];

export const ideasIn = (
  has: (rule: keyof FeatureRules) => unknown,
  isAcrossBorder: boolean,
): readonly Idea[] =>
  all.filter(([, { rule }]) => !rule || has(isAcrossBorder ? `${rule}ForGBA` : rule)).map(([idea]) => idea);

/** Groups are a filter of their own. */
export const isGroup = (idea: Idea): boolean => 'tag' in ideas[idea].choices;

export const ideaNamed = (name: unknown): Idea | undefined => all.find(([idea]) => idea === name)?.[0];
