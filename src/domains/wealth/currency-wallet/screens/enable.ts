/*
 * Explains the wallet and takes the customer through giving one to a debit card. The cards are
 * loaded first, and if the one in question has a wallet already, he is led on to the settings.
 * Otherwise the button leads, as far as needed, through a choice of card, a question and choices
 * of account to a single request. That path lives in `card`, `picked` and `choice`: `take` starts
 * it afresh and `goOn` decides after each pick whether to ask again or send. A reply swaps the
 * template to the result page, while a refusal opens a sheet with a retry.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { tap } from 'rxjs';
import { fillIn } from '#base/text';
import type { Enrolment, WalletAccount, WalletCard } from '../../shared/wallet-api';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { WalletAccountSelectionComponent } from '../parts/account-sheet';
import { CardSheet } from '../parts/card-sheet';
import { steps } from '../steps';
import { walletTags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import {
  accountsFor,
  drawnOnNow,
  NwalletApiService,
  hasWallet,
  leftOut,
  nextChoice,
  notLinkedTo,
} from '../wallets';

/** Customers of these segments are told of it in words of their own. */
const segments = ['DUX', 'DUY', 'DUZ', 'KOV'] as const;

/** What a wallet is, and the button that gives one to a debit card. */
@Component({
  selector: 'wallet-enrolment',
  imports: [AsyncPipe, CardSheet, controls, WalletAccountSelectionComponent],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        @if (enrolment.reply; as reply) {
          <main class="page-body">
            <result-message [title]="texts.Hdr_Done" [text]="texts.Txt_Done" />
            <div class="card">
              @for (account of linked(reply); track account.accountId) {
                <div list-row icon="account">
                  {{ account.accountName }}
                  <small>{{ account.displayAccountNumber }}</small>
                  <strong end>{{ money(account.currencyCode, account.accountBalance) }}</strong>
                </div>
              }
            </div>
            <notice-box kind="warn" [text]="missing(reply, texts)" />
          </main>
          <div class="page-actions">
            <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="showSettings()" />
          </div>
        } @else {
          <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
          <main class="page-body">
            <div class="page-message">
              <line-icon class="picture" name="wallet" />
              <h2>{{ texts.Segments[segment].title }}</h2>
              <p>{{ texts.Segments[segment].text }}</p>
            </div>
            <div class="card">
              <button type="button" list-row icon="phone" (click)="showVideo(texts)">
                <span [markup]="texts.Txt_ShowVideo | safeMarkup"></span>
              </button>
              <button type="button" list-row icon="document" (click)="openTerms(texts, terms.innerText)">
                <span #terms [markup]="texts.Link_Terms | safeMarkup"></span>
              </button>
            </div>
            @if (cards.value; as all) {
              @if (all.length === 0) {
                <notice-box [text]="texts.Txt_NoCard" />
              } @else if (free.length === 0) {
                <notice-box [text]="texts.Txt_NoAccount" />
              }
            } @else {
              <loading-state [of]="cards" [failure]="texts.Err_Load" />
            }
          </main>
          <div class="page-actions">
            @if (cards.value?.length && free.length === 0) {
              <zorv-button [text]="texts.Btn_AddCurrency" (onTapEmitter)="addCurrency()" />
            } @else {
              <zorv-button
                [text]="texts.Btn_TurnOn"
                [disabled]="free.length === 0"
                [spinnerBtn]="enrolment.isBusy"
                (onTapEmitter)="turnOn(texts)"
              />
            }
          </div>
          <card-sheet
            [isOpen]="isChoosing"
            [cards]="free"
            (chosen)="consider($event)"
            (closed)="isChoosing = false"
          />
          <nwallet-enrollment-200
            [multipleFCYAccountList]="choice"
            (closeAccountSelection)="accountSelectionOnClose($event, texts)"
            (backButtonClicked)="choice = undefined"
          />
          @if (sheets$ | async; as words) {
            <question-sheet
              [status]="isAsking"
              [title]="words.Hdr_TurnOn"
              [text]="fillIn(words.Txt_TurnOn, { card: card?.displayCardNumber })"
              [yesText]="words.Btn_TurnOn"
              [noText]="words.Btn_Cancel"
              (yes)="agree(texts)"
              (no)="isAsking = false"
            />
            <question-sheet
              [status]="hasFailed"
              [title]="words.Txt_Wrong | safeMarkup"
              [text]="reason(words)"
              [yesText]="words.nWallet_Retry"
              [noText]="words.nWallet_ok"
              (yes)="retry(texts)"
              (no)="closeError()"
            />
          }
        }
      </zorv-page>
    }
  `,
})
export class WalletEnrolmentComponent {
  private readonly animation = inject(AnimationService);
  private readonly app = inject(AppService);
  private readonly common = inject(CommonService);
  private readonly phone = inject(BridgeService);
  private readonly wallets = inject(NwalletApiService);
  private readonly profile = inject(AppStore).getCustomerProfile();
  private readonly tags = walletTags(this.profile);
  /** Whoever comes from the settings has chosen it there. */
  private readonly cardId = inject(ActivatedRoute).snapshot.queryParamMap.get('cardId');
  /**
   * Only the presence of the parameter counts: even `isAwaited=false` in the address would make
   * this true.
   */
  private readonly isAwaited = inject(ActivatedRoute).snapshot.queryParamMap.has('isAwaited');
  protected readonly wayBack = inject(WayBack);
  protected readonly money = inject(AppUtils).formatCurrencyHelper;
  protected readonly texts$ = loadTexts('enrollment100');
  protected readonly sheets$ = loadTexts('sheets');
  /**
   * The check runs on each load that succeeds. It is a side effect only, and the cards go on to
   * the page unchanged.
   */
  protected readonly cards = new Loading(() =>
    this.wallets.cards().pipe(tap((cards) => this.leadOnWhoeverHasOne(cards))),
  );
  /**
   * The template picks its page by the reply in here, and `reason` reads the refusal.
   */
  protected readonly enrolment = screenSubmission<Enrolment>();
  protected readonly fillIn = fillIn;
  /**
   * The first match in the order of `segments` wins, and it may stand anywhere in the customer's
   * segment. Without a profile or a match it is 'usual', so texts.Segments needs an entry for that
   * as well.
   */
  protected readonly segment =
    segments.find((one) => this.profile?.customerSegment?.includes(one)) ?? 'usual';
  protected isChoosing = false;
  /** Whether it is the right one of several cards. */
  protected isAsking = false;
  protected hasFailed = false;
  /** The accounts among which he is to choose now. */
  protected choice?: readonly WalletAccount[];
  /**
   * Stays set after a refusal, since `retry` and `wanted` still need it.
   */
  protected card?: WalletCard;
  /** Those that he has chosen. */
  private picked: readonly string[] = [];

  constructor() {
    this.tags.open();
  }

  /**
   * The order counts: with both isAwaited and a cardId in the address, he goes back to where he is
   * awaited and not to the settings.
   */
  protected showSettings(): void {
    if (this.isAwaited) this.wayBack.leave();
    else if (this.cardId) this.animation.routingService('backward', '', steps.settings);
    else this.wayBack.replace(steps.settings);
  }

  /** The cards that can get a wallet, and have something to draw on. */
  protected get free(): readonly WalletCard[] {
    // A card whose accounts aren't told stays in, as the bank may choose them by itself. With
    // nothing to link, a card is therefore free if areAccountsTold is false, and not free if it is
    // true. Until the cards are loaded the list is empty, which keeps the button disabled.
    const free = (this.cards.value ?? []).filter(
      (card) => !hasWallet(card) && (!card.areAccountsTold || notLinkedTo(card).length > 0),
    );
    // If the card from the address isn't free, the result is empty. It doesn't fall back to the
    // others, so no card is offered that he didn't ask about.
    return this.cardId ? free.filter(({ cardId }) => cardId === this.cardId) : free;
  }

  protected showVideo({ Link_NWallet_Video }: Texts['enrollment100']): void {
    this.tags.tap('video');
    // A relative link in the texts is made absolute against the page's base address; an absolute
    // one stays as it is.
    const address = new URL(Link_NWallet_Video, document.baseURI).href;
    // Without an error handler, RxJS would report a failed video as an unhandled error.
    this.phone.playR47Video(address).subscribe({ error: () => undefined });
  }

  protected openTerms({ Url_Terms }: Texts['enrollment100'], docTitle: string): void {
    this.common.openPDF({ docTitle, docUrl: Url_Terms });
  }

  protected addCurrency(): void {
    this.app.navigateWithDeeplink('QXPEFXADDCURRENCY');
  }

  protected turnOn(texts: Texts['enrollment100']): void {
    this.tags.tap('turnOn');
    // Two entries are enough to tell whether there is a choice. A single card skips both the card
    // sheet and the question.
    const [first, second] = this.free;
    if (second) this.isChoosing = true;
    else if (first) this.take(first, texts);
  }

  /**
   * Sends nothing yet. The card is set before the question opens, because its number is filled
   * into the question's text.
   */
  protected consider(card: WalletCard): void {
    this.isChoosing = false;
    this.card = card;
    this.isAsking = true;
  }

  protected agree(texts: Texts['enrollment100']): void {
    this.isAsking = false;
    if (this.card) this.take(this.card, texts);
  }

  protected accountSelectionOnClose({ accountId }: WalletAccount, texts: Texts['enrollment100']): void {
    // Picks add up over several rounds, as `goOn` may come back with a further list to choose
    // from.
    this.picked = [...this.picked, accountId];
    this.goOn(texts);
  }

  /**
   * Sends the same card and the same picks without asking again, for a refusal leaves both alone.
   */
  protected retry(texts: Texts['enrollment100']): void {
    this.hasFailed = false;
    this.tags.tap('retry');
    this.enrolInNomara(texts);
  }

  /**
   * The picks stay for now, but turning on again goes through `take`, which empties them.
   */
  protected closeError(): void {
    this.hasFailed = false;
    this.tags.tap('close');
  }

  /** Why the last try has come to nothing. */
  protected reason(words: Texts['sheets']): string {
    // The comparison is strict: a status of null gives the offline text, while a number, or no
    // refusal at all, gives Txt_Unchanged.
    return this.enrolment.refusal?.status === null ? words.Err_Offline : words.Txt_Unchanged;
  }

  /** All that he wanted, unless the bank says which of them, or has chosen them by itself. */
  protected linked(enrolment: Enrolment): readonly WalletAccount[] {
    const drawnOn = drawnOnNow(enrolment);
    // Nothing was asked for by name, so the accounts in the reply are all there is to show.
    if (this.wanted.length === 0) return drawnOn;
    // Without accountDetails `ids` is undefined, and `?? true` lets all wanted accounts through.
    // Say he wanted A and B: if drawnOnNow finds only B, B is shown; if the reply has no
    // accountDetails, both are; if it has them but none is drawn on, neither is.
    const ids = enrolment.accountDetails && drawnOn.map(({ accountId }) => accountId);
    return this.wanted.filter(({ accountId }) => ids?.includes(accountId) ?? true);
  }

  protected missing(reply: Enrolment, { Txt_LeftOut }: Texts['enrollment100']): string {
    // With nothing left out the joined text is empty, and the `&&` below hands on that empty text
    // instead of a sentence without numbers.
    const accounts = leftOut(reply, this.wanted)
      .map(({ displayAccountNumber }) => displayAccountNumber)
      .join(', ');
    return accounts && fillIn(Txt_LeftOut, { accounts });
  }

  private leadOnWhoeverHasOne(cards: readonly WalletCard[]): void {
    // Without a cardId in the address every card is meant, so a wallet on any of them leads on.
    // With one, a wallet on another card doesn't matter.
    const isMeant = ({ cardId }: WalletCard) => !this.cardId || cardId === this.cardId;
    if (cards.some((card) => isMeant(card) && hasWallet(card))) this.showSettings();
  }

  /**
   * Worked out anew at each read, so the request and the result page go by the same card and
   * picks. Changing either of them after sending would change what the result page lists.
   */
  private get wanted(): readonly WalletAccount[] {
    return this.card ? accountsFor(notLinkedTo(this.card), this.picked) : [];
  }

  private take(card: WalletCard, texts: Texts['enrollment100']): void {
    // Picks hold for one card and one round. Those left from a round that was broken off would
    // otherwise count as answers for this card.
    this.card = card;
    this.picked = [];
    this.goOn(texts);
  }

  private goOn(texts: Texts['enrollment100']): void {
    // Undefined does two things: it shuts the account sheet, and it means that nothing is left to
    // ask, so the request goes out. As long as there is a list, the next step waits for
    // accountSelectionOnClose.
    this.choice = this.card && nextChoice(this.card, notLinkedTo(this.card), this.picked);
    if (!this.choice) this.enrolInNomara(texts);
  }

  private enrolInNomara({ Txt_WhereToLook }: Texts['enrollment100']): void {
    if (!this.card) return;
    const plan = this.wallets.enrolment(this.card, this.wanted, Txt_WhereToLook, 'screens');
    this.enrolment.send(plan).subscribe((outcome) => {
      // An unknown outcome is not handled as a refusal: he leaves the page and gets no error
      // sheet, so no retry is offered.
      if (outcome.kind === 'unknown') this.wayBack.leave();
      if (outcome.kind !== 'refused') return;
      this.hasFailed = true;
      // Reached by refusals only, for the return above has sorted out the other outcomes. Success
      // needs no step here, as the template reacts to the reply.
      this.tags.cannotProceed(outcome.why.customCode);
    });
  }
}
