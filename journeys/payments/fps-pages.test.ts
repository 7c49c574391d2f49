/** A customer pays others by FPS on design-system pages. */
import { expect, it } from 'vitest';
import {
  balance,
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  homeSheet,
  lookAtBothSizes,
  open,
  page,
  paidTo,
  passStepUp,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

it('pays somebody new by his number, once, after a warning', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Pay by FPS');
  await read('Noor Haddad');
  await lookAtBothSizes('payees');
  // Kept so that the end of the test can compare the difference and needs no fixed balance.
  const before = Number(balance('Everyday Account'));

  await tapRow(/^Someone new/);
  // Typed with a space, and offered below as +852 61550178: the space is dropped and the code of
  // the chosen country is put in front.
  await fill({ 'Number or e-mail address': '6155 0178' });
  await tapRow(/Country of the number/);
  await read(/^Macau/);
  await lookAtBothSizes('countries');
  await tapRow(/^Hong Kong/);
  await tapRow(/^\+852 61550178/);
  await read('Nobody gets money by this number or address.');
  await lookAtBothSizes('nobody');
  await press('Close');
  await fill({ 'Number or e-mail address': '5155 0102' });
  await lookAtBothSizes('somebody new');
  await tapRow(/^\+852 51550102/);
  await fill({ Amount: '5,000.50', 'Message (optional)': 'Dinner 🎉' });
  await read(/can't hold emojis/);
  // The emoji is refused, but a plain "<" is allowed. "Next" stays disabled even so, because the
  // purpose is still to be chosen.
  await fill({ 'Message (optional)': 'Dinner <3' });
  expect(await button('Next').isDisabled()).toBe(true);
  await tapRow(/^What is it for/);
  await tapRow(/^Family/);
  await lookAtBothSizes('amount');
  await press('Next');
  // The customer sees a shortened name for somebody he hasn't saved, while the books below have it
  // in full.
  await read(/You haven't saved Jonas L/);
  await lookAtBothSizes('large amount');
  await press('I know them, continue');
  await read('HKD 5,000.50');
  await lookAtBothSizes('review');
  // The double click has to end in one transfer. The count of requests and the list of payments
  // are both checked, as either alone could hide a repeat.
  await button('Pay').dblclick();
  await giveCodeByMessage();
  await read('Jonas L. has the money.');
  await lookAtBothSizes('paid');
  // The message is kept off the result until he asks for the details.
  expect(await page.getByText('Dinner').count()).toBe(0);
  await press('Show details');
  await read('Dinner');
  await lookAtBothSizes('paid, with details');
  expect([sent('payments/fpsFundTransfer'), paidTo('Jonas Lind')]).toEqual([1, ['-5000.50']]);
  // Compared as close and not as equal, since sums of decimal fractions may be off by a tiny
  // amount.
  expect(Number(balance('Everyday Account'))).toBeCloseTo(before - 5000.5);
  await press('Done');
  await homeSheet().waitFor();
  expect(unexpected(/NOT_REGISTERED/)).toEqual([]);
});

it('warns of a payee who was reported, and asks for the bill that is paid', async () => {
  await start({ market: 'HK', customer: 'demo' });
  // The list need not say who wants a reference.
  await page.route(/fpsPayeeList/, async (route) => {
    // Fetches the bank's own answer and renames one field in it. The rest stays as it was and the
    // JSON stays valid, but the page can't tell from the list that a bill number is wanted. It has
    // to find out after "Next", as it does for City Power below.
    const response = await route.fetch();
    const body = (await response.text()).replaceAll('billRefMinLength', 'other');
    await route.fulfill({ response, body });
  });
  await open('?link=LUMORA_FPSTRANSFER');
  await tapRow(/^Swift Prize Claims/);
  await read(/Others have reported Swift Prize Claims/);
  await lookAtBothSizes('reported');
  // Stopping leads back to the payees, so the same row can be tapped again and the warning comes a
  // second time.
  await press('Stop here');
  await tapRow(/^Swift Prize Claims/);
  await press('I know them, continue');
  await fill({ Amount: '100' });
  await tapRow(/^What is it for/);
  await tapRow(/^Family/);
  await press('Next');
  await press('Pay');
  await giveCodeByMessage();
  // Going on past the warning doesn't settle it: the bank can still refuse after the code, and the
  // books must then show no payment.
  await read(/looks like a fraud that we know/);
  await lookAtBothSizes('refused');
  await press('Close');
  await press('Back');
  await press('Back');

  await tapRow(/^City Power/);
  await fill({ Amount: '15,000', 'Message (optional)': 'January' });
  await tapRow(/^What is it for/);
  await tapRow(/^A bill/);
  await press('Next');
  // Four digits and a hyphen, so it is too short. The next one has nine digits and a space, and is
  // shown in the review without the space.
  await fill({ 'Bill number': '88-02' });
  await read('It has at least 6 letters or digits.');
  expect(await button('Next').isDisabled()).toBe(true);
  await fill({ 'Bill number': '8802 14467' });
  await tapRow(/^Repeat/);
  await tapRow(/^Every month/);
  await tap(dialog().getByRole('switch'));
  // Six payments in all: the first is made now, which leaves five in the plan that is checked at
  // the end.
  await tapRow(/^6$/);
  await press('Save');
  await press('Next');
  await read('880214467');
  await press('Pay');
  await passStepUp(page.getByText('We are still working on it').first());
  await lookAtBothSizes('pending');
  expect(paidTo('Swift Prize Claims')).toEqual([]);
  // A payment that the bank still looks into has already left the account, so it is in the list
  // although the page calls it pending.
  expect(paidTo('City Power')).toContain('-15000.00');
  const planned = { to: 'City Power', repeats: 'monthly', times: 5 };
  expect(bank.customer().books.scheduled.at(-1)).toMatchObject(planned);
});

it('drops the rate with the bank or the amount that it was for', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open('?link=LUMORA_FPSTRANSFER');
  await tapRow(/^Alma Berg/);
  await fill({ Amount: '50' });
  await tapRow(/^What is it for/);
  await tapRow(/^Goods/);
  await tapRow(/^Their bank/);
  await tapRow(/^Market Street/);
  await press('Next');
  await read(/Their bank takes no money by FPS for this number or address/);
  await lookAtBothSizes('not at this bank');
  await press('Close');
  await tapRow(/^Their bank/);
  await tapRow(/^The one they usually use/);
  await tapRow(/^From/);
  await tapRow(/US Dollar Account/);
  await tapRow(/^Currency that they get/);
  await tapRow(/^CNY/);
  // He enters what they get, and the rate gives what he pays: 715 CNY at 7.15 is USD 100.00, as
  // the review shows.
  await fill({ 'They get': '715' });
  await read(/1 USD = 7.15 CNY. It holds for/);
  await lookAtBothSizes('exchange');
  expect(await button('Next').isEnabled()).toBe(true);
  await tapRow(/^Their bank/);
  await read('Fernhill Bank');
  await lookAtBothSizes('banks');
  // The rate was asked for with the other bank. With this one there is none, so "Next" is disabled
  // again; and as asking once more would get the same refusal, no "Try again" is offered.
  await tapRow(/^Market Street/);
  await read(/Their bank takes no money by FPS for this number or address/);
  expect(await button('Next').isDisabled()).toBe(true);
  expect(await button('Try again').count()).toBe(0);
  await lookAtBothSizes('no rate for this bank');
  await tapRow(/^Their bank/);
  // The amount is not typed again: another bank is enough to get a new rate for it.
  await tapRow(/^Fernhill/);
  await read(/1 USD = 7.15 CNY. It holds for/);
  await press('Next');
  await read('USD 100.00');
  await lookAtBothSizes('exchange, review');
  // The money goes but the answer is lost. The customer is sent to look at his accounts first, and
  // reloading the page must not send the transfer again.
  bank.trouble('payments/fpsFundTransfer', 'lost');
  await press('Pay');
  await passStepUp(page.getByText('Look at your accounts first'));
  expect(paidTo('Alma Berg')).toEqual(['-100.00']);
  await tap(dialog().last().getByRole('button').last());
  await title('Pay by FPS').waitFor();
  await page.reload();
  await title('Pay by FPS').waitFor();
  expect(sent('payments/fpsFundTransfer')).toBe(1);

  // Set before the reload, which asks for the payees anew. "Try again" then gets them without a
  // further reload.
  bank.trouble('payments/fpsPayeeList', 'fault');
  await page.reload();
  await read("You can't pay by FPS now");
  await lookAtBothSizes('not available');
  await press('Try again');
  await read('Noor Haddad');
});
