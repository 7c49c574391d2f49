/** Who travels: what is asked of each, and how many there have to be. */
import { addMonths, type Day, today } from '#base/days';
import type { CoverType, Offer, Person, RelationshipType } from './records';
import type { Trip } from './trip';

/** "Myself": of nobody but the policy holder. */
const ownRelationship = 2_000_000;

export type Age = 'adult' | 'child';

export interface Traveller extends Person {
  readonly relationship?: RelationshipType;
  readonly age: Age;
  /** For which he was entered: others ask for other relationships. */
  readonly coverType?: CoverType;
}

export const emptyTraveller = (age: Age, { coverType }: Trip): Traveller => ({
  firstName: '',
  lastName: '',
  idNumber: '',
  dob: '',
  age,
  coverType,
});

/** Nothing is left to fill in. What is there may still be wrong. */
export const isFilledIn = (one: Traveller): boolean =>
  [
    one.firstName.trim(),
    one.lastName.trim(),
    one.residentStatus,
    one.idNumber,
    one.dob,
    one.gender,
    one.relationship,
  ].every(Boolean);

const weights = [2, 7, 6, 5, 4, 3, 2];
const [ofResidents, ofForeigners] = ['JZIHGFEDCBA', 'XWUTRQPNMLK'];
const checkLetters: Readonly<Record<string, string>> = {
  S: ofResidents,
  T: ofResidents,
  F: ofForeigners,
  G: ofForeigners,
};

/** The last letter of an NRIC or FIN follows from what stands before it. */
export function isTravelNricValid(idNumber: string): boolean {
  const [, series = '', digits = '', last] = /^([STFG])(\d{7})([A-Z])$/.exec(idNumber.toUpperCase()) ?? [];
  const first = 'TG'.includes(series) ? 4 : 0;
  const sum = weights.reduce((all, weight, place) => all + weight * Number(digits[place]), first);
  return last !== undefined && checkLetters[series]?.[sum % 11] === last;
}

const isOfAge = (dob: Day): boolean => dob <= addMonths(today(), -12 * 18);

export const hasWrongAge = ({ dob, age }: Traveller): boolean =>
  dob !== '' && isOfAge(dob) !== (age === 'adult');

export const relationshipsOf = (types: readonly RelationshipType[]): readonly RelationshipType[] =>
  types.filter(({ relationshipTypeId }) => relationshipTypeId !== ownRelationship);

/** Whoever travels in the policy holder's place needs a relationship to him. */
export const canInsureOthers = ({ relationshipTypes }: Offer): boolean =>
  (['Individual', 'Family', 'Group'] as const).some(
    (type) => relationshipsOf(relationshipTypes[type] ?? []).length > 0,
  );

interface Party {
  readonly trip: Trip;
  /** The policy holder is one of those who travel. */
  readonly isTravelling: boolean;
  /** All that were entered: more than are needed, once the party has become smaller. */
  readonly others: readonly Traveller[];
}

/** How many of that age there have to be beside the policy holder. */
const expected = ({ trip, isTravelling }: Party, age: Age): number =>
  age === 'child' ? trip.children : trip.adults - Number(isTravelling);

/** Those beside the policy holder who are insured: adults first. */
export const othersIn = (party: Party, ages: readonly Age[] = ['adult', 'child']): readonly Traveller[] =>
  ages.flatMap((age) =>
    party.others
      .filter((one) => one.age === age && one.coverType === party.trip.coverType)
      .slice(0, expected(party, age)),
  );

/** Of which age somebody is still to be entered. */
export const missingIn = (party: Party): readonly Age[] =>
  (['adult', 'child'] as const).filter((age) => othersIn(party, [age]).length < expected(party, age));
