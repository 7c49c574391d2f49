/** Customers see what their cards have earned, and what they can have for it. */
import { afterEach, expect, it } from 'vitest';
import {
  bank,
  complaints,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  start,
  takeWay,
} from '../support/journey';

afterEach(() => expect(complaints).toEqual([]));

it('shows points and what they buy', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Your rewards');
  await read(/27.950 points/);
  await lookAtBothSizes('points');
  bank.trouble('DravoRewards', 'refusal');
  await press('What to do with them');
  await page.getByRole('alert').filter({ visible: true }).first().waitFor();
  await press('What to do with them');
  await read(/Two seats at Starlight Cinema/);
  await look('what points buy');
  await press('Back');
  await read(/Hello/);
});
