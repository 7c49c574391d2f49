/*
 * Writes alerts to customers on request and changes the language kept for them. The two do not
 * depend on each other: an alert goes out in the language its request names, whatever the
 * customer's own setting is.
 */
import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import { writeTo } from '#stand-ins/bank/books/customers';

const languages = { ENGLISH: 'en', TRADITIONAL_CHINESE: 'zh' } as const;

const alert = v.object({
  messageCode: v.pipe(v.string(), v.nonEmpty()),
  notes: v.array(v.object({ name: v.string(), value: v.string() })),
  emailAddress: v.optional(v.pipe(v.string(), v.regex(/^.+@[^\s@]+$/))),
  eAlertLanguageCode: v.picklist(['ENGLISH', 'TRADITIONAL_CHINESE']),
});

/** What the app lets the bank write to its customers, and in which language. */
export const letters: Answers = {
  services: {
    'mutualFund/notifyAlert': ({ customer, body }) => {
      const { messageCode: code, notes, emailAddress, eAlertLanguageCode } = v.parse(alert, body);
      // Notes become one object keyed by name. If a name comes twice the later value wins, so a=1
      // followed by a=2 leaves a=2.
      const told = Object.fromEntries(notes.map(({ name, value }) => [name, value]));
      const to = emailAddress ?? customer.contact.email;
      writeTo(customer, to, code, told, languages[eAlertLanguageCode]);
      return {};
    },
    'changeLanguage/processLocaleSwitch': ({ customer, market, uri: [locale = ''] }) => {
      const isKnown = market.locales.includes(locale);
      // A locale that the market does not list changes nothing, and is answered with "error"
      // rather than an exception.
      if (isKnown) customer.language = locale;
      return { status: isKnown ? 'success' : 'error' };
    },
  },
};
