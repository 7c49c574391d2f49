import type { TagContext } from './context';
import { getValueForOtpKey, otp, siteCatalyst } from './tags';

type Words = Readonly<Record<string, string | undefined>>;

/** What the texts of tags can be filled in with: all that pages have told, and the parts of the page's name. */
export function collectWords(context: TagContext, name: string, section: string): Words {
  const { accountCategory, otpType, pnttTransferType, pnttPaymentMode } = context;
  const parts = name.split('|');
  const pushType = context.pushType && (siteCatalyst[`value_${context.pushType}`] ?? context.pushType);
  return {
    ...context,
    ...Object.fromEntries(Object.entries(parts)),
    section,
    pushType,
    otpLabel: otpType && getValueForOtpKey(otp, otpType),
    accountName: accountCategory && name.replace('<<acc category>>', () => accountCategory),
    alertName: pushType && parts[2]?.replace('<<push type>>', () => pushType),
    paymentTemplate: pnttTransferType && [pnttTransferType, pnttPaymentMode].filter(Boolean).join('|'),
  };
}

/**
 * Puts the words in. An empty one is missing too: in a name it would leave "||", which parts a tag's values. With
 * a word missing there is no text.
 */
export function fill(pattern = '', words: Words): string | undefined {
  const slot = /\{(\w+)\}/g;
  const isComplete = Array.from(pattern.matchAll(slot)).every(([, word = '']) => words[word]);
  return isComplete ? pattern.replace(slot, (_, word: string) => words[word] ?? '') : undefined;
}
