export { PayWithPointsService } from './pay-with-points-service';
