/** Makes the booster's records of what the bank tells. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { isSet, listedIfTold, numberIn } from '#base/told';
import { lookUp } from '#base/words';
import { needed } from '#core/calls/reply';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { Activity, BonusOffer, BoosterTracker, InterestHistory } from './records';

type GivenTracker = Reply<'hysa/tracker'>;
/**
 * Taken from next month's entry, though trackerIn passes the current month's through bonusIn too,
 * so the two shapes must stay compatible.
 */
type GivenBonus = NonNullable<GivenTracker['bonustInterestRateDetails']>['nextMonth'];

/**
 * A bonus counts only with a readable rate. Without one, the && hands back the falsy value itself,
 * and the home page leaves out the bonus card. A missing name doesn't drop the offer but becomes
 * an empty text.
 */
function bonusIn(bonus: GivenBonus): BonusOffer | undefined {
  const tacticalInterestRate = readDecimal(bonus?.tacticalInterestRate);
  return tacticalInterestRate && { tacticalOfferName: bonus?.tacticalOfferName ?? '', tacticalInterestRate };
}

const standings = { qualified: 'qualified', notQualified: 'notQualified', inactive: 'inactive' } as const;

/** One without a code is nothing that a customer could do. */
function activityIn(given: EntryOf<GivenTracker['activities']>): readonly Activity[] {
  const { criteriaCode, progressBar, progressDetails } = given;
  // The empty list vanishes in the flatMap of trackerIn, so no gap is left among the activities.
  if (!criteriaCode) return [];
  const [achieved, target] = [readDecimal(progressBar?.achieved), readDecimal(progressBar?.target)];
  const achievedAmount = readDecimal(progressDetails?.achievedAmount);
  const subCondition = given.subCondition ?? [];
  // Amounts are text, so they are compared as numbers: "900" of "1000" isn't full, though as text
  // it would come out greater. A target of 0 doesn't count as reached.
  const isFull = achieved && target && Number(target) > 0 && Number(achieved) >= Number(target);
  // Of the sub-conditions, just the first is looked at. The result merely picks the fallback that
  // lookUp gets, so a standing that the bank names and the table knows goes before it.
  const isMet = isFull || subCondition[0]?.outcome === 'UNLOCKED';
  return [
    {
      criteriaCode,
      labelId: given.labelId ?? '',
      interestRateLimit: readDecimal(given.interestRateLimit),
      standing: lookUp(standings, given.standing, isMet ? 'qualified' : 'notQualified'),
      progressBar: achieved && target ? { unit: progressBar?.unit ?? '', achieved, target } : undefined,
      authorizedAmount: readDecimal(given.authorizedAmount),
      progressDetails: achievedAmount && { unit: progressDetails?.unit ?? '', achievedAmount },
      subCondition: subCondition.map(({ outcome, applicableDate }) => ({
        outcome,
        applicableDate,
      })),
      completedItems: given.completedItems?.map(({ title = '', tag = '', desc = '' }) => ({
        title,
        tag,
        desc,
      })),
    },
  ];
}

export function trackerIn(given: GivenTracker, profile: CustomerProfile | undefined): BoosterTracker {
  const { accountName, accountNumber: displayAccountNumber } = knownBy(profile, given.accountId);
  // The record can't do without this rate, so it goes through needed, while the other rates may
  // stay undefined.
  const currentMonthInterestRate = needed(readDecimal(given.currentMonthInterestRate));
  return {
    accountName,
    displayAccountNumber,
    currentMonthInterestRate,
    targetInterestRate: readDecimal(given.targetInterestRate),
    bonustInterestRateDetails: {
      currentMonth: bonusIn(given.bonustInterestRateDetails?.currentMonth),
      nextMonth: bonusIn(given.bonustInterestRateDetails?.nextMonth),
    },
    welcomeBonusInterestRate: readDecimal(given.welcomeBonusInterestRate),
    daysLeft: numberIn(given.daysLeft),
    activities: (given.activities ?? []).flatMap(activityIn),
  };
}

/** "JAN 2026" as "Jan 2026". */
const titleCase = (text: string): string =>
  text.replace(/\S+/g, (one) => one.charAt(0).toUpperCase() + one.slice(1).toLowerCase());

/** That there are no months yet, the bank says by their number, too. */
export function historyIn({
  numberOfMonths: told,
  monthlyTracker,
}: Reply<'hysa/interestHistory'>): InterestHistory {
  const numberOfMonths = numberIn(told);
  // A missing list becomes an empty one only when the bank told 0 months. With a number such as 3,
  // or with none, undefined goes on to needed, so a reply that lacks its list isn't taken for an
  // empty history.
  const months = needed(listedIfTold('month', monthlyTracker) ?? (numberOfMonths === 0 ? [] : undefined));
  // The number that the bank told wins over the length of the list. A told 0 is kept, since ??
  // replaces just null and undefined.
  return {
    numberOfMonths: numberOfMonths ?? months.length,
    monthlyTracker: months.map(({ month, ...given }) => ({
      month: titleCase(month),
      historyFlag: isSet(given.historyFlag),
      currencyCode: given.currencyCode ?? '',
      boosterInterestAmount: readDecimal(given.boosterInterestAmount),
      boosterInterestRate: readDecimal(given.boosterInterestRate),
      save: {
        interestRate: readDecimal(given.save?.interestRate),
        qualifiedIndicator: isSet(given.save?.qualifiedIndicator),
      },
      criteria: (given.criteria ?? []).flatMap(({ criteriaCode, interestRateLimit, outcome }) =>
        criteriaCode ? [{ criteriaCode, outcome, interestRateLimit: readDecimal(interestRateLimit) }] : [],
      ),
    })),
  };
}
