export { ConfirmSheet } from './confirm-sheet';
export { PayWithPointsService } from './pay-with-points-service';
export { type PaidPart, paymentBy } from './payment';
export { payWithPoints, withCard } from './routes';
export { paysByItself } from './ways-on';
