/*
 * Leads the customer from the kinds of statement on paper, through a review, to the end of one of
 * them. The provider's answers choose the next page.
 */
import {
  call,
  confirmSheet,
  emptyList,
  enter,
  errorSheet,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  replace,
  ways,
} from '#lumora/builders';
import { paperText as text } from './texts';

const mail = provider('PaperStatements');
const start = open('lvq-pg-estatement-paper');

/**
 * No more than one of the three notes shows: for kinds the bank named, for assumed ones, or for an
 * empty list.
 */
export const paper = menuPage({
  title: text.Hdr_Paper,
  entry: call(mail.getTypes, { shown: enter }),
  rows: [
    paragraph(text.Txt_Paper, { when: mail.hasPaper }),
    paragraph(text.Txt_UntoldPaper, { when: mail.hasUntold }),
    emptyList(text.Txt_NoPaper, { when: mail.hasNoPaper }),
    ways(
      mail.types,
      call(mail.review, {
        reviewed: open('lvq-pg-estatement-paper-confirm'),
        refused: open('lvq-pg-estatement-paper-failed'),
      }),
    ),
  ],
});

/**
 * An unknown outcome leads back to the list, which asks the bank again.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(mail.hasReview, start),
  intro: mail.whatChanges,
  details: mail.summary,
  confirm: [
    text.Btn_Confirm,
    call(mail.end, {
      ended: start,
      refused: replace('lvq-pg-estatement-paper-failed'),
      unknown: start,
    }),
  ],
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed });
