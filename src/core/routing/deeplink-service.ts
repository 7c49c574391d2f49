import { Injectable } from '@angular/core';
import { Lasts } from '#core/session/lasts';

/** Where a deep link leads, and with what. */
interface DeepLinkRule {
  /** Such as "WATCHLIST". */
  readonly key: string;
  readonly params?: { readonly params?: Readonly<Record<string, unknown>> };
}

/** The deep link that the app was opened with, until the screen it leads to has taken it up. */
@Injectable({ providedIn: 'root' })
export class DeeplinkService {
  @Lasts('session') private rule?: DeepLinkRule = undefined;

  select(rule: DeepLinkRule): void {
    this.rule = rule;
  }

  isRequestedDeeplink(key: string): boolean {
    return this.rule?.key === key;
  }

  getSelectedRule(): DeepLinkRule | undefined {
    return this.rule;
  }

  clearSelection(): void {
    this.rule = undefined;
  }
}
