/** The customer's day when nothing goes right at first: he is always told, has a way on, and nothing happens twice. */
import { expect, it } from 'vitest';
import {
  bank,
  choose,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  look,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  start,
  takeWay,
  tap,
  title,
  troublePhone,
} from './support/journey';

/**
 * Taps the first button that fits, because a pattern such as /^Debit Card/ may match several rows.
 */
const row = (name: RegExp) => tap(page.getByRole('button', { name }).first());

/** What he does in one generation, and the bank's services for it. */
interface Errand {
  /**
   * Serves as the name of the test, the entry that he takes, and the start of the picture names.
   */
  readonly way: string;
  /** The heading where it begins. */
  readonly begins: string;
  /**
   * The bank's service that fails while the way opens. It has to be one that is asked before the
   * first step of prepare.
   */
  readonly question: string;
  /**
   * What he has to read when that service fails.
   */
  readonly noAnswer: string;
  /** Up to the last tap. */
  readonly prepare: () => Promise<unknown>;
  /**
   * The name of the last button. prepare waits for it, and each later trouble begins with a tap on
   * it.
   */
  readonly confirm: RegExp;
  /**
   * Set where the bank asks for a code after the last tap. Without it the test would wait for the
   * end of an order that still lacks its code.
   */
  readonly needsCode?: true;
  /** What the phone has to do for it. */
  readonly phone?: string;
  /**
   * The service that carries out the order. Its answer gets lost once, after the bank has done the
   * work.
   */
  readonly change: string;
  /** How often the bank has done it. */
  readonly booked: () => number;
}

/**
 * Counts afresh at each call over the accounts of that name, so that a count before and a count
 * after can be compared.
 */
const postings = (name: string) => {
  const { books } = bank.customer();
  return books.accounts().flatMap((one) => (one.name === name ? books.postings(one) : [])).length;
};

const errands: readonly Errand[] = [
  {
    way: 'Pay or transfer',
    begins: 'Pay or transfer',
    question: 'PNT_Flow',
    noAnswer: 'Something went wrong on our side',
    prepare: async () => {
      await choose('From', /Everyday/);
      await choose('To', /Savings/);
      await fill({ Amount: '100' });
      await press('Continue');
    },
    confirm: /^Transfer$/,
    phone: 'encryptFormdata',
    change: 'PNT_Flow',
    booked: () => postings('Savings Account'),
  },
  {
    way: 'Pay a card',
    begins: 'Which card do you want to pay?',
    question: 'payments/getCardPaymentSourceAccounts',
    noAnswer: "We couldn't load your cards.",
    prepare: async () => {
      await row(/^Platinum Card/);
      await fill({ Amount: '100' });
      await press('Continue');
    },
    confirm: /^Pay now$/,
    needsCode: true,
    change: 'payments/cardPayment',
    booked: () => postings('Platinum Card'),
  },
  {
    way: 'Lock or unlock a debit card',
    begins: 'Cards and accounts',
    question: 'manageCard/cardListing',
    noAnswer: "We can't show your credit cards right now.",
    prepare: async () => {
      await row(/^Debit Card/);
    },
    confirm: /^(Lock|Unlock) the card$/,
    needsCode: true,
    change: 'cards/lockDebitCard',
    // One when the first debit card is locked, otherwise zero. The order whose answer gets lost
    // locks the card, so the next round offers to unlock it, and confirm takes both words.
    booked: () => Number(bank.customer().books.debitCards[0]?.status === 'locked'),
  },
];

/** By the phone's back button, until nothing lies over the page. */
const putAway = () =>
  expect
    .poll(
      async () => {
        // Returns what it saw before it pressed, so a press is always followed by another look.
        // With one dialog open, the first round presses and returns true, and the second finds
        // nothing and ends the poll.
        const isCovered = await dialog().first().isVisible();
        if (isCovered) await pressPhoneBack();
        return isCovered;
      },
      { interval: 400 },
    )
    .toBe(false);

it.each(errands)('$way', async ({ way, begins, question, noAnswer, change, ...errand }) => {
  await start({ signedOn: true, losesScripts: true });
  await open();
  // Taken once, before any trouble, since both counts further down are measured against it.
  const before = errand.booked();
  const lastTap = page.getByRole('button', { name: errand.confirm });
  const prepare = async () => {
    await takeWay(way);
    await title(begins).waitFor();
    await errand.prepare();
    await lastTap.waitFor();
  };

  // Lets no script chunk through except those whose names begin with catalogue or domain, so the
  // way itself can't load.
  await page.route(/chunks\/(?!catalogue|domain)/, (route) => route.abort());
  await press("Phone's home");
  await tap(dialog().getByRole('button', { name: way, exact: true }));
  await read(/check your connection/i);
  // Otherwise every later step would still miss its scripts.
  await page.unrouteAll();
  await putAway();

  bank.trouble(question, 'fault');
  await takeWay(way);
  await read(noAnswer);
  await look(`${way}, a fault at the bank`);
  await tap(page.getByRole('button', { name: /^(OK|Try again)$/ }).last());

  await prepare();
  // Only now, with the last button showing, so that it is the order which meets the dead network
  // and not the way to it.
  await page.context().setOffline(true);
  await tap(lastTap);
  await read(/check your connection/i);
  await look(`${way}, no network`);
  await page.context().setOffline(false);
  await putAway();

  if (errand.phone) {
    await prepare();
    await troublePhone(errand.phone);
    await tap(lastTap);
    await read('We got no answer.');
    await putAway();
  }
  // Neither the missing scripts, the fault, the dead network nor the silent phone may have booked
  // anything.
  expect(errand.booked()).toBe(before);

  await prepare();
  // Set after prepare, because a transfer uses the same service for its question and its change.
  // Set earlier, it would hit the opening of the way instead of the order.
  bank.trouble(change, 'cut');
  await tap(lastTap);
  if (errand.needsCode) await giveCodeByMessage();
  await read("We don't know whether this went through");
  await look(`${way}, a lost answer`);
  await putAway();

  await prepare();
  // The last tap is then the first to find out that the session is over.
  bank.endSessions();
  await tap(lastTap);
  await read(/signed off|sign on again/i);
  await putAway();
  await field('User ID').waitFor();
  // Exactly one more: the order whose answer was lost did go through, and the one after the
  // session ended did not.
  expect(errand.booked()).toBe(before + 1);
});
