/*
 * Shows what is left to spend on one card as a gauge, and opens a sheet that breaks the figure
 * down and leads to a higher limit. The parent owns the card: switching the currency emits a
 * changed copy, and the getters work out side and currency anew from the card that comes back.
 * Caption and sheet both take their result from leftOf, so they agree. Where the card has no side
 * to show, gauge and sheet stay away, while the currency button and the IBAN do not depend on it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import Big from 'big.js';
import { combineLatest, timer } from 'rxjs';
import { showDay } from '#base/days';
import type { BankAmount } from '#base/money';
import { fillIn, fillInName } from '#base/text';
import { type Card, type CardSide, sideShown } from '#business/cards/records';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { increaseClick, LimitIncreaseEntry } from '#domains/cards/credit-limit/public';
import { setCardStatus } from '#domains/cards/shared/card-state';
import { drawerShown, entryClick } from '#domains/cards/temporary-limit/public';
import { gaugeOf, leftOf } from '../gauge';
import { dashboardTags } from '../tags';
import { loadTexts } from '../texts';
import { AvailableCreditGauge } from './available-credit-gauge';

/**
 * Merges two optional settings into the shared interface, so that they can be read from the rules
 * below without a cast. They are unknown because their form is not fixed: the readers below must
 * compare or convert the value themselves.
 */
declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** The gauge opens nothing. */
    disableAvailableCredit?: unknown;
    /** Off, nothing shows that it would: 0 as a number or a text, false or empty. */
    dashboardAvaliableCreditLimit?: unknown;
  }
}

/** Milliseconds for which a copied number says so. */
const newsLasts = 3000;

