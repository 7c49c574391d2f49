/*
 * Collects income sources, employment status, cash flow, liquid net worth and currencies on one
 * page, and writes what is entered straight into the answers that the whole risk profile road
 * shares. The inputs come together in change(), which replaces the answers and clears the standing
 * message; tick() prepares the two lists of boxes for it. The button has financialError look over
 * the answers and moves on, or back in a review, once nothing is wrong. The profile has to be in
 * the shared state before the page is made, for without it the template draws nothing.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { Decimal } from '#base/money';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import type { CheckBoxInput, CheckBoxResult } from '#core/controls/check-box';
import { controls } from '#core/controls/controls';
import { FieldError } from '#core/controls/field-error';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import {
  type Answers,
  type FinancialError,
  financialError,
  otherSource,
  sortingCurrencies,
} from '../answers';
import type { ProfilingAnswer } from '../records';
import { marketRules, riskProfileRoad, stepAfter } from '../road';
import { pageView } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** What the customer earns and has, and in which currencies he invests. */
@Component({
  selector: 'financial-situation',
  imports: [AsyncPipe, controls, FieldError],
  template: `
    @if (profile && (texts$ | async); as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Finances" [backLabel]="texts.Txt_Aria_Back" />
        <main class="page-body">
          @if (rules.sourceOfIncome) {
            <section
              class="card"
              role="group"
              tabindex="-1"
              [attr.aria-label]="texts.Txt_SourceOfIncome_Title"
              [attr.aria-invalid]="wrong === 'Err_SourceOfIncome' || null"
            >
              <h2>{{ texts.Txt_SourceOfIncome_Title }}</h2>
              <field-error [text]="errorAt(texts, 'Err_SourceOfIncome')" />
              <zorv-checkbox [checkBoxInputs]="sources" (checkboxResult)="tick('sourcesOfIncome', $event)" />
              @if (answers.sourcesOfIncome.includes(otherSource)) {
                <p>
                  {{ texts.Lbl_OtherIncomeSource }}&nbsp;{{ answers.otherIncome }}
                  <button type="button" class="link" (click)="open305()">{{ texts.Lbl_UpdateNow }}</button>
                </p>
                <field-error [text]="errorAt(texts, 'Err_OtherIncomeSource_NotSelected')" />
              }
            </section>
          }
          <section class="card">
            @if (statuses.length > 0) {
              <zorv-custom-select
                [desc]="texts.Txt_EmpStatus_Title"
                [options]="statuses"
                [chosen]="answers.employmentStatus"
                [errorText]="errorAt(texts, 'Err_EmpStatus')"
                (newValue)="change({ employmentStatus: $event })"
              />
            }
            @if (rules.monthlyCashFlow) {
              <zorv-textbox
                id="in_expensesAndOutgoing"
                valueType="amount"
                [labelText]="texts.Lbl_CashFlow"
                [currencySymbol]="currency"
                [value]="typed.cashFlow"
                [errorText]="errorAt(texts, 'Err_CashFlow')"
                (onChangeEmitter)="change({ cashFlow: utils.readTyped($event) })"
              />
            }
            <div class="explained">
              <zorv-textbox
                valueType="amount"
                [labelText]="texts.Lbl_LiquidNetWorth"
                [currencySymbol]="currency"
                [value]="typed.netWorth"
                [errorText]="errorAt(texts, 'Err_LiquidNetWorth')"
                (onChangeEmitter)="change({ netWorth: utils.readTyped($event) })"
              />
              <button
                type="button"
                class="icon-button"
                [attr.aria-label]="texts.Txt_Aria_Help"
                (click)="isExplained = true"
              >
                <line-icon name="help" />
              </button>
            </div>
          </section>
          @if (currencies.length > 0) {
            <section
              class="card"
              role="group"
              tabindex="-1"
              [attr.aria-label]="texts.Txt_Currencies_Title"
              [attr.aria-invalid]="wrong?.startsWith('Err_Currency') || null"
            >
              <h2>{{ texts.Txt_Currencies_Title }}</h2>
              <field-error [text]="errorAt(texts, 'Err_Currency_NotSelected', 'Err_Currency_NoMoreThan6')" />
              <zorv-checkbox
                class="currencies"
                [checkBoxInputs]="currencies"
                (checkboxResult)="tick('currencies', $event)"
              />
            </section>
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="isInReview ? texts.Link_Done : texts.Txt_GoUpdateProfile_Text"
            (onTapEmitter)="goUpdateProfile()"
          />
        </div>
        <zorv-bottomsheet [status]="isNaming" (resetContent)="isNaming = false">
          <h2>{{ texts.Hdr_OtherIncome }}</h2>
          <zorv-textbox
            [labelText]="texts.Txt_OtherIncome"
            [value]="answers.otherIncome"
            [maxlength]="50"
            (onChangeEmitter)="change({ otherIncome: $event })"
          />
          <zorv-button [text]="texts.Link_Done" (onTapEmitter)="isNaming = false" />
        </zorv-bottomsheet>
        <zorv-bottomsheet [status]="isExplained" (resetContent)="isExplained = false">
          <h2>{{ texts.Lbl_LiquidNetWorth }}</h2>
          <p>{{ texts.Txt_LiquidNetWorth }}</p>
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-3);
    }

    section:focus {
      outline: none;
    }

    h2 {
      font-size: var(--text-m);
    }

    .explained {
      display: flex;
      align-items: start;
      gap: var(--space-2);
    }

    .explained > zorv-textbox {
      flex: 1;
    }
  `,
})
export class FinancialSituation {
  private readonly animation = inject(AnimationService);
  /**
   * Has to stand above currency and typed: fields are set in the order in which they are declared,
   * and both of those already call it.
   */
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('riskProfile300Content');
  /**
   * Decides here whether the source of income and the cash flow are asked at all, and goes along
   * to the check, so that both work from the same rules.
   */
  protected readonly rules = marketRules();
  /**
   * Only the presence of the parameter counts, not its value: "review=false" in the address would
   * still mean a review.
   */
  protected readonly isInReview = inject(ActivatedRoute).snapshot.queryParamMap.has('review');
  protected readonly otherSource = otherSource;
  protected readonly currency = this.utils.getLocalCurrency();
  /**
   * Read once, when the page is made. A profile that is put into the state later doesn't reach
   * this page, whereas the answers are read anew each time.
   */
  protected readonly profile = riskProfileRoad.state.profile;
  /**
   * The ticks are set from the stored answers at the start, so whoever returns to the page finds
   * his boxes as he left them. Later ticks go to the shared answers, and this page doesn't write
   * them back into the list.
   */
  protected readonly sources = this.boxes('sourcesOfIncome', this.profile?.sourcesOfIncome);
  /**
   * sortingCurrencies settles what is offered under the rules of the market. Where nothing comes
   * out of it, the template leaves the whole section out.
   */
  protected readonly currencies = this.boxes(
    'currencies',
    sortingCurrencies(this.profile?.investmentCurrencies ?? [], this.rules),
  );
  /**
   * The id becomes the value of the option, and so it is the id, not the text, that lands in
   * employmentStatus. Without statuses the select isn't drawn.
   */
  protected readonly statuses = (this.profile?.employmentStatuses ?? []).map(({ answerId, answerText }) => ({
    value: answerId,
    label: answerText,
  }));
  /**
   * Formatted once, for the first display. The text boxes are bound to these fixed texts and not
   * to the amounts in the answers, so that a half-typed number isn't replaced by its formatted
   * form at each key.
   */
  protected readonly typed = {
    cashFlow: this.shown(this.answers.cashFlow),
    netWorth: this.shown(this.answers.netWorth),
  };
  /**
   * One error at a time. Its name is also the key of its text, which is how errorAt() finds the
   * words; undefined means that there is nothing to show.
   */
  protected wrong?: FinancialError;
  /** He says on a sheet which other income he has. */
  protected isNaming = false;
  protected isExplained = false;

