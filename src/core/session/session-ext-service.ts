import { inject, Injectable } from '@angular/core';
import { legacyRecord } from '#base/legacy-record';
import { AppController } from '#core/calls/app-controller';
import { ServiceConfigService } from '#core/calls/service-config';
import { AppStore } from '#core/stores/app-store';
import { CommonService } from '#core/market/common-service';
import { LoggerService } from '#core/analytics/loggers';
import { Lasts } from './lasts';

@Injectable({ providedIn: 'root' })
export class SessionExtService {
  private readonly controller = inject(AppController);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService).prettyLogger('SessionExtService');
  @Lasts('session') private lastSign = -Infinity;

  /**
   * Screens call it as often as the customer does something; the server hears of it once in each keep-alive
   * time. Before sign-on there is nothing to extend.
   */
  extendSession(): void {
    if (!this.store.getCustomerProfile()) return;
    const { keepalive } = this.serviceConfig.getSessionServiceConfig();
    if (performance.now() - this.lastSign < keepalive.customer) return;
    this.lastSign = performance.now();
    this.controller.post('session', 'keepAlive').subscribe({
      error: (error: unknown) => this.logger.error('extendSession()', error),
    });
    // The legacy pages count the customer's idle time on their own.
    if (legacyRecord())
      this.common.executeKTAndReturnVoid({ signature: 'KT.sessionTimer.uiSessionTimerReset' });
  }
}
