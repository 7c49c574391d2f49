/*
 * Walks the customer through the changes in a bottom sheet, confirming each with its own code
 * before the next is asked for. On opening, the changes become an ordered list, and place marks
 * the current one for both the template and the calls to the service. Each request for a code or
 * check of one goes through wait, which holds isBusy until the answer comes. A right code moves
 * place on or, after the last, reports true; a refusal other than a wrong code reports false and
 * ends the round.
 */
import { Component, DestroyRef, EventEmitter, inject, Input, type OnInit, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, switchMap, take, tap, timer } from 'rxjs';
import { fillIn } from '#base/text';
import { isRefusal } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { type ChangeInWords, changesInWords } from '../changes-in-words';
import { DemographicUpdateService } from '../demographic-update-service';
import { type Change, type Changes, eachOf } from '../draft';
import type { ContactNumber } from '../records';
import type { Names, Texts } from '../texts';
import { ProgressDots } from './progress-dots';

type Words = Texts['DemoUpdate_225'];

/** Milliseconds in which the customer sees that a change is confirmed. */
const pause = 900;

/** Asks a code for each change, one after the other. A code is good for one value; who begins anew gives them all. */
@Component({
  selector: 'confirm-changes',
  imports: [controls, ProgressDots],
  template: `
    <zorv-bottomsheet [status]="true" [clickOutsideToClose]="false" (resetContent)="left.emit()">
      <div class="heading">
        <h2>{{ texts.Hdr_DemoUpdate_225 }}</h2>
        @if (parts.length > 1) {
          <small>
            {{ fillIn(texts.Txt_DemoUpdate_225_Count, { place: place + 1, count: parts.length }) }}
          </small>
        }
      </div>
      @let row = inWords.get(change.profileUpdatePart);
      <zorv-label-value
        [labelValue]="row?.name ?? ''"
        [contentValue]="row?.value?.replaceAll('\\n', ', ') || texts.Txt_DemoConf_Removed"
      />
      @if (isUnsent) {
        <notice-box kind="bad" [text]="texts.Err_Generate_OTP_desc1 + ' ' + texts.Err_Generate_OTP_desc2" />
        <zorv-button [text]="texts.Txt_DemoUpdate_225_Resend" (onTapEmitter)="onResendOTP()" />
      } @else {
        <p>
          @if (sentTo === undefined) {
            <progress-dots />
          } @else {
            {{
              sentTo
                ? fillIn(texts.Txt_DemoUpdate_225_SentTo, { address: sentTo })
                : texts.Txt_DemoUpdate_225_SentSomewhere
            }}
          }
        </p>
        <zorv-pin
          [isSecret]="false"
          [a11yAria]="texts.Lbl_DemoUpdate_225_Code"
          [pinLength]="otpPinLength"
          [(pinValue)]="dpPinValue"
          [isBusy]="isBusy"
          [errorTextTitle]="dpPinError && texts.Txt_OTPPinError"
          [errorText]="dpPinError"
          [news]="news ? texts[news] : ''"
          (onCompletePinEntry)="validateDPPin($event)"
        >
          <button type="button" class="link" [disabled]="isBusy" (click)="onResendOTP()">
            {{ texts.Txt_DemoUpdate_225_Resend }}
          </button>
        </zorv-pin>
      }
    </zorv-bottomsheet>
  `,
  styles: `
    .heading {
      display: flex;
      align-items: baseline;
      justify-content: space-between;
      gap: var(--space-3);
    }

    zorv-label-value {
      padding-bottom: 0;
      overflow-wrap: anywhere;
    }

    small {
      flex: none;
    }

    .link {
      justify-self: center;
    }
  `,
})
export class DemoUpdate225Component implements OnInit {
  private readonly service = inject(DemographicUpdateService);
  /**
   * Handed to takeUntilDestroyed explicitly, because wait also runs from event handlers, outside
   * an injection context.
   */
  private readonly destroyRef = inject(DestroyRef);

