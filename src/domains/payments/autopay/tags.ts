import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer } from '#lumora/builders';

/** By whom the money is collected: somebody with an account number, or a company. */
type TransType = 'pt2-autopay' | 'pt3-autopay';

/** Why the bank has not sent a list. */
export interface ListError {
  readonly errorCode: string;
  readonly errorMessage: string;
}

/** Of a list from which he chooses. */
export const listTag = (list: string, error?: ListError) =>
  error
    ? autopaySiteCatalyst(`${list}:error`, undefined, { error: { ...error, errorType: 'error' } })
    : autopaySiteCatalyst(list);

export const autopaySiteCatalyst = (
  suffix?: string,
  transType?: TransType,
  more?: SiteCatalystData['overwriteData'],
) =>
  dataLayer(
    ['hk:post-login:lumora:payments:autopay', suffix].filter(Boolean).join(':'),
    { pageCategory: 'post-login transaction page' },
    { ...(transType && { transaction: { transactionType: transType } }), ...more },
  );
