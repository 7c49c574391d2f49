import { inject, Injectable } from '@angular/core';
import { AppStore } from '#core/stores/app-store';

declare module '#core/stores/values' {
  interface CustomerValues {
    route500Data: unknown;
  }
}

/** One screen leaves something for the next in its flow. */
@Injectable({ providedIn: 'root' })
export class RouteDataService {
  private readonly store = inject(AppStore);

  /** Takes the place of what was there. */
  set500Data(data: unknown): void {
    this.store.addCustStore('route500Data', data);
  }

  get500Data(): unknown {
    return this.store.getCustStore('route500Data');
  }
}
