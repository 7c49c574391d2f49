import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { switchMap } from 'rxjs';
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { behindStepUp, type Deed, signOnAt, tryDeed } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { DirectDebits } from './giro-instructions/direct-debits';
import { Banks } from './shared/banks';
import { LimitsApi } from './transfer-limits/limits-api';

const api = <Api>(type: Type<Api>): Api => TestBed.inject(type);

const deeds: Readonly<Record<string, Deed>> = {
  getTransferLimitInquiry: {
    ask: () => api(LimitsApi).getTransferLimitInquiry(),
    told: {
      bankLimitCheck: expect.arrayContaining([
        {
          limitType: 'TAXPAY',
          minimumAmount: '1,000',
          maximumAmount: '1,200,000',
          defaultAmount: '300,000',
        },
      ]),
      customerLimitCheck: [],
    },
  },
  callLimitApi: {
    // The limit is set behind the step-up, and switchMap asks for the limits only after that. So
    // the expectation is about what the bank reports afterwards: '50000' goes out and '50,000'
    // comes back.
    ask: () =>
      behindStepUp('manageTransferLimit', () =>
        api(LimitsApi).callLimitApi('TAXPAY', '50000' as Decimal),
      ).pipe(switchMap(() => api(LimitsApi).getTransferLimitInquiry())),
    told: {
      customerLimitCheck: expect.arrayContaining([
        { customerCurrentLimitType: 'TAXPAY', customerCurrentLimitAmount: '50,000' },
      ]),
    },
  },
  getBankList: {
    ask: () => api(Banks).getBankList(),
    told: [{ bankIdentifierCode: 'FERNXX21', bankName: 'Fernhill Bank' }, {}, {}, {}],
  },
  getDirectDebitList: {
    ask: () => api(DirectDebits).getDirectDebitList('DD'),
    told: {
      authorizationList: [
        { creditorName: 'Riverside Water' },
        { creditorName: 'City Power' },
        { creditorName: 'Lantern Bay Sailing Club', enrollmentStatus: 'CANCELLED' },
      ],
    },
  },
};

it.each(Object.entries(deeds))('%s', async (_, deed) => {
  // The bank has to be up before the sign-on, which takes it as its argument. It is started per
  // case: the first deed expects no customer limits, while callLimitApi sets one.
  await signOnAt(await startBankBeside({ customer: 'demo-services' }), codeByMessage);
  await tryDeed(deed);
});