  constructor() {
    inject(AnalyticsEngine).openPage(pageView('Financial Situation'));
  }

  /**
   * Puts a new object in the place of the old answers, with the given keys laid over them: {
   * netWorth } leaves cashFlow and the rest as they were. Any change takes the message away, also
   * one in another field, and it comes back only when the button is pressed again.
   */
  protected change(changes: Partial<Answers>): void {
    this.wrong = undefined;
    riskProfileRoad.state.answers = { ...this.answers, ...changes };
  }

  /**
   * The value is first taken out and then put at the end if it is ticked, so a repeated event
   * can't enter it twice. From ['A', 'B'], ticking C gives ['A', 'B', 'C'], ticking A again gives
   * ['B', 'A'], and unticking A gives ['B'].
   */
  protected tick(list: 'sourcesOfIncome' | 'currencies', { value, checked }: CheckBoxResult): void {
    const others = this.answers[list].filter((one) => one !== value);
    this.change({ [list]: checked ? [...others, value] : others });
    // Only this one box has words of the customer's own attached to it; the others are done here
    // and leave otherIncome alone.
    if (value !== otherSource) return;
    // Whoever takes the box back doesn't mean his words either.
    this.change({ otherIncome: '' });
    // The words have just been emptied, so after a fresh tick the sheet opens with a blank field.
    if (checked) this.open305();
  }

  /**
   * Also behind the link on the page. That way nothing is emptied first, so he can correct the
   * words he gave before.
   */
  protected open305(): void {
    this.isNaming = true;
  }

  /** The text of what is wrong, where it is one of these. */
  protected errorAt(texts: Texts['riskProfile300Content'], ...here: readonly FinancialError[]): string {
    // With wrong at 'Err_CashFlow', the cash flow field gets its text and the net worth field gets
    // an empty one. A place that can fail in two ways, such as the currencies, names both keys and
    // shows whichever applies.
    return this.wrong && here.includes(this.wrong) ? texts[this.wrong] : '';
  }

  protected goUpdateProfile(): void {
    // The result is stored before it is tested, so that the message shows on the same press that
    // keeps him on the page.
    this.wrong = this.profile && financialError(this.answers, this.profile, this.rules);
    if (this.wrong) return;
    // A review goes back to where he came from. Otherwise stepAfter gets undefined for the
    // question, because this page comes before the questions and has none of its own to count
    // from.
    if (this.isInReview) this.animation.routingService('backward', '', '');
    else this.animation.routingService('forward', '', stepAfter(undefined, this.rules));
  }

  /**
   * A getter and not a field, because change() replaces the object: a kept reference would go on
   * showing the old answers. It also works for the fields above that are filled from the answers
   * while the page is being made.
   */
  protected get answers(): Answers {
    return riskProfileRoad.state.answers;
  }

  /**
   * The ticks come from the answers and not from the bank's list: with 'A' and 'B' on offer and
   * ['B'] answered, only the second box is ticked. A missing list counts as an empty one.
   */
  private boxes(
    list: 'sourcesOfIncome' | 'currencies',
    all: readonly ProfilingAnswer[] = [],
  ): CheckBoxInput[] {
    return all.map(({ answerId, answerText }) => ({
      value: answerId,
      labelText: answerText,
      checked: this.answers[list].includes(answerId),
    }));
  }

  /**
   * Compares with undefined, so only an amount that wasn't given leaves the field blank; an amount
   * of zero is still formatted and shown.
   */
  private shown(amount: Decimal | undefined): string {
    return amount === undefined ? '' : this.utils.formatAmount(amount);
  }
}
