import { expect, it } from 'vitest';
import { accountsIn, proxiesIn } from './readers';

it('reads what is linked, and leaves out what nobody could name', () => {
  const [mobile, ...others] = proxiesIn(
    [
      {
        regType: 'mobileno' as 'MobileNo',
        regNumber: '+852 95550142',
        isDefaultBank: 'Y',
        otherBanks: [{ id: '1', bankName: 'Fernhill Bank' }, { bankName: 'Nobody' }],
      },
      { regType: 'MobileNo' },
      { regNumber: '4402' },
    ],
    undefined,
  );
  expect(others).toEqual([]);
  expect(mobile).toMatchObject({
    regType: 'MobileNo',
    isDefaultBank: 'Y',
    otherBanks: [{ id: '1', bankName: 'Fernhill Bank', isDefault: 'N' }],
  });
  expect(accountsIn([{ UUID: '7' }, { accountName: 'Savings' }])).toEqual([
    { UUID: '7', accountName: '', accountNumber: '' },
  ]);
});
