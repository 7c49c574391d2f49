/** What MyInfo says of a customer's income, in the rows that the screens show. */
import { showDay } from '#base/days';
import type { AppUtils } from '#core/market/app-utils';

type Incomes = 'employmentIncome' | 'tradeIncome' | 'rentalIncome' | 'interestIncome';

/** As their labels stand in the texts. */
const INCOME_BREAKDOWN_ORDER: readonly Incomes[] = [
  'employmentIncome',
  'tradeIncome',
  'rentalIncome',
  'interestIncome',
];

/** A tax notice of assessment. Only one that has the first three is of use. */
export interface Notice extends Readonly<Partial<Record<Incomes, string>>> {
  readonly yearOfAssessment?: string;
  readonly assessmentNoticeType?: string;
  readonly assessableIncomeInYear?: string;
}

/** What an employer has paid into the customer's pension. */
interface Contribution {
  /** The first day of the month that it was for. */
  readonly contributionMonth: string;
  readonly contributionDate: string;
  readonly contributionAmount?: string;
  readonly employerName: string;
}

/** What the bank has read of the customer, and the two keys by which the application refers to it. */
export interface Applicant {
  readonly accessToken: string;
  readonly inquiryReferenceId?: string;
  readonly identificationDetails: { readonly idNumber: string };
  readonly isForeigner: boolean;
  readonly employerName?: string;
  readonly noticesOfAssessment: readonly Notice[];
  readonly cpfContributions: readonly Contribution[];
}

export interface IncomeRow {
  readonly year: string;
  readonly type: string;
  readonly accessableIncome: string;
  readonly incomeBreakdown: readonly { readonly label: string; readonly value: string }[];
}

type Formatter = Pick<AppUtils, 'formatCurrencyHelper'>;

const latestFirst = (one = '', next = '') => next.localeCompare(one);

/** The latest year comes first. */
export const formatSortNOA = (
  labels: readonly string[],
  notices: readonly Notice[],
  currency: string,
  { formatCurrencyHelper: format }: Formatter,
): IncomeRow[] =>
  [...notices]
    .sort((one, next) => latestFirst(one.yearOfAssessment, next.yearOfAssessment))
    .flatMap((notice) => {
      const { yearOfAssessment: year, assessmentNoticeType: type, assessableIncomeInYear: income } = notice;
      if (!year || !type || !income) return [];
      const incomeBreakdown = labels.map((label, place) => {
        const part = notice[INCOME_BREAKDOWN_ORDER[place] ?? 'employmentIncome'];
        return { label, value: Number(part) > 0 ? format(currency, part) : '-' };
      });
      const accessableIncome = format(currency, income);
      return [
        {
          year,
          type: type.charAt(0).toUpperCase() + type.slice(1).toLowerCase(),
          accessableIncome,
          incomeBreakdown,
        },
      ];
    });

export interface Hyphenation {
  /** Longer words get soft hyphens. */
  readonly employerNameHyphenationLimit: number;
  /** Their last piece has so many letters at least. */
  readonly employerNameHyphenationMin: number;
}

/** Month, day, amount and employer, the latest first. */
export const formatSortContributions = (
  contributions: readonly Contribution[],
  { formatCurrencyHelper: format }: Formatter,
  { employerNameHyphenationLimit: limit = 8, employerNameHyphenationMin: least = 3 }: Partial<Hyphenation>,
): string[][] =>
  [...contributions]
    .sort((one, next) => latestFirst(one.contributionDate, next.contributionDate))
    .map(({ contributionMonth, contributionDate, contributionAmount, employerName }) => [
      showDay(contributionMonth, 'MMM Y'),
      showDay(contributionDate),
      format('', contributionAmount),
      manualHyphenation(employerName, limit, least),
    ]);

const softHyphen = '\u00ad';

/** Long names break where the column ends. */
export function manualHyphenation(text: string, limit: number, least: number): string {
  if (!text || !limit || !least) return '';
  return text
    .split(' ')
    .map((word) => (word.length > limit ? pieces(word, Math.ceil(limit / 2), least).join(softHyphen) : word))
    .join(' ');
}

function pieces(word: string, length: number, least: number): string[] {
  const all = word.match(new RegExp(`.{1,${length}}`, 'gsu')) ?? [];
  const [before = '', last = ''] = all.slice(-2);
  if (all.length < 2 || last.length >= least) return all;
  const joined = before + last;
  return [...all.slice(0, -2), joined.slice(0, -least), joined.slice(-least)].filter(Boolean);
}
