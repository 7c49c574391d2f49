/*
 * Shows a help section with a way to the FAQ in the browser and, if the configuration names one, a
 * way to talk to the bank. Tapping the FAQ only sets isLeaving, which brings up a sheet asking
 * whether to leave the app; openLink runs after a yes. The chat button runs openMassChat at once,
 * which picks between the app's chat and the phone's bridge. Both actions report to analytics.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { StorageService } from '#core/device/storage-service';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { chat } from '#domains/information/help/public';
import { siteCatalystDispute } from '../tags';
import { loadTexts, type Texts } from '../texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** How customers talk to the bank about a dispute: in the app's chat, or on the phone's live channel. */
    disputeChat?: 'massChat' | 'vreChat';
  }
}

/** For whoever would rather read or talk first. */
@Component({
  selector: 'dispute-help',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <card-section [title]="texts.Hdr_Help">
        <button type="button" list-row icon="help" (click)="isLeaving = true">
          {{ texts.Lbl_Faq }}
          <small>{{ texts.Txt_Faq }}</small>
        </button>
        @if (showMassChatOption) {
          <button type="button" list-row icon="phone" (click)="openMassChat()">
            {{ texts.Lbl_Chat }}
            <small>{{ showMassChatOption === 'massChat' ? texts.Txt_MassChat : texts.Txt_Chat }}</small>
          </button>
        }
      </card-section>
      <question-sheet
        [status]="isLeaving"
        [title]="texts.Hdr_LeaveApp"
        [text]="texts.Txt_LeaveApp"
        [yesText]="texts.Btn_Proceed"
        [noText]="texts.Btn_Stay"
        (yes)="openLink(texts)"
        (no)="isLeaving = false"
      />
    }
  `,
})
export class DisputeHelp {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly bridge = inject(BridgeService);
  private readonly common = inject(CommonService);
  private readonly storage = inject(StorageService);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);

  protected readonly texts$ = loadTexts('disputeWESLHelp510');
  /**
   * Read once, when the component is created. Without a value the chat button does not show, and
   * the value also picks the button's small text.
   */
  protected readonly showMassChatOption = inject(AppStore).getGlobalConfig().functionsEligible.disputeChat;
  protected isLeaving = false;

  protected openLink({ Lbl_zorvwebFaq, Lbl_zorvwebFaqLocal }: Texts['disputeWESLHelp510']): void {
    // Closes the sheet first, so that it no longer stands there when the customer comes back from
    // the browser.
    this.isLeaving = false;
    siteCatalystDispute(this.analytics, 'disputeLeaveApp-ProceedButton');
    // Only the exact value 'en' leads to the English page; a missing or different locale gets the
    // local one.
    const isEnglish = this.storage.getItemLocalStorage('USER_LOCALE', false) === 'en';
    this.common.openInBrowser(isEnglish ? Lbl_zorvwebFaq : Lbl_zorvwebFaqLocal);
  }

  protected openMassChat(): void {
    // The button shows only when a value is set, so the else branch stands for 'vreChat'. A third
    // kind of chat would also end up there unless it gets a branch of its own.
    if (this.showMassChatOption === 'massChat') this.wayBack.leadOn(chat);
    else this.bridge.talvaneBookAppointment().subscribe({ error: () => this.utils.notifyError({}) });
    siteCatalystDispute(this.analytics, 'Transaction-Dispute-FAQ-ConnectUs');
  }
}
