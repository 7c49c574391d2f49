import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { AppService } from '#core/app/app-service';
import { AppUtils } from '#core/market/app-utils';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { show, startApp } from '#core/testing/screen';
import { HelpChat } from './help-chat';
import { HelpSupportMenu } from './screens/help-support-menu';
import help from './texts/help.en.json';

const passed = { challenge: null };
const refused = new Error('NO_RULE');
const chat = 'NativeFrameworkPlugin.BookAppointment';

it.each([
  ['goes to the terms first', { rule: true, isAccepted: false, bank: passed }, { terms: 1, asked: [] }],
  [
    'chats once they are accepted',
    { rule: true, isAccepted: true, bank: passed },
    { terms: 0, asked: [chat] },
  ],
  [
    'chats where there are none',
    { rule: false, isAccepted: false, bank: passed },
    { terms: 0, asked: [chat] },
  ],
  ['stays when refused', { rule: false, isAccepted: false, bank: refused }, { terms: 0, asked: [] }],
])('%s', async (_, { rule, isAccepted, bank }, { terms, asked }) => {
  const { phone, route } = startApp({ texts: { help }, services: { 'interdiction/start': bank } });
  const store = TestBed.inject(AppStore);
  const functionsEligible = { talvaneChatWithUs: { talvaneChatTncEligible: rule } };
  store._setGlobalConfig(makeGlobalConfig({ functionsEligible }));
  store.addCustStore('chatWithUs-tncAcceptance', isAccepted);
  const { componentInstance: menu } = await show(HelpSupportMenu);
  const before = phone.length;

  menu.CallChatWithUsTnC();
  await vi.waitFor(() => expect(menu.isBusy).toBe(false));
  expect(route.mock.calls.map(([, , target]) => target)).toEqual(
    Array(terms).fill('../help/chat-with-us-tnc-100'),
  );
  expect(phone.slice(before).map(({ name }) => name)).toEqual(asked);
});

it.each([
  ['hands over to the legacy chat', passed, 1],
  ['keeps the customer who is not let through, and says so', refused, 0],
])('%s', async (_, bank, times) => {
  startApp({ texts: { help }, services: { 'interdiction/start': bank } });
  const navigate = vi.spyOn(TestBed.inject(KtHelperService), 'navigateToKT').mockReturnValue();
  const release = vi.spyOn(TestBed.inject(AppService), 'destroyAppSubscriptions');
  const tell = vi.spyOn(TestBed.inject(AppUtils), 'notifyError');
  const { componentInstance: menu } = await show(HelpSupportMenu);
  menu.onEchat('chatPage');
  await vi.waitFor(() => expect(menu.isBusy).toBe(false));
  expect(navigate.mock.calls.map(([key]) => key)).toEqual(Array(times).fill('chatPage'));
  expect(release).toHaveBeenCalledTimes(times);
  expect(tell).toHaveBeenCalledTimes(1 - times);
});

it('offers the legacy chat only where there are legacy pages', () => {
  startApp();
  const store = TestBed.inject(AppStore);
  store._setGlobalConfig(makeGlobalConfig({ globalConfig: { coToggleConst: { echat: 'chatPage' } } }));
  expect(TestBed.inject(HelpChat).echat).toBe('chatPage');
  store.setValue('isWKbinary', true);
  expect(TestBed.inject(HelpChat).echat).toBeUndefined();
});

it('takes two hurried taps for one', async () => {
  const { route } = startApp({ texts: { help } });
  const { nativeElement } = await show(HelpSupportMenu);
  const rows = () => (nativeElement as HTMLElement).querySelectorAll('button[list-row]');
  await vi.waitFor(() => expect(rows().length).toBeGreaterThan(0));
  for (const timeStamp of [1000, 1100, 1300]) {
    const tap = new MouseEvent('click', { bubbles: true });
    Object.defineProperty(tap, 'timeStamp', { value: timeStamp });
    rows()[0]?.dispatchEvent(tap);
  }
  expect(route).toHaveBeenCalledTimes(2);
});
