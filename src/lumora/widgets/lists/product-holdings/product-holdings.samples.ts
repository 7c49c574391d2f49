/*
 * Sample data for the holdings widget: one product with a shown description and dated amounts, and
 * one with named holdings and no description, so that both kinds of line under a product's name
 * are drawn.
 */
import { samplesOf } from '../../../samples/sample';
import { ProductHoldings } from './product-holdings';

export const samples = samplesOf(ProductHoldings, {
  Holdings: {
    products: [
      {
        productType: 'Deposits',
        productDesc: 'Balances at the end of each month',
        productDescShow: true,
        productDetails: [
          {
            productName: 'Everyday Savings',
            amount: [
              { date: '31 October', amount: 'USD 8,120.40' },
              { date: '30 November', amount: 'USD 8,655.15' },
            ],
          },
        ],
      },
      {
        productType: 'Investments',
        productDetails: [
          {
            productName: 'Fund account',
            holdings: [{ name: 'Tessaly Global Bond', value: 'USD 14,300.00' }],
          },
        ],
      },
    ],
  },
});
