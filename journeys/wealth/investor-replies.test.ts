/** What an investor reads at a bank that says less, or says it in another way. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
  fill,
  giveCodeByMessage,
  lastRow,
  look,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  pick,
  press,
  read,
  row,
  say,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  turnTo,
} from '../support/journey';

type Data = Record<string, unknown>;

/** From now on, the bank says this of what it would have said. */
async function tell(service: string, change: (data: Data) => object): Promise<void> {
  // A second call for the same service replaces the first, so handlers don't pile up when a test
  // changes its mind midway. The last star lets a query string follow the name.
  await page.unroute(`**/${service}*`);
  await page.route(`**/${service}*`, async (route) => {
    // The request still goes to the bank, and whatever it does in its books happens. Just the
    // wording of the answer is changed on the way back.
    const response = await route.fetch();
    const { rs } = (await response.json()) as { rs: { rsData: Data } };
    // Status and headers come from the real answer, and so does all of rs except rsData. A change
    // that takes fields apart needs an answer that has them, since nothing here checks for it.
    await route.fulfill({ response, json: { rs: { ...rs, rsData: change(rs.rsData) } } });
  });
}

/**
 * The last word names the tab to open. A test further down swaps it for another, so "Overview"
 * must stay in the address.
 */
const home = 'wealth-dashboard/wealth-dashboard-200?selectedTab=Overview';

it('has shares also where the sums are those of his funds', async () => {
  await start({ customer: 'demo-wealth', market: 'HK', signedOn: true });
  // The second kind of fund gets twice the amount of the first, so the total is three times the
  // number given: funds(1000) makes 1,000 and 2,000, which the page has to show as 3,000.00.
  // Neither part mentions shares.
  const funds = (amount: number) => ({
    moneyMarketFund: { investmentAmount: amount },
    mutualFund: { investmentAmount: 2 * amount },
  });
  await tell('wealthDashboard/investmentOverview', () => funds(1000));
  await openScreen(home);
  await page.getByRole('heading', { name: 'Your funds', exact: true }).waitFor();
  // The gap is matched as \s because the space between currency and amount may be one that doesn't
  // break.
  await read(/^HKD\s3,000.00$/);
  await row(/^Securities\s*–/).waitFor();
  await look('sums of funds');
  await tell('wealthDashboard/investmentOverview', () => funds(0));
  // The new answer of zero reaches the page when it asks again, hence the reload.
  await page.reload();
  await row(/^Securities\s*–/).waitFor();
  // Sums of nothing must not pass for a customer without investments, as he still has shares. The
  // row is awaited first because count() doesn't wait, and would find nothing on a page that is
  // still loading.
  expect(await page.getByText('Begin to invest').count()).toBe(0);
  await turnTo('Securities');
  await row(/^Northwind Energy/).waitFor();
  await look('shares without a sum');
  expect(complaints).toEqual([]);
});

it('sells what he holds with his partner also where the bank does not say in which account it lies', async () => {
  await start({ customer: 'demo-wealth', market: 'HK', signedOn: true });
  // Fund and bond come without a word on the account. The bond has nothing but its code, so the
  // app must find out elsewhere where it lies.
  await tell('wealthDashboard/currentHoldings', () => ({
    holdingsDetails: [{ fundCode: 'GLEQ', productCurrencyCode: 'USD', marketValue: 5803.2 }],
    bondDetails: [{ securityCode: 'CITY31' }],
  }));
  await openScreen(home.replace('Overview', 'Mutual%20Fund'));
  await row(/^GLEQ/).waitFor();
  await pick(/^Investments of/, /…/);
  await row(/^Investments of.*…/).waitFor();
  await tapRow(/^GLEQ/);
  await press('Sell');
  await title('Sell a fund').waitFor();
  // The account ending in 3729 is found although the list of holdings didn't name it. The bond
  // below has to end up at the same one.
  await row(/^Fund Global Equity Fund •••• 3729/).waitFor();
  await look('a sale for both');
  await press('Back');
  await turnTo('Securities');
  await tapRow(/^CITY31/);
  await press('Sell');
  await title('Sell a bond').waitFor();
  await row(/^Bond City Transit.* •••• 3729/).waitFor();
  expect(complaints).toEqual([]);
});

