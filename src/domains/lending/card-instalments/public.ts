export { EppBookingService } from './epp-booking-service';
export { InstalmentEntries } from './instalment-entries';
export { PlanFigures } from './parts/plan-figures';
