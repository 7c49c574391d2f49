/** What is typed, on its way to being an answer. */
import { parseDate } from '#base/dates';
import { readTyped, showAmount, type Signs } from '#base/money';
import { isYes } from '../../primitives/core/aria';
import { type Question, type Step, textOf } from './step';

export const isAmount = ({ currencyCode, fixedPoint }: Question): boolean =>
  Boolean(currencyCode || fixedPoint);

/** An amount grouped, with all its decimals. Any other text stays as it is. */
export function formatted(question: Question, text: string, signs: Signs): string {
  const amount = isAmount(question) ? readTyped(text, signs) : undefined;
  if (!amount) return text.trim();
  return showAmount(question.fixedPoint ? amount : amount.split('.')[0], signs, question.fixedPoint ?? 0);
}

const leadOf = ({ prefix, fixedPoint }: Step): string => (prefix && !fixedPoint ? `${prefix} ` : '');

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
  const pattern = new RegExp(step.regex ?? '');
  // Answered before, an amount shows with decimals that nobody typed.
  if (!pattern.test(plain) && !(isAmount(step) && pattern.test(plain.replace(/\.0*$/, '')))) return false;
  return !step.disableZeroValue || Number(plain) > 0;
}
