/** What investors know: the assessment of their knowledge, and each kind of product by itself. */
import * as v from 'valibot';
import { addDays, type Day, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import type { Customer } from './customers';
import { fromFirstDay } from './first-day';
import { hadInvested } from './investment-history';
import type { Known, Relationship } from './records';

interface Answer {
  readonly text: string;
  /** What the customer adds to this answer in his own words. */
  readonly more?: string;
  /** It shows that he can judge complex products. */
  readonly counts?: true;
  /** It goes with no other answer. */
  readonly isAlone?: true;
}

interface Question {
  readonly category: string;
  readonly isMultiple?: true;
  /** It is asked after one of these answers only. */
  readonly onlyAfter?: readonly string[];
  readonly answers: Readonly<Record<string, Answer>>;
}

/** By the number of the page that asks. */
export const questions: Readonly<Record<string, Question>> = {
  /** His highest qualification. */
  200: {
    category: 'ACADEMIC_QUALIFICATION',
    answers: {
      AQ_SECONDARY: { text: 'Secondary school' },
      AQ_VOCATIONAL: { text: 'Vocational training' },
      AQ_DIPLOMA: { text: 'Diploma' },
      AQ_UNIVERSITYANDABOVE: { text: 'University degree or higher' },
    },
  },
  /** What he has studied of finance. */
  230: {
    category: 'ACADEMIC_QUALIFICATION',
    isMultiple: true,
    onlyAfter: ['AQ_DIPLOMA', 'AQ_UNIVERSITYANDABOVE'],
    answers: {
      AQ_FINANCE: {
        text: 'Diploma or degree in finance',
        more: 'Diploma or degree',
        counts: true,
      },
      AQ_PROFESSIONAL: {
        text: 'Professional qualification in finance',
        more: 'Name of the qualification',
        counts: true,
      },
      AQ_NEITHER: { text: 'No', isAlone: true },
    },
  },
  /** Whether he has worked with investments. */
  260: {
    category: 'EMPLOYMENT',
    isMultiple: true,
    answers: {
      E_PRODUCTS: {
        text: 'Yes, I have developed, managed or sold them',
        more: 'Where, and as what?',
        counts: true,
      },
      E_ADVICE: {
        text: 'Yes, in accountancy, law or risk control',
        more: 'Where, and as what?',
        counts: true,
      },
      E_NONE: { text: 'No', isAlone: true },
    },
  },
  /** What he has bought or sold. */
  300: {
    category: 'INVESTMENT_EXPERIENCE',
    isMultiple: true,
    answers: {
      IE_INVESTMENTFUNDS: { text: 'Investment funds' },
      IE_STRUCTURED: { text: 'Structured notes' },
      IE_DERIVATIVES: { text: 'Warrants and options' },
      IE_NONE: { text: 'None of these', isAlone: true },
    },
  },
  /** How often. */
  330: {
    category: 'INVESTMENT_EXPERIENCE',
    onlyAfter: ['IE_INVESTMENTFUNDS', 'IE_STRUCTURED', 'IE_DERIVATIVES'],
    answers: {
      IE_FEWER: { text: 'Fewer than six times' },
      IE_SIX: { text: 'Six times or more', counts: true },
    },
  },
  /** Whether he has passed a course on complex products. */
  360: {
    category: 'CUSTOMER_KNOWLEDGE_ASSESSMENT',
    answers: {
      CKA_COURSE: { text: 'Yes', more: 'Name of the course', counts: true },
      CKA_NO_COURSE: { text: 'No' },
    },
  },
};

/** By the id of the answer, with what the customer has added to it. */
export type Given = Readonly<Record<string, string>>;

interface Assessment {
  given: Given;
  /** Missing for who has never been assessed. */
  expiresOn?: Day;
  /** The days on which the customer has changed it. */
  readonly changes: Day[];
}

const before: Given = {
  AQ_SECONDARY: '',
  E_NONE: '',
  IE_INVESTMENTFUNDS: '',
  IE_FEWER: '',
  CKA_NO_COURSE: '',
};

export const assessmentOf = remember(({ books }: Customer): Assessment =>
  hadInvested(books)
    ? { given: before, expiresOn: fromFirstDay(48), changes: [] }
    : { given: {}, changes: [] },
);

/** How often a profile can be changed. */
export const mostChanges = { day: 2, month: 5 };

export function limitsOf({ changes }: { readonly changes: readonly Day[] }) {
  const since = (first: Day) => changes.filter((day) => day >= first).length;
  return {
    isDayFull: since(today()) >= mostChanges.day,
    isMonthFull: since(addDays(today(), -30)) >= mostChanges.month,
  };
}

const sent = v.record(v.string(), v.pipe(v.string(), v.trim(), v.maxLength(100)));

/** Refuses what doesn't answer each question that is asked. */
export function readAnswers(body: unknown): Given {
  const given = v.parse(sent, body);
  const left = new Set(Object.keys(given));
  for (const { answers, onlyAfter, isMultiple } of Object.values(questions)) {
    if (onlyAfter && !onlyAfter.some((id) => id in given)) continue;
    const chosen = Object.entries(answers).filter(([id]) => left.delete(id));
    const areTooMany = chosen.length > 1 && (!isMultiple || chosen.some(([, { isAlone }]) => isAlone));
    if (chosen.length === 0 || areTooMany || chosen.some(([id, { more }]) => more && !given[id]))
      throw new Refusal('INCOMPLETE', 'A question has no answer, or too many.');
  }
  if (left.size > 0) throw new Refusal('NOT_ASKED', 'Nobody has asked for one of the answers.');
  return given;
}

/** He can judge complex products. */
export const passes = (given: Given): boolean =>
  Object.values(questions).some(({ answers }) =>
    Object.entries(answers).some(([id, { counts }]) => counts && id in given),
  );

export function keepAssessment(customer: Customer, given: Given): void {
  const assessment = assessmentOf(customer);
  const { isDayFull, isMonthFull } = limitsOf(assessment);
  if (isDayFull || isMonthFull)
    throw new Refusal('TOO_MANY_CHANGES', 'You have changed your answers too often. Please try again later.');
  assessment.changes.push(today());
  assessment.given = given;
  assessment.expiresOn = addDays(today(), 365);
}

interface Product {
  readonly kind: Known;
  readonly name: string;
  readonly isComplex: boolean;
}

/** By the code that orders know them by. */
export const products: Readonly<Record<string, Product>> = {
  MFD: { kind: 'fund', name: 'Investment funds', isComplex: false },
  BND: { kind: 'bond', name: 'Bonds', isComplex: false },
  STK: { kind: 'stock', name: 'Shares', isComplex: false },
  ETF: { kind: 'etf', name: 'Exchange-traded funds', isComplex: false },
  COD: { kind: 'deposit', name: 'Certificates of deposit', isComplex: false },
  WNT: { kind: 'derivative', name: 'Warrants and options', isComplex: true },
  STN: { kind: 'structured', name: 'Structured notes', isComplex: true },
};

export const sources = {
  TRADING: 'I have bought or sold them',
  WORK: 'I have worked with them',
  STUDIES: 'I have studied them',
  TRAINING: 'I have taken a course on them',
  OTHER: 'From elsewhere',
} as const;

interface Knowledge {
  readonly source: keyof typeof sources;
  readonly transactions: number;
}

/** How he has come to know each kind. Of what he knew before he was asked, only that he has traded in it. */
const origins = remember((_: Customer) => new Map<Known, Knowledge>());

export function knowledgeOf(customer: Customer, kind: Known): Knowledge | undefined {
  if (!customer.books.relationships.some(({ knowledge }) => knowledge.includes(kind))) return undefined;
  return origins(customer).get(kind) ?? { source: 'TRADING', transactions: 6 };
}

/** It counts for all that he holds, alone or with others. */
export function keepKnowledge(customer: Customer, known: ReadonlyMap<Known, Knowledge>): void {
  const kept = origins(customer);
  kept.clear();
  for (const [kind, knowledge] of known) kept.set(kind, knowledge);
  for (const relationship of customer.books.relationships) relationship.knowledge = [...known.keys()];
}

/** What he has come to know besides. */
export function learn(
  customer: Customer,
  relationship: Relationship,
  kinds: readonly Known[],
  source: Knowledge['source'],
): void {
  for (const kind of kinds) origins(customer).set(kind, { source, transactions: 0 });
  relationship.knowledge = [...new Set([...relationship.knowledge, ...kinds])];
}

/** He needs no more questions before he buys a derivative. */
export function knowsDerivatives(customer: Customer, { knowledge }: Relationship): boolean {
  const { given, expiresOn } = assessmentOf(customer);
  return (
    knowledge.includes('derivative') || (expiresOn !== undefined && expiresOn >= today() && passes(given))
  );
}

/** By its context: what the outside platform for investments waits for. */
export const challengesMet = remember((_: Customer) => new Set<string>());
