import { dataLayer } from '#lumora/builders';

/** By whom the money is collected: somebody with an account number, or a company. */
type TransType = 'pt2-autopay' | 'pt3-autopay';

export const autopaySiteCatalyst = (suffix?: string, transType?: TransType) =>
  dataLayer(
    ['hk:post-login:lumora:payments:autopay', suffix].filter(Boolean).join(':'),
    { pageCategory: 'post-login transaction page' },
    transType && { transaction: { transactionType: transType } },
  );
