/*
 * Lets a customer switch on, alter or stop payment with points at single shops, for one card at a
 * time. load() finds the card and its shops, and the template draws what known then holds.
 * Switching on, or tapping the amount of an enrolled shop, only sets chosen, which hands the shop
 * to the setup sheet. Switching off sends the removal to the bank at once and marks the shop as
 * ending meanwhile. Both ways pass their outcome to settle(), which has known look at the bank's
 * state again; the enrolled amounts are never altered here.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn, fillInName } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import type { SwitchChange } from '#core/controls/switch';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { type CallOutcome, screenSubmission } from '#core/step-up/submission';
import { CardBalance } from '../../shared/card-balance';
import { type RewardCard, RewardCards } from '../../shared/reward-cards';
import { isAnyAmount, PayWithPointsService, type RecurringMerchant } from '../pay-with-points-service';
import { RecurringSetup } from '../recurring-setup';
import { recurringClick } from '../tags';
import { loadTexts, type Texts as TextsOf } from '../texts';
import { InUnits } from '../units';

type Texts = TextsOf<'PayWithPoints_300'>;

interface Merchants {
  /** The customer has come from a card that earns nothing, and has others that do. */
  readonly isNotThisCard?: boolean;
  readonly card?: RewardCard;
  readonly cards?: readonly RewardCard[] | null;
  /**
   * Left out when there is no card to show. An empty list is a different case: the card appears,
   * with the text Txt_NoShop below it.
   */
  readonly merchantDetails?: readonly RecurringMerchant[];
}

