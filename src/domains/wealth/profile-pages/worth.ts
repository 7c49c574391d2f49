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

/** Something stands there that is no amount, one below zero, or one that the bank can't take. */
export function isWrong(field: ChatQuestion, signs: Signs): boolean {
  const typed = typedIn(field);
  const amount = readTyped(typed, signs);
  return typed !== '' && (amount === undefined || new Big(amount).lt(0) || new Big(amount).gte(tooMuch));
}

export const amountsIn = (fields: readonly ChatQuestion[], signs: Signs): Answers =>
  Object.fromEntries(
    fields.map((field) => [
      field.fieldId,
      (isWrong(field, signs) ? undefined : readTyped(typedIn(field), signs)) ?? '0',
    ]),
  );

/** Who has none of something finds an empty field, not a zero that he has to take out. */
export const withoutZeros = (answers: Answers): Answers =>
  Object.fromEntries(Object.entries(answers).filter(([, amount]) => Number(amount) !== 0));
