/*
 * Checks how sparse card entries are completed from the customer's profile, and what happens to
 * entries without an id.
 */
import { expect, it } from 'vitest';
import { cardDetailsIn } from './card-details';

it('finds in the profile what the bank leaves out of a card', () => {
  // The inactive credit card gets status 'NOC', and its image name joins '100' and '988' to
  // '100_988'. The third entry has no id and is dropped: two cards are expected from three.
  const cards = cardDetailsIn(
    [{ cardId: 'credit', localCardActivationIndicator: 'INACTIVE' }, { cardId: 'debit' }, {}],
    {
      accountClusters: [
        {
          catagoryCode: '4',
          objAccountInfoTab: [
            {
              cloakedAccountNo: 'credit',
              accountName: 'Platinum',
              accountNumber: '••••0093',
              orgCode: '100',
              cardlogo: '988',
            },
          ],
        },
      ],
      activeZorvCardDetails: [{ cloakedZorvCardNo: 'debit', lastFourDigitsOfZorvCardNo: '1466' }],
    },
  );
  expect(cards).toMatchObject([
    {
      cardName: 'Platinum',
      cardNumber: '••••0093',
      cardImageName: '100_988',
      subCardType: 'CREDIT',
      cardStatus: 'NOC',
    },
    { cardNumber: '1466', subCardType: 'DEBIT' },
  ]);
});

it('takes cards without their ids for unknown, not for none', () => {
  // A list in which no entry has an id can't be read, so it throws; an empty list is a valid
  // answer and stays empty.
  expect(() => cardDetailsIn([{}], {})).toThrow();
  expect(cardDetailsIn([], {})).toEqual([]);
});
