/** The programmes that take points, and what the customer is to them. */
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';
import type { RewardCard } from '../shared/reward-cards';

export interface Partner {
  readonly affinityPartnerId: string;
  readonly category: Heard<'airline' | 'hotel'>;
  readonly partnerName: string;
  readonly programName: string;
  /** What it gives for one point of the card. */
  readonly programConversionRate: Decimal;
  readonly minimumPartnerPoints: number;
  /** Characters in its membership numbers. */
  readonly minLength_membership: number;
  readonly maxLength_membership: number;
  readonly image: { readonly imageUrl?: string };
  /** Of a favourite: the customer's number there. */
  readonly partnerCustomerId?: string;
}

/** Those that the customer has kept for this card bear his number. */
export const withNumbers = (
  partners: readonly Partner[],
  { partnerList = [] }: Pick<RewardCard, 'partnerList'>,
): readonly Partner[] =>
  partners.map((partner) => {
    const kept = partnerList.find(({ partnerCode }) => partnerCode === partner.affinityPartnerId);
    return kept ? { ...partner, partnerCustomerId: kept.partnerCustomerId } : partner;
  });

/** Those that he has kept, in his order. */
export const favouritesAmong = (
  partners: readonly Partner[],
  { partnerList = [] }: Pick<RewardCard, 'partnerList'>,
): readonly Partner[] =>
  [...new Set(partnerList.map(({ partnerCode }) => partnerCode))].flatMap((code) =>
    partners.filter(({ affinityPartnerId }) => affinityPartnerId === code),
  );

/** What is wrong with a membership number. Of one that is still too short, nothing is said. */
export function faultIn(
  number: string,
  { minLength_membership: least, maxLength_membership: most }: Partner,
): 'length' | 'characters' | undefined {
  if (number.length < least || number.length > most) return 'length';
  return /^[A-Za-z\d]+$/.test(number) ? undefined : 'characters';
}
