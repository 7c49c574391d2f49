import { inject, Injectable } from '@angular/core';
import { catchError, defer, EMPTY, type Observable, of, tap } from 'rxjs';
import { trusted } from '#base/addresses';
import { type Business, businessOf } from '#base/business';
import { type Generation, screenOwner } from '#base/screen-owner';
import { LoggerService } from '#core/analytics/loggers';
import { ServiceConfigService } from '#core/calls/service-config';
import { type PdfDocument, type PdfTexts, showPdf } from '#core/device/pdf';
import { type BarText, type DeviceParameters, PHONE, type StatusBar } from '#core/device/phone';
import { StorageService } from '#core/device/storage-service';
import { Lasts } from '#core/session/lasts';
import { AppStore, type E2EData } from '#core/stores/app-store';
import { callLegacy, type LegacyCall } from '#core/to-legacy/legacy-call';
import { type CustomerType, customerTypeOf, dashboardNames } from './customer-type';
import { ErrorNotices } from './error-notices';
import { type FeatureRules, RuleService } from './rule-service';
import { THEME_DEFAULT, themes } from './themes';

/** The app's variant, and whether its own screens lead to the container, only its web view, or a browser. */
export type AppSource = `${'QJV' | 'CO'}_${'NATIVE' | 'HYBRID' | 'BROWSER'}`;

/** What screens call the generation that has the screen. */
const screenTypes = { phone: 'CORE', container: 'R47', designSystem: 'LUMORA', legacy: 'KT' } as const;

const noStatusBar: StatusBar = { statusBarHeight: 0 };

