/** Whose investments a customer looks at is one choice for all rooms, also when he has been in the phone's own home. */
import { expect, it } from 'vitest';
import {
  field,
  fill,
  giveCodeByMessage,
  open,
  page,
  pick,
  press,
  read,
  row,
  start,
  takeWay,
  tapRow,
} from '../support/journey';

it('goes on in every room with those whom he has chosen, and says so where it has to be somebody else', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  await open();
  await takeWay('Home of investors');
  await pick(/^Investments of/, /…/);
  await takeWay('Bonds');
  await press('Get started');
  await giveCodeByMessage();
  await tapRow('All bonds');
  await tapRow(/^Northwind Energy 6\.4%/);
  await read('Buy for Jordan Ashby');
  await takeWay('Fund orders');
  await row(/^Account\s*Joint Investment Account/).waitFor();
  await takeWay('Orders for shares');
  await expect.poll(() => field('Securities account').inputValue()).toMatch(/^Joint/);
  await takeWay('Buy and sell shares');
  await page.getByRole('button', { name: 'United States', pressed: true }).waitFor();
  await press('Singapore');
  await tapRow(/^Merlin Quay Hotels/);
  for (const quantity of ['100', '200']) {
    await read(/^Your Joint Investment Account.* doesn't trade on this market/);
    await fill({ 'Number of shares': quantity });
    await press('Review order');
    await press('Confirm and buy');
    await tapRow('See your share orders');
    // The second time, he comes back to the list in which he has turned to the others.
    await row(/^Account\s*Investment Account/).waitFor();
    await row(new RegExp(`Purchase of ${quantity} `)).waitFor();
    await pick(/^Account/, /^Joint/);
    await tapRow(/^Northwind Energy/);
    await takeWay('Buy and sell shares');
    await press('Singapore');
    await tapRow(/^Merlin Quay Hotels/);
  }
});
