import { inject, Injectable } from '@angular/core';
import { lastValueFrom, map, type Observable } from 'rxjs';
import { onPageEvent } from '#base/page-events';
import { AppController } from '#core/calls/app-controller';
import { ServiceConfigService } from '#core/calls/service-config';
import { PHONE } from '#core/platform/phone';
import { CommonService } from '#core/platform/common-service';
import { DeeplinkService } from '#core/platform/deeplink-service';
import { LoggerService } from '#core/platform/loggers';
import { RuleService } from '#core/platform/rule-service';
import { StorageService } from '#core/platform/storage-service';
import { AppStore } from '#core/stores/app-store';
import { environment } from './environment';
import { makeServiceConfig } from './service-config';

/** Whether the bank is or will be closed for maintenance, with the words for it; they may hold markup. */
export interface MaintenanceMode {
  readonly ongoingEnabled: boolean;
  readonly ongoingMessage: string;
  readonly scheduledEnabled: boolean;
  readonly scheduledMessageHdr: string;
  readonly scheduledMessageTxt: string;
}

/** Starts the container and knows which generation has the screen. */
@Injectable({ providedIn: 'root' })
export class AppService {
  private readonly store = inject(AppStore);
  private readonly controller = inject(AppController);
  private readonly common = inject(CommonService);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly rules = inject(RuleService);
  private readonly storage = inject(StorageService);
  private readonly deeplink = inject(DeeplinkService);
  private readonly phone = inject(PHONE);
  private readonly logger = inject(LoggerService);

  /**
   * Runs once, before the first screen. The market's rules are there when the promise settles; without them
   * the app runs with every switch off.
   */
  async setup(): Promise<void> {
    const parameters = this.common.parseUrlParam();
    this.store.setValue('INITIAL_SEARCH_PARAMS', parameters);
    const page = globalThis as { readonly wkbinary?: unknown };
    this.store.setValue('isWKbinary', page.wkbinary === true);
    this.initDeeplink();
    this.initServiceConfig(parameters.get('ruleVer'), parameters.get('isThick'));
    await this.initAppConfig();
    this.logger.initLoggerManagementConfig();
    this.common.setBizInformation(this.common.translateBizCode());
    this.common.initLocale();
    this.exposeGlobals();
    this.hearKeyboard();
  }

  /** Installs the addresses of the services. Only the exact texts "V2" and "true" count. */
  initServiceConfig(ruleVersion: string | null, thick: string | null): void {
    const config = makeServiceConfig({
      ruleVersion,
      thick,
      developerMode: this.storage.getItemLocalStorage('zorv_containerDeveloperMode', false),
      apiServer: this.store.getValue('isWKbinary')
        ? environment.PUBLIC_PATH_SERVER.replace('/r47/', '')
        : (this.common.getDynamicApiUrl() ?? ''),
    });
    this.serviceConfig.setServiceConfig(config);
    this.store.addCustStore('keepalive', config.sessionServiceConfig.keepalive.customer);
  }

  /** Fails as the call does. */
  getMaintenanceMode(): Observable<MaintenanceMode> {
    const now = { uriParam: [Date.now()] };
    return this.controller
      .post<Readonly<Record<string, unknown>>>('maintenance', 'maintenancePopup', {}, now)
      .pipe(map((document) => maintenanceMode(document ?? {}, this.common.getCurrentLocale())));
  }

  /** Address of one of the app's own assets, or of their folder. */
  getAsset(path = ''): string {
    return `${environment.PUBLIC_PATH_BUNDLE}assets/${path}`;
  }

  private async initAppConfig(): Promise<void> {
    try {
      await lastValueFrom(this.rules.load());
    } catch (error) {
      this.logger.error('initAppConfig()', error);
    }
  }

  /** The legacy pages pass on the deep links that lead to the newer generations. */
  private initDeeplink(): void {
    onPageEvent(document, 'container:KTCommunication', (news) => {
      if (news.type !== 'lumoraDeeplinkFromKT') return;
      const { deepLinkKey, ...params } = news;
      this.deeplink.select({ key: deepLinkKey, params: { params } });
    });
  }

  /** Screens lift their buttons above the phone's keyboard. */
  private hearKeyboard(): void {
    try {
      this.phone?.initKeyboard();
    } catch (error) {
      this.logger.error('hearKeyboard()', error);
    }
  }

  /** What scripts outside the container ask it for. */
  private exposeGlobals(): void {
    Object.assign(globalThis, {
      getCountryCode: () => this.common.countryCode,
      assetBase: this.getAsset(),
    });
  }
}

function maintenanceMode(document: Readonly<Record<string, unknown>>, locale: string): MaintenanceMode {
  const text = (name: string) => {
    const value = document[`${name}_${locale}`];
    return typeof value === 'string' ? value : '';
  };
  return {
    ongoingEnabled: document['maintenance'] === true,
    ongoingMessage: text('downtimeMessage'),
    scheduledEnabled: document['scheduledMaintenance'] === true,
    scheduledMessageHdr: text('Hdr_Maintainance_Schd_Desc1'),
    scheduledMessageTxt: text('Txt_Maintainance_Schd_Desc2'),
  };
}
