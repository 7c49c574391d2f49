/** An investor looks at a bond before he buys it. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  changeContainerRules,
  complaints,
  dialog,
  heading,
  hostAs,
  fill,
  lookAtBothSizes,
  openScreen,
  page,
  press,
  read,
  sent,
  start,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Takes the code of a bond into the address, so a test can go straight to its page, or from one
 * bond to the next, without passing through a list.
 */
const openBond = (code: string) => openScreen(`ebonds/ebonds-100?securityCode=${code}`);
/**
 * With exact, the whole text has to match. 'Documents' finds the section of that name, and no
 * sentence that merely contains the word.
 */
const unfold = (section: string) => tap(page.getByText(section, { exact: true }));

it('reads all about a bond, and keeps an eye on it', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  await openBond('CITY31');
  await heading('City Transit 4.25% 2031').waitFor();
  await read('Twice a year');
  await lookAtBothSizes('a bond');
  await press('About: Yield to maturity');
  await read(/^What the bond brings in a year/, dialog());
  await lookAtBothSizes('explained');
  await press('OK');
  await unfold('Ratings');
  await read('Of the issuer');
  await unfold('Documents');
  await lookAtBothSizes('ratings and documents');
  await tapRow('Term sheet');
  // The link is read and not followed: it's enough that it leads to the term sheet of this very
  // bond.
  expect(await dialog().getByRole('link').getAttribute('href')).toMatch(/CITY31-termsheet\.pdf$/);
  await press('Close');

  // A trouble meets one call and is then used up. That is why the next press, which sets none,
  // gets through.
  bank.trouble('ebonds/addBondsToWatchlist', new Refusal('WATCHLIST_FULL', ''));
  await press('Add to watchlist');
  await read(/^You can watch 20 bonds at most/);
  await lookAtBothSizes('watchlist is full');
  // Two quick clicks must send one request. The second must not fall on the button that takes the
  // bond off again, or the counts at the end would differ.
  await button('Add to watchlist').dblclick();
  await button('Remove from watchlist').waitFor();
  // After a reload the page knows only what it asks for anew, so the button to remove shows that
  // the bank has kept the bond.
  await page.reload();
  await press('Remove from watchlist');
  await button('Add to watchlist').waitFor();
  // Here the bank does what it is asked, but its answer doesn't arrive. The page can't say how it
  // went, and once it is closed the bond turns out to be on the list.
  bank.trouble('ebonds/addBondsToWatchlist', 'lost');
  await press('Add to watchlist');
  await read(/Your watchlist shows whether/);
  await press('OK');
  await press('Remove from watchlist');
  await button('Add to watchlist').waitFor();
  // Three times added: refused, double-clicked, and with its answer lost. Twice removed: after the
  // reload and at the end. A double click that counted twice would make it four.
  expect([sent('ebonds/addBondsToWatchlist'), sent('ebonds/deleteBondsFormWatchlist')]).toEqual([3, 2]);
  expect(unexpected(/WATCHLIST_FULL|addBondsToWatchlist|no answer/)).toEqual([]);
});

it('tries out an order, as often as he likes', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  await openBond('CITY31');
  await press('Calculate');
  await lookAtBothSizes('calculator');
  // 1500 is above the least amount of 1 000, but no multiple of 1 000, so it is wrong all the
  // same. The price of 90 lies under the 96,00 that the page names.
  await fill({ 'Nominal amount': '1500', 'Price for 100': '90' });
  await answer('Calculate');
  await read('Please enter at least USD 1 000. In steps of USD 1 000');
  await read('Please enter at least USD 96,00');
  await lookAtBothSizes('wrong amounts');
  await fill({ 'Nominal amount': '2000000', 'Price for 100': '98,50' });
  await read(/your order waits until somebody sells/);
  bank.trouble('ebonds/viewBondsCalculator', 'unheard');
  await answer('Calculate');
  await read("We couldn't calculate this. Please try again.");
  await answer('Calculate');
  await title('Your calculation').waitFor();
  // The price is for 100 of nominal amount: 2 000 000 × 98,50 / 100 = 1 970 000.
  await read('USD 1 970 000,00');
  await lookAtBothSizes('calculation');
  await press('Calculate again');
  await read('Above USD 1 000 000 please talk', dialog());
  // Only the amount is entered anew. The price of 98,50 has stayed in the form, hence 3 000 ×
  // 98,50 / 100 = 2 955 below.
  await fill({ 'Nominal amount': '3000' });
  await answer('Calculate');
  await read('USD 2 955,00');
  await page.reload();
  await heading('City Transit 4.25% 2031').waitFor();
  expect(unexpected(/viewBondsCalculator/)).toEqual([]);
});

