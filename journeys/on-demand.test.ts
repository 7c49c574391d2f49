/** What loads on demand, when the network is lost and comes back. A mark on the page shows that it isn't loaded anew. */
import { expect, it } from 'vitest';
import {
  answer,
  answerFirst,
  chooseInLegacyMenu,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  open,
  openLegacyHome,
  openLegacySignOn,
  openScreen,
  page,
  press,
  read,
  row,
  sent,
  settle,
  signOn,
  start,
  takeWay,
  tap,
  title,
} from './support/journey';

/**
 * The pattern is anchored at both ends, so a longer label that merely contains OK or Close doesn't
 * match.
 */
const closeNotice = () => answer(/^(OK|Close)$/);

/** Each file fails the first time that it is asked for, so the first try loses all of them. */
async function loseEachOnce(files: RegExp): Promise<string[]> {
  // Handed back while the handler still adds to it, so a test reads it after the steps that ask
  // for the files.
  const lost: string[] = [];
  await page.route(files, (route) => {
    const address = route.request().url();
    // Files are told apart by their full address. The first request is noted and cut off, the next
    // one for the same address goes through. A retry under a changed address would count as
    // another file and be lost as well.
    if (lost.includes(address)) return route.continue();
    lost.push(address);
    return route.abort();
  });
  return lost;
}

it('opens a legacy page at the next tap', async () => {
  await start({ signedOn: true, losesScripts: true });
  await openLegacyHome();
  // Goes offline once the home page is there, so what fails is what the choice in the menu has yet
  // to fetch.
  await page.context().setOffline(true);
  await chooseInLegacyMenu('Change password');
  await read("We can't reach the bank");
  await page.context().setOffline(false);
  await closeNotice();
  await chooseInLegacyMenu('Change password');
  await heading('Change password').waitFor();
});

it('draws the legacy sign-on page at the next try', async () => {
  await start({ losesScripts: true });
  // Held in a constant because unroute must get the same pattern as route to lift the block. Until
  // then each request is cut off, not just the first as with loseEachOnce.
  const pages = /js\/chunks\//;
  await page.route(pages, (route) => route.abort());
  await openLegacySignOn();
  await read('Try again');
  await page.unroute(pages);
  await press('Try again');
  await field('User ID').waitFor();
});

it('fills the legacy home page at the next tap', async () => {
  await start({ signedOn: true, losesScripts: true });
  await loseEachOnce(/chunks\/home-/);
  // Not awaited yet: the notice is closed and the summary tapped while the page is still on its
  // way, and the promise is awaited after that.
  const arrived = openLegacyHome();
  await closeNotice();
  await tap(page.locator('#kettro-account-summary'));
  await arrived;
});

it.each([
  { lost: 'the catalogue', files: /chunks\/catalogue-/ },
  { lost: 'its domain', files: /chunks\/domain-/ },
  { lost: 'its own script', files: /chunks\/help-support-menu-/ },
  { lost: 'a script that it shares', files: /chunks\/question-links-/ },
])('opens a screen at the second try after $lost did not come', async ({ files }) => {
  await start({ losesScripts: true });
  await open();
  // Set after open(), so the loss falls on what Help asks for and not on the first page.
  const lost = await loseEachOnce(files);
  await page.evaluate('window.isSamePage = true');
  await press('Help');
  await read("We can't reach the bank");
  await press('Try again');
  await page.waitForURL(/#\/help$/);
  // One address was cut off, so the second try asked for that same address again. An empty list
  // would mean that the pattern met no file.
  expect(lost).toHaveLength(1);
  expect(await page.evaluate('window.isSamePage')).toBe(true);
});

it('lets the customer try again where no screen lies behind the one that did not come', async () => {
  await start({ losesScripts: true });
  await open();
  await press('Sign on');
  // The dashboard is reached in two ways, by signing on and by a reload. Each round gets a new
  // list, so its first request fails again.
  for (const comeIn of [signOn, () => page.reload()]) {
    const lost = await loseEachOnce(/chunks\/dashboard-/);
    await comeIn();
    await heading("We can't reach the bank").waitFor();
    expect(lost).not.toEqual([]);
    await press('Try again');
    await heading('Robin Sample').waitFor();
    // Takes this round's handler away, so that the next round works with its own alone.
    await page.unrouteAll();
  }
});

it('loads the page anew for a screen whose script the bank has replaced', async () => {
  await start({ losesScripts: true });
  await open();
  // A 404 is an answer, unlike the aborted requests above. Nobody presses "Try again" here: the
  // help page has to come by itself.
  await answerFirst(/chunks\/question-links-/, (route) => route.fulfill({ status: 404 }));
  await press('Help');
  await page.locator('help-page').waitFor();
});

it('tells whoever is about to pay what has become of it, where the bank has replaced a script', async () => {
  await start({ signedOn: true, losesScripts: true });
  const replace = (files: RegExp) => answerFirst(files, (route) => route.fulfill({ status: 404 }));
  // Needs the list of bills on the screen. "Try again" leads back to that list, so the same steps
  // serve for both rounds.
  const pay = async () => {
    await tap(row(/Electricity/));
    await fill({ Amount: '500,00' });
    await press('Confirm');
  };
  await openScreen('pnt/paybill_200');
  // This script is missed before a code has been given, so the bank has got no payment and the
  // count below is 0.
  await replace(/chunks\/step-up-sheets-/);
  await pay();
  await read('Nothing has been sent.');
  await look('a new release');
  await press('Try again');
  await title('Whose bill do you want to pay?').waitFor();
  expect(sent('billPayment')).toBe(0);
  // This one is missed after the code, when the payment has already gone out. The customer has to
  // read that it is done, or he might pay a second time.
  await replace(/chunks\/result-/);
  await pay();
  await giveCodeByMessage();
  await read('What you confirmed last is done. Please go on from here.');
  await press('OK');
  await title('Whose bill do you want to pay?').waitFor();
  expect(sent('billPayment')).toBe(1);
});

// Each row holds the way to a page, the button there that needs a further script, and a text that
// must still be there at the end.
it.each([
  {
    where: 'on a screen',
    market: 'RU',
    goThere: async () => {
      await openScreen('auth/ForgetUidPwd_100');
      await fill({ 'Card number': '4000 0000 0000 0093', 'Security code (CVV)': '123' });
      await page.getByLabel('Date of birth').fill('1985-04-12');
    },
    goOn: 'Confirm',
    stays: 'Find your access',
  },
  {
    where: 'on a legacy page',
    market: 'RU',
    goThere: async () => {
      await openLegacyHome();
      await press('Menu');
    },
    goOn: 'Change password',
    stays: 'Hello, Robin Sample',
  },
  {
    where: 'on a design-system page',
    market: 'SG',
    goThere: async () => {
      await open();
      await takeWay('Get money by PayNow');
      await read('Get money without your account number');
    },
    goOn: 'Get started',
    stays: 'Get money without your account number',
  },
] as const)('says $where that the app has been updated, and stays', async (road) => {
  await start({ signedOn: road.where !== 'on a screen', market: road.market, losesScripts: true });
  await road.goThere();
  await settle();
  // Comes after settle(), since a route touches just the requests made after it. Nothing lifts it
  // again, so the app can't help itself by asking for the script once more.
  await page.route(/chunks\//, (route) => route.fulfill({ status: 404 }));
  await press(road.goOn);
  await read('Quenlo has been updated');
  await look('a new release');
  await press('OK');
  await read(road.stays);
});
