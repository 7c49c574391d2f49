export { EppBookingService, type EppInsight } from './epp-booking-service';
export { FurtherOffers } from './further-offers';
export { InstalmentEntries } from './instalment-entries';
export { PlanFigures } from './parts/plan-figures';
export { RepaymentSchedule } from './parts/repayment-schedule';
export { figuresOf } from './plan-rows';
export {
  type Booking,
  type Conversion,
  type EppPlan,
  keptAmong,
  longestOf,
  type Review,
  type ScheduleRow,
} from './plans';
export { instalmentRules } from './rules';
export {
  conversionOf,
  isLocked,
  isTooLittle,
  leastTotal,
  limitsOf,
  mostOf,
  partOf,
  toggled,
} from './selection';
export { default as instalmentTexts } from './texts/instalments.en.json';
