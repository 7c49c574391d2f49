/*
 * Turns a class name and a function name as the bank uses them into the name of the provider that
 * holds the function here. Two tables feed it: one renames whole classes, the other lists single
 * functions under the provider they moved to. The function table is turned inside out once, when
 * the module loads, and is asked first; the class table decides for the rest. Both are checked
 * against `Providers` at compile time, so a provider or a listed function that is renamed there
 * breaks the build here, not a page at run time.
 */
import { lookUp } from '#base/words';
import type { Providers } from '#core/domains/names';

/** The providers that the bank knows by another name. */
const byClass = {
  BrokerageAccountOpening: 'SecuritiesAccountOpening',
  BrokerageAopForm: 'SecuritiesAccountOpening',
  DebitEppEntry: 'DebitEpp',
  FpsPayment: 'FpsTransfer',
  Helpandsupport: 'HelpAndSupport',
  HkBrokerageAccountOpening: 'SecuritiesAccountOpening',
  ManageDBCardsLimit: 'ManageLimit',
  PcliEntry: 'Pcli',
  ProfileSettingsMenu: 'ProfileSettings',
  ServicingMenu: 'ProfileSettings',
  cardNotPresent: 'CardNotPresent',
  cardNotPresentdc: 'CardNotPresentdc',
  cashRefund: 'CashRefund',
  iads: 'Iads',
  payment: 'Payment',
  profileAndSettingsMenuKESL: 'SettingsBlocks',
} satisfies Readonly<Record<string, keyof Providers>>;

/** Functions that the bank has in its large classes, and the app in a provider for each road. */
const apart = {
  AccountLinkage: ['updateAccSelection'],
  AccountOffers: ['getAppofferpageTxt', 'getLandingpageTxt', 'siteCatalystLumoraLanding'],
  BellquayCentre: ['getBellquayItemClickSiteCatalyst', 'getBellquayUsefullLinkActionTag'],
  BellquayHoldings: [
    'getBellquayBqDetailsPageTag',
    'getEbqHoldingSummarySGTaggingData',
    'getOptionSelectedTaggingData',
    'getToggleTaggingData',
  ],
  BellquayReview: ['getEbqSetUpReviewConfirmLinkSiteCatalyst'],
  BellquaySetUp: [
    'getSiteCatOnSelectedTabClickAction',
    'getSiteCatOnSelectIntRateandStrikePriceApplyAction',
    'getSiteCatOnSelectTenorApplyAction',
  ],
  CardBenefits: ['getCardBenefitRequest'],
  ChosenEvent: ['addEventToCalendar', 'redirectToExternalUrl'],
  EBondsDetail: ['getBondDetailsDocumentViewBtn', 'getEbondsBondDetailSiteCatalyst'],
  EBondsOrder: [
    'getAdCalculatorBuy',
    'getBondOrderEditHeader',
    'getDrupalDocument',
    'getEditOrder350OrderWatchingTypeItems',
    'getOrderDetailsEditBtn',
    'resetOrderLevel',
  ],
  EventSeats: [
    'cancelEventDetails',
    'renderNPSflowOnSuccess',
    'signUpRSVPEventDetails',
    'updateEventDetails',
  ],
  FundExplorer: ['applyRefineOptions', 'getFundExplorerSitecatalystWesl'],
  FundLanding: [
    'checkSGMFVersionFlow',
    'disclaimerPOC',
    'getAdvanceSearch',
    'getMF2BuyDiscalimerTextWESLSiteCatalyst',
  ],
  FundQuestions: ['initializeMFFAQ'],
  FundWatchlists: [
    'getMFAddFundButtonSiteCatalyst',
    'getMFChangePeriodSiteCatalyst',
    'getMFExistingWatchlistSiteCatalyst',
    'getMFWatchlistCreateNewSiteCatalyst',
    'getMFWatchlistExistingSiteCatalyst',
    'getMFWatchlistRemovefundsSiteCatalyst',
  ],
  IadsLink: [
    'getIadsLeavingAppOnLoadSiteCat',
    'getIadsLinkSuccessOnLoadSiteCat',
    'getIadsPermissionOnLoadSiteCat',
    'getLeavingZorvBankCancelClickButton',
    'getLeavingZorvBankClickButton',
    'getSelectBankNextClickButton',
    'permissionRequestAccessCancelClickAction',
    'permissionRequestAccessClickAction',
  ],
  IrpFna: ['updateProfileButtonClick'],
  MutualFundTrade: ['getMFRelationshipHeaderWESLSiteCatalyst'],
  MyFamily: ['getSitecatalystActionForOverseasChildOptionList'],
  OverseasUse: ['setOverseasDate'],
  PlacedStockOrder: [
    'getAdviceFeeExpand',
    'getCancelAcc',
    'getSecurityTransactionAdviceSitecatalyst',
    'getTradestatusCancelDoneSiteCatalyst',
    'getTradestatusCancelSuccessAccordionSiteCatalyst',
    'getTradestatusCancelTrackSiteCatalyst',
    'getTradestatusDeleteStartSiteCatalyst',
    'getViewTransactionAdviceSitecatalyst',
  ],
  RMIntro: ['getRMMappedStatus', 'RMIntroSaveContact'],
  StatementDetail: ['getBillTransactionParams', 'payStatement'],
  StockDetail: ['getStockDetailBasicData'],
  StockHoldings: ['getStockHoldingDownloadBauParamsToDownload'],
  StockNews: [
    'getMarketNewsLeftSitecatalyst',
    'getMarketNewsTopicSitecatalyst',
    'getWeslMarketNewsNewsStorySitecatalyst',
  ],
  StockOrderChange: ['getTradeStatusModify'],
  StockOrders: [
    'getEbrkTradeStatusFilterEventActionSitecatalyst',
    'getTradestatusSearchSiteCatalyst',
    'getTradestatusTabSiteCatalyst',
  ],
  TqnOrders: ['getCancelOrderPageTag', 'getModifyOrderPageTag'],
} satisfies { readonly [Name in keyof Providers]?: readonly (keyof Providers[Name])[] };

/**
 * Turns `apart` round, from provider to functions into function to provider: `StatementDetail:
 * ['payStatement', …]` becomes `payStatement: 'StatementDetail'`. The class that the bank had the
 * function in is not kept, so a function name may stand under one provider alone; were it listed
 * twice, the later provider would win without a word.
 */
const byFunction = Object.fromEntries(
  Object.entries(apart).flatMap(([provider, names]) => names.map((name) => [name, provider] as const)),
);

/**
 * The function decides before the class: `payStatement` gives `StatementDetail` whatever `name`
 * is. Otherwise the class is renamed, so `PcliEntry` with an unlisted function gives `Pcli`, and a
 * class in neither table comes back as it went in. The result is therefore a plain string and need
 * not be a provider that exists. Names must match in case, too: `payment` is renamed, `Payment`
 * passes through. Before adding a function with a common name to `apart`, consider that it catches
 * that name in all classes.
 */
export const providerOf = (name: string, method: string): string =>
  lookUp(byFunction, method, lookUp(byClass, name, name));
