import { inject, Injectable } from '@angular/core';
import { foremost, proposed } from '#base/told';
import { CommonService } from '#core/market/common-service';
import { Lasts } from '#core/session/lasts';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { ChosenInvestor } from '../shared/chosen-investor';
import type { FundRelationship } from '../shared/fund-records';
import type { AssetType } from './records';

/** By the names under which other features lead back to them. */
export const tabs = {
  Overview: { assetType: 'ALL', label: 'Overview' },
  Coffrel: { assetType: 'MONEY_MARKET_FUND', label: 'Money Market' },
  'Mutual Fund': { assetType: 'MUTUAL_FUND', label: 'Mutual Funds' },
  Securities: { assetType: 'ALL', label: 'Securities' },
} as const satisfies Readonly<Record<string, { readonly assetType: AssetType; readonly label: string }>>;

export type Tab = keyof typeof tabs;

export const tabIds = Object.keys(tabs) as readonly Tab[];

export const tabIn = (name: string | null): Tab | undefined => tabIds.find((tab) => tab === name);

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** What the outside wealth platform makes for this customer shows among his investments. */
    personalisedContentEnabled: boolean;
    /** So many of the funds and of the shares that the customer holds stand on a tab. A sheet has the rest. */
    MF_MMF_HOLDING_MAX_LIMIT: number;
    SECURITY_HOLDING_MAX_LIMIT: number;
  }
}

const usuallyListed = 8;

/** At what the customer looks. He finds it again when he comes back from where he has gone. */
@Injectable({ providedIn: 'root' })
export class DashboardVisit {
  private readonly common = inject(CommonService);
  private readonly investor = inject(ChosenInvestor);
  private readonly store = inject(AppStore);
  @Lasts('session') tab: Tab = 'Overview';
  /** He has read that he can look at what he holds with others, or has done so. */
  @Lasts('session') knowsRelationships = false;
  /** These people have an account for funds, unless the bank has said otherwise. */
  @Lasts('session') hasFundAccount = true;
  /** All with whom he invests, as the bank has named them last. */
  @Lasts('session') private relationships?: readonly FundRelationship[] = undefined;

  get isPersonalised(): boolean {
    return this.common.getFeatureRuleByKey('personalisedContentEnabled') === true;
  }

  /** Whoever lacks this can read about it. */
  get canRead(): boolean {
    return this.tab === 'Coffrel' ? this.rules?.educationalEnhancement === true : this.isPersonalised;
  }

  get hasSecuritiesDisclaimer(): boolean {
    return this.tab === 'Securities' && this.rules?.securitiesDisclaimer === true;
  }

  private get rules() {
    return this.store.getGlobalConfig().functionsEligible.mutualFund;
  }

  mostListed(rule: 'MF_MMF_HOLDING_MAX_LIMIT' | 'SECURITY_HOLDING_MAX_LIMIT'): number {
    return Number(this.common.getFeatureRuleByKey(rule)) || usuallyListed;
  }

  /** Those whose investments this home shows. Without the list of them, nobody knows yet. */
  get relationshipId(): string {
    const shown = this.canChoose
      ? this.investor.relationshipId
      : foremost(this.relationships)?.relationshipId;
    return shown ?? '';
  }

  get canChoose(): boolean {
    return this.common.getFeatureRuleByKey('multiRelationshipsAllowed') === true;
  }

  /** What these people hold lies there where the bank doesn't say it: nobody is to sell his own in place of it. */
  accountOf(relationshipId: string): string {
    const theirs = this.relationships?.find((one) => one.relationshipId === relationshipId);
    const known = accountsIn(this.store.getCustomerProfile(), categories.investments).find(
      ({ cloakedRelNo }) => cloakedRelNo === relationshipId,
    );
    return foremost(theirs?.accounts.once)?.accountId ?? known?.cloakedAccountNo ?? '';
  }

  /** Where their funds lie. Nothing where they have several accounts for these: any of them could hold a fund. */
  fundAccountOf(relationshipId: string): string {
    const theirs = this.relationships?.find((one) => one.relationshipId === relationshipId);
    return (theirs?.accounts.once.length ?? 0) > 1 ? '' : this.accountOf(relationshipId);
  }

  /** All with whom he invests. He looks at the one that he has chosen, where he may choose; else at the first. */
  take(all: readonly FundRelationship[]): void {
    const relationship = proposed(all, (one) => this.canChoose && this.investor.isChosen(one));
    if (this.canChoose) this.investor.choose(relationship ?? {});
    this.relationships = all;
    const { once = [], monthly = [] } = relationship?.accounts ?? {};
    const accounts = this.rules?.isRSPAccountSupported ? [...once, ...monthly] : once;
    this.hasFundAccount = accounts.length > 0;
  }
}
