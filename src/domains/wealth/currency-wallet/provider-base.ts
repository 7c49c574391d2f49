import { inject } from '@angular/core';
import type { WalletAccount } from '../shared/wallet-api';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { text } from './page-texts';
import { WalletVisit } from './visit';
import { NwalletApiService, furtherCurrencies, ownAccount } from './wallets';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** At each so many visits, customers are reminded of auto top-up. */
    nomaraLumoraRule?: {
      readonly autoTopupReminder?: number;
      /** Customers get the currencies of their segment only. */
      readonly isSegmentedCurrencyRestrictionEnabled?: boolean;
      /** By segment. A segment that isn't there gets all. */
      readonly segmentCurrencies?: Readonly<Record<string, readonly string[]>>;
    };
  }
}

/** What the providers of a card's wallet do alike: they name its accounts, and lead to an exchange and back. */
export abstract class WalletProvider extends LumoraProviderBase {
  protected readonly wallets = inject(NwalletApiService);
  protected readonly money = this.appUtils.formatCurrencyHelper;
  protected readonly text = this.texts(text);
  protected readonly visit = inject(WalletVisit);

  /** Back from where he has traded. */
  renew() {
    if (!this.visit.state.isAway) return undefined;
    this.visit.set({ isAway: false });
    return this.load(this.wallets.cards(), {
      ok: (cards) => this.visit.set({ cards }),
      failed: () => undefined,
    });
  }

  /** The account is the one from which the card pays: he may have others in that currency. */
  protected pairWith(alternateCurrencyCode: string, accountId?: string) {
    const baseCurrencyCode = this.ownCurrency;
    this.visit.set({ isAway: true });
    return { key: 'pair', args: { baseCurrencyCode, alternateCurrencyCode, accountId } } as const;
  }

  /** That of the card's own account. */
  protected get ownCurrency(): string {
    const account = ownAccount(this.visit.card) ?? this.visit.card.primary;
    return account?.currencyCode || this.appUtils.getLocalCurrency();
  }

  protected get customer(): 'Retail' | 'QJV' {
    return this.commonService.customerType === 'RETAILONLY' ? 'Retail' : 'QJV';
  }

  /** He is told where to look. The reminder would lie over that, and can wait until his next visit. */
  protected readonly beInDoubt = () => {
    this.visit.set({ isReminded: true });
    return 'unknown' as const;
  };

  /** Those that the card can still get, as far as they are for this customer. */
  protected get further(): readonly string[] {
    const { segmentCurrencies = {} } = this.lumoraRules.functionsEligible?.nomaraLumoraRule ?? {};
    const allowed = segmentCurrencies[this.getVZQValue()];
    return furtherCurrencies(this.visit.card).filter((code) => allowed?.includes(code) ?? true);
  }

  /** His segment, if it matters: the beginning of the pricing group of his deposits, else of his own. */
  private getVZQValue(): string {
    const rule = this.lumoraRules.functionsEligible?.nomaraLumoraRule;
    if (!rule?.isSegmentedCurrencyRestrictionEnabled) return '';
    const last = accountsIn(this.profile, categories.deposits).at(-1);
    const group = last?.relationshipPricingGroup || this.profile?.relationshipPricingGroup;
    return (group ?? '').slice(0, 3).toLowerCase();
  }

  protected readonly lineOf = (account: WalletAccount) => {
    const { accountName, currencyCode, displayAccountNumber, accountBalance } = account;
    return {
      title: accountName ?? currencyCode,
      value: this.money(currencyCode, accountBalance),
      note: displayAccountNumber,
    };
  };
}
