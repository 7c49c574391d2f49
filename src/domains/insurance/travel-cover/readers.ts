/** What the bank says of travel cover, as the screens want it. */
import { type Having, type List, numberIn } from '#base/told';
import type { EntryOf, Reply } from '#bank/calls';
import { readDay } from '#base/days';
import { readDecimal, readPositive } from '#base/money';
import { onlyOne, listedOrNone, listedIfTold } from '#base/told';
import { listed, needed } from '#core/calls/reply';
import { accountsIn, categories, type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type {
  CoverType,
  Offer,
  PlanId,
  PlansAndCover,
  Premium,
  Region,
  RelationshipType,
  SourceAccount,
} from './records';

type Told = Reply<'travelCover/offer'>;

/**
 * Both ends are included: counts(2, 10) has a length of 10 - 2 + 1 = 9 and holds 2 up to 10.
 */
const counts = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index);

/** Where the bank sets no others. */
const usualSizes: Offer['partySizes'] = {
  Individual: { adults: [1], children: [0] },
  Family: { adults: counts(1, 2), children: counts(1, 4) },
  Group: { adults: counts(2, 10), children: [0] },
};

/** Nobody but the policy holder himself can be insured where the bank doesn't say what there is to choose for others. */
export function offerIn(told: Told, profile?: CustomerProfile): Offer {
  // Without a policy holder in the reply an empty object stands in, so that each of his fields
  // falls back to its own default further down.
  const { policyHolder: holder = {}, partySizes } = told;
  const residentStatuses = statusesIn(told.residentStatuses ?? []);
  // Where there is no resident status to choose, the relationships are dropped as well, whatever
  // the reply says of them. Family and Group then become undefined, which takes them off the list
  // of cover types, while Individual gets an empty list and stays on it.
  const relationshipTypes = residentStatuses.length > 0 ? told.relationshipTypes : undefined;
  // Adults and children fall back separately. If the reply tells adults 1 and 2 for Family but no
  // children, the result is adults [1, 2] with the usual children [1, 2, 3, 4]. Counts that can't
  // be read as a number are left out.
  const sizesOf = (type: CoverType) => {
    const { adults, children } = partySizes?.[type] ?? {};
    return {
      adults: adults?.flatMap((count) => numberIn(count) ?? []) ?? usualSizes[type].adults,
      children: children?.flatMap((count) => numberIn(count) ?? []) ?? usualSizes[type].children,
    };
  };
  // Gives undefined, not an empty list, for a cover type that the reply doesn't name. The trip
  // screen tells by this what can be chosen.
  const typesOf = (type: CoverType) =>
    relationshipTypes?.[type]?.flatMap((one): RelationshipType | readonly [] => {
      // A relationship without a readable id is left out, since the form finds the chosen one by
      // its id. A missing name merely leaves the label empty.
      const id = numberIn(one.relationshipTypeId);
      return id === undefined
        ? []
        : { relationshipTypeId: id, relationshipTypeName: one.relationshipTypeName ?? '' };
    });
  // The user name from the profile serves as first name only if the reply has neither a first nor
  // a last name. With a last name alone the first name stays empty, so that the two sources aren't
  // mixed in one name.
  return {
    travel: { region: listed('id', told.travel?.region).map(named) },
    partySizes: {
      Individual: sizesOf('Individual'),
      Family: sizesOf('Family'),
      Group: sizesOf('Group'),
    },
    mostDaysAhead: numberIn(told.mostDaysAhead),
    mostDaysOfTrip: numberIn(told.mostDaysOfTrip),
    policyHolder: {
      firstName: holder.firstName ?? (holder.lastName ? '' : (profile?.welcomeMessage?.userName ?? '')),
      lastName: holder.lastName ?? '',
      residentStatus: onlyOne(statusesIn(holder.residentStatus ? [holder.residentStatus] : [])),
      idNumber: holder.idNumber ?? '',
      dob: readDay(holder.dob) ?? '',
      gender: (['Male', 'Female'] as const).find((one) => one === holder.gender),
    },
    residentStatuses,
    relationshipTypes: {
      Individual: relationshipTypes ? typesOf('Individual') : [],
      Family: typesOf('Family'),
      Group: typesOf('Group'),
    },
  };
}

