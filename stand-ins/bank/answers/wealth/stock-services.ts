/*
 * Supplies the brokerage entry under Wealth, settings for Singapore and Hong Kong, and PDF
 * documents about the service and its funds. For Hong Kong, the codes REVIEW_DUE and
 * INSUFFICIENT_FUNDS are mapped to buttons with the pages they lead to. Document paths are made
 * from the titles in `papers`: 'Fees and charges' becomes '/stock-documents/fees-and-charges.pdf',
 * so a new title also moves the document. Each PDF is built only when its function is called.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { stocks } from '#stand-ins/bank/books/stocks';
import { pdfOf } from '#stand-ins/bank/pdf';
import { keyFactsOf } from '#stand-ins/bank/stock-rows';

/** In words: numbers with decimals would have to be written in each market's way. */
const papers: Readonly<Record<string, readonly string[]>> = {
  'Fees and charges': [
    'Commission: two thousandths of what the shares are worth.',
    'Exchange fee: one ten-thousandth.',
    'Stamp duty in Hong Kong and mainland China: one thousandth.',
    'You see all fees before you confirm an order.',
  ],
  'Terms for orders': [
    'An order is carried out once its market is open, and somebody takes it at its price.',
    'Until then you can cancel it. What it may cost is kept in your account.',
    'What has not been carried out on its last day ends by itself.',
  ],
  'If you end the service': [
    'You can end it at any time. Please sell your shares first, or move them to another bank.',
    'Orders that wait are cancelled. Fees that you have paid are not paid back.',
  ],
};

/**
 * Chosen once, when the module loads. Each fund gets a document at the path that `keyFactsOf`
 * gives, so rows that link through the same function lead to it. These entries are spread after
 * the papers, and would replace one with an equal path.
 */
const funds = stocks.filter(({ isEtf }) => isEtf);

/** What customers read before they order shares, and the way to all that they can do with them. */
export const stockServices: Answers = {
  ways: [{ group: 'Wealth', label: 'All about shares', key: 'LVQ_STOCKSERVICES', shows: 'Brokerage' }],
  markets: {
    SG: { lumora: { specificRegionalConfig: { viewSpecificStockInformation: true } } },
    HK: {
      texts: {
        stockservice: {
          TradeNow: {
            List_TradeNow_PreprocessErrCodes_Mapping: {
              REVIEW_DUE: {
                btns: [{ label: 'Update form', type: 'primary', targetPage: 'lvq-pg-car-questions' }],
              },
              INSUFFICIENT_FUNDS: {
                xDirection: true,
                btns: [
                  {
                    label: 'See what waits for your money',
                    icon: 'c-history',
                    targetPage: 'LVQ_STOCKSERVICES_TRADESTATUS',
                    isLinkBtn: true,
                  },
                  { label: 'Sell others', type: 'primary', targetPage: 'LVQ_STOCKSERVICES_STOCKHOLDINGS' },
                  'Back to my order',
                ],
              },
            },
          },
        },
      },
      lumora: {
        specificRegionalConfig: {
          customerAcknowledgementEnabled: true,
          isStockExchangeCodeToBeDisplayed: true,
        },
      },
    },
  },
  documents: {
    ...Object.fromEntries(
      Object.entries(papers).map(([title, lines]) => [
        `/stock-documents/${title.toLowerCase().replaceAll(' ', '-')}.pdf`,
        () => pdfOf(title, lines),
      ]),
    ),
    ...Object.fromEntries(
      funds.map((fund) => [
        keyFactsOf(fund),
        () => pdfOf(fund.name, ['The fund follows an index. Its price moves with it, up and down.']),
      ]),
    ),
  },
};
