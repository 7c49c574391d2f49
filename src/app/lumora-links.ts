import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { onPageEvent } from '#base/page-events';
import { AppService } from '#core/app/app-service';
import { CommonService } from '#core/platform/common-service';

declare module '#base/page-events' {
  interface PageEvents {
    /** A link of the bank's messaging service, to join it or to leave it. */
    'r47:lumoraWhatsapp': { readonly extra?: { readonly isOptout?: boolean } } | null;
    /** A link to the offers that the customer has saved. */
    'r47:lumoraMyPocket': undefined;
  }
}

/** Opens design-system pages over the container for links that reach the app from outside. */
@Injectable({ providedIn: 'root' })
export class LumoraLinks {
  private readonly app = inject(AppService);
  private readonly common = inject(CommonService);
  private readonly router = inject(Router);

  listen(): void {
    onPageEvent(document, 'r47:lumoraWhatsapp', (link) =>
      this.open(link?.extra?.isOptout ? 'lvq-pg-wa-optout-100' : 'lvq-pg-wa-optin-100'),
    );
    onPageEvent(document, 'r47:lumoraMyPocket', () => this.open('lvq-pg-savedoffers-000'));
  }

  private open(layoutId: string): void {
    this.common.keyboardAction(false);
    this.common.isCoreDashboardFlow = true;
    this.common.currentScreenType = 'LUMORA';
    this.app.coreWebviewVisible = false;
    this.app.bsZIndex.next(3000);
    this.app.showWebView().subscribe();
    void this.router.navigate(['/lumora'], { queryParams: { layoutId, dynamicLayout: 'all' } });
  }
}
