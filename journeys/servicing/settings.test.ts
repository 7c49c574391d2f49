/** The settings, from which customers reach whatever they can change, and to which they come back. */
import { expect, it } from 'vitest';
import content from '../../src/domains/servicing/settings/texts/profilesettings.en.json' with { type: 'json' };
import {
  answer,
  answerFirst,
  button,
  changeContainerRules,
  complaints,
  dialog,
  field,
  fill,
  heading,
  homeSheet,
  look,
  open,
  option,
  page,
  passStepUp,
  press,
  pressPhoneBack,
  read,
  signOn,
  start,
  takeWay,
  tap,
  tapRow,
  title,
} from '../support/journey';

const menu = 'Profile & settings';
const search = 'Search or pick one below';
/**
 * Names may occur more than once or on hidden parts of the page, so only the first visible button
 * counts. A plain string must match in full; a pattern decides for itself.
 */
const row = (name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).first();

/**
 * The way in and the page are worded differently, "and" against "&", so the title is waited for by
 * its own name.
 */
async function openMenu(): Promise<void> {
  await takeWay('Profile and settings');
  await title(menu).waitFor();
}

/** Whether the page has the phone's whole screen, and the colours of the bar above it, whenever one of them changes. */
async function hearLooks(): Promise<readonly string[]> {
  // The list is returned at once and goes on filling while the test runs, so a caller can look at
  // its latest entries at any time.
  const looks: string[] = [];
  await page.exposeFunction('note', (look: string) => void looks.push(look));
  // Puts a wrapper around the phone's bridge that notes the matching calls and hands every call
  // on, so the phone still does its work. The fourth argument names the action and the fifth holds
  // its values, joined by blanks: FFFFFF and dark become "FFFFFF dark". A reload would drop the
  // wrapper.
  await page.evaluate(`{
    const phone = nativeShell;
    nativeShell = {
      exec(...all) {
        if (/AsFullScreen|BackgroundAndText/.test(all[3])) note(all[4].join(' '));
        phone.exec(...all);
      },
    };
  }`);
  return looks;
}

it('finds a feature by other words for it, and keeps favourites for their customer', async () => {
  await start({ market: 'RU', customer: 'demo' });
  await open();
  // Set before the settings are opened, as it is their first request for the menu that has to
  // fail.
  await answerFirst('**/settingsMenu.json', (route) => route.abort());
  await takeWay('Profile and settings');
  await title("We can't show the settings right now").waitFor();
  // The aborted request leaves complaints of its own. Emptying the shared list here lets the check
  // at the end speak for everything afterwards.
  complaints.length = 0;
  await press('Try again');
  await title(menu).waitFor();
  await look('menu');

  await fill({ [search]: 'holiday home' });
  await read('Nothing here has this name.');
  await look('nothing found');
  // Blanks around the words, capitals and the order of the words must not matter, and the words
  // needn't be in the feature's name.
  await fill({ [search]: ' move ADDRESS' });
  await look('found');
  await tap(row('Contact details'));
  await read('E-mail address');
  await press('Back');
  await title(menu).waitFor();
  expect(await field(search).inputValue()).toBe('');

  await tapRow('Add favourites');
  await read('0 of 8 chosen', dialog());
  expect(await button('Save').isDisabled()).toBe(true);
  const favourites = ['Payees', 'BLIK limits', 'Soft token', 'Travel notices', 'Your vouchers', 'Messages'];
  // Six favourites and two more make the eight that are allowed, at which point anything not yet
  // chosen is disabled. Answering with the last two names again takes them out, so six are saved.
  for (const name of [...favourites, 'Approvals', 'App updates']) await answer(name);
  await read('8 of 8 chosen', dialog());
  expect(await option('Get in touch').isDisabled()).toBe(true);
  await look('eight favourites');
  for (const name of ['Approvals', 'App updates']) await answer(name);
  await press('Save');
  await look('favourites');
  await press('Info');
  await read(/Choose up to 8 features/);
  await look('about favourites');
  await press('Close');
  await press('Manage');
  await answer('Payees');
  // Payees was taken out, but "Cancel" must drop that change: its favourite is tapped again below.
  await press('Cancel');
  await page.setViewportSize({ width: 320, height: 700 });
  await look('favourites, narrow');
  // Listening starts only now, so the list holds nothing but what leaving the menu and coming back
  // to it cause.
  const looks = await hearLooks();
  await tap(row('Payees'));
  await title('Payees and accounts').waitFor();
  expect(looks).toContain('false');
  await press('Back');
  await title(menu).waitFor();
  // Polled, since the calls to the phone may follow the title. Only the last two count: first the
  // full screen, then the colours.
  await expect.poll(() => looks.slice(-2)).toEqual(['true', 'FFFFFF dark']);

  await press("Phone's home");
  await tap(homeSheet().getByRole('button', { name: 'Sign off' }));
  // The favourites belong to the customer before. This one must be offered "Add favourites" again.
  await signOn('demo-cards');
  await heading('Casey Marlow').waitFor();
  await openMenu();
  await read('Add favourites');
  await read('Your cards');
  await look('menu, cards only');
  expect(complaints).toEqual([]);
});

