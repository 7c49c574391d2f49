import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { lastAnswers } from './answers';
import { RiskProfileService } from './risk-profile-service';

it('renews a profile also where the bank asks neither for work, income nor currencies', async () => {
  const bank = startAppAt(await startBankBeside({ customer: 'demo-wealth' }));
  // Each match takes the comma after the list with it, so what remains is still valid JSON.
  const lists = /"(sourceOfIncome|employmentStatus|investmentCurrencies)":\[.*?\],/g;
  const answer: typeof fetch = async (address, request) => {
    const reply = await bank.fetch(address, request);
    // A body can be read only once, so the edited text goes into a new `Response`; other replies
    // pass untouched.
    return (address as string).includes('riskProfileInquiry')
      ? new Response((await reply.text()).replace(lists, ''))
      : reply;
  };
  vi.stubGlobal('fetch', answer);
  const service = TestBed.inject(RiskProfileService);
  const [own] = await firstValueFrom(service.apiCustomerRelationshipList());
  const profile = await firstValueFrom(service.getProfile(own!));
  // Lists missing from the reply become empty ones, and the service then leaves those fields out
  // of its request.
  expect(profile.employmentStatuses).toEqual([]);
  const rated = service.apiRiskProfileUpdatePreprocess(own!, lastAnswers(profile));
  expect(await firstValueFrom(rated)).toMatchObject({ riskRating: expect.any(String) as string });
});

it('gives the bank back what was answered to a question that no page asks', async () => {
  const bank = startAppAt(await startBankBeside({ customer: 'demo-wealth' }));
  const sent: string[] = [];
  // Sequence number 12 belongs to no page, so the chosen "B" ends up in `otherAnswers`. The
  // fragment ends in a comma because the bank's own questions follow it.
  const unasked =
    '"profilingQuestionaire":[{"questionId":"NEW","sequenceNumber":12,' +
    '"profilingAnswer":[{"answerId":"A"},{"answerId":"B","selectedFlag":true}]},';
  const answer: typeof fetch = async (address, request) => {
    if ((address as string).includes('riskProfilePreprocess')) sent.push(request?.body as string);
    const reply = await bank.fetch(address, request);
    return (address as string).includes('riskProfileInquiry')
      ? new Response((await reply.text()).replace('"profilingQuestionaire":[', unasked))
      : reply;
  };
  vi.stubGlobal('fetch', answer);
  const service = TestBed.inject(RiskProfileService);
  const [own] = await firstValueFrom(service.apiCustomerRelationshipList());
  const profile = await firstValueFrom(service.getProfile(own!));
  await firstValueFrom(service.apiRiskProfileUpdatePreprocess(own!, lastAnswers(profile)));
  // Compared as text, so the order of the two keys counts.
  expect(sent.join()).toContain('{"questionId":"NEW","answerId":"B"}');
});
