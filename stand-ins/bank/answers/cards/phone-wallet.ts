import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { notYours } from '#stand-ins/bank/books/books';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';

const event = v.object({
  eventType: v.literal('ACTIVATE_CARD'),
  userDefinedEventType: v.literal('WJQ_CARD_APPLEPAY'),
});

/** The bank finds nothing against any customer. Each kind of card has a step-up of its own. */
const analysis = (request: v.GenericSchema) =>
  protect(['authentication/AddApplePay', 'authentication/AddApplePayADADC'], ({ body }: ServiceCall) => {
    v.parse(request, body);
    return {};
  });

/** Cards on their way into the phone's wallet, which is the phone's own. */
export const phoneWallet: Answers = {
  rules: { featureRules: { isapplePayDCenabled: true, isFlashdcSpeedbumpEnabled: true } },
  markets: {
    HK: {
      featureRules: { isApplePayDCConsumerConsentRequired: true, addNewApplePayCCSiteCatalystParam: true },
    },
    SG: { featureRules: { isFlashdcSpeedbumpEnabled: false, isApplePayAdaSpeedbumpDisabled: true } },
  },
  ways: [
    { group: 'Cards', label: "Cards in the phone's wallet", key: 'applePayDc', shows: "Your phone's wallet" },
  ],
  documents: {
    '/public/card-wallet-terms.pdf': () =>
      pdfOf("Cards in your phone's wallet", [
        "The maker of your phone's wallet learns the name and the number of your card.",
        'You can take the card out of the wallet at any time.',
      ]),
  },
  forms: {
    'applepayDCOtpValidation/ktro_common_noForm': {
      /** The wallet's code begins with the last digits of the card. */
      '': ({ customer: { books }, fields }) => {
        const [digits = ''] = String(fields['rqParam']).split('-');
        const cards = [...books.debitCards, ...books.accounts('card', 'payLater')];
        if (digits.length !== 4 || !cards.some(({ number }) => number.endsWith(digits))) throw notYours();
        return {};
      },
    },
  },
  services: {
    'fraudAnalysis/inquire': analysis(v.object({ FraudAnalysisInquiryRequest: event })),
    'fraudAnalysis/transmit': analysis(event),
  },
};