/** What can still be spent with the current card, in the currency that the customer looks at, and its IBAN. */
@Component({
  selector: 'available-credit',
  imports: [AsyncPipe, AvailableCreditGauge, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (card.dualCurrencyList.length > 1) {
        <button type="button" class="currency" [class.alone]="!side" (click)="toggleAlternateCurrency()">
          {{ fillInName(texts.credit.Btn_ShowIn, { currency: otherCurrency }) }}
        </button>
      }
      @if (side; as side) {
        @let left = leftOf(side);
        @let amount = money(side, left.amount);
        <button type="button" class="gauge" [disabled]="isFixed" (click)="showAvaliableCreditPage()">
          <available-credit-gauge [gauge]="gaugeOf(side)">
            <span class="label">
              {{ left.isOverLimit ? texts.credit.Lbl_OverLimit : texts.credit.Lbl_Available }}
              @if (hasSign) {
                <line-icon name="info" />
              }
            </span>
            <strong [style.--letters]="amount.length">{{ amount }}</strong>
            <small>{{ fillIn(texts.credit.Txt_OfLimit, { limit: money(side, side.creditLimit) }) }}</small>
          </available-credit-gauge>
        </button>
      }
      @if (card.IbanAccountNo) {
        <div class="iban">
          <span>
            <small>{{ texts.credit.Dashboard_Iban_txt }}</small>
            <span class="number">{{ spaced(card.IbanAccountNo) }}</span>
          </span>
          <button
            type="button"
            class="icon-button"
            [attr.aria-label]="texts.credit.Btn_CopyIban"
            (click)="saveTxtToclipboard(texts.credit)"
          >
            <line-icon name="copy" />
          </button>
          <p role="status" [class.bad]="hasNotCopied">{{ news }}</p>
        </div>
      }
      @if (side; as side) {
        @let sheet = texts.sheet;
        <zorv-bottomsheet [status]="isOpen" (resetContent)="closeAvaliableCreditPage()">
          <h2>{{ sheet.Hdr_Page }}</h2>
          <dl>
            @for (fact of factsOf(side, sheet); track fact.label) {
              <div [class.total]="fact.isResult">
                <dt>{{ fact.label }}</dt>
                <dd>{{ money(side, fact.amount) }}</dd>
              </div>
            }
          </dl>
          <p>
            @if (card.primarySupplementaryIndicator === 'P') {
              {{ sheet.Txt_Page40_PrimaryCardDesc1 }} {{ sheet.Txt_Page40_PrimaryCardDesc3 }}
            } @else {
              {{ sheet.Txt_Page40_PrimaryCardDesc4 }} {{ sheet.Txt_Page40_PrimaryCardDesc6 }}
            }
          </p>
          @if (card.raise; as raise) {
            <p>{{ fillIn(sheet.Txt_RaisedUntil, { day: showDay(raise.tcliExpireDate) }) }}</p>
          }
          @if (canAskForMore) {
            <div>
              @if (!card.raise) {
                <button type="button" list-row icon="wallet" (click)="raiseForAWhile()">
                  {{ sheet.Lbl_RaiseForAWhile }}
                  <small>{{ sheet.Txt_RaiseForAWhile }}</small>
                </button>
              }
              <button type="button" list-row icon="card" (click)="raiseForGood()">
                {{ sheet.Lbl_RaiseForGood }}
                <small>{{ sheet.Txt_RaiseForGood }}</small>
              </button>
            </div>
          }
          <zorv-button [text]="sheet.Btn_Close" (onTapEmitter)="closeAvaliableCreditPage()" />
        </zorv-bottomsheet>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }

    .currency {
      z-index: 1;
      justify-self: end;
      min-height: var(--touch);
      margin-bottom: calc(var(--reach) * -1 * var(--space-4));
      padding: 0 var(--space-3);
      border: 0;
      background: none;
      color: var(--action);
      font-size: var(--text-s);
      font-weight: 600;
      cursor: pointer;
    }

    /* There is room beside the arch. */
    @media (min-width: 360px) {
      .currency {
        margin-bottom: calc(var(--reach) * -2.25rem);
      }
    }

    /* Nothing is known of what is left. */
    .currency.alone {
      margin-bottom: 0;
    }

    .gauge {
      width: 100%;
      padding: 0;
      border: 0;
      border-radius: var(--radius-m);
      background: none;
      color: inherit;
    }

    .gauge:enabled {
      cursor: pointer;
    }

    .label {
      display: flex;
      align-items: center;
      gap: var(--space-1);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    .label > line-icon {
      font-size: 0.75rem;
    }

    /* A long amount shrinks until it fits under the arch, but not below the words above it. */
    strong {
      font-size: max(var(--text-s), min(var(--text-l), 1.1 * min(17rem, 100vw - 4rem) / var(--letters)));
      line-height: var(--leading-tight);
      font-variant-numeric: tabular-nums;
    }

    .iban {
      display: grid;
      grid-template-columns: 1fr auto;
      align-items: center;
      padding-top: var(--space-2);
      border-top: var(--hairline) solid var(--line);
    }

    .number {
      display: block;
      font-size: var(--text-s);
      text-wrap: balance;
      font-variant-numeric: tabular-nums;
      user-select: all;
    }

    .icon-button {
      color: var(--action);
    }

    [role='status'] {
      grid-column: 1 / -1;
      color: var(--good);
      font-size: var(--text-s);
    }

    .bad {
      color: var(--bad);
    }

    dl {
      margin: 0;
    }

    dl > div {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: 0 var(--space-4);
      padding: var(--space-3) 0;
      border-bottom: var(--hairline) solid var(--line);
    }

    dd {
      margin: 0 0 0 auto;
      font-variant-numeric: tabular-nums;
    }

    .total {
      font-weight: 700;
    }
  `,
})
export class AvailableCredit {
  private readonly app = inject(AppService);
  private readonly common = inject(CommonService);
  private readonly increase = inject(LimitIncreaseEntry);
  private readonly utils = inject(AppUtils);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Read once, when the component is built; a later change of the configuration object does not
   * reach isFixed and hasSign.
   */
  private readonly rules = inject(AppStore).getGlobalConfig().functionsEligible;

  /**
   * Emits only when both sets of texts are there. The whole template waits for it, so no gauge or
   * button appears before its words.
   */
  protected readonly texts$ = combineLatest({
    credit: loadTexts('credit'),
    sheet: loadTexts('dashboard_150'),
  });
  /**
   * A template reaches only members of its component, so the imported functions are held as fields
   * here and below.
   */
  protected readonly fillIn = fillIn;
  protected readonly fillInName = fillInName;
  protected readonly showDay = showDay;
  protected readonly gaugeOf = gaugeOf;
  protected readonly leftOf = leftOf;
  /**
   * Goes by truthiness: missing, 0, false and an empty text leave the gauge open to taps, and any
   * other value disables its button.
   */
  protected readonly isFixed = Boolean(this.rules.disableAvailableCredit);
  /**
   * The comparison is strict and lists just four values that mean off. A setting that is missing
   * matches none of them, so the sign shows by default, unless the gauge is fixed.
   */
  protected readonly hasSign =
    !this.isFixed && ![0, '0', false, ''].some((off) => off === this.rules.dashboardAvaliableCreditLimit);
  /**
   * Handed to the sheet as its status. The sheet's own resetContent event and the close button
   * both set it back, so it does not stay true after the customer has closed the sheet in either
   * way.
   */
  protected isOpen = false;
  /**
   * One status line serves for success and failure; hasNotCopied decides which colour it gets.
   */
  protected news = '';
  protected hasNotCopied = false;

  @Input({ required: true }) card!: Card;
  /** The card, turned to its other currency. */
  @Output() readonly cardChange = new EventEmitter<Card>();

  /**
   * The limit, balance and amounts in the currency on display. It is undefined when sideShown
   * finds none, and the template tests for that before it uses leftOf, gaugeOf or factsOf.
   */
  protected get side(): CardSide | undefined {
    return sideShown(this.card);
  }

  protected get otherCurrency(): string {
    const { dualCurrencyList, alternateCurrencyDisplayed } = this.card;
    // Names the currency that a tap would lead to. With EUR and USD in the list, it gives USD
    // while the first one shows, and EUR once alternateCurrencyDisplayed is set. The empty text
    // covers a list without a second entry, for which the button is not drawn anyway.
    return dualCurrencyList[alternateCurrencyDisplayed ? 0 : 1] ?? '';
  }

  /** Only who has the card itself can ask for a higher limit. */
  protected get canAskForMore(): boolean {
    // Both must hold: the indicator P and the state ACTIVE. A locked, blocked or not yet activated
    // card therefore loses both ways to a higher limit, though its sheet still opens.
    return (
      this.card.primarySupplementaryIndicator === 'P' && setCardStatus(this.card, this.rules) === 'ACTIVE'
    );
  }

  /**
   * The sheet offers this only while the card has no raise running; raiseForGood stays on offer
   * beside a running one.
   */
  protected raiseForAWhile(): void {
    const { encodedCardNumber: cardId, cardName } = this.card;
    // Reported before leaving, while this dashboard is still the page on which the click happened.
    this.tell(entryClick(this.common.dashboardName, cardName, 'Available Credit'));
    this.app.navigateWithDeeplink('LUMORA_TEMPORARYLIMIT', { cardId });
  }

  protected raiseForGood(): void {
    this.tell(increaseClick(this.common.dashboardName));
    this.increase.open(this.card.encodedCardNumber);
  }

  /**
   * Both click builders return the same pair of overwriteData and action, so one method can send
   * either.
   */
  private tell({ overwriteData, action }: ReturnType<typeof entryClick | typeof increaseClick>): void {
    this.analytics.triggerSiteCatalyst('ACTION', overwriteData, action);
  }

  /**
   * Takes the currency from the side and not from the card, so that an amount and its currency
   * always come from the same place. Amounts from the bank and those worked out with Big both pass
   * through here.
   */
  protected money({ currencyCode }: CardSide, amount: BankAmount): string {
    return this.utils.formatCurrencyHelper(currencyCode, amount);
  }

  /** In groups of four, as it stands on paper. */
  protected spaced(iban: string): string {
    // The look-ahead asks for one more character after each group, which avoids a space at the
    // end. AB12CD34EF becomes AB12 CD34 EF, and AB12CD34 becomes AB12 CD34. This is for the eye
    // only: copying takes the number without spaces.
    return iban.replace(/(.{4})(?=.)/g, '$1 ');
  }

  /**
   * Builds the lines of the sheet in reading order: limit, balance, result, cash. The labels also
   * serve as track keys in the template, so no two lines may carry the same text.
   */
  protected factsOf(side: CardSide, texts: { readonly [Label in `Lbl_${string}`]: string }) {
    const { balance, availableCash } = side;
    // A missing or empty balance yields no line at all, whereas the text 0 is truthy and yields a
    // line of zero owed.
    const owed = balance && new Big(balance);
    const { isOverLimit, amount } = leftOf(side);
    // The sign of the balance goes into the label and abs takes it off the amount: a balance of
    // -50 reads as overpaid 50, one of 1200 as owed 1200. Available cash is left out once the
    // limit is exceeded, or when the bank gives none.
    return [
      { label: texts.Lbl_CreditLimit, amount: side.creditLimit },
      ...(owed ? [{ label: owed.lt(0) ? texts.Lbl_Overpaid : texts.Lbl_Owed, amount: owed.abs() }] : []),
      { label: isOverLimit ? texts.Lbl_OverLimit : texts.Lbl_Available, amount, isResult: true },
      ...(availableCash && !isOverLimit ? [{ label: texts.Lbl_AvailableCash, amount: availableCash }] : []),
    ];
  }

  protected toggleAlternateCurrency(): void {
    const { card } = this;
    // The input itself is not changed. The copy goes up, the parent puts it in its list, and it
    // returns through the card input; until then the old currency stays on view.
    this.cardChange.emit({ ...card, alternateCurrencyDisplayed: !card.alternateCurrencyDisplayed });
  }

  protected showAvaliableCreditPage(): void {
    // Not reached while isFixed holds, because the button around the gauge is disabled then.
    this.isOpen = true;
    const shown = drawerShown(this.common.dashboardName, this.card.cardName);
    // The sheet is no route of its own, so its opening has to be reported as a page by hand.
    this.analytics.openPage(dashboardTags.dashboard150, shown);
  }

  protected closeAvaliableCreditPage(): void {
    this.isOpen = false;
  }

  /**
   * Both outcomes end in news, which the status line reads out to screen readers. A rejected
   * permission and a browser that offers no clipboard on this page end in the catch alike, so the
   * click handler does not fail.
   */
  protected async saveTxtToclipboard(texts: Readonly<Record<'IbanCopied' | 'Err_NotCopied', string>>) {
    this.hasNotCopied = false;
    try {
      await navigator.clipboard.writeText(this.card.IbanAccountNo);
      this.news = texts.IbanCopied;
      // The DestroyRef is passed in because, after the await, there is no injection context from
      // which takeUntilDestroyed could get it. It drops the timer if the component goes before the
      // time is up.
      timer(newsLasts)
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe(() => (this.news = ''));
    } catch {
      this.hasNotCopied = true;
      // Gets no timer of its own, so that the customer has time to read why nothing was copied.
      this.news = texts.Err_NotCopied;
    }
  }
}
