import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { BankService } from '#core/calls/bank-service';
import { AppStore } from '#core/stores/app-store';
import { AdvStore } from '#lumora/stores/adv-store';

/**
 * The ways to the bank that families of operations share. An operation gives a request, which a provider asks by
 * `load` or sends by `send`; only what is kept for the session comes as the value itself.
 */
export abstract class ApiBase {
  protected readonly bank = inject(BankService);
  protected readonly appStore = inject(AppStore);
  protected readonly advStore = inject(AdvStore);

  protected readonly call: BankService['call'] = this.bank.call.bind(this.bank);
  protected readonly step: BankService['step'] = this.bank.step.bind(this.bank);

  /** One request serves all who ask by the key. When it fails they get null, and the next one asks again. */
  protected once<Data>(key: string, request: () => Observable<Data>) {
    return this.advStore.cachedObservable(key, request);
  }
}
