import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router, RouterOutlet } from '@angular/router';
import { filter } from 'rxjs';
import { legacyRecord } from '#base/legacy-record';

/** Draws itself into the element that both entry pages keep for the container. */
@Component({
  selector: 'app',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export class Root {
  constructor() {
    // The legacy pages cover a hand-over until they hear of the container's arrival.
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(),
      )
      .subscribe(() => legacyRecord()?.getR47Flow?.().appLaunchedV2());
  }
}
