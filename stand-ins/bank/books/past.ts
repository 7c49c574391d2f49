/** What the customers have when the bank starts, with the three months that led there. */
import Big from 'big.js';
import { addDays, addMonths, monthOf, today } from '#base/days';
import { rounded, sum } from './amounts';
import { banks } from './banks';
import type { Books, Party } from './books';
import { cardPrint } from './card-print';
import { rateFor } from './deposits';
import { openDispute } from './disputes';
import { costOf, fundOf, planName, valueOn } from './funds';
import { bookPlan, chosenOf, offersFor } from './instalments';
import { moneyBackFor } from './money-back';
import { buyLater, newTerms, repay, termsOf } from './pay-later';
import { collect } from './planned';
import { exchange, security } from './prices';
import type { Account, Payee } from './records';

/** Of all insurance that the bank arranges. */
export const insurer = 'Fairwater Insurance';

/**
 * What open doesn't take out by name is spread into the new account as it is, so a field added
 * here reaches the account without further code.
 */
interface Plan
  extends
    Pick<Account, 'kind' | 'name'>,
    Partial<Pick<Account, 'status' | 'points' | 'earns' | 'silence' | 'partner' | 'isOnlyNumber'>> {
  /**
   * A number, so leading zeros are lost here and come back in numberOf: 93 stands for 0093. For
   * customers at a place other than 0 the digits are shifted, too.
   */
  readonly lastDigits: number;
  /** Today's. */
  readonly balance: number;
  /**
   * In the same currency as the balance, and scaled like it. Without one the account is opened
   * with a limit of 0.
   */
  readonly limit?: number;
  /**
   * Left out, it is the owner's own currency. That also decides which of the owner's two scales
   * applies.
   */
  readonly currency?: string;
}

/**
 * Below zero is what the customer owes, so a card with a balance above zero has been overpaid. The
 * check by "satisfies" keeps the exact keys, from which Product is made.
 */
const plans = {
  everyday: { kind: 'current', name: 'Everyday Account', lastDigits: 4021, balance: 84_250.75 },
  household: { kind: 'current', name: 'Household Account', lastDigits: 8830, balance: 21_480.6 },
  pocket: { kind: 'current', name: 'Pocket Account', lastDigits: 5583, balance: 3200 },
  junior: { kind: 'current', name: 'Junior Account', lastDigits: 2417, balance: 1860 },
  savings: { kind: 'savings', name: 'Savings Account', lastDigits: 7718, balance: 312_400 },
  dollars: { kind: 'savings', name: 'US Dollar Account', lastDigits: 3305, balance: 5200, currency: 'USD' },
  deposit: { kind: 'deposit', name: 'Time Deposit', lastDigits: 5127, balance: 150_000 },
  pension: {
    kind: 'savings',
    name: 'Pension Account',
    lastDigits: 2064,
    balance: 96_000,
    silence: 'BLOCKED',
  },
  sleepingHousehold: {
    kind: 'current',
    name: 'Old Household Account',
    lastDigits: 1946,
    balance: 2310.4,
    status: 'dormant',
  },
  sleepingSavings: {
    kind: 'savings',
    name: 'Travel Fund',
    lastDigits: 6258,
    balance: 18_750,
    status: 'dormant',
  },
  sleepingDollars: {
    kind: 'savings',
    name: 'US Dollar Savings',
    lastDigits: 9417,
    balance: 640,
    currency: 'USD',
    status: 'dormant',
  },
  platinum: {
    kind: 'card',
    name: 'Platinum Card',
    lastDigits: 93,
    balance: -28_430.2,
    limit: 300_000,
    points: 24_800,
  },
  cashback: {
    kind: 'card',
    name: 'Cashback Card',
    lastDigits: 5566,
    balance: -2975,
    limit: 100_000,
    points: 3150,
  },
  overpaid: {
    kind: 'card',
    name: 'Voyager Card',
    lastDigits: 9158,
    balance: 640,
    limit: 80_000,
    points: 920,
    earns: 'MILES',
  },
  newCard: {
    kind: 'card',
    name: 'Travel Card',
    lastDigits: 2840,
    balance: 0,
    limit: 150_000,
    status: 'inactive',
  },
  digitalCard: {
    kind: 'card',
    name: 'Cashback Card',
    lastDigits: 6071,
    balance: 0,
    limit: 90_000,
    isOnlyNumber: true,
  },
  sleepingCard: {
    kind: 'card',
    name: 'Companion Card',
    lastDigits: 4417,
    balance: 0,
    limit: 50_000,
    status: 'dormant',
  },
  partnerCard: {
    kind: 'card',
    name: 'Oakline Card',
    lastDigits: 7301,
    balance: 0,
    limit: 60_000,
    status: 'inactive',
    partner: 'Oakline',
  },
  partnerCardForTwo: {
    kind: 'card',
    name: 'Oakline Card for Two',
    lastDigits: 7302,
    balance: 0,
    limit: 20_000,
    status: 'inactive',
    partner: 'Oakline',
  },
  loan: { kind: 'loan', name: 'Personal Loan', lastDigits: 6190, balance: -146_000, limit: 200_000 },
  creditLine: { kind: 'creditLine', name: 'Credit Line', lastDigits: 8452, balance: -42_000, limit: 250_000 },
  payLater: { kind: 'payLater', name: 'Pay Later', lastDigits: 3968, balance: 0, limit: 60_000 },
  newPayLater: { kind: 'payLater', name: 'Pay Later', lastDigits: 4075, balance: 0, limit: 40_000 },
  investments: { kind: 'investment', name: 'Investment Account', lastDigits: 9034, balance: 0 },
  jointInvestments: { kind: 'investment', name: 'Joint Investment Account', lastDigits: 1277, balance: 0 },
} satisfies Record<string, Plan>;

