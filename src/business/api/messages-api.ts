import { inject, Injectable } from '@angular/core';
import { CommonService } from '#core/market/common-service';
import { ApiBase } from './api-base';

/** The bank fills its template of this code in with the notes. */
interface Alert {
  readonly messageCode: string;
  readonly notes: readonly { readonly name: string; readonly value: string }[];
  /** Without one, the message goes to the address that the bank has. */
  readonly emailAddress?: string;
  readonly customerReferenceId?: string;
  readonly relationshipPricingGroup?: string;
}

/** What the bank writes to its customers. */
@Injectable({ providedIn: 'root' })
export class MessagesApi extends ApiBase {
  private readonly common = inject(CommonService);

  /** The bank sends an e-mail, in the customer's language where it has that, else in English. */
  notifyAlert({ customerReferenceId = '', relationshipPricingGroup = '', ...alert }: Alert) {
    const isChinese = this.common.getCurrentLocale().toLowerCase().startsWith('zh');
    const eAlertLanguageCode = isChinese ? 'TRADITIONAL_CHINESE' : 'ENGLISH';
    return this.call('mutualFund/notifyAlert', {
      body: { ...alert, customerReferenceId, relationshipPricingGroup, eAlertLanguageCode },
    });
  }
}
