/** What customers agree to before they trade on a market: that its prices come from others, and its exchange's terms. */
import {
  type CustomerAgreement,
  type MarketId,
  StockMarketCode,
  type StockMarket,
} from '../shared/stock-records';

/** "SOURCE": where the prices come from. All others name their markets. */
export type AgreementId = 'SOURCE' | 'HK_SG' | MarketId;

export interface Agreement {
  readonly id: AgreementId;
  readonly markets: readonly StockMarket[];
}

/** By the keys of their names in the content. */
export const consentTextIds = {
  SOURCE: 'Hdr_ConsentText_ThirdPartyDisc',
  HK_SG: 'Hdr_ConsentText_HKSGTnC',
  HK: 'Hdr_ConsentText_HKTnC',
  SG: 'Hdr_ConsentText_SGTnC',
  US: 'Hdr_ConsentText_NASDAQTnC',
  SH: 'Hdr_ConsentText_SHTnC',
  SZ: 'Hdr_ConsentText_SZTnC',
} as const satisfies Readonly<Record<AgreementId, string>>;

/** Hong Kong and Singapore have the same terms. */
const groups: readonly (readonly MarketId[])[] = [['HK', 'SG'], ['US'], ['SH'], ['SZ']];

/**
 * Those that are missing, in the order in which he reads them. Where a market's terms are due, where its prices come from
 * is a part of them.
 */
export function agreementsDue({
  thirdPartyAgreementFlag,
  marketAgreementDetails,
}: CustomerAgreement): readonly Agreement[] {
  const isMissing = (id: MarketId) =>
    marketAgreementDetails.some((one) => one.stockMarket === StockMarketCode[id] && !one.marketAgreementFlag);
  const missing = groups.map((ids) => ids.filter(isMissing)).filter((ids) => ids.length > 0);
  const hasSource = thirdPartyAgreementFlag === false || (thirdPartyAgreementFlag && missing.length > 0);
  return [
    ...(hasSource ? [{ id: 'SOURCE', markets: [] } as const] : []),
    ...missing.map((ids) => ({
      id: ids.join('_') as AgreementId,
      markets: ids.map((id) => StockMarketCode[id]),
    })),
  ];
}

/** As the bank hears of them: of those that he was shown, and no others. */
export const agreedTo = (due: readonly Agreement[]) => ({
  ...(due.some(({ id }) => id === 'SOURCE') && { thirdPartyAgreementFlag: true }),
  stockMarkets: due.flatMap(({ markets }) => markets),
});

/** One after the other: it opens once he has agreed to all before it. */
export const canOpen = (
  { id }: Agreement,
  { due, given }: { readonly due: readonly Agreement[]; readonly given: readonly AgreementId[] },
): boolean =>
  due
    .slice(
      0,
      due.findIndex((one) => one.id === id),
    )
    .every((before) => given.includes(before.id));

/** Exchanges in the United States ask more of whoever sees their prices. */
export const asksInvestor = (due: readonly Agreement[]): boolean => due.some(({ id }) => id === 'US');

export const canConfirm = ({
  due,
  given,
  isPrivate,
  hasSigned,
}: {
  readonly due: readonly Agreement[];
  readonly given: readonly AgreementId[];
  readonly isPrivate: boolean;
  readonly hasSigned: boolean;
}): boolean => due.every(({ id }) => given.includes(id)) && (!asksInvestor(due) || (isPrivate && hasSigned));
