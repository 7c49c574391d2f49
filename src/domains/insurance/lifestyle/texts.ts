/*
 * Picks the blocks of the two content files that the insurance pages show, and exports each under
 * a name of its own. A block is named by its key and, where only a part is wanted, by the path
 * within it.
 */
import { textsIn } from '#lumora/builders';
import lifestyle from './texts/lifestyle.en.json';
import zurich from './texts/zurich.en.json';

/**
 * Bound to the lifestyle file once, so the exports below can't mix up the two files.
 */
const texts = textsIn('lifestyle', lifestyle);

export const text = texts('zurichlifestyleContent');
/** For who can't have the cover. */
export const errorText = texts('lifestyle', 'zurichLifestyle.errorPageProperties');
/** Each a title, and what unfolds below it. */
export const foldedText = {
  lifestylePayment: texts('zurichlifestyleContent', 'paymentaccordiansuccess'),
  lifestyleInsured: texts('zurichlifestyleContent', 'success'),
  insuredInHongKong: texts('zurichlifestyleContent', 'hkpaymentsuccess'),
  byCard: texts('zurichlifestyleContent', 'cardselectsuccess'),
  fromAccount: texts('zurichlifestyleContent', 'bankaccountaccordian'),
  purchaseInsured: texts('zurichlifestyleContent', 'paymentsuccess'),
};

export const purchaseText = textsIn('zurich', zurich)('zurichContent');
