import { inject } from '@angular/core';
import { switchMap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppStore } from '#core/stores/app-store';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The phone has opened these pages behind a picture of its own, and waits to be told that they are there. */
    manageProxyShowwebviewNeeded: boolean;
    manageNPSSShowwebviewNeeded: boolean;
  }
}

/** For a field of a provider: once its first page is there, the phone shows it in place of its loader and its picture. */
export function webViewShower(
  flag: 'manageProxyShowwebviewNeeded' | 'manageNPSSShowwebviewNeeded',
): () => void {
  const [phone, store] = [inject(BridgeService), inject(AppStore)];
  return () => {
    phone.showTransparentLoader(false);
    if (!store.getCustStore(flag)) return;
    store.addCustStore(flag, false);
    phone
      .showScreenshotWithLoader(false)
      .pipe(switchMap(() => phone.showWebView()))
      // The page is there all the same.
      .subscribe({ error: () => undefined });
  };
}