/** "-1" stands for none. */
const statusesIn = (told: List<Partial<Region>>) =>
  listedOrNone('id', told)
    .filter(({ id }) => id !== '-1')
    .map(named);

/**
 * Something without a value is shown by its id: { id: 'A' } becomes { id: 'A', value: 'A' }. Other
 * fields of the entry are not carried over.
 */
const named = ({ id, value = id }: { readonly id: string; readonly value?: string }) => ({ id, value });

const planIds: readonly PlanId[] = ['classic', 'deluxe', 'platinum'];

/**
 * A reply without benefits still gives a result, with an empty list. The list of promotion codes
 * can stay undefined, and the plan screen then lets a code through without checking it.
 */
export const plansIn = (told: Reply<'travelCover/plansAndCover'>): PlansAndCover => ({
  // One that the app doesn't know has no column in the table.
  plans: needed(told.plans).flatMap((plan) => {
    const planId = planIds.find((one) => one === plan.planId);
    const premiumAmount = readDecimal(plan.premiumAmount);
    // A plan needs a known id and a premium to be kept. Lacking either, it disappears from the
    // list without failing the others; lacking just a name, it is shown by its id.
    return planId && premiumAmount ? { planId, planName: plan.planName ?? planId, premiumAmount } : [];
  }),
  benefits: (told.benefits ?? []).map(({ title = '', ...most }) => ({
    title,
    classic: readDecimal(most.classic),
    deluxe: readDecimal(most.deluxe),
    platinum: readDecimal(most.platinum),
  })),
  optionalCovers: listedOrNone('coverId', told.optionalCovers).map(
    ({ coverId, title = coverId, description }) => ({
      coverId,
      title,
      description,
    }),
  ),
  promotionCodeList: listedIfTold('promotionCode', told.promotionCodeList),
});

/**
 * A price is required, a discount is not: the plan screen shows the line about the promotion code
 * only when there is a discount.
 */
export const premiumIn = (told: Reply<'travelCover/calculatePremium'>): Premium => ({
  premiumAmount: needed(readDecimal(told.premiumAmount)),
  discountAmount: readPositive(told.discountAmount),
});

type Source = Having<
  'sourceAccountId',
  EntryOf<Reply<'travelCover/sourceAccountEligibility'>['sourceAccounts']>
>;

/** What the reply leaves out of it, the profile knows. */
export function sourceIn(
  { sourceAccountId, pointInfo, ...told }: Source,
  profile: CustomerProfile | undefined,
): SourceAccount {
  // Whether this can be read decides if the source has pointInfo at all, and getPaymentOptions
  // offers points for just those sources that have it. A balance of points alone is therefore not
  // enough.
  const redeemPoint = numberIn(pointInfo?.redeemPoint);
  const known = knownBy(profile, sourceAccountId);
  // The profile can know a card in two ways: among its card accounts, by the account number of
  // what knownBy found, or among the active cards, by the source id itself.
  const isKnownAsCard =
    accountsIn(profile, categories.cards).some(({ cloakedAccountNo: id }) => id === known.cloakedAccountNo) ||
    profile?.activeZorvCardDetails?.some(({ cloakedZorvCardNo: id }) => id === sourceAccountId);
  // Only these two exact words count as told. With any other, or none, the profile decides, and
  // what it doesn't know as a card becomes an account. The type matters further on, as it sorts
  // the source under 'card' or 'account'.
  const type = (['CARD', 'ACCOUNT'] as const).find((one) => one === told.sourceAccountType);
  return {
    sourceAccountId,
    sourceAccountType: type ?? (isKnownAsCard ? 'CARD' : 'ACCOUNT'),
    productName: told.productName ?? known.accountName,
    displaySourceAccountNumber: told.displaySourceAccountNumber ?? known.accountNumber,
    sourceAccountCurrencyCode: told.sourceAccountCurrencyCode ?? (known.currency || undefined),
    availableBalance: readDecimal(told.availableBalance),
    pointInfo:
      redeemPoint === undefined
        ? undefined
        : { redeemPoint, availablePointBalance: numberIn(pointInfo?.availablePointBalance) },
  };
}
