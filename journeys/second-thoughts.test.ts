/** Who goes back and chooses another owner sees and sends what he would have if he had begun with that one. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  choose,
  chooseInLegacyMenu,
  fill,
  lastRow,
  open,
  openLegacyHome,
  openScreen,
  page,
  press,
  pressPhoneBack,
  type Setting,
  settle,
  start,
  takeWay,
  tap,
  tapRow,
  title,
} from './support/journey';

/**
 * One way through the app with a choice in its middle. The test below walks it twice: once
 * straight with the second choice, and once with the first choice, back, and then the second. Both
 * walks must end alike, so every step has to be repeatable within one test.
 */
interface Road {
  readonly setting: Setting;
  /** To where he chooses. */
  readonly begin: () => Promise<unknown>;
  /**
   * The first is the one he gives up, the other the one he ends with. Each pattern may match its
   * own entry only: as both investors' names begin with Jordan Ashby, the second pattern rules out
   * a following "and".
   */
  readonly choices: readonly [first: RegExp, other: RegExp];
  /** A tap on its row does it, unless this does. */
  readonly choose?: (choice: RegExp) => Promise<unknown>;
  /** From there to the last look. */
  readonly goOn: (choice: RegExp) => Promise<unknown>;
  /** Leads to the choice again, where the way back doesn't. */
  readonly goBack?: () => Promise<unknown>;
  /** What the last look asks the bank, if anything. */
  readonly reviewedBy?: RegExp;
}

const investor = 'demo-wealth';
const radio = (name: RegExp) => page.getByRole('radio', { name });
/**
 * The fund travels as JSON inside a query parameter, so its braces, quotes and colons have to be
 * encoded.
 */
const balanced = encodeURIComponent(JSON.stringify({ fundCode: 'BALN', isinCode: '', riskRating: '3' }));

/**
 * This address carries a query of its own. Encoded as a whole, it stays one value of the heading
 * parameter and is not split at its question mark.
 */
const bondOrder = encodeURIComponent('/ebonds/ebonds-input-buy?securityCode=FERN27');
const askForWhom = () => openScreen(`ebonds/ebonds-select-relationship?heading=${bondOrder}`);

const roads: Readonly<Record<string, Road>> = {
  'the investor of a fund order': {
    setting: { customer: investor },
    begin: () => openScreen(`mutual-fund/mac-200?entryPoint=FundSearch&selectedFund=${balanced}`),
    choices: [/^Jordan Ashby and/, /^Jordan Ashby(?! and)/],
    choose: (who) => radio(who).check(),
    // The last look lies two pages behind the choice, past the amount, so it takes two steps to
    // return.
    goBack: async () => {
      await press('Back');
      await press('Back');
    },
    goOn: async () => {
      await press('Continue');
      await fill({ 'Amount to invest now': '800' });
      await press('Continue');
      await title('Check and confirm').waitFor();
    },
    reviewedBy: /mutualFund\/order/,
  },
  'the owner of a bond': {
    setting: { customer: investor, signedOn: true },
    begin: askForWhom,
    goBack: askForWhom,
    choices: [/Held together/, /Yours alone/],
    goOn: async () => {
      await fill({ 'Nominal amount': '3000', 'Price for 100': '105' });
      await press('Review order');
      await title('Check and confirm').waitFor();
    },
    reviewedBy: /ebonds\/bondsPreprocess/,
  },
  'the payee of a transfer': {
    setting: { market: 'HK', customer: 'demo' },
    begin: () => open('?link=LUMORA_PAYMENTS').then(() => tap(lastRow(/Transfer money/))),
    choices: [/US Dollar Account/, /Savings Account/],
    // The field's label depends on the payee. The pattern is tried on the dollar account's name:
    // for that account the field is the amount that arrives, for the savings account it is plainly
    // the amount.
    goOn: async (payee) => {
      await fill({
        [payee.test('US Dollar Account') ? 'Amount that arrives' : 'Amount']: '100',
        Message: 'For the roof',
      });
      await press('Next');
      await button('Pay').waitFor();
    },
    reviewedBy: /payments\/fundTransfer/,
  },
  'the card of a loan': {
    setting: { market: 'HK', signedOn: true },
    begin: async () => {
      await open();
      await takeWay('Cash loan');
      await tapRow(/^Get the money paid out/);
      // Once he has read it, it doesn't come again.
      await button('Get started')
        .or(lastRow(/^Platinum Card/))
        .first()
        .waitFor();
      // Visibility is read at once, without waiting, so the lines before wait until either the
      // introduction or the card is there. Otherwise a slow page would look like one without an
      // introduction.
      if (await button('Get started').isVisible()) await press('Get started');
    },
    choices: [/Cashback/, /Platinum Card/],
    goOn: async () => {
      await fill({ Amount: '5000' });
      await press('What it is for');
      await tapRow('Travel');
      await press('Continue');
      await title('How long do you need to pay it back?').waitFor();
    },
    reviewedBy: /uvro/,
  },
  'the card of a higher limit': {
    setting: { market: 'HK', signedOn: true },
    begin: async () => {
      await open();
      await takeWay('Spend more for a while');
    },
    choices: [/Cashback/, /Platinum Card/],
    // This road names no request to compare, so only what stands on the page counts.
    goOn: () => title('A higher limit for a while').waitFor(),
  },
  'the card to pay': {
    setting: { market: 'HK', signedOn: true },
    begin: () => openScreen('pnt/paytocard_100'),
    choices: [/Cashback/, /Platinum/],
    goOn: async () => {
      await tap(lastRow(/^Current balance/));
      await title('Check and pay').waitFor();
    },
  },
  'the payee of a legacy payment': {
    setting: { signedOn: true },
    begin: async () => {
      await openLegacyHome();
      await chooseInLegacyMenu('Pay or transfer');
      await choose('From', /Everyday/);
    },
    choices: [/US Dollar/, /Savings/],
    choose: (payee) => choose('To', payee),
    goOn: async () => {
      await fill({ Amount: '100' });
      await press('Continue');
      await title('Check and confirm').waitFor();
    },
    goBack: () => press('Back'),
    reviewedBy: /PNT_Flow/,
  },
  'the company of a bill': {
    setting: { signedOn: true },
    begin: async () => {
      await open();
      await takeWay('Pay a bill');
    },
    choices: [/Water/, /Electricity/],
    goOn: async () => {
      await title('Check and pay').waitFor();
      await fill({ Amount: '50' });
    },
  },
};

