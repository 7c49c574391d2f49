/** Which investors need special care, and which count as professionals. */
import Big from 'big.js';
import { addMonths, type Day, today, yearsBetween } from '#base/days';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import { remember, untilNextVisit } from '../sessions';
import type { Customer } from './customers';
import { fromFirstDay } from './first-day';
import { hadInvested } from './investment-history';
import { investorAnswersOf } from './suitability';

export type Subject = 'investment' | 'insurance';

/** "P": nobody has asked him yet, "E": too long ago, "D": he disagrees with the result. */
type VcStatus = 'P' | 'E' | 'D' | 'Y' | 'N';

interface CareQuestion {
  readonly id: string;
  readonly text: string;
  /** With it, the customer may need special care. */
  readonly answers: readonly { readonly text: string; readonly counts?: true }[];
}

const following: CareQuestion = {
  id: 'FOLLOWING',
  text: 'Does anything make it hard for you to follow what we tell you?',
  answers: [
    { text: 'No' },
    { text: 'My sight or my hearing', counts: true },
    { text: 'The language', counts: true },
    { text: 'Something else', counts: true },
  ],
};

export const careQuestions: Readonly<Record<Subject, readonly CareQuestion[]>> = {
  investment: [
    {
      id: 'SCHOOLING',
      text: 'How long did you go to school?',
      answers: [
        { text: 'Up to six years', counts: true },
        { text: 'Seven to twelve years' },
        { text: 'Longer, or I have studied' },
      ],
    },
    following,
  ],
  insurance: [
    {
      id: 'CHANGES',
      text: 'Has the last year made it harder for you to decide on money?',
      answers: [
        { text: 'No' },
        { text: 'Yes, I have lost somebody', counts: true },
        { text: 'Yes, I have been ill', counts: true },
        { text: 'Yes, I have lost my work', counts: true },
      ],
    },
    following,
  ],
};

/** What the bank does for whoever needs special care. */
export const kindsOfSupport: Readonly<Record<string, string>> = {
  COMPANION: 'Somebody I trust joins me',
  SECOND_ADVISER: 'A second adviser joins us',
  CALL_BACK: 'You call me before an order goes out',
};

/** By question, the place of the answer. */
type CareAnswers = Readonly<Record<string, number>>;

interface Assessment {
  readonly needsCare: boolean;
  readonly expiresOn: Day;
  /** The customer sees it otherwise. */
  isDisputed?: boolean;
  support?: string;
}

/** Who has long invested has been asked before. */
const assessments = remember(({ books }: Customer): Partial<Record<Subject, Assessment>> =>
  hadInvested(books) ? { investment: { needsCare: false, expiresOn: fromFirstDay(75) } } : {},
);

export const assessmentFor = (customer: Customer, subject: Subject): Assessment | undefined =>
  assessments(customer)[subject];

/** As the bank answers it to whoever is about to order something. */
export function vcStatusOf(customer: Customer, subject: Subject = 'investment'): VcStatus {
  const known = assessmentFor(customer, subject);
  if (!known) return 'P';
  if (known.expiresOn < today()) return 'E';
  if (known.isDisputed) return 'D';
  return known.needsCare ? 'Y' : 'N';
}

const highAge = 65;

/** One sign alone says little: it takes two of them. */
export function assess(customer: Customer, subject: Subject, given: CareAnswers): void {
  const chosen = careQuestions[subject].map(({ id, answers }) => answers[given[id] ?? -1]);
  if (chosen.includes(undefined)) throw new Refusal('INCOMPLETE', 'Please answer all questions.');
  const signs = [yearsBetween(customer.bornOn, today()) >= highAge, ...chosen.map((one) => one?.counts)];
  const needsCare = signs.filter(Boolean).length >= 2;
  assessments(customer)[subject] = { needsCare, expiresOn: addMonths(today(), 12) };
}

interface Professional {
  /** "PENDING": people look at his documents. */
  status: 'ORDINARY' | 'PENDING' | 'REJECTED' | 'APPROVED';
}

export const professionalOf = remember((_: Customer): Professional => ({ status: 'ORDINARY' }));

/** What a professional investor has, at least. */
const requiredAssets = ({ priceLevel }: Market): Big => new Big(8_000_000).times(priceLevel);

/** He has told the bank that he has so much. */
export const mayBeProfessional = (customer: Customer, market: Market): boolean =>
  customer.books.relationships.some((relationship) =>
    investorAnswersOf(customer, relationship, market.priceLevel)?.netWorth.gte(requiredAssets(market)),
  );

/** Bytes: no paper that can be read is smaller. */
const smallestPaper = 2048;

/** People look at his documents first. */
export function declareProfessional(customer: Customer, sizes: readonly number[]): void {
  const professional = Object.assign(professionalOf(customer), { status: 'PENDING' });
  untilNextVisit(customer).push(() => {
    professional.status = sizes.every((size) => size >= smallestPaper) ? 'APPROVED' : 'REJECTED';
  });
}
