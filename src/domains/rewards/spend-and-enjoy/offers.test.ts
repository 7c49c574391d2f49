/*
 * Checks how the bank's consent text becomes a choice by email and by SMS.
 */
import { expect, it } from 'vitest';
import { carouselItems } from '#business/api/rewards-api';
import { optInFrom } from './offers';

/**
 * optInFrom reads the first value of the first carousel item, so the consent text has to be
 * wrapped that way.
 */
const promotions = (consents: string) => ({ carousels: [{ carouselItems: carouselItems({ consents }) }] });

// "Y", 1 and true count as agreed; "N", 0, null and a missing field don't.
it.each([
  ['{"zorvKYCAndComplianceDetails":{"okToEmail":"Y","okToSMS":"N"}}', true],
  ['{"zorvKYCAndComplianceDetails":{"okToEmail":"Y"}}', true],
  ['{"zorvKYCAndComplianceDetails":{"okToEmail":1,"okToSMS":0}}', true],
  ['{"zorvKYCAndComplianceDetails":{"okToEmail":true,"okToSMS":null}}', true],
  ['{"zorvKYCAndComplianceDetails":{}}', false],
  ['', false],
])('takes nobody to have agreed who has not: %s', (consents, byEmail) => {
  expect(optInFrom(promotions(consents))).toEqual({ byEmail, bySMS: false });
});
