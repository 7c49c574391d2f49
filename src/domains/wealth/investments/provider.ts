import { inject } from '@angular/core';
import { combineLatest, map, type Observable } from 'rxjs';
import { accountLabel } from '#base/text';
import { proposed } from '#base/told';
import { accountRow } from '#business/account-row';
import { ProfileApi } from '#business/api/profile-api';
import { MarketLinks } from '#core/market/market-links';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { type Account, accountsIn, categories, isSameAccount } from '#core/stores/customer-profile';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { hasRelationshipManager } from '#domains/servicing/appointments/public';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { ChosenInvestor } from '../shared/chosen-investor';
import { RiskSummaries } from '../shared/risk-summaries';
import { type AccountGroup, groupSubAccounts } from './account-groups';
import { text } from './texts';
import { worthOf } from './worth';

/** What the customer has of each type of product, by relationship. */
const groupsOf = (accounts: readonly Account[]): readonly AccountGroup[] =>
  [...new Set(accounts.map(({ productType }) => productType))].flatMap((type) =>
    groupSubAccounts(accounts, type),
  );

/** Round buttons above all else. `pages.ts` says where they lead. */
const actions = [
  { id: 'invest', iconName: 'c-add', label: 'Btn_Invest' },
  { id: 'trade', iconName: 'c-trend-up', label: 'Btn_TradeNow', link: 'TRADENOW' },
] as const;

type Action = (typeof actions)[number]['id'];

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly investmentProducts?: {
      /** The products that have statements, with the name of the text that leads to them. */
      readonly config?: readonly {
        readonly productType: string;
        readonly statement?: { readonly titleContentId?: string };
      }[];
      /** Those whose statements can be opened; without a list, all. */
      readonly investmentGroupProductType?: readonly string[];
    };
  }
}

export class InvestmentsFdm extends LumoraProviderBase {
  private readonly profileApi = inject(ProfileApi);
  private readonly deeplink = inject(DeeplinkService);
  private readonly investor = inject(ChosenInvestor);
  private readonly risks = inject(RiskSummaries);
  private readonly ktHelper = inject(KtHelperService);
  private readonly market = inject(MarketLinks);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((): { readonly accountId?: string } => ({}));
  /**
   * Where the link names none, it is the one that he has chosen, or his first. No other takes the place of one that it
   * names: the customer finds all of his. After a reload nobody knows which it was.
   */
  arrive({ params: { accountId } }: Entry) {
    const groups = groupsOf(accountsIn(this.profile, categories.investments));
    if (groups.length === 0) return 'noAccount';
    const groupOf = (id: unknown) =>
      groups.find(({ subAccounts }) =>
        subAccounts.some((one) => isSameAccount(this.profile, one.cloakedAccountNo, id)),
      );
    const isKnown =
      groups.length === 1 ||
      this.investor.relationshipId !== undefined ||
      this.deeplink.isRequestedDeeplink('LUMORA_INVESTMENTS');
    const accounts = groups.map(({ cloakedAccountNo }) => ({ accountId: cloakedAccountNo }));
    const chosen = groupOf(accountId ?? (isKnown ? this.investor.accountIn(accounts)?.accountId : undefined));
    if (!chosen) return accountId ? 'elsewhere' : 'none';
    this.road.set({ accountId: chosen.cloakedAccountNo });
    this.investor.choose(this.road.state);
    return 'shown';
  }

  hasSeveral = () => this.shown().pipe(map(({ groups }) => groups.length > 1));

  canMeetManager = () => hasRelationshipManager(this.profile);

  /** Accounts of two relationships may have one name, or none. */
  choices = () =>
    this.shown().pipe(
      map(({ groups, group }) => {
        const named = groups.map(({ cloakedAccountNo: value, subAccounts }) => ({
          value,
          account: proposed(subAccounts, ({ accountName }) => Boolean(accountName)),
        }));
        const hasTwin = (name?: string) =>
          named.filter(({ account }) => account?.accountName === name).length > 1;
        return named.map(({ value, account }) => ({
          name: (!hasTwin(account?.accountName) && account?.accountName) || accountLabel(account),
          value,
          checked: value === group?.cloakedAccountNo,
        }));
      }),
    );

