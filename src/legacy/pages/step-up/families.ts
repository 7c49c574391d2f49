import { KT } from '../../record/record';

/** The record with what other families add to it, as far as the step-up needs it. Any of it may be missing. */
export const families = KT as typeof KT & {
  readonly crda?: { readonly cardActivationModel: Record<string, unknown> };
  readonly touchIdHrt?: {
    setHrtAvailability?(eligibility: unknown): void;
    showHrt?(): void;
  };
};
