/** Help for customers and visitors, what is new in the app, and the answer to an offer. */
import { beforeEach, expect, it } from 'vitest';
import {
  answer,
  bank,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  heading,
  look,
  open,
  openScreen,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapCalmly,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

// Each test gets a fresh signed-on session from here, so none below calls start itself and none
// may rely on a page that an earlier test has left open.
beforeEach(async () => {
  tapCalmly();
  await start({ signedOn: true });
});

it('finds an answer by topic and by words, and the ways to the bank', async () => {
  await openScreen('');
  await press('Help');
  await read('Often asked');
  await look('menu');

  await press('Search for answers');
  await tap(page.getByText('Staying safe'));
  await read('My phone is lost or stolen');
  await look('topics');
  await page.getByLabel('Search for answers').fill('mortgage');
  await read('We found nothing that fits.');
  await look('nothing found');
  // The question found does not contain the words typed, so the search has to reach further than
  // the titles that it lists.
  await page.getByLabel('Search for answers').fill('unlock code');
  await press('What is the soft token?');
  await read('It turns your phone into a key');
  await look('answer');
  await press('Back');
  // Reading the field once could come too early, while the search is still being shown again, so
  // the value is polled. The words typed have to survive the way into an answer and back.
  await expect.poll(() => page.getByLabel('Search for answers').inputValue()).toBe('unlock code');
  await press('Back');

  await press('Get in touch');
  await page.getByRole('link', { name: '+0 800 000 000' }).waitFor();
  await look('get in touch');
  await press('Licence agreement');
  await read('What you may do');
  await press('Back');
  await press('Back');

  await press('Chat with us');
  await read('Before we chat');
  await look('terms of the chat');
  // The refusal is laid before the first acceptance, so it meets the first attempt to begin. The
  // customer closes the message with OK and accepts again, and this time the agent greets him
  // without a second code.
  bank.trouble('liveChat/begin', 'refusal');
  await press('Accept and chat');
  await giveCodeByMessage();
  await press('OK');
  await press('Accept and chat');
  await read('Hello Robin Sample, how can I help you?', dialog());
  await look('chat');
  await answer('Close');
  // The chat closes to the page from which it was opened: here the start of help, and further down
  // Get in touch, which a second chat proves.
  await read('Often asked');
  await press('Get in touch');
  await title('Get in touch').waitFor();
  await tapRow(/^Chat with us/);
  await answer('Close');
  await title('Get in touch').waitFor();
  // Two chats and one refused attempt share a single start of the code check. A second one would
  // mean that the customer is asked for a code each time.
  expect(sent('interdiction/start')).toBe(1);
  expect(unexpected()).toEqual([]);
});

it('writes to the bank, and comes back', async () => {
  await open();
  await takeWay('Help and support');
  await press('Write to us');
  await giveCodeByMessage();
  await fill({ 'Your message': 'When do you open?' });
  // Going back with a message typed but not sent brings a question first, and only Leave returns
  // him to the help page.
  await press('Back');
  await press('Leave');
  await title('Help and support').waitFor();
  expect(complaints).toEqual([]);
});

// Each row holds the query, the heading expected and the label of the button. The query also goes
// into the name of the test, and the first row leaves it empty to try the page without a locale.
// Inside the test, title and start are these strings and hide the imported functions of the same
// names.
it.each([
  ['', "What's new", 'Get started'],
  ['?locale=pl&region=PL', 'Co nowego', 'Zaczynamy'],
  ['?locale=zh&region=TW', '最新功能', '立即開始'],
])("shows what's new%s until the customer has seen enough", async (query, title, start) => {
  // An init script runs before the scripts of the page, so it must be added before open. Its
  // genericClose hides the body, which turns a call to the phone into something that the test can
  // wait for.
  await page.addInitScript(() => {
    Object.assign(globalThis, { nativePlugin: { genericClose: () => (document.body.hidden = true) } });
  });
  await open(`r47/assets/intro/Intro_100.html${query}`);
  await heading(title).waitFor();
  await look(`what's new ${query}`);
  await press(start);
  await page.locator('body').waitFor({ state: 'hidden' });
  expect(complaints).toEqual([]);
});

it('takes the answer to an offer, with the reason', async () => {
  await openScreen('cust-upgrade?campaignId=C-2026-07&waveId=1');
  await read('You are invited to Platinum');
  await look('offer');
  await press('No, thank you');
  await page.getByLabel('Something else').check();
  // Choosing the open reason without words does not send the answer. The page asks for a few words
  // first, and the second Send goes through once they are there.
  await press('Send');
  await read('Tell us in a few words.');
  await look('reason');
  await page.getByLabel('In your own words').fill('I am moving abroad');
  await press('Send');
  await read('Thank you for telling us');
  await look('offer declined');
  await press('Done');
  await read('Robin Sample');
  expect(complaints).toEqual([]);
});
