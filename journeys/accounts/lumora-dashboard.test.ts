/** The dashboard of the design system, and the pages on the customer's money to which it leads. */
import { expect, it } from 'vitest';
import { onPaper } from '#stand-ins/bank/books/paper';
import { newTerms } from '#stand-ins/bank/books/pay-later';
import type { Account, DebitCard } from '#stand-ins/bank/books/records';
import { drawOn } from '#stand-ins/bank/books/wallets';
import { masked } from '#stand-ins/bank/profile';
import {
  bank,
  button,
  changeContainerRules,
  complaints,
  dialog,
  field,
  giveCodeByMessage,
  homeSheet,
  hostAs,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  row,
  start,
  takeWay,
  tap,
  teachPhone,
  title,
  unexpected,
} from '../support/journey';

/**
 * Waits for the greeting, so that whoever goes on from here finds the dashboard drawn. The callers
 * run start first, and make any change to the books that the first load has to show before they
 * call this.
 */
async function openDashboard(): Promise<void> {
  await open('?link=LUMORA_DASHBOARD');
  await read('Welcome back,');
}

it('leads to a card and back, and shows what has changed meanwhile', async () => {
  await start({ signedOn: true });
  await openDashboard();
  await lookAtBothSizes('dashboard');
  // The row is found by a part of its text, since it carries more than the name of the card.
  await tap(row(/Platinum Card/));
  await title('Platinum Card').waitFor();
  const { books } = bank.customer();
  // The cast only tells the compiler that there is a first account. It checks nothing at run time:
  // a customer without a current account would give undefined here.
  const [from] = books.accounts('current') as [Account];
  books.post({ from, to: 'City Power', amount: '250.75', description: 'Electricity' });
  await press('Back');
  await read('RUB 84 000,00');
  await press('Your vouchers');
  await title('Your vouchers').waitFor();
  await press('Back');
  await press('Travel notice');
  await title('Travel notices').waitFor();
  await press('Back');
  await read('Welcome back,');
  // Compared before signing off, so only what was complained of up to here counts.
  expect(complaints).toEqual([]);
  await press('Sign off');
  await field('User ID').waitFor();
});

it('shows what the bank could do for the customer, until he has answered', async () => {
  await start({ signedOn: true });
  await openDashboard();
  await tap(row(/Cash loan Up to/));
  await title('Cash loan').waitFor();
  const { books } = bank.customer();
  const [card] = books.accounts('card') as [Account];
  // The purchase is booked while the loan's page is open. The row was found above by "Up to"
  // alone, and the amount is read only after the way back, so it is the figure after the purchase
  // that has to be right.
  books.post({ from: card, to: 'Summit Sports', amount: '1569.80', description: 'Skis' });
  await press('Back');
  await read('Up to RUB 270 000,00');
  await tap(row('You are invited to Platinum'));
  await press('Yes, please');
  await look('invitation accepted');
  await press('Done');
  await read('Welcome back,');
  await read('Cash loan');
  await look('offers');
  // A count doesn't wait. Reading the loan's offer first makes sure that the offers are drawn, or
  // else zero would also be true of a page that is still empty.
  expect(await page.getByText('You are invited to Platinum').count()).toBe(0);
  expect(complaints).toEqual([]);
});

it('offers a first credit card to who has none', async () => {
  await start({ customer: 'demo-accounts' });
  await openDashboard();
  await tap(row('A credit card with a welcome gift'));
  await title('Choose a credit card').waitFor();
  await press('Back');
  await read('Welcome back,');
  expect(complaints).toEqual([]);
});

it('lists the accounts from which a debit card pays abroad after the others', async () => {
  await start({ signedOn: true });
  const { books } = bank.customer();
  const foreign = books.accounts('savings').find(({ currency }) => currency === 'USD') as Account;
  // The foreign account is tied to the debit card, and another account opened, before the
  // dashboard is. The Holiday Account is the newest and is still expected ahead of the foreign
  // one, so the order in which accounts were opened can't explain the result.
  drawOn(books.debitCards[0] as DebitCard, foreign);
  books.openAccount({ kind: 'savings', name: 'Holiday Account', currency: 'RUB' });
  await openDashboard();
  // Texts come in the order of the page, which is what this test is about. They are taken at once,
  // without waiting, and so rely on the greeting that openDashboard has awaited.
  const names = await page.getByRole('button', { name: /Account ••••/ }).allTextContents();
  // Cuts each text after its first "Account", so that "Savings Account •••• 1234" becomes "Savings
  // Account". No digit may stand before that word, or the result is undefined. The foreign
  // account's own name is compared whole, so it has to end with "Account" too.
  expect(names.slice(0, 4).map((name) => /^\D*?Account/.exec(name.trim())?.[0])).toEqual([
    'Everyday Account',
    'Savings Account',
    'Holiday Account',
    foreign.name,
  ]);
});

