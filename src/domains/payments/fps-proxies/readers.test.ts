/*
 * Checks how the bank's loose answers become records: which entries are dropped, which gaps are
 * filled, and what counts as a link. The two sources of proxies tell a link by different signs, so
 * each has its own case.
 */
import { expect, it } from 'vitest';
import { accountsIn, listIn, proxiesIn } from './readers';

it('reads what is linked, and leaves out what nobody could name', () => {
  const [mobile, ...others] = proxiesIn(
    [
      {
        regType: 'mobileno' as 'MobileNo',
        regNumber: '+852 95550142',
        isDefaultBank: 'Y',
        otherBanks: [{ id: '1', bankName: 'Fernhill Bank' }, { bankName: 'Tidewater Bank' }],
      },
      { regType: 'MobileNo' },
      { regNumber: '4402' },
    ],
    undefined,
  );
  // One entry lacks a number and the other a kind, so both are dropped; "mobileno" is still
  // recognised despite its case.
  expect(others).toEqual([]);
  expect(mobile).toMatchObject({
    regType: 'MobileNo',
    isDefaultBank: 'Y',
    otherBanks: [{ id: '1', bankName: 'Fernhill Bank' }, { bankName: 'Tidewater Bank' }],
  });
  const own = [{ UUID: '8', accountName: 'Own', accountNumber: '' }];
  expect(accountsIn([{ UUID: '7' }, { accountName: 'Savings' }], own)).toEqual([
    { UUID: '7', accountName: '', accountNumber: '' },
  ]);
  // A list whose entries all lack a UUID falls back to own, as does no list; a truly empty list
  // stays empty.
  const lists = [[{ accountName: 'Savings' }], undefined, []].map((told) => accountsIn(told, own));
  expect(lists).toEqual([own, own, []]);
});

it('knows a link also where the bank leaves out its account', () => {
  const told = [
    { regType: 'MobileNo', regNumber: '1', registrationIDStatus: 'DEACTIVATE' },
    { regType: 'fpsIdentifier', regNumber: '2' },
    { regType: 'HKID', regNumber: '3' },
  ] as const;
  // The first is linked by its status, the second by its kind alone; the third has neither sign.
  expect(proxiesIn(told, undefined).map(({ isLinked }) => isLinked)).toEqual([true, true, false]);
});

it('knows a link by its kind and its reference', () => {
  const accountProxyDetails = [
    { accountProxy: { proxyAccountIdType: 'fpsIdentifier', registrationReferenceId: '7' } } as const,
    { accountProxy: { proxyAccountIdType: 'HKID' } } as const,
  ];
  expect(listIn({ accountProxyDetails }, undefined, 'HKD').accountProxyDetails).toMatchObject([
    { regType: 'fpsIdentifier', isLinked: true, accountProxy: { registrationReferenceId: '7' } },
    { regType: 'HKID', isLinked: false },
  ]);
});
