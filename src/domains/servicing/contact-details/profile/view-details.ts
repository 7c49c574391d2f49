/*
 * Shows the customer's contact details in sections and starts the two things he can do from there:
 * confirm them as right, or go on to change them. The page waits for its texts, then for the
 * profile, and until the profile is there a loading state stands in its place. Confirming sends
 * one request and either moves on, shows a refusal or loads the profile again. Changing first asks
 * for a proof of identity, unless this visit already has one, then puts a draft into the state
 * shared through contactRoad and opens one of two forms that work from it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, finalize, switchMap, throwError } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { SigningSetUp } from '#core/step-up/signing-set-up';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { DemographicUpdateService, proofFor } from '../demographic-update-service';
import { Draft } from '../draft';
import { isAnyOpen } from '../open-parts';
import type { Held } from '../profile';
import { contactRoad, steps } from '../road';
import { tellConfirm, tellPage } from '../tags';
import { loadTexts } from '../texts';
import { sectionsOf } from './sections';

/** How the bank reaches the customer. Who wants to change it proves first who he is. */
@Component({
  selector: 'view-contact-details',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_DemoProfile" (back)="wayBack.leave()" />
        @if (details.value; as held) {
          @let isOpen = isAnyOpen(held);
          <main class="page-body">
            @if (held.profile.customerName; as name) {
              <h2>{{ name }}</h2>
            }
            @if (held.rules.isPersonalInfoForCard && creditCardNumber) {
              <p>
                {{ texts.Txt_DemoProfile_CreditCardHeaderStatement }} {{ creditCardNumber }}
                <span [markup]="texts.Txt_DemoProfile_CreditCardHeaderStatementDesc | safeMarkup"></span>
              </p>
            }
            @if (held.profile.isConfirmationDue) {
              <div class="card confirm">
                <p>{{ texts.Txt_DemoProfile_Confirm }}</p>
                <zorv-button
                  [text]="texts.Lbl_DemoProfile_Confirm"
                  [disabled]="hasFailed"
                  [spinnerBtn]="state.confirmation.isBusy"
                  (onTapEmitter)="onConfirm()"
                />
                <notice-box kind="bad" [text]="hasFailed ? texts.Err_DemoProfile_Confirm : ''" />
              </div>
            }
            @for (section of sectionsOf(held, texts); track section.title) {
              @if (section.rows.length || isOpen) {
                <card-section [title]="section.title">
                  @for (row of section.rows; track row.name) {
                    @if (row.value) {
                      <zorv-label-value
                        [labelValue]="row.isUntitled ? '' : row.name"
                        [contentValue]="row.value"
                        [a11yUIUXAria]="row.isUntitled ? row.name + ': ' + row.value : ''"
                      />
                    }
                    @if (row.note && row.noteLink) {
                      <call-us
                        [text]="row.note"
                        [label]="row.noteLink"
                        [number]="texts.zorvDialPadNumber"
                        [isPlain]="row.isPlain ?? false"
                      />
                    } @else if (row.note) {
                      <small>{{ row.note }}</small>
                    }
                    @if (row.link) {
                      <button type="button" class="link" (click)="editProfile(held)">{{ row.link }}</button>
                    }
                    @if (isOpen && row.closed; as closed) {
                      <call-us
                        [text]="closed.text"
                        [label]="closed.link"
                        [number]="texts.zorvDialPadNumber"
                        [isPlain]="row.isPlain ?? false"
                      />
                    }
                  }
                  @if (isOpen) {
                    @for (closed of section.closed; track closed.text) {
                      <call-us
                        [text]="closed.text"
                        [label]="closed.link"
                        [number]="texts.zorvDialPadNumber"
                      />
                    }
                  }
                </card-section>
              }
            }
            @if (!isOpen) {
              <call-us
                [text]="texts.Txt_DemoProfile_AllEditNotAllowed_Desc1"
                [label]="texts.Txt_DemoProfile_AllEditNotAllowed_Desc2"
                [number]="texts.zorvDialPadNumber"
              />
            }
          </main>
          @if (isOpen) {
            <div class="page-actions">
              <notice-box kind="bad" [text]="isRefused ? texts.Err_DemoProfile_StepUp : ''" />
              <zorv-button
                [text]="texts.Link_DemoProfile_Edit"
                [spinnerBtn]="isAsking"
                (onTapEmitter)="editProfile(held)"
              />
            </div>
          }
        } @else {
          <main class="page-body">
            <loading-state
              [of]="details"
              [failure]="texts.Err_DemoProfile_UnableToLoad"
              [retry]="texts.Err_DemoProfile_UnableToLoadRetry"
            />
          </main>
        }
      </zorv-page>
    }
  `,
  styles: `
    .confirm {
      display: grid;
      gap: var(--space-3);
    }

    zorv-label-value {
      white-space: pre-line;
      overflow-wrap: anywhere;
    }

    .link {
      display: block;
      text-align: start;
    }
  `,
})
export class DemoUpdate100Component {
  private readonly service = inject(DemographicUpdateService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly signingSetUp = inject(SigningSetUp);
  private readonly stepUp = inject(StepUp);
  private readonly destroyRef = inject(DestroyRef);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('DemoUpdate_100');
  /**
   * Templates reach only what the class holds, so these two imported functions are handed on as
   * fields.
   */
  readonly isAnyOpen = isAnyOpen;
  readonly sectionsOf = sectionsOf;
  /**
   * Read once, when the page is built. An account without a number adds nothing, so numbers 12,
   * none and 34 give "12, 34". With no card number at all the text is empty, and the template then
   * leaves out the whole paragraph, even where the rules ask for it.
   */
  readonly creditCardNumber = accountsIn(inject(AppStore).getCustomerProfile(), categories.cards)
    .flatMap(({ accountNumber }) => accountNumber ?? [])
    .join(', ');
  /**
   * The same object that the forms and the result pages use. The proof and the draft written here
   * are how this page hands over to them, since the routing call carries no data.
   */
  readonly state = contactRoad.state;
  /**
   * Takes a function rather than a request under way, because the profile may have to be asked for
   * again after a confirmation with an unknown outcome.
   */
  readonly details = new Loading(() => this.service.getProfileDetails());
  /** Until the customer has proved who he is, or has let it be. */
  isAsking = false;
  /**
   * Set when the proof or its set-up fails, and cleared when the next attempt starts, so an old
   * message doesn't stand beside a new try.
   */
  isRefused = false;
  /** He can't confirm again on this visit. */
  hasFailed = false;

  constructor() {
    tellPage(this.analytics, 'demoupdate100');
  }

  onConfirm(): void {
    tellConfirm(this.analytics);
    const { confirmation } = this.state;
    // Of the outcomes handled here, "done" leads to the result page, which speaks of a
    // confirmation because no update has a reply. "refused" disables the button and shows the
    // error. "unknown" leaves the customer on this page with the button usable.
    confirmation.send(this.service.confirmProfileDetails()).subscribe(({ kind }) => {
      if (kind === 'done') this.animation.routingService('forward', '', steps.updated);
      this.hasFailed = kind === 'refused';
      if (kind === 'unknown') {
        // The bank says whether it still wants to know.
        confirmation.renew();
        // The card with the button depends on isConfirmationDue in the profile. If the first
        // request did arrive after all, the fresh profile can take the card away; if not, he can
        // send it again.
        this.details.again();
      }
    });
  }

  /**
   * Reached from the main button and from the links within the rows, so it has to guard itself: a
   * second tap while a proof is under way does nothing. With a proof already given on this visit,
   * the form opens at once.
   */
  editProfile(held: Held): void {
    if (this.isAsking) return;
    if (this.state.isProven) return this.openEditiProfile(held);
    this.isAsking = true;
    this.isRefused = false;
    // Setting up signing comes first, and only "success" goes on to the proof. "left" is dropped,
    // so walking away shows no error; any other outcome is turned into an error to reach the
    // handler below. An empty result of the proof is dropped in the same way as "left". finalize
    // frees the button however the stream ends, and takeUntilDestroyed keeps a late proof from
    // opening the form once the page is gone.
    this.signingSetUp
      .whereNeeded()
      .pipe(
        filter((outcome) => outcome !== 'left'),
        switchMap((outcome) =>
          outcome === 'success'
            ? this.stepUp.begin({ group: 'authentication', screen: proofFor })
            : throwError(() => new Error('The soft token could not be set up')),
        ),
        filter(Boolean),
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: () => {
          // Remembered before the form opens, so that coming back here for another change doesn't
          // ask for the proof again while the visit's state lasts.
          this.state.isProven = true;
          this.openEditiProfile(held);
        },
        error: () => (this.isRefused = true),
      });
  }

  private openEditiProfile(held: Held): void {
    // Must come before the routing: currentDraft throws when the state has no draft. Each call
    // makes a new one from the profile as held, so edits left in an earlier draft are not carried
    // over.
    this.state.draft = new Draft(held);
    // Compared with true on purpose, as the rules come from a market's document: a missing flag,
    // or a value such as the text "true", leads to the ordinary form.
    const isWithCodes = held.rules.demographic_RouteTo201 === true;
    this.animation.routingService('forward', '', isWithCodes ? steps.editWithCodes : steps.edit);
  }
}