/** The shops at which the points of a card pay by themselves. Each switch shows what the bank holds. */
@Component({
  selector: 'recurring-points',
  imports: [AsyncPipe, CardBalance, controls, InUnits, RecurringSetup],
  template: `
    @if (texts$ | async | inUnits: known.value?.card?.rewardCategoryCode; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Recurring" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (known.value; as found) {
            @if (found.card; as card) {
              <card-balance
                [card]="card"
                [cards]="found.cards ?? []"
                [isFixed]="!!ending"
                (cardChange)="turnTo($event)"
              />
              <p>{{ fillIn(texts.Txt_Recurring, { card: card.title + ' ' + card.number }) }}</p>
              <section class="card" [attr.aria-label]="texts.Hdr_Recurring">
                @for (merchant of found.merchantDetails; track merchant.merchantName) {
                  <div class="merchant">
                    <zorv-switch
                      [toggleSwitchLabel]="merchant.merchantName.toUpperCase()"
                      [toggleValue]="merchant.merchantName"
                      [toggleState]="isOn(merchant)"
                      [spinnerBtn]="ending === merchant"
                      [disableSwitch]="!!ending && ending !== merchant"
                      (toggleOutPut)="onToggleChange(merchant, card, $event, texts)"
                    />
                    @if (merchant.pwpEnrolledAmount; as most) {
                      <button type="button" list-row (click)="resetData(merchant, card)">
                        {{
                          isAnyAmount(most)
                            ? texts.Txt_AnyAmount
                            : fillInName(texts.Txt_UpTo, { amount: money(most, card) })
                        }}
                        @if (merchant.endDate) {
                          <small>{{ fillIn(texts.Txt_Until, { date: showDay(merchant.endDate) }) }}</small>
                        }
                      </button>
                    }
                  </div>
                } @empty {
                  <p class="empty-list" role="status">{{ texts.Txt_NoShop }}</p>
                }
              </section>
              <notice-box kind="bad" [text]="error" />
              <p>
                <small>{{ texts.Txt_TooFew }}</small>
              </p>
            } @else {
              <notice-box
                [title]="found.isNotThisCard ? texts.Hdr_NotThisCard : texts.Hdr_NoCard"
                [text]="found.isNotThisCard ? '' : texts.Txt_NoCard"
              />
            }
          } @else {
            <loading-state [of]="known" [failure]="texts.Err_LoadShops" />
          }
        </main>
        <div class="page-actions">
          <zorv-button quiet [text]="texts.Link_PWPConf_Done" (onTapEmitter)="wayBack.leave()" />
        </div>
        <recurring-setup
          [merchant]="chosen"
          [cardId]="known.value?.card?.cardId ?? ''"
          [currency]="known.value?.card?.currency"
          [rewardCategoryCode]="known.value?.card?.rewardCategoryCode"
          (closed)="resetButtomSheet($event)"
        />
      </zorv-page>
    }
  `,
  styles: `
    section {
      padding-block: 0;
    }

    .merchant {
      padding-block: var(--space-2);
    }

    .merchant + .merchant {
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class RecurringPoints {
  private readonly service = inject(PayWithPointsService);
  private readonly rewardCards = inject(RewardCards);
  private readonly utils = inject(AppUtils);
  private readonly common = inject(CommonService);
  private readonly analytics = inject(AnalyticsEngine);
  /**
   * Null when the route names no card. turnTo() replaces it, and load() reads it anew on each run,
   * so it holds the card that was asked for, which need not be the one that was found.
   */
  private cardId = inject(ActivatedRoute).snapshot.queryParamMap.get('cardId');
  private readonly change = screenSubmission();
  protected readonly wayBack = inject(WayBack);

  protected readonly texts$ = loadTexts('PayWithPoints_300');
  protected readonly fillIn = fillIn;
  protected readonly fillInName = fillInName;
  protected readonly showDay = showDay;
  protected readonly isAnyAmount = isAnyAmount;
  /**
   * Takes a function and not a finished request, so that another run picks up the cardId of that
   * moment.
   */
  protected readonly known = new Loading(() => this.load());

  /** Whose amount and period the customer chooses. */
  protected chosen?: RecurringMerchant;
  /** Where points are just being stopped. */
  protected ending?: RecurringMerchant;
  /**
   * Each new action of the customer empties it first, so a refusal doesn't stay on screen beside
   * the next attempt.
   */
  protected error = '';

  constructor() {
    this.analytics.setDefaultValue({});
  }

  /**
   * Lets the switch run ahead of the bank while something is under way. A shop without an amount
   * is on while the sheet is open for it, and falls back to off if the sheet closes without an
   * enrolment. A shop enrolled with "50" is off while it is ending, and on again if the bank
   * refuses. The shops are compared as objects, so chosen and ending must come from the list that
   * is on screen.
   */
  protected isOn(merchant: RecurringMerchant): boolean {
    return merchant === this.chosen || (!!merchant.pwpEnrolledAmount && merchant !== this.ending);
  }

  /**
   * The new cardId must be in place before known runs again, because load() reads it from the
   * field. The template fixes the choice of card while a shop is ending, so the card can't be
   * changed during that call.
   */
  protected turnTo(card: RewardCard): void {
    this.error = '';
    this.rewardCards.choose(card);
    this.cardId = card.cardId;
    this.known.again();
  }

  protected onToggleChange(
    merchant: RecurringMerchant,
    card: RewardCard,
    { switchState }: SwitchChange,
    texts: Texts,
  ): void {
    this.error = '';
    this.tell(card, switchState ? 'Enable' : 'Disable');
    // Switching on sends nothing yet: the sheet must first learn the amount and period, and
    // reports back through resetButtomSheet().
    if (switchState) {
      this.chosen = merchant;
      return;
    }
    // Set before the call goes out, since it shows the spinner on this switch and disables the
    // others, which keeps a second removal from starting meanwhile.
    this.ending = merchant;
    this.change.send(this.service.delEnrollment(card.cardId, merchant.merchantName)).subscribe((outcome) => {
      // Only a refusal gives a text here. Where reasonIn() finds no reason, the general
      // Err_NotChanged stands in.
      if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_NotChanged;
      // Cleared whatever the outcome, or the other switches would stay disabled. From here on,
      // isOn() goes by the enrolled amount again.
      this.ending = undefined;
      this.change.renew();
      this.settle(outcome);
    });
  }

  /**
   * Opens the same sheet for a shop that already has an amount. The click is told with the shop's
   * name, where the switch tells only "Enable" or "Disable".
   */
  protected resetData(merchant: RecurringMerchant, card: RewardCard): void {
    this.error = '';
    this.chosen = merchant;
    this.tell(card, `${merchant.merchantName} Update`);
  }

  /**
   * Without a chosen shop, the switch again shows what known holds, even where settle() then does
   * nothing.
   */
  protected resetButtomSheet(outcome: CallOutcome): void {
    this.chosen = undefined;
    this.settle(outcome);
  }

  /**
   * An empty currency counts as a missing one, hence || and not ??; the local currency then takes
   * its place.
   */
  protected money(amount: string, { currency }: RewardCard): string {
    return this.utils.formatCurrencyHelper(currency || this.utils.getLocalCurrency(), amount);
  }

  /**
   * recurringClick() gives a pair of tag and label, which is spread into two arguments. For a card
   * titled "Gold" and "Enable", the tag's cta_name is "Rewards:Gold:Enable".
   */
  private tell({ title }: RewardCard, what: string): void {
    const tag = recurringClick(this.common.customerType ?? '', title, what);
    this.analytics.triggerSiteCatalyst('ACTION', ...tag);
  }

  /** How things stand now, the bank alone knows. */
  private settle({ kind }: CallOutcome): void {
    // An unknown outcome is treated like a success, since the change may have reached the bank.
    // Any kind other than these three leaves known as it is.
    if (kind === 'done' || kind === 'unknown') this.known.again();
    if (kind === 'refused') this.known.lookAgain();
  }

  private load(): Observable<Merchants> {
    // Waits for both answers before going on, and fails as soon as either of them fails.
    return forkJoin([this.rewardCards.getCardAnew(this.cardId), this.rewardCards.getCards()]).pipe(
      switchMap(([card, cards]) => {
        // An empty object and not null: the template takes a missing value for loading still going
        // on, but an object without a card for the notice Hdr_NoCard.
        if (!card) return of<Merchants>({});
        // The card that was found may be another than the one asked for. Its shops are then not
        // fetched, and the notice Hdr_NotThisCard appears. Without a cardId there is nothing to
        // compare, and the found card is accepted.
        if (this.cardId && !this.rewardCards.namedIn([card], this.cardId))
          return of<Merchants>({ isNotThisCard: true });
        return this.service
          .getMerchants(card.cardId)
          .pipe(map((merchantDetails): Merchants => ({ card, cards, merchantDetails })));
      }),
    );
  }
}
