/** How much risk suits those who invest together, as the bank has it for all of a customer's relationships at once. */
import type { Reply } from '#bank/calls';
import { type Day, readDay, today } from '#base/days';
import { listed } from '#core/calls/reply';

export interface HeldProfile {
  /** From "1", the most careful, to "6". */
  readonly riskRating: string;
  readonly riskExpiryDate?: Day;
}

export interface ProfiledRelationship {
  readonly relationshipId: string;
  /** Missing where these people have never been asked. */
  readonly riskProfile?: HeldProfile;
}

/** An id that is a number here may be a text where the accounts are told. */
export const profiledIn = ({
  riskProfileList,
}: Reply<'wealthDashboard/investmentProfileSummaryForIRP'>): readonly ProfiledRelationship[] =>
  listed('relationshipId', riskProfileList).map(({ relationshipId, riskRating = '', riskExpiryDate }) => {
    const rating = String(riskRating).trim();
    return {
      relationshipId: String(relationshipId),
      ...(rating && { riskProfile: { riskRating: rating, riskExpiryDate: readDay(riskExpiryDate) } }),
    };
  });

/** It holds to the end of its last day. */
export const isExpired = ({ riskExpiryDate }: HeldProfile): boolean =>
  riskExpiryDate !== undefined && riskExpiryDate < today();
