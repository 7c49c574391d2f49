/*
 * Shows the message of a red packet as a row that opens a sheet, where the customer picks a listed
 * wish or writes his own. The component doesn't change `message` itself: a choice goes out through
 * `messageChange`, and the row shows it once the parent has passed it back in. Until the texts
 * have come, nothing is drawn.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { hasEmoji } from '../../shared/emoji';
import { PayNote } from '../../shared/pay-note';
import { loadTexts } from '../texts';

const fpsTransferCustomMessageTrackAction = { page_inter: 'Angbao:Custom message clicked' };

/** What stands on a red packet: wishes that are usual, or the customer's own. */
@Component({
  selector: 'angbao-message',
  imports: [AsyncPipe, controls, PayNote],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <button type="button" list-row (click)="openMsgSheet()">
          <small>{{ texts.Lbl_AngbaoMessage }}</small>
          {{ message || texts.Txt_NoMessage }}
        </button>
      </div>
      <zorv-bottomsheet [status]="showMsgSheet" (resetContent)="close()">
        <h2>{{ texts.Lbl_AngbaoMessage }}</h2>
        <div>
          @for (one of texts.angbaoMessages; track one) {
            <button
              type="button"
              class="wish"
              [attr.aria-current]="one === message || null"
              (click)="selectMsg(one)"
            >
              {{ one }}
              @if (one === message) {
                <line-icon name="tick" />
              }
            </button>
          }
        </div>
        <pay-note [label]="texts.Lbl_OwnMessage" [most]="most" [(note)]="own" />
        <zorv-button
          [text]="texts.Btn_Message"
          [disabled]="hasEmoji(own)"
          (onTapEmitter)="selectMsg(own.trim())"
        />
      </zorv-bottomsheet>
    }
  `,
  styles: `
    .wish {
      display: flex;
      justify-content: space-between;
      align-items: center;
      width: 100%;
      min-height: var(--touch);
      padding: var(--space-2) 0;
      border: 0;
      border-bottom: var(--hairline) solid var(--line);
      background: none;
      text-align: start;
      cursor: pointer;
    }

    line-icon {
      color: var(--bad);
    }
  `,
})
export class AngbaoMessage {
  private readonly analytics = inject(AnalyticsEngine);
  protected readonly texts$ = loadTexts('FPS_PaymentReview_600');
  /**
   * Templates reach only members of the class. The check blocks the button for the customer's own
   * text, not the listed wishes.
   */
  protected readonly hasEmoji = hasEmoji;
  protected showMsgSheet = false;
  /**
   * A draft, kept apart from `message` until the button is tapped. It is trimmed then, so a draft
   * of blanks clears the message.
   */
  protected own = '';
  @Input({ required: true }) message!: string;
  /** Characters. */
  @Input({ required: true }) most!: number;
  /**
   * Named after `message`, so that a parent can bind both as `[(message)]`.
   */
  @Output() readonly messageChange = new EventEmitter<string>();

  /**
   * Empties the draft first, so that words given up last time don't come back.
   */
  protected openMsgSheet(): void {
    this.own = '';
    this.showMsgSheet = true;
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      fpsTransferCustomMessageTrackAction,
      'MobileApp|R47 Core|Payments&Transfer|Angbao|Review Info',
    );
  }

  /**
   * Serves listed wishes and the customer's own words alike.
   */
  protected selectMsg(message: string): void {
    this.messageChange.emit(message);
    this.close();
  }

  /**
   * Also runs on the sheet's `resetContent`. If the flag stayed true, the next tap would set true
   * on true and the binding wouldn't change.
   */
  protected close(): void {
    this.showMsgSheet = false;
  }
}
