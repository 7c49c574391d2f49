/*
 * Checks that the fund search sends an investor without a valid profile to the risk profile of the
 * relationship he has chosen. Two relationships are served, of which only the one not chosen has a
 * rating still in force, so the message can show only if the search looks at the chosen one alone.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { WayBack } from '#core/app/way-back';
import { StepUp } from '#core/step-up/step-up';
import { show, startApp } from '#core/testing/screen';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { FindFunds } from './find-funds';

it('leads an investor to the risk profile of those for whom he searches, and not to any', async () => {
  const mutualFundAccountRelationship = ['own', 'joint'].map((relationshipId) => ({
    relationshipId,
    accountId: relationshipId,
    accountType: 'MF',
  }));
  const riskProfileList = [
    { relationshipId: 'own', riskRating: '4' },
    { relationshipId: 'joint', riskRating: '5', riskExpiryDate: '2020-01-01' },
  ];
  startApp({
    services: {
      'mutualFund/getRelationshipsAndAccounts': { mutualFundAccountRelationship },
      'wealthDashboard/investmentProfileSummaryForIRP': { riskProfileList },
    },
  });
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const leadOn = vi.spyOn(TestBed.inject(WayBack), 'leadOn').mockReturnValue();
  // The choice comes before the page is shown, because the page reads it while it finds the
  // rating.
  TestBed.inject(ChosenInvestor).choose({ relationshipId: 'joint' });
  const { nativeElement } = await show(FindFunds);
  const button = () => (nativeElement as HTMLElement).querySelector<HTMLElement>('.page-message button');
  // The button is drawn only after the texts and the relationships have arrived.
  await vi.waitFor(() => expect(button()).not.toBeNull());
  button()?.click();
  expect(leadOn).toHaveBeenCalledWith('risk-profile/customer-relationship-200?cloakedRelNo=joint');
});
