import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { session } from '#base/session';
import { LoggerService } from '#core/analytics/loggers';
import { BankService } from '#core/calls/bank-service';
import { ServiceConfigService } from '#core/calls/service-config';
import { Lasts } from './lasts';

@Injectable({ providedIn: 'root' })
export class SessionExtService {
  private readonly bank = inject(BankService);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly logger = inject(LoggerService).prettyLogger('SessionExtService');
  @Lasts('session') private lastSign = -Infinity;

  /**
   * Screens call it as often as the customer does something; the server hears of it once in each keep-alive
   * time. Before sign-on there is nothing to extend.
   */
  extendSession(): void {
    if (session.state !== 'customer') return;
    const { keepalive } = this.serviceConfig.getSessionServiceConfig();
    if (performance.now() - this.lastSign < keepalive.customer) return;
    this.lastSign = performance.now();
    this.keepAlive().subscribe({
      error: (error: unknown) => this.logger.error('extendSession()', error),
    });
  }

  /** Asks the bank for more time at once. Fails when it can't be reached. */
  keepAlive(): Observable<unknown> {
    return this.bank.call('session/keepAlive');
  }
}