// The straight walk gives the standard, and the second walk must match it in text, field values
// and, where the road names a request, in what was sent. A trace of the given-up choice in any of
// these fails the test.
it.each(Object.entries(roads))('forgets %s', async (_, road) => {
  await start(road.setting);
  // The books are changed before the first walk begins, so both walks meet the same accounts.
  if (road.setting.customer === investor) shareAnAccount();
  const { choices, choose: take = (choice: RegExp) => tap(lastRow(choice)) } = road;
  let asked: string | undefined;
  // Listening starts before the first step. Of several matching requests the last one counts, and
  // one without a body leaves nothing to compare.
  page.on('request', (request) => {
    // Keys of 36 characters, eight hex digits, a hyphen and 27 more digits or hyphens, differ from
    // order to order. They are cut out, or two equal orders would never compare as equal.
    if (road.reviewedBy?.test(request.url())) asked = request.postData()?.replace(ownIds, '');
  });
  const takeLastLook = async (choice: RegExp) => {
    // Cleared for each choice, so that a request made for the given-up one can't pass for the
    // request of the next.
    asked = undefined;
    await take(choice);
    await road.goOn(choice);
    await settle();
    return { shown: await shownNow(), asked };
  };

  await road.begin();
  const straight = await takeLastLook(choices[1]);
  // Leaving for an empty page makes the second walk load the app anew instead of going on from the
  // end of the first.
  await page.goto('about:blank');
  await road.begin();
  await takeLastLook(choices[0]);
  // A road with its own way back uses it. The others press the phone's back button until the
  // second choice can be seen, however many pages that takes.
  if (road.goBack) await road.goBack();
  else
    while (!(await lastRow(choices[1]).isVisible())) {
      // The loop's condition looks once and doesn't wait, so the page has to settle after each
      // step. Otherwise he might go back past the choice.
      await pressPhoneBack();
      await settle();
    }
  expect(await takeLastLook(choices[1])).toEqual(straight);
});

/** Each investor has money of his own that could pay. */
function shareAnAccount(): void {
  const { books } = bank.customer(investor);
  const relationship = books.relationships.find(({ isJoint }) => isJoint);
  // The first savings account is put under the joint relationship and turned into dollars. Where
  // there is no savings account, the change lands on a throwaway object and the books stay as they
  // are.
  Object.assign(books.accounts('savings')[0] ?? {}, { relationship, currency: 'USD' });
}

/** Each order has a key of its own. */
const ownIds = /[0-9a-f]{8}-[0-9a-f-]{27}/g;

/**
 * The visible text doesn't include what stands in fields, so their values are added after it.
 * Splitting the text by lines lets a failed comparison point to the line that differs.
 */
const shownNow = () =>
  page.evaluate(() => [
    ...document.body.innerText.split('\n'),
    ...Array.from(document.querySelectorAll<HTMLInputElement>('input, select'), ({ value }) => value),
  ]);
