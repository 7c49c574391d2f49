import { inject, Injectable } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import { BondReviews, warningsOf } from '../bond-detail/public';
import type { BondDocument } from '../shared/bond-records';
import type { AdvisedOrder } from './records';

declare module '#core/stores/global-config' {
  interface EbondsRules {
    /** It is enough to have seen which special features a bond has: the adviser has explained them. */
    readonly isEbondsAdvisorySpecFeatureEnhancement?: boolean;
  }
}

/** In the order in which they stand. */
export const sections = ['overview', 'rating', 'specialfeature', 'documents'] as const;
export type Section = (typeof sections)[number];

/** What the customer has read of the bonds that his adviser has put together. */
@Injectable({ providedIn: 'root' })
export class ReadBonds {
  private readonly reviews = inject(BondReviews);
  private readonly store = inject(AppStore);

  noteSection({ bond }: AdvisedOrder, section: Section): void {
    this.reviews.note(bond, `section:${section}`);
  }

  /** The documents and the features by themselves, the rest by having been seen. */
  hasRead({ bond }: AdvisedOrder, section: Section, documents: readonly BondDocument[]): boolean {
    if (section === 'documents') return documents.every(({ item }) => this.reviews.hasViewed(bond, item));
    const isSeen = this.reviews.hasViewed(bond, `section:${section}`);
    const { ebonds } = this.store.getGlobalConfig().functionsEligible;
    return section === 'specialfeature' && !ebonds?.isEbondsAdvisorySpecFeatureEnhancement
      ? isSeen && warningsOf(bond).every((one) => this.reviews.hasViewed(bond, one))
      : isSeen;
  }

  /** Whoever sells a bond takes no new risk. */
  hasReadAll(order: AdvisedOrder, documents: readonly BondDocument[]): boolean {
    return (
      order.transactionType === 'SELL' || sections.every((section) => this.hasRead(order, section, documents))
    );
  }
}
