/*
 * Runs insurance calls against a test bank, one test for each entry of a table. An entry holds the
 * call, what it should answer and, where the call changes something, what the bank should have
 * afterwards. Each test signs on at a freshly started bank before it tries its entry.
 */
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { it } from 'vitest';
import { behindStepUp, type Deed, signOnAt, tryDeed } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { DiscoveryApi } from './discovery/discovery';
import { NeedsProfiles } from './protection-needs/needs';
import { Enrolments } from './shared/enrolments';

/**
 * Set by each test before its entry runs. The table reads it inside functions only, so it can be
 * built while there is no customer yet.
 */
let customer: ReturnType<BankBeside['customer']>;

const api = <Api>(type: Type<Api>): Api => TestBed.inject(type);

const deeds: Readonly<Record<string, Deed>> = {
  getAfterOtpCall: {
    ask: () => behindStepUp('InsuranceBundle', () => api(Enrolments).getAfterOtpCall()),
    told: {},
    changes: [() => customer.letters[0]?.code, 'INSURANCE_BUNDLE'],
  },
  getHkZurichAfterOtpCall: {
    ask: () => behindStepUp('InsuranceBundle', () => api(Enrolments).getHkZurichAfterOtpCall()),
    told: {},
    changes: [() => customer.letters[0]?.code, 'INSURANCE_ENROLMENT'],
  },
  getUpdateFNASg: {
    // The service joins the codes into one string, so A and B are kept as "A,B".
    ask: () => api(NeedsProfiles).getUpdateFNASg({ apiCodes: ['A', 'B'], maritalCode: 'M' }),
    told: {},
    changes: [() => customer.needs, { codes: 'A,B', maritalStatus: 'M' }],
  },
  getDiscoveryOffer: {
    ask: () => api(DiscoveryApi).getDiscoveryOffer(),
    told: { recommendedOffers: [{ contentId: 'Creditshield' }] },
  },
};

it.each(Object.entries(deeds))('%s', async (_, deed) => {
  const bank = await signOnAt(await startBankBeside({ customer: 'demo-services' }), codeByMessage);
  customer = bank.customer('demo-services');
  await tryDeed(deed);
});
