import { inject, Injectable } from '@angular/core';
import { session } from '#base/session';
import { AppService } from '#core/app/app-service';
import type { LinkParameters } from '#core/app/lumora-pages';

/** The phone shows its own status bar until then. */
const delay = 315;

/** The phone's own screens for investors lead to some pages, and leave the colours of the status bar as they were. */
@Injectable({ providedIn: 'root' })
export class NativeEntry {
  private readonly app = inject(AppService);

  /** @param params of the link: only the phone's own screens say from where the customer comes. */
  arriveBy({ entranceParams }: LinkParameters): void {
    if (entranceParams) this.arrive();
  }

  arrive(): void {
    this.app.showWebView(0).subscribe(() => {
      session.scope.after(delay, () => this.app.setDefaultStatusBarColor());
    });
  }
}
