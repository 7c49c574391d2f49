import { inject, Injectable } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import { PageRoad } from '#lumora/providers/page-road';
import type { FundInvestor } from '../shared/fund-records';
import type { Recommendation } from './mfp-api-service';
import { isSameMix } from './portfolio';
import type { ModelPortfolio, PortfolioFund } from './records';
import type { FundChange, HandedOver } from './road';

interface Road {
  readonly relationships?: readonly FundInvestor[];
  readonly relationship?: FundInvestor;
  readonly found?: Recommendation;
  readonly chosen?: ModelPortfolio;
  /** As the bank has put it together, where he has changed it on the screens. */
  readonly origin?: ModelPortfolio;
  /** Whoever has led him here knows that the bank wants to hear anew what he knows of investing. */
  readonly lacksAssessment?: boolean;
  /** Of the offer with which the phone has led him here. */
  readonly waveId?: string;
  /** What he has entered on the screens for it. */
  readonly order?: HandedOver['order'];
}

/** What the customer has made of a portfolio. Unchanged, it is the bank's. */
const madeOf = (chosen: ModelPortfolio, funds: readonly PortfolioFund[]): Pick<Road, 'chosen' | 'origin'> =>
  isSameMix(funds, chosen.productListing)
    ? { chosen, origin: undefined }
    : { chosen: { ...chosen, productListing: funds }, origin: chosen };

/** What the pages on portfolios share, and what goes to the screens and comes back from there. */
@Injectable({ providedIn: 'root' })
export class PortfolioPagesRoad extends PageRoad<Road> {
  private readonly appStore = inject(AppStore);

  constructor() {
    super(() => ({}));
  }

  /** What has become of his portfolio on the screens. */
  takeFromScreens(): { readonly made?: Partial<Road>; readonly isBought: boolean } {
    const isBought = this.appStore.getCustStore('hasBoughtPortfolio') === true;
    const known = this.appStore.getCustStore('portfolioMadeOnScreens');
    this.appStore.addCustStore('hasBoughtPortfolio');
    this.appStore.addCustStore('portfolioMadeOnScreens');
    if (!known) return { isBought };
    const { recommended, alternatives, chosen, funds, order } = known;
    // His order knows of the accounts that he has opened for it.
    const investor = order?.relationship;
    const isSame = investor?.relationshipId === known.relationship.relationshipId;
    return {
      isBought,
      made: {
        relationship: isSame ? investor : known.relationship,
        order,
        found: { recommended, alternatives },
        ...madeOf(chosen, funds),
      },
    };
  }

  handOver(step: HandedOver['step'], change?: FundChange): void {
    const { recommended, alternatives } = this.need('found');
    const chosen = this.need('chosen');
    this.keep();
    this.appStore.addCustStore('reccomendationValueMFP', {
      step,
      change,
      recommended,
      alternatives,
      waveId: this.state.waveId,
      order: this.state.order,
      relationship: this.need('relationship'),
      chosen: this.state.origin ?? chosen,
      funds: chosen.productListing,
    });
  }
}
