export { machineIn } from './readers';
export { cashRoad, openCashAt, steps as cashSteps } from './road';
