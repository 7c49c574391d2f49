export type { Machine } from './machine';
export { cashRoad, openCashAt, steps as cashSteps } from './road';
