/** What the customer has told: as the bank has it, and as the pages have it. */
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { filter, switchMap } from 'rxjs';
import type { BodyOf } from '#bank/calls';
import { readDay } from '#base/days';
import { type Decimal, readDecimal, type UnreadAmount } from '#base/money';
import { isSet, listedOrNone } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import type { Answers, ChatQuestion } from '#business/questions';
import { StepUp } from '#core/step-up/step-up';
import { type FactFind, type Section, unaskedIn } from './facts';
import { none, type Told } from './sections';

@Injectable({ providedIn: 'root' })
export class FactFinds extends ApiBase {
  private readonly stepUp = inject(StepUp);

  getFactfindRetriveApi() {
    // Retrieval waits for the step-up. A falsy outcome is filtered out, so then no call is made
    // and nothing is emitted.
    return this.stepUp.begin({ group: 'Interdiction', screen: 'MassChat' }).pipe(
      filter(Boolean),
      switchMap(() => this.call('insuranceFactFind/retrieve')),
    );
  }

  /** Only who has agreed to the disclaimer submits them. */
  submit(facts: FactFind['facts']) {
    // The body states the disclaimer as checked whatever the facts hold, so the caller has to see
    // to the agreement before.
    return this.call('insuranceFactFind/submit', { body: bodyOf(facts) });
  }
}

type Said = Readonly<Record<string, string | UnreadAmount | readonly string[] | undefined>>;

/**
 * `as const` keeps the names literal, so that each can be used as a key of `Told`.
 */
const needs = [
  'wealthdistributionList',
  'wealthaccumulationinsuranceList',
  'protectioninsuranceList',
] as const;

/**
 * Gives a list even for a question with a single answer; `answerTo` then takes the first code that
 * is on offer.
 */
const chosenIn = (options: Told['relation']): readonly string[] =>
  listedOrNone('apiCode', options).flatMap(({ apiCode, selected }) => (isSet(selected) ? apiCode : []));

/** What is no longer among the answers to a question is asked anew. */
function answerTo({ type, options, currencyCode }: ChatQuestion, said: Said[string]) {
  // Nothing, one value and several all become a list, and empty strings fall out, so an empty
  // answer is the same as a missing one.
  const answers = [said ?? []].flat().map(String).filter(Boolean);
  if (currencyCode) return readDecimal(answers[0]);
  if (type === 'date') return readDay(answers[0]);
  if (!options) return answers[0];
  // Case is ignored in the comparison, and the spelling of the option is what counts from here on:
  // 'j' on record becomes 'J'.
  const known = options
    .filter(({ value }) => answers.some((answer) => answer.toLowerCase() === value.toLowerCase()))
    .map(({ value }) => value);
  // A checkbox question keeps its list. With no match the result is undefined for both kinds, so
  // the question counts as unanswered.
  return type === 'checkbox' && known.length > 0 ? known : known[0];
}

const answersTo = (questions: readonly ChatQuestion[], said: Said): Answers =>
  Object.fromEntries(
    questions.flatMap((question) => {
      const answer = answerTo(question, said[question.fieldId]);
      // Unanswered questions get no key at all. `factsIn` relies on this when it counts keys to
      // tell whether anything is known.
      return answer === undefined ? [] : [[question.fieldId, answer]];
    }),
  );

/** What the bank keeps of each, by section. */
const entryNames: Readonly<Record<string, readonly string[]>> = {
  dependants: [
    'firstNameTextarea_value',
    'lastNameTextarea_value',
    'relationshipTextarea_value',
    'dateofbirthTextarea_value',
    'genderTextarea_value',
    'yearsTextarea_value',
  ],
  policies: [
    'policytypedesc',
    'insuredDesc',
    'insuredSumValue',
    'premiummodeDesc',
    'premiumamountValue',
    'paiduptoDesc',
  ],
};

/** In the bank's words, without what is empty. */
const recorded = (said: Said): Answers =>
  Object.fromEntries(
    Object.entries(said).flatMap(([name, answer]) => {
      // Nothing is compared with options here, as these answers belong to no question. A list
      // stays a list and a single value stays a string.
      const answers = [answer ?? []].flat().map(String).filter(Boolean);
      return answers.length > 0 ? [[name, Array.isArray(answer) ? answers : answers.join()]] : [];
    }),
  );