export type Product = keyof typeof plans;

/** A product, or a name. A product that the customer doesn't have is with another bank. */
type Side = Product | Capitalize<string>;

/** The debit cards' last digits, by the account that each comes with. */
const debitCards = { everyday: 6604, household: 7129, pocket: 3862, junior: 5348 };

/**
 * Comes again every thirty days, but premiums on the same day of each month, and interest on its last. What is paid
 * with a card differs a little from month to month.
 */
const month: readonly (readonly [
  daysAgo: number,
  from: Side,
  to: Side,
  amount: number,
  description?: string,
])[] = [
  [0, 'platinum', 'Juniper Coffee', 340],
  [1, 'everyday', 'Corner Grocer', 1865.4],
  [2, 'platinum', 'Paper Lantern Books', 1250],
  [3, 'Quenlo', 'savings', 600, 'Interest'],
  [3, 'Quenlo', 'dollars', 8.65, 'Interest'],
  [3, 'junior', 'Paper Lantern Books', 145],
  [4, 'Northwind Energy', 'everyday', 64_000, 'Salary'],
  [5, 'cashback', 'Corner Grocer', 1420.5],
  [6, 'everyday', 'Juniper Coffee', 285],
  [6, 'platinum', 'Trattoria Sole', 2780],
  [7, 'everyday', 'City Power', 2310.8, 'Electricity'],
  [8, 'everyday', 'loan', 6500, 'Loan instalment'],
  [8, 'everyday', 'creditLine', 4000, 'Repayment'],
  [9, 'platinum', 'Metro Transit', 620],
  [9, 'junior', 'Starlight Cinema', 90],
  [10, 'Blake Ferrin', 'junior', 600, 'Pocket money'],
  [10, 'everyday', 'Bluebell Mobile', 650, 'Mobile plan'],
  [11, 'household', insurer, 420, 'Home cover'],
  [11, 'platinum', 'Greenway Pharmacy', 894.3],
  [12, 'everyday', 'Greenway Pharmacy', 742.6],
  [12, 'everyday', 'platinum', 16_000, 'Card payment'],
  [12, 'everyday', 'cashback', 2500, 'Card payment'],
  [13, 'platinum', 'Corner Grocer', 2145.9],
  [14, 'creditLine', 'Oakline Furniture', 5200],
  [15, 'everyday', 'Cash machine, Market Street', 3000, 'Cash withdrawal'],
  [16, 'platinum', 'Summit Sports', 1990],
  [17, 'cashback', 'Harbour Fuel', 1310],
  [18, 'everyday', 'Kim Harper', 1500, 'Dinner'],
  [19, 'platinum', 'Oakline Furniture', 5490],
  [20, 'everyday', 'Fernhill Garden Works', 1450, 'Cheque'],
  [20, 'household', insurer, 1900, 'Growth plan'],
  [21, 'everyday', 'savings', 5000, 'Monthly saving'],
  [22, 'platinum', 'Juniper Coffee', 410],
  [23, 'everyday', 'Starlight Cinema', 560],
  [24, 'everyday', 'Riverside Water', 890.15, 'Water'],
  [25, 'platinum', 'Starlight Cinema', 780],
  [27, 'everyday', 'Elm Court Lettings', 18_000, 'Rent'],
  [28, 'platinum', 'Metro Transit', 620],
];
/** Not again since. */
const latest: typeof month = [
  [1, 'platinum', 'Harbourline Antiques', 4300],
  [1, 'platinum', 'Tallow Lane Bicycles', 3450],
  [6, 'Summit Sports', 'overpaid', 1990, 'Money back for a purchase'],
];
/**
 * From this month backwards. Its length also sets how often the month above is repeated. Only rows
 * without a description are multiplied: a coffee of 340 becomes 316.20 a month earlier and 360.40
 * before that, while the rent stays 18,000.
 */
