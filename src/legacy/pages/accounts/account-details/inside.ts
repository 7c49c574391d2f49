/** What there is to say of a transaction, and to do with it: in its own view, and where a row opens in place. */
import { isCard } from '#legacy/runtime/profile/profile';
import { transactionDay } from '#legacy/runtime/profile/transaction-list';
import { bind } from '#legacy/toolkit/elements';
import { showChequeImage } from './cheque';
import { payInInstalments } from './instalments';
import { cardLabel, type Posting } from './details';
import { openAccount } from './open-account';
import { texts } from './texts';

type Row = readonly [label: string, value: string | undefined];

const rowsOf = (transaction: Posting): readonly Row[] => [
  [transaction.tranAmt.startsWith('-') ? texts.to : texts.from, transaction.counterpart],
  [transaction.isPending ? texts.madeOn : texts.bookedOn, transactionDay(transaction.trnPostDate)],
  [texts.card, transaction.cardNumber && cardLabel(transaction)],
  [texts.cheque, transaction.chequeNumber],
  [texts.reference, transaction.refNo],
];

interface Deed {
  readonly label: string;
  readonly isFor: (transaction: Posting) => boolean;
  readonly run: (transaction: Posting) => void;
}

const deeds: Readonly<Record<string, Deed>> = {
  cheque: {
    label: texts.seeCheque,
    isFor: ({ chequeNumber }) => chequeNumber !== undefined,
    run: (transaction) => void showChequeImage(transaction),
  },
  instalments: {
    label: texts.payInInstalments,
    // Where the bank doesn't say which purchases can be, it does once the customer asks.
    isFor: ({ isConvertible, isPending, tranAmt }) =>
      isConvertible ?? (!isPending && tranAmt.startsWith('-') && isCard(openAccount().details?.account)),
    run: payInInstalments,
  },
};

export const insideOf = (transaction: Posting) => ({
  facts: rowsOf(transaction).flatMap(([label, value]) => (value ? [{ label, value }] : [])),
  deeds: Object.entries(deeds)
    .filter(([, { isFor }]) => isFor(transaction))
    .map(([name, { label }]) => ({ name, label })),
});

/** Lets the page's buttons for these do what they say. */
export const offerDeeds = (pageId: string, find: (rowId?: string) => Posting | undefined) =>
  bind(document, {
    [`tap #${pageId} [data-deed]`]: ({ dataset }: HTMLElement) => {
      const transaction = find(dataset['of']);
      if (transaction) deeds[dataset['deed'] ?? '']?.run(transaction);
    },
  });
