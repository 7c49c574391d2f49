/**
 * What a customer confirms has to stand before his eyes: all that he has typed or chosen. With `QUENLO_STRICT=1` a
 * journey fails where it doesn't.
 */
import type { Page, Request } from 'playwright-core';
import { expect, onTestFinished } from 'vitest';

interface Entry {
  readonly text: string;
  /** The heading of the form on which it stands, once he has tapped something there. */
  form?: string;
}

/** By their labels, since the last change that he has made. */
const entered = new Map<string, Entry>();
/** What has shown at each tap since he has entered the last of them. */
let seen: { readonly heading: string; readonly shown: string }[] = [];

/** They prove who he is, or find something. */
const isSilent = (label: string) => /code|password|\bPIN\b|CVV|token|search|find|look for/i.test(label);

export function remember(label: string, text: string): void {
  if (isSilent(label) || !text.trim()) return;
  entered.set(label, { text });
  seen = [];
}

export async function takeIn(page: Page): Promise<void> {
  if (!process.env.QUENLO_STRICT || entered.size === 0) return;
  const { heading, texts } = await page.evaluate(() => ({
    heading:
      Array.from(document.querySelectorAll('h1')).find((one) => one.checkVisibility())?.innerText ?? '',
    texts: [
      document.body.innerText,
      ...Array.from(
        document.querySelectorAll('input, textarea, select'),
        (box) => (box as HTMLInputElement).value,
      ),
    ],
  }));
  const shown = texts.join('\n');
  for (const [label, entry] of entered) {
    // Back at the form, he may have taken it out again.
    if (entry.form === heading && !shows(shown, entry.text)) entered.delete(label);
    entry.form ??= heading;
  }
  seen.push({ heading, shown });
}

/** "1234.5" is "1,234.50", and an account may show by its last digits. */
const digitsIn = (text: string) => text.replace(/\D/g, '').replace(/(?<=.{2})0+$/, '');

function shows(pages: string, text: string): boolean {
  const plain = (words: string) => words.replace(/\s/g, '').toLowerCase();
  if (plain(pages).includes(plain(text))) return true;
  if (/[^\d.,\s+-]/.test(text)) return false;
  const digits = digitsIn(text);
  return (pages.match(/\d[\d.,\s]*/g) ?? []).some((number) => {
    const shown = digitsIn(number);
    return shown === digits || (digits.length > 5 && shown.length > 2 && digits.endsWith(shown));
  });
}

/** The bank knows by this key what it has prepared. */
const isConfirmation = (request: Request) =>
  /"controlFlowId":"|_eventId=\w*(confirm|submit)/i.test(request.postData() ?? '');

export function watchConfirmations(page: Page): void {
  if (!process.env.QUENLO_STRICT) return;
  entered.clear();
  const omitted: string[] = [];
  page.on('request', (request) => {
    if (entered.size === 0 || seen.length === 0 || !isConfirmation(request)) return;
    for (const [label, { text, form }] of entered) {
      const later = seen.filter(({ heading }) => heading !== form);
      // Where none has come, the form itself was confirmed.
      const pages = later.length > 0 ? later : seen;
      if (!pages.some(({ shown }) => shows(shown, text)))
        omitted.push(`${new URL(request.url()).pathname}: ${label}: ${text}`);
    }
    entered.clear();
  });
  onTestFinished(() => {
    if (omitted.length > 0) expect.fail(`Confirmed without having been seen: ${omitted.join('; ')}`);
  });
}
