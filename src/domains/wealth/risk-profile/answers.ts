/** What the customer answers, and the rules that hold for it. The bank alone finds the rating. */
import type { Decimal } from '#base/money';
import type { FunctionsEligible } from '#core/stores/global-config';
import type { Evaluation, ProfilingAnswer, ProfilingQuestion, RiskProfile, Warning } from './records';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    riskProfile?: {
      /** Behind the usual three currencies, the others stand by their names. */
      readonly currencySortByAlphabet?: boolean;
      readonly monthlyCashFlow?: boolean;
      readonly sourceOfIncome?: boolean;
      /** Customers invest in a few currencies only. */
      readonly currency?: boolean;
      /** What he invests for, and how much, is asked last, and on one page. */
      readonly simplified?: boolean;
      /** The texts have the answers of some questions by their places, not by their ids. */
      readonly sortByCategory?: boolean;
      /** The VZQ business, whose customers are asked less about what they know of investing. */
      readonly isVZQ?: boolean;
    };
  }
}

export type Rules = NonNullable<FunctionsEligible['riskProfile']>;

/** Everything by the ids of its answers. */
export interface Answers {
  readonly sourcesOfIncome: readonly string[];
  /** In the customer's own words. */
  readonly otherIncome: string;
  readonly employmentStatus: string;
  readonly currencies: readonly string[];
  readonly cashFlow?: Decimal;
  readonly netWorth?: Decimal;
  /** By question. */
  readonly choices: Readonly<Record<string, string>>;
}

export const unanswered: Answers = {
  sourcesOfIncome: [],
  otherIncome: '',
  employmentStatus: '',
  currencies: [],
  choices: {},
};

/** The income that the customer has to name himself. */
export const otherSource = 'otherSourceOfIncomeFlag';

const firstCurrencies = ['SGD', 'USD', 'EUR'];
const mostCurrencies = 5;
/** These three and the Singapore dollar don't count towards the most that he can choose. */
const uncountedCurrencies = ['390', '337', '952'];

export const selectedIn = (answers: readonly ProfilingAnswer[]): readonly string[] =>
  answers.filter(({ selectedFlag }) => selectedFlag).map(({ answerId }) => answerId);

/** What the customer has answered last time, to begin with. */
export const lastAnswers = (profile: RiskProfile): Answers => ({
  sourcesOfIncome: selectedIn(profile.sourcesOfIncome),
  otherIncome: profile.financialInfo.otherSourceOfIncomeDescription ?? '',
  employmentStatus: selectedIn(profile.employmentStatuses)[0] ?? '',
  currencies: selectedIn(profile.investmentCurrencies),
  cashFlow: profile.financialInfo.netCashFlowAmount,
  netWorth: profile.financialInfo.liquidNetWorthAmount,
  choices: {
    ...profile.otherAnswers,
    ...Object.fromEntries(
      profile.profilingQuestions.flatMap(({ questionId, profilingAnswer }) =>
        selectedIn(profilingAnswer).map((answerId) => [questionId, answerId]),
      ),
    ),
  },
});

export function sortingCurrencies(
  currencies: readonly ProfilingAnswer[],
  { currencySortByAlphabet }: Rules,
): readonly ProfilingAnswer[] {
  const placeOf = ({ answerText }: ProfilingAnswer) =>
    firstCurrencies.includes(answerText) ? firstCurrencies.indexOf(answerText) : firstCurrencies.length;
  return currencies.toSorted(
    (one, other) =>
      placeOf(one) - placeOf(other) ||
      (currencySortByAlphabet
        ? one.answerText.localeCompare(other.answerText)
        : one.answerSequenceNumber - other.answerSequenceNumber),
  );
}

export type FinancialError = NonNullable<ReturnType<typeof financialError>>;

/** The text that says what is still wrong with the financial situation. Nobody can choose where nothing is offered. */
export function financialError(answers: Answers, profile: RiskProfile, rules: Rules) {
  const { sourcesOfIncome, otherIncome, currencies, employmentStatus, cashFlow, netWorth } = answers;
  const { investmentCurrencies } = profile;
  if (rules.sourceOfIncome) {
    if (sourcesOfIncome.length === 0 && profile.sourcesOfIncome.length > 0) return 'Err_SourceOfIncome';
    if (sourcesOfIncome.includes(otherSource) && !otherIncome) return 'Err_OtherIncomeSource_NotSelected';
  }
  if (!employmentStatus && profile.employmentStatuses.length > 0) return 'Err_EmpStatus';
  if (rules.monthlyCashFlow && cashFlow === undefined) return 'Err_CashFlow';
  if (!Number(netWorth)) return 'Err_LiquidNetWorth';
  if (currencies.length === 0 && investmentCurrencies.length > 0) return 'Err_Currency_NotSelected';
  const counted = investmentCurrencies.filter(
    ({ answerId, answerText }) =>
      currencies.includes(answerId) && answerText !== 'SGD' && !uncountedCurrencies.includes(answerId),
  );
  return rules.currency && counted.length > mostCurrencies ? 'Err_Currency_NoMoreThan6' : undefined;
}

export const checkQnsForAllFilled = (
  { choices }: Answers,
  { profilingQuestions }: Pick<RiskProfile, 'profilingQuestions'>,
): boolean => profilingQuestions.every(({ questionId }) => choices[questionId]);

/** The texts of what is chosen, in the order of the list. */
export const formatArrToStr = (answers: readonly ProfilingAnswer[], chosen: readonly string[]): string =>
  answers
    .filter(({ answerId }) => chosen.includes(answerId))
    .map(({ answerText }) => answerText)
    .join(', ');

/** In a question, for its answer. */
export const gap = '______';

/** The question, its gap filled with what is chosen. */
export const wordingOf = ({ questionText, profilingAnswer }: ProfilingQuestion, chosen = ''): string =>
  questionText.replace(gap, () => formatArrToStr(profilingAnswer, [chosen]) || gap);

/** What the customer has to take note of before the update. For his age the stricter warning stands for both. */
export const ageWarning = ({ warningDetails }: Pick<Evaluation, 'warningDetails'>): Warning | undefined =>
  warningDetails.find(({ code }) => code === '2') ?? warningDetails.find(({ code }) => code === '3');
