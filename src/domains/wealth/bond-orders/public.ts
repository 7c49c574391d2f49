/** How far orders for bonds are, in the words of their list. */
export { statusOf } from './placed-orders';
export { default as bondOrderTexts } from './texts/ebonds.en.json';
