/*
 * Shows the state that PushSettings holds and turns taps into calls on it. A tap goes through a
 * method here or straight from the template to the settings, which ask the bank and then write the
 * outcome into fields that the template reads again. The component itself keeps only which sheet
 * is open, whose amount is being edited and the countdown before messages are turned off. Switches
 * are moved ahead of the bank, so each way out of a sheet has to leave them in the right position.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { forkJoin, type Subscription, timer } from 'rxjs';
import type { Decimal } from '#base/money';
import { actionVars, AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import type { SwitchChange } from '#core/controls/switch';
import { CommonService } from '#core/market/common-service';
import { type Alert, type AlertGroup, PushNotificationService } from '#core/push/push-notification-service';
import { AnimationService } from '#core/routing/animation-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { hasAlerts } from '../alerts';
import { arrive } from '../arrival';
import { AlertRows } from '../parts/alert-rows';
import { AmountForm } from '../parts/amount-form';
import { ReinstallNotice } from '../parts/reinstall-notice';
import { introduction } from '../public';
import { type Change, PushSettings } from '../push-settings';
import { loadTexts } from '../texts';

/**
 * Adds to an interface that push-settings.ts extends too, which is where isStaticPushAlertEnabled
 * comes from. This affects types only; the rules are optional, and a missing one counts as off.
 */
declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /**
     * Without it the group BK is not shown, however many alerts it has.
     */
    showBankingAlerts?: boolean;
    /**
     * The same for the group CC.
     */
    showCreditCardAlerts?: boolean;
    /** Each group of alerts has a switch: only where the next rule holds, too, and there are offers. */
    enableGroupingServicingNotification?: boolean;
    /**
     * Has no effect here on its own: it counts only as one of the three conditions of isGrouped.
     */
    isPushNotificationPDFEnable?: boolean;
    /** Some messages come whatever the customer chooses. */
    isServiceNotificationEnabled?: boolean;
  }
}

/** What the customer reads where a change was refused. */
const refusals = {
  turning: 'Txt_PNErrorHeader',
  saving: 'Txt_PNSaveErrorHeader',
  posting: 'Txt_PNOffersErrorHeader',
} as const;

/** One at a time. */
type Sheet = 'pnDisable400' | 'pnNotificationFail' | 'toggleAmount';

/**
 * Shared by the default set in the constructor and the events sent later, so that they name the
 * same page.
 */
const pageName = 'MobileApp|R47|Settings|App Settings|Notifications';
/** Milliseconds in which the customer can still think better of it. */
const grace = 2000;

