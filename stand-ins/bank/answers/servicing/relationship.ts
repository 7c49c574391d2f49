import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { events, seatsOf, takeSeats } from '#stand-ins/bank/books/events';
import { managerOf, officeOf } from '#stand-ins/bank/books/relationship-managers';
import { pricingGroup } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

function bookings({ customer }: ServiceCall) {
  const seminars = events.map(({ id, name, about, speaker, venue, date }) => {
    const { count = 0, version = 1 } = seatsOf(customer).get(id) ?? {};
    return {
      seminarId: id,
      seminarName: name,
      seminarDescription: about,
      seminarLecturerSpeaker: speaker,
      seminarStatus: 'OPEN',
      bookingStatus: count > 0 ? 'IB' : 'IA',
      seatsCount: count,
      version,
      startDateTime: `${date}T18:00:00`,
      endDateTime: `${date}T19:30:00`,
      ...(venue ? { seminarVenueDetails: venue } : { webinarIndicator: 'Y' }),
    };
  });
  const bookedSeminarsCount = seminars.filter(({ seatsCount }) => seatsCount > 0).length;
  return { seminars, bookedSeminarsCount, attendedSeminarsCount: 0 };
}

/** Who looks after the customer, and the events to which he is invited. */
export const relationship: Answers = {
  services: {
    'rmIntroDetail/getRMDetails': ({ customer, query }) => {
      const manager = managerOf(customer);
      if (!manager) return {};
      const office = officeOf(customer);
      const isRight =
        query.get('domicileAccountOfficerCode') === office?.customerAccountOffice &&
        query.get('domicileBranchCode') === office.branchCode &&
        query.get('domicileDepartmentCode') === office.deptCode &&
        query.get('relationshipPricingGroup') === pricingGroup;
      if (!isRight) throw new Refusal('NO_SUCH_OFFICE', 'Nobody looks after customers there.');
      return {
        accountOfficerUserId: manager.id,
        accountOfficerName: manager.name,
        accountOfficerPhoneNumber: manager.phone,
        accountOfficerEmailAddress: `${manager.name.replace(' ', '.')}@example.com`.toLowerCase(),
      };
    },
    'networkEvent/bookings': bookings,
    'networkEvent/update': ({ customer, body }) => {
      const { seminarId, seatsCount, bookingStatus, version } = body;
      const id = String(seminarId);
      // A booking that is cancelled gives all its seats back.
      takeSeats(customer, id, bookingStatus === 'IC' ? 0 : Number(seatsCount), version);
      return { seminarId: id, bookingStatus, version: seatsOf(customer).get(id)?.version };
    },
  },
};
