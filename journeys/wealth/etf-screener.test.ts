/** An investor narrows down the funds that are traded like shares, looks at one, and goes to its order. */
import { expect, it } from 'vitest';
import { agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  dialog,
  field,
  fill,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  row,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

// Narrows 15 funds down step by step to one. The numbers read on the way depend on the steps
// before them, so their order can't be changed.
it('ranks and filters funds, and takes one to its order', async () => {
  await start({ market: 'HK', customer: 'demo-wealth', signedOn: true });
  // He has agreed to this market before the app opens, so that trading leads to the order.
  agreementsOf(bank.customer('demo-wealth').books).markets.add('US');
  await open();
  await takeWay('Exchange-traded funds');
  await read('15 funds');
  await lookAtBothSizes('all');
  await press('Show more funds');
  await row(/^World Shares ETF/).waitFor();

  await press('Best in 3 months');
  await read('5 funds');
  await row(/^City Property ETF/).waitFor();
  await press('United States');
  await row(/^World Shares ETF/).waitFor();
  await lookAtBothSizes('ranked');
  await press('Sort');
  await press('Lowest first');
  await lookAtBothSizes('sorting');
  await press('Show funds');
  // Pressed a second time, the ranking is given up and all 15 are back.
  await press('Best in 3 months');
  await read('15 funds');

  await press('Filter');
  await title('Filter funds').waitFor();
  await press('USD');
  await page.getByText('What they hold').click();
  await press('Shares');
  await page.getByText('Costs a year').click();
  // The key takes the slider to its lower end. The typed 0.5 then sets the limit, so slider and
  // field have to work on one value.
  await page.getByRole('slider', { name: 'Costs a year: To' }).press('Home');
  await fill({ To: '0.5' });
  await lookAtBothSizes('filters');
  await press('Show funds');
  await read('2 funds');
  // Currency, holdings and costs count as three filters.
  expect(await button('Filter (3)').isVisible()).toBe(true);
  await tapRow(/^Asian Shares ETF/);
  await press('Take it out of the list');
  // Two funds less the one taken out by hand.
  await read('1 fund');

  bank.trouble('etfScreener/getFundInfo', 'fault');
  await tapRow(/^World Shares ETF/);
  await read("We couldn't load what is known of this fund.");
  await dialog().getByRole('button', { name: 'Try again' }).click();
  await read('One of the ten that are traded most today');
  await dialog().getByRole('tab', { name: '5Y' }).click();
  await lookAtBothSizes('fund');
  bank.trouble('ebrokerage/getETFstocks', new Refusal('CLOSED', ''));
  await press('Trade');
  await read("You can't trade in this fund here.");
  // The refusal held for one attempt, and the same button now leads to the order.
  await press('Trade');
  await title('Your order').waitFor();
  await field('Number of shares').waitFor();
  await press('Back');
  await title('Exchange-traded funds').waitFor();
  // The filters and the fund taken out by hand outlast the way to the order and back. Clearing
  // brings back all 15, that fund among them.
  await read('1 fund');
  await press('Clear filters');
  await read('15 funds');
  expect(unexpected(/getFund|CLOSED/)).toEqual([]);
});
