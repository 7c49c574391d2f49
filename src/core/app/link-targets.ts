import { inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { filter } from 'rxjs';
import type { Scope } from '#base/scope';
import { session } from '#base/session';
import { DomainRegistry, type LinkTarget } from '#core/domains/registry';
import { Lasts } from '#core/session/lasts';

/** Finds where the links lead that customers tap. On a slow line that takes a while, and they may go on meanwhile. */
@Injectable({ providedIn: 'root' })
export class LinkTargets {
  private readonly registry = inject(DomainRegistry);
  @Lasts('session') private wait?: Scope = undefined;

  constructor() {
    inject(Router)
      .events.pipe(filter((event) => event instanceof NavigationStart))
      .subscribe(() => this.drop());
  }

  /**
   * Of several taps the last one counts. No answer comes for who has gone elsewhere by then, or signed off: `dropped`
   * runs instead.
   */
  find(key: string, dropped = () => {}): Promise<LinkTarget | undefined> {
    this.drop();
    const wait = (this.wait = session.scope.child());
    const isThere = wait.onEnd(dropped);
    return wait.during(this.registry.link(key)).finally(isThere);
  }

  /** For who goes on without the router, from one design-system page to another. */
  drop(): void {
    this.wait?.end();
  }
}
