import { expect, it } from 'vitest';
import { complaints, heading, look, openScreen, press, read, start } from '../support/journey';

it('shows the cards first, and the accounts behind them', async () => {
  await start({ signedOn: true });
  await openScreen('postlogin/dashboard/dashboard_101');
  await heading('Robin Sample').waitFor();
  await read('Platinum Card');
  await look('the cards');
  await press('Show Cashback Card');
  await press('All your accounts');
  await read('Everyday Account');
  await press('Back');
  await read('Cashback Card');
  expect(complaints).toEqual([]);
});
