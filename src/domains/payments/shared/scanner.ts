import { inject, Injectable } from '@angular/core';
import { type Observable, switchMap, take } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppStore } from '#core/stores/app-store';
import { loadTexts } from './texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** People can be paid by their codes, too. */
    allowPromptPayQR?: boolean;
  }
}

/** The phone's scanner for QR codes. */
@Injectable({ providedIn: 'root' })
export class Scanner {
  private readonly phone = inject(BridgeService);
  private readonly features = inject(AppStore).getGlobalConfig().functionsEligible;
  private readonly texts$ = loadTexts('Scanner');

  /** What stands in the code; empty when the customer has closed the scanner. */
  showScannerNative(): Observable<string> {
    return this.texts$.pipe(
      take(1),
      switchMap((texts) =>
        this.phone.r47scanUsingZXing({
          ...texts,
          mode: 'QR',
          // Seconds: the scanner lies over the page, and warns of the session's end by itself.
          sessionTime: 720,
          sessionHold: 60,
          isPreLogin: 'false',
          allowPushPaymentQR: true,
          allowPromptPayQR: this.features.allowPromptPayQR === true,
          fromR47: true,
        }),
      ),
    );
  }
}
