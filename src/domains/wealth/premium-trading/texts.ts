/*
 * Reads one JSON file of texts and binds its pages, key by key, to constants. `textsIn` is told
 * the file's name and content once, and `textOf` then takes a page's key, so pages and providers
 * import a constant and the keys stand in one place. A renamed key has to change here and in the
 * JSON together.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/stockservice.en.json';

const textOf = textsIn('stockservice', content);

export const agreementText = textOf('TQN_TradeConsent_220');
export const marketDataText = textOf('TQN_TradeConsent_230');
export const consentGivenText = textOf('TQN_TradeConsent_300');
export const noticeText = textOf('TQN_Tradenow_300_Search');
export const tradeText = textOf('TQN_Tradenow_300_Stock_Details');
export const searchText = textOf('TQN_Browse_300');
export const estimateText = textOf('TQN_Estimated_Total_Info');
export const ordersText = textOf('TQN_TradeStatus_200');
export const orderText = textOf('TQN_TradeStatus_250');
export const errorText = textOf('TQN_TradeStatus_250_Error');
export const cancellationText = textOf('TQN_Cancel_Order');
export const watchlistsText = textOf('Watchlist_100');
export const watchlistText = textOf('Watchlist_350');
export const newWatchlistText = textOf('TQN_Watchlist_300');
export const additionText = textOf('TQN_Add_WatchLists_450');
/** A list, not a page of texts. */
export const marketNames = textOf('List_Market_Mapping');