it("gives way to the phone's own dashboard", async () => {
  await start({ market: 'HK', signedOn: true });
  await open('?link=LUMORA_DEPOSIT');
  await title('Everyday Account').waitFor();
  await takeWay('Settings');
  await open('?link=LUMORA_DASHBOARD');
  // Looked for inside the home sheet and not just anywhere: the link that opens the greeting in
  // the tests above has to end on the phone's own home here.
  await read('Robin Sample', homeSheet());
  expect(complaints).toEqual([]);
});

it('greets who has nothing but a card with an offer, until he has taken it up', async () => {
  await start({ market: 'HK', customer: 'demo-cards' });
  await hostAs('QJV_HYBRID');
  await open('?link=LUMORA_DASHBOARD');
  await title('Digital wealth').waitFor();
  await press('Open an account for it');
  await read('A phone now opens the application for digital wealth.');
  await press('Back');
  await read('Welcome back,');
  // A reload drops whatever the page kept in memory, so the offer can stay away only because of
  // something that outlasts the page.
  await page.reload();
  await read('Cash machines and branches');
  // The line about cash machines is awaited first because a count doesn't wait. Without it, zero
  // could merely mean that nothing was drawn yet.
  expect(await title('Digital wealth').count()).toBe(0);
  expect(complaints).toEqual([]);
});

it('says which cards and accounts need something', async () => {
  await start({ customer: 'demo-services' });
  await openDashboard();
  await read("We can't show the details of this account. Please call us.");
  await lookAtBothSizes('needs');
});

it('leads to what is paid later', async () => {
  await start({ customer: 'demo-later' });
  await openDashboard();
  await tap(row(/Pay Later/i));
  // More than one heading may match, and waiting for a locator that finds several fails, hence the
  // first.
  await page
    .getByRole('heading', { name: /Pay Later/i })
    .first()
    .waitFor();
  await look('pay later');
  await press('Back');
  const number = '4000111122229999';
  // As a constant, the kind stays the literal 'payLater' and doesn't widen to any string. The
  // number is shared with the terms below, so the account and its terms belong together.
  const second = { kind: 'payLater', name: 'Second Card', currency: 'RUB', number } as const;
  bank.customer('demo-later').books.openAccount({ ...second, payLater: newTerms(number) });
  // Makes sure that the dashboard is back before it is loaded again. The second card was opened
  // behind its back, and the reload is what fetches it.
  await read('Cash machines and branches');
  await page.reload();
  await tap(row(/Second Card/));
  // The last four digits of the number given above. The pattern takes any kind of space before
  // them, a no-break space included.
  await read(/••••\s9999/);
});

it('opens an account, and leads on to what belongs to it', async () => {
  await start({ signedOn: true });
  await openDashboard();
  await tap(row(/Everyday Account/));
  await read('Corner Grocer');
  await lookAtBothSizes('account');
  await tap(row(/See all transactions/));
  await read('Riverside Water');
  await press('Back');
  // Awaited after each way back, since the next press needs the account's page and not the one
  // just left.
  await read('Latest transactions');
  await press('Choose a new PIN');
  await field('Current PIN').waitFor();
  await look('PIN');
  await press('Back');
  await read('Latest transactions');
  await tap(row(/Statements/));
  await read('Your latest statement');
  expect(complaints).toEqual([]);
});

it('says so where there is no account to show', async () => {
  await start({ market: 'SG', customer: 'demo-cards' });
  await open('?link=LUMORA_DEPOSIT');
  await title('There is no account to show').waitFor();
  await look('no account');
  expect(complaints).toEqual([]);
});

it('leads to all transactions only where the bank lists them', async () => {
  await start({ signedOn: true });
  // Set before the page is opened, as is the route below, so that both are in place for its first
  // requests.
  await changeContainerRules({ lumora: { accountDetails: {} } });
  await page.route('**/deposits/latestTransactions', async (route) => {
    const response = await route.fetch();
    const { rs, ...envelope } = await response.json();
    // The first transaction 51 times over, one more than the 50 that the page says it shows. The
    // rest of the answer is passed on as it came, so only the length of the list differs.
    const rsData = Array.from({ length: 51 }, () => rs.rsData[0]);
    await route.fulfill({ response, json: { ...envelope, rs: { ...rs, rsData } } });
  });
  await open('?link=LUMORA_DEPOSIT');
  await read('These are the latest 50.');
  expect(await row('See all transactions').count()).toBe(0);

  // None of his: he finds all that he has, and not another one in its place.
  await page.evaluate(() => window.openDeeplink?.('LUMORA_DEPOSIT', { accountId: 'closed' }));
  // The call above is optional: on a page without openDeeplink it would do nothing, and this wait
  // is what would fail.
  await read('Welcome back,');
  expect(complaints).toEqual([]);
});

