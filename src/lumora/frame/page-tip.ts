/*
 * Fetches the tip that a page's options name, holds it in a signal, and takes it away once one of
 * the tip's two events has run. The event carries the payload of the tip in view, which is why the
 * signal is emptied only after the run.
 */
import { inject, Injectable, signal } from '@angular/core';
import { defaultIfEmpty, take } from 'rxjs';
import { isPlainObject } from '#base/same';
import type { Scope } from '#base/scope';
import { during } from '#core/session/during';
import { EventRunner } from '../engine/event-runner';
import { Failures } from '../engine/failures';
import type { AppTipView } from '../engine/views';
import type { PreparedPage } from '../metadata/prepare';
import { FdmApiService } from '../providers/fdm-api-service';
import { pageEvent } from './frame';

/** The tip of one page. */
@Injectable()
export class PageTip {
  private readonly providers = inject(FdmApiService);
  private readonly runner = inject(EventRunner);
  private readonly failures = inject(Failures);

  readonly view = signal<AppTipView | undefined>(undefined);

  initAppTip({ pageOptions }: PreparedPage, scope: Scope): void {
    if (!pageOptions?.appTip) return;
    // Only the first answer counts, so a later one can't bring back a tip that has been closed.
    this.providers
      .getData(pageOptions.appTip.method)
      .pipe(take(1), during(scope))
      .subscribe({
        // Anything but a plain object, a string for instance, shows no tip.
        next: (tip) => this.view.set(isPlainObject(tip) ? tip : undefined),
        error: (error: unknown) => this.failures.log('initAppTip()', error),
      });
  }

  /** The tip goes, unless the page's event comes to rest in the outcome "keep". */
  appTipEventHandler(page: PreparedPage, key: 'appTipBtnHandler' | 'appTipCloseHandler'): void {
    // A page without this event gets `stay`, which still passes through the runner.
    const { sitecatalystOption, ...event } = pageEvent(page, key) ?? { type: 'stay' };
    // That of a sheet is not counted.
    const counted = page.viewmode === 'drawer' ? event : { ...event, sitecatalystOption };
    // A run that ends without a value is turned into undefined, so the tip goes then too.
    this.runner
      .triggerHandler(counted, { event: { payload: this.view()?.payload } })
      .pipe(defaultIfEmpty(undefined))
      .subscribe((rest) => rest?.key === 'keep' || this.view.set(undefined));
  }
}
