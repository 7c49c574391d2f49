import { inject } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { AppStore } from '#core/stores/app-store';
import { LumoraController } from '#lumora/providers/lumora-controller';
import { AdvStore } from '#lumora/stores/adv-store';

/**
 * The ways to the bank that families of operations share. An operation gives a request, which a provider asks by
 * `load` or sends by `send`; only what is kept for the session comes as the value itself.
 */
export abstract class ApiBase {
  protected readonly bank = inject(LumoraController);
  protected readonly appStore = inject(AppStore);
  protected readonly advStore = inject(AdvStore);

  protected readonly call = this.bank.call;
  protected readonly step = this.bank.step;

  /** One request serves all who ask by the key. When it fails they get null, and the next one asks again. */
  protected once<Data>(key: string, request: () => Observable<ServiceReply<Data> | null>) {
    return this.advStore.cachedObservable(key, () => request().pipe(map(rsData)));
  }
}
