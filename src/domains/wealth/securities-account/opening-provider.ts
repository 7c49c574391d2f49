import { inject } from '@angular/core';
import { forkJoin, map, of, switchMap } from 'rxjs';
import { accountLabel } from '#base/text';
import { onlyOne } from '#base/told';
import { dataOr } from '#business/api/answers';
import type { Line } from '#lumora/providers/views';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import { StockAccountsApi } from '../shared/stock-accounts-api';
import { marketsOf } from '../shared/stock-records';
import { SecuritiesProvider } from './provider-base';
import { type Form, lackTaxForm, SecuritiesAccounts } from './securities-accounts';
import { mannerIn, nextFor, openableFor, standingOf } from './standing';
import { errorText } from './texts';

/** Whether the customer can open an account for shares, or trade on more markets with his, and why not. */
export class SecuritiesAccountOpeningFdm extends SecuritiesProvider {
  private readonly accounts = inject(SecuritiesAccounts);
  private readonly brokerage = inject(StockAccountsApi);
  private readonly investors = inject(FundInvestorsApi);
  private readonly errors = this.texts(errorText);

  // To open an account

  /** Who has to choose first for whom he opens it stays on the page. */
  showAccountOpeningFeature() {
    const flow = this.takeFlow();
    return this.askForm((form) => {
      const manner = mannerIn(this.commonService);
      const investors = openableFor(form);
      this.road.begin({ form, investors, investor: onlyOne(investors) });
      const next = nextFor(form, manner, flow !== undefined);
      if (next === 'account') {
        if (manner === 'form') return 'linkOutSTO';
        return this.road.isWithOthers ? 'relationshipPage' : 'eligibilitySuccess';
      }
      if (next === 'NotAllowed') return this.stop('errorEligibility');
      if (next !== 'HAS_ACCOUNT' && next !== 'AWAITING_DOC') return 'pendingApplicationPage';
      if (!flow) return 'present';
      this.appStore.addCustStore('flow', flow);
      return 'addition';
    }).pipe(
      switchMap((found) =>
        found === 'eligibilitySuccess' ? this.checkCustomerAgreementAccountOpening() : of(found),
      ),
    );
  }

  /** Where an answer of the bank was lost, he sees here whose account is open. */
  owners = () =>
    (this.road.state.form?.investors ?? []).flatMap(({ relationshipTitle: title, account }): Line[] =>
      account ? [{ title, value: accountLabel(account) }] : [],
    );
  hasOwners = () => this.owners().length > 0;

  /** An account that waits for the tax form may trade nowhere yet: its owner would be sent back here. */
  canTrade = () =>
    this.brokerage.getBrokerageEquitySettlementAccounts().pipe(
      map(({ brokerageAccounts }) => marketsOf(brokerageAccounts).length > 0),
      dataOr(true),
    );

  /** Where the bank reviews his experience, it has asked for all this before. */
  checkCustomerAgreementAccountOpening() {
    if (this.road.takesReview) return of('success' as const);
    const { relationshipId } = this.road.need('investor');
    const checks = forkJoin({
      hasAgreed: this.investors.checkCustomerAgreementAccountOpening(relationshipId).pipe(dataOr(false)),
      isProved: this.accounts.getExpiryDateValidation(),
    });
    return this.withLoader(checks).pipe(
      map(({ hasAgreed, isProved }) => {
        this.road.set({ hasAgreed });
        return isProved ? 'success' : this.stop('noProof');
      }),
    );
  }

  // To trade on more markets with the account that he has

  marketAddition() {
    return this.askForm((form) => {
      const owners = form.investors.filter(({ account }) => account);
      const investors = owners.filter(({ marketList }) => marketList.length > 0);
      this.road.begin({ form, investors, flow: this.takeFlow() });
      this.road.take(onlyOne(investors));
      if (owners.length === 0) return 'noAccount';
      if (investors.length > 0) return 'asked';
      return owners.some(({ lacksPayer }) => lacksPayer) ? 'noPayer' : 'complete';
    }).pipe(
      switchMap((found) =>
        found === 'noPayer' || found === 'complete' ? this.unlessWaiting(found) : of(found),
      ),
    );
  }

  isTaxFormDue = () => this.road.live(({ form }) => lackTaxForm(form?.pending ?? []));

  /** What he can't trade in yet may be no new market, but one that waits for the tax form. */
  private unlessWaiting<const Found extends string>(found: Found) {
    return this.load(this.accounts.getLiabilityPendingList(), {
      ok: (pending) => (lackTaxForm(pending) ? 'documents' : found),
      failed: () => 'error',
    });
  }

  // What keeps him from it

  pendingApplication = () =>
    this.load(this.accounts.getLiabilityPendingList(), {
      ok: (pending) => {
        const standing = standingOf(pending);
        this.road.set({ standing });
        return standing ? 'pendingApplicationPage' : 'accountopening';
      },
    });

  pendingTitle = () => this.messages[this.road.need('standing')].title;
  pendingText = () => this.messages[this.road.need('standing')].text;

  isStopped = () => this.road.has('errorType');
  errorTitle = () => this.whyNot.Error_AO_Title;
  errorText = () => this.whyNot.Error_AO_Value.map((textValue) => ({ textValue }));

  /** A reason without words of its own has those of all others. */
  private get whyNot() {
    const { List_AO_ErrCodes_Mapping: reasons } = this.errors;
    const { errorType = 'generic' } = this.road.state;
    return (reasons as Readonly<Record<string, typeof reasons.generic>>)[errorType] ?? reasons.generic;
  }

  private stop(errorType: string) {
    this.road.set({ errorType });
    return 'commonError' as const;
  }

  private askForm<const Found extends string>(ok: (form: Form) => Found) {
    return this.load(this.accounts.getForm(), {
      ok,
      failed: ({ customCode }) =>
        customCode === 'HARD_BLOCK' ? this.stop('errorHardBlockEligibility') : 'error',
    });
  }

  /** Whoever comes later comes for something else. */
  private takeFlow(): string | undefined {
    const flow = this.appStore.getCustStore('flow');
    this.appStore.addCustStore('flow', undefined);
    return flow;
  }
}
