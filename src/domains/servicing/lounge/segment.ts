import type { CommonService } from '#core/market/common-service';
import { segments } from '#core/market/segments';
import type { CustomerProfile } from '#core/stores/customer-profile';

/** Whom the bank invites to the lounge. Customers of other segments can still follow a link to its events. */
export function loungeSegment(common: CommonService, profile?: CustomerProfile) {
  const segment = common.getCustomerSegment(profile?.customerSegment);
  return [segments.premium, segments.privateClient].find((one) => one === segment);
}
