import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { textsOf } from '#core/controls/page-texts';
import { LumoraService } from '#lumora/stores/lumora-service';
import content from './texts/vc-status.en.json';
import type { VcNotice } from './vc-validation';

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** He wants to order without being asked each time whether he needs special care. */
    DoNotShowScaAgain: boolean;
  }
}

const { Txt_SC_B1_Header, Txt_SC_B2_Header } = content.VcValidation;
/** Orders for shares have a market's headers on their own page. */
const loadHeaders = textsOf('ebrokerage', { TradeNow300: { Txt_SC_B1_Header, Txt_SC_B2_Header } });

/**
 * Stands between an order and its recap where the investor may need special care:
 *
 *     this.notice = vcValidationCheck('ebrokerage', 'BUY', reply.vcStatus);
 *     if (!this.notice) this.showRecap();
 *
 *     <retail-vc-validation
 *       [showVcStatusDrawer]="notice"
 *       (closeVcValidationPopUp)="notice = undefined"
 *       (proceedNextEmitter)="showRecap()"
 *     />
 *
 * It leads to the assessment by itself. The order's road has `assessmentAddress` among its asides.
 */
@Component({
  selector: 'retail-vc-validation',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet
        [status]="isOpen"
        [showCrossIcon]="false"
        (resetContent)="closeVcValidationPopUp.emit()"
      >
        @if (notice) {
          <line-icon name="warning" class="picture" />
          <p class="caption" [class.capitals]="!isKrqScreen">{{ texts.Lbl_SC_Assessment }}</p>
          <h2>{{ (isEbrokerage ? (headers$ | async) : texts)?.[notice.scHeader] }}</h2>
          <p>{{ texts[notice.scText] }}</p>
          @if (isEbrokerage) {
            <label>
              <input #silent type="checkbox" class="tick-box" (change)="isSilent = silent.checked" />
              {{ texts.Lbl_SC_DoNotShowAgain }}
            </label>
          }
          <zorv-button [text]="texts[notice.scaLinkOut]" (onTapEmitter)="openAssessment()" />
          <zorv-button [quiet]="true" [text]="texts.Btn_SC_Proceed" (onTapEmitter)="proceed()" />
          <button type="button" class="link" (click)="goBack()">
            {{ texts.Btn_SC_Back }}
          </button>
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    :host {
      display: contents;
      text-align: center;
    }

    line-icon,
    label,
    .link {
      justify-self: center;
    }

    .caption {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    .capitals {
      text-transform: uppercase;
    }
  `,
})
export class VcStatusSheet {
  private readonly app = inject(AppService);
  private readonly shared = inject(LumoraService);
  protected readonly texts$ = textsOf('vc-status', content)('VcValidation');
  protected readonly headers$ = loadHeaders('TradeNow300');
  protected isOpen = false;
  /** Stays while the sheet sinks. */
  protected notice?: VcNotice;

  /** The sheet is open while there is one. */
  @Input() set showVcStatusDrawer(notice: VcNotice | undefined) {
    this.isOpen = notice !== undefined;
    this.notice = notice ?? this.notice;
  }

  /** Who orders shares often can do without it from now on. */
  @Input() isEbrokerage = false;
  protected isSilent = false;

  /** Digital wealth writes captions as they stand, all others in capitals. */
  @Input() isKrqScreen = false;
  @Output() readonly closeVcValidationPopUp = new EventEmitter<void>();
  @Output() readonly proceedNextEmitter = new EventEmitter<void>();
  /** For the analytics of the order. "linkOut": to the assessment. */
  @Output() readonly tapped = new EventEmitter<'linkOut' | 'proceed' | 'back'>();

  protected goBack(): void {
    this.tapped.emit('back');
    this.closeVcValidationPopUp.emit();
  }

  /** Closed first: whoever comes back from the recap or the assessment finds his order, and not the sheet. */
  protected proceed(): void {
    this.tapped.emit('proceed');
    if (this.isSilent) this.shared.setValue('DoNotShowScaAgain', true);
    this.closeVcValidationPopUp.emit();
    this.proceedNextEmitter.emit();
  }

  protected openAssessment(): void {
    this.tapped.emit('linkOut');
    this.closeVcValidationPopUp.emit();
    this.app.navigateWithDeeplink('LUMORA_SPECIALCARE');
  }
}
