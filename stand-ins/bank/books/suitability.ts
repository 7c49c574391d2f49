/** What investors answer about themselves, and which risk rating follows from it. */
import Big from 'big.js';
import { addMonths, type Day, today, yearsBetween } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import type { Customer } from './customers';
import { limitsOf } from './knowledge';
import type { Relationship } from './records';

interface Choice {
  readonly id: string;
  readonly text: string;
  readonly description?: string;
}

/** By the ids in which answers name them. */
export const incomes = {
  SALARY: 'Salary',
  BUSINESS: 'My own business',
  INVESTMENTS: 'Investments',
  PENSION: 'Pension',
  RENT: 'Rent',
  otherSourceOfIncomeFlag: 'Something else',
};
export const statuses = {
  SALARY: 'Employed',
  SELF_EMPLOYED: 'Self-employed',
  RETIRED: 'Retired',
  HOMEMAKER: 'Homemaker',
  STUDENT: 'Student',
  UNEMPLOYED: 'Between jobs',
  OTHERS: 'Something else',
};
export const currencies = Object.fromEntries(
  ['AUD', 'CNY', 'EUR', 'GBP', 'HKD', 'JPY', 'SGD', 'USD'].map((code) => [code, code]),
);

/** By rating. */
export const ratingNames = ['Very careful', 'Careful', 'Balanced', 'Growing', 'Bold', 'Very bold'].map(
  (name, place) => ({ rating: place + 1, name }),
);

/** Of each question, the answers go from the most careful to the boldest. */
export const riskQuestions: readonly {
  readonly id: string;
  readonly sequenceNumber: number;
  readonly text: string;
  readonly answers: readonly Choice[];
}[] = [
  {
    id: 'GOAL',
    sequenceNumber: 2,
    text: 'What do you invest for?',
    answers: [
      { id: 'KEEP', text: 'Keep what I have' },
      { id: 'INCOME', text: 'Have an income from it' },
      { id: 'GROW', text: 'See it grow over the years' },
      { id: 'MOST', text: 'Make as much of it as I can' },
    ],
  },
  {
    id: 'SHARE',
    sequenceNumber: 3,
    text: 'How much of all that you own do you want to invest?',
    answers: [
      { id: 'HALF', text: 'More than half' },
      { id: 'QUARTER', text: 'A quarter to a half' },
      { id: 'TENTH', text: 'A tenth to a quarter' },
      { id: 'LITTLE', text: 'Less than a tenth' },
    ],
  },
  {
    id: 'SPENDING',
    sequenceNumber: 4,
    text: 'Each month I spend ______ of what I earn.',
    answers: [
      { id: 'ALL', text: 'more than 90%' },
      { id: 'MOST', text: '70 to 90%' },
      { id: 'SOME', text: '50 to 70%' },
      { id: 'LESS', text: 'less than half' },
    ],
  },
  {
    id: 'OBJECTIVE',
    sequenceNumber: 5,
    text: 'Which of these investors is most like you?',
    answers: [
      { id: 'SAFE', text: 'Careful', description: "I'd rather earn little than lose anything." },
      { id: 'EVEN', text: 'Balanced', description: 'I accept small losses for a fair return.' },
      { id: 'GROWTH', text: 'Growing', description: 'I accept losses in some years for a good return.' },
      { id: 'BOLD', text: 'Bold', description: 'I want the highest return, and can bear the losses.' },
    ],
  },
  {
    id: 'SWINGS',
    sequenceNumber: 6,
    text: 'How much may your investments swing in a year?',
    answers: [
      { id: 'CALM', text: 'Hardly', description: 'Between 2% less and 4% more' },
      { id: 'MILD', text: 'A little', description: 'Between 8% less and 12% more' },
      { id: 'LIVELY', text: 'Noticeably', description: 'Between 20% less and 28% more' },
      { id: 'WILD', text: 'Strongly', description: 'Between 40% less and 55% more' },
    ],
  },
  {
    id: 'HORIZON',
    sequenceNumber: 7,
    text: 'When will you need this money?',
    answers: [
      { id: 'YEAR', text: 'Within a year' },
      { id: 'SOON', text: 'In one to three years' },
      { id: 'LATER', text: 'In three to seven years' },
      { id: 'LONG', text: 'In more than seven years' },
    ],
  },
  {
    id: 'FALL',
    sequenceNumber: 8,
    text: 'Your investments lose a fifth of their worth in a month. What do you do?',
    answers: [
      { id: 'SELL', text: 'Sell everything' },
      { id: 'REDUCE', text: 'Sell some of them' },
      { id: 'WAIT', text: 'Wait' },
      { id: 'BUY', text: 'Buy more' },
    ],
  },
];

/** By answer: how far investments may swing. That is for the market to say. */
export const swingTexts = Object.fromEntries(
  riskQuestions
    .filter(({ id }) => id === 'SWINGS')
    .flatMap(({ answers }) => answers.map(({ id, description }) => [id, { desc: description }] as const)),
);

/** By the place of an answer. */
const points = [0, 2, 3, 5];

