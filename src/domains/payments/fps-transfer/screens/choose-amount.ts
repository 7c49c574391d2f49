/*
 * Takes the amount of a transfer, its currency and, for a gift, the notes it is made up of. The
 * page works on the state of the shared road: whatever is typed or chosen goes there at once, and
 * the getters derive amounts, notes and labels from it. Changes that matter to the rate end in a
 * new question to the live quote. A tap on the button asks the bank about the payee again, then
 * either shows a warning or goes on to the review. The payee and the paying account must be in the
 * state beforehand, or the page draws nothing.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { map, type Subscription } from 'rxjs';
import { type Decimal, isPositive } from '#base/money';
import { fillIn, holdsWords } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import type { Quote, Side } from '../../shared/payment';
import type { ReceivingBank } from '../receiving-bank';
import { LiveQuote } from '#business/live-quote';
import { ExchangeRate } from '../parts/exchange-rate';
import { FailureSheet } from '../parts/failure-sheet';
import { PayeeLine } from '../parts/payee-line';
import { RedEnvelope } from '../parts/red-envelope';
import { TransferPage } from '../parts/transfer-page';
import { amountsOf, fpsTransferRoad, inEach, isCrossCurrency, steps, wishOf } from '../road';
import { loadTexts, type Texts } from '../texts';
import { FpsTransferService } from '../fps-transfer-service';
import { type Wish, withNews, withNote } from '../transfers';

/** What is usually given, by currency. */
const banknotes: Readonly<Record<string, readonly number[]>> = {
  HKD: [20, 50, 100, 500, 1000],
  CNY: [10, 20, 50, 100],
};
/**
 * For a paying currency that has no entry in the table above.
 */
const otherNotes = [10, 20, 50, 100];

/**
 * A row without a bank is the payee's usual bank: the template offers such a row with a label
 * only, and choosing it empties the bank in the state.
 */
interface BankRow {
  readonly label: string;
  readonly bank?: ReceivingBank;
}

/**
 * The tuple is const so that both keep their literal types and fit Side.
 */
const [ofSource, ofPayee] = ['SOURCE_ACCOUNT_CURRENCY', 'DESTINATION_ACCOUNT_CURRENCY'] as const;

