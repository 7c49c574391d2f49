import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import type { Decimal } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { formatArrToStr, gap } from '../answers';
import type { ProfilingQuestion, RiskProfile } from '../records';
import { marketRules, riskProfileRoad, stepOf, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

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
          {{ knowledgeIn(profile) || texts.Txt_NotSelected }}
        </div>
      </div>
    }
  `,
})
export class AnswersSummary {
  private readonly utils = inject(AppUtils);
  private readonly rules = marketRules();
  protected readonly texts$ = loadTexts('riskProfileSummaryContent');
  protected readonly profile = riskProfileRoad.state.profile;

  @Input() isFixed = false;
  /** To the address where it is asked. */
  @Output() readonly change = new EventEmitter<string>();

  /** He tells of it elsewhere. */
  protected knowledgeIn({ productKnowledge }: RiskProfile): string {
    return productKnowledge
      .filter(({ knowledgeFlag }) => knowledgeFlag)
      .map(({ productCategoryDescription }) => productCategoryDescription)
      .join(', ');
  }

  protected linesIn(profile: RiskProfile, texts: Texts['riskProfileSummaryContent']): readonly Line[] {
    const { answers } = riskProfileRoad.state;
    const step = steps.finances;
    const cashFlow = this.money(answers.cashFlow);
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
        ? [{ label: texts.Txt_CashFlow, value: cashFlow && `${cashFlow} ${texts.Txt_Monthly}`, step }]
        : []),
      { label: texts.Txt_LiquidNetWorth, value: this.money(answers.netWorth), step },
      {
        label: texts.Txt_Currencies,
        value: formatArrToStr(profile.investmentCurrencies, answers.currencies),
        step,
      },
      ...profile.profilingQuestions.map((question) => this.lineOf(question)),
    ];
  }

  private lineOf(question: ProfilingQuestion): Line {
    const chosen = riskProfileRoad.state.answers.choices[question.questionId] ?? '';
    return {
      label: question.questionText.replace(gap, '…'),
      value: formatArrToStr(question.profilingAnswer, [chosen]),
      step: stepOf(question),
    };
  }

  private incomeOf({ sourcesOfIncome }: RiskProfile): string {
    const { answers } = riskProfileRoad.state;
    const listed = formatArrToStr(sourcesOfIncome, answers.sourcesOfIncome);
    return answers.otherIncome.trim() ? `${listed} (${answers.otherIncome.trim()})` : listed;
  }

  private money(amount: Decimal | undefined): string {
    if (amount === undefined) return '';
    return this.utils.formatCurrencyHelper(this.utils.getLocalCurrency(), amount);
  }
}
