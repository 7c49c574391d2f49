import { inject } from '@angular/core';
import { tap } from 'rxjs';
import { type Loading, loadingByAddress } from '#core/controls/loading';
import type { FundRecord } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { fundTags } from './tags';

/** The fund that the address names, for a field of its screen. */
export function openedFund(): Loading<FundRecord> {
  const funds = inject(FundsApi);
  const tags = fundTags();
  return loadingByAddress((address) =>
    funds
      .getFundDetail(address.get('fundCode') ?? '', address.get('isinCode') ?? undefined)
      .pipe(tap(tags.open)),
  );
}
