/** What becomes of a card's debt when no more is paid than has to be. */
import { withFirmBlanks } from '#base/money';
import { openSheet } from '#legacy/runtime/page/sheets';
import { transactionDay } from '#legacy/runtime/profile/transaction-list';
import { bind } from '#legacy/toolkit/elements';
import render from './minimum-payment.hbs';
import type { MinimumPayment } from './details';
import { openAccount } from './open-account';
import { texts } from './texts';

/** With fewer values than these there is no third column. */
const withThirdColumn = 5;

/** The cells, row by row. A key is the column of its cell and then the row, which may have two digits. */
export function minimumPaymentRows({ minPymtDetails = [] }: MinimumPayment) {
  const columns = minPymtDetails.length < withThirdColumn ? ['1', '2'] : ['1', '2', '3'];
  const rows = [...new Set(minPymtDetails.map(({ key }) => key.slice(1)))];
  return rows
    .sort((one, other) => Number(one) - Number(other))
    .map((row) =>
      columns.map((column) => ({
        id: `min_pay_grid_${column}_${row}`,
        value: withFirmBlanks(minPymtDetails.find(({ key }) => key === column + row)?.value ?? ''),
      })),
    );
}

function renderMinPayTemplate(): void {
  const warning = openAccount().details?.objAccountDetails.objMinPymtWarning;
  if (!warning) return;
  const rows = minimumPaymentRows(warning);
  const day = warning.paymentDueDate && transactionDay(warning.paymentDueDate);
  openSheet(texts.minimumPayment, render({ day, rows, hasThird: rows[0]?.length === 3 }));
}

bind(document, { 'tap #minPaymentWarning': renderMinPayTemplate });
