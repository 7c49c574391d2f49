/*
 * Tests the way into both chats, and the taps on the help menu, with a bank that answers by
 * service name and a phone that records its calls. `startChat` prepares an app on which the terms
 * screen can be shown; a test then ends the chat by calling the recorded success callback. Spies
 * stand where the app would tell of an error or leave for the legacy pages.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { AppService } from '#core/app/app-service';
import { AppUtils } from '#core/market/app-utils';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { show, startApp } from '#core/testing/screen';
import { HelpChat } from './help-chat';
import { ChatTerms } from './screens/chat-terms';
import { HelpSupportMenu } from './screens/help-support-menu';

/**
 * With this reply the step-up passes at once, with no further call to the bank.
 */
const passed = { challenge: { type: 'NONE' } };
const refused = new Error('NO_RULE');

/**
 * `talvaneSupported` picks the plugin: `true` leads to `openTalvaneModule`, `false` to
 * `showChatBot`.
 */
const world = (bank: unknown, talvaneSupported = false) => ({
  services: { 'interdiction/start': bank, 'liveChat/begin': { token: 't0ken', talvaneSupported } },
});

function startChat({
  isRuled = false,
  ...more
}: {
  isRuled?: boolean;
  bank?: unknown;
  hasManager?: boolean;
}) {
  const { bank = passed, hasManager } = more;
  const app = startApp(world(bank, hasManager));
  const functionsEligible = { talvaneChatWithUs: { talvaneChatTncEligible: isRuled } };
  // The rule must be in the store before a screen is shown, because `needsTerms` reads it from
  // there.
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ functionsEligible }));
  const isChat = ({ name }: { name: string }) => /showChatBot|openTalvaneModule/.test(name);
  // A function rather than a list, so that each look filters the phone's record anew and sees
  // calls made since the start.
  return { ...app, chats: () => app.phone.filter(isChat) };
}

it.each([
  ["the bank's service", false, 'NativeFrameworkPlugin.showChatBot'],
  ['the relationship manager', true, 'TalvanePlugin.openTalvaneModule'],
])('opens the chat with %s, and leads back once it is over', async (_, hasManager, name) => {
  const { chats, route } = startChat({ hasManager });
  await show(ChatTerms);
  await vi.waitFor(() => expect(chats()).toHaveLength(1));
  expect(chats()[0]).toMatchObject({ name, args: [{ token: 't0ken', locale: 'en' }, true] });
  // An open chat must not lead back yet; only the success callback, called next, ends it.
  expect(route).not.toHaveBeenCalled();
  chats()[0]?.success?.('OK');
  await vi.waitFor(() => expect(route).toHaveBeenCalledOnce());
});

it('asks for the terms and for a proof once in a session', async () => {
  const { calls, chats } = startChat({ isRuled: true });
  const { componentInstance: first } = await show(ChatTerms);
  expect(calls).toEqual([]);
  first.proceed();
  // The second call comes while the first is still under way and must not open another chat.
  first.proceed();
  await vi.waitFor(() => expect(chats()).toHaveLength(1));
  // A new screen, but the same `HelpChat` and store: terms and proof are remembered, so it goes
  // straight to the chat.
  await show(ChatTerms);
  await vi.waitFor(() => expect(chats()).toHaveLength(2));
  // One step-up serves both chats, but each fetches a token of its own.
  expect(calls.map(({ name }) => name)).toEqual(['interdiction/start', 'liveChat/begin', 'liveChat/begin']);
});

it.each([
  ['keeps who is not let through at the terms', true, 0],
  ['leads him back where there are none', false, 1],
])('%s, and says why', async (_, isRuled, times) => {
  const { chats, route } = startChat({ isRuled, bank: refused });
  const tell = vi.spyOn(TestBed.inject(AppUtils), 'notifyError');
  const { componentInstance: screen } = await show(ChatTerms);
  // Without the rule the chat begins as the screen is shown, so there is nothing to proceed from.
  if (isRuled) screen.proceed();
  await vi.waitFor(() => expect(tell).toHaveBeenCalledOnce());
  expect(screen.isBusy).toBe(false);
  expect(chats()).toEqual([]);
  expect(route).toHaveBeenCalledTimes(times);
});

it.each([
  ['hands over to the legacy chat', passed, 1],
  ['keeps the customer who is not let through, and says so', refused, 0],
])('%s', async (_, bank, times) => {
  startApp({ services: { 'interdiction/start': bank } });
  const navigate = vi.spyOn(TestBed.inject(KtHelperService), 'navigateToKT').mockReturnValue();
  const release = vi.spyOn(TestBed.inject(AppService), 'destroyAppSubscriptions');
  const tell = vi.spyOn(TestBed.inject(AppUtils), 'notifyError');
  const { componentInstance: menu } = await show(HelpSupportMenu);
  menu.onEchat('chatPage');
  await vi.waitFor(() => expect(menu.isBusy).toBe(false));
  // `Array(0)` is empty, so the same line expects `['chatPage']` after a passed step-up and `[]`
  // after a refused one.
  expect(navigate.mock.calls.map(([key]) => key)).toEqual(Array(times).fill('chatPage'));
  expect(release).toHaveBeenCalledTimes(times);
  // The counterpart of the line above: 1 - 1 = 0 messages after a hand-over, 1 - 0 = 1 after a
  // refusal.
  expect(tell).toHaveBeenCalledTimes(1 - times);
});

it('offers the legacy chat only where there are legacy pages', () => {
  startApp();
  const store = TestBed.inject(AppStore);
  store._setGlobalConfig(makeGlobalConfig({ globalConfig: { coToggleConst: { echat: 'chatPage' } } }));
  expect(TestBed.inject(HelpChat).echat).toBe('chatPage');
  // The market still names `chatPage`; this value alone takes the legacy pages away.
  store.setValue('isWKbinary', true);
  expect(TestBed.inject(HelpChat).echat).toBeUndefined();
});

it('takes two hurried taps for one', async () => {
  const { route } = startApp();
  const { nativeElement } = await show(HelpSupportMenu);
  const rows = () => (nativeElement as HTMLElement).querySelectorAll('button[list-row]');
  await vi.waitFor(() => expect(rows().length).toBeGreaterThan(0));
  // The tap at 1100 comes 100 ms after the first and is dropped; the one at 1300 counts again,
  // which makes two routes out of three taps.
  for (const timeStamp of [1000, 1100, 1300]) {
    const tap = new MouseEvent('click', { bubbles: true });
    // An event's `timeStamp` is read-only, so a property on the event itself has to hide it.
    Object.defineProperty(tap, 'timeStamp', { value: timeStamp });
    rows()[0]?.dispatchEvent(tap);
  }
  expect(route).toHaveBeenCalledTimes(2);
});
