/** Loans of their own for customers whose salary comes to the bank, and more on the loan that they have. */
import { afterEach, expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  balance,
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  say,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

// Runs after each test here and names the troubles that they cause on purpose, so the tests need
// no check of their own. A new kind of trouble has to be added to the pattern.
afterEach(() =>
  expect(unexpected(/REFUSED|booking|proofOfIncome|installmentSimulator|doubt|no answer/)).toEqual([]),
);

const customer = 'demo-accounts';
const books = () => bank.customer(customer).books;
const loans = () => books().accounts('loan');
/**
 * What is owed is a negative balance, given as text with two decimals: a loan of 100.000,50 reads
 * -100000.50.
 */
const owed = () => loans().map((loan) => books().balance(loan).toFixed(2));

/**
 * Waits until the list is gone. The next press could otherwise meet a dialog that is still
 * closing.
 */
async function choose(list: string, entry: string): Promise<void> {
  await press(list);
  await answer(entry);
  await dialog().waitFor({ state: 'hidden' });
}

/**
 * Begins on the page with the offer and stops before the last Continue, so a test can still look
 * at the filled page.
 */
async function tellOfHimself(isRelated: 'Yes' | 'No'): Promise<void> {
  await press('Get started');
  await choose('What it is for', 'Education');
  await press('Continue');
  await choose('Job title', 'Manager');
  await choose('Where you work', 'Germany');
  await choose('Branch of business', 'Technology');
  await choose('Business', 'Software');
  await choose('Marital status', 'Married');
  await say('Are you related to somebody who manages this bank?', isRelated);
}

/**
 * The loan can't be taken before this: the button for it stays disabled until the terms are agreed
 * to.
 */
async function agree(): Promise<void> {
  await tapRow('Key facts and terms');
  await press('I agree');
  await dialog().waitFor({ state: 'hidden' });
}

it('lends money to a customer, and collects the instalments', async () => {
  await start({ market: 'RU', customer });
  await open();
  await takeWay('Personal loan');
  // The dots in the pattern match any character, so the one between RUB and the amount may be a
  // space of any kind.
  await read(/^Borrow up to RUB.268.800,00/);
  await lookAtBothSizes('offer');
  await press('Get started');
  await choose('What it is for', 'Travel');
  await lookAtBothSizes('purpose');
  await press('Back');
  await tellOfHimself('No');
  await lookAtBothSizes('about the customer');
  await press('Continue');

  // Tab leaves the field, so that the page judges an amount whose typing is finished.
  await fill({ Amount: '9.999,99' });
  await page.keyboard.press('Tab');
  await look('too little');
  expect(await button('Continue').isDisabled()).toBe(true);
  // Has to be set before the amount is filled in, since the page asks for the costs by itself. The
  // next amount asks again and gets its answer; it also shows that grouped digits are read as well
  // as plain ones.
  bank.trouble('uplxsell/installmentSimulator', 'unheard');
  await fill({ Amount: '80000' });
  await read(/^We can't say what this costs right now/);
  await fill({ Amount: '100.000,50' });
  await read(/for 60 months/);
  await lookAtBothSizes('amount');
  await press('Questions and answers');
  await look('questions');
  await press('Close');
  await tapRow(/^Monthly repayment/);
  await lookAtBothSizes('plans');
  await answer(/^24 months/);
  await read(/for 24 months/);
  await press('Continue');
  await tapRow(/^Everyday Account/);

  await title('Check your loan').waitFor();
  expect(await button('Get the loan').isDisabled()).toBe(true);
  await lookAtBothSizes('review');
  // The schedule is just information, so its failure must not hold up the loan. Asked for a second
  // time, it comes.
  bank.trouble('uplxsell/repaymentSchedules', 'refusal');
  await tapRow('Repayment schedule');
  await read(/You can go on without it/);
  await answer();
  await tapRow('Repayment schedule');
  await look('schedule');
  await press('Done');
  await tapRow('Key facts and terms');
  await look('terms');
  await press('I agree');
  // The bank's own words have to reach the customer. Afterwards he is still on the page with his
  // terms agreed to, and can ask for the loan again.
  bank.trouble('uplxsell/booking', new Refusal('TERMS_CHANGED', 'What you owe has changed in the meantime.'));
  await press('Get the loan');
  await giveCodeByMessage();
  await read('What you owe has changed in the meantime.');
  await look('refused');
  await press('Close');
  await button('Get the loan').dblclick();
  // The code given for the refused try doesn't carry over: each booking asks for one of its own.
  await giveCodeByMessage();
  await title('Your loan is paid out').waitFor();
  await lookAtBothSizes('paid out');
  // The refused booking and the one that paid out. The second click of the double click must not
  // make it three, which could mean a second loan.
  expect(sent('uplxsell/booking')).toBe(2);
  expect(owed()).toEqual(['-100000.50']);
  // 24 is the plan that was picked from the list. The page had started with 60 months, so this
  // shows that the choice reached the books.
  expect(books().scheduled.at(-1)).toMatchObject({ description: 'Loan instalment', times: 24 });
  await pressPhoneBack();
  await read('Welcome back,');
  await read(/Personal Loan/);
  await look('the loan afterwards');

  await takeWay('Pay a loan');
  await read(/RUB.100.000,50/);

  // From now on there is more on this loan for him, and no second one.
  await takeWay('Personal loan');
  await title('Top up your loan').waitFor();
});

it('pays a larger loan out once the customer has shown what he earns', async () => {
  await start({ market: 'HK', customer });
  await open('?link=LUMORA_PERSONALLOAN');
  await tellOfHimself('Yes');
  await press('Continue');
  await fill({ Amount: '50000' });
  await press('Continue');
  await tapRow(/^To my mobile number, by FPS/);
  await agree();
  await press('Get the loan');
  await giveCodeByMessage();
  await title('Show us what you earn').waitFor();
  await lookAtBothSizes('proof of income');
  // The application is in, but no money may move before the customer has shown what he earns.
  expect(loans()).toEqual([]);
  await press('Do it later');

  // It waits for him, also after a reload.
  await open('?link=LUMORA_PERSONALLOAN');
  await press('Get started');
  // Get started leads straight back to the waiting application and doesn't ask the questions
  // again.
  await title('Show us what you earn').waitFor();
  await press('Withdraw it, and start over');
  await lookAtBothSizes('withdrawing it');
  await press('Keep it');
  const showPayslip = async () => {
    await press('Payslip or tax notice');
    const picker = page.getByRole('dialog', { name: 'Choose a document' });
    // Eight characters of a PDF header, held in memory, so the test needs no file on the disk.
    const file = { name: 'payslip.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };
    await picker.locator('input').setInputFiles(file);
    await tap(picker.getByRole('button', { name: 'Upload' }));
    await read('payslip.pdf');
    await look('the document');
    await press('Upload now');
  };
  // The page can't know whether the document arrived, so it sends the customer to his
  // applications. The application still waits for it afterwards, and the document has to be chosen
  // anew.
  bank.trouble('uplxsell/proofOfIncome', 'unheard');
  await showPayslip();
  // The message lies over a dialog that is still open, so the last one is meant.
  await read('Look at “Your applications” first', dialog().last());
  await answer();
  await press('Get started');
  await title('Show us what you earn').waitFor();
  await showPayslip();
  await title('We are looking at your application').waitFor();
  await lookAtBothSizes('an officer looks at it');
  // Two uploads were tried, and they must come to one loan.
  expect(loans()).toHaveLength(1);
});

it('adds money to a loan, and has all of it paid back in new instalments', async () => {
  await start({ market: 'RU', signedOn: true });
  await open('?link=LUMORA_DASHBOARD');
  await tapRow('More money on your loan');
  await read(/^You owe RUB.146.000,00/);
  await lookAtBothSizes('top-up');
  await press('Get started');
  await choose('What it is for', 'Health');
  await press('Continue');
  await fill({ 'Living expenses': '20000' });
  await say('Do you pay rent?', 'Yes');
  await fill({ Rent: '18.000,00' });
  await lookAtBothSizes('expenses');
  await press('Continue');
  await fill({ Amount: '50000' });
  await read(/for 60 months/);
  await press('Continue');
  await look('pay-out of the top-up');
  await tapRow(/^Everyday Account/);
  await agree();
  await look('review of the top-up');
  // The booking is carried out but its answer gets lost. The page may not claim either outcome;
  // the amount it shows next tells: 146.000 owed and 50.000 more make 196.000.
  bank.trouble('upltopup/booking', 'lost');
  await press('Top up the loan');
  await giveCodeByMessage();
  await read('Look at “Your applications” first', dialog().last());
  // Finds the button by its place, the last one in the topmost dialog, since other dialogs may
  // still lie beneath.
  await tap(dialog().last().getByRole('button').last());
  await read(/^You owe RUB.196.000,00/);
  expect(balance('Personal Loan')).toBe('-196000.00');
});
