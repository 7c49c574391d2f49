/*
 * Lets a customer order cash first and then collect it from a machine by scanning its code.
 * Preprocess checks the order and leaves it with withdrawals.review, whose controlFlowId goes back
 * to the customer. After the proof, withdrawals.confirm hands the same order to withdraw, which
 * finds the machine, checks again, takes the money and pays out the notes.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { cashAccounts, payerIn } from '#stand-ins/bank/books/cash-accounts';
import { machineWith, notesFor, shownMachine } from '#stand-ins/bank/books/cash-machines';
import { orders } from '#stand-ins/bank/orders';
import { checkDay, payChecked, type Payment } from '#stand-ins/bank/payments';
import { pdfOf } from '#stand-ins/bank/pdf';
import { labelOf, sourceView } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Only the account and the amount are kept between the two steps, since the machine is not known
 * until withdraw reads its code.
 */
type Order = Pick<Payment, 'from' | 'amount'>;

const withdrawals = orders<Order>();

const machineOf = (call: ServiceCall) => {
  const machine = machineWith(call, call.body['content']);
  if (!machine)
    throw new Refusal(
      'UNKNOWN_CODE',
      "This is not the code of a cash machine. Please scan the one on the machine's screen.",
    );
  return machine;
};

const getAccounts = (call: ServiceCall) => ({
  accountDetails: cashAccounts(call).map((account) => sourceView(call.customer.books, account)),
});

/**
 * Runs at both steps, because other payments may have used up the funds or the day's limit in
 * between. It moves no money and returns the payment that withdraw then makes.
 */
function checkOrder(call: ServiceCall, { from, amount }: Order, to: string): Payment {
  const payment = { from, to, amount, description: 'Cash withdrawal', limit: 'WITHDRAWAL' } as const;
  call.customer.books.checkFunds(from, amount);
  checkDay(call, payment, 'OVER_DAY');
  return payment;
}

const request = v.object({ sourceAccountId: v.string(), transactionAmount: v.string() });

function preprocess(call: ServiceCall): object {
  const { sourceAccountId, transactionAmount } = v.parse(request, call.body);
  const from = payerIn(cashAccounts(call), sourceAccountId);
  const order = { from, amount: amountOf(transactionAmount, from.currency) };
  // No machine has been scanned yet, so a plain word stands in for its name and the returned
  // payment is dropped.
  checkOrder(call, order, 'Cash');
  return { controlFlowId: withdrawals.review(call, order), sourceAccountId, transactionAmount };
}

function withdraw(call: ServiceCall, order: Order): object {
  const machine = machineOf(call);
  const { name, terminal } = machine;
  const { from, amount } = order;
  const payment = checkOrder(call, order, name);
  // Notes are looked for before any money is taken, so a machine that can't make up the amount
  // leaves the account as it was. What comes back is a function, and nothing is paid out until it
  // is called.
  const payOut = notesFor(machine, amount.toNumber());
  if (!payOut)
    throw new Refusal(
      'NO_NOTES',
      'The machine has run out of the notes for this amount. Please choose another amount, or scan another machine.',
    );
  // The debit comes before payOut: if the payment throws, the notes are not handed out.
  const transactionReferenceId = payChecked(call, payment);
  payOut();
  return {
    transactionReferenceId,
    sourceAccountName: labelOf(from),
    atmName: name,
    acquirerTerminalId: terminal,
    sourceCurrencyCode: from.currency,
    transactionAmount: decimalText(amount, from.currency),
  };
}

/** Customers get cash from a machine whose QR code they scan. */
export const qrCash: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Cash without a card',
      key: 'LUMORA_QRCASH',
      shows: 'Cash without a card',
      markets: ['HK'],
    },
  ],
  documents: {
    '/public/cash-by-qr-code.pdf': () =>
      pdfOf('Cash by QR code', [
        'Scan the code only on the screen of the machine before you, and take your cash at once.',
        'Notes that nobody takes go back into the machine, and the money to your account within two working days.',
      ]),
  },
  services: {
    'qrCash/getAccounts': getAccounts,
    'qrCash/preprocess': preprocess,
    'qrCash/resolveCode': (call) => shownMachine(machineOf(call)),
    'qrCash/withdraw': protect('authentication/qrCash', (call) =>
      withdrawals.confirm(call, (order) => withdraw(call, order)),
    ),
  },
};
