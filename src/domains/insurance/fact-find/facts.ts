/** What the bank wants to know of the customer's situation, by sections, and what he has told it. */
import type { Day } from '#base/days';
import { type Answers, type ChatQuestion, isComplete, withAnswers } from '#business/questions';
import { answerLines } from '#lumora/widgets/wizard/step';

export interface Section {
  readonly name: string;
  readonly title: string;
  readonly fields: readonly ChatQuestion[];
  readonly list?: EntryList;
}

/** People or policies, of which he names all that there are. */
export interface EntryList {
  /** Who has answered otherwise has none. */
  readonly askedWhen: Readonly<Record<string, readonly string[]>>;
  readonly add: string;
  readonly fields: readonly ChatQuestion[];
  /** Their answers are what an entry is called. */
  readonly nameFields: readonly string[];
  /** Who has some can go on without naming any. */
  readonly isOptional?: boolean;
}

export interface Facts {
  readonly answers: Answers;
  readonly entries: readonly Answers[];
}

export interface FactFind {
  readonly sections: readonly Section[];
  /** By section, and what is on record without being asked. Of who has confirmed nothing yet, what the bank knows. */
  readonly facts: Readonly<Record<string, Facts>>;
  readonly confirmedOn?: Day;
}

export const noFacts: Facts = { answers: {}, entries: [] };

export const hasList = ({ list }: Section, { answers }: Pick<Facts, 'answers'>): boolean =>
  list !== undefined &&
  Object.entries(list.askedWhen).every(([fieldId, wanted]) => wanted.includes(String(answers[fieldId])));

/** What is on record beside the answers to these questions. It goes back as it is. */
export const unaskedIn = <Said>(
  questions: readonly Pick<ChatQuestion, 'fieldId'>[],
  said: Readonly<Record<string, Said>>,
): Readonly<Record<string, Said>> =>
  Object.fromEntries(
    Object.entries(said).filter(([name]) => !questions.some(({ fieldId }) => fieldId === name)),
  );

/** The first of which something is still to be asked, as the bank may know only a part of it. */
export const gapIn = ({ list }: Section, entries: Facts['entries']): number =>
  entries.findIndex((entry) => !isComplete(withAnswers(list?.fields ?? [], entry)));

/** Nothing is left to ask. */
export const isThrough = (section: Section, { answers, entries }: Facts = noFacts): boolean =>
  isComplete(withAnswers(section.fields, answers)) &&
  (!hasList(section, { answers }) ||
    (entries.length > 0 ? gapIn(section, entries) < 0 : section.list?.isOptional === true));

export const nameOf = ({ fields, nameFields }: EntryList, answers: Answers): string =>
  withAnswers(fields, answers)
    .filter(({ fieldId }) => nameFields.includes(fieldId))
    .flatMap(answerLines)
    .join(' ');
