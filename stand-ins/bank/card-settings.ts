/** What the holder of a credit card has settled for it, as the card screens are told. */
import Big from 'big.js';
import { today } from '#base/days';
import { daysAbroad } from './books/abroad';
import { decimalText, rounded } from './books/amounts';
import { limitRaiseOf } from './books/limit-raises';
import type { Account } from './books/records';
import { countryOf, type Market } from './markets';
import { remember } from './sessions';

/** What is settled for a card besides its days abroad. */
export const switchesOf = remember((_: Account) => ({ isContactless: true, isQuickPass: false }));

/** The most that one contactless payment takes. */
export const contactlessLimit = ({ currency }: Account, { priceLevel }: Market): Big =>
  rounded(new Big(3000).times(priceLevel), currency);

/** A shop's card works in this country only. */
export const worksAbroad = ({ partner }: Account): boolean => !partner;

const position = (isOn: boolean) => (isOn ? 'ON' : 'OFF');

export function describeSettings(card: Account, market: Market) {
  const { isContactless, isQuickPass } = switchesOf(card);
  const [abroad, raise] = [daysAbroad(card), limitRaiseOf(card)];
  const money = (amount: Big) => decimalText(amount, card.currency);
  return {
    switches: {
      contactless: position(isContactless),
      ...(countryOf(market) === 'HK' && { quickPass: position(isQuickPass) }),
      overseas: worksAbroad(card) ? position(abroad !== undefined) : 'NOT_ALLOWED',
    },
    contactlessUpperLimit: money(contactlessLimit(card, market)),
    ...(abroad && { abroad: { deStartDate: abroad.from, deEndDate: abroad.to } }),
    ...(raise &&
      raise.from <= today() && {
        raise: { currentCreditLimit: money(card.limit), tcliExpireDate: raise.until },
      }),
  };
}
