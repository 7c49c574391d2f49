import { inject } from '@angular/core';
import { noValue } from '#base/text';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type DirectDebit, DirectDebits } from './direct-debits';
import { text } from './texts';

const DIRECT_DEBIT = 'DD';

const ACTIVE_LIST: readonly string[] = ['ACTIVE', 'CHECKED'];
const INACTIVE_LIST: readonly string[] = ['SUSPENDED', 'CANCELLED', 'OVER'];
/** Nobody may collect by these yet, or ever. */
const NOT_AGREED: readonly string[] = ['ASKED', 'REJECTED'];

/** Who collects money from the customer's accounts. It is agreed on with them, and only read here. */
export class DirectDebitListFdm extends LumoraProviderBase {
  private readonly api = inject(DirectDebits);
  private readonly text = this.texts(text);
  private readonly visit = this.pageRoad((): { readonly eddalistdata: readonly DirectDebit[] } => ({
    eddalistdata: [],
  }));

  retryListingApi() {
    return this.load(this.api.getDirectDebitList(DIRECT_DEBIT), {
      ok: ({ authorizationList }) => {
        this.visit.begin({
          eddalistdata: authorizationList.filter(
            ({ enrollmentStatus }) => !NOT_AGREED.includes(enrollmentStatus),
          ),
        });
        return 'success';
      },
      failed: () => 'fail',
    });
  }

  /** Those of whose state the app has no name come first, under no heading. */
  directDebits = () =>
    this.visit.live(() => [
      ...this.section(undefined, (status) => ![...ACTIVE_LIST, ...INACTIVE_LIST].includes(status)),
      ...this.section(this.text.Lbl_eDDA100_Active, (status) => ACTIVE_LIST.includes(status)),
      ...this.section(this.text.Lbl_eDDA100_Inactive, (status) => INACTIVE_LIST.includes(status)),
    ]);

  hasNone = () => this.visit.live(({ eddalistdata }) => eddalistdata.length === 0);

  private section(sectionTitle: string | undefined, isHere: (status: string) => boolean) {
    return this.visit.state.eddalistdata
      .filter(({ enrollmentStatus }) => isHere(enrollmentStatus))
      .map(({ creditorName, creditorReference, displayAccountNumber }, index) => ({
        sectionTitle: index === 0 ? sectionTitle : undefined,
        title: creditorName || noValue,
        note: creditorReference,
        // He may collect, also where the bank doesn't say from which account.
        ...(displayAccountNumber && { value: displayAccountNumber }),
      }));
  }
}
