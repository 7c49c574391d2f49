/** One thing that a customer can do on a screen. */
export interface Move {
  /** For the report. */
  readonly words: string;
  /** What the thing goes by as long as it is there, whatever it says by now. */
  readonly place: string;
  /** The page asks for it, so that there is hardly another way on. */
  readonly isAsked: boolean;
  readonly make: () => void;
}
