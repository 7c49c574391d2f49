/** What the customer can ask of his relationship manager while he looks at his wealth. */
import { inject } from '@angular/core';
import { map, type Observable, shareReplay } from 'rxjs';
import { isYes } from '#base/told';
import { ManagerChat } from '#core/app/manager-chat';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever has a relationship manager can talk about his wealth on the live channel. */
    wealthAnalysis_chatWithRM: boolean;
    /** … and can book a meeting about it. */
    wealthAnalysis_bookAppointment: boolean;
  }
}

/** Relationship managers talk about wealth with the customers of these pricing groups. */
const groups: readonly (string | undefined)[] = ['GVGG00', 'GVGG01', 'GVGG02', 'GVGG03'];

interface ManagerOffer {
  readonly canChat: boolean;
  readonly canMeet: boolean;
}

export function managerOffer(): Observable<ManagerOffer> {
  const common = inject(CommonService);
  const store = inject(AppStore);
  const isOpen = (rule: 'wealthAnalysis_chatWithRM' | 'wealthAnalysis_bookAppointment') =>
    common.getFeatureRuleByKey(rule) === true &&
    groups.includes(store.getCustomerProfile()?.relationshipPricingGroup);
  return inject(ManagerChat).liveChatDataChanged$.pipe(
    map(({ talvaneSupported, isBookAppointmentSupported }) => ({
      canChat: isOpen('wealthAnalysis_chatWithRM') && isYes(talvaneSupported),
      canMeet: isOpen('wealthAnalysis_bookAppointment') && isYes(isBookAppointmentSupported),
    })),
    // A page offers both by one answer.
    shareReplay({ bufferSize: 1, refCount: true }),
  );
}

/** Whom he meets, as the screen where he books it wants it. */
export function meetingWith(store: AppStore) {
  const { rmUserIDs = '', rmName = '' } = store.getCustStore('LiveChat-rmData') ?? {};
  return { RMSOEID: rmUserIDs, RMNAME: rmName };
}
