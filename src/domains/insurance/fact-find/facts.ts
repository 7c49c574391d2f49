/** What the bank wants to know of the customer's situation, by sections, and what he has told it. */
import { inject, Injectable } from '@angular/core';
import { type Observable, switchMap } from 'rxjs';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { SecurityApi } from '#business/api/security-api';
import { type Answers, type ChatQuestion, isComplete, withAnswers } from '#business/questions';
import type { ServiceReply } from '#core/calls/reply';
import { answerLines } from '#lumora/widgets/wizard/step';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** A rule that is on switches its question off. */
    readonly factFindLumoraRule?: {
      readonly isWrittenLanguage?: boolean;
      readonly isSpokenLanguage?: boolean;
    };
  }
}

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
  /** By section. Of who has confirmed nothing yet, what the bank knows. */
  readonly facts: Readonly<Record<string, Facts>>;
  readonly confirmedOn?: Day;
}

@Injectable({ providedIn: 'root' })
export class FactFinds extends ApiBase {
  private readonly security = inject(SecurityApi);

  getFactfindRetriveApi(): Observable<ServiceReply<FactFind> | null> {
    return this.security
      .performInterdiction('Interdiction', 'MassChat')
      .pipe(switchMap(() => this.requestWithoutRow<FactFind>('insuranceFactFind', 'retrieve')));
  }

  /** Only who has agreed to the disclaimer submits them. */
  submit(facts: FactFind['facts']) {
    return this.requestWithoutRow<Required<Pick<FactFind, 'confirmedOn'>>>('insuranceFactFind', 'submit', {
      facts,
      hasAgreed: true,
    });
  }
}

export const noFacts: Facts = { answers: {}, entries: [] };

export const hasList = ({ list }: Section, { answers }: Pick<Facts, 'answers'>): boolean =>
  list !== undefined &&
  Object.entries(list.askedWhen).every(([fieldId, wanted]) => wanted.includes(String(answers[fieldId])));

/** Nothing is left to ask. */
export const isThrough = (section: Section, { answers, entries }: Facts = noFacts): boolean =>
  isComplete(withAnswers(section.fields, answers)) &&
  (!hasList(section, { answers }) || entries.length > 0 || section.list?.isOptional === true);

/** Without the questions that are switched off, and with the market's own words for the others. */
export const withFields = (
  section: Section,
  isOff: Readonly<Record<string, boolean | undefined>>,
  titles: Readonly<Record<string, string>>,
): Section => ({
  ...section,
  fields: section.fields
    .filter(({ fieldId }) => !isOff[fieldId])
    .map((field) => ({ ...field, fieldTitle: titles[field.fieldId] ?? field.fieldTitle })),
});

export const nameOf = ({ fields, nameFields }: EntryList, answers: Answers): string =>
  withAnswers(fields, answers)
    .filter(({ fieldId }) => nameFields.includes(fieldId))
    .flatMap(answerLines)
    .join(' ');
