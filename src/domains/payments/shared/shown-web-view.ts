import { inject } from '@angular/core';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppStore } from '#core/stores/app-store';
import type { CustomerValues } from '#core/stores/values';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The phone has opened these pages behind a picture of its own, and waits to be told that they are there. */
    manageProxyShowwebviewNeeded: boolean;
    manageNPSSShowwebviewNeeded: boolean;
  }
}

type Flag = keyof Pick<CustomerValues, 'manageProxyShowwebviewNeeded' | 'manageNPSSShowwebviewNeeded'>;

/** For a field of a provider: once its first page is there, the phone shows it in place of its loader and its picture. */
export function webViewShower(flag: Flag): () => Observable<'success'> {
  const [phone, store] = [inject(BridgeService), inject(AppStore)];
  const success = () => 'success' as const;
  return () => {
    phone.showTransparentLoader(false);
    if (!store.getCustStore(flag)) return of(success());
    store.addCustStore(flag, false);
    return phone.showScreenshotWithLoader(false).pipe(
      switchMap(() => phone.showWebView()),
      map(success),
      // The page is there all the same.
      catchError(() => of(success())),
    );
  };
}
