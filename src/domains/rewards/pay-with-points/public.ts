export { isAsGoodAsMoney } from '../shared/currencies';
export { earnedWords } from '../shared/earned-words';
export { ConfirmSheet } from './confirm-sheet';
export { PayWithPointsService } from './pay-with-points-service';
export { type PaidPart, paymentBy } from './payment';
export { payWithPoints, withCard } from './routes';
export { earnedUnits } from './units';
export { paysByItself } from './ways-on';
