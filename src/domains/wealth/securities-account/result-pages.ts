/*
 * Shows how the order ended. A booked account and added markets share one ending, built from the
 * same live answers on documents, payers and trading. An application that isn't booked gets its
 * title and text from its status instead.
 */
import { call, details, heading, leave, onlyIf, resultPage, tagged, toScreen, way } from '#lumora/builders';
import { add, documents, result, start } from './steps';
import * as tags from './tags';
import { text } from './texts';

/** What the customer can do with the account from now on, and what the bank still needs for it. */
const ending = {
  message: result.whenToTrade,
  blocks: [
    way(text.Way_Documents, call(result.bringDocuments, { documents }), {
      icon: 'c-document',
      note: text.Way_Documents_Note,
      when: result.lacksDocuments,
    }),
    heading(text.Hdr_Payers),
    details(result.openedFor),
  ],
  done: [text.Btn_Done, tagged(result.leaveTag, leave)],
  also: [text.Btn_Trade, tagged(result.tradeTag, toScreen('TRADENOW')), { when: result.canTrade }],
} as const;

/**
 * The tag reads the opened application, which is there whenever isBooked holds.
 */
export const opened = resultPage({
  title: text.Hdr_Opened,
  tag: result.getAccConfirmation,
  entry: onlyIf(result.isBooked, start),
  ...ending,
});

export const added = resultPage({
  title: text.Hdr_Added,
  entry: onlyIf(result.hasAdded, add),
  ...ending,
});

/**
 * The entry holds for every status but BOOKED, so it can't tell the two pages below apart; the
 * outcome of review.submit picks one.
 */
const notOpened = {
  title: result.whereItStands,
  tag: result.getAccConfirmation,
  entry: onlyIf(result.isNotOpened, start),
  message: result.howItStands,
  done: [text.Btn_Done, tagged(tags.endings.leaveWaiting, leave)],
} as const;

export const lookedAt = resultPage({ kind: 'pending', ...notOpened });
export const declined = resultPage({ kind: 'nothing', ...notOpened });
