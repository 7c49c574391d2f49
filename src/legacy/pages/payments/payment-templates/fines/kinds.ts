/*
 * Titles for the government payments; the landing step lists them in this order.
 */
import type { GovernmentPayment } from '../road';
import { texts } from '../texts';

export const governmentTexts: Readonly<Record<GovernmentPayment, string>> = {
  govPaymentTypeGIBDD: texts.fines,
  govPaymentTypeTaxes: texts.taxes,
};
