import { perSession } from '#base/session';
import type { Tag } from './analytics-engine';

const declared = new Map<string, Tag>();
/** What a screen writes into a tag is the customer's. */
const filled = perSession((): Record<string, Tag> => ({}));

/** A name that no domain has set reads as an empty tag, which can be filled. */
const siteCatalyst = new Proxy<Record<string, Tag>>(
  {},
  {
    get: (_, name) => (typeof name === 'string' ? (filled()[name] ??= { ...declared.get(name) }) : undefined),
  },
);

export const appConstants = {
  /** Tags by screen or action, which screens may change before they send them. Domains add their own. */
  siteCatalyst,

  /** Values of `rewardCategoryCode`. */
  REWARDCURRENCY_POINTS: 'PTS',
  REWARDCURRENCY_POINTS_FULL: 'POINTS',
  REWARDCURRENCY_MILES: 'MLS',
  REWARDCURRENCY_MILES_FULL: 'MILES',
  REWARDCURRENCY_CASHBACK: 'CBK',
  REWARDCURRENCY_CASHBACK_FULL: 'CASHBACK',
  REWARDCURRENCY_SMRT: 'SMR',
  REWARDCURRENCY_SMRT_FULL: 'SMRT',
  REWARDCURRENCY_M1REBATE: 'M1R',
  REWARDCURRENCY_M1REBATE_FULL: 'M1REBATE',
} as const;

/** Adds a domain's tags and gives them back by name. Fails when another domain has one of the names already. */
export function addTags<const Name extends string>(tags: Readonly<Record<Name, Tag>>): Record<Name, Tag> {
  for (const [name, tag] of Object.entries<Tag>(tags)) {
    if (declared.has(name)) throw new Error(`Two domains have the tag "${name}"`);
    declared.set(name, tag);
    // Somebody may have read the name before, and hold the empty tag.
    Object.assign((filled()[name] ??= {}), tag);
  }
  return siteCatalyst;
}
