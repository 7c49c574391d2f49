/** An investor looks at a fund before he buys it. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

/**
 * Reads the letters anew at each call and reduces them to pairs of receiver and fund, so that one
 * comparison shows how many went out, to whom and about what.
 */
const lettersTo = (code: string) =>
  bank
    .customer('demo-wealth')
    .letters.filter((letter) => letter.code === code)
    .map(({ to, notes }) => [to, notes['FUND_NAME1']]);

it('sees how a fund has done, and gets its documents by e-mail', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  await openScreen('mutual-fund/mf-trade-350?fundCode=GLEQ');
  await heading('Global Equity Fund').waitFor();
  await read(/^USD\s4.820 million$/);
  await read(/change since/);
  await lookAtBothSizes('a fund');
  const days = page.getByRole('slider', { name: 'Day' });
  const latest = await days.getAttribute('aria-valuetext');
  // Home moves to the first day of the span. The change is counted from that day, so it must read
  // 0,00%.
  await days.press('Home');
  await read(/^0,00%$/);
  expect(await days.getAttribute('aria-valuetext')).not.toBe(latest);
  // The longer span brings other days. One page down from its end must again give a day other than
  // the latest, which was noted at the start.
  await turnTo('5Y');
  await days.press('PageDown');
  await lookAtBothSizes('an earlier day');
  expect(await days.getAttribute('aria-valuetext')).not.toBe(latest);

  await tapRow('Fact sheet');
  expect(await dialog().getByRole('link').getAttribute('href')).toMatch(/fundCode=GLEQ&type=FACTSHEET$/);
  await press('Close');
  await tapRow('Send them by e-mail');
  // Without an ending after the name, the address is refused on the sheet itself. The count at the
  // end shows that nothing was sent for it.
  await fill({ 'Another e-mail address': 'jordan@home' });
  await press('Send');
  await read('Please enter a whole e-mail address.');
  await lookAtBothSizes('by e-mail');
  await fill({ 'Another e-mail address': 'jordan@home.example' });
  // The sheet stays open after the refusal with the address still in it, so he can send again
  // without typing.
  bank.trouble('mutualFund/notifyAlert', new Refusal('BUSY', ''));
  await press('Send');
  await read("We couldn't send the documents. Please try again.");
  await button('Send').dblclick();
  await read('The documents are on their way');
  expect(lettersTo('MUTUAL_FUND_EMAIL_ALERT')).toEqual([['jordan@home.example', 'Global Equity Fund']]);
  await press('OK');
  await tapRow('Send them by e-mail');
  // The address of the last time is not kept. An empty field is no error either: the next letter
  // goes out without one typed in.
  expect(await field('Another e-mail address').inputValue()).toBe('');
  await press('Send');
  await read('The documents are on their way');
  expect(lettersTo('MUTUAL_FUND_EMAIL_ALERT')).toHaveLength(2);
  // One refused call, one from the double tap and one with the empty field make 3, of which two
  // became letters.
  expect(sent('mutualFund/notifyAlert')).toBe(3);
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('is told of a fund that does not suit him, and puts that right', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  const [own, joint] = bank.customer('demo-wealth').books.relationships;
  // Not knowing whether the fund suits him is a state of its own, with its own way to try again.
  // Only the second answer says that the fund is too risky.
  bank.trouble('wealthDashboard/investmentProfileSummaryForIRP', 'unheard');
  await openScreen('mutual-fund/mf-trade-350?fundCode=WTEC');
  await read("We couldn't check whether this fund suits you.");
  await press('Try again');
  await read('This fund is riskier than your risk profile allows.');
  await lookAtBothSizes('too risky');
  expect(await button('Select fund').isDisabled()).toBe(true);
  // Both relationships lose their profile, as one that remained could still speak for the fund.
  // The empty object stands in where there is no second one. The page has read the old profiles
  // already and must be loaded again.
  for (const one of [own, joint]) Object.assign(one ?? {}, { riskProfile: undefined });
  await page.reload();
  await press('Complete your risk profile');
  await giveCodeByMessage();
  await title('Your risk profile').waitFor();
  // Rated 5 and valid for decades, the profile removes what stood against the fund before he goes
  // back to it.
  Object.assign(own, { riskProfile: { rating: 5, expiresOn: '2099-01-01' } });
  await press('Back');
  await heading('World Technology Fund').waitFor();
  // The fund's heading can be there before the bank has said whether it suits him, so the button
  // is asked until it opens.
  await expect.poll(() => button('Select fund').isEnabled()).toBe(true);
  await press('Select fund');
  await title('Buy a fund').waitFor();
  await read('World Technology Fund');
  await page.goBack();
  await heading('World Technology Fund').waitFor();
});

it('has the fund in short in digital wealth, with the rest on sheets', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  await openScreen('mutual-fund/mf-trade-350-krq?fundCode=USMM&entryType=coffrel');
  await read('over the last year');
  await lookAtBothSizes('in short');
  // Each sheet is closed before the next is opened, as `dialog()` is asked for the heading of the
  // one just tapped.
  for (const drawer of ['Performance', 'Key facts', 'Top holdings', 'Documents']) {
    await tapRow(drawer);
    await dialog().getByRole('heading', { name: drawer }).waitFor();
    await lookAtBothSizes(drawer);
    await press('Close');
  }
  await tapRow('Risk and exposure');
  await read('Risk class', dialog());
  await turnTo('Regions');
  await read('World', dialog());
  await lookAtBothSizes('exposure');
  expect(complaints).toEqual([]);
});

it('buys a fund that the bank has selected for him', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  await takeWay('Buy a fund');
  await page.getByRole('radio').last().check();
  await press('Continue');
  await title('Selected for you').waitFor();
  await lookAtBothSizes('selected');
  // At first there is one fund to invest in. The others come only with "View alternatives", below.
  expect(await page.getByRole('button', { name: /^Invest now/ }).count()).toBe(1);
  await tap(page.getByRole('button', { name: /^About this fund/ }));
  await read(/^Price on/);
  await tap(page.getByText('Fees and charges'));
  await read('When you invest');
  await lookAtBothSizes('about it');
  await press('Back');
  await press('View alternatives');
  await read('These suit you, too.');
  await lookAtBothSizes('alternatives');
  // The details are fetched when he taps "Invest now". Unheard, they lead to a message, and he
  // stays with the funds.
  bank.trouble('mutualFund/getMutualFundDetails', 'unheard');
  // A locator looks for its button anew each time it is used, so the same one serves for both
  // taps.
  const invest = button('Invest now, Short-Term Bond Fund');
  await tap(invest);
  await press('OK');
  await tap(invest);
  await title('How much do you invest?').waitFor();
  await read('Short-Term Bond Fund');
  // Coming back, he finds the alternatives still unfolded and need not ask for them again.
  await press('Back');
  await read('These suit you, too.');
  expect(unexpected(/getMutualFundDetails/)).toEqual([]);
});
