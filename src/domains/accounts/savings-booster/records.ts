import type { Heard } from '#base/words';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';

/** What a customer can do for a better rate. "BASEIN" stands for the interest that everybody gets. */
export type CriteriaCode = 'PAYROL' | 'CRDSPN' | 'AUMBAL' | 'FXINVT' | 'BASEIN' | 'INSURE' | 'MORTGE';

interface Criterion {
  readonly criteriaCode: Heard<CriteriaCode>;
  /** Percent a year that it brings. */
  readonly interestRateLimit?: Decimal;
}

export interface Activity extends Criterion {
  /** As the analytics call it. */
  readonly labelId: string;
  /** "inactive": this customer can't do it. */
  readonly standing: 'qualified' | 'notQualified' | 'inactive';
  readonly progressBar?: {
    /** The currency. */
    readonly unit: string;
    readonly achieved: Decimal;
    readonly target: Decimal;
  };
  /** Card payments that are still on their way. They count once they are posted. */
  readonly authorizedAmount?: Decimal;
  /** What he has at the bank. */
  readonly progressDetails?: { readonly unit: string; readonly achievedAmount: Decimal };
  readonly subCondition: readonly {
    readonly outcome?: Heard<'UNLOCKED' | 'LOCKED'>;
    /** From which day on the better rate counts. */
    readonly applicableDate?: Day;
  }[];
  /** Insurance that he has. */
  readonly completedItems?: readonly {
    readonly title: string;
    readonly tag: string;
    readonly desc: string;
  }[];
}

/** A bonus for nothing but having the account. */
export interface BonusOffer {
  readonly tacticalOfferName: string;
  readonly tacticalInterestRate: string;
}

export interface BoosterTracker {
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  /** Percent a year, with all that is unlocked. */
  readonly currentMonthInterestRate: string;
  /** What the account can earn at most, where the bank says it. */
  readonly targetInterestRate?: string;
  readonly bonustInterestRateDetails: {
    readonly currentMonth?: BonusOffer;
    readonly nextMonth?: BonusOffer;
  };
  /** For those who are new to the account. */
  readonly welcomeBonusInterestRate?: string;
  /** Until the month ends. */
  readonly daysLeft?: number;
  readonly activities: readonly Activity[];
}

export interface MonthCriterion extends Criterion {
  readonly outcome?: Heard<'UNLOCKED' | 'LOCKED'>;
}

export interface BoosterMonth {
  /** As the bank calls it, such as "Jan 2026". */
  readonly month: string;
  /** False: its interest has not been paid yet. */
  readonly historyFlag?: boolean;
  readonly currencyCode: string;
  /** What the booster has paid. */
  readonly boosterInterestAmount?: Decimal;
  readonly boosterInterestRate?: Decimal;
  /** For whoever has put something aside. */
  readonly save: { readonly interestRate?: Decimal; readonly qualifiedIndicator: boolean | undefined };
  readonly criteria: readonly MonthCriterion[];
}

export interface InterestHistory {
  readonly numberOfMonths: number;
  /** The earliest first. */
  readonly monthlyTracker: readonly BoosterMonth[];
}
