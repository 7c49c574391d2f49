/**
 * The QR codes by which people and shops are paid. The stand-in phone finds them with its scanner, the stand-in bank
 * reads them: fields in a row, each with its number, its length and its text.
 */
const numbers = { payee: '26', amount: '54', tip: '56', bill: '62' } as const;

/** The payee's name at the bank, and what he has settled: what he wants, with the tip, or a bill by its bar code. */
type PaymentCode = { readonly payee: string } & Readonly<Partial<Record<keyof typeof numbers, string>>>;

const begin = '000201';

const write = (code: PaymentCode): string =>
  Object.entries(numbers).reduce((written, [name, number]) => {
    const text = code[name as keyof PaymentCode];
    return text ? written + number + String(text.length).padStart(2, '0') + text : written;
  }, begin);

/** Nothing for what is no such code. */
export function readPaymentCode(text: string): PaymentCode | undefined {
  const fields = new Map<string, string>();
  let rest = text.startsWith(begin) ? text.slice(begin.length) : '';
  while (rest) {
    const end = /^\d{4}/.test(rest) ? 4 + Number(rest.slice(2, 4)) : Infinity;
    if (end > rest.length) return undefined;
    fields.set(rest.slice(0, 2), rest.slice(4, end));
    rest = rest.slice(end);
  }
  const payee = fields.get(numbers.payee);
  const { amount, tip, bill } = numbers;
  return payee === undefined
    ? undefined
    : { payee, amount: fields.get(amount), tip: fields.get(tip), bill: fields.get(bill) };
}

/** What the phone can be held on. */
export const codesAround = {
  'The café on the corner': write({ payee: 'corner-cafe' }),
  "A restaurant's bill": write({ payee: 'lantern', amount: '2400.00', tip: '240.00' }),
  'An electricity bill': write({ payee: 'city-power', bill: '204400000001840500880214467' }),
  'A market abroad': write({ payee: 'lotus-market' }),
  'A cash machine': write({ payee: 'harbour-road-atm' }),
  "A poster of a shop's web site": 'https://example.com/menu',
};

/** A person is paid by a code of another kind, which not every market allows. */
export const personalCodes = { "A friend's phone": write({ payee: 'alex-morgan' }) };
