/** One thing that a customer can do on a screen. */
export interface Move {
  /** For the report. */
  readonly words: string;
  /** The same as long as the thing is there, whatever it says by now. */
  readonly place: string;
  /** The page asks for it, so that there is hardly another way on. */
  readonly isAsked: boolean;
  readonly make: () => void;
}
