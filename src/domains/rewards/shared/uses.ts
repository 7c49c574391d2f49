/** Ways to spend what a card has earned. Each is offered from the day on which a feature brings its link. */
import { lookUp } from '#base/words';
import type { FeatureLinks } from '#business/feature-links';
import { earnedKind } from './currencies';
import type { RewardCard } from './reward-cards';

export const uses = [
  { code: 'CD_REDEMPTION_CATALOGUE', link: 'LUMORA_REDEMPTIONCATALOGUE', icon: 'c-voucher' },
  { code: 'CD_PAY_WITH_POINTS', link: 'PAYWITHPOINT', icon: 'c-shopping' },
  { code: 'CD_CONVERT_TO_CASH', link: 'CONVERTTOCASH', icon: 'c-cash' },
  { code: 'CD_POINT_TRANSFER', link: 'POINTSTRANSFER', icon: 'c-transfer' },
  { code: 'CD_TRAVEL_WITH_POINTS', link: 'TRAVELWITHPOINT', icon: 'c-travel' },
] as const;

/** For pages that don't have the switch itself. */
export const alwaysPay = {
  code: 'CD_ALWAYS_PAY_WITH_POINT',
  link: 'LUMORA_REWARDS_APWP',
  icon: 'c-refresh',
} as const;

type Code =
  (typeof uses)[number]['code'] | (typeof alwaysPay)['code'] | (typeof ofMiles)[keyof typeof ofMiles];

export interface Use {
  readonly code: Code;
  readonly link: ((typeof uses)[number] | typeof alwaysPay)['link'];
  readonly icon: string;
}

/** What they are called for a card that earns miles. */
const ofMiles = {
  CD_POINT_TRANSFER: 'CD_MILES_TRANSFER',
  CD_PAY_WITH_POINTS: 'CD_PAY_WITH_MILES',
} as const;

/** Elsewhere the customer would find himself at the points of another card. */
const canBeUsed = (link: string, card: RewardCard): boolean =>
  link === 'TRAVELWITHPOINT'
    ? card.paysForTravel
    : link !== 'PAYWITHPOINT' || card.payWithPointsEligibleFlag !== false;

/** As shortcuts, for what this card has earned. */
export async function offeredUses(
  features: FeatureLinks,
  text: Readonly<Record<Code, string>>,
  card: RewardCard,
  all: readonly Use[] = uses,
) {
  const earnsMiles = earnedKind(card.rewardCategoryCode) === 'MILES';
  const offered = await features.offered(all.map(({ link }) => link));
  return all
    .filter(({ link }) => offered.has(link) && canBeUsed(link, card))
    .map((use): Use => ({ ...use, code: earnsMiles ? lookUp(ofMiles, use.code, use.code) : use.code }))
    .map((use) => ({ label: text[use.code], iconName: use.icon, payload: use }));
}
