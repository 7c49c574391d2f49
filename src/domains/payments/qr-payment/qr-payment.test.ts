/*
 * Checks the rules of QR payments that need no bank: how a rate is written, which accounts can
 * pay, what is left of a message, and where the terms open. Most checks call functions of the code
 * module on small made-up records. The last one draws the consent screen in a started app and
 * watches where it leads.
 */
import { expect, it, vi } from 'vitest';
import { type Decimal, moneyFormat } from '#base/money';
import { show, startApp } from '#core/testing/screen';
import { accountsFor, cleanMessage, type Quote, totalFxValue, usualAccount } from './code';
import { EnableQrPayment } from './screens/enable';
import texts from './texts/postlogin.en.json';

const money = (figure: string) => figure as Decimal;

const account = (sourceAccountId: string, sourceAccountCurrencyCode: string, accountGroup = 'DEPOSIT') => ({
  sourceAccountId,
  accountGroup,
  productName: 'Savings',
  displaySourceAccountNumber: '••1',
  sourceAccountCurrencyCode,
  availableBalance: money('1'),
});

/**
 * A payee's code with three accounts: a card, one in USD and one in HKD. The payee's currency
 * alone varies, so each check can make it match an account or not.
 */
const code = (PayeeCurrencyCode: string) => ({
  PayeeCurrencyCode,
  proxyNickName: 'Lotus',
  purposeOfTransfer: [],
  accountDetails: [account('card', 'THB', 'CREDIT_CARD'), account('dollars', 'USD'), account('local', 'HKD')],
});

// The rate is cut after six decimals. 1 / 476.470588 is 0.00209876…, which rounding would make
// 0,002099. From destination to source the rate is inverted, so 0.125 gives 8.
it.each([
  ['HK', '7.123456789', 'SOURCE_TO_DESTINATION', '7.123456'],
  ['HK', '0.125', 'DESTINATION_TO_SOURCE', '8'],
  ['ID', '476.470588', 'DESTINATION_TO_SOURCE', '0,002098'],
  ['ID', '1234.5', 'SOURCE_TO_DESTINATION', '1.234,5'],
] as const)(
  'writes a rate as %s does, and never rounds it up: %s',
  (market, exchangeRate, indicator, rate) => {
    const quote = { exchangeRate: money(exchangeRate), forexConversionIndicator: indicator } as Quote;
    const text = totalFxValue(quote, account('local', 'HKD'), code('THB'), moneyFormat(market));
    expect(text).toBe(`1 HKD = ${rate} THB`);
  },
);

it('pays from no card, and from the account in the payee’s or else the local money unless told otherwise', () => {
  expect(accountsFor(code('THB')).map(({ sourceAccountId }) => sourceAccountId)).toEqual([
    'dollars',
    'local',
  ]);
  // USD finds the account in the payee's money. No account holds THB, so the second falls back on
  // HKD.
  expect(usualAccount(code('USD'), 'HKD')?.sourceAccountId).toBe('dollars');
  expect(usualAccount(code('THB'), 'HKD')?.sourceAccountId).toBe('local');
});

it('keeps of a message what the bank takes', () => {
  expect(cleanMessage('Café #4 [late], 5% "off"; x_y. 晚餐')).toBe('Café 4 late, 5 off xy. 晚餐');
});

const address = 'https://example.com/terms.pdf';

it.each([
  ['YES', address, [], [address]],
  ['yes', '', [], []],
  ['no', address, ['qrpay/snp-enable-610'], []],
])(
  'opens the terms, which are a document where it says "%s"',
  async (displayTnCPDF, link, routes, opened) => {
    const app = startApp();
    // The stub keeps a real tab from opening and records the address asked for.
    const tabs = vi.spyOn(window, 'open').mockReturnValue(null);
    const { componentInstance: screen } = await show(EnableQrPayment);
    screen.OpenTnCPage({
      ...texts.PNT_ScanAndPay.SnP_Enable_600,
      displayTnCPDF,
      PDF_LINK_SnP_Enable_600_TnC: link,
    });
    expect(app.route.mock.calls.map(([, , route]) => route)).toEqual(routes);
    expect(tabs.mock.calls.map(([link]) => link)).toEqual(opened);
  },
);