/** A document without an address. */
const fileName = /^[^/:?#]+\.pdf$/i;

/** What every screen asks about the running app, and the way to the functions of the legacy pages. */
@Injectable({ providedIn: 'root' })
export class CommonService {
  private readonly store = inject(AppStore);
  private readonly rules = inject(RuleService);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly storage = inject(StorageService);
  private readonly phone = inject(PHONE);
  private readonly notices = inject(ErrorNotices);
  private readonly logger = inject(LoggerService).prettyLogger('CommonService');
  @Lasts('page') private locale = 'en';

  @Lasts('page') bizParams: Business = businessOf(null);

  /** Where the flow under way was entered from: the native dashboard, ... */
  @Lasts('session') isCoreDashboardFlow = false;
  /** ... digital wealth, ... */
  @Lasts('session') isKrqFlow = false;
  /** ... or a design-system page. */
  @Lasts('session') isLumoraFlow = false;
  /** The design-system pages are the app's main interface. */
  @Lasts('page') isLumoraBinary = false;

  /** The bank's host is down: screens hide what needs it. */
  @Lasts('session') isHostDown = false;
  @Lasts('session') mfaBottomSheetOpen = false;
  /** The input that shows what is typed on the certificate's keyboard; empty: none. */
  @Lasts('session') renderedCFCAInput = '';

  get enhancedTouchIDAllowed(): boolean {
    return this.store.getGlobalConfig().getEnhancedTouchIDAllowed();
  }

  get enhancedFaceIDAllowed(): boolean {
    return this.store.getGlobalConfig().getEnhancedFaceIDAllowed();
  }

  /** Who takes the screen tells `screenOwner`. */
  get currentScreenType(): (typeof screenTypes)[Generation] {
    return screenTypes[screenOwner.current];
  }

  /** Two letters. */
  get countryCode(): string {
    return this.bizParams.bizCountryCode;
  }

  get appSource(): AppSource {
    const variant = this.store.getGlobalConfig().getIsQJVFlow() ? 'QJV' : 'CO';
    if (!this.phone) return `${variant}_BROWSER`;
    return `${variant}_${this.phone.nativeValues.isCoreApp ? 'NATIVE' : 'HYBRID'}`;
  }

  /** The phone has screens of its own: customers come from them, and go back there. */
  get hasPhoneScreens(): boolean {
    return this.appSource.endsWith('_NATIVE');
  }

  /** Home is the phone's own dashboard, and none of the web view's. */
  get isCoreDashboardEnabled(): boolean {
    return this.phone?.nativeValues.isCoreDashboardEnabled === true;
  }

  get customerType(): CustomerType | undefined {
    return customerTypeOf(this.store.getCustomerProfile());
  }

  /** As tags say it, such as "Card Only Dashboard". */
  get dashboardName(): string {
    return dashboardNames[this.customerType ?? 'QJV'];
  }

  /** The soft token is offered. */
  get isDigipassEnable(): boolean {
    return this.store.getGlobalConfig().isDigipassEnable;
  }

  parseUrlParam(): URLSearchParams {
    return new URLSearchParams(location.search);
  }

  /** The business that the start parameters name. */
  translateBizCode(): Business {
    return businessOf(this.startParameters.get('bizCode'));
  }

  setBizInformation(business: Business): void {
    this.bizParams = business;
  }

  /** The language of the start parameters, else the one last used, else English. */
  initLocale(): void {
    const wishes = [
      this.startParameters.get('locale'),
      this.storage.getItemLocalStorage('USER_LOCALE', false),
    ];
    // The locale becomes part of an address.
    this.locale = wishes.find((wish) => wish && /^[a-z]{2}([_-][a-z]{2,4})?$/i.test(wish)) ?? 'en';
  }

  getCurrentLocale(): string {
    return this.locale;
  }

  /** Address of the API server that the phone assigns to its pages, if it does. */
  getDynamicApiUrl(): string | undefined {
    return window.dynamicApiUrl;
  }

  private get startParameters(): URLSearchParams {
    return this.store.getValue('INITIAL_SEARCH_PARAMS') ?? this.parseUrlParam();
  }

  /** A rule that the market does not have reads as `missing`. */
  getFeatureRuleByKey<Key extends keyof FeatureRules>(
    key: Key,
    missing: FeatureRules[Key] | false = false,
  ): FeatureRules[Key] | false {
    const { featureRules } = this.rules;
    return Object.hasOwn(featureRules, key) ? (featureRules[key] as FeatureRules[Key]) : missing;
  }

  /** A setting of the design-system pages. */
  getLumoraProperty(name: string, missing: unknown): unknown {
    return this.store.getGlobalConfig().getLumoraRules()[name] ?? missing;
  }

  /** The design-system pages stand on the bank's desktop site, and not in the app. */
  get isDesktop(): boolean {
    return this.getLumoraProperty('isKESLRefresh', false) === true;
  }

  /** The app is that of premium clients. */
  get isForPremiumClients(): boolean {
    return this.getLumoraProperty('isQXP', false) === true;
  }

  /** An analytics name with the market in front: "HK MobileApp|Lumora", or "HK:KESL" when `joined`. */
  withCountryCode(name: string, joined = false): string {
    return joined ? this.countryCode + name : `${this.countryCode} ${name.trimStart()}`;
  }

  /** Address of a file on the content server, such as "pdf/terms.pdf". */
  getServerAsset(path: string): string {
    const { staticContentURI } = this.serviceConfig.config.contentServiceConfig;
    return new URL(`${staticContentURI}/${path}`, document.baseURI).href;
  }

  /** The segment of a profile, which some replies put behind the bank's own mark. */
  getCustomerSegment(profileSegment = ''): string {
    return profileSegment.replace(/^ZORV_/, '');
  }

  getSegmentationTheme(segment: string): string {
    return themes[segment] ?? THEME_DEFAULT;
  }

  setRenderCFCAInput(name: string): void {
    this.renderedCFCAInput = name;
  }

  configureE2E(data: E2EData): void {
    this.store.setE2EData(data);
  }

  /** Colour as six hexadecimal digits. */
  setStatusBarColor(colour: string, text: BarText): void {
    this.phone?.setR47StatusBarchange(colour, text);
  }

  /** From now on the window hears of the phone's keyboard, and screens lift their buttons above it. */
  hearKeyboard(): void {
    this.phone?.initKeyboard();
    this.keepPageSize();
  }

  /** Legacy pages have the phone make room for its keyboard. The container's screens do so themselves. */
  keepPageSize(): void {
    if (screenOwner.showsContainer) this.phone?.setSoftInputModeAdjustNothing();
  }

  /** On, the phone scrolls the page when its keyboard would cover the field; off, the screens see to it. */
  keyboardAction(on: boolean): void {
    this.phone?.keyboardDisableScroll(!on);
  }

  setAccessoryBar(shown: boolean): void {
    this.phone?.setHideKeyboardAccessoryBar(shown ? 'false' : 'true');
  }

  /** Height 0 where there is no status bar. */
  getStatusBarHeight(): Observable<StatusBar> {
    return this.phone
      ? this.phone.getStatusBarHeight().pipe(catchError(() => of(noStatusBar)))
      : of(noStatusBar);
  }

  /** The installed app can do it; a browser can do none of it. */
  isFeatureSupportedInBinary(feature: string): boolean {
    return this.phone?.nativeValues.features?.includes(feature) ?? false;
  }

  /** The phone is asked when somebody subscribes. Nothing comes in a browser. */
  deviceParams(): Observable<DeviceParameters> {
    return defer(() => this.phone?.getCommonAttrObservable() ?? EMPTY);
  }

  /** Gets the phone its push token, which the customer store then holds. Nothing comes in a browser. */
  registerPushNotification(): Observable<string> {
    return defer(() => this.phone?.r47registerPush() ?? EMPTY).pipe(
      tap((token) => this.store.addCustStore('PN.DeviceToken', token)),
    );
  }

  /** Notes whether the phone lets push messages through. Nothing comes in a browser. */
  initPNInbox(): Observable<NotificationPermission> {
    return defer(() => this.phone?.getPNPermissionDetails() ?? EMPTY).pipe(
      tap((permission) => this.store.addCustStore('PN.settingStatus', String(permission === 'granted'))),
    );
  }

  /** Opens a document in the phone's viewer, or in a window of the browser. Only the bank's own and secure ones are opened. */
  openPDF({ docTitle, docUrl: address }: PdfDocument, texts: Partial<PdfTexts> = {}): void {
    // The phone knows no page to which an address could be relative. A file's name alone is one of the market's documents.
    const docUrl = trusted(fileName.test(address) ? this.getServerAsset(`pdf/${address}`) : address);
    if (!docUrl) this.notices.notifyError({ about: 'Document' });
    else if (this.phone) showPdf(this.phone, { docTitle, docUrl }, texts);
    else window.open(docUrl, '_blank', 'noopener');
  }

  /** For pages that are not in the app. Only the bank's own and secure ones are opened. */
  openInBrowser(address: string | undefined): void {
    const href = trusted(address);
    if (!href) return;
    const openTab = () => window.open(href, '_blank', 'noopener');
    if (this.phone) this.phone.openLinkInBrowser(href).subscribe({ error: openTab });
    else openTab();
  }

  /** Without the legacy pages, or without such a function there, nothing happens but a line in the log. */
  executeKTAndReturnVoid(call: LegacyCall): void {
    try {
      callLegacy(call);
    } catch (error) {
      this.logger.error('executeKTAndReturnVoid()', call.signature, error);
    }
  }
}
