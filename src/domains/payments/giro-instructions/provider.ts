import { inject } from '@angular/core';
import { type DirectDebit, PaymentsApi } from '#business/api/payments-api';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { text } from './texts';

const DIRECT_DEBIT = 'DD';

const ACTIVE_LIST: readonly string[] = ['ACTIVE', 'CHECKED'];
const INACTIVE_LIST: readonly string[] = ['SUSPENDED', 'CANCELLED', 'OVER'];

/** Who collects money from the customer's accounts. It is agreed on with them, and only read here. */
export class DirectDebitListFdm extends LumoraProviderBase {
  private readonly api = inject(PaymentsApi);
  private readonly text = this.texts(text);
  private readonly visit = this.flow((): { readonly eddalistdata: readonly DirectDebit[] } => ({
    eddalistdata: [],
  }));

  retryListingApi() {
    return this.load(this.api.getDirectDebitList(DIRECT_DEBIT), {
      ok: ({ authorizationList }) => {
        this.visit.begin({ eddalistdata: authorizationList });
        return 'success';
      },
      failed: () => 'fail',
    });
  }

  directDebits = () =>
    this.visit.live(() => [
      ...this.section(this.text.Lbl_eDDA100_Active, ACTIVE_LIST),
      ...this.section(this.text.Lbl_eDDA100_Inactive, INACTIVE_LIST),
    ]);

  hasNone = () =>
    this.visit.live(({ eddalistdata }) => {
      const shown = [...ACTIVE_LIST, ...INACTIVE_LIST];
      return !eddalistdata.some(({ enrollmentStatus }) => shown.includes(enrollmentStatus));
    });

  private section(sectionTitle: string, statuses: readonly string[]) {
    return this.visit.state.eddalistdata
      .filter(({ enrollmentStatus }) => statuses.includes(enrollmentStatus))
      .map(({ creditorName, creditorReference, displayAccountNumber }, index) => ({
        sectionTitle: index === 0 ? sectionTitle : undefined,
        title: creditorName,
        note: creditorReference,
        value: displayAccountNumber,
      }));
  }
}
