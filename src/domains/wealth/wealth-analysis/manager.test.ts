/*
 * Checks managerOffer against a table of pricing groups, feature rules and manager data. Each row
 * sets up an injector with three stubbed services, subscribes once and compares all that was
 * emitted with the expected offer.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { ManagerChat } from '#core/app/manager-chat';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { managerOffer } from './manager';

const both = { talvaneSupported: true, isBookAppointmentSupported: true };
const rules = { wealthAnalysis_chatWithRM: true, wealthAnalysis_bookAppointment: true };

// A group outside the list, or none, closes both offers; a missing rule or a missing support flag
// closes only the offer that it belongs to.
it.each([
  ['GVGG03', rules, both, { canChat: true, canMeet: true }],
  ['GVGG04', rules, both, { canChat: false, canMeet: false }],
  [undefined, rules, both, { canChat: false, canMeet: false }],
  ['GVGG00', { wealthAnalysis_chatWithRM: true }, both, { canChat: true, canMeet: false }],
  ['GVGG00', rules, { isBookAppointmentSupported: true }, { canChat: false, canMeet: true }],
  ['GVGG00', rules, {}, { canChat: false, canMeet: false }],
])('offers the customers of %s, by %j and %j: %j', (relationshipPricingGroup, open, manager, expected) => {
  const getFeatureRuleByKey = (rule: string) => Reflect.get(open, rule) as unknown;
  TestBed.configureTestingModule({
    providers: [
      { provide: AppStore, useValue: { getCustomerProfile: () => ({ relationshipPricingGroup }) } },
      { provide: CommonService, useValue: { getFeatureRuleByKey } },
      { provide: ManagerChat, useValue: { liveChatDataChanged$: of(manager) } },
    ],
  });
  // The stub emits synchronously, so the calls can be compared at once. The nested array also
  // demands that there was exactly one answer.
  const heard = vi.fn();
  TestBed.runInInjectionContext(managerOffer).subscribe(heard);
  expect(heard.mock.calls).toEqual([[expected]]);
});