/** Milliseconds, on a busy machine. */
const timePerSection = 60_000;
/**
 * Sections and features come from the texts of the page itself, so one added there is visited here
 * as well.
 */
const sections = content.profileSettingsSubMenus.map((one) => one.lbl_title);
const entries = Object.values(content.entries).map((one) => one.title);

// The time allowed grows with the number of sections: five of them would get 300,000 milliseconds.
it('takes the customer back from each feature', { timeout: timePerSection * sections.length }, async () => {
  await start({ market: 'RU', customer: 'demo' });
  await open();
  await openMenu();
  const headings = page.getByRole('heading', { level: 1 });
  for (const section of sections) {
    // Customers and markets don't have every section or feature, so what isn't visible is passed
    // over. The check doesn't wait, which is why the title is always waited for beforehand.
    if (!(await row(section).isVisible())) continue;
    await tap(row(section));
    await title(section).waitFor();
    await look(section);
    // The section's own heading may still be there just after the tap. Leaving it out makes sure
    // that the heading waited for belongs to the feature.
    const itself = new RegExp(`^\\s*${section}\\s*$`);
    for (const name of entries) {
      if (!(await row(name).isVisible())) continue;
      await tap(row(name));
      await passStepUp(headings.filter({ hasNotText: itself }).first());
      await press('Back');
      await title(section).waitFor();
    }
    await press('Back');
    await title(menu).waitFor();
  }
  expect(complaints).toEqual([]);
});

it('asks for a proof first where the market wants it, and stays where it is without', async () => {
  await start({ market: 'RU', customer: 'demo' });
  await open();
  await takeWay('Your money');
  await tap(row('Settings'));
  await title(menu).waitFor();
  await tap(row('Payments and transfers'));
  await title('Payments and transfers').waitFor();
  // A reload inside a section leads back to the menu, so the section has to be opened again.
  await page.reload();
  await title(menu).waitFor();
  await tap(row('Payments and transfers'));
  await tap(row('Banks that may take money'));
  await heading('Enter your one-time code').waitFor();
  // Leaving without the code must end in the section the customer came from, not in the feature.
  await pressPhoneBack();
  await heading('Enter your one-time code').waitFor({ state: 'hidden' });
  await title('Payments and transfers').waitFor();
  // A double tap must open the feature once: a single "Back" has to be enough to return.
  await row('BLIK limits').dblclick();
  await title('BLIK limits').waitFor();
  await press('Back');
  await title('Payments and transfers').waitFor();
  expect(complaints).toEqual([]);
});

it("opens the phone's own screens where it has them", async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await openMenu();
  await tap(row('Cards'));
  await tap(row('Replace a card'));
  await title('Which cards do you want to replace?').waitFor();
  await press('Back');
  await title('Cards').waitFor();
  await press('Back');
  await fill({ [search]: 'fingerprint' });
  await tap(row('How you sign on'));
  // In this market the entry leads out of the settings to the phone's home, so that is what shows
  // the tap has worked.
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});

it('shows all at once on wide screens', async () => {
  await start({ market: 'HK', customer: 'demo' });
  // The rule has to be changed before the app is opened, so that it is in force from the first
  // page on.
  await changeContainerRules({ lumora: { isKESLRefresh: true } });
  await open();
  await openMenu();
  await look('desktop');
  // The label contains the number of features, so the pattern accepts any number.
  await tap(row(/^Show all \d+$/));
  await tap(row('Travel notices'));
  await title('Travel notices').waitFor();
  await press('Back');
  await title(menu).waitFor();
  await look('desktop, afterwards');
  // The visit to a feature must leave no step behind: one "Back" from the menu leads home.
  await press('Back');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});