/** How much somebody gets, in which currency, and from which account. */
@Component({
  selector: 'choose-amount',
  imports: [AsyncPipe, controls, ExchangeRate, FailureSheet, PayeeLine, RedEnvelope, TransferPage],
  template: `
    @if ({ page: texts$ | async, bank: bankTexts$ | async, quoted: quote.now | async }; as shown) {
      @if (shown.page && payee && state.source; as source) {
        @let texts = shown.page;
        <transfer-page [title]="texts.Hdr_Amount" (back)="goBack()">
          <main class="page-body">
            <div class="card">
              <payee-line [label]="texts.Lbl_To" [payee]="payee" />
              <button type="button" list-row (click)="navigateToSrc()">
                <small>{{ texts.Lbl_From }}</small>
                {{ source.accountName }} {{ source.accountNumber }}
                <small
                  >{{ texts.Lbl_Available }}
                  {{ utils.formatCurrencyHelper(source.currencyCode, source.availableBalance) }}</small
                >
              </button>
            </div>

            @if (currencies.length > 1) {
              <zorv-custom-select
                [desc]="texts.Lbl_Currency"
                [options]="currencies"
                [chosen]="state.destCurrency"
                (newValue)="changeCurrency($event)"
              />
            }

            <zorv-textbox
              valueType="amount"
              [labelText]="isCrossCurrency ? texts.Lbl_Send : texts.Lbl_Amount"
              [currencySymbol]="source.currencyCode"
              [value]="textOf(ofSource)"
              (onChangeEmitter)="type($event, ofSource)"
            />
            @if (isCrossCurrency) {
              <zorv-textbox
                valueType="amount"
                [labelText]="texts.Lbl_RecipientGets"
                [currencySymbol]="state.destCurrency"
                [value]="textOf(ofPayee)"
                (onChangeEmitter)="type($event, ofPayee)"
              />
              <exchange-rate
                [quote]="quote"
                [source]="source.currencyCode"
                [destination]="state.destCurrency"
              />
            }

            @if (state.isAngbao) {
              <div class="notes" role="group" [attr.aria-label]="texts.Lbl_Notes">
                @for (note of notes; track note) {
                  <button
                    type="button"
                    [attr.aria-label]="source.currencyCode + ' ' + utils.amountFormatter(note)"
                    (click)="addNote(note)"
                  >
                    {{ utils.amountFormatter(note) }}
                  </button>
                }
              </div>
              @if (inEach) {
                <zorv-switch
                  [toggleSwitchLabel]="texts.Lbl_FPS_Angbao_InPairs"
                  [toggleState]="state.isInPairs"
                  (toggleOutPut)="state.isInPairs = $event.switchState"
                />
              }
              @if (showCash) {
                <red-envelope
                  [currency]="source.currencyCode"
                  [amount]="state.isInPairs ? inEach : sentAmount"
                  [isInPairs]="state.isInPairs"
                />
                <button type="button" class="link" (click)="closeCash()">{{ texts.Btn_CloseCash }}</button>
              }
            } @else {
              <list-field
                [label]="texts.Lbl_Bank"
                [labels]="{
                  search: texts.Txt_SearchBank,
                  noMatch: texts.Txt_NoBank,
                  failure: texts.Err_Banks,
                  chosen: shown.bank?.Txt_FPS610_Selected,
                }"
                [ask]="findBanks"
                [otherwise]="{ label: texts.Txt_UsualBank }"
                [chosen]="{ label: state.bank?.value ?? texts.Txt_UsualBank }"
                (chosenChange)="chooseBank($event)"
              />
            }
          </main>
          <div class="page-actions">
            <zorv-button
              [text]="texts.Btn_FPS_Send"
              [a11yAria]="spokenButton(texts)"
              [disabled]="!amounts"
              [spinnerBtn]="asking !== undefined && !asking.closed"
              (onTapEmitter)="makePayment()"
            />
          </div>
          <failure-sheet [why]="failure" (closed)="failure = undefined" />
          <question-sheet
            isWarning
            [status]="showFraudAlert"
            [title]="texts.Hdr_Fraud"
            [text]="
              fillIn(payee.isSuspicious ? texts.Txt_Suspicious : texts.Txt_Fraud, { name: payee.accountName })
            "
            [yesText]="texts.Btn_FraudContinue"
            [noText]="texts.Lbl_FPS200_FraudCancel"
            (yes)="makePaymentContinue()"
            (no)="showFraudAlert = false"
          />
        </transfer-page>
      }
    }
  `,
  styles: `
    .notes {
      display: flex;
      flex-wrap: wrap;
      justify-content: center;
      gap: var(--space-2);
    }

    .notes > button {
      min-width: 3.5rem;
      min-height: var(--touch);
      border: 1px solid var(--bad);
      border-radius: var(--radius-s);
      background: var(--paper);
      color: var(--bad);
      font-weight: 600;
      cursor: pointer;
    }

    .notes > button:active {
      background: var(--bad-soft);
    }
  `,
})
export class FpsAmountEntry200Component {
  private readonly fps = inject(FpsTransferService);
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);
  readonly utils = inject(AppUtils);

  readonly texts$ = loadTexts('FPS_AmountEntry_200');
  /**
   * The page doesn't wait for these texts. The template reads them with a question mark, and the
   * label that needs them is undefined until they are there.
   */
  readonly bankTexts$ = loadTexts('FPS_ReceivingBank_610');
  /**
   * A template reaches only members of its class, so this function and the two sides below are
   * handed on as fields.
   */
  readonly fillIn = fillIn;
  readonly ofSource = ofSource;
  readonly ofPayee = ofPayee;
  readonly state = fpsTransferRoad.state;
  /**
   * Held here as well as in the state. Both are replaced together when the bank has answered, so
   * that the warning on this page and the pages after it speak of the same payee.
   */
  payee = this.state.payee;
  /**
   * With one currency there is nothing to choose, and the template leaves the list out.
   */
  readonly currencies = (this.state.details?.currencies ?? []).map((value) => ({ value, label: value }));
  /**
   * The getters read what the quote holds. The template also subscribes to its news through the
   * async pipe, though it never uses that value: the pipe marks the page for checking whenever
   * news comes, so that the other amount and the button follow the rate.
   */
  readonly quote = new LiveQuote<Wish, Quote>(fpsTransferRoad.scope, (wish) =>
    this.fps.fxrateFpsDetails(wish),
  );
  /** Back from the review, he finds what he has typed. */
  private typed: string = this.state.amount ? this.utils.amountFormatter(this.state.amount) : '';
  showFraudAlert = false;
  /**
   * The button shows its spinner as long as this subscription is open. It closes by itself on an
   * answer, a failure or the end of the page.
   */
  asking?: Subscription;
  failure?: CallFailure;

  constructor() {
    // The state may already hold an amount from an earlier visit, and that needs its rate without
    // anything being typed.
    this.askForRate();
  }

  get isCrossCurrency(): boolean {
    return isCrossCurrency(this.state);
  }

  /**
   * Goes by the account that pays, not by the currency the payee gets: an account in CNY offers
   * 10, 20, 50 and 100, whatever is sent.
   */
  get notes(): readonly number[] {
    return banknotes[this.state.source?.currencyCode ?? ''] ?? otherNotes;
  }

  get showCash(): boolean {
    return isPositive(this.state.amount);
  }

  /**
   * Undefined hides the switch for pairs, as when money is exchanged or the amount can't be
   * halved.
   */
  get inEach(): Decimal | undefined {
    return inEach(this.state);
  }

  /**
   * Within one currency this needs no quote: 100 typed is 100 sent and 100 received. Across
   * currencies it is what the quote holds, and while that is nothing the button stays disabled.
   */
  get amounts() {
    return amountsOf(this.state, this.quote.held);
  }

  /** What leaves the account, as far as it is known. */
  get sentAmount(): Decimal | undefined {
    // When the payee's side was typed, the amount in the state is in his currency, so the sum that
    // leaves the account has to come from the quote.
    return this.state.side === ofSource ? this.state.amount : this.amounts?.sourceAmount;
  }

  /** He types one of the two amounts, and the rate gives the other. */
  textOf(side: Side): string {
    // The typed side gives back the very text, not the amount formatted anew, so that a half-typed
    // number isn't rewritten under the customer's fingers.
    if (side === this.state.side) return this.typed;
    const { held } = this.quote;
    if (!held) return '';
    return this.utils.amountFormatter(side === ofSource ? held.sourceAmount : held.destinationAmount);
  }

  /**
   * Every change of the amount comes through here, be it typed, added by a note or emptied. The
   * side and the amount have to be in the state before the last two steps, because both read them
   * from there.
   */
  type(text: string, side: Side): void {
    this.typed = text;
    this.state.side = side;
    this.state.amount = this.utils.readTyped(text);
    // The switch for pairs disappears with an amount that makes no pair, so its setting must go
    // too. Otherwise the state would still say two envelopes with no way to turn that off.
    if (!inEach(this.state)) this.state.isInPairs = false;
    this.askForRate();
  }

  /** The notes are those of the account that pays. */
  addNote(note: number): void {
    // A note can be added only to an amount in its own currency. If 300 was typed on the payee's
    // side, a tap on 100 doesn't count the 300, and the source side becomes the typed one.
    const { amount, side } = this.state;
    this.type(this.utils.amountFormatter(withNote(side === ofSource ? amount : undefined, note)), ofSource);
  }

  /**
   * Emptying also makes the source side the typed one again. That matters after a change of
   * currency, when the payee's field may no longer be drawn.
   */
  closeCash(): void {
    this.type('', ofSource);
  }

  /** An amount in one currency is none in another. */
  changeCurrency(currency: string): void {
    // Set before the amount is emptied, because emptying asks for a rate, and that question is
    // built from the state.
    this.state.destCurrency = currency;
    this.closeCash();
  }

  /**
   * An arrow function, because the list field gets it as a value and calls it without this
   * component. Popular banks come first, and the filter keeps that order.
   */
  readonly findBanks = (typed: string) =>
    this.fps
      .getReceivingBanks()
      .pipe(
        map(({ popularBanks, otherBanks }) =>
          [...popularBanks, ...otherBanks]
            .filter(({ value }) => holdsWords(value, typed))
            .map((bank): BankRow => ({ label: bank.value, bank })),
        ),
      );

  /**
   * The bank is part of what the rate is asked for, so another bank means another question, even
   * for the same amount.
   */
  chooseBank({ bank }: BankRow): void {
    this.state.bank = bank;
    this.askForRate();
  }

  navigateToSrc(): void {
    // The next account may be in another currency, in which the typed amount would mean something
    // else. It is emptied even if the customer then comes back without choosing.
    this.closeCash();
    this.animation.routingService('forward', '', steps.chooseSource);
  }

  /**
   * Follows the same condition as the disabled state of the button, so that what is read aloud
   * agrees with what can be done.
   */
  spokenButton(texts: Texts['FPS_AmountEntry_200']): string {
    if (this.state.isAngbao)
      return this.amounts ? texts.Lbl_FPS200_Send_Angbao : texts.Lbl_FPS200_Send_Angbao_Disabled;
    return this.amounts ? texts.Lbl_FPS200_Make_Payment : texts.Lbl_FPS200_Make_Payment_Disabled;
  }

  /** The bank may warn of the payee only once it knows where he is to get the money. */
  makePayment(): void {
    // The payee is kept as he was at the tap, to be merged with the answer. The question carries
    // the chosen bank and currency, which were not yet known when he was first looked up.
    const { payee, state } = this;
    if (!payee || !this.amounts) return;
    this.asking = this.fps
      .findPayee(payee, { bankCode: state.bank?.apiDesc, destinationCurrency: state.destCurrency })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (found) => {
          // Must come before the next step, which reads the suspicion from the payee stored here.
          this.payee = state.payee = withNews(payee, found, state.isAdhoc);
          this.warnOrGoOn();
        },
        error: (failure: CallFailure) => (this.failure = failure),
      });
  }

  private warnOrGoOn(): void {
    // Nothing happens if the amounts are gone: the customer stays on the page, and the button
    // works again once there is a rate.
    const { payee } = this;
    // The rate may have run out since he has tapped.
    const amounts = amountsOf(this.state, this.quote.shown);
    if (!payee || !amounts) return;
    const { isAdhoc, destCurrency } = this.state;
    // The size of the amount counts only for a payee who isn't saved, and it is judged by what he
    // receives, in his currency. A saved payee brings up the warning only if the bank calls him
    // suspicious.
    const isRisky = isAdhoc && this.fps.isRisky(amounts.destinationAmount, destCurrency);
    if (payee.isSuspicious || isRisky) this.showFraudAlert = true;
    else this.makePaymentContinue();
  }

  /**
   * Reached directly when there is nothing to warn of, or from the sheet when the customer
   * insists.
   */
  makePaymentContinue(): void {
    this.showFraudAlert = false;
    this.animation.routingService('forward', '', steps.review);
  }

  goBack(): void {
    this.animation.routingService('backward', '', '');
  }

  /**
   * The wish is undefined without a positive amount or without an exchange. It is passed on even
   * then, so that the quote hears that the former question no longer stands.
   */
  private askForRate(): void {
    this.quote.ask(wishOf(this.state));
  }
}
