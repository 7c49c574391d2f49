/** What stands before protected operations, such as the chat with the bank: a code, the soft token, a confirmation. */
import { beforeEach, expect, it } from 'vitest';
import {
  button,
  giveCodeByMessage,
  heading,
  look,
  openScreen,
  page,
  press,
  read,
  requests,
  sent,
  start,
} from '../support/journey';

beforeEach(async () => {
  await start({ signedOn: true });
  await openScreen('help');
  await press('Chat with us');
});

/** Whoever has passed is on the way to the chat. */
const hasPassed = () => expect.poll(() => requests).toContain('/r47/api/liveChat/begin');

/** The customer wants to chat. What the bank asks for is up to its rule, which may be that of another operation. */
async function begin(screen = 'eChatHelpSupport'): Promise<void> {
  await page.route('**/interdiction/start', (route) => {
    const isChat = route.request().postData()?.includes('eChatHelpSupport');
    return route.continue(isChat ? { postData: { group: 'authentication', screen } } : {});
  });
  await press('Accept and chat');
}

async function tapDigits(code: string): Promise<void> {
  for (const digit of code) await button(digit).tap();
}

it('lets the customer go on with the code from the message, at the second try', async () => {
  await begin();
  await heading('Enter your one-time code').waitFor();
  await look('code');
  await tapDigits('111111');
  await read("That code didn't work");
  await look('a wrong code');
  await press('More options');
  await button('Send me a new code').waitFor();
  // He has none in this phone.
  expect(await button('Use my soft token instead').isVisible()).toBe(false);
  await tapDigits('246810');
  await hasPassed();
  expect(await heading('Enter your one-time code').isVisible()).toBe(false);
});

it('sends nothing more once the customer has closed the sheet, and waits no longer', async () => {
  await page.clock.install();
  await begin();
  await heading('Enter your one-time code').waitFor();
  await tapDigits('246810');
  await press('Close');
  await page.clock.runFor(1500);
  expect(requests).not.toContain('/r47/api/interdiction/answer');
  expect(await button('Accept and chat').getAttribute('aria-busy')).toBeNull();
});

async function chooseUnlockCode(): Promise<void> {
  await giveCodeByMessage();
  for (const title of ['Create your unlock code', 'Enter it once more']) {
    await heading(title).waitFor();
    await tapDigits('135790');
  }
  await press('Done');
}

async function setUpSoftToken(): Promise<void> {
  await openScreen('auth/SetupDigipass');
  await press('Create unlock code');
  await chooseUnlockCode();
}

async function beginWithSoftToken(): Promise<void> {
  await setUpSoftToken();
  await openScreen('help');
  await press('Chat with us');
  await begin();
  await heading('Enter your unlock code').waitFor();
}

it('signs with the soft token, even for who has forgotten the unlock code', async () => {
  await setUpSoftToken();
  // While it turns them on, the page lies under a sheet that says so, but for what he has to enter.
  await openScreen('auth/PNSettings_050?screenName=settings_PN');
  await press('Turn on notifications');
  await heading('Enter your unlock code').waitFor();
  await tapDigits('111111');
  await read("That code didn't work");
  await press('More options');
  await look('the soft token');
  await press('I forgot my unlock code');
  await chooseUnlockCode();
  await heading('Enter your unlock code').waitFor();
  await tapDigits('135790');
  await read('Notifications are on');
});

it('gives no new unlock code to who has no code by message', async () => {
  await beginWithSoftToken();
  const before = sent('ktro_signonauthenticate');
  await press('More options');
  await press('I forgot my unlock code');
  await heading('Enter your one-time code').waitFor();
  await press('Close');
  await page.locator('.page-actions button:not([aria-busy])', { hasText: 'Accept and chat' }).waitFor();
  expect(await page.locator('dialog[open]').count()).toBe(0);
  expect(sent('ktro_signonauthenticate')).toBe(before);
});

it('signs off who loses three challenges', async () => {
  for (let challenge = 1; challenge <= 3; challenge++) {
    await press('Accept and chat');
    await heading('Enter your one-time code').waitFor();
    for (let time = 1; time <= 3; time++) {
      await Promise.all([page.waitForResponse('**/interdiction/answer'), tapDigits('111111')]);
      if (time < 3) await read("That code didn't work");
    }
    if (challenge < 3) await press('OK');
  }
  await read('Your access is blocked');
  await look('blocked');
});

it('asks whether the customer means it', async () => {
  await begin('CardSettings200');
  await heading('Is this really you?').waitFor();
  await look('a confirmation');
  await press('Yes, go on');
  await hasPassed();
});
