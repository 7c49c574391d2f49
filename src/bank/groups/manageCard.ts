import { amount, flag, id, loose, maybe, text, word } from '../fields';
import { addressParts } from '../records/contact-details';
import type { ServiceRows } from '../rows';

/** Masked. */
const newCard = { displayCardNumber: text };

/** Credit cards and debit cards alike, whoever holds them. */
export const manageCard = {
  /** All cards, with what the customer can do where one is lost or has to be replaced. */
  'manageCard/cardListing': {
    /** With the cards that others have on the customer's accounts. */
    body: { withSupplementary: maybe(flag) },
    reply: {
      /** Both "Y", in any case of letters: the cards move to another network, to which he has to agree. */
      cardMigrationEligibilityIndicator: text,
      migrationIndicator: text,
      cardDetails: [
        {
          cardId: id,
          cardName: text,
          /** Its last digits, behind a mask. */
          cardNumber: text,
          /** Ends in the card's logo code, which also follows the first "_". */
          cardImageName: text,
          subCardType: word('CREDIT', 'SUPPLEMENTARY', 'DEBIT'),
          /** Who holds it, where that is somebody else, and what he can spend unless it is the whole limit. */
          cardMember: text,
          spendingLimit: { amount, currencyCode: text },
          cardStatus: text,
          /** "INACTIVE": it waits to be activated. */
          localCardActivationIndicator: word('ACTIVE', 'INACTIVE'),
          /** "NEWLY_ONBOARDED_CARD": it takes the place of no other. */
          cardIssueReason: text,
          /** False: the customer has had no plastic card yet. */
          plasticActivatedFlag: loose,
          /** False: it was reported lost, and no other has taken its place. */
          lostStolenReplacedFlag: loose,
          /** "REPORT_LOST_STOLEN": the customer can report it, and have it replaced. */
          cardFunctionsAllowed: [{ cardFunction: text }],
        },
      ],
    },
  },

  /** Which cards get one of another network when they are replaced: those that are "ELIGIBLE". */
  'manageCard/visaMigration': { reply: [{ primaryCardNumber: id, migrationIndicator: text }] },

  /** Where new cards go, and what they cost. Wants the step-up ("authentication", "ReplaceCard400"). */
  'manageCard/replacementAddressFee': {
    body: { cardIds: [text] },
    reply: {
      controlFlowId: text,
      currencyCode: text,
      totalDeliveryCost: amount,
      /** Such as "5 working days". */
      deliveryPeriod: text,
      /** `overseas`: it goes abroad. */
      cards: [{ cardId: id, fee: amount, address: addressParts, overseas: loose }],
    },
  },

  /**
   * "BLOCK" blocks the cards, "REPLACE" orders what `replacementAddressFee` has told of, and "BLOCK_AND_TRANSFER" gives
   * a card for paying later another number at once.
   */
  'manageCard/reportLostReplace': {
    body: {
      replacementIndicator: word('BLOCK', 'REPLACE', 'BLOCK_AND_TRANSFER'),
      cardIds: maybe([text]),
      controlFlowId: maybe(text),
      cardId: maybe(text),
    },
    reply: {
      /** "SUCCESS" for each card that was helped, or why it wasn't. Without a word on single cards, all were. */
      results: [{ cardId: id, resultCode: text, newCard }],
      newCard,
    },
  },
} as const satisfies ServiceRows;
