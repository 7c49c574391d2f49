import { inject, Injectable } from '@angular/core';
import {
  catchError,
  EMPTY,
  lastValueFrom,
  map,
  type Observable,
  of,
  switchMap,
  tap,
  throwError,
  timer,
} from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import type { CallFailure } from '#core/calls/failure';
import { ServiceConfigService } from '#core/calls/service-config';
import { CommonService } from '#core/platform/common-service';
import { LoggerService } from '#core/platform/loggers';
import { RuleService } from '#core/platform/rule-service';
import { StorageService } from '#core/platform/storage-service';
import { AppStore } from '#core/stores/app-store';
import { categories } from '#core/stores/customer-profile';
import { jsonOrText } from '#core/stores/json-or-text';
import { environment } from './environment';
import { LegacyNewsService } from './legacy-news';
import { mainCard } from './main-card';
import { type MaintenanceMode, maintenanceMode } from './maintenance';
import { makeServiceConfig } from './service-config';

/** Starts the container, and does for its screens what concerns the app as a whole. */
@Injectable({ providedIn: 'root' })
export class AppService {
  private readonly store = inject(AppStore);
  private readonly controller = inject(AppController);
  private readonly common = inject(CommonService);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly rules = inject(RuleService);
  private readonly storage = inject(StorageService);
  private readonly legacyNews = inject(LegacyNewsService);
  private readonly bridge = inject(BridgeService);
  private readonly logger = inject(LoggerService);

  /**
   * Runs once, before the first screen. The market's rules are there when the promise settles; without them
   * the app runs with every switch off.
   */
  async setup(): Promise<void> {
    const parameters = this.common.parseUrlParam();
    this.store.setValue('INITIAL_SEARCH_PARAMS', parameters);
    this.common.isLumoraBinary = parameters.get('ruleVer') === 'V2';
    const page = globalThis as { readonly wkbinary?: unknown };
    this.store.setValue('isWKbinary', page.wkbinary === true);
    this.legacyNews.listen();
    this.initServiceConfig(parameters.get('ruleVer'), parameters.get('isThick'));
    await this.initAppConfig();
    this.logger.initLoggerManagementConfig();
    this.common.setBizInformation(this.common.translateBizCode());
    this.common.initLocale();
    this.exposeGlobals();
    this.common.hearKeyboard();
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

  /**
   * Brings the container's own web view to the front after that many milliseconds. It is there when the stream
   * answers, which comes at once where the container shares its web view.
   */
  showWebView(delay = 0): Observable<void> {
    if (!this.store.getValue('isWKbinary')) return of(undefined);
    return timer(delay).pipe(switchMap(() => this.bridge.showWebView()));
  }

  /** Moves the focus, and with it the screen reader, to an element. */
  triggerFocusOnElement(id: string): void {
    const element = document.getElementById(id);
    // Headings and texts take the focus only so.
    if (element && element.tabIndex < 0) element.tabIndex = -1;
    element?.focus();
  }

  setDefaultStatusBarColor(): void {
    this.common.setStatusBarColor('FFFFFF', 'dark');
  }

  /** Fails where there is no phone to ask. */
  getdeviceID(): Observable<{ readonly deviceId: string }> {
    return this.bridge.getDeviceIdInfo().pipe(
      tap({
        next: ({ deviceId }) => this.store.addCustStore('deviceID', deviceId),
        error: (error: unknown) => this.logger.error('getdeviceID()', error),
      }),
    );
  }

  /** Lets the phone ask the customer to rate the app, if the market wants that after this part of it. */
  invokeAppRating(subApp: string): void {
    const { isappRatingEnabledModule = {} } = this.store.getGlobalConfig().functionsEligible;
    if (isappRatingEnabledModule[subApp] !== true) return;
    if (this.common.appSource.endsWith('_NATIVE')) this.bridge.invokeAppRating(subApp);
    else this.logger.error('invokeAppRating()', 'Only the native app can be rated');
  }

  /** Cloaked number of the card that matters most. Nothing: the customer has no cards at the bank. */
  getCardIdViaCloakedNo(): string | undefined {
    const clusters = this.store.getCustomerProfile()?.accountClusters ?? [];
    const cards = clusters.find(({ catagoryCode }) => String(catagoryCode) === categories.cards);
    return cards && (mainCard(cards.objAccountInfoTab ?? [])?.cloakedAccountNo ?? '');
  }

  /** The account's policy, or false when the bank refuses it. Nothing comes when the bank can't be reached. */
  getInsuranceDetails(accountId: string): Observable<unknown> {
    return this.controller.post('accountDetails', 'getInsurancePolicy', { accountId }).pipe(
      map((reply) => (reply?.rs?.success ? reply.rs.rsData : false)),
      catchError((error: CallFailure) => (error.status === null ? EMPTY : throwError(() => error))),
    );
  }

  /**
   * Declines an incoming BLIK payment. "false": the bank did not take it. Fails with the bank's own record of
   * the error where it sent one.
   */
  notifyPaymentOrderProcedureAuthorizeIncomingTransactionDeclineResult(
    controlFlowId: string,
    actionMessage: string,
  ): Observable<'true' | 'false'> {
    return this.controller
      .post(
        'blikCode',
        'NotifyPaymentOrderProcedureAuthorizeIncomingTransactionDeclineResult',
        { controlFlowId, actionMessage },
        { queryParam: { controlFlowId } },
      )
      .pipe(
        map((reply) => (reply && reply.rs?.success !== false ? 'true' : 'false')),
        catchError((error: CallFailure) => {
          this.logger.error('decline()', 'Server Error', error);
          const record = jsonOrText(error.body);
          return throwError(() => (typeof record === 'object' && record ? record : error));
        }),
      );
  }

  private async initAppConfig(): Promise<void> {
    try {
      await lastValueFrom(this.rules.load());
    } catch (error) {
      this.logger.error('initAppConfig()', error);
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
