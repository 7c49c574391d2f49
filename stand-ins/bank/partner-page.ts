/** What a customer sees at other companies, which know nothing of the app's looks. */
import { htmlPage } from './http';

export const partnerPage = (company: string, text: string, ...links: string[]): Response =>
  htmlPage(`<!doctype html><html lang="en"><meta name="viewport" content="width=device-width"><title>${company}</title>
    <body style="font: 16px/1.5 system-ui, sans-serif; margin: 24px; color: #10243a"><h1>${company}</h1><p>${text}</p>
    ${links.join('')}</body></html>`);

export const link = (address: string, text: string): string =>
  `<p><a href="${address}" style="color: #0b5cad">${text}</a></p>`;
