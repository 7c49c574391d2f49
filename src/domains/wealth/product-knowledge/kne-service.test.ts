/*
 * Checks that missingIn picks the fund or the bond by where the customer comes from, and nothing
 * when KNEValid isn't 'false' or the product is known.
 */
import { expect, it } from 'vitest';
import { type KneProductEntry, missingIn } from './kne-service';

const products = ['MFD', 'BND'].map(
  (productCategory) => ({ productCategory, knowledgeFlag: false }) as KneProductEntry,
);
const [fund, bond] = products;

it.each([
  { KNEValid: 'false', fromECD: false, missing: fund },
  { KNEValid: 'false', fromECD: true, missing: bond },
  { KNEValid: undefined, fromECD: false, missing: undefined },
])('wants the product that the customer was buying: $KNEValid, $fromECD', ({ missing, ...entry }) => {
  // toBe wants the very entry from products, not an equal copy.
  expect(missingIn(products, entry)).toBe(missing);
  const known = products.map((product) => ({ ...product, knowledgeFlag: true }));
  expect(missingIn(known, entry)).toBeUndefined();
});
