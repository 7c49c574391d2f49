import { inject } from '@angular/core';
import { map, type Observable, of, tap } from 'rxjs';
import { rsData } from '#core/calls/reply';
import type { FundCriteria } from '../shared/fund-records';
import { MutualFundApiService } from '../shared/mutual-fund-api';
import { searchHere } from './road';

/** What funds can be narrowed down by. The bank tells it once in a search. */
export function searchCriteria(): () => Observable<FundCriteria> {
  const { search } = searchHere();
  const api = inject(MutualFundApiService);
  return () =>
    search.criteria
      ? of(search.criteria)
      : api.getFundSearchCriteriaList().pipe(
          map(rsData),
          tap((criteria) => (search.criteria = criteria)),
        );
}
