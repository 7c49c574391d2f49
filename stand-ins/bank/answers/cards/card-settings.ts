/*
 * Lets customers switch contactless payments, quick pass and use abroad on a credit card in use.
 * Each service runs behind protect and through turn, which finds the card, reads isOn and leaves
 * the rest to a small function. Those functions refuse by throwing before they change anything.
 * The first two switches are kept by switchesOf, while use abroad is a span of days on the card
 * itself.
 */
import * as v from 'valibot';
import { addDays, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { longestStay } from '#stand-ins/bank/books/abroad';
import { decimalText } from '#stand-ins/bank/books/amounts';
import type { Account } from '#stand-ins/bank/books/records';
import { contactlessLimit, switchesOf, worksAbroad } from '#stand-ins/bank/card-settings';
import { cardInUse } from '#stand-ins/bank/cards';
import { countryOf } from '#stand-ins/bank/markets';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Makes a new refusal for each throw, so that no error object is shared between calls.
 */
const notAllowed = () => new Refusal('NOT_ALLOWED', "This can't be changed on this card.");

/** Turns something on a card that is in use. */
const turn = (change: (card: Account, isOn: boolean, call: ServiceCall) => void) => (call: ServiceCall) => {
  // The card is found and isOn parsed before the change runs, so a value that isn't a boolean
  // alters nothing.
  change(cardInUse(call), v.parse(v.boolean(), call.body['isOn']), call);
  return {};
};

/**
 * Offered in every market. The lists for HK and SG repeat these and add their own, so a link added
 * here reaches them too.
 */
const links = ['cardDetails', 'statements', 'decreaseLimit', 'permanentIncrease', 'temporaryIncrease'];

/** What customers settle for one of their credit cards. */
export const cardSettings: Answers = {
  ways: [{ group: 'Cards', label: 'Card settings', key: 'CARDSETTINGS', shows: 'Card settings' }],
  rules: {
    featureRules: { cardSettingsLinks: links },
    // The Cashback Card.
    texts: { postlogin: { Settings100: { WhiteCardLogoList: ['103'] } } },
  },
  markets: {
    HK: { featureRules: { cardSettingsLinks: [...links, 'supplementaryCard', 'notPresentLimit'] } },
    SG: { featureRules: { cardSettingsLinks: [...links, 'supplementaryCard', 'refund'] } },
  },
  services: {
    'cards/contactless': protect(
      'authentication/Contactless',
      turn((card, isOn, { body, market }) => {
        // The call must name the limit that the customer saw: the present one when switching on,
        // "0" when switching off. It is checked but not stored.
        const limit = isOn ? decimalText(contactlessLimit(card, market), card.currency) : '0';
        // Compares text, so the caller has to send the limit exactly as decimalText writes it; the
        // same amount written otherwise is refused.
        if (body['limit'] !== limit)
          throw new Refusal(
            'BAD_LIMIT',
            'The limit for contactless payments has changed. Please look at it again.',
          );
        switchesOf(card).isContactless = isOn;
      }),
    ),
    'cards/quickPass': protect(
      'authentication/CardSettings200',
      turn((card, isOn, { market }) => {
        // Checks the market before looking at isOn, so outside HK switching off is refused as
        // well.
        if (countryOf(market) !== 'HK') throw notAllowed();
        switchesOf(card).isQuickPass = isOn;
      }),
    ),
    'cards/overseasUsage': protect(
      'authentication/CardSettings200',
      turn((card, isOn) => {
        if (!worksAbroad(card)) throw notAllowed();
        // The span begins today and ends longestStay days later. Switching on again starts it
        // afresh, and switching off removes it at once.
        if (isOn) card.abroad = { from: today(), to: addDays(today(), longestStay) };
        else delete card.abroad;
      }),
    ),
  },
};
