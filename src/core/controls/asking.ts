import { afterNextRender, inject, Injectable, Injector } from '@angular/core';
import { Lasts } from '#core/session/lasts';

/** Whoever picks from a long list only fills a field. */
const asks = (event: Event): boolean =>
  event instanceof KeyboardEvent
    ? event.key === 'Enter'
    : event.type === 'click' &&
      event.target instanceof Element &&
      event.target.closest('button:not(zorv-listsearchselector *)') !== null;

/** Who asks for something and is refused for what stands in a field goes on in that field. */
@Injectable({ providedIn: 'root' })
export class Asking {
  private readonly injector = inject(Injector);
  /** The customer has pressed a button or Enter, and done nothing since. Of what he only types he is told in passing. */
  @Lasts('page') private isUnderWay = false;

  constructor() {
    for (const name of ['pointerdown', 'keydown', 'input', 'click'])
      addEventListener(name, (event) => (this.isUnderWay = asks(event)), { capture: true });
  }

  /** To be called by a field that has something against it from now on. Of several the first one counts. */
  refuse(): void {
    if (this.isUnderWay)
      afterNextRender(() => document.querySelector<HTMLElement>('[aria-invalid=true]')?.focus(), {
        injector: this.injector,
      });
  }
}