const spendingByMonth = [1, 0.93, 1.06];

/** Card purchases in US dollars. What has no amount pays for all before it. */
const abroad: readonly (readonly [daysAgo: number, to: string, amount?: number])[] = [
  [75, 'Skylark Software', 19.9],
  [51, 'Card payment'],
  [47, 'Pier Nine Rentals', 84.5],
  [45, 'Hotel Miramar', 312],
  [20, 'Card payment'],
  [16, 'Skylark Software', 19.9],
  [9, 'Lantern Bay Diving', 145],
];
/**
 * The cheque of the newest month. Each month further back has the number before it: 001184,
 * 001183, 001182.
 */
const lastCheque = 1184;

/** Is on its way. */
const upcoming: readonly (readonly [
  inDays: number,
  from: Product,
  to: Side,
  amount: number,
  description: string,
])[] = [
  [3, 'everyday', 'Elm Court Lettings', 18_000, 'Rent'],
  [9, 'everyday', 'savings', 5000, 'Monthly saving'],
  [18, 'everyday', 'platinum', 16_000, 'Card payment'],
  [10, 'household', insurer, 1900, 'Growth plan'],
  [19, 'household', insurer, 420, 'Home cover'],
];

/**
 * The same for all customers. The ids are missing because writePast gives out new ones for each
 * customer's books, on copies of these rows.
 */
const payees: readonly Omit<Payee, 'id'>[] = [
  { kind: 'person', name: 'Kim Harper', nickname: 'Kim', number: '40817220451', status: 'active' },
  {
    kind: 'person',
    name: 'Elm Court Lettings',
    nickname: 'Rent',
    number: '40702915530',
    bank: banks.fernhill,
    status: 'active',
  },
  { kind: 'person', name: 'Lee Navarro', nickname: 'Lee', number: '40817663098', status: 'inactive' },
  { kind: 'biller', name: 'City Power', nickname: 'Electricity', number: '880214467', status: 'active' },
  { kind: 'biller', name: 'Riverside Water', nickname: 'Water', number: '310558820', status: 'active' },
  { kind: 'proxy', name: 'Noor Haddad', nickname: 'Noor', number: '5550177', status: 'active' },
  { kind: 'topUp', name: 'Bluebell Mobile', nickname: 'Family phone', number: '5550163', status: 'active' },
  {
    kind: 'person',
    name: 'Mira Lindqvist',
    nickname: 'Mira',
    number: 'SE4550000000058398257466',
    bank: banks.nordlys,
    status: 'active',
  },
];

/**
 * Units at a scaleAbroad of 1. A joint account gets half of them, and invest rounds up to what can
 * be dealt in.
 */
const holdings = { GLEQ: 120, NWND: 40, CITY31: 20 };
/** What one unit cost then, where that was not today's price. Funds tell of their past themselves. */
const pricesThen: Readonly<Record<string, string>> = { NWND: '54.71' };
/** What customers hold alone only. */
const certificates = { CD12M: 30, CD6M: 10 };

