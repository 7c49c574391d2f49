/** What customers have agreed to before they trade in shares. */
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import type { Books } from './books';
import type { Customer } from './customers';
import { hadInvested } from './investment-history';
import { knowsDerivatives } from './knowledge';
import type { Account } from './records';
import type { Stock } from './stocks';

/** The exchange gets the name of whoever trades there: in Hong Kong, or in China. */
export type IdentifiedIn = 'HK' | 'CN';

/** Investors have traded at home before. */
export const agreementsOf = remember((books: Books) => ({
  /** They know that the market's data come from somebody else. */
  knowsSource: true,
  /** On whose data they have agreed with the exchange. */
  markets: new Set(['HK', 'SG']),
  /** Missing: he has never been asked, as who has only begun to invest. */
  identification: new Map<IdentifiedIn, boolean>(hadInvested(books) ? [['HK', true]] : []),
}));

/** Who works for a dealer in securities, and whether he has to ask there before he trades. */
export const coverageOf = remember((_: Customer) => ({ isCovered: false, hasToAsk: false }));

export const identifiedIn = ({ market }: Pick<Stock, 'market'>): IdentifiedIn | undefined => {
  if (market === 'HK') return 'HK';
  return market === 'SH' || market === 'SZ' ? 'CN' : undefined;
};

/** What he would have to know first. */
export function unknownOf(customer: Customer, { relationship }: Account, stock: Stock) {
  const missing = [
    stock.isEtf && !relationship.knowledge.includes('etf') && 'ETF',
    stock.isDerivative && !knowsDerivatives(customer, relationship) && 'STRUCTURE',
  ];
  return missing.filter((one) => typeof one === 'string');
}

/** Who has kept his name from an exchange buys nothing there, on whatever road. */
export function checkIdentification(
  books: Books,
  { stock, side }: { readonly stock: Pick<Stock, 'market'>; readonly side: string },
): void {
  const where = identifiedIn(stock);
  if (side === 'BUY' && where && agreementsOf(books).identification.get(where) === false)
    throw new Refusal(
      `BCAN_${where}`,
      'You have said that this exchange does not get your name. Who buys there has to agree to that first.',
    );
}

/** Refuses whoever has not agreed to all that the market asks, or doesn't know what he buys. */
export function checkAgreements(
  customer: Customer,
  { account, stock, side }: { readonly account: Account; readonly stock: Stock; readonly side: string },
): void {
  const { knowsSource, markets, identification } = agreementsOf(customer.books);
  if (!knowsSource || !markets.has(stock.market))
    throw new Refusal('AGREEMENT_MISSING', 'Please agree to the terms of this market first.');
  if (side === 'SELL') return;
  const where = identifiedIn(stock);
  if (where && !identification.get(where))
    throw new Refusal(`BCAN_${where}`, 'The exchange wants to know who buys there. Please agree first.');
  const missing = unknownOf(customer, account, stock);
  if (missing.length > 0)
    throw new Refusal(`KNE_${missing.join('_AND_')}`, 'Please tell us first what you know of such products.');
}
