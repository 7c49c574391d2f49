/** What every order for a bond has between its form and its review, and why the bank may take it from nobody. */
export { OrderRefusal } from './parts/order-refusal';
export { OrderWarnings } from './parts/order-warnings';
/** What the road of an order has among its asides. */
export { asides } from './road';
export { mostSettled, preferring } from './settlement';
export { acknowledged, acknowledgedChange, isAfterHours, isForNextDay } from './warnings';
