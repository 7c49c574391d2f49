export { EppBookingService } from './epp-booking-service';
export { InstalmentEntries } from './instalment-entries';
