/*
 * Registers the chat messages with the app: a provider, seven pages and two links that open the
 * first page of joining or ending. The imports are dynamic, so provider and pages are loaded only
 * when asked for.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { ChatMessages: () => import('./provider').then((m) => m.ChatMessagesFdm) };
/**
 * The keys are what open() in the pages refers to, so both have to change together.
 */
const pages = {
  'lvq-pg-wa-optin-100': () => import('./pages').then((m) => m.optIn),
  'lvq-pg-wa-optin-done': () => import('./pages').then((m) => m.optedIn),
  'lvq-pg-wa-optin-unavailable': () => import('./pages').then((m) => m.optInUnavailable),
  'lvq-pg-wa-optout-100': () => import('./pages').then((m) => m.optOut),
  'lvq-pg-wa-optout-done': () => import('./pages').then((m) => m.optedOut),
  'lvq-pg-wa-optout-unavailable': () => import('./pages').then((m) => m.optOutUnavailable),
  'lvq-pg-wa-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * Derived from the two maps above, so a new entry there is typed without being listed again.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers get the bank's messages in the chat app on their phone, or no longer. */
export const chatMessages = defineDomain({
  name: 'chat-messages',
  providers,
  pages,
  links: { LUMORA_CHATOPTIN: ['lvq-pg-wa-optin-100'], LUMORA_CHATOPTOUT: ['lvq-pg-wa-optout-100'] },
});
