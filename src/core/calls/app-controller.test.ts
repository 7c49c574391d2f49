import { TestBed } from '@angular/core/testing';
import { firstValueFrom, type Observable } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AppController } from './app-controller';
import { CallFailure } from './failure';
import { ServiceConfigService } from './service-config';

const granted = { rs: { success: true, rsData: { amount: '5' } } };
const refused = { rs: { success: false, errorData: { code: 'NOT_ACTIVE', details: ['reference'] } } };

let controller: AppController;
const server = vi.fn<typeof fetch>();

beforeEach(() => {
  vi.stubGlobal('WJQ_CSRF_TOKEN', 'TOKEN123');
  vi.stubGlobal('fetch', server);
  server.mockReset().mockImplementation(() => answer(granted));
  vi.spyOn(TestBed.inject(ServiceConfigService), 'getApiServerUrl').mockReturnValue('');
  controller = TestBed.inject(AppController);
});

const answer = (body: object, status = 200) => Promise.resolve(Response.json(body, { status }));
const ask = () => controller.call('moneyLock/getHoldingAccounts');
const outcome = (reply: Observable<unknown>) => firstValueFrom(reply).catch((error: unknown) => error);

describe('a request', () => {
  it.each<[string, () => Observable<unknown>, string, string, Record<string, string | null>]>([
    [
      'puts each path value into one segment',
      () => controller.call('BNPL/repayment_schedules', { uri: ['a/b?c', 7] }),
      '/r47/api/BNPL/repayment_schedules/a%2Fb%3Fc/7',
      '{}',
      { 'X-CSRF-TOKEN': 'TOKEN123', 'Content-Type': 'application/json' },
    ],
    [
      'leaves out what is missing',
      () =>
        controller.call('payments/getMerchantListDetails', {
          query: { merchantName: 'é', nextStartIndex: undefined },
        }),
      '/r47/api/payments/getMerchantListDetails?merchantName=%C3%A9',
      '{}',
      {},
    ],
    [
      'takes headers of its own',
      () =>
        controller.call('changeLanguage/processLocaleSwitch', {
          uri: ['en'],
          headers: { 'Content-Type': 'application/x-www-form-urlencoded;charset=UTF-8' },
        }),
      '/r47/api/changeLanguage/processLocaleSwitch/en',
      '{}',
      { 'Content-Type': 'application/x-www-form-urlencoded;charset=UTF-8' },
    ],
    [
      'posts a form to the form flows',
      () =>
        controller.step('payments/refreshProfile', '', {
          screenName: 'ktro_accountSummary',
          refreshBalanceInfo: 'true',
          refreshCustInfo: 'true',
        }),
      '/RUJQW/REST/kettro/payments/refreshProfile.jws',
      'screenName=ktro_accountSummary&refreshBalanceInfo=true&refreshCustInfo=true',
      { 'X-CSRF-TOKEN': 'TOKEN123', 'Content-Type': null },
    ],
    [
      'reads without a token',
      () => controller.read('payments/getMerchantDetails', { query: { searchText: 'water' } }),
      '/r47/api/payments/getMerchantDetails?searchText=water',
      '',
      { 'X-CSRF-TOKEN': null, 'Content-Type': null },
    ],
  ])('%s', async (_, call, address, body, headers) => {
    const reply = call();
    expect(server).not.toHaveBeenCalled();
    expect(await firstValueFrom(reply)).toEqual(granted);
    const [sentTo, request] = server.mock.lastCall ?? [];
    expect(sentTo).toBe(address);
    expect(await new Response(request?.body).text()).toBe(body);
    const sent = new Headers(request?.headers);
    for (const [name, value] of Object.entries(headers)) expect(sent.get(name)).toBe(value);
  });

  it.each(['.', '..'])('is not sent when a path value is "%s"', async (value) => {
    expect(await outcome(controller.call('BNPL/purchases', { uri: [value] }))).toBeInstanceOf(CallFailure);
    expect(server).not.toHaveBeenCalled();
  });

  it('reads a text where one is wanted', async () => {
    server.mockResolvedValue(new Response('<p>Terms</p>'));
    const headers = { Accept: 'text/plain', 'Content-Type': 'text/plain' } as const;
    const terms = controller.readText('scanPay/ScanAndPayEnableTnc', { headers });
    expect(await firstValueFrom(terms)).toBe('<p>Terms</p>');
  });
});

describe('a failure', () => {
  it.each<[string, () => Response, Partial<CallFailure>]>([
    [
      'of a service',
      () => Response.json(refused, { status: 500 }),
      { status: 500, customCode: 'NOT_ACTIVE', details: ['reference'], body: JSON.stringify(refused) },
    ],
    [
      'of a service that has its error as a text',
      () =>
        Response.json(
          { rs: { success: false, errorData: '{"type":"error","code":"TXT7"}' } },
          { status: 400 },
        ),
      { customCode: 'TXT7' },
    ],
    [
      'of a service, without a code',
      () => Response.json({ rs: { errorData: { errorMsg: 'Sorry', details: 'Closed' } } }, { status: 400 }),
      { customCode: '', errorMsg: 'Sorry', details: 'Closed' },
    ],
    [
      'with its code among the data',
      () => Response.json({ rs: { rsData: { code: 422 } } }, { status: 500 }),
      { customCode: '422' },
    ],
    [
      'in an envelope of its own',
      () => Response.json({ rsData: refused }, { status: 500 }),
      { customCode: 'NOT_ACTIVE', details: ['reference'] },
    ],
    [
      'of a form flow',
      () => Response.json({ status: 'error', errorCode: 'E7', errorMsg: 'Sorry' }, { status: 400 }),
      { customCode: 'E7', errorMsg: 'Sorry', customMessage: 'Sorry' },
    ],
    [
      'of a form flow, without a code',
      () => Response.json({ status: 'error', errorMsg: 'Sorry' }, { status: 400 }),
      { customCode: '', errorMsg: 'Sorry' },
    ],
    [
      'with a page in place of JSON',
      () => new Response('<html>'),
      { status: 200, customCode: '', body: '<html>' },
    ],
    [
      'without a reply',
      () => {
        throw new TypeError('offline');
      },
      { status: null, customCode: '', body: '' },
    ],
  ])('%s', async (_, react, failure) => {
    server.mockImplementation(async () => Promise.resolve(react()));
    const error = await outcome(ask());
    expect(error).toBeInstanceOf(CallFailure);
    expect(error).toMatchObject(failure);
  });

  it('comes when the server takes too long', async () => {
    const limit = new AbortController();
    vi.spyOn(AbortSignal, 'timeout').mockReturnValue(limit.signal);
    server.mockImplementation(
      (_, request) =>
        new Promise((_, fail) => request?.signal?.addEventListener('abort', () => fail(new Error()))),
    );
    const waiting = outcome(ask());
    limit.abort();
    expect(await waiting).toMatchObject({ status: null });
  });
});

/** Never run: the type check fails when one of these builds. */
export function mistakes(): void {
  const [query, body] = [
    { searchText: 'Aru', maxCount: 5 },
    { controlFlowId: '1', pin: '12' },
  ];
  const fields = { proof: 'code', pin: '12' };
  // @ts-expect-error no such place in the address
  controller.read('payments/getMerchantDetails', { query });
  // @ts-expect-error no such field of the body
  controller.call('trial/pay', { body });
  // @ts-expect-error no such field of a step
  controller.step('mfaTrial/ktro_common_noForm', '', fields);
}