interface Owner {
  /**
   * Decides nearly everything else: rows of the tables between two sides that the customer doesn't
   * have are skipped, and so are extras such as the card in dollars or the loan's next instalment.
   */
  readonly products: readonly Product[];
  /** Among the customers: it tells his numbers from theirs. */
  readonly place: number;
  /**
   * Amounts in this currency are multiplied by scale, those in any other by scaleAbroad.
   */
  readonly currency: string;
  /** Of his figures to those in the tables. */
  readonly scale: number;
  /** Of his figures in other currencies, which are worth no less where a coffee costs thousands. */
  readonly scaleAbroad: number;
  /**
   * Used here only for the relationship that a joint investment account brings with it. The
   * customer's own one is there before.
   */
  readonly isPremium: boolean;
  /** His card has a side in US dollars. */
  readonly hasDollarCard: boolean;
}

/**
 * Fills books that already have the customer's own relationship. The order matters: accounts come
 * first because transfers point at them, then opening balances, then transfers, and only then the
 * steps that search the postings for a purchase or an instalment.
 */
export function writePast(books: Books, owner: Owner): void {
  const accounts = new Map<Side, Account>(owner.products.map((name) => [name, open(books, name, owner)]));
  // One of three: the customer's own account, 'Another bank' for a product he doesn't have, or the
  // name itself. So a card payment still leaves the everyday account of somebody without that
  // card.
  const party = (side: Side): Party => accounts.get(side) ?? (side in plans ? 'Another bank' : side);

  // Collected before anything is posted, because the opening balances are worked out from the sum
  // of these transfers.
  const transfers = spendingByMonth
    .flatMap((spending, monthsAgo) =>
      [...(monthsAgo === 0 ? latest : []), ...month].flatMap(([daysAgo, from, to, figure, description]) => {
        // The paying account sets the currency, or the receiving one where the payer is outside,
        // as with a salary. If neither side is the customer's, the row yields nothing.
        const { currency } = accounts.get(from) ?? accounts.get(to) ?? {};
        if (!currency) return [];
        // Three days ago in the newest month is 33 and 63 days ago in the two before. The last
        // row, at 28, reaches 88 and so stays within the ninety days.
        const age = daysAgo + 30 * monthsAgo;
        const amount = scaled(figure * (description ? 1 : spending), owner, currency);
        const cheque = description === 'Cheque' ? String(lastCheque - monthsAgo).padStart(6, '0') : undefined;
        // A purchase without a description is told by the shop's name. convertFurniture and
        // disputeOldPurchases find their purchases by exactly that text.
        const told = cheque ? `${description} ${cheque}` : (description ?? to);
        // Premiums step back by calendar months, and interest ignores its daysAgo for the end of a
        // month. That end can be older than ninety days: on 31 August the third one back is 31
        // May, 92 days ago, and the filter below drops it.
        const date =
          to === insurer
            ? addMonths(day(-daysAgo), -monthsAgo)
            : description === 'Interest'
              ? monthEnd(monthsAgo)
              : day(-age);
        // Only what is from today or yesterday is still pending. Age counts here and not the date,
        // so interest, with an age of at least 3, never is.
        const when = { date, isPending: age < 2 };
        // Only purchases with a debit card earn here: the payer must have such a card, and a
        // description marks the row as something other than a purchase. 1865.40 at Corner Grocer
        // brings 2 percent, 37.31 in a currency with two decimals.
        const back = from in debitCards && !description && moneyBackFor(to, amount, currency);
        // The money back stands before its purchase because the whole list is reversed below. The
        // sort then keeps the order of equal dates, so on the day itself the purchase comes first.
        return [
          ...(back ? [{ ...back, to: party(from), date: when.date }] : []),
          { from: party(from), to: party(to), amount, cheque, description: told, ...when },
        ];
      }),
    )
    .reverse()
    // What is older is in the balance that is brought forward.
    .filter(({ date }) => date >= day(-90))
    .sort((one, other) => one.date.localeCompare(other.date));

  for (const product of owner.products) {
    // The cast holds because an account was opened for each of these products at the top.
    const account = party(product) as Account;
    // Compares the account objects themselves. A transfer between two of the customer's accounts
    // counts for both, once on each side.
    const moved = (side: 'from' | 'to') =>
      sum(transfers.filter((transfer) => transfer[side] === account).map(({ amount }) => amount));
    const balance = scaled(plans[product].balance, owner, account.currency);
    // Today's balance less what came in, plus what went out. At a scale of 1 the household account
    // has 21,480.60 today and paid 6960 in premiums over three months, so it begins with
    // 28,440.60.
    bringForward(books, account, balance.minus(moved('to')).plus(moved('from')));
  }
  // Oldest first, as sorted above, and after the opening balances.
  for (const transfer of transfers) books.post(transfer);
  for (const account of books.accounts('investment')) invest(books, account, owner);
  // Both steps look for purchases among the card's postings, so they have to come after the
  // transfers. A card without a fitting purchase stays as it is.
  for (const card of books.accounts('card')) {
    convertFurniture(books, card);
    disputeOldPurchases(books, card);
  }
  const platinum = accounts.get('platinum');
  if (platinum) {
    // The partner's card has no account of its own. It points back to the platinum one, whose id
    // also begins its own id.
    const partner = { id: `${platinum.id}-7302`, cardMember: 'Kim Harper', number: '7302' };
    platinum.addOnCards = [{ ...partner, account: platinum, issuedOn: day(-400), status: 'active' }];
    if (owner.hasDollarCard) shopAbroad(books, platinum, owner);
  }
  const [everyday, investments] = [accounts.get('everyday'), accounts.get('investments')];
  // The monthly saving is set up only for a customer who has the joint investment account as well,
  // though the order itself doesn't touch that account.
  if (everyday && investments && accounts.has('jointInvestments')) saveMonthly(books, everyday);
  const loan = accounts.get('loan');
  if (everyday && loan) payBackMonthly(books, everyday, loan);
  const payLater = accounts.get('payLater');
  if (payLater) buyThings(books, payLater, owner);

  for (const [product, lastDigits] of Object.entries(debitCards)) {
    const account = accounts.get(product as Product);
    if (!account) continue;
    // The leading 5 keeps these apart from the cards and pay later accounts, which begin with 4,
    // even if the remaining digits were the same.
    const number = numberOf('5', lastDigits, owner);
    books.issueDebitCard({
      number,
      account,
      ...(product === 'pocket' ? { status: 'inactive' } : { status: 'active', issuedOn: day(-400) }),
      ...(product === 'household' && { isAtmCard: true }),
    });
  }
  for (const [inDays, product, to, figure, description] of upcoming) {
    const from = accounts.get(product);
    if (!from) continue;
    // Premiums keep to their day of the month: the one due in 10 days is dated a month after the
    // day 20 days ago, which is the date of the latest payment in the table above. Everything else
    // is simply counted in days.
    books.scheduled.push({
      id: books.newId(),
      from,
      to: party(to),
      amount: scaled(figure, owner, from.currency),
      description,
      date: to === insurer ? addMonths(day(inDays - 30), 1) : day(inDays),
      repeats: 'monthly',
      ...(to === insurer && { isOfService: true }),
    });
  }
  books.payees.push(...payees.map((payee) => ({ ...payee, id: books.newId() })));
}

