import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { map, type Observable, of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import type { CardTransaction } from '#business/cards/records';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { earnedWords } from '../../shared/earned-words';
import { type RewardCard, RewardCards } from '../../shared/reward-cards';
import { AmountSheet } from '../amount-sheet';
import { ConfirmSheet } from '../confirm-sheet';
import { type Payable, PayWithPointsService } from '../pay-with-points-service';
import {
  type Choice,
  isOpen,
  type PaidPart,
  partOf,
  paymentOf,
  pointsOf,
  toggled,
  withAmount,
} from '../payment';
import { payWithPoints } from '../routes';
import { cardChosen } from '../tags';
import { loadTexts } from '../texts';
import { InUnits } from '../units';

interface CardRow extends SelectorRow {
  readonly card: RewardCard;
}

/** Empty for who has no card that earns something. */
interface Offer extends Partial<Payable> {
  readonly rows?: readonly CardRow[];
  /** Whose purchases show. */
  readonly row?: CardRow;
}

/** The customer chooses which of his purchases the points of a card pay. */
@Component({
  selector: 'choose-purchases-for-points',
  imports: [AmountSheet, AsyncPipe, ConfirmSheet, controls, InUnits],
  template: `
    @if (texts$ | async | inUnits: offer.value?.row?.card?.rewardCategoryCode; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Pay" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (offer.value; as known) {
            @if (known.row; as row) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_Card"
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
                          <small>{{ showDay(transaction.transactionDate) }}</small>
                        </span>
                        <span class="figures">
                          <strong>{{ money(transaction, transaction.transactionAmount) }}</strong>
                          <small>{{
                            earned(paymentOf(transaction, transaction.transactionAmount).points)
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
                                    points: earned(part.points),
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
                {{ texts.Lbl_Chosen }} <strong>{{ earned(selected) }}</strong>
              </span>
              <span>
                {{ texts.Lbl_Left }} <strong>{{ earned(choice.balance - selected) }}</strong>
              </span>
            </div>
            <zorv-button
              [text]="texts.Btn_Continue"
              [disabled]="!choice.parts.length"
              (onTapEmitter)="isConfirming = true"
            />
          </div>
        }
        <app-pay-with-points-250
          [transaction]="currentSelectedTxn"
          [rewardCategoryCode]="offer.value?.row?.card?.rewardCategoryCode"
          [choice]="choice"
          [terms]="terms"
          (closed)="changeAmount($event)"
        />
        <app-pay-with-points-600
          [isVisible]="isConfirming"
          [cardId]="offer.value?.row?.card?.cardId ?? ''"
          [rewardCategoryCode]="offer.value?.row?.card?.rewardCategoryCode"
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
      display: flex;
      align-items: center;
      gap: var(--space-3);
      min-height: var(--touch);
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
  protected readonly wayBack = inject(WayBack);

  protected readonly texts$ = loadTexts();
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  protected readonly isOpen = isOpen;
  protected readonly partOf = partOf;
  protected readonly paymentOf = paymentOf;
  protected readonly terms = this.service.terms;

  /** Who leads here may name the card. */
  private cardId = inject(ActivatedRoute).snapshot.queryParamMap.get('cardId');
  protected choice: Choice = { balance: 0, parts: [] };
  /** Of which the customer changes the amount. */
  protected currentSelectedTxn?: CardTransaction;
  protected isConfirming = false;

  protected readonly offer = new Loading(() => this.load());

  protected get selected(): number {
    return pointsOf(this.choice.parts);
  }

  protected get canChoose(): boolean {
    const { transactions = [] } = this.offer.value ?? {};
    return transactions.some((one) => isOpen(one, this.choice, this.terms));
  }

  protected reEnterPayWithPoint(card: RewardCard): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...cardChosen(this.common.countryCode));
    this.cardId = card.cardId;
    this.offer.again();
  }

  /** Where the points don't pay all of it, he is asked how much they are to pay. */
  protected toggle(transaction: CardTransaction): void {
    this.choose(toggled(transaction, this.choice, this.terms));
    if (partOf(transaction, this.choice)?.isWhole === false) this.currentSelectedTxn = transaction;
  }

  protected changeAmount(amount: Decimal | undefined): void {
    const { currentSelectedTxn: transaction } = this;
    if (amount && transaction) this.choose(withAmount(transaction, amount, this.choice));
    this.currentSelectedTxn = undefined;
  }

  protected leaveConfirmation(end: 'paid' | 'changed' | 'left'): void {
    this.isConfirming = false;
    if (end === 'changed') this.offer.again();
    if (end === 'paid') this.wayBack.replace(payWithPoints.result);
  }

  protected money({ currencyCode }: CardTransaction, amount: Decimal): string {
    return this.utils.formatCurrencyHelper(currencyCode, amount);
  }

  protected earned(count: number, card = this.offer.value?.row?.card): string {
    return this.earnedWords(count, card?.rewardCategoryCode);
  }

  private choose(parts: readonly PaidPart[]): void {
    this.choice = { ...this.choice, parts };
  }

  private load(): Observable<Offer> {
    this.choice = { balance: 0, parts: [] };
    this.rewardCards.renew();
    return this.rewardCards.getCards().pipe(
      switchMap((cards) => {
        if (!cards) throw new CallFailure(null, '');
        const card =
          cards.find(({ cardId }) => cardId === this.cardId) ??
          this.rewardCards.getPriorityCardDetails(cards);
        if (!card) return of<Offer>({});
        this.rewardCards.choose(card);
        return this.service.selectAndCreditEligibleTransactions(card.cardId).pipe(
          map((payable): Offer => {
            this.choice = { balance: payable.availablePointBalance, parts: [] };
            const rows = cards.map((one) => ({
              label: `${one.title} ${one.number}`,
              note: this.earned(one.balance, one),
              card: one,
            }));
            return { rows, row: rows[cards.indexOf(card)], ...payable };
          }),
        );
      }),
    );
  }
}
