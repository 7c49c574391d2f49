import type { CustomerProfile } from '#core/stores/customer-profile';

/** Where the customer books a meeting with his relationship manager. The phone's key is "RMAPPOINTMENT". */
export const bookAppointment = 'rmappointment';

/** Somebody looks after the customer, and can be met. */
export const hasRelationshipManager = (profile?: CustomerProfile): boolean =>
  Boolean(profile?.customerAccountOffice);