function open(books: Books, product: Product, owner: Owner): Account {
  // The balance is taken out and not passed on. An account opens empty, and its money comes from
  // postings, so that the postings add up to the balance.
  const { lastDigits, balance, limit = 0, currency = owner.currency, ...plan }: Plan = plans[product];
  // The first relationship is the customer's own and has to exist before any account is opened.
  const [sole] = books.relationships;
  const isJoint = product === 'jointInvestments';
  const relationship = isJoint
    ? {
        id: books.newId(),
        title: `${sole.title} and partner`,
        isJoint,
        isPremium: owner.isPremium,
        knowledge: [],
      }
    : sole;
  // Only the joint one is new. It must be added to the books here, as the account merely refers to
  // it.
  if (isJoint) books.relationships.push(relationship);
  // Cards and pay later get 16 digits that begin with 4, all other accounts 11 digits that begin
  // with 7.
  const number =
    plan.kind === 'card' || plan.kind === 'payLater'
      ? numberOf('4', lastDigits, owner)
      : numberOf('7', lastDigits, owner, 11);
  // Each condition that fails spreads nothing, so an account has a PIN, pay later terms or a
  // deposit term only if its kind calls for it. The deposit runs 182 days, from 90 days ago to 92
  // ahead, which fits the six months that its rate is asked for.
  return books.openAccount({
    ...plan,
    currency,
    number,
    relationship,
    limit: scaled(limit, owner, currency),
    ...(plan.kind === 'card' && { pin: plan.partner ? cardPrint.firstPin : cardPrint.pin }),
    ...(plan.kind === 'payLater' && { payLater: newTerms(number) }),
    ...(plan.kind === 'deposit' && {
      term: {
        openedOn: day(-90),
        maturesOn: day(92),
        rate: rateFor(currency, 6),
        interestPaid: 'atMaturity',
      },
    }),
  });
}

