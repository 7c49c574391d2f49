import { HashLocationStrategy } from '@angular/common';

/**
 * The container and the legacy pages route on the same address hash. The router writes "#accsummary" as
 * "#/accsummary", which the legacy pages would not recognise: what is theirs stays as they wrote it.
 */
export class SharedHash extends HashLocationStrategy {
  override replaceState(state: unknown, title: string, url: string, query: string): void {
    if (location.hash !== `#${url.slice(1)}`) super.replaceState(state, title, url, query);
  }
}
