/*
 * Shows one offer and takes the customer's answer to it. Three views share the template: the
 * outcome once status is set, the reason form while isDeclining holds, and otherwise the offer
 * with its buttons. Accepting and declining both end in answer(), which reads the offer's ids from
 * the address, sends them through the service and turns the kind of result into status, hasFailed
 * or the way home.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { forkJoin } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { home } from '#core/routing/home';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { CustUpgradeService, type OfferStatus } from './cust-upgrade-service';
import { type Reason, ReasonForm } from './reason-form';
import { loadTexts } from './texts';

/**
 * The customer accepts an offer, or declines it and says why. The address names it: `campaignId`, `waveId`, and
 * `kind=downgrade` when it leads to fewer services.
 */
@Component({
  selector: 'cust-upgrade-offer',
  imports: [AsyncPipe, controls, ReasonForm],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        @if (status) {
          @let outcome = texts.offer[status];
          <main class="page-body">
            <result-message [title]="outcome.header" [text]="outcome.text" />
          </main>
          <div class="page-actions">
            <zorv-button [text]="texts.answer.Btn_Done" (onTapEmitter)="goHome()" />
          </div>
        } @else if (isDeclining) {
          <reason-form
            [isBusy]="sending.isBusy"
            [error]="hasFailed ? texts.answer.Err_NotSent : ''"
            (reason)="answer('DECLINED', texts.answer.Txt_WhereToLook, $event)"
            (back)="turnTo(false)"
          />
        } @else {
          <main class="page-body">
            <h1>{{ texts.offer.Hdr_Offer }}</h1>
            <p>{{ texts.offer.Txt_Offer }}</p>
            @if (texts.offer.Txt_Changes.length > 0) {
              <ul class="card">
                @for (change of texts.offer.Txt_Changes; track change) {
                  <li list-row>{{ change }}</li>
                }
              </ul>
            }
            <notice-box kind="bad" [text]="hasFailed ? texts.answer.Err_NotSent : ''" />
          </main>
          <div class="page-actions">
            <zorv-button
              [text]="texts.offer.Btn_Accept"
              [spinnerBtn]="sending.isBusy"
              (onTapEmitter)="answer('INTERESTED', texts.answer.Txt_WhereToLook)"
            />
            <button
              type="button"
              class="button button-quiet"
              [disabled]="sending.isBusy"
              (click)="turnTo(true)"
            >
              {{ texts.offer.Btn_Decline }}
            </button>
            <button type="button" class="button button-quiet" (click)="goHome()">
              {{ texts.answer.Btn_Later }}
            </button>
          </div>
        }
      </zorv-page>
    }
  `,
})
export class Offer {
  private readonly service = inject(CustUpgradeService);
  private readonly store = inject(AppStore);
  private readonly wayBack = inject(WayBack);
  /**
   * Read once from the snapshot: a query that changes while this instance stays on screen doesn't
   * reach it.
   */
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  /**
   * forkJoin emits when both loads have completed, so the template never has one set of texts
   * without the other. Only the exact word 'downgrade' picks those texts; another kind, or none,
   * gets the upgrade.
   */
  readonly texts$ = forkJoin({
    offer: loadTexts(this.address.get('kind') === 'downgrade' ? 'downgrade' : 'upgrade'),
    answer: loadTexts('answer'),
  });

  readonly sending = screenSubmission();
  isDeclining = false;
  hasFailed = false;
  /** The answer, once the bank has it. */
  status?: OfferStatus;

  /** To the reasons, or back to the offer: what went wrong there is of no interest here. */
  turnTo(isDeclining: boolean): void {
    this.isDeclining = isDeclining;
    this.hasFailed = false;
  }

  /**
   * Accepting passes no reason, so code and text go out as empty strings. Declining passes what
   * the form emitted.
   */
  answer(status: OfferStatus, whereToLook: string, { code, text }: Reason = { code: '', text: '' }): void {
    // The route's guard asks for campaignId but not for waveId, so an address without a wave is
    // answered with an empty waveId.
    const answer = {
      campaignId: this.address.get('campaignId') ?? '',
      waveId: this.address.get('waveId') ?? '',
      offerStatus: status,
      reasonCode: code,
      reasonText: text,
    };
    this.hasFailed = false;
    this.sending.send(this.service.updateCopsOfferStatus(answer, whereToLook)).subscribe(({ kind }) => {
      // A refusal leaves status and isDeclining as they were, so the customer stays on the view he
      // answered from and reads Err_NotSent there.
      this.hasFailed = kind === 'refused';
      if (kind === 'done') this.status = status;
      // The dashboard asks anew which offers there are.
      this.store.addCustStore('nboRefreshRequired', true);
      // Neither the outcome nor the error would be known to be true here, so he sees neither and
      // leaves.
      if (kind === 'unknown') this.goHome();
    });
  }

  goHome(): void {
    this.wayBack.leave(home);
  }
}