/** With it begins an account that is older than the books. */
export const broughtForward = 'Balance brought forward';

/** It was there when the bank started. */
export const isOld = (books: Books, account: Account): boolean =>
  books.postings(account).some(({ description }) => description === broughtForward);

/**
 * The sign decides the direction, since the amount posted is always above zero: what is owed goes
 * from the account to the bank. A zero balance posts nothing, so isOld doesn't hold for such an
 * account on that ground.
 */
function bringForward(books: Books, account: Account, balance: Big): void {
  if (balance.eq(0)) return;
  const [from, to] = balance.gt(0) ? ['Quenlo', account] : [account, 'Quenlo'];
  books.post({ from, to, amount: balance.abs(), description: broughtForward, date: day(-90) });
}

/** The oldest purchase of it is paid in instalments. Two are through, and the latest statement asks for the first. */
function convertFurniture(books: Books, card: Account): void {
  // Postings come with the latest first, so the last match is the oldest purchase. On the platinum
  // card that is the one of 79 days ago.
  const purchase = books.postings(card).findLast(({ description }) => description === 'Oakline Furniture');
  if (!purchase) return;
  const { amount, reference, description } = purchase;
  // A purchase stands on the card as a negative amount, and the offer needs the positive one. The
  // offer is dated 64 days ago, some two weeks after the purchase.
  const offer = chosenOf(offersFor('partner', card, amount.neg(), day(-64)), '6');
  bookPlan(books, offer, { references: [reference], description });
}

/** The bank has looked into one, and waits for the customer's papers on the other. */
function disputeOldPurchases(books: Books, card: Account): void {
  for (const [shop, status] of [
    ['Summit Sports', 'waits'],
    ['Starlight Cinema', 'closed'],
  ] as const) {
    const purchase = books.postings(card).findLast(({ description }) => description === shop);
    // Dated from the purchase and not from today: one of 76 days ago is disputed 71 days ago.
    if (purchase) openDispute(books, purchase, { openedOn: addDays(purchase.date, 5), status });
  }
}

function shopAbroad(books: Books, card: Account, owner: Owner): void {
  // The dollar side has a balance of its own, so these purchases don't touch the one that was
  // worked out for the card above.
  const side = books.openSecondSide(card, 'USD', scaled(3000, owner, 'USD'));
  for (const [daysAgo, description, figure] of abroad) {
    const [from, to] = figure ? [side, description] : ['Another bank', side];
    // A payment takes whatever is owed when its row is reached, so the rows must stay oldest
    // first. At a scale of 1 the payment 20 days ago is 84.50 and 312, together 396.50, and 164.90
    // is owed at the end.
    const amount = figure ? scaled(figure, owner, 'USD') : books.balance(side).neg();
    books.post({ from, to, amount, description, date: day(-daysAgo) });
  }
}

/** Two purchases, each with one instalment paid. The next of the first is late. */
function buyThings(books: Books, account: Account, owner: Owner): void {
  // The account's own terms, changed in place.
  const terms = termsOf(account);
  terms.isSeen = true;
  terms.debit = { bankName: banks.fernhill.name, branch: banks.fernhill.branch, number: '40817733' };
  const buy = (shop: string, figure: number, months: number, daysAgo: number) => {
    const amount = scaled(figure, owner, account.currency);
    return buyLater(books, account, { shop, amount, months, date: day(-daysAgo) });
  };
  const skis = buy('Summit Sports', 7200, 3, 70);
  const table = buy('Oakline Furniture', 18_600, 6, 40);
  // Each first instalment is paid 31 days after its purchase: 70 less 39, and 40 less 9. Since
  // then 39 days have passed for the skis but only 9 for the table, which is why just the skis are
  // late. Change the days of a purchase and its payment together.
  repay(books, skis, skis.instalment, day(-39));
  repay(books, table, table.instalment, day(-9));
}

