/** The phone's own screen for chats with the bank. */
import type { ChatRequest } from '#bridge/families/hand-offs';
import { askBank } from './bank';
import { element, showSheet } from './sheet';

interface Chat {
  readonly customer: string;
  /** Who answers at the bank. */
  readonly partner: string;
}

/** The bank knows by the token who it is. Answers once he has left the chat. */
export async function chat({ token, countryCode, locale }: ChatRequest): Promise<string> {
  const { customer, partner } = await askBank<Chat>('chat', { token });
  const lines = [
    `${partner}: Hello ${customer}, how can I help you?`,
    `Market ${countryCode}, language ${locale}`,
  ];
  await showSheet(
    `Chat with ${partner}`,
    lines.map((textContent) => element('p', { textContent })),
    ['Close'],
  );
  return 'OK';
}
