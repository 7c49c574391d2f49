/*
 * Runs the container's start as one fixed sequence: it reads the page's URL parameters, subscribes
 * the first listeners, builds the service config, waits for the rules, and then sets up the
 * locale, deeplinks and globals. Early steps leave values in the store that later ones read, so
 * the order matters. Rules that fail to load are logged and don't stop the start. Going online or
 * a sign-on asks for them again.
 */
import { inject, Injectable } from '@angular/core';
import { lastValueFrom, type Observable } from 'rxjs';
import { keepLanguage } from '#base/language';
import { legacyRecord } from '#base/legacy-record';
import { setGlobals } from '#base/page-globals';
import { ServiceConfigService } from '#core/calls/service-config';
import { CommonService } from '#core/market/common-service';
import { LoggerService } from '#core/analytics/loggers';
import { RuleService } from '#core/market/rule-service';
import { signOns } from '#core/session/shared-news';
import { StorageService } from '#core/device/storage-service';
import { AppStore } from '#core/stores/app-store';
import { assetBase, serverAddress } from './addresses';
import { Arrivals } from './arrivals';
import { BankLanguage } from './bank-language';
import { Deeplinks } from './deeplinks';
import { LegacyNewsService } from './legacy-news';
import { PhoneTasks } from './phone-tasks';
import { Profiles } from './profiles';
import { makeServiceConfig } from './service-config';
import { SessionWarning } from './session-warning';

declare global {
  interface Window {
    getCountryCode?: () => string;
    assetBase?: typeof assetBase;
  }
}

/** Makes the container ready for its first screen. */
@Injectable({ providedIn: 'root' })
export class StartUp {
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly rules = inject(RuleService);
  private readonly storage = inject(StorageService);
  private readonly legacyNews = inject(LegacyNewsService);
  private readonly arrivals = inject(Arrivals);
  private readonly deeplinks = inject(Deeplinks);
  private readonly profiles = inject(Profiles);
  private readonly phone = inject(PhoneTasks);
  private readonly bankLanguage = inject(BankLanguage);
  private readonly sessionWarning = inject(SessionWarning);
  private readonly signOns = signOns();
  private readonly logger = inject(LoggerService);

  async setup(): Promise<void> {
    const parameters = this.common.parseUrlParam();
    this.store.setValue('INITIAL_SEARCH_PARAMS', parameters);
    this.common.isLumoraBinary = parameters.get('ruleVer') === 'V2';
    // Has to be stored before `initServiceConfig`, which reads it to choose the API server.
    this.store.setValue('isWKbinary', window.wkbinary === true);
    this.store.setValue('isAlone', !legacyRecord());
    this.legacyNews.listen();
    this.arrivals.listen();
    this.profiles.listen();
    this.initServiceConfig(parameters.get('ruleVer'), parameters.get('isThick'));
    // The countdown takes its timeout from the service config, so that has been set by now.
    this.sessionWarning.listen();
    await this.initAppConfig(this.rules.load());
    this.askAgainForRules();
    this.logger.initLoggerManagementConfig();
    this.common.setBizInformation(this.common.translateBizCode());
    this.common.initLocale();
    keepLanguage(this.common.getCurrentLocale());
    this.bankLanguage.listen();
    this.exposeGlobals();
    this.deeplinks.initDeeplink();
    this.common.hearKeyboard();
    if (this.store.getGlobalConfig().getIsThick()) this.phone.introduce();
  }

  initServiceConfig(ruleVersion: string | null, thick: string | null): void {
    // A `ruleVer` of "V2" or any text kept as developer mode selects the v2 addresses, while "v2"
    // in small letters gives v1. A missing `isThick` means browser mode, because only "true" turns
    // that off.
    const config = makeServiceConfig({
      ruleVersion,
      thick,
      developerMode: this.storage.getItemLocalStorage('zorv_containerDeveloperMode', false),
      apiServer: this.store.getValue('isWKbinary') ? serverAddress : (this.common.getDynamicApiUrl() ?? ''),
    });
    this.serviceConfig.setServiceConfig(config);
    this.store.addCustStore('keepalive', config.sessionServiceConfig.keepalive.customer);
  }

  /** The container's sign-on waits for rules that have not come. That of the legacy pages knows nothing of them. */
  private askAgainForRules(): void {
    // Nobody awaits this promise. It may be dropped because `initAppConfig` catches a failed load
    // itself.
    const catchUp = () => void this.initAppConfig(this.rules.catchUp());
    addEventListener('online', catchUp);
    this.signOns.subscribe(catchUp);
  }

  private async initAppConfig(rules: Observable<void>): Promise<void> {
    try {
      // Settles only when the observable completes, so `setup` stands still until then. It rejects
      // on an error and also when no value came; both end in the log below.
      await lastValueFrom(rules);
    } catch (error) {
      this.logger.error('initAppConfig()', error);
    }
  }

  /** What scripts outside the container ask it for. */
  private exposeGlobals(): void {
    // The country code is read at each call, so a later change shows. `assetBase` is handed over
    // as a plain value.
    setGlobals({ getCountryCode: () => this.common.countryCode, assetBase });
  }
}
