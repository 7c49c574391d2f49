import { inject, Injectable } from '@angular/core';
import { CommonService } from '#core/market/common-service';
import { LoggerService } from '#core/analytics/loggers';
import { BankRequests } from './bank-requests';
import { HandOver } from './hand-over';
import { type DataRefresh, type LinkParameters, LumoraPages } from './lumora-pages';
import { PhoneTasks } from './phone-tasks';
import { appendScaleSheet } from './scale-sheet';
import { SessionWarning } from './session-warning';
import { StartUp } from './start-up';

/** What screens ask of the app as a whole, in one place. Each concern has its own file. */
@Injectable({ providedIn: 'root' })
export class AppService {
  private readonly startUp = inject(StartUp);
  private readonly handOver = inject(HandOver);
  private readonly pages = inject(LumoraPages);
  private readonly requests = inject(BankRequests);
  private readonly phone = inject(PhoneTasks);
  private readonly warning = inject(SessionWarning);
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService);

  /** The app is the one for customers who have nothing but cards. */
  get isR47CardOnly(): boolean {
    return this.common.appSource.startsWith('CO_');
  }

  /**
   * Runs once, before the first screen. The market's rules are there when the promise settles; without them
   * the app runs with every switch off.
   */
  readonly setup = () => this.startUp.setup();

  /** The container takes over from the legacy pages, with their key for secrets. */
  readonly initCardOnlyToggle = () => this.handOver.initCardOnlyToggle();

  /** The container takes the screen back from a legacy page, with what the phone knows of the customer by then. */
  readonly lumoraBackFromKT = () => this.handOver.lumoraBackFromKT();

  /**
   * Brings the container's own web view to the front after that many milliseconds. It is there when the stream
   * answers, which comes at once where the container shares its web view.
   */
  readonly showWebView = (delay = 0) => this.handOver.showWebView(delay);

  /** The screen is drawn: what covered the way to it goes. */
  readonly screenLoaded = () => this.handOver.screenLoaded();

  /** The phone's back button leads one screen back, until `destroyAppSubscriptions`. */
  readonly subscribeBack = () => this.handOver.subscribeBack();

  /** Leads back to the phone's own screens. The phone knows which of them comes next. */
  readonly backNative = () => this.handOver.backNative();

  /** Leaves the screen to the legacy page of that key, until the customer comes back from there. */
  openLegacyPage(key: string, extras?: Readonly<Record<string, unknown>>): void {
    this.handOver.openLegacyPage(key, extras);
    this.destroyAppSubscriptions();
  }

  /** Opens a page of the design system by the key of its link. */
  readonly navigateWithDeeplink = (key: string, params?: LinkParameters) =>
    this.pages.navigateWithDeeplink(key, params);

  /** Back to the page from which the customer came, which may be the digital-wealth dashboard. */
  readonly backToLumora = () => this.pages.goBack();

  /** Design-system pages load or draw anew what the key names. */
  readonly lumoraDataRefresh = (refresh: DataRefresh) => this.pages.refreshes.next(refresh);

  /** Fails as the call does. */
  readonly getMaintenanceMode = () => this.requests.getMaintenanceMode();

  /** The account's policy, or false when the bank refuses it. Nothing comes when the bank can't be reached. */
  readonly getInsuranceDetails = (accountId: string) => this.requests.getInsuranceDetails(accountId);

  /**
   * Declines an incoming BLIK payment. "false": the bank did not take it. Fails with the bank's own record of
   * the error where it sent one.
   */
  readonly notifyPaymentOrderProcedureAuthorizeIncomingTransactionDeclineResult = (
    controlFlowId: string,
    actionMessage: string,
  ) => this.requests.declineBlik(controlFlowId, actionMessage);

  /** Lets the phone ask the customer to rate the app, if the market wants that after this part of it. */
  readonly invokeAppRating = (subApp: string) => this.phone.invokeAppRating(subApp);

  /** Gets the phone its push token, and the state of its permission, if either is missing. */
  readonly updateCustForPN = () => this.phone.updateCustForPN();

  readonly setDefaultStatusBarColor = () => this.common.setStatusBarColor('FFFFFF', 'dark');

  /** Adds the style sheet for enlarged screens. */
  appendScaleSheet(): void {
    appendScaleSheet().catch((error: unknown) => this.logger.error('appendScaleSheet()', error));
  }

  /** Moves the focus, and with it the screen reader, to an element. */
  triggerFocusOnElement(id: string): void {
    const element = document.getElementById(id);
    // Headings and texts take the focus only so.
    if (element && element.tabIndex < 0) element.tabIndex = -1;
    element?.focus();
  }

  /** Lets go of all that the service still waits for. */
  destroyAppSubscriptions(): void {
    this.handOver.releaseBack();
    this.warning.cancel();
  }
}
