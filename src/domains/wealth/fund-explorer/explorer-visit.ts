import { Injectable } from '@angular/core';
import { PageRoad } from '#lumora/providers/page-road';
import type { SortOrder } from '../fund-search/public';
import type { FundCriteria, FundList, FundRecord, FundWish, ListedFund } from '../shared/fund-records';
import { type Dimension, everything, type Refinement } from './refine';

/** What one is made up of is empty where the bank doesn't tell it. */
type ComparedFund = ListedFund & Pick<FundRecord, 'assetAllocation' | 'regionalExposure' | 'sectorList'>;

interface Search {
  readonly keyword: string;
  readonly sortBy: SortOrder;
  /** What the list is narrowed down by, and what the customer is about to make of it. */
  readonly applied: Refinement;
  readonly draft: Refinement;
  /** The criterion that shows on its sheet. */
  readonly dimension?: Dimension;
  /** It is to open by itself, as he has chosen something there before. */
  readonly opensDimension?: boolean;
  readonly criteria?: FundCriteria;
  /** What the bank was asked last. */
  readonly wish?: FundWish;
  readonly list?: FundList;
  /** For what the list is the answer. */
  readonly listed?: FundWish;
  readonly hasFailed: boolean;
  /** Those that he wants to compare, as they show on the sheet, and those of them that are ticked. */
  readonly candidates: readonly ListedFund[];
  readonly picks: readonly ListedFund[];
  /** He looks for a fund to take the place of one that he holds. */
  readonly isForSwitch?: boolean;
  readonly compared?: readonly ComparedFund[];
}

/** What the customer looks for in the explorer, and which of the funds he compares. */
@Injectable({ providedIn: 'root' })
export class ExplorerVisit extends PageRoad<Search> {
  constructor() {
    super(() => ({
      keyword: '',
      sortBy: 'ONEYEARRANGE',
      applied: everything,
      draft: everything,
      hasFailed: false,
      candidates: [],
      picks: [],
    }));
  }
}
