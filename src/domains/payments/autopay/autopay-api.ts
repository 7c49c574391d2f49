/*
 * Fetches merchants and banks in parts, and turns each reply into entries plus the index at which
 * the next part starts. The class keeps no index itself: a caller hands back the one it got last
 * to have the following part.
 */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import { listedOrNone } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import type { Merchant } from '../direct-debits/public';
import type { Bank } from '../shared/banks';
import type { Part } from '../shared/parts';

/** Who can collect money, and where: page by page. */
@Injectable({ providedIn: 'root' })
export class AutopayApi extends ApiBase {
  /** Those with these words in their names, if there are any words. */
  getMerchantListDetails(merchantName: string, nextStartIndex?: string) {
    // An empty search text becomes undefined, so it is not sent as a name to look for.
    const query = { merchantName: merchantName || undefined, nextStartIndex };
    return this.call('payments/getMerchantListDetails', { query }).pipe(
      map(({ merchantInformationList, nextStartIndex: next }): Part<Merchant> => ({
        entries: listed('merchantID', merchantInformationList).map((one) => ({
          merchantID: one.merchantID,
          merchantName: one.merchantName ?? one.merchantID,
        })),
        nextStartIndex: next,
      })),
    );
  }

  /**
   * Popular banks come first within a part. A bank without a value is shown by its code.
   */
  getBankList(nextStartIndex?: string) {
    const query = { beneficiaryType: 'HKD', nextStartIndex } as const;
    return this.call('payments/BeneficiaryBankDetails', { query }).pipe(
      // The popular ones may come apart, as for transfers.
      map(({ popularBanks, otherBanks, nextStartIndex: next }): Part<Bank> => ({
        entries: [...listedOrNone('apiDesc', popularBanks), ...listed('apiDesc', otherBanks)].map(
          ({ apiDesc, value }) => ({ bankIdentifierCode: apiDesc, bankName: value ?? apiDesc }),
        ),
        nextStartIndex: next,
      })),
    );
  }
}
