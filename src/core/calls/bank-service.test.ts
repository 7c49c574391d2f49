import { TestBed } from '@angular/core/testing';
import { firstValueFrom, type Observable } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import type { FormName, ReadName, ServiceName } from '#bank/calls';
import { forms, services } from '#bank/services';
import { sendTwice } from '#base/testing/sent-twice';
import { BankService } from './bank-service';
import { isRefusal } from './failure';
import { ServiceConfigService } from './service-config';

let bank: BankService;
const server = vi.fn<typeof fetch>();
const answers = (body: object, status = 200) =>
  server.mockImplementation(() => Promise.resolve(Response.json(body, { status })));

beforeEach(() => {
  vi.stubGlobal('fetch', server);
  vi.spyOn(TestBed.inject(ServiceConfigService), 'getApiServerUrl').mockReturnValue('');
  bank = TestBed.inject(BankService);
});

const ask = () => bank.call('moneyLock/getHoldingAccounts');
const enrol = () => bank.call('nwallet/multiCurrencyAccountEnrollment', { uri: ['1'], body: {} });
const raise = () => bank.call('tcli/applicationAdd', { body: {} as never });
const take = () => bank.step('apply_debit_card/ktro_common_noForm', '', {});
const end = (request: Observable<unknown>): Promise<unknown> =>
  firstValueFrom(request).catch((error: unknown) => (isRefusal(error) ? 'no' : 'open'));

const yes = (rsData?: object) => ({ rs: { success: true, rsData } });

it.each<[string, () => Observable<unknown>, object, number, unknown]>([
  ['a yes', ask, yes({ holdDetails: [] }), 200, { holdDetails: [] }],
  ['a yes alone', ask, yes(), 200, {}],
  ['a no without a code', ask, { rs: { success: false } }, 200, 'no'],
  ['a no within a yes', ask, yes({ errorResponse: { code: 'LATE' } }), 200, 'no'],
  ['an error alone', ask, { errorResponse: {} }, 200, 'no'],
  ['a request that the bank turns away', ask, {}, 404, 'no'],
  ['a fault of the server', ask, { rs: { success: false, errorData: { code: 'X' } } }, 500, 'open'],
  ['a no that another server has said', ask, { rs: { errorData: { code: '403' } } }, 500, 'no'],
  ['a reply without a word', ask, {}, 200, 'open'],
  ['a yes that lacks its proof', enrol, yes({}), 200, 'no'],
  [
    'a step that the flow has taken',
    take,
    { status: 'success', errorCode: 0 },
    200,
    { status: 'success', errorCode: '0' },
  ],
  ['a step that it refuses', take, { status: 'error' }, 200, 'no'],
  ['the page of an error', take, { status: 'success', transID: 'NavigateToErrorPage' }, 200, 'no'],
  ['a step without a word', take, {}, 200, 'open'],
])('judges %s', async (_, send, body, status, expected) => {
  answers(body, status);
  expect(await end(send())).toEqual(expected);
});

it.each<[string, () => Observable<unknown>, object, number]>([
  ['a no', ask, { rs: { success: false, errorData: { code: 'OVER_LIMIT' } } }, 200],
  ['a no by its status', ask, {}, 409],
  ['a yes that has done nothing', raise, yes({ applicationStatus: 'REJECTED' }), 200],
  ['the no of a form flow', take, { status: 'error', errorMsg: 'Sorry' }, 400],
])('leaves it open after %s to a request that the browser has sent twice', async (_, send, body, status) => {
  sendTwice();
  answers(body, status);
  expect(await end(send())).toBe('open');
});

const isRead = (name: string) => 'method' in services[name as ServiceName];

it.each([
  ['one that it knows', (refuses: readonly string[] = []) => refuses[0] ?? 'INSUFFICIENT_FUNDS'],
  ['one that it does not know', () => 'X-0815'],
  ['none', () => ''],
])('takes the refusal of each service for one, with its code: %s', async (_, codeOf) => {
  for (const [name, row] of Object.entries(services)) {
    const code = codeOf('refuses' in row ? row.refuses : undefined);
    answers({ rs: { success: false, errorData: { code } } });
    const call = isRead(name)
      ? bank.read(name as ReadName)
      : bank.call(name as 'moneyLock/getHoldingAccounts');
    await expect(firstValueFrom(call as Observable<unknown>), name).rejects.toMatchObject({
      kind: 'no',
      customCode: code,
    });
  }
  for (const name of Object.keys(forms)) {
    const errorCode = codeOf();
    answers({ status: 'error', errorCode });
    const step = bank.step(name as 'apply_debit_card/ktro_common_noForm', '', {});
    await expect(firstValueFrom(step), name as FormName).rejects.toMatchObject({
      kind: 'no',
      customCode: errorCode,
    });
  }
});
