/** What a customer types into a field. */
import { TestBed } from '@angular/core/testing';
import { today } from '#base/days';
import { AppUtils } from '#core/market/app-utils';
import { believableFor } from '../wander/typed';

/** One after the other, as long as the field refuses them. */
export function textsFor(field: HTMLInputElement | HTMLTextAreaElement, name: string): readonly string[] {
  if (field.type === 'date') return [today()];
  const note = noteOn(field);
  const believable = believableFor(name);
  if (field.inputMode === 'decimal') return amountsFor(note, Number(believable) || 120);
  const count = Number(/(\d+)(?: (?:or|to) \d+)? digits/.exec(note)?.[1]);
  const usual = believable ?? (field.inputMode === 'numeric' ? '120' : 'Kim Harper');
  return [
    count && count !== usual.length ? digits(count) : usual,
    ...(field.maxLength > 0 ? [digits(field.maxLength)] : []),
  ];
}

/** In the market's notation. The field may say the least or the most. */
function amountsFor(note: string, usual: number): readonly string[] {
  const { format, parseNumber } = TestBed.inject(AppUtils);
  const asked = parseNumber(/\d(?:[\d\s.,]*\d)?/.exec(note)?.[0]) || usual;
  return [asked, asked * 2, asked / 2].map((amount) =>
    String(Number(amount.toFixed(2))).replace('.', format.decimal),
  );
}

const digits = (count: number) => '1234567890'.repeat(2).slice(0, count);

/** What it says below: a hint, or why it refuses what stands there. */
const noteOn = (field: Element) =>
  (field.getAttribute('aria-describedby') ?? '')
    .split(' ')
    .map((id) => document.getElementById(id)?.textContent ?? '')
    .join(' ');
