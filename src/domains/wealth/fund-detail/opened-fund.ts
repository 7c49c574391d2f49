import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { map, tap } from 'rxjs';
import { rsData } from '#core/calls/reply';
import { Loading } from '#core/controls/loading';
import type { FundRecord } from '../shared/fund-records';
import { MutualFundApiService } from '../shared/mutual-fund-api';
import { fundTags } from './tags';

/** The fund that the address names, for a field of its screen. */
export function openedFund(): Loading<FundRecord> {
  const funds = inject(MutualFundApiService);
  const tags = fundTags();
  const { queryParamMap } = inject(ActivatedRoute).snapshot;
  const isinCode = queryParamMap.get('isinCode') ?? undefined;
  return new Loading(() =>
    funds.getFundDetail(queryParamMap.get('fundCode') ?? '', isinCode).pipe(map(rsData), tap(tags.open)),
  );
}
