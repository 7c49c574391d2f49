import type { Answers } from '#stand-ins/bank/answer';
import { seatsOf, takeSeats } from '#stand-ins/bank/books/events';
import { managerOf, officeOf } from '#stand-ins/bank/books/relationship-managers';
import { pricingGroup } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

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
    'networkEvent/update': ({ customer, body }) => {
      const { seminarId, seatsCount, bookingStatus, version } = body;
      const id = String(seminarId);
      // A booking that is cancelled gives all its seats back.
      takeSeats(customer, id, bookingStatus === 'IC' ? 0 : Number(seatsCount), version);
      return { seminarId: id, bookingStatus, version: seatsOf(customer).get(id)?.version };
    },
  },
};
