/** The bank answers with its yes alone: the customer hears no more than is known. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  fill,
  giveCodeByMessage,
  look,
  open,
  page,
  pick,
  press,
  read,
  start,
  takeWay,
  tapRow,
  unexpected,
} from './support/journey';

/**
 * One flow that changes something at the bank, with all that the common test below needs to walk
 * through it.
 */
interface Change {
  readonly way: string;
  readonly who: Parameters<typeof start>[0];
  /** Up to the last tap. */
  readonly prepare: () => Promise<unknown>;
  /**
   * The button of the last tap. It is kept apart from the preparation because the trouble is set
   * between the two.
   */
  readonly confirm: string;
  /** Where the bank wants to know that it is he. */
  readonly needsCode?: true;
  /**
   * The call whose answer is cut down to the bare yes. It has to be the one that makes the change,
   * not one that prepares it.
   */
  readonly change: string;
  /**
   * What the customer must read afterwards: a success where the yes is enough for one, otherwise
   * that the outcome isn't known.
   */
  readonly done: string;
}

/**
 * A further flow needs a row here and no test of its own.
 */
const changes: readonly Change[] = [
  {
    way: 'Pay a bill',
    who: { market: 'RU', customer: 'demo' },
    // Amounts are written as the market writes them: 500,00 here, but 1,000 for a thousand in Hong
    // Kong.
    prepare: async () => {
      await tapRow(/Electricity/);
      await fill({ Amount: '500,00' });
    },
    confirm: 'Confirm',
    needsCode: true,
    change: 'payments/billPayment',
    // Here the yes alone says nothing.
    done: "We don't know whether this went through",
  },
  {
    way: 'Cash without a card',
    who: { market: 'HK', customer: 'demo' },
    prepare: async () => {
      await fill({ Amount: '1,000' });
      await press('Scan the machine');
      await answer('A cash machine');
    },
    confirm: 'Withdraw HKD 1,000.00',
    needsCode: true,
    change: 'qrCash/withdraw',
    done: 'Please take your cash',
  },
  {
    way: 'Refund of a credit balance',
    who: { market: 'SG', customer: 'demo-overpaid' },
    // This flow asks for no code, so its row leaves needsCode out and the test goes straight from
    // the button to the result.
    prepare: async () => {
      await tapRow('Select Your Credit Card');
      await tapRow(/^Platinum Card/);
      await tapRow('Reason for refund');
      await tapRow('I paid twice');
      await press('Proceed');
    },
    confirm: 'Confirm',
    change: 'cashRefund/submit',
    done: 'Your refund is requested',
  },
  {
    way: 'Report a lost debit card',
    who: { market: 'HK', customer: 'demo-services' },
    prepare: () => tapRow('ATM Card'),
    confirm: 'Block this card',
    needsCode: true,
    change: 'tw_report_lost/ktro_common_noForm',
    // Only the flow's last page says that it was done.
    done: "We don't know whether this went through",
  },
  {
    way: 'Cash loan',
    who: { market: 'RU', customer: 'demo' },
    // The way goes over several pages, and the agreement is opened and closed again before the
    // last button is pressed.
    prepare: async () => {
      await tapRow(/^Get the money paid out/);
      await press('Get started');
      await tapRow(/^Platinum Card/);
      await fill({ Amount: '50.000,00' });
      await pick('What it is for', 'Travel');
      await press('Continue');
      await page.getByRole('radio', { name: /^24 months/ }).check();
      await press('Continue');
      await tapRow(/^Everyday Account/);
      await tapRow('Loan agreement');
      await press('Close');
    },
    confirm: 'Get cash now',
    needsCode: true,
    change: 'uvro/bookLoan',
    done: 'Your loan is paid out',
  },
  {
    way: 'Transfer points to partners',
    who: { market: 'RU', customer: 'demo' },
    prepare: async () => {
      await press("Let's go");
      await tapRow(/^Skerry Wings/);
      await fill({ 'Miles that you want': '1200', 'Membership number': 'SK1 234 567' });
      await press('Continue');
    },
    confirm: 'Transfer now',
    needsCode: true,
    change: 'rewardsRedeem/RewardsPointsTransferAdd',
    done: "We don't know whether this went through",
  },
  {
    way: 'Sell a fund',
    who: { customer: 'demo-wealth' },
    // Without a market in the row, start falls back on its own choice.
    prepare: async () => {
      await fill({ 'Units to sell': '10' });
      await press('Continue');
    },
    confirm: 'Sell now',
    needsCode: true,
    change: 'mutualFund/sellConfirm',
    done: 'Your units are sold',
  },
];

it.each(changes)('$way', async ({ way, who, prepare, confirm, needsCode, change, done }) => {
  await start(who);
  await open();
  await takeWay(way);
  await prepare();
  bank.trouble(change, 'bare');
  // The trouble is set after the preparation, so the pages before get whole answers, and before
  // this tap, as some flows ask for no code and send the change at once.
  await press(confirm);
  // The code is asked for after the button. The trouble names the change itself, so it is still
  // waiting when the code has been given.
  if (needsCode) await giveCodeByMessage();
  await read(done);
  await look(way);
  // The whole page is searched for the words that JavaScript writes where a value is missing, as
  // when an absent amount or date is formatted after all.
  expect(await page.locator('body').innerText()).not.toMatch(/undefined|null|NaN|Invalid/);
  // What the app notes where it doesn't know.
  expect(unexpected(/^doubt\(\)/)).toEqual([]);
});

it('tells nobody that there is nothing where the bank leaves out the list, or what it lists', async () => {
  await start({ signedOn: true });
  await open();
  // Each row names the way, the call, the trouble and, where the list lies one page further on,
  // the row that opens it. Ways with two kinds of trouble are taken twice in turn.
  for (const [way, call, trouble, row] of [
    ['Payment templates', 'PNT_Flow_Template', 'bare'],
    ['Payment templates', 'PNT_Flow_Template', 'nameless'],
    ['Payees', 'payeeMgmt', 'bare', /^Payees/],
    ['Payees', 'payeeMgmt', 'nameless', /^Payees/],
    ['Accounts at other banks', 'draweeAccDetails', 'bare', /^Accounts elsewhere/],
    ['Travel notices', 'travelNotify', 'bare'],
    ['Your rewards', 'DravoRewards', 'bare'],
    ['Your rewards', 'DravoRewards', 'nameless'],
    ['Special offers', 'splOffers-search', 'bare'],
  ] as const) {
    // Counted before the way is taken. If the call had been heard 2 times, the test waits for a
    // third, and so can't take the message left by the round before for the new one.
    const before = bank.timesHeard(call);
    bank.trouble(call, trouble);
    await takeWay(way);
    if (row) await tapRow(row);
    // The page before says the same.
    await expect.poll(() => bank.timesHeard(call)).toBeGreaterThan(before);
    await read("We can't show this at the moment.");
    await look(`${way}, ${trouble}`);
  }
  // Whoever holds none gets no list.
  bank.trouble('ebrkPortfolio', 'bare');
  // Here a missing list does mean that there is nothing, so the page says so instead of excusing
  // itself.
  await takeWay('Shares you hold');
  await read(/^You hold no shares/);
});