  @Input({ required: true }) texts!: Words & { names: Names };
  @Input({ required: true }) changes!: Changes;
  /** All that the customer has. */
  @Input({ required: true }) numbers!: readonly ContactNumber[];
  /** True once every change is confirmed; false if one can't be. */
  @Output() readonly otpVerifiedEmitter = new EventEmitter<boolean>();
  @Output() readonly left = new EventEmitter<void>();

  readonly fillIn = fillIn;
  readonly otpPinLength = 6;
  parts: readonly Change[] = [];
  inWords: ReadonlyMap<string, ChangeInWords> = new Map();
  /** Of the change that is being confirmed. */
  place = 0;
  dpPinValue = '';
  dpPinError = '';
  news?: keyof Words;
  /** Where the code is on its way to. Empty where the bank doesn't say, and nothing until it is. */
  sentTo?: string;
  isUnsent = false;
  isBusy = false;

  ngOnInit(): void {
    // Read once, so the list stays fixed while the sheet is open. A new address for letters that
    // is also the new mailTo counts as one part, because eachOf then leaves mailTo out.
    this.parts = eachOf(this.changes);
    this.inWords = changesInWords(this.changes, this.numbers, this.texts.names);
    // Comes after parts is filled, since the request reads the current change from it.
    this.generateOTPCall();
  }

  get change(): Change {
    // Holds as long as there is at least one change; goOn never moves place past the last.
    return this.parts[this.place]!;
  }

  onResendOTP(): void {
    this.generateOTPCall('Txt_DemoUpdate_225_Sent');
  }

  validateDPPin(code: string): void {
    this.dpPinError = '';
    this.news = undefined;
    // The answer is held back by the timer, so isBusy stays true while the confirmation is on view
    // and the sheet moves on only afterwards.
    const confirmed = this.service.validateOTPforVerification(this.change, code).pipe(
      tap(() => (this.news = 'Txt_DemoUpdate_225_Confirmed')),
      switchMap(() => timer(pause)),
    );
    this.wait(
      confirmed,
      () => this.goOn(),
      (error) => this.refuse(error),
    );
  }

  private goOn(): void {
    // With two parts, place 0 gives 1, which is not 2, so the second code is requested; place 1
    // gives 2 and the round is complete.
    if (this.place + 1 === this.parts.length) return this.otpVerifiedEmitter.emit(true);
    this.place++;
    this.generateOTPCall();
  }

  private refuse(error: unknown): void {
    // The bank may have taken the code, which it does only once.
    if (!isRefusal(error)) return this.generateOTPCall('Txt_DemoUpdate_225_Unheard');
    // Only a wrong code leaves the same change open for another try with the code already sent.
    if (error.customCode !== 'WRONG_CODE') return this.otpVerifiedEmitter.emit(false);
    this.dpPinValue = '';
    this.dpPinError = this.texts.Err_DemoUpdate_225_Wrong;
  }

  private generateOTPCall(news?: keyof Words): void {
    this.dpPinValue = this.dpPinError = '';
    // Undefined brings back the progress dots; an empty string would instead read as sent to a
    // place the bank doesn't name.
    this.sentTo = this.news = undefined;
    this.isUnsent = false;
    this.wait(
      this.service.generateOTPforVerification(this.change),
      (sentTo) => {
        this.sentTo = sentTo;
        // Set only with the answer, so the customer isn't told of a new code before the bank has
        // accepted the request.
        this.news = news;
      },
      () => (this.isUnsent = true),
    );
  }

  /** No key counts meanwhile, and who closes the sheet hears nothing more. */
  private wait<Answer>(
    question: Observable<Answer>,
    next: (answer: Answer) => void,
    error: (error: unknown) => void,
  ): void {
    this.isBusy = true;
    const settle =
      <Outcome>(go: (outcome: Outcome) => void) =>
      (outcome: Outcome) => {
        // Must precede the callback: goOn and refuse may start another wait, whose isBusy would
        // otherwise be reset to false while its request is still running.
        this.isBusy = false;
        go(outcome);
      };
    question
      .pipe(take(1), takeUntilDestroyed(this.destroyRef))
      .subscribe({ next: settle(next), error: settle(error) });
  }
}
