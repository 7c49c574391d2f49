/** What an investor owns and owes, as he types it. */
import Big from 'big.js';
import { readTyped, type Signs } from '#base/money';
import type { Answers, ChatQuestion } from '#business/questions';
import type { Facts } from './records';

const assets = ['cashShortTerm', 'otherSavings', 'investments', 'realEstate'];
const liabilities = ['mortgageLoans', 'personalLoans', 'creditCards', 'loansOnFinancialAssets', 'otherLoans'];

/** An amount may be missing, which is as good as none of it. */
export function totalsOf(facts: Facts) {
  const amounts = new Map(Object.values(facts).flatMap((answers) => Object.entries(answers)));
  const amount = (name: string) => new Big(String(amounts.get(name) ?? 0));
  const sum = (names: readonly string[]) => names.reduce((all, name) => all.plus(amount(name)), new Big(0));
  const realEstate = amount('realEstate');
  const [ttlAssets, ttlLiabilities] = [sum(assets), sum(liabilities)];
  const ttlNetworth = ttlAssets.minus(ttlLiabilities);
  return {
    ttlAssets,
    financialAssets: ttlAssets.minus(realEstate),
    ttlLiabilities,
    ttlNetworth,
    /** Neither his home nor what he owes on it counts. */
    liquidNetWorth: ttlNetworth.minus(realEstate).plus(amount('mortgageLoans')),
  };
}

const typedIn = ({ value = '' }: ChatQuestion) => String(value).trim();

/** More than anybody has: a slip of the finger. */
const tooMuch = new Big('1e15');

/** It is missing, or something stands there that is no amount, one below zero, or one that the bank can't take. */
export function isWrong(field: ChatQuestion, signs: Signs): boolean {
  const typed = typedIn(field);
  if (!typed) return field.mandatory === 'true';
  if (!field.currencyCode) return !new RegExp(field.regex ?? '').test(typed);
  const amount = readTyped(typed, signs);
  return amount === undefined || new Big(amount).lt(0) || new Big(amount).gte(tooMuch);
}

/** What stands in the fields, some of which may take words. Who leaves out an amount has none of it. */
export const amountsIn = (fields: readonly ChatQuestion[], signs: Signs): Answers =>
  Object.fromEntries(
    fields.flatMap((field) => {
      const typed = isWrong(field, signs) ? '' : typedIn(field);
      const answer = field.currencyCode ? readTyped(typed, signs) : typed;
      if (answer) return [[field.fieldId, answer]];
      return field.currencyCode && !field.mandatory ? [[field.fieldId, '0']] : [];
    }),
  );

/** Who has none of something finds an empty field, not a zero that he has to take out. Some have to say so. */
export const withoutZeros = (answers: Answers, fields: readonly ChatQuestion[]): Answers =>
  Object.fromEntries(
    Object.entries(answers).filter(
      ([fieldId, amount]) =>
        Number(amount) !== 0 || fields.some((field) => field.fieldId === fieldId && field.mandatory),
    ),
  );
