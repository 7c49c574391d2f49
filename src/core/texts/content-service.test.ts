import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { session } from '#base/session';
import { ServiceConfigService } from '#core/calls/service-config';
import { textsOf } from '#core/controls/page-texts';
import { controlWords } from '#core/controls/words';
import { CommonService } from '#core/market/common-service';
import { ContentService } from './content-service';
import { addRewording } from './defaults';

const site: Record<string, unknown> = {
  '/texts/zh/postlogin.json': {
    Help: { Hdr_Help: '幫助', Links: { call: { text: '致電' } }, 'a.b': 'dotted' },
    'common-a11y-attributes': { Lbl_A11Y_Back_Button: '返回' },
  },
  '/texts/en/prelogin.json': { Welcome: { Hdr_Welcome: 'Hello' } },
  '/texts/en/guests.json': { Welcome: { Hdr_Welcome: 'Hello' } },
  '/texts/zh/own.json': {
    Menu: { Title: '選單', Rows: [{ name: '一' }], Card: { Name: '卡', Odd: [] }, Gone: null },
    Market: { Only: '有' },
  },
};
let requests: string[];

beforeEach(() => {
  requests = [];
  vi.stubGlobal('fetch', (address: string) => {
    requests.push(address);
    return Promise.resolve(site[address] ? Response.json(site[address]) : new Response('', { status: 404 }));
  });
  const config = { contentServiceConfig: { staticContentURI: '/texts' } };
  TestBed.configureTestingModule({
    providers: [
      { provide: ServiceConfigService, useValue: { config, isInstalled: true } },
      { provide: CommonService, useValue: { getCurrentLocale: () => 'zh' } },
    ],
  });
});

it('fetches a module once and then answers at once', async () => {
  const content = TestBed.inject(ContentService);
  expect(content.getContentFromStore('postlogin', 'Help')).toBeUndefined();

  const [help, call, dotted] = await Promise.all([
    firstValueFrom(content.loadAndGetContents('postlogin', 'Help')),
    firstValueFrom(content.loadAndGetContents('postlogin', 'Help', 'Links.call.text')),
    firstValueFrom(content.loadAndGetContents('postlogin', 'Help', 'a.b')),
  ]);
  expect([help['Hdr_Help'], call, dotted]).toEqual(['幫助', '致電', 'dotted']);

  let atOnce: unknown;
  content.loadAndGetContents('postlogin', 'Help', 'Txt_Missing').subscribe((text) => (atOnce = [text]));
  expect(atOnce).toEqual([undefined]);
  expect(content.getContentFromStore('postlogin', 'Help', 'Links.call')).toEqual({ text: '致電' });
  expect(requests).toHaveLength(1);
});

it('falls back to English where the language is missing', async () => {
  const content = TestBed.inject(ContentService);
  await firstValueFrom(content.loadAndGetContents('prelogin', 'Welcome'));
  expect(content.getContentFromStore('prelogin', 'Welcome')).toEqual({ Hdr_Welcome: 'Hello' });
});

it("lays the market's content over the app's own words", async () => {
  const Menu = {
    Title: 'Menu',
    Rows: [{ name: 'a' }, { name: 'b' }],
    Card: { Odd: 'Text', Name: 'Card' },
    Gone: 'Gone',
  };
  const loadTexts = textsOf('own', { Menu, Own: { Title: 'Own' } });
  const read = (page: 'Menu' | 'Own') => firstValueFrom(TestBed.runInInjectionContext(() => loadTexts(page)));
  // In the order of the app's own.
  expect(JSON.stringify(await read('Menu'))).toBe(
    JSON.stringify({
      Title: '選單',
      Rows: [{ name: '一' }],
      Card: { Odd: 'Text', Name: '卡' },
      Gone: 'Gone',
    }),
  );
  expect(await read('Own')).toEqual({ Title: 'Own' });
  const content = TestBed.inject(ContentService);
  expect(content.getContentFromStore('own', 'Market')).toEqual({ Only: '有' });
});

it('has the ways out called as the market calls them, once its words are there', async () => {
  const words = TestBed.runInInjectionContext(() => controlWords());
  expect(words().Lbl_Back).toBe('Back');
  await firstValueFrom(TestBed.inject(ContentService).loadAndGetContents('postlogin', 'Help'));
  expect(words()).toMatchObject({ Lbl_Back: '返回', Lbl_Close: 'Close' });
});

it('has other words for some customers', async () => {
  addRewording('guests', (market) => ({ ...market, Welcome: { Hdr_Welcome: 'Dear guest' } }));
  const content = TestBed.inject(ContentService);
  expect(await firstValueFrom(content.loadAndGetContents('guests', 'Welcome'))).toEqual({
    Hdr_Welcome: 'Dear guest',
  });
});

it("shows the app's own words where the market's can't be had, and asks again later", async () => {
  const loadTexts = textsOf('lost', { Menu: { Title: 'Menu' } });
  const read = () => firstValueFrom(TestBed.runInInjectionContext(() => loadTexts('Menu')));
  const asked = () => requests.splice(0).length;

  // The bank has no such module: for this customer it isn't asked again.
  expect([await read(), await read()]).toEqual([{ Title: 'Menu' }, { Title: 'Menu' }]);
  expect(asked()).toBe(2);
  session.end({ reason: 'endedByBank', by: 'container' });

  vi.stubGlobal('fetch', (address: string) => {
    requests.push(address);
    return Promise.reject(new TypeError('Offline'));
  });
  expect([await read(), await read()]).toEqual([{ Title: 'Menu' }, { Title: 'Menu' }]);
  expect(asked()).toBe(2);

  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  let answer = (_: Response) => {};
  vi.stubGlobal('fetch', () => new Promise<Response>((resolve) => (answer = resolve)));
  const waiting = read();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await waiting).toEqual({ Title: 'Menu' });
  answer(Response.json({ Menu: { Title: '選單' } }));
  await vi.advanceTimersByTimeAsync(0);
  expect(await read()).toEqual({ Title: '選單' });
});

it('fails for what neither the market nor the app has', async () => {
  const content = TestBed.inject(ContentService);
  await expect(firstValueFrom(content.loadAndGetContents('prelogin', 'Goodbye'))).rejects.toThrow('Goodbye');
  await expect(firstValueFrom(content.loadAndGetContents('nothing', 'Page'))).rejects.toMatchObject({
    status: 404,
  });
});
