/*
 * Collects a card number, a date of birth and either the verification value or the expiry date,
 * and hands them to `Recovery`. Getters work out from the typed fields which proof is asked for
 * and whether the button is enabled, so the handlers only store input and keep the error flags.
 * Errors on the two number boxes appear when the focus leaves and go with the next change. Success
 * replaces this page with the next one; after a failure the customer stays here and can try again.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { combineLatest, map } from 'rxjs';
import { today, yearOf } from '#base/days';
import { isGone } from '#base/fetch-first';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import type { MonthOfYear } from '#core/controls/expiry-date';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { cardError, cvvLength, isCvvComplete, takesCvv } from '../card-check';
import { Recovery } from '../recovery';
import { type Content, loadTexts } from '../later-texts';

/** Years for which a new card is valid at most. */
const longestValidity = 20;

/** Somebody who has forgotten the user id or the password proves by a card who they are. */
@Component({
  selector: 'card-details',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_CardDetails" (back)="goBack()" />
        <main class="page-body">
          <p>{{ texts.Txt_CardDetails }}</p>
          <zorv-textbox
            valueType="number"
            [maxlength]="16"
            [labelText]="texts.Lbl_CardNo"
            [errorText]="ccError ? texts[ccError] : ''"
            [value]="cardNo"
            (onChangeEmitter)="onChangeCC($event)"
            (focusOutEmitter)="focusOutCC()"
          />
          @if (isByExpiry) {
            <zorv-expiry-date
              [label]="texts.Lbl_CardActExpDateDescDOE"
              [placeholder]="texts.Lbl_ExpiryPlaceholder"
              [value]="dateOfExpiry"
              [minYear]="expiryMinDate"
              [maxYear]="expiryMaxDate"
            />
          } @else {
            <zorv-textbox
              valueType="number"
              [maxlength]="cvvmaxlength"
              [labelText]="texts.Lbl_Cvv"
              [errorText]="hasCvvError ? texts.ErrInvCVV_Msg2 : ''"
              [value]="cvvNo"
              (onChangeEmitter)="onChangeCvv($event)"
              (focusOutEmitter)="focusOutCvv()"
            />
          }
          @if (hasChoice) {
            <button type="button" class="link" (click)="toggleProof()">
              {{ isByExpiry ? texts.Lnk_UseCvv : texts.Lnk_UseExpiry }}
            </button>
          }
          <date-field
            autocomplete="bday"
            [label]="texts.Lbl_DateOfBirth"
            [last]="today"
            [(day)]="dateOfBirth"
          />
          <notice-box kind="bad" [text]="refusal" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Lbl_Confirm"
            [disabled]="disableContinue"
            [spinnerBtn]="enableSpinner"
            (onTapEmitter)="submitAccountDetails(texts)"
          />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    .link {
      justify-self: start;
    }
  `,
})
export class CardDetails {
  private readonly recovery = inject(Recovery);
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);

  /** The bank words the expiry date once, where a card is activated. */
  readonly texts$ = combineLatest([loadTexts('setupForgetUidPwd'), loadTexts('cardActivation150')]).pipe(
    map(([own, ofCards]) => ({ ...own, ...ofCards })),
  );
  readonly cvvmaxlength = cvvLength;
  readonly expiryMinDate = yearOf(today());
  /**
   * In 2030 the years would run from 2030 to 2050.
   */
  readonly expiryMaxDate = this.expiryMinDate + longestValidity;
  readonly today = today();

  private readonly utils = inject(AppUtils);
  cardNo = '';
  cvvNo = '';
  /**
   * The template listens to no event of the expiry field, so `dateofExp` learns of a choice only
   * through this shared object. Replace its parts, not the object.
   */
  readonly dateOfExpiry: MonthOfYear = { mm: '', yyyy: '' };
  dateOfBirth = '';
  /**
   * Only a wish: `isByExpiry` also holds without it when the card takes no verification value.
   */
  prefersExpiry = false;

  /**
   * The key of an error text that the template looks up; undefined shows none.
   */
  ccError: ReturnType<typeof cardError>;
  hasCvvError = false;
  refusal = '';
  enableSpinner = false;

  /** Some cards have no verification value that the bank takes. */
  get hasChoice(): boolean {
    // Without a card number the choice is still open, so the page begins with the verification
    // value and the link to switch.
    return !this.cardNo || takesCvv(this.cardNo);
  }

  get isByExpiry(): boolean {
    return this.prefersExpiry || !this.hasChoice;
  }

  /** Year and month; empty until both are there. */
  get dateofExp(): string {
    const { mm, yyyy } = this.dateOfExpiry;
    // '03' and '2029' give '2029-03'; while the year is still '202' the result is empty and the
    // button stays disabled.
    return mm && yyyy.length === 4 ? `${yyyy}-${mm}` : '';
  }

  get disableContinue(): boolean {
    const isCardKnown = this.isByExpiry ? this.dateofExp !== '' : isCvvComplete(this.cardNo, this.cvvNo);
    // Checks the card number afresh, because `ccError` is cleared while the customer types and is
    // set only when the focus leaves.
    return cardError(this.cardNo) !== undefined || !isCardKnown || !this.dateOfBirth;
  }

  /**
   * What was typed for the other proof is kept, so switching back finds it again.
   */
  toggleProof(): void {
    this.prefersExpiry = !this.prefersExpiry;
  }

  /** An error that went only with the focus would move what the customer is about to tap. */
  onChangeCC(cardNo: string): void {
    this.cardNo = cardNo;
    this.ccError = undefined;
  }

  focusOutCC(): void {
    this.ccError = this.cardNo ? cardError(this.cardNo) : undefined;
  }

  onChangeCvv(cvv: string): void {
    this.cvvNo = cvv;
    this.hasCvvError = false;
  }

  focusOutCvv(): void {
    // An empty box raises no error here, but `disableContinue` still requires a complete value.
    this.hasCvvError = this.cvvNo !== '' && this.cvvNo.length !== cvvLength;
  }

  submitAccountDetails(texts: Content['setupForgetUidPwd']): void {
    const { cardNo, cvvNo, dateofExp, dateOfBirth } = this;
    this.refusal = '';
    this.enableSpinner = true;
    // Sends only the proof now on screen: a verification value typed before switching to the
    // expiry date isn't passed on. Leaving the page ends the subscription, so a late success can't
    // lead the customer forward.
    this.recovery
      .verify({ cardNo, dateOfBirth, ...(this.isByExpiry ? { dateofExp } : { cvvNo }) })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: () =>
          this.animation.routingService('forward', '', 'auth/ForgetUidPwd_200', { replaceUrl: true }),
        error: (error: unknown) => {
          // Only a failure stops the spinner; after a success it runs until the page is replaced.
          this.enableSpinner = false;
          // A failure that `isGone` recognises goes to `AppUtils`, the others into the notice. A
          // `CallFailure` with an empty message falls through to the text about the connection, as
          // does an error of another kind.
          if (isGone(error)) this.utils.notifyError(error as object);
          else this.refusal = (error instanceof CallFailure && error.errorMsg) || texts.Err_NoConnection;
        },
      });
  }

  goBack(): void {
    this.animation.routingService('backward', '', 'main');
  }
}
