import { texts } from './texts';

/** What a page shows, and what the customer can do there. */
export interface View {
  readonly title: string;
  readonly text?: string;
  /** The customer has what he came for. */
  readonly isDone?: boolean;
  /** Customers can go anywhere from here: nothing is under way. */
  readonly hasMenu?: boolean;
  /** Unlock codes to be entered. */
  readonly codes?: readonly Code[];
  /** How many digits they have, if it isn't the market that says so. */
  readonly codeLength?: string;
  readonly choices?: readonly Action[];
  readonly link?: Action;
  /** What leads on: the main action first. It waits for the codes. */
  readonly actions?: readonly Action[];
  /** The page's part in the address, and its tag. */
  readonly hash?: string;
  readonly tag?: string;
  /** Runs when the page shows. */
  readonly open?: () => void;
}

interface Code {
  readonly field: string;
  readonly label: string;
  /** What is wrong with a code that can't be taken. */
  readonly error?: string;
  /** For callers: id of the row of boxes, and what begins the ids of the boxes. */
  readonly id?: string;
  readonly boxes?: string;
}

interface Action {
  readonly id: string;
  readonly label: string;
  readonly go: () => unknown;
}

/** A new unlock code, which the customer enters twice. */
export const newCodes = (field: string, repeated: string): readonly Code[] => [
  { field, label: texts.newUnlockCode },
  { field: repeated, label: texts.onceMore, error: texts.codesDiffer },
];
