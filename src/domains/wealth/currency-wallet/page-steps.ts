/*
 * Holds the providers and steps that several of the wallet's page files share.
 */
import { open, provider, tagged, tell } from '#lumora/builders';

export const wallet = provider('MultiCurrencyWallet');
export const switches = provider('WalletSwitches');
export const accounts = provider('WalletCurrencies');
export const start = open('lvq-pg-nomara-landing');
export const addCurrency = tagged(wallet.getNomaraAddSiteCatalyst, open('lvq-pg-nomara-add'));
/**
 * The choice is stored first, because the page that opens checks for it on entry.
 */
export const showCurrency = tell(accounts.chooseAccount, { then: open('lvq-pg-nomara-currency') });
