import { HashLocationStrategy } from '@angular/common';
import { inject, Injectable, Injector } from '@angular/core';
import { Router } from '@angular/router';
import { legacyRecord } from '#base/legacy-record';

/** The router follows an address that the legacy pages have written: theirs have no slash behind the "#". */
export function followsLegacyAddress(router: Router): boolean {
  const followsAddress = !router.navigated || router.currentNavigation()?.trigger !== 'imperative';
  return followsAddress && legacyRecord() !== undefined && /^#[^/]/.test(location.hash);
}

/**
 * The container and the legacy pages route on the same address hash. The router writes "#accsummary" as
 * "#/accsummary", and does so even if they have written another by then: what is theirs stays as they wrote it.
 */
@Injectable()
export class SharedHash extends HashLocationStrategy {
  // The router itself stands on this class.
  private readonly injector = inject(Injector);

  override replaceState(state: unknown, title: string, url: string, query: string): void {
    if (!followsLegacyAddress(this.injector.get(Router))) super.replaceState(state, title, url, query);
  }
}
