/*
 * Lists the answers held in `riskProfileRoad.state`, first those on finances, then one line for
 * each question, and last the known products. `linesIn` builds the lines from the profile, which
 * names the possible answers, and from the answers, which hold the chosen ids. A line carries the
 * address of its question, and a click emits it through `change`. Without a profile in the state
 * nothing is shown.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import type { Decimal } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { formatArrToStr, gap } from '../answers';
import type { ProfilingQuestion, RiskProfile } from '../records';
import { marketRules, questionsIn, riskProfileRoad, stepOf, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/**
 * Stands in for a cash flow that wasn't given. An empty amount would still be followed by
 * `Txt_Monthly`, so the line would never fall back to `Txt_NotSelected`.
 */
const nothing = '0' as Decimal;

/**
 * An empty `value` means unanswered, and the template then shows `Txt_NotSelected`. Labels must
 * differ from each other, since the list is tracked by them.
 */
interface Line {
  readonly label: string;
  readonly value: string;
  /** Where it is changed. */
  readonly step: string;
}

/** All that the customer has answered. Where somebody listens to `change`, each line leads to its question. */
@Component({
  selector: 'answers-summary',
  imports: [AsyncPipe, controls],
  template: `
    @if (profile && (texts$ | async); as texts) {
      <div class="card">
        @for (line of linesIn(profile, texts); track line.label) {
          @if (change.observed) {
            <button type="button" list-row [disabled]="isFixed" (click)="change.emit(line.step)">
              <small>{{ line.label }}</small>
              {{ line.value || texts.Txt_NotSelected }}
            </button>
          } @else {
            <div list-row>
              <small>{{ line.label }}</small>
              {{ line.value || texts.Txt_NotSelected }}
            </div>
          }
        }
        <div list-row>
          <small>{{ texts.Txt_KnEQuestion }}</small>
          {{ profile.productKnowledge.join(', ') || texts.Txt_NotSelected }}
        </div>
      </div>
    }
  `,
})
export class AnswersSummary {
  private readonly utils = inject(AppUtils);
  /**
   * `marketRules` calls `inject`, so it has to run while the component is being made, not later in
   * `linesIn`.
   */
  private readonly rules = marketRules();
  protected readonly texts$ = loadTexts('riskProfile700Content');
  /**
   * Read once, when the component is made; the answers are read anew at each call of `linesIn`.
   */
  protected readonly profile = riskProfileRoad.state.profile;

  /**
   * Matters only where `change` is listened to, as the lines are plain text otherwise.
   */
  @Input() isFixed = false;
  /** To the address where it is asked. */
  @Output() readonly change = new EventEmitter<string>();

  protected linesIn(profile: RiskProfile, texts: Texts['riskProfile700Content']): readonly Line[] {
    const { answers } = riskProfileRoad.state;
    const step = steps.finances;
    // A spread empty list adds no line, so income and cash flow vanish where the market's rules
    // don't ask for them.
    return [
      ...(this.rules.sourceOfIncome
        ? [{ label: texts.Txt_Income, value: this.incomeOf(profile), step }]
        : []),
      {
        label: texts.Txt_EmploymentStatus,
        value: formatArrToStr(profile.employmentStatuses, [answers.employmentStatus]),
        step,
      },
      ...(this.rules.monthlyCashFlow
        ? [
            {
              label: texts.Txt_CashFlow,
              value: `${this.money(answers.cashFlow ?? nothing)} ${texts.Txt_Monthly}`,
              step,
            },
          ]
        : []),
      { label: texts.Txt_LiquidNetWorth, value: this.money(answers.netWorth), step },
      {
        label: texts.Txt_Currencies,
        value: formatArrToStr(profile.investmentCurrencies, answers.currencies),
        step,
      },
      ...questionsIn(riskProfileRoad.state, this.rules).map((question) => this.lineOf(question, texts)),
    ];
  }

  private lineOf(question: ProfilingQuestion, texts: Texts['riskProfile700Content']): Line {
    const chosen = riskProfileRoad.state.answers.choices[question.questionId] ?? '';
    const labels: Readonly<Record<number, string>> = {
      330: texts.Txt_FinancialGoalQns,
      360: texts.Txt_PercentageNetWorthQns,
    };
    return {
      label: labels[question.page] ?? question.questionText.replace(gap, '…'),
      value: formatArrToStr(question.profilingAnswer, [chosen]),
      step: stepOf(question),
    };
  }

  /**
   * The customer's own description follows in brackets: "Salary" and " tips " give "Salary
   * (tips)". Blanks alone count as no description.
   */
  private incomeOf({ sourcesOfIncome }: RiskProfile): string {
    const { answers } = riskProfileRoad.state;
    const listed = formatArrToStr(sourcesOfIncome, answers.sourcesOfIncome);
    return answers.otherIncome.trim() ? `${listed} (${answers.otherIncome.trim()})` : listed;
  }

  /**
   * Undefined gives an empty text, which the template turns into `Txt_NotSelected`. Zero is an
   * amount and is formatted.
   */
  private money(amount: Decimal | undefined): string {
    if (amount === undefined) return '';
    return this.utils.formatCurrencyHelper(this.utils.getLocalCurrency(), amount);
  }
}