  /** The page opens anew for it, so that whoever comes back to the page finds his choice. */
  choose({ payload: { clickedItem: accountId } }: Tap<Selection>) {
    const isNew = accountId !== undefined && accountId !== this.road.state.accountId;
    return isNew ? ({ key: 'chosen', args: { accountId } } as const) : undefined;
  }

  /** Some markets have no shares, and some phones no legacy pages. */
  createBubbleData() {
    return actions
      .filter((one) => ('link' in one ? this.market.has(one.link) : this.ktHelper.hasLegacyPages))
      .map(({ id, iconName, label }) => ({ iconName, label: this.text[label], payload: id }));
  }

  follow = ({ payload }: Tap<Action>) => payload;

  worth = () =>
    this.shown().pipe(
      map(({ group }) => {
        const worth = worthOf(group?.subAccounts ?? []);
        return worth && { value: this.appUtils.formatCurrencyHelper(worth.currency, worth.amount) };
      }),
    );

  getPDInvestmentDetails = () =>
    this.shown().pipe(
      map(({ group }) =>
        (group?.subAccounts ?? []).map((account, _, { length }) => ({
          ...accountRow(account, this.appUtils),
          // The worth of a single one stands above it.
          ...(length === 1 && { value: undefined }),
          descValue: this.ktHelper.hasLegacyPages ? this.text.Txt_Inside : undefined,
          payload: { accountId: account.cloakedAccountNo },
        })),
      ),
    );

  chosen = (payload: { readonly accountId: string }) => payload;

  /** For what the customer does with the investment that shows. */
  shownOne = () => ({ accountId: this.road.need('accountId') });

  /** Where the market has statements of such investments. */
  getstatementPDdetais = (): readonly (Line & Tap<undefined>)[] =>
    this.hasOpenStatements ? this.statements.map((line) => ({ ...line, payload: undefined })) : [];

  /** There are some, but not for now. */
  closedStatements = (): readonly Line[] =>
    this.hasOpenStatements
      ? []
      : this.statements.map((line) => ({ ...line, note: this.text.Txt_StatementsClosed }));

  private get hasOpenStatements(): boolean {
    const { investmentGroupProductType: open } = this.lumoraRules.investmentProducts ?? {};
    return !open || open.includes(this.account?.productType ?? '');
  }

  private get statements(): readonly Line[] {
    const { config = [] } = this.lumoraRules.investmentProducts ?? {};
    const product = config.find(({ productType }) => productType === this.account?.productType);
    const { titleContentId = '' } = product?.statement ?? {};
    const title: unknown = Reflect.get(this.text, titleContentId);
    return typeof title === 'string' ? [{ title, imageIcon: 'c-statement' }] : [];
  }

  openStatements = () => ({ key: 'chosen', args: this.shownOne() }) as const;

  /** On its pages, where the market wants them. */
  openRiskProfile = () => this.risks.openPages('LUMORA_IRPFNA', this.shownRelationship());

  shownRelationship = () => ({ cloakedRelNo: this.account?.cloakedRelNo });

  /** The first of the group that shows. */
  private get account(): Account | undefined {
    const { accountId } = this.road.state;
    return accountsIn(this.profile, categories.investments).find(
      ({ cloakedAccountNo }) => cloakedAccountNo === accountId,
    );
  }

  private shown(): Observable<{ groups: readonly AccountGroup[]; group?: AccountGroup }> {
    return combineLatest([
      this.profileApi.getCategoryAndProductTypeData(categories.investments),
      this.road.live(({ accountId }) => accountId),
    ]).pipe(
      map(([accounts, accountId]) => {
        const groups = groupsOf(accounts);
        return { groups, group: groups.find((one) => one.cloakedAccountNo === accountId) };
      }),
    );
  }
}