it('leads to the transactions of accounts that stand as one', async () => {
  await start({ signedOn: true });
  const [account] = bank.customer().books.accounts('current') as [Account];
  await page.route('**/signon/begin.jws', async (route) => {
    const response = await route.fetch();
    // Two members, of which only the first is an account in the books. The text goes into the
    // answer as JSON without outer braces, because it takes the place of one property among
    // others.
    const members = JSON.stringify([account.id, 'another'].map((cloakedAccountNo) => ({ cloakedAccountNo })));
    const isSummary = `"isSummary":true,"productList":${members},"accountName":"${account.name}"`;
    // Replaces the first occurrence only, and has to match the answer to the letter: with a space
    // after the colon nothing would be found, and the account would stay a single one.
    const body = (await response.text()).replace(`"accountName":"${account.name}"`, isSummary);
    await route.fulfill({ response, body });
  });
  await open('?link=LUMORA_DEPOSIT');
  await tap(row('View all transactions'));
  await read('Riverside Water');
  expect(complaints).toEqual([]);
});

it('ends the statements by post, once the bank takes the code', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_ESTATEMENT');
  await press('Statements by post');
  await read('Statements of your accounts');
  await lookAtBothSizes('by post');
  await press('Statements of your cards');
  await read(/r•+e@example/, dialog());
  await look('end the post');
  // Set just before the first confirmation, so that this one is refused after the code is given.
  // The customer then closes the message and goes the same way again.
  bank.trouble('enroll_estatement/ktro_common_noForm', 'refusal');
  await press('Confirm');
  await giveCodeByMessage();
  await read('Nothing has changed');
  await press('Close');
  await press('Statements of your cards');
  // Clicked twice in a row, as an impatient customer would. One code has to be enough to finish.
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await read('From now on you will find these statements in the app only.');
  await expect.poll(() => button('Statements of your cards').count()).toBe(0);
  // Only the accounts are left on paper, which shows that the cards alone were changed, and in the
  // bank's books as well as on the page.
  expect([...onPaper(bank.customer())]).toEqual(['ACCOUNTS']);
  expect(unexpected()).toEqual([]);
});

it("shows the accounts of the investment that is chosen, and nobody else's", async () => {
  await start({ customer: 'demo-wealth' });
  await openDashboard();
  await tap(row(/Joint/));
  await title('Your investments').waitFor();
  await lookAtBothSizes('investments');
  // The order matters: the first is his own and the second the joint one, which the dashboard's
  // row opens.
  const [own, joint] = bank.customer('demo-wealth').books.accounts('investment') as [Account, Account];
  await read(masked(joint));
  await tap(page.getByText(own.name, { exact: true }).first());
  await read(masked(own));
  // Counts visible matches only, so a copy of the number that stays hidden in the page does no
  // harm.
  expect(await page.getByText(masked(joint)).filter({ visible: true }).count()).toBe(0);
  await tap(row(/Holdings and transactions/));
  await title(own.name).waitFor();
  await press('Back');
  await title('Your investments').waitFor();
  // Going back has to keep the choice. If the page started over with the joint account, this
  // number would not be there.
  await read(masked(own));
  await page.reload();
  await read('Welcome back,');
  await takeWay('Your money');
  await tap(row(new RegExp(own.name)));
  await press('Add money');
  // Polled because the field may be filled after the form appears. Name and masked number together
  // prove that the money goes to the investment he came from.
  await expect.poll(() => field('Into').inputValue()).toBe(`${own.name} ${masked(own)}`);
  expect(complaints).toEqual([]);
});

it('says once that the app is up to date, and how it updates itself', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_APPUPDATE');
  await title('App updates').waitFor();
  await tap(page.getByRole('switch'));
  await lookAtBothSizes('updates');
  // The phone reports the upgrade only now, after the page on updates was seen, so the message has
  // to come on the next way into the app.
  await teachPhone({ sendAppUpgradedStatus: 'true' });
  await takeWay('Your money');
  await title('You are up to date').waitFor();
  await look('up to date');
  await press("See what's new");
  await title("What's new").waitFor();
  await look('news');
  await press('Done');
  await read('Welcome back,');
  expect(complaints).toEqual([]);
});
