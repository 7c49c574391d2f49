/*
 * Builds the fields, pickers and error pages that the request road and the consent road share,
 * each in its own words. The caller passes its provider, its texts and two steps, and gets back
 * parts to set among its own pages. A tap on a field opens a picker, whose options come from the
 * provider; what is picked is told to the provider before the sheet closes, and the field then
 * shows it from the provider's state.
 */
import {
  choice,
  close,
  errorSheet,
  type Methods,
  onlyIf,
  open,
  pickerSheet,
  type Step,
  tell,
  unavailablePage,
} from '#lumora/builders';
import type { Bank } from './own-accounts';
import type { OwnAccountsProvider } from './own-accounts-provider';
import type { consentText, requestText } from './texts';

interface Road<Other extends Bank> {
  /**
   * Becomes part of the page names: 'request' opens lvq-pg-me2me-request-banks, so the pickers
   * have to be registered under exactly that pattern.
   */
  readonly name: 'request' | 'consent';
  readonly provider: Methods<Omit<OwnAccountsProvider<Other>, 'prepare'>>;
  readonly text: typeof requestText | typeof consentText;
  readonly start: Step;
  readonly leave: Step;
}

/** The fields and pages that either road has, in its own words. */
export function ownAccountsPages<Other extends Bank>({ name, provider, text, start, leave }: Road<Other>) {
  // A picker has nothing to offer until the provider holds the banks, so one that is reached too
  // early goes to the start instead.
  const midway = onlyIf(provider.isBegun, start);
  return {
    midway,
    fields: [
      choice(text.Lbl_Bank, provider.bankField, open(`lvq-pg-me2me-${name}-banks`)),
      choice(text.Lbl_Account, provider.accountField, open(`lvq-pg-me2me-${name}-accounts`)),
    ],
    banks: pickerSheet({
      title: text.Hdr_Banks,
      entry: midway,
      options: provider.bankOptions,
      onPick: tell(provider.chooseBank, { then: close() }),
      search: {},
    }),
    accounts: pickerSheet({
      title: text.Hdr_Accounts,
      entry: midway,
      options: provider.accountOptions,
      onPick: tell(provider.chooseAccount, { then: close() }),
    }),
    ineligible: unavailablePage({ title: text.Hdr_Ineligible, message: text.Txt_Ineligible, leave }),
    unavailable: unavailablePage({ title: text.Hdr_Unavailable, start, leave }),
    failed: errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed }),
  };
}
