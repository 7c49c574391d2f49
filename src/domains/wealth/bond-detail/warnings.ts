import { inject, Injectable } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import type { BondDocument, BondRecord } from '../shared/bond-records';
import { BondRules } from '../shared/bond-rules';

/** What is so special about a bond that its buyer has to accept it first. */
const warnings = {
  LONGTENOR: ({ longTenorFlag }: BondRecord) => longTenorFlag,
  PERPETUAL: ({ isPerpetual }: BondRecord) => isPerpetual,
  WITHCONTIGENT: ({ contingentOrLossAbsorptionFlag }: BondRecord) => contingentOrLossAbsorptionFlag,
  CLAIMELIMINATION: ({ productCategory }: BondRecord) => productCategory === 'CES',
} as const;
export type Warning = keyof typeof warnings;

export const warningsOf = (bond: BondRecord): readonly Warning[] =>
  (Object.keys(warnings) as Warning[]).filter((one) => warnings[one](bond));

interface Review {
  /** The warnings that he has accepted, and the documents that he has opened. */
  readonly viewed: readonly string[];
  /** How he knows bonds that can be written off. */
  readonly contingentIndicator?: string;
}

declare module '#core/stores/values' {
  interface CustomerValues {
    /** What the customer has read, by the code of the bond. */
    EBONDS_Products_status: Readonly<Record<string, Review>>;
    /** He knows of the watchlist. */
    'ebonds-save-tooltip': boolean;
  }
}

/** What the customer has read and accepted of each bond in this session. */
@Injectable({ providedIn: 'root' })
export class BondReviews {
  private readonly rules = inject(BondRules);
  private readonly store = inject(AppStore);

  of({ securityCode }: BondRecord): Review {
    return this.store.getCustStore('EBONDS_Products_status')?.[securityCode] ?? { viewed: [] };
  }

  hasViewed(bond: BondRecord, item: string): boolean {
    return this.of(bond).viewed.includes(item);
  }

  note(bond: BondRecord, item: string, more?: Pick<Review, 'contingentIndicator'>): void {
    const review = this.of(bond);
    const viewed = [...new Set([...review.viewed, item])];
    this.store.addCustStore('EBONDS_Products_status', {
      ...this.store.getCustStore('EBONDS_Products_status'),
      [bond.securityCode]: { ...review, ...more, viewed },
    });
  }

  /** The next warning that he has to accept before he buys. */
  nextWarning(bond: BondRecord): Warning | undefined {
    if (this.rules.all.ISDOCENABLE) return undefined;
    return warningsOf(bond).find((one) => !this.hasViewed(bond, one));
  }

  /** How many documents he has yet to open. */
  countUnread(bond: BondRecord, documents: readonly BondDocument[] = []): number {
    return documents.filter(({ item }) => !this.hasViewed(bond, item)).length;
  }

  /** All that there is to read and to accept before an order. */
  hasViewedAll(bond: BondRecord, documents: readonly BondDocument[]): boolean {
    return documents.length > 0 && this.countUnread(bond, documents) === 0 && !this.nextWarning(bond);
  }
}