/** By section, without those of which the bank knows nothing. */
export function factsIn(told: Told, sections: readonly Section[]): FactFind['facts'] {
  const { employment = {}, dependentDynamicList, policiesDynamicData } = told;
  const lists: Readonly<Record<string, readonly Said[] | undefined>> = {
    dependants: dependentDynamicList,
    policies: policiesDynamicData,
  };
  const needed = needs.map((list) => [list, chosenIn(told[list])] as const);
  // Tells "none of these" from "not asked yet". With 'TRAVEL' chosen in one list, the empty others
  // become 'none'; with nothing chosen and no confirmation, all of them stay unanswered.
  const hasAnswered = Boolean(told.confirmedOn) || needed.some(([, chosen]) => chosen.length > 0);
  // The checkbox is taken out, so that it isn't carried along as an unasked answer.
  const { disclaimerCheckbox: _, ...titles } = told.profilInitDetailData ?? {};
  // One flat map by field name, whatever part of the record a value comes from. `bodyOf` reads the
  // same names to put them back in their parts.
  const said: Said = {
    ...titles,
    educationInput: told.educationInput?.textarea_value,
    dependentList: chosenIn(told.dependentList),
    employmentStatus: chosenIn(employment.employmentStatus),
    employmentdetails: employment.employmentdetails?.textarea_value,
    ...told.incomeAndExpenses,
    otherPolicyList: chosenIn(told.otherPolicyList),
    // Who has told of some, or has confirmed all of it, has none of the other lists.
    ...Object.fromEntries(
      needed.map(([list, chosen]) => [list, hasAnswered && chosen.length === 0 ? [none] : chosen]),
    ),
    insuredSum: told.insurance?.insuranceLabel?.first?.insuredSum?.value,
  };
  const entriesOf = (name: string, fields: readonly ChatQuestion[] = []) =>
    (lists[name] ?? []).map((entry): Answers => {
      // Only the listed fields are taken from the record, so anything else in an entry isn't sent
      // back. Those not asked are kept as they are; those asked are checked against their
      // question.
      const kept = Object.fromEntries((entryNames[name] ?? []).map((field) => [field, entry[field]]));
      return { ...recorded(unaskedIn(fields, kept)), ...answersTo(fields, entry) };
    });
  // The two lists are added by name, so that their entries are kept even when no section asks for
  // them.
  const names = new Set([...sections.map(({ name }) => name), ...Object.keys(lists)]);
  const asked = sections.flatMap(({ fields }) => fields);
  const facts: FactFind['facts'] = {
    unasked: { answers: recorded(unaskedIn(asked, said)), entries: [] },
    ...Object.fromEntries(
      Array.from(names, (name) => {
        const { fields = [], list } = sections.find((section) => section.name === name) ?? {};
        return [name, { answers: answersTo(fields, said), entries: entriesOf(name, list?.fields) }];
      }),
    ),
  };
  // Without the empty ones, a missing key is enough to tell that nothing is known of a section.
  return Object.fromEntries(
    Object.entries(facts).filter(
      ([, { answers, entries }]) => Object.keys(answers).length + entries.length > 0,
    ),
  );
}

/** Written in one way, so that the same amount is the same. */
function amountIn(answer: Answers[string] | undefined): Decimal | undefined {
  const amount = typeof answer === 'string' ? readDecimal(answer) : undefined;
  // `toFixed` without an argument drops trailing zeros and avoids exponents: '5250.50' becomes
  // '5250.5', and '5000.00' becomes '5000'.
  return amount && readDecimal(new Big(amount).toFixed());
}

/**
 * Each answer of an entry is sent as a single string; a list would be joined by commas.
 */
const textsIn = (answers: Answers) =>
  Object.fromEntries(Object.entries(answers).map(([name, answer]) => [name, String(answer)]));

/**
 * Besides being sent, the body is how the provider tells whether facts differ. A fact that isn't
 * written here therefore counts as no change, and takes back no agreement.
 */
export function bodyOf(facts: FactFind['facts']): BodyOf<'insuranceFactFind/submit'> {
  // The sections are flattened into one map, so field names have to be unique across them: of two
  // with the same name, the later would win.
  const said: Answers = Object.fromEntries(
    Object.values(facts).flatMap(({ answers }) => Object.entries(answers)),
  );
  // A list gives undefined here, as a text field takes one string only.
  const textOf = (name: string) => (typeof said[name] === 'string' ? said[name] : undefined);
  // Takes one code or several. An unanswered list and one answered with `none` both end up empty,
  // and it is `hasAnswered` in `factsIn` that tells them apart when they are read again.
  const codesOf = (name: string) =>
    [said[name] ?? []]
      .flat()
      .filter((code) => code !== none)
      .map((apiCode) => ({ apiCode }));
  return {
    profilInitDetailData: {
      selectedTitleDesc: textOf('selectedTitleDesc'),
      selectedMaritialStatusDesc: textOf('selectedMaritialStatusDesc'),
      selectedEducationDesc: textOf('selectedEducationDesc'),
      selectedProfLanguageDesc: textOf('selectedProfLanguageDesc'),
      selectedConvLanguageDesc: textOf('selectedConvLanguageDesc'),
      selectedSmokerDesc: textOf('selectedSmokerDesc'),
      selectedOccupationDesc: textOf('selectedOccupationDesc'),
      selectedBizNatureDesc: textOf('selectedBizNatureDesc'),
      disclaimerCheckbox: { checked: true },
    },
    educationInput: { textarea_value: textOf('educationInput') },
    dependentList: codesOf('dependentList'),
    dependentDynamicList: (facts['dependants']?.entries ?? []).map(textsIn),
    employment: {
      employmentStatus: codesOf('employmentStatus'),
      employmentdetails: { textarea_value: textOf('employmentdetails') },
    },
    incomeAndExpenses: {
      monthlyIncomeAmount: amountIn(said['monthlyIncomeAmount']),
      incomeAndExpenseUpdateIndicator: textOf('incomeAndExpenseUpdateIndicator'),
      incomeAndExpenseUpdateText: textOf('incomeAndExpenseUpdateText'),
    },
    otherPolicyList: codesOf('otherPolicyList'),
    policiesDynamicData: (facts['policies']?.entries ?? []).map((policy) => ({
      ...textsIn(policy),
      insuredSumValue: amountIn(policy['insuredSumValue']),
      premiumamountValue: amountIn(policy['premiumamountValue']),
    })),
    wealthdistributionList: codesOf('wealthdistributionList'),
    wealthaccumulationinsuranceList: codesOf('wealthaccumulationinsuranceList'),
    protectioninsuranceList: codesOf('protectioninsuranceList'),
    insurance: { insuranceLabel: { first: { insuredSum: { value: amountIn(said['insuredSum']) } } } },
  };
}
