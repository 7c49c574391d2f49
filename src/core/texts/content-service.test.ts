import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ServiceConfigService } from '#core/calls/service-config';
import { CommonService } from '#core/market/common-service';
import { ContentService } from './content-service';

const site: Record<string, unknown> = {
  '/texts/zh/postlogin.json': {
    Help: { Hdr_Help: '幫助', Links: { call: { text: '致電' } }, 'a.b': 'dotted' },
  },
  '/texts/en/prelogin.json': { Welcome: { Hdr_Welcome: 'Hello' } },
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
      { provide: ServiceConfigService, useValue: { config } },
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
  await firstValueFrom(content.getContent('prelogin', 'Welcome'));
  expect(content.getContentFromStore('prelogin', 'Welcome')).toEqual({ Hdr_Welcome: 'Hello' });
});

it('fails for what it does not have, and asks again the next time', async () => {
  const content = TestBed.inject(ContentService);
  await expect(firstValueFrom(content.getContent('prelogin', 'Goodbye'))).rejects.toThrow('Goodbye');
  for (let attempt = 0; attempt < 2; attempt++) {
    await expect(firstValueFrom(content.getContent('lost', 'Page'))).rejects.toMatchObject({ status: 404 });
  }
  expect(requests.filter((address) => address === '/texts/en/lost.json')).toHaveLength(2);
});
