/** The cash machines that pay out to whoever scans their QR code, and the notes that are in them. */
import { readPaymentCode } from '#stand-ins/payment-codes';
import type { Call } from '../answer';
import { countryOf } from '../markets';
import { remember } from '../sessions';

interface Notes {
  /** "344" is the Hong Kong dollar. */
  readonly currency: string;
  readonly value: number;
  count: number;
}

interface CashMachine {
  readonly name: string;
  readonly terminal: string;
  readonly notes: readonly Notes[];
}

/** Each customer finds them as they were, but for what he has taken himself. */
const machines = remember((): Readonly<Record<string, CashMachine>> => ({
  'harbour-road-atm': {
    name: '18 Harbour Road',
    terminal: 'HR-0417',
    notes: [
      { currency: '344', value: 1000, count: 0 },
      { currency: '344', value: 500, count: 2 },
      { currency: '344', value: 100, count: 6 },
      { currency: '344', value: 100, count: 4 },
      { currency: '156', value: 100, count: 80 },
    ],
  },
}));

/** Nothing where it is no code of a machine in this market. */
export function machineWith({ customer, market }: Call, content: unknown): CashMachine | undefined {
  const code =
    typeof content === 'string' && countryOf(market) === 'HK' ? readPaymentCode(content) : undefined;
  return code && Object.hasOwn(machines(customer), code.payee) ? machines(customer)[code.payee] : undefined;
}

export const shownMachine = ({ name, terminal, notes }: CashMachine) => ({
  atmName: name,
  acquirerTerminalId: terminal,
  availableNotes: notes.map(({ currency, value, count }) => ({
    currencyCode: currency,
    currencyValue: value,
    maxNotesDispense: count,
  })),
});

/** Which notes make up the amount: how many of each. The largest go first. */
function choose(
  amount: number,
  [first, ...others]: readonly Notes[],
): readonly [Notes, number][] | undefined {
  if (!first) return amount === 0 ? [] : undefined;
  for (let count = Math.min(first.count, Math.floor(amount / first.value)); count >= 0; count--) {
    const rest = choose(amount - count * first.value, others);
    if (rest) return [[first, count], ...rest];
  }
  return undefined;
}

/** Takes the notes out, once all else is settled. Nothing where the machine has none that make up the amount. */
export function notesFor({ notes }: CashMachine, amount: number): (() => void) | undefined {
  const chosen = choose(
    amount,
    notes.filter(({ currency }) => currency === '344'),
  );
  return chosen && (() => chosen.forEach(([one, count]) => (one.count -= count)));
}
