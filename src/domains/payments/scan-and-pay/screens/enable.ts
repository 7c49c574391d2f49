import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { type Plan, screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { paymentOrigin } from '../../shared/origin';
import { ScanTerms, scanTerms } from '../../shared/scan-terms';
import { steps } from '../road';
import { ScanPayService } from '../scan-pay-service';
import { loadTexts, type Texts } from '../texts';

/** The bank's refusal of a code leads here, too, from a phone that it no longer knows. */
const readFrom = (from: string | null) => (from === 'settings' || from === 'refusal' ? from : 'payment');

/** The terms, under which the customer switches scan and pay on for this phone, or off. */
@Component({
  selector: 'enable-scan-and-pay',
  imports: [AsyncPipe, controls, ScanTerms],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Enable" (back)="goBack()" />
        <main class="page-body">
          <p role="status">{{ isOn ? texts.Txt_On : texts.Txt_Off[from] }}</p>
          <notice-box [text]="isOnPhone ? '' : texts.Txt_NoPhone" />
          <scan-terms [terms]="terms" />
        </main>
        @if (isOnPhone) {
          <div class="page-actions">
            @if (isOn) {
              <zorv-button
                [text]="texts.Btn_ScanAndPayDisable"
                [spinnerBtn]="change.isBusy"
                (onTapEmitter)="onClickDisable(texts)"
              />
            } @else {
              <zorv-button
                [text]="texts.Btn_ScanAndPayEnable"
                [disabled]="!terms.value || isOn === undefined"
                [spinnerBtn]="change.isBusy"
                (onTapEmitter)="onClickEnable(texts)"
              />
            }
          </div>
        }
        <question-sheet
          [status]="enableError"
          [title]="isOn ? texts.Err_ScanAndPayDisableNWErr : texts.Err_ScanAndPayEnableNWErr"
          [text]="isOn ? texts.Err_ScanAndPayDisableNWErr_Desc1 : texts.Err_ScanAndPayEnableNWErr_Desc1"
          [noText]="isOn ? texts.Link_ScanAndPayDisableNWErr_Close : texts.Link_ScanAndPayEnableNWErr_Close"
          (no)="enableError = false"
        />
      </zorv-page>
    }
  `,
})
export class EnableScanAndPay {
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly service = inject(ScanPayService);
  private readonly wayBack = inject(WayBack);
  private readonly origin = paymentOrigin();
  readonly from = readFrom(inject(ActivatedRoute).snapshot.queryParamMap.get('from'));
  /** Whoever wanted to pay goes on to that. */
  private readonly isFromSettings = this.from === 'settings';

  readonly texts$ = loadTexts('ScanAndPay200');
  readonly isOnPhone = inject(AppStore).getGlobalConfig().getIsThick();
  readonly terms = scanTerms();
  readonly change = screenSubmission();
  /** Nothing until the phone has said. */
  isOn?: boolean;
  enableError = false;

  constructor() {
    this.look();
  }

  onClickEnable({ Txt_WhereToLook }: Texts['ScanAndPay200']): void {
    this.send(this.service.enrollScanPay(this.isFromSettings, Txt_WhereToLook));
  }

  onClickDisable({ Txt_WhereToLook }: Texts['ScanAndPay200']): void {
    this.send(this.service.disableScanPay(Txt_WhereToLook));
  }

  goBack(): void {
    if (!this.isFromSettings) this.wayBack.leave();
    else if (this.isOn) this.animation.routingService('backward', '', '');
    else this.wayBack.leave(this.origin);
  }

  private send(plan: Plan): void {
    this.change.send(plan).subscribe(({ kind }) => {
      this.enableError = kind === 'refused';
      if (kind === 'done' && !this.isOn && !this.isFromSettings) return this.goOn();
      // Only the phone says whether it can pay, whatever has become of the request.
      this.change.renew();
      this.look();
    });
  }

  private look(): void {
    this.service
      .getIsScanPayActivated()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((isOn) => (this.isOn = isOn));
  }

  private goOn(): void {
    this.animation.routingService('forward', '', steps.scan, { replaceUrl: true });
  }
}
