/** The soft token in the phone: from the first unlock code to signatures that the bank takes, and to its end. */
import { beforeEach, expect, it } from 'vitest';
import { antiForgeryHeader } from '#base/wire';
import {
  address,
  complaints,
  giveCodeByMessage,
  look,
  openScreen,
  page,
  press,
  read,
  start,
  type,
} from '../support/journey';

beforeEach(() => start({ signedOn: true }));

const enter = (code: string) => type({ 'Unlock code': code });

async function chooseUnlockCode(code: string): Promise<void> {
  await giveCodeByMessage();
  await read('Create your unlock code');
  await enter(code);
  await read('Enter it once more');
  await enter(code);
  await read('Your soft token is ready');
}

/** Whether the bank lets the customer pay with what the phone signs. */
async function sign(unlockCode: string): Promise<boolean> {
  const token = await page.evaluate<string>('WJQ_CSRF_TOKEN');
  const ask = async (service: string, data: object) => {
    const headers = { [antiForgeryHeader]: token };
    const reply = await page.request.post(`${address}r47/api/interdiction/${service}`, { headers, data });
    return (await reply.json()).rs;
  };
  const { challenge } = (await ask('start', { group: 'authentication', screen: 'PayToBill' })).rsData;
  const given = JSON.stringify([challenge.challengeCode, unlockCode]);
  const code = await page.evaluate<string>(
    `new Promise((succeed, fail) => callR47VascoGenerateOtpForTransactionSignOn(...${given}, succeed, fail))`,
  );
  return (await ask('answer', { id: challenge.id, option: challenge.option, code })).success;
}

it('is set up with an unlock code that is strong and confirmed', async () => {
  await openScreen('auth/SetupDigipass');
  await read('Confirm with your phone');
  await look('introduction');
  await press('Create unlock code');
  await giveCodeByMessage();
  await read('Create your unlock code');
  await enter('123456');
  await read("That's too easy to guess.");
  await look('weak code');
  await enter('135790');
  await read('Enter it once more');
  await enter('135791');
  await read("The two codes don't match.");
  await look('mismatch');
  await enter('135790');
  await read('Your soft token is ready');
  await look('ready');
  expect(await sign('135790')).toBe(true);
  await press('Done');
  await page.waitForURL(/#\/auth\/SFPConfirmation$/);
});

it('gets a new unlock code, the right time and its end in the settings', async () => {
  await openScreen('auth/DigipassSettings200');
  await press('Set up soft token');
  await chooseUnlockCode('135790');
  await press('Done');
  await press('Choose a new unlock code');
  await chooseUnlockCode('864209');
  await press('Done');
  expect(await sign('864209')).toBe(true);
  await expect(sign('135790')).rejects.toThrow('unlock code');

  await press("Set the token's clock");
  await read('The clock is right again.');
  await look('settings');

  await press('Turn off soft token');
  await look('turn off');
  await press('Turn off');
  await read('Your soft token is turned off');
  await press('Done');
  await read('Set up soft token');
  await look('settings without a token');
  expect(complaints).toEqual([]);
});
