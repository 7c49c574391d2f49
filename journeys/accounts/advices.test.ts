/** What confirms to customers that money has come in. */
import { expect, it } from 'vitest';
import {
  bank,
  complaints,
  dialog,
  giveCodeByMessage,
  heading,
  look,
  open,
  page,
  press,
  read,
  start,
  takeWay,
  tap,
  title,
} from '../support/journey';

const row = (name: string | RegExp) => page.getByRole('button', { name }).last();
const lastYear = String(new Date().getFullYear() - 1);

it('shows what has come in, by kind, relationship and month', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  await open();
  await takeWay('Profile and settings');
  await tap(row('Profile and accounts'));
  await tap(row('E-advices'));
  await read('An e-advice confirms what has been paid to you in a month.');
  await look('kinds');
  bank.trouble('advices/list', 'fault');
  await tap(row(/^Bank e-advices/));
  await title("We can't show your e-advices right now").waitFor();
  await press('Close');

  await tap(row(/^Bank e-advices/));
  await row(/^Everyday Account/).waitFor();
  await look('bank');
  await tap(row(/^Year/));
  await title('Select a year').waitFor();
  await look('years');
  await tap(dialog().getByRole('button', { name: lastYear }));
  await tap(row(/^Month/));
  await title('Select a month').waitFor();
  await look('months');
  await tap(dialog().getByRole('button', { name: 'June' }));
  await row(/^Month June/).waitFor();
  await tap(row(/^Everyday Account/));
  await heading('Enter your one-time code').waitFor();
  await tap(dialog().getByRole('button', { name: /^Close/ }));
  await tap(row(/^Everyday Account/));
  await giveCodeByMessage();
  expect(await dialog().getByRole('link').getAttribute('href')).toMatch(
    /^data:application\/pdf;base64,JVBERi/,
  );
  await tap(dialog().getByRole('button', { name: 'Close' }));

  await press('Back');
  await tap(row(/^E-advices by relationship/));
  await read(/^Everyday Account, /);
  await look('relationships');
  await tap(row(/and partner/));
  await read('There are no e-advices yet.');
  await press('Back');
  await tap(row(/^Jordan Ashby Everyday Account/));
  await row(/^Year/).waitFor();
  await page.setViewportSize({ width: 320, height: 700 });
  await look('of a relationship');
  await press('Back');
  await press('Back');
  await tap(row(/^Card e-advices/));
  await row(/^Platinum Card/).waitFor();
  await look('cards');
  await press('Back');
  await press('Back');
  await title('Profile and accounts').waitFor();
  expect(complaints.filter((line) => !line.includes('500'))).toEqual([]);
});