export interface InvestorAnswers {
  readonly sourcesOfIncome: readonly string[];
  readonly otherIncome: string;
  readonly employmentStatus: string;
  readonly currencies: readonly string[];
  /** Not every road asks for it. */
  readonly cashFlow?: Big;
  readonly netWorth: Big;
  /** By question. */
  readonly choices: Readonly<Record<string, string>>;
}

const told = remember((_: Relationship): { answers?: InvestorAnswers; readonly updates: Day[] } => ({
  updates: [],
}));

/** The days on which the profile was updated. */
export const updatesOf = (relationship: Relationship): readonly Day[] => told(relationship).updates;

/** What keeps the customer from another update for now. All roads to a new profile count together. */
export function limitReached(relationship: Relationship): 'DAILY_LIMIT' | 'MONTHLY_LIMIT' | undefined {
  const { isDayFull, isMonthFull } = limitsOf({ changes: updatesOf(relationship) });
  if (isDayFull) return 'DAILY_LIMIT';
  return isMonthFull ? 'MONTHLY_LIMIT' : undefined;
}

export function refuseAtLimit(relationship: Relationship): void {
  const limit = limitReached(relationship);
  if (limit) throw new Refusal(limit, 'The profile has been renewed too often.');
}

/** How much risk suits him, or a refusal where he has yet to say it, or to say it anew. */
export function ratingOf({ riskProfile }: Relationship): number {
  if (!riskProfile || riskProfile.expiresOn < today())
    throw new Refusal('NO_RISK_PROFILE', 'Please tell us first how much risk suits you.');
  return riskProfile.rating;
}

/** Nothing where he has never been asked here. */
export const answersGiven = (relationship: Relationship): InvestorAnswers | undefined =>
  told(relationship).answers;

/** By his answer: in so many years he needs his money at the latest. */
const horizons: Readonly<Record<string, number>> = { YEAR: 1, SOON: 3, LATER: 7 };

/** For how many years he can spare his money at most. Nothing where that is open, or he has never been asked here. */
export const horizonOf = (relationship: Relationship): number | undefined =>
  horizons[answersGiven(relationship)?.choices['HORIZON'] ?? ''];

/** What he answered last. Who has never been asked here has answered as his rating says. */
export function investorAnswersOf(
  { means }: Customer,
  relationship: Relationship,
  priceLevel: number,
): InvestorAnswers | undefined {
  const { riskProfile } = relationship;
  const { answers } = told(relationship);
  if (answers || !riskProfile) return answers;
  const place = points.findLastIndex((one) => one < riskProfile.rating);
  return {
    sourcesOfIncome: ['SALARY', 'INVESTMENTS'],
    otherIncome: '',
    employmentStatus: 'SALARY',
    currencies: ['USD'],
    cashFlow: new Big(20_000).times(means * priceLevel),
    netWorth: new Big(1_200_000).times(means * priceLevel),
    choices: Object.fromEntries(riskQuestions.map(({ id, answers }) => [id, answers[place]?.id ?? ''])),
  };
}

/** From 1, the most careful, to 6. */
export function ratingFor({ choices }: Pick<InvestorAnswers, 'choices'>): number {
  const reached = riskQuestions.map(
    ({ id, answers }) => points[answers.findIndex((answer) => answer.id === choices[id])] ?? 0,
  );
  return 1 + Math.round(reached.reduce((all, one) => all + one, 0) / reached.length);
}

/** In months. */
const validity = 12;
export const expiryFrom = (day: Day): Day => addMonths(day, validity);
export const updatedOn = ({ expiresOn }: { readonly expiresOn: Day }): Day => addMonths(expiresOn, -validity);

const retirement = 65;
const nearRetirement = 60;

export const isRetired = ({ bornOn }: Customer): boolean => yearsBetween(bornOn, today()) >= retirement;

/** Whether he has said what he needs his money for. */
export const needsStatusOf = ({ customer: { needs } }: { readonly customer: Customer }) => ({
  carousels: [{ carouselId: 'financialNeedsAnalysisStatus', carouselDisplayName: needs ? 'Y' : 'N' }],
});

/** "1": liquid net worth, "2": age threshold, "3": age range. */
export function warningsFor(
  { bornOn }: Customer,
  { netWorth }: InvestorAnswers,
  priceLevel: number,
): readonly { readonly code: string; readonly details: string }[] {
  const age = yearsBetween(bornOn, today());
  return [
    ...(netWorth.lt(100_000 * priceLevel)
      ? [
          {
            code: '1',
            details: 'You have little set aside. Keep enough for a few months before you invest.',
          },
        ]
      : []),
    ...(age >= retirement
      ? [
          {
            code: '2',
            details: `You are over ${retirement}. It may take years to make up for a loss: please talk to somebody you trust before you invest.`,
          },
        ]
      : []),
    ...(age >= nearRetirement
      ? [
          {
            code: '3',
            details: 'You may soon live on what you have. Consider when you will need this money.',
          },
        ]
      : []),
  ];
}

/** The new profile takes the place of the old one. Who wants to be more careful than his answers say has a lower rating. */
export function rate(
  relationship: Relationship,
  answers: InvestorAnswers,
  rating: number = ratingFor(answers),
): void {
  const kept = told(relationship);
  kept.answers = answers;
  kept.updates.push(today());
  relationship.riskProfile = { rating, expiresOn: expiryFrom(today()) };
}
