/*
 * Checks whom the page of the current profile names as the investor: the user alone, or together
 * with the names on the account when it is held jointly.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { show, startApp } from '#core/testing/screen';
import { riskProfileRoad } from '../road';
import { CurrentProfile } from './profile';

// Both rows get the same account names, so the first one also proves that these are left out for a
// single holder.
it.each([
  [false, 'Jordan'],
  [true, 'Jordan·Together'],
])('says whose profile it is, held with others: %s', async (isJoint, investor) => {
  const profilingAnswer = [{ answerId: 'A', answerDescription: 'Grow' }];
  const profilingQuestionaire = [{ questionId: 'Q', sequenceNumber: 2, profilingAnswer }];
  startApp({ services: { 'riskProfile/riskProfileInquiry': { riskRating: 3, profilingQuestionaire } } });
  // Has to come before show(), because the page reads the user name only once, while it is being
  // made.
  TestBed.inject(AppStore)._setCustomerProfile({ welcomeMessage: { userName: 'Jordan' } });
  riskProfileRoad.state.relationship = { relationshipId: 'r', isJoint, accountNames: 'Together' };
  const { nativeElement } = await show(CurrentProfile);
  const page = nativeElement as HTMLElement;
  // Polls because the page fills only after its texts and the profile have arrived. All white
  // space is taken out first, which is why the expected separator has no spaces around it.
  await expect.poll(() => page.textContent.replaceAll(/\s+/g, '')).toContain(`For${investor}Yourgoal`);
});
