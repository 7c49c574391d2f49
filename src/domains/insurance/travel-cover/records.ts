/** What the bank says of travel cover. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';

export type CoverType = 'Individual' | 'Family' | 'Group';

export interface Region {
  readonly id: string;
  readonly value: string;
}

/** How many there can be of each. The first is the usual one. */
interface Sizes {
  readonly adults: readonly number[];
  readonly children: readonly number[];
}

interface ResidentStatus {
  readonly id: string;
  readonly value: string;
}

export interface RelationshipType {
  readonly relationshipTypeId: number;
  readonly relationshipTypeName: string;
}

export type Gender = 'Male' | 'Female';

export interface Person {
  readonly firstName: string;
  readonly lastName: string;
  readonly residentStatus?: ResidentStatus;
  /** NRIC or FIN. */
  readonly idNumber: string;
  readonly dob: Day;
  readonly gender?: Gender;
}

/** What the customer can choose from. */
export interface Offer {
  readonly travel: { readonly region: readonly Region[] };
  readonly partySizes: Readonly<Record<CoverType, Sizes>>;
  /** A trip begins so many days from now at the latest. */
  readonly mostDaysAhead?: number;
  readonly mostDaysOfTrip?: number;
  /** His identity number is masked. */
  readonly policyHolder: Person;
  readonly residentStatuses: readonly ResidentStatus[];
  /** To the policy holder. Cover for which the bank tells none can't be chosen. */
  readonly relationshipTypes: Readonly<Partial<Record<CoverType, readonly RelationshipType[]>>>;
}

export type PlanId = 'classic' | 'deluxe' | 'platinum';

export interface Plan {
  readonly planId: PlanId;
  readonly planName: string;
  readonly premiumAmount: Decimal;
}

export interface PlansAndCover {
  readonly plans: readonly Plan[];
  /** What each plan pays at most. */
  readonly benefits: readonly (Readonly<Record<PlanId, Decimal | undefined>> & {
    readonly title: string;
  })[];
  readonly optionalCovers: readonly {
    readonly coverId: string;
    readonly title: string;
    readonly description?: string;
  }[];
  readonly promotionCodeList?: readonly { readonly promotionCode: string }[];
}

export interface Premium {
  readonly premiumAmount: Decimal;
  /** What the promotion code takes off, if it does. */
  readonly discountAmount?: Decimal;
}

/** A card or an account that can pay the premium. */
export interface SourceAccount {
  readonly sourceAccountId: string;
  readonly sourceAccountType: 'CARD' | 'ACCOUNT';
  readonly productName: string;
  /** Masked. */
  readonly displaySourceAccountNumber: string;
  readonly sourceAccountCurrencyCode?: string;
  /** Of a card: its credit. */
  readonly availableBalance?: Decimal;
  /** Of a card whose points are enough. */
  readonly pointInfo?: { readonly availablePointBalance?: number; readonly redeemPoint: number };
}

export interface IssuedPolicy {
  readonly policyNumber?: string;
}
