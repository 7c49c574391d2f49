/** What a customer sees and agrees to at other companies, which know nothing of the app's looks. */
import { randomUUID } from 'node:crypto';
import { htmlPage } from './http';
import { escape } from './markup';
import { Refusal } from './refusal';

export const partnerPage = (company: string, text: string, ...links: string[]): Response =>
  htmlPage(`<!doctype html><html lang="en"><meta name="viewport" content="width=device-width"><title>${company}</title>
    <body style="font: 16px/1.5 system-ui, sans-serif; margin: 24px; color: #10243a"><h1>${company}</h1><p>${escape(text)}</p>
    ${links.join('')}</body></html>`);

export const link = (address: string, text: string): string =>
  `<p><a href="${address}" style="color: #0b5cad">${text}</a></p>`;

/** Codes of consents that nobody has used yet, each with what was agreed to. */
const agreed = new Map<unknown, string>();

export function agree(to: string): string {
  const code = randomUUID();
  agreed.set(code, to);
  return code;
}

/** What the customer has agreed to there. A code is good for one use. */
export function useConsent(code: unknown): string {
  const to = agreed.get(code);
  agreed.delete(code);
  if (to === undefined)
    throw new Refusal('NO_CONSENT', 'You have not agreed to this, or your consent has been used already.');
  return to;
}
