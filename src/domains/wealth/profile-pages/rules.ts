/** What follows from the profile that an investor has. */
import { addMonths, type Day, readDay, today } from '#base/days';
import { numberIn } from '#base/told';
import type { PickerOption } from '#lumora/providers/views';
import type { ExistingProfile, Inquiry, Rated } from './records';

/** By which markets differ. */
export interface IrpfnaRule {
  /** Customers can make their first profile in the app. */
  readonly isFirstIRPSupported?: boolean;
  /** Who holds investments with others isn't told what follows the profile. */
  readonly isSpecificHeaderSupported?: boolean;
  /** What he wants to protect is asked elsewhere. Else that goes with the profile of who holds his investments alone. */
  readonly enableSplitIRPeFNA?: boolean;
}

/** The bank tells both days of whoever has one. */
export const hasProfile = ({
  existingRiskProfileDetails: { profileDate, expiryDate },
}: Pick<Inquiry, 'existingRiskProfileDetails'>): boolean => !!profileDate && !!expiryDate;

export function pageAfter(
  inquiry: Pick<Inquiry, 'existingRiskProfileDetails'>,
  { isFirstIRPSupported }: IrpfnaRule,
) {
  if (hasProfile(inquiry)) return 'LUMORA_IRPFNA_INQUIRY';
  return isFirstIRPSupported ? 'LUMORA_IRPFNA_FIRSTIRP' : 'LUMORA_IRPFNA_NIL';
}

type Count = ExistingProfile['daySessionProfileCount'];

const isOver = (count: Count, limit: Count): boolean => {
  const [times, most] = [numberIn(count), numberIn(limit)];
  return times !== undefined && most !== undefined && times > most;
};

/** The text that says why he can't update it now. */
export function limitReached(profile: ExistingProfile) {
  if (isOver(profile.daySessionProfileCount, profile.daySessionProfileCountLimit))
    return 'Txt_DailyUpdateNotificationStatus';
  if (isOver(profile.daySessionProfileFrequency, profile.daySessionProfileFrequencyLimit))
    return 'Txt_MonthlyUpdateNotificationStatus';
  return undefined;
}

/** Whose profile is half a year old or younger is asked whether anything has changed. */
export function introductionTo({ profileDate = today() }: ExistingProfile, now: Day = today()) {
  const day = readDay(profileDate);
  return day && addMonths(day, 6) >= now ? 'BEFORE_YOU_PROCEED' : 'BEFORE_YOU_START';
}

/** Where the questions lead after the risk profile. Who holds his investments with others is asked no more. */
export function confirmToProceed(
  { fnaStatus }: Inquiry,
  isJoint: boolean,
  { enableSplitIRPeFNA }: IrpfnaRule,
) {
  if (isJoint || enableSplitIRPeFNA) return 'irpfnasum';
  return fnaStatus === 'N' ? 'fnaInquiry' : 'fnasum';
}

export const nameOf = (rating: string, description: string): string =>
  description ? `${rating} - ${description}` : rating;

/** He can be more careful than his answers say, and never bolder. */
export function mapLowerRatingPageObjFromApi(
  { profileMasterDetail, calculatedRiskScore }: Rated,
  chosen = calculatedRiskScore,
): (PickerOption & { readonly payload: string })[] {
  const highest = profileMasterDetail.findIndex(
    ({ investmentRiskRating }) => investmentRiskRating === calculatedRiskScore,
  );
  return profileMasterDetail.map(({ investmentRiskRating, investmentRiskDescription }, place) => ({
    title: nameOf(investmentRiskRating, investmentRiskDescription),
    isChosen: investmentRiskRating === chosen,
    isDisabled: place > highest,
    payload: investmentRiskRating,
  }));
}
