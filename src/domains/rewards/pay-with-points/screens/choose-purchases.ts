/*
 * Lets the customer tick purchases of one card for its points to pay, change how much is paid, and
 * go on to confirm. load finds the card, fetches its purchases and sets choice to match; offer
 * holds what the template shows, and again runs load once more for another card or a changed
 * situation. Ticks and amounts replace the parts of choice, from which the sums, open boxes and
 * both sheets are derived. The sheets report back through changeAmount and leaveConfirmation, and
 * a payment leads to the result screen.
 */
import { AsyncPipe } from '@angular/common';
import { afterNextRender, Component, ElementRef, inject, Injector, ViewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { map, type Observable, of, switchMap } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn, joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { earnedIcon, earnedWord } from '../../shared/currencies';
import { earnedFigures, earnedWords } from '../../shared/earned-words';
import { type RewardCard, RewardCards } from '../../shared/reward-cards';
import { AmountSheet } from '../amount-sheet';
import { ConfirmSheet } from '../confirm-sheet';
import { PayWithPointsService } from '../pay-with-points-service';
import {
  balanceAfter,
  type Choice,
  choiceOn,
  isOpen,
  type PaidPart,
  partOf,
  payingAmong,
  paymentOf,
  pointsOf,
  type Purchase,
  toggled,
  withAmount,
} from '../payment';
import { payWithPoints } from '../routes';
import { cardChosen } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { InUnits, unitIn } from '../units';

/** Of the line that says what is left. */
const balanceWords = {
  Points: 'Rewards',
  Miles: 'Miles',
  CashBack: 'CashBack',
  SMRT: 'SMRT',
  M1Rebate: 'M1Rebate',
  Other: 'Other',
} as const;

/**
 * A row of the card chooser that keeps its card, so reEnterPayWithPoint gets the card straight
 * from the chosen row.
 */
interface CardRow extends SelectorRow {
  readonly card: RewardCard;
}

/** Without a row for who has no card whose points can pay. */
interface Offer {
  /** What his cards earn is good for other things. */
  readonly earnsOtherwise?: boolean;
  /**
   * Comes together with rows and row: all three are set when a card was found, and none when there
   * wasn't one.
   */
  readonly transactions?: readonly Purchase[];
  readonly rows?: readonly CardRow[];
  /** Whose purchases show. */
  readonly row?: CardRow;
}

/** The customer chooses which of his purchases the points of a card pay. */
@Component({
  selector: 'choose-purchases-for-points',
  imports: [AmountSheet, AsyncPipe, ConfirmSheet, controls, InUnits],
  template: `
    @if (texts$ | async | inUnits: code; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Pay" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (offer.value; as known) {
            @if (known.row; as row) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_Card"
                  [spoken]="spoken(row, texts, known.rows)"
                  [options]="known.rows ?? []"
                  [chosen]="row"
                  (chosenChange)="reEnterPayWithPoint($event.card)"
                />
              </div>
              @if (canChoose) {
                <p>{{ fillIn(texts.Txt_Choose, { count: terms.most }) }}</p>
                <ul class="card">
                  @for (transaction of known.transactions; track transaction.transactionReferenceId) {
                    @let part = partOf(transaction, choice);
                    <li>
                      <label [class.locked]="!isOpen(transaction, choice, terms)">
                        <input
                          type="checkbox"
                          class="tick-box"
                          [checked]="!!part"
                          [disabled]="!isOpen(transaction, choice, terms)"
                          (change)="toggle(transaction)"
                        />
                        <span>
                          {{ transaction.transactionDescription }}
                          <small>{{ transaction.transactionDateFormatted }}</small>
                        </span>
                        <span class="figures">
                          <strong>{{ money(transaction, transaction.transactionAmount) }}</strong>
                          <small>{{
                            earned(paymentOf(transaction, transaction.transactionAmount)?.points, texts)
                          }}</small>
                        </span>
                      </label>
                      @if (part) {
                        <div class="part">
                          <span>
                            {{
                              part.isWhole
                                ? texts.Txt_AllOfIt
                                : fillIn(texts.Txt_PartOfIt, {
                                    amount: money(transaction, part.amount),
                                    points: earned(part.points, texts),
                                  })
                            }}
                          </span>
                          @if (terms.isPartAllowed) {
                            <button
                              type="button"
                              class="link"
                              [attr.aria-label]="texts.Btn_Change + ': ' + transaction.transactionDescription"
                              (click)="currentSelectedTxn = transaction"
                            >
                              {{ texts.Btn_Change }}
                            </button>
                          }
                        </div>
                      }
                    </li>
                  }
                </ul>
              } @else {
                <notice-box
                  [title]="texts.Hdr_Nothing"
                  [text]="
                    choice.balance && !known.transactions?.length ? texts.Txt_Nothing : texts.Txt_TooFewYet
                  "
                />
              }
            } @else if (known.earnsOtherwise) {
              <notice-box [title]="texts.Hdr_NotForPurchases" [text]="texts.Txt_NotForPurchases" />
            } @else {
              <notice-box [title]="texts.Hdr_NoCard" [text]="texts.Txt_NoCard" />
            }
          } @else {
            <loading-state [of]="offer" [failure]="texts.Err_Load" />
          }
        </main>
        @if (canChoose) {
          <div class="page-actions">
            <div class="sum" role="status">
              <span>
                {{ texts.Lbl_Chosen }} <line-icon [name]="earnedIcon(code)" />&nbsp;<strong>{{
                  earned(selected, texts)
                }}</strong>
              </span>
              @if (left !== undefined) {
                <span>
                  {{ balanceLabel(texts) }} <line-icon [name]="earnedIcon(code)" />&nbsp;<strong>{{
                    earned(left, texts)
                  }}</strong>
                </span>
              }
            </div>
            <zorv-button
              #next
              [text]="texts.Btn_Continue"
              [disabled]="!choice.parts.length"
              (onTapEmitter)="isConfirming = true"
            />
          </div>
        }
        <app-pay-with-points-250
          [transaction]="currentSelectedTxn"
          [rewardCategoryCode]="code"
          [choice]="choice"
          [terms]="terms"
          (closed)="changeAmount($event)"
        />
        <app-pay-with-points-600
          [isVisible]="isConfirming"
          [cardId]="offer.value?.row?.card?.cardId ?? ''"
          [rewardCategoryCode]="code"
          [parts]="choice.parts"
          [totalAvailablePoints]="choice.balance"
          (closeEmitter)="leaveConfirmation($event)"
        />
      </zorv-page>
    }
  `,
  styles: `
    ul {
      padding-block: 0;
    }

    li {
      padding-block: var(--space-3);
    }

    li + li {
      border-top: var(--hairline) solid var(--line);
    }

    label {
      position: relative;
      cursor: pointer;
    }

    label > span {
      flex: 1;
      min-width: 0;
    }

    label > .figures {
      flex: none;
      white-space: nowrap;
      text-align: end;
      font-variant-numeric: tabular-nums;
    }

    .locked {
      color: var(--ink-soft);
      cursor: default;
    }

    .part,
    .sum {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 0 var(--space-4);
    }

    .sum line-icon {
      display: inline-grid;
      vertical-align: text-bottom;
      color: var(--action);
      font-size: var(--text-s);
    }

    .part {
      padding-inline-start: calc(1.5rem + var(--space-3));
      color: var(--good);
    }
  `,
})
export class ChoosePurchases {
  private readonly service = inject(PayWithPointsService);
  private readonly earnedWords = earnedWords();
  private readonly rewardCards = inject(RewardCards);
  private readonly utils = inject(AppUtils);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  private readonly injector = inject(Injector);
  protected readonly wayBack = inject(WayBack);

  private readonly figure = earnedFigures();

  protected readonly texts$ = loadTexts('PayWithPoints_200');
  protected readonly fillIn = fillIn;
  protected readonly earnedIcon = earnedIcon;
  protected readonly isOpen = isOpen;
  protected readonly partOf = partOf;
  protected readonly paymentOf = paymentOf;
  /**
   * A field initializer, so it has to stand below service, which it reads.
   */
  protected readonly terms = this.service.terms;

  /** Who leads here may name the card. */
  private cardId = inject(ActivatedRoute).snapshot.queryParamMap.get('cardId');
  /**
   * Replaced as a whole and never changed in place, so the sheets that take it as an input notice
   * each change.
   */
  protected choice: Choice = { balance: 0, parts: [] };
  /** Of which the customer changes the amount. */
  protected currentSelectedTxn?: Purchase;
  /**
   * Opens the confirmation sheet; leaveConfirmation turns it off whatever the end.
   */
  protected isConfirming = false;

  /**
   * Calls load through an arrow function, so that each run reads the cardId of that moment.
   */
  protected readonly offer = new Loading(() => this.load());

  /**
   * Read as an ElementRef, since the focus has to go to the button element inside the component.
   * It is missing while the action bar isn't shown.
   */
  @ViewChild('next', { read: ElementRef }) private readonly next?: ElementRef<HTMLElement>;

  protected get selected(): number {
    return pointsOf(this.choice.parts);
  }

  /** Nothing where the bank doesn't say how much there is. */
  protected get left(): number | undefined {
    const left = balanceAfter(this.choice);
    // An unknown balance gives no finite number here, and the template then drops the line. A
    // balance of 0 is finite and does show.
    return Number.isFinite(left) ? left : undefined;
  }

  /**
   * Decides between the list with its action bar and the notice that nothing can be paid. One open
   * purchase is enough; before loading there are none, so the bar stays away.
   */
  protected get canChoose(): boolean {
    const { transactions = [] } = this.offer.value ?? {};
    return transactions.some((one) => isOpen(one, this.choice, this.terms));
  }

  protected reEnterPayWithPoint(card: RewardCard): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...cardChosen(this.common.countryCode));
    // Has to be set before again, as load looks the card up by this id.
    this.cardId = card.cardId;
    this.offer.again();
  }

  /** Where the points don't pay all of it, he is asked how much they are to pay. */
  protected toggle(transaction: Purchase): void {
    // Comes before the question below, which is about the new choice.
    this.choose(toggled(transaction, this.choice, this.terms));
    // Compared with false on purpose: taking a tick away leaves no part, so isWhole is undefined
    // and no sheet opens. A part of 60 out of 100 gives false and opens it.
    if (partOf(transaction, this.choice)?.isWhole === false) this.currentSelectedTxn = transaction;
  }

  /**
   * The amount sheet calls this whenever it closes; without an amount the parts stay as they were.
   */
  protected changeAmount(amount: Decimal | undefined): void {
    const { currentSelectedTxn: transaction } = this;
    if (amount && transaction) {
      this.choose(withAmount(transaction, amount, this.choice));
      // The sheet gives the focus back as it closes.
      const goOn = () => this.next?.nativeElement.querySelector('button')?.focus();
      // Waits for the render in which the sheet is gone, or the focus would be taken back from the
      // button. The injector is passed because an event handler runs outside the injection
      // context.
      afterNextRender({ read: goOn }, { injector: this.injector });
    }
    // Closes the sheet with or without an amount. Left set, the same purchase couldn't be opened
    // again, as the input wouldn't change.
    this.currentSelectedTxn = undefined;
  }

  protected leaveConfirmation(end: 'paid' | 'changed' | 'left'): void {
    this.isConfirming = false;
    // Loads cards and purchases anew, which also drops the parts chosen so far.
    if (end === 'changed') this.offer.again();
    // Replaces this screen instead of going on from it, so that going back from the result doesn't
    // lead to a choice already paid.
    if (end === 'paid') this.wayBack.replace(payWithPoints.result);
  }

  protected money({ currencyCode }: Purchase, amount: Decimal): string {
    return this.utils.formatCurrencyHelper(currencyCode, amount);
  }

  /**
   * No count gives an empty text, while 0 is written out. Kinds under 'Other' have no unit of
   * their own in the texts, so earnedWords words them whole; the others are a figure followed by
   * the unit.
   */
  protected earned(count: number | undefined, texts: Texts): string {
    if (count === undefined) return '';
    return earnedWord(this.code) === 'Other'
      ? this.earnedWords(count, this.code)
      : `${this.figure(count, this.code)} ${unitIn(texts, this.code)}`;
  }

  /**
   * Puts the text key together from the kind of reward: Points leads to
   * Lbl_PartialPWPMultiTxnSel_RewardsBal, Miles to Lbl_PartialPWPMultiTxnSel_MilesBal. A new kind
   * needs an entry in balanceWords as well as a text.
   */
  protected balanceLabel(texts: Texts): string {
    return texts[`Lbl_PartialPWPMultiTxnSel_${balanceWords[earnedWord(this.code)]}Bal`];
  }

  /** The card, and whether there are others. */
  protected spoken({ card }: CardRow, texts: Texts, rows: readonly CardRow[] = []): string {
    const name = [card.title, texts.A11yAria_NBO_CardDrawer_CardNamePrefix, card.number].join(' ');
    // With a single card there is nothing to open, so the hint about the button is left out.
    return joined(', ', name, rows.length > 1 && texts.A11yAria_NBO_CardDrawer_Open_Button);
  }

  /**
   * Undefined until a card has loaded; the template still renders then, with the header and the
   * loading state.
   */
  protected get code(): string | undefined {
    return this.offer.value?.row?.card.rewardCategoryCode;
  }

  /**
   * The one way in which ticks and amounts reach choice; the balance stays as it was loaded.
   */
  private choose(parts: readonly PaidPart[]): void {
    this.choice = { ...this.choice, parts };
  }

  /**
   * Finds the card and its purchases for offer. A failure shows the error text of the loading
   * state, while having no fitting card is a normal result with its own notice.
   */
  private load(): Observable<Offer> {
    // Cleared at once, so that parts of the former card can't be counted or confirmed while the
    // next one loads.
    this.choice = { balance: 0, parts: [] };
    this.rewardCards.renew();
    return this.rewardCards.getCards().pipe(
      switchMap((all) => {
        // A missing list is a failure; an empty one goes on and ends in the notice for having no
        // card.
        if (!all) throw new CallFailure(null, '');
        // Some markets let points pay none at all.
        const cards = this.terms.most > 0 ? payingAmong(all) : [];
        // A card named by the address or the chooser wins if it is among the paying ones;
        // otherwise the priority card is taken from the same list.
        const card =
          this.rewardCards.namedIn(cards, this.cardId) ?? this.rewardCards.getPriorityCardDetails(cards);
        // With cards that don't pay here this is true and says that their rewards are for other
        // things; without any card it is false.
        if (!card) return of<Offer>({ earnsOtherwise: all.length > 0 });
        // Shares the card through RewardCards, so other screens that ask it for the customer's
        // card can go by this one.
        this.rewardCards.choose(card);
        return this.service.selectAndCreditEligibleTransactions(card).pipe(
          map((transactions): Offer => {
            // Set in the same step that yields the offer, so list and choice always belong to the
            // same card when they are drawn.
            this.choice = choiceOn(card);
            const rows = cards.map((one) => ({
              label: `${one.title} ${one.number}`,
              note: this.earnedWords(one.balance, one.rewardCategoryCode),
              card: one,
            }));
            // rows follows the order of cards, so the same index finds the row. It has to be the
            // very object in rows, for the chooser gets both as options and chosen.
            return { rows, row: rows[cards.indexOf(card)], transactions };
          }),
        );
      }),
    );
  }
}
