import { inject } from '@angular/core';
import { defaultIfEmpty, filter, from, NEVER, type Observable, of, switchMap } from 'rxjs';
import { FeatureLinks } from '#business/feature-links';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { SecuritiesAccounts } from '../securities-account/public';
import { NativeEntry } from '../shared/native-entry';
import { ProviderPage } from '../shared/provider-page';
import { StockAccountsApi } from '../shared/stock-accounts-api';
import type { BrokerageAccount } from '../shared/stock-records';
import { CustomerMarkets, flowOf } from '../stock-trade/public';
import { StockTradeRoad } from './road';
import { isUnlisted, type Service, services, StockPages, unlisted } from './stock-pages';
import { tradeText } from './texts';

interface Visit {
  readonly accounts: readonly BrokerageAccount[];
  readonly offered: readonly Service[];
}

const accountOpening = 'LUMORA_ACQEBROKERAGE';

/** Where customers add a market, by what theirs has for it: the pages of account opening, or some of their own. */
const additions = {
  addMarketV2: 'LUMORA_EBROKERAGEAOP',
  addMarketWebWealthPage: 'LUMORA_EBROKERAGEAOP',
  addMarketWebEnable: accountOpening,
} as const;

/** Leads to all that investors can do with shares. */
export class StockServicesFdm extends LumoraProviderBase {
  private readonly accounts = inject(SecuritiesAccounts);
  private readonly customerMarkets = inject(CustomerMarkets);
  private readonly entry = inject(NativeEntry);
  private readonly features = inject(FeatureLinks);
  private readonly pages = inject(StockPages);
  private readonly provider = inject(ProviderPage);
  private readonly stocks = inject(StockAccountsApi);
  private readonly trade = inject(StockTradeRoad);
  private readonly text = this.texts(tradeText);
  private readonly visit = this.pageRoad((): Visit => ({ accounts: [], offered: [] }));

  /** Who is named a `feature`, or a `landingScreen`, comes to it at once, with all else that the link says. */
  commonCheck({ params: { landingScreen, feature = landingScreen, ...params } }: Entry) {
    const { tradeInitiatedFromAastockPageName: page, isWESLEBRKFlow } = params;
    this.entry.arrive();
    this.setValue('isWESLEBRKFlow', String(isWESLEBRKFlow) === 'true');
    // On whatever way he leaves these pages, the phone's own have not led to what he opens next.
    this.visit.scope.onEnd(() => this.clearValue('isWESLEBRKFlow'));
    if (typeof page === 'string') {
      this.setValue('tradeInitiatedFromAastockPageName', page);
      this.setValue('tradeInitiatedFromAastockFlag', true);
    }
    return this.load(this.stocks.getBrokerageEquitySettlementAccounts(), {
      ok: ({ brokerageAccounts }) => brokerageAccounts,
    }).pipe(
      switchMap((accounts) => {
        if (accounts.length === 0) return of(this.opening);
        return from(this.pages.offered()).pipe(
          switchMap((offered) => {
            this.visit.set({ accounts, offered });
            if (isUnlisted(feature)) {
              this.pages.open(unlisted[feature], params);
              return NEVER;
            }
            if (feature === 'stockserviceaddmarket')
              // Who doesn't prove that it is him stays here.
              return this.marketAddition().pipe(
                switchMap(() => NEVER),
                defaultIfEmpty('main' as const),
              );
            const service = offered.find((one) => one === feature);
            if (!service) return of('main' as const);
            this.open(service, params);
            // He is on his way: the page that opens ends this one's entry.
            return NEVER;
          }),
        );
      }),
    );
  }

  /** Where the bank reviews his experience, it first says why he needs an account. Elsewhere he begins at once. */
  private get opening() {
    const isAskedAtOnce =
      !this.rule('isBrokerageAccountOpeningEnable') && this.rule('isStockServiceAOPEnabled');
    return isAskedAtOnce ? ('stockserviceaop' as const) : ('accountopening' as const);
  }

  /** Whether he still needs one. Who comes back from its opening has it by now, or waits for it. */
  securityAccountCheck() {
    return this.load(this.stocks.getBrokerageEquitySettlementAccounts(), {
      ok: ({ brokerageAccounts }) => brokerageAccounts.length > 0,
    }).pipe(switchMap((hasOne) => (hasOne ? of('main' as const) : this.pendingApplication())));
  }

  private pendingApplication() {
    return this.load(this.accounts.getLiabilityPendingList(), {
      ok: (pending) => {
        const stages = pending.map(({ applicationStage }) => applicationStage);
        if (stages.includes('AWAITING_DOC')) return 'pendingApplicationW8BenPage';
        return stages.some((stage) => stage !== 'BOOKED') ? 'pendingApplicationPage' : 'accountopening';
      },
      failed: () => 'accountopening',
    });
  }

  serviceRows = () =>
    this.visit.live(({ offered }) =>
      offered.map((service) => ({
        title: this.text.Services[service].Title,
        note: this.text.Services[service].About,
        imageIcon: services[service][1],
        payload: service,
      })),
    );

  openService = ({ payload: service }: Tap<Service>): void => this.open(service);

  canAddMarket = () => this.visit.live(() => this.further.length > 0);

  private get further() {
    return this.customerMarkets.besides(this.visit.state.accounts);
  }

  /** Who has no account yet opens one. */
  marketAddition(): Observable<void> {
    this.appStore.addCustStore('flow', flowOf(this.further));
    return this.visit.state.accounts.length > 0
      ? this.stepUp('stockServices').pipe(
          filter(Boolean),
          switchMap(() => this.features.open(additions[this.addition])),
        )
      : from(this.features.open(accountOpening));
  }

  private get addition(): keyof typeof additions {
    if (this.rule('isStockServiceAOPEnabled')) return 'addMarketV2';
    return this.rule('isEBRKAOPRestrictTEnable') ? 'addMarketWebWealthPage' : 'addMarketWebEnable';
  }

  isFromAAStock = () => this.provider.isKnown;

  /** In the browser. The pages are left behind. */
  goBackToAAStock(): void {
    this.clearValue('isWESLEBRKFlow');
    this.provider.goBackToAAStock(this.text.Link_BackToAAStock_URL);
  }

  /** An order begins empty, or with what the link says of it. */
  private open(service: Service, params?: object): void {
    const [place] = services[service];
    if (service === 'tradenow') this.trade.begin();
    this.pages.open(place, { ...params });
  }
}
