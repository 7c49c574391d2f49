/*
 * Lists the agreements still due, lets the customer open them one by one and sends them to the
 * bank in a single update. What is due, given and opened lives in agreementRoad.state, which the
 * reading screen shares, so progress outlasts the way there and back. The bank's answer fills due;
 * canOpen and canConfirm then decide from the state which rows and whether the button can be used.
 * Once the update is done, or when nothing was due, he goes on to the order named in the address,
 * or leaves if it names no share.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { tap } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { screenSubmission } from '#core/step-up/submission';
import { StockAgreementsApi } from '../../shared/stock-agreements-api';
import {
  agreedTo,
  type Agreement,
  agreementsDue,
  asksInvestor,
  canConfirm,
  canOpen,
  consentTextIds,
} from '../agreements';
import { agreementRoad, steps } from '../road';
import { tradeTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** What the customer agrees to before he can trade: he reads one after the other, and confirms them together. */
@Component({
  selector: 'stock-agreements',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" [attr.inert]="agreeing.isBusy ? '' : null" />
        <main class="page-body" [attr.inert]="agreeing.isBusy ? '' : null">
          @if (loading.value) {
            @if (state.due.length) {
              <p>{{ texts.Txt_Why }}</p>
              <div class="card">
                @for (one of state.due; track one.id) {
                  @let isGiven = state.given.includes(one.id);
                  <button
                    type="button"
                    list-row
                    [icon]="isGiven ? 'tick' : 'document'"
                    [disabled]="!canOpen(one, state)"
                    (click)="open(one)"
                  >
                    {{ texts[consentTextIds[one.id]] }}
                    <small>{{ isGiven ? texts.Txt_Given : texts.Txt_ToRead }}</small>
                  </button>
                }
              </div>
              @if (asksInvestor(state.due)) {
                <fieldset class="card">
                  <legend>{{ texts.Lbl_Private }}</legend>
                  @for (isPrivate of [true, false]; track isPrivate) {
                    <label>
                      <input
                        type="radio"
                        class="tick-box"
                        name="private"
                        [checked]="state.isPrivate === isPrivate"
                        (change)="state.isPrivate = isPrivate"
                      />
                      {{ isPrivate ? texts.Txt_Private : texts.Txt_Professional }}
                    </label>
                  }
                  <label>
                    <input
                      #signature
                      type="checkbox"
                      class="tick-box"
                      [checked]="state.hasSigned"
                      (change)="state.hasSigned = signature.checked"
                    />
                    {{ texts.Txt_Signature }}
                  </label>
                </fieldset>
                <notice-box kind="warn" [text]="state.isPrivate ? '' : texts.Txt_NotForProfessionals" />
              }
            } @else {
              <p class="empty-list">{{ texts.Txt_AllGiven }}</p>
            }
          } @else {
            <loading-state [of]="loading" [failure]="texts.Err_Load" />
          }
        </main>
        @if (loading.value) {
          <div class="page-actions">
            <notice-box kind="bad" [text]="error" />
            <zorv-button
              [text]="state.due.length ? texts.Btn_Agree : texts.Btn_GoOn"
              [disabled]="!canConfirm(state)"
              [spinnerBtn]="agreeing.isBusy"
              (onTapEmitter)="confirm(texts)"
            />
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    legend {
      font-weight: 600;
    }

    label {
      align-items: start;
      padding-top: var(--space-4);
    }
  `,
})
export class StockAgreements {
  private readonly animation = inject(AnimationService);
  private readonly stocks = inject(StockAgreementsApi);
  /**
   * Taken once at construction and kept whole, so that goOn can hand on parameters that this
   * screen itself doesn't know.
   */
  private readonly address = inject(ActivatedRoute).snapshot.queryParams;
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('ExchangeConsent');
  protected readonly asksInvestor = asksInvestor;
  protected readonly canConfirm = canConfirm;
  protected readonly canOpen = canOpen;
  protected readonly consentTextIds = consentTextIds;
  /**
   * Holds his ticks and choices as well: the private or professional use and the signature are
   * written into it straight from the template.
   */
  protected readonly state = agreementRoad.state;
  /**
   * While it is busy the header and the body are inert and the button spins, so the answers can't
   * change under a running update.
   */
  protected readonly agreeing = screenSubmission();
  protected error = '';
  /**
   * Only due is replaced by the bank's reply. The ids in given are left alone, so agreements he
   * has already read keep their tick when the list is loaded again.
   */
  protected readonly loading = new Loading(() =>
    this.stocks
      .retrieveCustomerAgreement()
      .pipe(tap((agreement) => (this.state.due = agreementsDue(agreement)))),
  );

  constructor() {
    tradeTags().open('exchange-consent');
  }

  protected open(agreement: Agreement): void {
    // Has to be set before the navigation, because the next screen draws nothing without an opened
    // agreement.
    this.state.opened = agreement;
    this.animation.routingService('upward', '', steps.agreement);
  }

  protected confirm(texts: Texts['ExchangeConsent']): void {
    // Relies on the button, which is disabled until canConfirm(state) holds. The method itself
    // looks only at whether anything is due.
    const { due } = this.state;
    // With nothing due the same button reads as going on, and there is no update to send.
    if (!due.length) return this.goOn();
    // Clears the reason of an earlier refusal before the next attempt.
    this.error = '';
    this.agreeing.send(this.stocks.updateCustomerAgreement(agreedTo(due))).subscribe((outcome) => {
      // Only a confirmed update leads on to the order.
      if (outcome.kind === 'done') this.goOn();
      // It isn't known whether the bank has stored the agreements, so he is neither led on to the
      // order nor asked to confirm again, but taken home.
      if (outcome.kind === 'unknown') this.wayBack.leave(home);
      // He stays here and can try again. A reason that the texts know for this refusal wins over
      // the general Err_Agree.
      if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_Agree;
    });
  }

  /** To the order that he had in mind, with all that the address says of it, or back to where he was. */
  private goOn(): void {
    // Without a share there is no order to lead to; steps.find is the address handed to the way
    // back.
    if (!this.address['stockCode']) return this.wayBack.leave(steps.find);
    // With stockCode NWND, side SELL and accountId joint this gives
    // ebrokerage/trade-now-300?stockCode=NWND&side=SELL&accountId=joint. The guard `begin` reads
    // these names again and keeps the accountId as tappedId, so they must pass unchanged.
    this.wayBack.replace(`${steps.order}?${new URLSearchParams(this.address)}`);
  }
}