it('hears that an order for the money market has to be checked', async () => {
  await start({ customer: 'demo-wealth', market: 'HK' });
  const { books } = bank.customer('demo-wealth');
  const [account, cash] = [books.accounts('investment')[0]!, books.accounts('savings')[0]!];
  // The purchase is made directly in the books, because "Buy more" needs something that he holds
  // already.
  books.trade({ side: 'buy', code: 'HKMM', quantity: '500', account, cash });
  await open();
  await takeWay('Home of investors');
  await turnTo('Money market');
  await tapRow(/^Hong Kong/);
  await press('Buy more');
  await title('Buy a fund').waitFor();
  await press('Continue');
  await fill({ 'Amount to invest now': '300,000' });
  await press('Continue');
  await title('Check and confirm').waitFor();
  await page.getByRole('checkbox', { name: /^I('ll| have) read/ }).check();
  await page.getByRole('checkbox', { name: /^I understand/ }).check();
  await press('Confirm the order');
  await read(/We can't take it here/);
  await look('to be checked');
  // He went as far as confirming, and was told that it can't be taken here. No order may have gone
  // to the bank before that.
  expect(sent('mutualFund/orderConfirm')).toBe(0);
});

it('sees no likeness to a model of which nobody says what it holds', async () => {
  await start({ customer: 'demo-wealth', market: 'HK' });
  await tell('wealthAnalysis/modelPortfolio', ({ riskRating }) => ({
    riskRating: (riskRating as Data[]).map(({ protfoiloList: _, ...model }) => model),
  }));
  // The invested amounts go as well, relationship by relationship, while the remaining fields pass
  // through as they came.
  await tell('wealthAnalysis/totalInvestmentGainLoss', ({ relationshipList, ...others }) => ({
    ...others,
    relationshipList: (relationshipList as Data[]).map(({ investedAmount: _, ...one }) => one),
  }));
  await open();
  await takeWay('Wealth analysis');
  await turnTo('Investments');
  await row(/Balanced/).click();
  await title('Portfolio analysis').waitFor();
  // The column for the model is still drawn, so what follows is about its contents. Waiting for it
  // also makes sure that the counts below look at a finished page.
  await page.getByRole('columnheader', { name: 'Model' }).waitFor();
  await lookAtBothSizes('a model without shares');
  expect(await page.getByText(/How close/).count()).toBe(0);
  // What nobody has told must not turn into a zero, as that would read like a real share of
  // nothing.
  expect(await page.getByText('0.00%').count()).toBe(0);
  await takeWay('Wealth at a glance');
  await row(/Balanced/).click();
  await title('Portfolio analysis').waitFor();
  await look('the same on a page');
  await takeWay('Model portfolio');
  await read('Year by year');
  await press('Back');
  await takeWay('Wealth at a glance');
  await row(/Balanced/).click();
  await title('Portfolio analysis').waitFor();
  // The analysis is opened once more after a visit to the model's own page, to see that nothing
  // picked up there makes a model appear that the bank's answer doesn't describe.
  expect(await page.getByText(/Model: /).count()).toBe(0);
  expect(complaints).toEqual([]);
});

it('says anew whether he agrees with a result, and is offered no help that there is none of', async () => {
  await start({ customer: 'demo', market: 'HK' });
  // The bank's questions stay, but the date until which the result holds is taken out, and the
  // marks on the answers are set anew.
  await tell('vulnerablecustomer/checkVCAQuestionnaire', ({ assessments }) => ({
    assessments: (assessments as Data[]).map(({ expiryDate: _, questionDetails, ...one }) => ({
      ...one,
      questionDetails: (questionDetails as { responseDetails: Data[] }[]).map((question) => ({
        ...question,
        responseDetails: question.responseDetails.map((answer, place) => ({
          ...answer,
          checked: place === 1,
        })),
      })),
    })),
  }));
  await open();
  await takeWay('Special care');
  await tapRow(/^When you invest/);
  await say('How long did you go to school?', 'Up to six years');
  await press('Continue');
  await read('Do you agree with this result?');
  // A changed answer leads to a new result, and his word on the old one doesn't carry over. He
  // can't proceed until he has said yes or no.
  expect(await button('Proceed').isDisabled()).toBe(true);
  await look('a new result');
  await say('Do you agree with this result?', 'Yes');
  expect(await button('Proceed').isDisabled()).toBe(false);
  // The question about help is left out altogether, and not shown with an empty choice.
  expect(await page.getByText('What would help you?').count()).toBe(0);
  expect(complaints).toEqual([]);
});

it('finds all reports that the bank lists, and reads of no rate that it has not named', async () => {
  await start({ customer: 'demo-wealth', market: 'SG' });
  // Each relationship is cut down to its id, so the app learns nothing of the accounts that belong
  // to it.
  await tell('mutualFund/getRelationshipsAndAccounts', ({ mutualFundAccountRelationship: all }) => ({
    mutualFundAccountRelationship: (all as Data[]).map(({ relationshipId }) => ({ relationshipId })),
  }));
  await open();
  await takeWay('Fernhollow Reports');
  await press('Okay, proceed');
  await lastRow(/\d{4} to \d/).waitFor();
  // Any of them may be of this one.
  await press('Investment Account');
  await lookAtBothSizes('reports of nobody');
  // After the choice of an account the rows must still be there. A filter that dropped reports of
  // unknown owners would leave the list empty.
  await lastRow(/\d{4} to \d/).waitFor();
  // This can be set while the app is running, because it takes effect with the next request for
  // the tracker, when the page below opens.
  await tell('hysa/tracker', ({ targetInterestRate: _, ...told }) => told);
  await takeWay('Savings booster');
  await read(/Current interest rate/);
  await look('no target');
  // Without a target rate, no promise of one may appear. The current rate has been read above, so
  // the page has its figures by now.
  expect(await page.getByText(/^Up to/).count()).toBe(0);
  expect(complaints).toEqual([]);
});

it('buys a bond for an account of which he is told the number only', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  // The ids are two levels down, so both lists are rebuilt: relationships outside, their accounts
  // inside. Everything but investmentAccountId is kept, the number among it.
  await tell('ebonds/getCustomerValidation', ({ relationship }) => ({
    relationship: (relationship as { investmentAccount: Data[] }[]).map(({ investmentAccount, ...one }) => ({
      ...one,
      investmentAccount: investmentAccount.map(({ investmentAccountId: _, ...account }) => account),
    })),
  }));
  await openScreen('ebonds/ebonds-100?securityCode=CITY31');
  await press('Buy');
  await tapRow(/Yours alone/);
  await press('Review order');
  await title('Check and confirm').waitFor();
  expect(complaints).toEqual([]);
});

it('hears of a bond that he has sold no more than the bank says, and finds his watchlist', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  // Of the confirmation just the reference is left. Whether the bond has been sold is no longer in
  // it.
  await tell('ebonds/fetchconfirmation', ({ orderReferenceId }) => ({ orderReferenceId }));
  await openScreen('ebonds/ebonds-input-sell?securityCode=CITY31');
  await fill({ 'Nominal amount': '2000' });
  await press('Review order');
  await tapRow('Terms and conditions');
  await press('Close');
  await page.getByRole('checkbox', { name: /^I have read the terms/ }).check();
  await press('Confirm the order');
  await giveCodeByMessage();
  // The app sends him to his orders, and doesn't claim a sale that the bank hasn't confirmed.
  await read('Your bond orders show how far it is.');
  await look('sold or not');
  await openScreen('ebonds/ebonds-100?securityCode=CITY31');
  await press('Add to watchlist');
  await button('Remove from watchlist').waitFor();
  // The products stay as they are, the next start is set to 0 whatever it was, and other fields
  // are dropped. The bond that he has just marked must turn up in his list all the same.
  await tell('ebonds/getBulkDetailsByCategory', ({ bulkProductDetails }) => ({
    bulkProductDetails,
    nextStartIndex: 0,
  }));
  await openScreen('ebonds/watch-list');
  await row(/^City Transit/).waitFor();
  expect(complaints).toEqual([]);
});

it('sells what he holds with his partner, and finds its orders, by whichever of its ids a link names the account', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  // The profile has a further id for each.
  await page.route(/\.jws/, async (route) => {
    const response = await route.fetch();
    // The change is made in the raw text, so it depends on the key standing there without a space
    // before its value. An id "abc" becomes "u-abc", which the links below use while the books go
    // on with "abc".
    await route.fulfill({ response, body: (await response.text()).replaceAll('"UUID":"', '"UUID":"u-') });
  });
  // The books list his own account first and the shared one second. The links below rely on this
  // order.
  const [own, joint] = bank.customer('demo-wealth').books.accounts('investment');
  await openScreen(`certificates-deposit/holding-detail?securityCode=CD12M&accountId=u-${own!.id}`);
  await read('Nordlys Bank, 12 months');
  await openScreen(`ebonds/ebonds-100?securityCode=CITY31&accountId=u-${joint!.id}`);
  await press('Sell');
  // The link gave the further id, and the sale still lands at the shared account, the one ending
  // in 3729.
  await row(/^Bond City Transit.* •••• 3729/).waitFor();
  await openScreen(`ebonds/ebonds-order-status?accountId=u-${joint!.id}`);
  await row(/^Account Joint Investment Account/).waitFor();
  // No other bond takes the place of one that he doesn't hold.
  await openScreen('ebonds/ebonds-input-sell?securityCode=NORD30');
  // The link names a bond that isn't among his. The field has to stay at "Please choose" until he
  // picks one himself, or he could sell something that he didn't mean to.
  await pick(/^Bond Please choose/, /^City Transit.* •••• 3729/);
  await read(/^You can sell/);
  await look('a bond to choose');
  expect(complaints).toEqual([]);
});
