import { computed, Injectable, signal } from '@angular/core';
import { session } from '#base/session';
import type { Splash } from '#core/domains/meta-event';
import { Lasts } from '#core/session/lasts';

/** What covers the pages while a provider works. */
@Injectable({ providedIn: 'root' })
export class Splashes {
  /** Each goes with its session at the latest. */
  @Lasts('page') private readonly wanted = signal<readonly Splash[]>([]);

  /** The one that was asked for last. */
  readonly current = computed(() => this.wanted().at(-1));

  /** Until the function that comes back is called. */
  show(splash: Splash): () => void {
    const [own, wait] = [{ ...splash }, session.scope.child()];
    this.wanted.update((all) => [...all, own]);
    wait.onEnd(() => this.wanted.update((all) => all.filter((other) => other !== own)));
    return () => wait.end();
  }
}
