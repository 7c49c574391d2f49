/** What an investor is told of his order for shares is what the bank has said of it, and no more. */
import { expect, it } from 'vitest';
import { agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import {
  answer,
  bank,
  dialog,
  fill,
  look,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  passStepUp,
  press,
  read,
  row,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const confirm = 'ebrokerage/brokerageEquityOrderConfirmation';

/** From now on, the replies of a service say this in place of what they said. */
const rewrite = (service: string, change: (told: Record<string, unknown>) => object) =>
  page.route(new RegExp(service), async (route) => {
    // The request still reaches the bank, which acts on it as usual. Only what the app hears of it
    // is changed, so the books and the screen may differ afterwards.
    const response = await route.fetch();
    const reply = (await response.json()) as { rs: { rsData: Record<string, unknown> } };
    // Status, headers and the rest of the envelope stay as the bank sent them; rsData alone is
    // replaced. The change gets the whole of the old data and must return all that is to remain.
    await route.fulfill({ response, json: { rs: { ...reply.rs, rsData: change(reply.rs.rsData) } } });
  });

async function begin(): Promise<void> {
  await start({ market: 'HK', customer: 'demo-wealth', signedOn: true });
  // With the terms for the United States agreed beforehand, orders for Northwind go straight to
  // the form, without a stop at the agreements.
  agreementsOf(bank.customer('demo-wealth').books).markets.add('US');
}

it('doesn’t take a bare yes for an order, and leads to where it stands', async () => {
  await begin();
  await open();
  await takeWay('All about shares');
  await title('Brokerage').waitFor();
  // Of the reply, only the flow's id and the fees are left. The amount of the shares has to be
  // worked out from what he typed: 10 times 50 gives the USD 500.00 looked for below.
  await rewrite('postOrderPreprocess', ({ controlFlowId, fees }) => ({ controlFlowId, fees }));
  await page.evaluate("openDeeplink('LVQ_STOCKSERVICES', { feature: 'tradenow', stockCode: 'NWND' })");
  await fill({ 'Number of shares': '10', 'Price of one share': '50' });
  await tapRow(/^Account for the shares/);
  // He picks another account than the one offered, so that the list can show at the end that the
  // order went to that account.
  await answer(/^Joint/);
  await press('Review order');
  await title('Check and confirm').waitFor();
  await tapRow(/^Shares, without fees USD.500\.00/);
  await read('Commission');
  await lookAtBothSizes('what the shares come to');
  // The bank says yes without a word on the order's state. The app may then not claim a purchase,
  // and sends him to his share orders, where the order does stand.
  bank.trouble(confirm, 'bare');
  await press('Confirm and buy');
  await passStepUp(page.getByText(/^Your share orders show/));
  await tap(dialog().last().getByRole('button').last());
  await row(/Purchase of 10 at USD 50/).waitFor();
  await row(/Joint/).waitFor();
  await look('the order');
  expect(unexpected(/doubt/)).toEqual([]);
});

it('tells an order that has ended at once as that', async () => {
  await begin();
  // The fields of the reply stay, but for the status. This shows that the screen goes by the
  // status, and not by the mere fact that an answer came.
  await rewrite(confirm, (told) => ({ ...told, securitiesBrokerageOrderStatus: 'UNSUCCESSFUL' }));
  // Not every market writes its days in the same way.
  await rewrite('inquireTradingDates', ({ tradingDates }) => ({
    tradingDates: (tradingDates as string[]).map((day) => day.split('-').reverse().join('/')),
  }));
  await openScreen('ebrokerage/trade-now-300?stockCode=NWND&stockMarket=US_STOCK_MARKET&side=BUY');
  await fill({ 'Number of shares': '10', 'Price of one share': '50' });
  await press('Review order');
  await title('Check and confirm').waitFor();
  await read('You pay');
  await press('Confirm and buy');
  await read('Your order was not carried out in full');
  // 10 shares at 50 come to 500, and a little more with fees. No text may start with such an
  // amount, since a failed order costs him nothing.
  expect(await page.getByText(/^USD.50\d/).count()).toBe(0);
  await lookAtBothSizes('an order that has failed');
  expect(unexpected()).toEqual([]);
});

it('promises no money for shares that stand behind a loan', async () => {
  await begin();
  // The flag comes with the check before the order, yet it has to last until the result: the sale
  // is told as done, while no text there speaks of money.
  await rewrite('postOrderPreprocess', (told) => ({ ...told, insufficientCollateralFlag: true }));
  await openScreen('ebrokerage/trade-now-300?stockCode=NWND&stockMarket=US_STOCK_MARKET&side=SELL');
  await fill({ 'Number of shares': '3', 'Price of one share': '50' });
  await press('Review order');
  await press('Confirm and sell');
  await title('You have sold the shares').waitFor();
  await row('Your loan needs these shares').waitFor();
  expect(await page.getByText(/money/).count()).toBe(0);
  await look('a sale');
  expect(unexpected()).toEqual([]);
});

it('orders a share where it is traded, and tells what it costs in its own currency', async () => {
  await begin();
  await open();
  await takeWay('All about shares');
  // Another market has its own names for exchanges, and its shares have several currencies.
  await rewrite('predictiveSearch', ({ stockList }) => ({
    stockList: (stockList as object[]).map((stock) => ({ ...stock, stockExchangeCode: 'XCHG' })),
  }));
  // The currency comes from the quote alone here: the order's own reply, cut down below, names an
  // amount of 500 and no currency. The review must therefore say SGD 500.00, though the share is
  // traded in the United States.
  await rewrite('retrieveQuotationProcedure', ({ stockCodes }) => ({
    stockCodes: (stockCodes as object[]).map((quote) => ({ ...quote, currencyCode: 'SGD' })),
  }));
  await rewrite('postOrderPreprocess', ({ controlFlowId }) => ({
    controlFlowId,
    tradeOrder: { securityCurrencyTransactionAmount: 500 },
  }));
  // The replies are rewritten before this point because the search, the quote and the check of the
  // order are all asked for from here on.
  await tapRow(/^Buy and sell/);
  await tapRow(/^Share/);
  await page.getByRole('searchbox').fill('northwind');
  await tapRow(/^Northwind Energy/);
  await fill({ 'Number of shares': '10', 'Price of one share': '50' });
  await press('Review order');
  // The exchange's code says nothing the app knows, and still the country has to be right.
  await read('United States');
  await row(/^Shares, without fees SGD.500\.00/).waitFor();
  expect(unexpected()).toEqual([]);
});

it('sells at the market’s price, and finds what has become of it wherever he looks next', async () => {
  await begin();
  await open();
  await takeWay('All about shares');
  await tapRow(/^What you hold/);
  await tapRow(/^Northwind Energy/);
  // He holds 160 and sells 20, so the holding must say 140 when he returns. A figure kept from the
  // first visit would fail there.
  await read('160');
  await press('Sell');
  await fill({ 'Number of shares': '20' });
  await tapRow(/^Type of order/);
  await answer(/^At the market's price/);
  await press('Review order');
  // An order at the market's price has no price to multiply by, so what he gets is an estimate
  // from the last one.
  await row(/^You get \(estimate at the last price\)/).waitFor();
  await lookAtBothSizes('an estimate');
  await press('Confirm and sell');
  await passStepUp(page.getByText('You have sold 20 of Northwind Energy.'));
  await lookAtBothSizes('sold at the market’s price');
  await tapRow(/^Follow your orders/);
  await row(/^Northwind Energy Done Sale of 20/).waitFor();
  // Looking at the orders doesn't use up the result: one step back shows it again, and "Done"
  // leads on to the holding.
  await press('Back');
  await title('Your order is placed').waitFor();
  await press('Done');
  await read('140');
  expect(unexpected()).toEqual([]);
});
