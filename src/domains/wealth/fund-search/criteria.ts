import { inject } from '@angular/core';
import { type Observable, of, tap } from 'rxjs';
import type { FundCriteria } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { searchHere } from './road';

/** What funds can be narrowed down by. The bank tells it once in a search. */
export function searchCriteria(): () => Observable<FundCriteria> {
  const { search } = searchHere();
  const api = inject(FundsApi);
  return () =>
    search.criteria
      ? of(search.criteria)
      : api.getFundSearchCriteriaList().pipe(tap((criteria) => (search.criteria = criteria)));
}
