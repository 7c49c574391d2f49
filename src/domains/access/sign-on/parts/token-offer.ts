import { inject, type Type } from '@angular/core';
import { catchError, EMPTY, filter, type Observable, switchMap } from 'rxjs';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { holders, PhoneToken } from '#core/soft-token/phone-token';
import type { TokenSheet } from './token-sheet';

/** The sheet for the soft token's codes, with its key pad: only a phone that holds a token loads and offers it. */
export function offerToken(): Observable<Type<TokenSheet>> {
  if (!inject(CommonService).isDigipassEnable) return EMPTY;
  const utils = inject(AppUtils);
  return inject(PhoneToken)
    .findHolder()
    .pipe(
      filter((holder) => holder !== holders.nobody),
      switchMap(async () => (await import('./token-sheet')).TokenSheet),
      catchError((error: object) => {
        utils.notifyError(error);
        return EMPTY;
      }),
    );
}