/** Whether this phone gets push messages, and which. The switches act at once, the choice of alerts when it is saved. */
@Component({
  selector: 'pn-settings',
  imports: [AlertRows, AmountForm, AsyncPipe, controls, ReinstallNotice],
  providers: [PushSettings],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.page.Hdr_PNSettings" />
        <main class="page-body">
          @if (settings.hasFailed) {
            <notice-box kind="bad" [text]="texts.page.Txt_PNNoState" />
            <zorv-button
              quiet
              [text]="texts.page.Btn_TryAgain"
              [spinnerBtn]="settings.work === 'looking'"
              (onTapEmitter)="settings.look()"
            />
          } @else if (!settings.alertsOrgData) {
            <div class="waiting" role="status" [attr.aria-label]="texts.page.Txt_PNLoading">
              <span class="spinner"></span>
            </div>
          } @else {
            <div class="card">
              <zorv-switch
                [toggleSwitchLabel]="texts.page.Lbl_PNToggle"
                [toggleState]="settings.toggleSwitch"
                [spinnerBtn]="settings.work === 'turning'"
                [disableSwitch]="settings.work === 'posting' || settings.work === 'saving'"
                (toggleOutPut)="onPNToggleChange($event)"
              />
            </div>
            <div>
              <p [markup]="texts.page.Txt_PNSettingsZorvbankAlerts | safeMarkup"></p>
              <small [markup]="texts.page.Lbl_PNSettingsChargesMsg | safeMarkup"></small>
            </div>
            <fieldset
              [disabled]="!settings.isOn || settings.work === 'turning' || settings.work === 'saving'"
            >
              @if (settings.lacksAlerts) {
                <notice-box [text]="texts.page.Txt_PNNoState" />
              }
              @for (group of groups; track group.alertGroup) {
                <card-section [title]="texts.page.groups[group.alertGroup]">
                  @if (isGrouped) {
                    <zorv-switch
                      class="all"
                      [toggleSwitchLabel]="texts.page.Lbl_PNGroupAll[group.alertGroup]"
                      [toggleState]="hasAlerts(group)"
                      (toggleOutPut)="settings.changeGroup(group, $event.switchState)"
                    />
                  }
                  <alert-rows
                    [alerts]="group.alertInfo"
                    [amountLabel]="texts.page.Lbl_PNSettingsAmount"
                    (alertMenuClicked)="settings.changeAlert($event.id, $event)"
                    (amountMenuClicked)="goToAmountPage($event)"
                  />
                </card-section>
              }
              @if (rules.isStaticPushAlertEnabled) {
                <card-section [title]="texts.page.Hdr_PNMarketing">
                  @if (settings.staticAlertState === undefined) {
                    <notice-box [text]="texts.page.Txt_PNNoState" />
                  }
                  <zorv-switch
                    [toggleSwitchLabel]="texts.page.Lbl_PNSettings_MarketingAlerts"
                    [toggleState]="settings.staticAlertState ?? false"
                    [spinnerBtn]="settings.work === 'posting'"
                    (toggleOutPut)="staticAlertMenuClicked($event)"
                  />
                  <small>{{ texts.page.Lbl_PNSettings_MarketingAlerts_SubHeader }}</small>
                </card-section>
              }
            </fieldset>
            @if (rules.isServiceNotificationEnabled) {
              <notice-box [text]="texts.page.Lbl_PNServiceNotification" />
            }
          }
        </main>
        @if (settings.isOn && !settings.hasFailed) {
          <div class="page-actions">
            <notice-box [text]="settings.isSaved ? texts.page.Txt_PNSaved : ''" />
            <zorv-button
              [text]="texts.page.Btn_PNSave"
              [disabled]="settings.disableSaveBtn"
              [spinnerBtn]="settings.work === 'saving'"
              (onTapEmitter)="settings.save()"
            />
          </div>
        }

        <zorv-bottomsheet
          [status]="sheet === 'pnDisable400'"
          [showCrossIcon]="false"
          (resetContent)="CancelDisablePN()"
        >
          <h2>{{ texts.disable.Hdr_PNDisable }}</h2>
          <p>{{ texts.disable.Txt_PNDisable }}</p>
          <zorv-button
            [text]="texts.disable.Lbl_PNSettingsDeEnroll2 || texts.disable.Lbl_PNSettingsDeEnroll"
            [spinnerBtn]="displayLoading"
            (onTapEmitter)="performDisablePN()"
          />
          <button type="button" class="button button-quiet" (click)="CancelDisablePN()">
            {{ texts.disable.Btn_PNCancel }}
          </button>
        </zorv-bottomsheet>
        <zorv-bottomsheet [status]="isTurning" [displayHeader]="false" [clickOutsideToClose]="false">
          <task-progress
            [texts]="{
              busy: settings.toggleSwitch ? texts.page.Txt_PNTurningOn : texts.page.Txt_PNTurningOff,
            }"
          />
        </zorv-bottomsheet>
        @for (change of changes; track change) {
          <question-sheet
            [status]="settings.refusal?.change === change"
            [title]="texts.error[refusals[change]]"
            [text]="settings.refusal?.why || (texts.error.Txt_PNErrorDesc | safeMarkup)"
            [noText]="texts.page.Lbl_OverlayClose"
            (no)="closeRefusal(change)"
          />
        }
        <reinstall-notice [isOpen]="sheet === 'pnNotificationFail'" (closed)="close_Unistallfail()" />
        <zorv-bottomsheet [status]="sheet === 'toggleAmount'" (resetContent)="sheet = undefined">
          @if (sheet === 'toggleAmount' && amountDatas; as alert) {
            <h2>{{ alert.name }}</h2>
            <p>{{ alert.description }}</p>
            <amount-form
              [alert]="alert"
              [label]="texts.page.Lbl_PNAmount"
              [doneText]="texts.page.Btn_PNAmount"
              (defaultAmount)="closeAmountRange(alert, $event)"
            />
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    fieldset {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }

    .all {
      border-bottom: var(--hairline) solid var(--line);
      font-weight: 600;
    }

    .waiting {
      display: grid;
      place-items: center;
      padding: var(--space-7);
    }
  `,
})
export class PnSettingsComponent {
  /**
   * Asked only whether the phone can be reached; changes go through the settings, which also keep
   * track of what is under way.
   */
  private readonly push = inject(PushNotificationService);
  private readonly stepUp = inject(StepUp);
  private readonly app = inject(AppService);
  private readonly common = inject(CommonService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  /**
   * The countdown starts from a tap, outside the injection context, where takeUntilDestroyed can't
   * find this by itself.
   */
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Provided by this component, so each opening of the screen starts with a fresh state, which
   * goes when the screen does. Creating it already starts the first look at how things stand.
   */
  readonly settings = inject(PushSettings);
  /**
   * Gives its value once, when all three have loaded. Until then the template draws nothing, not
   * even the sign of waiting, though the settings may already be asking the bank.
   */
  readonly texts$ = forkJoin({
    page: loadTexts('PNSettings_200'),
    disable: loadTexts('PNDisable_400'),
    error: loadTexts('PNError_900'),
  });
  readonly rules = inject(AppStore).getGlobalConfig().functionsEligible;
  /**
   * All three must be exactly true. It decides on the switch for each group, and also whether
   * turning off the offers can turn off everything.
   */
  readonly isGrouped =
    this.rules.enableGroupingServicingNotification === true &&
    this.rules.isPushNotificationPDFEnable === true &&
    this.rules.isStaticPushAlertEnabled === true;
  /**
   * A template reaches only members of its class, hence this and the next field.
   */
  readonly hasAlerts = hasAlerts;
  readonly refusals = refusals;
  /**
   * Makes one question sheet for each kind of change, of which the one that matches the refusal is
   * open. The cast holds as long as the keys of refusals are those of Change.
   */
  readonly changes = Object.keys(refusals) as readonly Change[];

  sheet?: Sheet;
  /** Its amount is being changed. */
  amountDatas?: Alert;
  /**
   * Nothing before the first confirmation, open while the countdown runs, closed once it has ended
   * or been cancelled. displayLoading reads this instead of a flag of its own.
   */
  private farewell?: Subscription;

  /**
   * arrive() calls inject() and afterNextRender(), so it has to run here and not in a later hook
   * or handler.
   */
  constructor() {
    arrive();
    this.app.updateCustForPN();
    this.analytics.setDefaultValue({ pageName });
  }

  /** Those that the market shows and that have something to offer. */
  get groups(): readonly AlertGroup[] {
    // Read from the customer's present choice, saved or not. A group left out here is still part
    // of alertsData, and so of what is compared when saving. With BK shown and CC not, this gives
    // one group at most, which matters to staticAlertMenuClicked.
    const { showBankingAlerts, showCreditCardAlerts } = this.rules;
    const isShown = { BK: showBankingAlerts, CC: showCreditCardAlerts };
    return this.settings.alertsData.filter(
      ({ alertGroup, alertInfo }) => isShown[alertGroup] && alertInfo.length > 0,
    );
  }

  /** The sheet that says so leaves room for the challenge. */
  get isTurning(): boolean {
    return this.settings.work === 'turning' && !this.stepUp.isWithCustomer;
  }

  /** Confirmed: the last moment to think better of it. */
  get displayLoading(): boolean {
    // Before any confirmation the left side is undefined, which is not false, so the button is at
    // rest. During the two seconds closed is false and the spinner turns; after the end or a
    // cancel it is true.
    return this.farewell?.closed === false;
  }

  /**
   * Only the last branch asks the bank for anything. Off opens a question first; on leads to the
   * notice if the app must be installed anew, or else to the introduction if the phone can't be
   * reached. The need for a new installation is checked first, since the introduction would not
   * help there.
   */
  onPNToggleChange({ switchState }: SwitchChange): void {
    // Follows the tap in every case. Angular passes on a bound value only when it changes: had
    // this stayed true, the true that CancelDisablePN sets would never get to the switch.
    this.settings.toggleSwitch = switchState;
    if (!switchState) this.sheet = 'pnDisable400';
    else if (this.settings.needsNewInstallation) this.sheet = 'pnNotificationFail';
    // There the customer learns how to let messages through.
    else if (!this.push.reachesPhone)
      this.animation.routingService('forward', '', introduction, { replaceUrl: true });
    else void this.settings.enableToggle();
  }

  /**
   * Sends nothing to the bank yet. The tap is reported at once, so it counts even if the customer
   * cancels within the countdown.
   */
  performDisablePN(): void {
    const page_inter = 'App Settings-Notification:Yes, DeEnroll Button Clicked';
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      { linkTrackVars: actionVars, pageName, page_inter },
      page_inter,
    );
    // Leaving the screen before the time is up ends the timer, and messages stay on.
    this.farewell = timer(grace)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => {
        // Closed before the call, because disableToggle() sets the work to 'turning' at once and
        // thereby opens the sheet that shows progress.
        this.sheet = undefined;
        // Not awaited: the outcome arrives in the settings, as a new state or as a refusal.
        void this.settings.disableToggle();
      });
  }

  CancelDisablePN(): void {
    // Works at any moment: there is no countdown before the confirmation, and ending a finished
    // one does nothing. A cancel after 1500 ms still stops the request; after 2000 ms it has been
    // sent.
    this.farewell?.unsubscribe();
    this.sheet = undefined;
    // The sheet opens only when the switch goes from on to off, so on is where it was.
    this.settings.toggleSwitch = true;
    const page_inter = 'App Settings-Notification:Cancel Button Clicked';
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      { linkTrackVars: actionVars, pageName, page_inter },
      page_inter,
    );
  }

  /** Who wants no alerts, and now no offers either, wants no messages at all. */
  staticAlertMenuClicked({ switchState }: SwitchChange): void {
    // Taken once, as the getter filters anew at each reading.
    const { groups } = this;
    // Holds if both groups are shown and neither has an alert ticked, counting ticks that are not
    // saved yet. Turning off the offers then calls disableToggle(), which withdraws the offers
    // itself before the messages. With one alert ticked, or only one group shown, just the offers
    // are posted and the unsaved choice is kept.
    const isLast = this.isGrouped && groups.length === 2 && !groups.some(hasAlerts);
    if (isLast && !switchState) void this.settings.disableToggle();
    else void this.settings.managepostStaticAlertData(switchState);
  }

  /**
   * The alert stays here after the sheet is closed. The template therefore also checks the sheet,
   * and so makes a new form, filled from the right alert, each time it opens.
   */
  goToAmountPage(alert: Alert): void {
    this.amountDatas = alert;
    this.sheet = 'toggleAmount';
  }

  /** Who names an amount wants the alert. */
  closeAmountRange({ id }: Alert, defaultAmount: Decimal): void {
    // Found by its id, as the settings may have replaced the object in the meantime. An alert that
    // was off now counts as added, even with its old amount. One that the bank has as on with
    // "800.00" and that gets "800" again is no change and leaves Save disabled.
    this.settings.changeAlert(id, { isSubscribed: true, defaultAmount });
    this.sheet = undefined;
  }

  closeRefusal(change: Change): void {
    // This alone closes the sheet, which is open only while the refusal names its change.
    this.settings.refusal = undefined;
    if (change === 'saving') this.close_PNSavefail();
  }

  /**
   * Reports to analytics and nothing more. The choice that was not saved is still in alertsData,
   * because save() hands it on when it asks the bank again, so the customer can simply tap Save
   * once more.
   */
  private close_PNSavefail(): void {
    this.analytics.triggerSiteCatalyst('ACTION', {
      linkTrackVars: actionVars,
      pagename: pageName,
      cust_error: 'Notification: Sorry! An error occured. Please try again later.',
    });
  }

  /** Nothing is left to do here for who has come from elsewhere. */
  close_Unistallfail(): void {
    this.sheet = undefined;
    // The tap had moved the switch to on, but nothing was sent, so it goes back.
    this.settings.toggleSwitch = false;
    const { hasPhoneScreens, isCoreDashboardFlow, isKrqFlow, isLumoraFlow } = this.common;
    // Having phone screens is not enough: in the flow of the core dashboard the customer stays
    // here unless one of the other two flows applies.
    const isFromPhone = hasPhoneScreens && !isCoreDashboardFlow;
    // Otherwise the screen remains, with the switch off and the sheet closed.
    if (isLumoraFlow || isKrqFlow || isFromPhone) this.close_pnSettings200a();
  }

  /** To where the customer has come from: the menu, a page of the design system, or the phone's own screens. */
  close_pnSettings200a(): void {
    this.animation.routingService('backward', '', '');
  }
}
