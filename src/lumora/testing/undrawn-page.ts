import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { textAt } from '#base/member-at';
import type { Scope } from '#base/scope';
import { during } from '#core/session/during';
import type { EventRunner } from '../engine/event-runner';
import { FdmApiService } from '../providers/fdm-api-service';
import type { Showing } from '../stack/layer';
import type { WidgetEvent } from '../widgets/core/event-types';
import { type FoundWidget, UndrawnFrame } from './undrawn-frame';

/** A page or sheet that nobody draws: its blocks have their values, and its widgets can be used. */
export class UndrawnPage extends UndrawnFrame {
  private title: string;

  constructor({ page, header, params }: Showing, runner: EventRunner, scope: Scope) {
    super(page.id, {}, of(params), runner, scope);
    this.begin(page);
    this.title = header.headerText ?? '';
    const method = header['header-text-method'];
    const title = method ? TestBed.inject(FdmApiService).getData(method) : of('');
    title.pipe(during(scope)).subscribe({
      next: (view) =>
        (this.title = (typeof view === 'string' ? view : textAt(view, 'titleText')) || this.title),
      error: () => {},
    });
  }

  get heading(): string {
    return this.title;
  }

  /** Something that leads on is under way, or a block still waits for its values. */
  get isBusy(): boolean {
    return this.runner.isBusy || this.isWaiting;
  }

  /** As if the customer had done this with the widget. */
  use({ values, events, kvPayload }: FoundWidget, event: WidgetEvent): void {
    const metaEvent = events[event.type];
    if (metaEvent) this.runner.run(metaEvent, { event, widget: values, kvPayload, include: () => {} });
  }
}
