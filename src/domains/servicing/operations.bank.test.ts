import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { switchMap } from 'rxjs';
import { it } from 'vitest';
import { today } from '#base/days';
import { behindStepUp, type Deed, signOnAt, tryDeed } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { seatsOf } from '#stand-ins/bank/books/events';
import type { UserId } from '#stand-ins/bank/books/people';
import { partnersOf } from '#stand-ins/bank/books/third-parties';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { usualMarket } from '#stand-ins/bank/markets';
import { DataSharing } from './data-sharing/consents';
import { Seminars } from './lounge/bookings';
import { AccountOfficers } from './lounge/manager/account-officers';
import { ThirdParties } from './open-banking/third-parties';

/**
 * Set by each test before its deed is tried. The `changes` functions read it only when they are
 * called, so the table can be built before there is a bank.
 */
let customer: ReturnType<BankBeside['customer']>;

/**
 * Called only inside `ask`, so nothing is injected while the table is being built.
 */
const api = <Api>(type: Type<Api>): Api => TestBed.inject(type);

const deeds: Readonly<Record<string, Deed & { readonly by?: UserId }>> = {
  getOutgoingAuthorizedPartners: {
    ask: () => api(DataSharing).getOutgoingAuthorizedPartners('active'),
    told: [{ consumerClientId: 'budget-bee', consumerName: 'Budget Bee' }],
  },
  apiRevokeThirdPartyeConsent: {
    // The archived list is requested only after the revocation has answered, and `told` is
    // compared with that list, not with the revocation's own reply.
    ask: () =>
      api(ThirdParties)
        .apiRevokeThirdPartyeConsent('budget-bee')
        .pipe(switchMap(() => api(DataSharing).getOutgoingAuthorizedPartners('archived'))),
    told: [{ consumerClientId: 'budget-bee', revokedDate: today() }],
    changes: [() => partnersOf({ customer, market: usualMarket }).size, 0],
  },
  getRMDetails: {
    by: 'demo-wealth',
    ask: () => behindStepUp('RMIntro', () => api(AccountOfficers).getRMDetails()),
    told: { name: 'Ellis Warrick' },
  },
  getSeminarBookings: {
    ask: () => api(Seminars).getSeminarBookings(),
    told: {
      seminars: [{ webinarIndicator: 'Y' }, { seminarId: 'S-301', bookingStatus: 'IA' }, {}, {}, {}],
      attendedSeminarsCount: 2,
    },
  },
  updateSeminarBooking: {
    // The seats are sent as the text '2', while the books hold the number 2.
    ask: () =>
      api(Seminars).updateSeminarBooking({
        seminarId: 'S-301',
        seatsCount: '2',
        seminarStatus: 'EXPLORE',
        bookingStatus: 'IB',
        version: 1,
        guestDetails: [{ countryCode: '+65', mobileNumber: '81234567' }],
      }),
    told: {},
    changes: [() => seatsOf(customer).get('S-301')?.count, 2],
  },
};

// `by` is taken out here, so the rest of the row is the deed alone; rows without it sign on as
// demo-services.
it.each(Object.entries(deeds))('%s', async (_, { by = 'demo-services', ...deed }) => {
  const bank = await signOnAt(await startBankBeside({ customer: by }), codeByMessage);
  customer = bank.customer(by);
  await tryDeed(deed);
});