it('is told what stands between him and a bond', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  // Has to be set before the page opens, as the bond's page runs into it while it loads.
  bank.trouble('ebonds/getTCDocument', 'refusal');
  await openBond('MQH28');
  await heading("You can't buy this bond now").waitFor();
  await answer('Back');
  await heading("You can't buy this bond now").waitFor({ state: 'detached' });
  // The page behind asks, too, and the trouble is for the next bond.
  await expect.poll(() => sent('ebonds/getCustomerValidation')).toBe(2);
  bank.trouble('ebonds/getCustomerValidation', 'unheard');
  await openBond('NORDPP');
  await press('Try again');
  await read('This bond is riskier than your risk profile allows.');
  await unfold('Special features');
  await lookAtBothSizes('special features');
  // A bond above his risk profile can be looked at in full, but not bought.
  expect(await button('Buy').isDisabled()).toBe(true);
  await tapRow('Can be written off');
  await lookAtBothSizes('a warning');
  // Opening the warning isn't enough to go on from it. The next journey ticks a box first, and
  // then continues.
  expect(await button('Continue').isDisabled()).toBe(true);
  await press('Close');
  await openBond('MQH28');
  await read(/nobody offers it/);
  await lookAtBothSizes('not for sale');
  await openBond('GRNW45');
  await heading('Greenway Health 5.5% 2045').waitFor();
  await press('Buy');
  await read(/many years/, dialog());
  expect(unexpected(/getCustomerValidation/)).toEqual([]);
});

it('reads what an order asks him to, with the documents of the phone’s content service', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  await hostAs('CO_NATIVE');
  // The phone's app says where its documents are, and what its environment is called there. This
  // must be in place before the screen opens and asks for them.
  await changeContainerRules({
    functionsEligible: {
      ebonds: {
        drupalReqBaseUrl: '/bond-documents/content',
        drupalReqParamEnvMapping: { UAT2: 'uat' },
        drupalResEnvMapping: { UAT2: 'uat' },
      },
    },
  });
  // Not awaited yet: the listening has to begin before the screen opens, or the request could be
  // gone before anybody waits for it.
  const asked = page.waitForRequest(/bond-documents\/content.*product_code/);
  await openScreen('ebonds/ebonds-100?securityCode=GRNW45&isFromRecap=true');
  // The environment UAT2 is translated by the mapping above, so the content service is asked for
  // 'uat'.
  expect(new URL((await asked).url()).searchParams.get('filter[env]')).toBe('uat');
  for (const document of ['Terms and conditions', 'Term sheet', 'Prospectus']) {
    await tapRow(new RegExp(`^${document}`));
    await press('Close');
  }
  // All three documents have been opened, and still he can't finish, since the warning about the
  // long time to maturity is left.
  expect(await button('Done').isDisabled()).toBe(true);
  await tapRow(/^Long way to maturity/);
  await page.getByRole('checkbox').check();
  await press('Continue');
  await read('Viewed');
  await lookAtBothSizes('all is read');
  expect(await button('Done').isEnabled()).toBe(true);
  expect(complaints).toEqual([]);
});
