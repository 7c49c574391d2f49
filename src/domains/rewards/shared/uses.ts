/** Ways to spend what a card has earned. Each is offered from the day on which a feature brings its link. */
import type { FeatureLinks } from '#business/feature-links';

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

export type Use = (typeof uses)[number] | typeof alwaysPay;

/** As shortcuts. */
export async function offeredUses(
  features: FeatureLinks,
  text: Readonly<Record<Use['code'], string>>,
  all: readonly Use[] = uses,
) {
  const offered = await features.offered(all.map(({ link }) => link));
  return all
    .filter(({ link }) => offered.has(link))
    .map((use) => ({ label: text[use.code], iconName: use.icon, payload: use }));
}
