/** What a cash machine can pay out. */
import { type Decimal, readDecimal } from '#base/money';

/** Some of the notes in a machine. It can hold notes of one value in several places. */
interface Notes {
  /** By its number: "344" is the Hong Kong dollar. */
  readonly currencyCode: string;
  readonly value: number;
  readonly most: number;
}

export interface Machine {
  readonly atmName: string;
  readonly acquirerTerminalId: string;
  /** Without them only the machine knows what it can pay out. */
  readonly availableNotes?: readonly Notes[];
}

/** What most customers take, for a tap. */
export const fastCash = ['100', '500', '1000', '3000'] as const;

const local = ({ availableNotes = [] }: Machine): readonly Notes[] =>
  availableNotes.filter(({ currencyCode }) => currencyCode === '344');

/** The values of its notes, the smallest first. */
export const notesIn = (machine: Machine): readonly (Decimal | undefined)[] =>
  [...new Set(local(machine).map(({ value }) => value))].sort((a, b) => a - b).map(readDecimal);

/** Whether its notes make up the amount, for all that is known of them. */
export function validateATMCash(machine: Machine, amount: Decimal | string): boolean {
  if (!machine.availableNotes) return true;
  const wanted = Number(amount);
  const sums = new Set([0]);
  for (const { value, most } of local(machine)) {
    /** How many of these notes are in a sum that can't do without them. */
    const taken = new Map<number, number>();
    // Goes on through the sums that it adds.
    for (const sum of sums) {
      const [next, count] = [sum + value, (taken.get(sum) ?? 0) + 1];
      if (next > wanted || count > most || sums.has(next)) continue;
      sums.add(next);
      taken.set(next, count);
    }
  }
  return sums.has(wanted);
}
