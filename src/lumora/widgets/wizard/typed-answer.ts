/** What is typed, on its way to being an answer. */
import { parseDate } from '#base/dates';
import { readTyped, showAmount, type Signs } from '#base/money';
import { isYes } from '../../primitives/core/aria';
import { patternIn } from '../../primitives/text-entry/pattern';
import { type Question, type Step, textOf } from './step';

/** Served pages may write it as a text. */
export const decimalsOf = ({ fixedPoint }: Question): number => Number(fixedPoint) || 0;

export const isAmount = (question: Question): boolean =>
  Boolean(question.currencyCode || decimalsOf(question));

/** An amount grouped, with all its decimals. Any other text stays as it is. */
export function formatted(question: Question, text: string, signs: Signs): string {
  const amount = isAmount(question) ? readTyped(text, signs) : undefined;
  if (!amount) return text.trim();
  const decimals = decimalsOf(question);
  return showAmount(decimals ? amount : amount.split('.')[0], signs, decimals);
}

const leadOf = (step: Step): string => (step.prefix && !decimalsOf(step) ? `${step.prefix} ` : '');

const withoutLead = (step: Step, text: string): string =>
  text.startsWith(leadOf(step)) ? text.slice(leadOf(step).length) : text;

/** The step's answer as the customer would type it. */
export const asTyped = (step: Step): string => withoutLead(step, textOf(step));

/** Nothing for a text that may not be sent. */
export function answerFrom(step: Step, typed: string, signs: Signs): string | undefined {
  const bare = step.type === 'date' ? typed.replaceAll(' ', '') : withoutLead(step, typed);
  const text = formatted(step, bare, signs);
  if (!text) return isYes(step.mandatory) || step.type === 'dropdown' ? undefined : '';
  return passes(step, isAmount(step) ? bare : text, signs) ? leadOf(step) + text : undefined;
}

function passes(step: Step, text: string, signs: Signs): boolean {
  if (step.type === 'date') return parseDate(text, 'DD/MM/YYYY') !== undefined;
  if (!isYes(step.mandatory)) return true;
  // Patterns are written for the bank's notation, whatever the market's is.
  const plain = isAmount(step) ? readTyped(text, signs) : text;
  if (plain === undefined) return false;
  const pattern = patternIn(step.regex);
  // Answered before, an amount shows with decimals that nobody typed.
  if (!pattern.test(plain) && !(isAmount(step) && pattern.test(plain.replace(/\.0*$/, '')))) return false;
  return !step.disableZeroValue || Number(plain) > 0;
}
