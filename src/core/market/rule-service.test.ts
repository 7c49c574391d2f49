/*
 * Runs the rule service against a stubbed `fetch` that answers from `site`, and checks what other
 * services read afterwards. `load` puts the rules into the service and the store's global
 * configuration, where the common service finds them. `getRuleInfo` fetches a document of its own
 * and needs no `load` before it.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { LoggerService } from '#core/analytics/loggers';
import { ServiceConfigService } from '#core/calls/service-config';
import { PHONE } from '#core/device/phone';
import { AppStore } from '#core/stores/app-store';
import { CommonService } from './common-service';
import { RuleService } from './rule-service';

const businessRules = { rules: [{ a: 1 }], hkWebNTBDomain: { rules: [{ prodDomain: 'quenlo' }] } };
const site: Record<string, unknown> = {
  '/rules/common.json': {
    featureRules: { isSetEntryPoint: true, serverLog: false },
    globalConfig: { isPNEnable: true, isThick: true },
    lumora: { isQXP: true },
  },
  '/rules/prelogin/prelogin/BusinessRules.json': businessRules,
};
/**
 * An address that `site` lacks, such as the logger's, still gets a successful reply, with null as
 * its body.
 */
const fetch = vi.fn((address: string) => Promise.resolve(Response.json(site[address] ?? null)));

beforeEach(() => {
  fetch.mockClear();
  vi.stubGlobal('fetch', fetch);
  const config = { ruleServiceConfig: { ruleServiceURI: '/rules' } };
  TestBed.configureTestingModule({
    providers: [{ provide: ServiceConfigService, useValue: { config } }],
  });
});

it('brings the rules to all who read them', async () => {
  const logger = TestBed.inject(LoggerService);
  logger.logMsgToServer('PayBill500 | Done');
  expect(fetch).toHaveBeenCalledWith('KTLlog.logger', expect.anything());

  await firstValueFrom(TestBed.inject(RuleService).load());
  const common = TestBed.inject(CommonService);
  expect(common.getFeatureRuleByKey('isSetEntryPoint')).toBe(true);
  expect(common.getLumoraProperty('isQXP', false)).toBe(true);
  expect(common.getLumoraProperty('isKESLRefresh', false)).toBe(false);
  expect(TestBed.inject(AppStore).getGlobalConfig().getIsPNEnable()).toBe(true);

  // Forgets the requests made so far, so that the last check sees only what the second message
  // causes.
  fetch.mockClear();
  logger.initLoggerManagementConfig();
  logger.logMsgToServer('PayBill500 | Done');
  expect(fetch).not.toHaveBeenCalled();
});

it.each([
  { where: 'the app', phone: { nativeValues: { hasFaceId: true } }, isThick: true },
  { where: 'a browser', phone: undefined, isThick: false },
])('knows without the rules that it runs in $where', async ({ phone, isThick }) => {
  // Has to come before the first inject, after which TestBed accepts no overrides.
  TestBed.overrideProvider(PHONE, { useValue: phone });
  const config = () => TestBed.inject(AppStore).getGlobalConfig();
  const load = firstValueFrom(TestBed.inject(RuleService).load());
  // Checked before the await: `load` installs the phone's own values at once, while the rules are
  // still on their way.
  expect([config().getIsThick(), config().getHasFaceId()]).toEqual([isThick, isThick]);
  await load;
  // The rules say `isThick` is true, yet a browser keeps false, because the device's values are
  // spread over theirs.
  expect(config().getIsThick()).toBe(isThick);
});

it.each([
  ['', businessRules],
  ['hkWebNTBDomain', businessRules.hkWebNTBDomain],
  ['sgmyinfoNTB', {}],
])('finds the business rules under "%s"', async (key, rules) => {
  const info = TestBed.inject(RuleService).getRuleInfo('prelogin', 'prelogin', key, 'BusinessRules');
  expect(await firstValueFrom(info)).toEqual(rules);
});