function invest(books: Books, account: Account, { scaleAbroad }: Owner): void {
  // Profile and knowledge belong to the relationship and not to the account, so they hold for
  // whatever else the customer has under it.
  account.relationship.riskProfile = { rating: account.relationship.isJoint ? 3 : 4, expiresOn: day(300) };
  account.relationship.knowledge = ['fund', 'stock', 'bond'];
  // Spreading false adds nothing, so a joint account simply goes without the certificates.
  const held = { ...holdings, ...(!account.relationship.isJoint && certificates) };
  for (const [code, units] of Object.entries(held)) {
    // Bonds and certificates are dealt in by the thousand, which is ten units.
    const lot = ['bond', 'deposit'].includes(security(code).kind) ? 10 : 1;
    const wanted = units * scaleAbroad * (account.relationship.isJoint ? 0.5 : 1);
    // Rounded up to whole lots, so that a small scale never leaves a holding at zero. Of 20 bonds,
    // a joint account at a scale of 0.3 wants 3 and gets 10.
    const quantity = new Big(lot * Math.ceil(wanted / lot));
    const { currency, kind, price: now } = security(code);
    // A fund's own value of ninety days ago comes first, then the price noted above, then today's.
    // The last means that the holding has neither gained nor lost.
    const price = (kind === 'fund' && valueOn(fundOf(code), day(-90))) || (pricesThen[code] ?? now);
    const amount = exchange(quantity.times(price), currency, account.currency);
    // Brings in exactly what the purchase on the next line takes out on the same day, so buying
    // leaves no cash over and no debt.
    bringForward(books, account, amount);
    books.trade({ side: 'buy', code, quantity, account, cash: account, amount, date: day(-90) });
  }
  if (account.relationship.isJoint)
    account.lent = rounded(books.balance(account).times('0.48'), account.currency);
}

/** In the smallest steps that the fund allows. */
function saveMonthly(books: Books, from: Account): void {
  const fund = fundOf('ASIN');
  // The receiver is the fund's name and not an account. The amount is what the fund's monthly
  // minimum costs the paying account.
  books.scheduled.push({
    id: books.newId(),
    from,
    to: fund.name,
    amount: costOf({ fund, amount: fund.monthlyMinimum }, from),
    description: planName(fund),
    date: day(12),
    repeats: 'monthly',
    isOfService: true,
  });
}

/** The instalments go on as before. */
function payBackMonthly(books: Books, from: Account, to: Account): void {
  // The latest posting on the loan serves as the pattern for the next instalment, so the transfers
  // must be in the books by now. Without one nothing is planned.
  const [last] = books.postings(to);
  if (!last) return;
  const { amount, description, date } = last;
  // Counted from the last instalment and not from today, which keeps its day of the month.
  const next = { from, to, amount, description, date: addMonths(date, 1) };
  collect(books, { id: books.newId(), ...next, repeats: 'monthly', isInstalment: true }, to);
}

/**
 * Rounds after multiplying, so each amount is one that its currency can express.
 */
const scaled = (figure: number, owner: Owner, currency: string) =>
  rounded(new Big(figure).times(currency === owner.currency ? owner.scale : owner.scaleAbroad), currency);

/**
 * The place goes in front of the last four digits and shifts them as well, so customers differ in
 * both. For 4021 at place 2 that is 20,000 plus 5247, and with a leading 7 and 11 digits the
 * number is 70000025247. The remainder keeps the shifted part to four digits: 9417 at place 1 ends
 * in 0030.
 */
const numberOf = (first: string, lastDigits: number, { place }: Owner, length = 16) =>
  first + String(place * 10_000 + ((lastDigits + place * 613) % 10_000)).padStart(length - 1, '0');

/**
 * Negative for the past. Nothing here has a fixed date, so the history always ends on the day when
 * it is written.
 */
const day = (fromToday: number) => addDays(today(), fromToday);
/** Of the latest month that is over, or of one before it. */
const monthEnd = (monthsBefore: number) => addDays(addMonths(monthOf(today()), -monthsBefore), -1);
