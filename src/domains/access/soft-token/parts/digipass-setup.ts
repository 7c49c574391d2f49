import { AsyncPipe } from '@angular/common';
import {
  Component,
  EventEmitter,
  inject,
  Input,
  type OnChanges,
  type OnDestroy,
  Output,
  type SimpleChanges,
} from '@angular/core';
import { forkJoin, Subscription } from 'rxjs';
import { controls } from '#core/controls/controls';
import type { TaskState } from '#core/controls/task-progress';
import { registrationEnd } from '#core/soft-token/digipass-event';
import { DigipassService } from '#core/soft-token/digipass-service';
import { StepUp } from '#core/step-up/step-up';
import { loadTexts } from '../texts';
import { SigningIntroduction } from './signing-introduction';
import { UnlockCode } from './unlock-code';

/**
 * The sheet that takes a customer through the set-up of the soft token: the first one, or a new one for who has
 * forgotten the unlock code. It starts each time that `status` becomes true.
 */
@Component({
  selector: 'digipass-setup',
  imports: [AsyncPipe, controls, SigningIntroduction, UnlockCode],
  template: `
    @if (view$ | async; as view) {
      <zorv-bottomsheet
        [status]="status && !stepUp.challenge"
        [showCrossIcon]="stage !== 'busy'"
        [clickOutsideToClose]="false"
        [closeButtonAria]="view.overlay.Lbl_OverlayClose"
        (resetContent)="close()"
      >
        @if (stage === 'introduction') {
          <signing-introduction (GoToNextPage)="begin()" />
        } @else if (stage === 'unlockCode') {
          <unlock-code (confirmed)="register($event)" />
        } @else {
          <task-progress
            [state]="stage"
            [texts]="{
              busy: view.texts.Txt_DigipassEnablingLoading,
              success: view.texts.Txt_DigipassEnableSuccess,
              error: errorMsg || view.texts.Err_DigipassEnable,
            }"
            [doneText]="view.overlay.Lbl_OverlayDone"
            [closeText]="view.overlay.Lbl_OverlayClose"
            (close)="close()"
          />
        }
      </zorv-bottomsheet>
    }
  `,
})
export class DigipassSetup implements OnChanges, OnDestroy {
  private readonly digipass = inject(DigipassService);
  /** The sheet makes room for the code that the set-up begins with. */
  readonly stepUp = inject(StepUp);
  private news = Subscription.EMPTY;
  readonly view$ = forkJoin({
    texts: loadTexts('DigiPassSetup500'),
    overlay: loadTexts('DigipassResetUnlockCode900'),
  });

  @Input() status = false;
  /** Explains first what signing with the token is for. */
  @Input() isForSigning = false;
  /** The sheet is to be closed. True: the token is ready for use. */
  @Output() readonly resetContent = new EventEmitter<boolean>();

  stage: 'introduction' | 'unlockCode' | TaskState = 'busy';
  errorMsg = '';

  ngOnChanges({ status }: SimpleChanges): void {
    if (!status) return;
    this.news.unsubscribe();
    if (this.status && this.isForSigning) this.stage = 'introduction';
    else if (this.status) this.begin();
  }

  ngOnDestroy(): void {
    this.news.unsubscribe();
  }

  begin(): void {
    this.stage = 'busy';
    const { digipassAlert } = this.digipass;
    this.news = digipassAlert.subscribe(({ serviceName }) => {
      if (serviceName === 'MFAUpdate') this.stage = 'unlockCode';
    });
    this.news.add(
      digipassAlert.pipe(registrationEnd).subscribe(({ outcome, message }) => {
        if (outcome === 'closed') return this.close();
        this.stage = outcome;
        this.errorMsg = message;
      }),
    );
    this.digipass.initiateRegisterCall();
  }

  register(unlockCode: string): void {
    this.stage = 'busy';
    this.digipass.registerUnlockCode(unlockCode);
  }

  close(): void {
    this.resetContent.emit(this.stage === 'success');
  }
}
