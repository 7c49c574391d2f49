import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ServiceConfigService } from '#core/calls/service-config';
import { CommonService } from '#core/platform/common-service';
import { AppStore } from '#core/stores/app-store';
import { AppService } from './app-service';

const server = vi.fn<typeof fetch>();

beforeEach(() => {
  localStorage.clear();
  vi.stubGlobal('fetch', server);
});

it.each([
  { ruleVersion: 'V2', thick: 'true', developer: '', version: 'v2', browser: false },
  { ruleVersion: 'v2', thick: 'false', developer: '', version: 'v1', browser: true },
  { ruleVersion: null, thick: null, developer: 'false', version: 'v2', browser: true },
])('finds the services for $ruleVersion, $thick, "$developer"', (start) => {
  if (start.developer) localStorage.setItem('zorv_containerDeveloperMode', start.developer);
  TestBed.inject(AppService).initServiceConfig(start.ruleVersion, start.thick);
  const { contentServiceConfig, ruleServiceConfig } = TestBed.inject(ServiceConfigService).config;
  expect([contentServiceConfig.staticContentURI, ruleServiceConfig.ruleServiceURI]).toEqual([
    `/r47/contents/${start.version}`,
    `/r47/rules/${start.version}`,
  ]);
  expect([contentServiceConfig.isBrowserMode, ruleServiceConfig.isBrowserMode]).toEqual([
    start.browser,
    start.browser,
  ]);
});

it.each([
  { answer: () => Response.json({ featureRules: { isBrimlowEnable: true } }), rule: true },
  { answer: () => new Response('', { status: 503 }), rule: false },
])('starts with the rule $rule', async ({ answer, rule }) => {
  server.mockImplementation(() => Promise.resolve(answer()));
  await TestBed.inject(AppService).setup();
  expect(TestBed.inject(CommonService).getFeatureRuleByKey('isBrimlowEnable')).toBe(rule);
  expect(TestBed.inject(AppStore).getCustStore('keepalive')).toBeGreaterThan(0);
});

it('takes only the boolean true for maintenance', async () => {
  const document = {
    maintenance: 'true',
    scheduledMaintenance: true,
    Hdr_Maintainance_Schd_Desc1_en: 'Sunday',
  };
  server.mockImplementation(() => Promise.resolve(Response.json(document)));
  const app = TestBed.inject(AppService);
  app.initServiceConfig(null, null);
  expect(await firstValueFrom(app.getMaintenanceMode())).toEqual({
    ongoingEnabled: false,
    ongoingMessage: '',
    scheduledEnabled: true,
    scheduledMessageHdr: 'Sunday',
    scheduledMessageTxt: '',
  });
});
