import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map, Observable } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AppController } from './app-controller';
import { CallFailure, isRefusal, isRefusedChange } from './failure';
import { granted as grantedStep, rsData, type ServiceReply } from './reply';
import { ServiceConfigService } from './service-config';

const granted = { rs: { success: true, rsData: { amount: '5' } } };
const refused = { rs: { success: false, errorData: { code: 'NOT_ACTIVE', details: ['reference'] } } };
const spent = { rs: { success: false, errorData: { code: 'NO_OPEN_ORDER' } } };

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
const choosePin = () => controller.call('cards/createPin', { body: { cardId: '1', pin: '1' } });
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

  it('is what a refusal becomes for those who want its data', async () => {
    server.mockImplementation(() => answer(refused));
    const reply = ask();
    expect(await firstValueFrom(reply)).toMatchObject(refused);
    expect(await outcome(reply.pipe(map(rsData)))).toMatchObject({ customCode: 'NOT_ACTIVE' });
  });
});

it.each([
  ['a no with a code', 200, refused, true],
  ['a no without one', 200, { rs: { success: false } }, true],
  ['a no within a yes', 200, { rs: { success: true, rsData: { errorResponse: { code: 'LATE' } } } }, true],
  ['an error alone', 200, { errorResponse: {} }, true],
  ['a no of a form flow', 200, { status: 'error' }, true],
  ['a request that the bank turns away', 404, {}, true],
  ['a fault of the server', 500, refused, false],
  ['a no that another server has said', 500, { rs: { success: false, errorData: { code: '403' } } }, true],
  ['a fault with a number', 500, { rs: { success: false, errorData: { code: '0403' } } }, false],
  ['a reply without a word', 200, {}, false],
  ['no open order, as it may just have been taken', 200, spent, false],
  ['the same by its status', 400, spent, false],
])('%s', async (_, status, body, isNo) => {
  server.mockImplementation(() => answer(body, status));
  expect(isRefusal(await outcome(ask().pipe(map(rsData))))).toBe(isNo);
});

it.each([
  ['a no by a reason that holds either way', 403, refused, true],
  ['a no without one, as the bank gives it where the step-up is spent', 403, {}, false],
  ['a wait that was too long', 408, {}, false],
  ['an order that is spent', 410, refused, false],
])('ends a change, or leaves it open: %s', async (_, status, body, isNo) => {
  server.mockImplementation(() => answer(body, status));
  const error = await outcome(choosePin());
  expect([isRefusal(error), isRefusedChange(error)]).toEqual([true, isNo]);
});

const activate = () => controller.call('cards/activate', { body: { cardId: '1' } });
const no = (code?: string) => ({ rs: { success: false, errorData: code && { code } } });

it.each<[string, () => Observable<ServiceReply | null>, object, number, boolean]>([
  ['without a key', activate, no(), 200, false],
  ['without a key, by its status', activate, no(), 400, false],
  ['without a key, from a service without the envelope', activate, { status: 'error' }, 200, false],
  [
    'without a key, by a yes without its mark',
    () => controller.call('nwallet/multiCurrencyAccountEnrollment', { uri: ['1'], body: {} }),
    { rs: { success: true, rsData: {} } },
    200,
    false,
  ],
  ['without a key, by whatever code', activate, no('X-0815'), 400, false],
  ['without a key, for a reason that holds either way', choosePin, refused, 400, true],
  ['of whom the bank no longer knows', activate, no(), 401, true],
  [
    'with the key of an order',
    () => controller.call('payments/cardPayment', { body: { controlFlowId: '1' } }),
    no('CRD-0815'),
    200,
    true,
  ],
  [
    'to a list',
    () => controller.call('mutualFundWatchlist/delete', { body: { watchListName: '1' } }),
    no(),
    400,
    true,
  ],
])('believes a no unless it may be to a repetition: of a change %s', async (_, send, body, status, isNo) => {
  server.mockImplementation(() => answer(body, status));
  const error = await outcome(send().pipe(map(rsData)));
  expect([isRefusal(error), isRefusedChange(error)]).toEqual([true, isNo]);
});

it.each([
  ['without a key', {}, { status: 'error' }, 200, false],
  ['without a key, by its status', {}, {}, 400, false],
  ['without a key, for whatever reason', {}, { status: 'error', errorMsg: 'Sorry' }, 400, false],
  ['that ends the flow, for a reason', { fek: '1' }, { status: 'error', errorMsg: 'Sorry' }, 400, true],
  ['of whom the bank no longer knows', {}, {}, 401, true],
  ['that ends the flow', { fek: '1' }, { status: 'error' }, 200, false],
  ['that ends the flow, by its status', { fek: '1' }, {}, 400, false],
  ['after which the flow goes on', { fek: '1' }, { status: 'error', fek: '2' }, 200, true],
])('believes a no to a form in the same way: to one %s', async (_, flow, body, status, isNo) => {
  server.mockImplementation(() => answer(body, status));
  const order = controller.step('apply_debit_card/ktro_common_noForm', '', {}, flow);
  const error = await outcome(order.pipe(map(grantedStep)));
  expect([isRefusal(error), isRefusedChange(error)]).toEqual([true, isNo]);
});

it('takes the code of a success for one, also where it comes as a number', async () => {
  server.mockImplementation(() => answer({ status: 'success', errorCode: 0, transID: 'END' }));
  const order = controller.step('apply_debit_card/ktro_common_noForm', '', {}, {});
  expect(await outcome(order.pipe(map(grantedStep)))).toMatchObject({ transID: 'END' });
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
