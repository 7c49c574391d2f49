/*
 * Shows one card's wallet and its auto top-up as two switches and sends the changes to which the
 * customer agrees. The cards load into `cards`, and every load, pick or answer ends in `show`,
 * which sets the switches from the card itself. Turning a switch moves it on the screen alone: it
 * opens the question sheet, or leads to the enrolment screen where a wallet is wanted. `agree`
 * then sends the plan, while `keep` puts the switch back. A change that is done rewrites the card
 * held here, and one of unknown outcome loads the cards again.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { tap } from 'rxjs';
import { proposed } from '#base/told';
import type { WalletCard } from '../../shared/wallet-api';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { type Plan, screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { CardSheet } from '../parts/card-sheet';
import { steps } from '../steps';
import { walletTags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { NwalletApiService, hasWallet, linkedTo, topsUp } from '../wallets';

/**
 * Declaration merging adds this flag to the shared configuration type. It is optional, so a
 * configuration without it counts as off in `openSeeBenefits`.
 */
declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** The benefits of the wallet stand in its terms. */
    isGWSeeBenefitsLinkEnabled?: boolean;
  }
}

type Words = Texts['settings100'];

/** What a card's wallet draws on, its auto top-up, and the way to end it. */
@Component({
  selector: 'wallet-settings',
  imports: [AsyncPipe, CardSheet, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (!cards.value) {
            <loading-state [of]="cards" [failure]="texts.Err_Load" />
          } @else if (card) {
            <div class="card">
              @if (cards.value.length > 1) {
                <button type="button" list-row icon="card" (click)="isChoosing = true">
                  {{ texts.Lbl_Card }} {{ card.displayCardNumber }}
                  <span end>{{ texts.Btn_OtherCard }}</span>
                </button>
              } @else {
                <div list-row icon="card">{{ texts.Lbl_Card }} {{ card.displayCardNumber }}</div>
              }
              <zorv-switch
                [toggleSwitchLabel]="texts.Lbl_Switch"
                [toggleState]="isSwitchedOn"
                (toggleOutPut)="turn($event.switchState)"
              />
              <button type="button" list-row icon="star" (click)="openSeeBenefits(texts)">
                {{ texts.Hyplink_ForexGWAutoTopUp_SeeBenefits }}
              </button>
            </div>
            <notice-box kind="bad" [text]="error(texts)" />
            @if (hasWallet(card)) {
              <h2>{{ texts.Lbl_Accounts }}</h2>
              <div class="card">
                @for (account of linkedTo(card); track account.accountId) {
                  <div list-row icon="account">
                    {{ account.accountName }}
                    <small>{{ account.displayAccountNumber }}</small>
                    <small>
                      {{ texts.Lbl_GWSetting_AutoTopUp_AvailableBalance }}:
                      {{ money(account.currencyCode, account.accountBalance) }}
                    </small>
                  </div>
                }
                <button type="button" list-row icon="cash" (click)="openBalances()">
                  {{ texts.Btn_Balances }}
                </button>
              </div>
              <div class="card">
                <zorv-switch
                  [toggleSwitchLabel]="texts.Lbl_TopUp"
                  [toggleState]="isToppedUp"
                  (toggleOutPut)="switchAutTopUpToggleHandler($event.switchState)"
                />
                <small>{{ texts.Txt_TopUp }}</small>
                <button type="button" list-row icon="document" (click)="openAutoTopUpTNC(texts)">
                  <span [markup]="texts.Txt_ForexGWAutoTopUp_Enable_TnC | safeMarkup"></span>
                </button>
              </div>
            } @else {
              <p>{{ texts.Txt_Off }}</p>
            }
            @let asked = texts.Questions[question];
            <question-sheet
              [status]="isAsking"
              [title]="asked.title"
              [text]="asked.text"
              [yesText]="asked.yes"
              [noText]="texts.Btn_Cancel"
              (yes)="agree(texts)"
              (no)="keep()"
            />
            <card-sheet
              [isOpen]="isChoosing"
              [cards]="cards.value"
              (chosen)="change($event)"
              (closed)="isChoosing = false"
            />
          } @else {
            <p class="empty-list">{{ texts.Txt_NoCard }}</p>
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class WalletSettingsComponent {
  private readonly address = inject(ActivatedRoute);
  private readonly animation = inject(AnimationService);
  private readonly app = inject(AppService);
  private readonly common = inject(CommonService);
  private readonly wallets = inject(NwalletApiService);
  private readonly store = inject(AppStore);
  /**
   * Has to stand below `store`, as fields are set in the order in which they are written.
   * `walletTags` injects as well, which works here because field initialisers run in an injection
   * context.
   */
  private readonly tags = walletTags(this.store.getCustomerProfile());
  /**
   * One submission serves both switches, so `error` shows a refusal of either in the same notice.
   */
  private readonly submission = screenSubmission();
  protected readonly wayBack = inject(WayBack);
  protected readonly money = inject(AppUtils).formatCurrencyHelper;
  protected readonly texts$ = loadTexts('settings100');
  /**
   * A template reaches only members of its class, so the imported functions are held as fields.
   */
  protected readonly hasWallet = hasWallet;
  protected readonly linkedTo = linkedTo;
  /** After an unknown outcome, this is where the customer looks. */
  protected readonly cards = new Loading(() =>
    this.wallets.cards().pipe(
      tap((cards) => {
        // The reload after an unknown outcome passes here as well, so the next change begins with
        // a renewed submission and the bank's newest word on the cards.
        this.submission.renew();
        // A reload brings new objects, so the card on view is found again by its id. At the first
        // load there is none yet, and the proposal decides. Without a proposal `card` stays
        // undefined, and the template says that there is no card.
        this.show(cards.find(({ cardId }) => cardId === this.card?.cardId) ?? proposed(cards, hasWallet));
      }),
    ),
  );
  /**
   * Has to be the very object that stands in `cards.value`: `send` compares by identity, and a
   * copy would not be replaced in the list.
   */
  protected card?: WalletCard;
  /** As the customer has turned the switches. They go back unless the bank agrees. */
  protected isSwitchedOn = false;
  protected isToppedUp = false;
  protected isAsking = false;
  /** It stays while the sheet sinks. */
  protected question: keyof Words['Questions'] = 'end';
  protected isChoosing = false;

  /** A card without a wallet gets one where everybody's first does. */
  protected turn(isOn: boolean): void {
    // The new position is taken over even before the bank knows of it. Otherwise the way back
    // would set the binding to the value it already has, and Angular would not pass it on to the
    // switch.
    this.isSwitchedOn = isOn;
    // Only turning off asks here. Turning on sends nothing from this screen.
    if (!isOn) this.ask('end');
    else if (this.card) this.enable(this.card);
  }

  protected switchAutTopUpToggleHandler(isOn: boolean): void {
    this.isToppedUp = isOn;
    this.ask(isOn ? 'topUpOn' : 'topUpOff');
  }

  protected keep(): void {
    // The sheet serves three questions, but only a wallet that is kept is reported.
    if (this.question === 'end') this.tags.keep();
    this.isAsking = false;
    // Undoes the turn of the switch, as the card itself has not changed.
    this.show(this.card);
  }

  protected agree({ Txt_WhereToLook }: Words): void {
    this.isAsking = false;
    // Both are taken as they stand at the tap, because the answer comes later and the customer may
    // have moved on by then.
    const { card, question } = this;
    if (!card) return;
    // For 'topUpOn' the plan asks for the top-up, and success marks the card 'ENROLLED', which
    // `topsUp` reads as on. For 'topUpOff' both are the reverse.
    const isOn = question === 'topUpOn';
    if (question === 'end')
      this.send(this.wallets.end(card, Txt_WhereToLook), card, { cardEnrollmentStatus: 'DISENROLLED' });
    else
      this.send(this.wallets.topUp(card, isOn, Txt_WhereToLook, 'screens'), card, {
        autoTopUpIndicator: isOn ? 'ENROLLED' : 'DISENROLLED',
      });
  }

  protected change(card: WalletCard): void {
    this.isChoosing = false;
    this.show(card);
  }

  protected error(texts: Words): string {
    const { refusal } = this.submission;
    // Without a refusal the notice gets an empty text. A refusal for which the texts hold no
    // reason falls back to the general one.
    return refusal ? (reasonIn(refusal, texts) ?? texts.Err_Change) : '';
  }

  protected openSeeBenefits(texts: Words): void {
    if (this.store.getGlobalConfig().functionsEligible.isGWSeeBenefitsLinkEnabled)
      this.openAutoTopUpTNC(texts);
    else this.app.navigateWithDeeplink('QXPEFXMARKETINGSCREEN');
  }

  protected openAutoTopUpTNC({ Lbl_TopUp: docTitle, Url_TopUpTerms }: Words): void {
    this.common.openPDF({ docTitle, docUrl: Url_TopUpTerms });
  }

  protected openBalances(): void {
    this.animation.routingService('forward', '', steps.balances);
  }

  private ask(question: keyof Words['Questions']): void {
    // Set before the sheet opens, so that it never shows the words of the question before.
    this.question = question;
    this.isAsking = true;
  }

  private enable({ cardId }: WalletCard): void {
    // Handed on from this screen's own address, so that the enrolment screen still knows of it. It
    // is null where the address has none.
    const isAwaited = this.address.snapshot.queryParamMap.get('isAwaited');
    this.animation.routingService('forward', '', steps.enable, { queryParams: { cardId, isAwaited } });
  }

  /** He may look at another card by the time that the bank answers. */
  private send(plan: Plan, meant: WalletCard, changed: Partial<WalletCard>): void {
    this.submission.send(plan).subscribe((outcome) => {
      // Nothing is assumed of the change. The reload sets the card and its switches through the
      // `tap` above, so `show` is not needed here.
      if (outcome.kind === 'unknown') return this.cards.again();
      if (outcome.kind === 'done') {
        // The next change is a new one and not a repeat of this.
        this.submission.renew();
        const card = { ...meant, ...changed };
        // A new array with only the changed card replaced, so the list in the card sheet agrees
        // with the screen. No reload is needed.
        this.cards.value = this.cards.value?.map((one) => (one === meant ? card : one));
        // If he has picked another card meanwhile, that one stays on view, and only the list
        // learns of the change.
        if (this.card === meant) this.card = card;
      }
      // Serves a refusal too: the card is unchanged then, so the switch goes back to where it was.
      this.show(this.card);
    });
  }

  /**
   * The one place that sets the switches from a card. Without a card both are off.
   */
  private show(card: WalletCard | undefined): void {
    this.card = card;
    this.isSwitchedOn = card !== undefined && hasWallet(card);
    this.isToppedUp = card !== undefined && topsUp(card);
  }
}
