/**
 * What a customer confirms has to stand before his eyes: all that he has typed or chosen, and that goes to the bank.
 * A journey fails where it doesn't.
 */
import type { Page } from 'playwright-core';
import { expect, onTestFinished } from 'vitest';
import { confirmations } from '#stand-ins/bank/orders';

interface Entry {
  readonly text: string;
  readonly isTyped: boolean;
  /** How many pages he had tapped on by then. */
  readonly since: number;
}

interface Look {
  readonly heading: string;
  /** Its text, and what stands in its fields. */
  readonly shown: string;
}

/** By their labels, since he has confirmed something. */
const entered = new Map<string, Entry>();
/** The page as it was at each of his taps. */
let looks: Look[] = [];
let omitted: string[] = [];

/** At which of his taps he was giving a code: what he confirms by it, he has read before. */
const proofs = new Set<number>();

/** They prove who he is, or find something. */
const isSilent = (label: string) =>
  /code|password|\bPIN\b|CVV|token|national ID|search|find|look for/i.test(label);
const isCode = (label: string) => /code|one-time|token/i.test(label);

export function remember(label: string, text: string, isTyped: boolean): void {
  if (isCode(label)) proofs.add(looks.length);
  if (isSilent(label)) return;
  if (text.trim()) entered.set(label, { text, isTyped, since: looks.length });
  else entered.delete(label);
}

export async function watchConfirmations(page: Page): Promise<void> {
  entered.clear();
  proofs.clear();
  looks = [];
  omitted = [];
  // The bank may hear of a tap before the journey does. By the end of the request, both have.
  const heard: (readonly string[])[] = [];
  const hear = (sent: readonly string[]) => void heard.push(sent);
  const judge = () => {
    for (const sent of heard.splice(0)) omitted.push(...omittedFrom(sent));
  };
  confirmations.add(hear);
  page.on('requestfinished', judge);
  page.on('requestfailed', judge);
  await page.exposeBinding('takeLook', (_, look: Look) => void looks.push(look));
  await page.addInitScript(lookAtEachTap);
  onTestFinished(() => {
    confirmations.delete(hear);
    if (omitted.length > 0) expect.fail(`Confirmed without having been seen: ${omitted.join('; ')}`);
  });
}

declare global {
  interface Window {
    takeLook: (look: Look) => void;
  }
}

function lookAtEachTap(): void {
  const look = () => {
    const headings = Array.from(document.querySelectorAll('h1')).filter((one) => one.checkVisibility());
    // Legacy pages keep the form below the page that follows it, out of sight.
    const fields = Array.from(document.querySelectorAll<HTMLInputElement>('input, textarea, select')).filter(
      (one) => one.checkVisibility(),
    );
    window.takeLook({
      heading: headings.at(-1)?.innerText ?? '',
      shown: [document.body.innerText, ...fields.map(({ value }) => value)].join('\n'),
    });
  };
  window.addEventListener('pointerdown', look, true);
  window.addEventListener('keydown', ({ key }) => key === 'Enter' && look(), true);
}

function omittedFrom(sent: readonly string[]): readonly string[] {
  const confirmedOn = looks.findLast((_, place) => !proofs.has(place))?.heading;
  const entries = Array.from(entered, ([label, entry]) => ({
    ...entry,
    label,
    // Where he has tapped next, he had entered it.
    form: looks[entry.since]?.heading,
    isSent: sent.some((value) => isSame(value, entry.text)),
  }));
  const forms = new Set(entries.flatMap(({ isSent, isTyped, form }) => (isSent && isTyped ? [form] : [])));
  entered.clear();
  return entries
    .filter(
      (entry) =>
        entry.form !== confirmedOn &&
        // What was chosen goes out as a code.
        (entry.isSent || (!entry.isTyped && forms.has(entry.form))) &&
        !wasRead(entry, entry.form),
    )
    .map(({ label, text }) => `${label}: ${text}`);
}

function wasRead({ text, since }: Entry, form?: string): boolean {
  // "3 months · 2.1%" are two things.
  const parts = text.split(' · ');
  const isShown = (look?: Look) => look !== undefined && parts.every((part) => shows(look.shown, part));
  const own = looks.slice(since).filter(({ heading }) => heading === form);
  const others = looks.slice(since).filter(({ heading }) => heading !== form);
  // What he has taken back doesn't stand on the form any more.
  return !isShown(own.at(-1)) || others.some(isShown);
}

const plain = (words: string) => words.replace(/\s/g, '').toLowerCase();
const isNumber = (text: string) => /^[\d.,\s()+-]+$/.test(text);

const isSame = (sent: string, text: string): boolean =>
  plain(sent) === plain(text) ||
  (isNumber(sent) && isNumber(text) && valuesOf(sent).some((value) => valuesOf(text).includes(value)));

function shows(shown: string, text: string): boolean {
  if (plain(shown).includes(plain(text))) return true;
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)$/.exec(text) ?? [];
  if (year) return datesLike(year, month!, day!).some((date) => shown.includes(date));
  if (!isNumber(text)) return false;
  const [values, digits] = [valuesOf(text), text.replace(/\D/g, '')];
  return (shown.match(/\d[\d.,\s]*/g) ?? []).some((number) => {
    const last = number.replace(/\D/g, '');
    const isMasked = digits.length > 5 && last.length > 2 && digits.endsWith(last);
    return isMasked || valuesOf(number).some((value) => values.includes(value));
  });
}

function datesLike(year: string, month: string, day: string): readonly string[] {
  const name = new Date(`${year}-${month}-${day}`).toLocaleString('en', { month: 'short', timeZone: 'UTC' });
  const numbers = ['/', '.', '-'].flatMap((sign) => [
    [day, month, year].join(sign),
    [month, day, year].join(sign),
  ]);
  return [...numbers, `${Number(day)} ${name}`, `${day} ${name}`, `${name} ${Number(day)}`];
}

/** "1,234" is one thing in one market, and another in the next. */
function valuesOf(number: string): readonly number[] {
  const figures = number.replace(/[^\d.,]/g, '').replace(/[.,]+$/, '');
  const [, whole = '', part = ''] = /^(.*)[.,](\d*)$/.exec(figures) ?? [];
  const values = part ? [Number(`${whole.replace(/\D/g, '')}.${part}`)] : [];
  return part.length === 1 || part.length === 2 ? values : [...values, Number(figures.replace(/\D/g, ''))];
}
