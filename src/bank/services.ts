/** All services and form flows of the bank, each group from its own file. */
import { aboutDudiVezo } from './groups/aboutDudiVezo';
import { accountLinkage } from './groups/account_linkage';
import { accountActivation } from './groups/accountActivation';
import { accountClosure } from './groups/accountClosure';
import { accountDetails, accountDetailsForms } from './groups/accountDetails';
import { accountReactivation, accountReactivationForms } from './groups/accountReactivation';
import { accountSearch } from './groups/accountSearch';
import { accountSummary } from './groups/accountSummary';
import { acqNthCardFlow } from './groups/acqNthCardFlow';
import { acqph } from './groups/acqph';
import { acquireAddOnSupplementary } from './groups/acquireAddOnSupplementary';
import { acquisition } from './groups/acquisition';
import { addressFormat } from './groups/addressFormat';
import { addressSearch } from './groups/addressSearch';
import { addressUpdate } from './groups/addressUpdate';
import { advices } from './groups/advices';
import { advisorReports } from './groups/advisorReports';
import { applepayDCOtpValidation } from './groups/applepayDCOtpValidation';
import { applicationRetrieval } from './groups/applicationRetrieval';
import { applyDebitCard } from './groups/apply_debit_card';
import { atmLocator } from './groups/atmLocator';
import { authenticate } from './groups/authenticate';
import { balanceTransfer } from './groups/balanceTransfer';
import { blikCode } from './groups/blikCode';
import { BlikLimit } from './groups/BlikLimit';
import { BNPL } from './groups/BNPL';
import { bnplServicing } from './groups/bnplServicing';
import { budgets } from './groups/budgets';
import { bundleAccountOpening } from './groups/bundleAccountOpening';
import { callDigiPass } from './groups/callDigiPass';
import { cardControls } from './groups/cardControls';
import { cardLinkage } from './groups/cardLinkage';
import { cards } from './groups/cards';
import { cardsinstalments } from './groups/cardsinstalments';
import { cashRefund } from './groups/cashRefund';
import { certificateOfDeposit } from './groups/certificateOfDeposit';
import { changeLanguage } from './groups/changeLanguage';
import { changePassword } from './groups/changePassword';
import { chatMessages } from './groups/chatMessages';
import { checkDeposit } from './groups/checkDeposit';
import { cka } from './groups/cka';
import { contact } from './groups/contactus';
import { copsOffers } from './groups/copsOffers';
import { corporateActions } from './groups/corporateActions';
import { crda } from './groups/crda';
import { creditCard } from './groups/creditCard';
import { customerConsents } from './groups/customerConsents';
import { customerOffer } from './groups/customerOffer';
import { customerProfile } from './groups/customerProfile';
import { dataOffer } from './groups/dataOffer';
import { debitCardActivation } from './groups/debit_cardactivation';
import { debitepp } from './groups/debitepp';
import { debitRewards } from './groups/debitRewards';
import { deposits } from './groups/deposits';
import { demoUpdateOtpVerification } from './groups/demoUpdateOtpVerification';
import { disputes } from './groups/disputes';
import { documentUpload } from './groups/documentUpload';
import { ebonds } from './groups/ebonds';
import { ebrokerage } from './groups/ebrokerage';
import { ebrokerageAcctOpening } from './groups/ebrokerageAcctOpening';
import { ebrokeragePremium } from './groups/ebrokeragePremium';
import { securitiesAccounts } from './groups/ebrkLanding';
import { shareQuotes } from './groups/ebrkQuoteList';
import { shareOrders } from './groups/ebrkTradeRefresh';
import { ecd } from './groups/ecd';
import { draweeAccDetails } from './groups/draweeAccDetails';
import { rewardsProgramme } from './groups/DravoRewards';
import { eCommercePinSetUp } from './groups/eCommercePinSetUp';
import { eddaServices, eddaServicesForms } from './groups/eddaServices';
import { ePayment } from './groups/epayManualInput';
import { emailUpdate } from './groups/emailUpdate';
import { eMgm } from './groups/eMgm';
import { EPP } from './groups/EPP';
import { eppService } from './groups/eppService';
import { estatementEnrolment } from './groups/enroll_estatement';
import { eStatements } from './groups/eStatements';
import { eSignatureEnroll } from './groups/eSignatureEnroll';
import { etfScreener } from './groups/etfScreener';
import { faceid } from './groups/faceid';
import { FCOApplicationValidation } from './groups/FCOApplicationValidation';
import { fetchEncryptedCardNum } from './groups/fetchEncryptedCardNum';
import { flashDigitalCard } from './groups/flashDigitalCard';
import { forgottenCredentials } from './groups/forgotcreduid';
import { fraudAnalysis } from './groups/fraudAnalysis';
import { fraudSignals } from './groups/fraudSignals';
import { getProfileDetails } from './groups/getProfileDetails';
import { healthPlan } from './groups/healthPlan';
import { healthProtection } from './groups/healthProtection';
import { healthQuote } from './groups/healthQuote';
import { HKCCXsellAcquistionKesl } from './groups/HKCCXsellAcquistionKesl';
import { homeInsurance } from './groups/homeInsurance';
import { hysa } from './groups/hysa';
import { iadsConsentDashboard } from './groups/iadsConsentDashboard';
import { idBasedRegFUIP } from './groups/idBasedRegFUIP';
import { cardOffers } from './groups/inappoffers';
import { incomeGuard } from './groups/incomeGuard';
import { popMoney } from './groups/initPopFullService';
import { insuranceBundle } from './groups/insuranceBundle';
import { insuranceDiscovery } from './groups/insuranceDiscovery';
import { insuranceFactFind } from './groups/insuranceFactFind';
import { insuranceNeeds } from './groups/insuranceNeeds';
import { insurancePolicies } from './groups/insurancePolicies';
import { insuranceTalk } from './groups/insuranceTalk';
import { interdiction } from './groups/interdiction';
import { investmentsSetup } from './groups/investmentsSetup';
import { investmentProducts } from './groups/investmentsProducts';
import { irpfna } from './groups/irpfna';
import { irpknepi } from './groups/irpknepi';
import { kne } from './groups/kne';
import { krqRiskProfile } from './groups/krqRiskProfile';
import { krqXsellCreditCard } from './groups/krq_xsellcreditcard';
import { letters } from './groups/letters';
import { lifestyleInsurance } from './groups/lifestyleInsurance';
import { LimitMaintain } from './groups/LimitMaintain';
import { liveChat } from './groups/liveChat';
import { loanPayOut } from './groups/loanPayOut';
import { locations } from './groups/locationUtilities';
import { maintenance } from './groups/maintenance';
import { manageCard } from './groups/manageCard';
import { manageNPSS, manageNPSSForms } from './groups/manageNPSS';
import { mcd } from './groups/mcd';
import { me2me } from './groups/me2me';
import { mfaSignOn, mfaSmsHst } from './groups/mfaSignOn';
import { mmf } from './groups/mmf';
import { moneyLock } from './groups/moneyLock';
import { moneyPuller } from './groups/moneyPuller';
import { mobileTopUp } from './groups/mtuSetUp';
import { mutualFund } from './groups/mutualFund';
import { mutualFundSearch } from './groups/mutualFundSearch';
import { mutualFundWatchlist } from './groups/mutualFundWatchlist';
import { myApplications } from './groups/myApplications';
import { myFamily } from './groups/myFamily';
import { NBOList } from './groups/NBOList';
import { networkEvent } from './groups/networkEvent';
import { nwallet } from './groups/nwallet';
import { onlineBills } from './groups/obp';
import { offers } from './groups/offers';
import { nearbyOffers } from './groups/offerpage';
import { openBanking } from './groups/openBanking';
import { orlavineSetup } from './groups/orlavineSetup';
import { otd } from './groups/otd';
import { payeeMgmt, payeeOrDrawee } from './groups/payeeMgmt';
import { payees } from './groups/payees';
import { fpsAddressing, payID } from './groups/payID';
import { paymentSlips } from './groups/paySlipGeneration';
import { payments, paymentsForms } from './groups/payments';
import { paymentsByCard } from './groups/paymentsByCard';
import { paymentsFps } from './groups/paymentsFps';
import { paymentsTransfers } from './groups/paymentsTransfers';
import { pcli } from './groups/pcli';
import { pinReset } from './groups/pinReset';
import { paymentFlow } from './groups/PNT_Flow';
import { paymentTemplates } from './groups/PNT_Flow_Template';
import { portfoliobuy } from './groups/portfoliobuy';
import { portfolioFinance } from './groups/portfolioFinance';
import { premiumDeposits } from './groups/premiumDeposits';
import { presignon } from './groups/presignon';
import { pushAlerts } from './groups/pushalert';
import { profileUpdate } from './groups/profileUpdate';
import { servedPages } from './groups/productandservices';
import { qjvaccountopening } from './groups/qjvaccountopening';
import { qjvOVXsellAcquistion } from './groups/qjvOVXsellAcquistion';
import { qrCash } from './groups/qrCash';
import { qrPay } from './groups/qrPay';
import { recovery } from './groups/recovery';
import { regform } from './groups/regform';
import { registration } from './groups/registration';
import { research } from './groups/research';
import { resetpwd } from './groups/resetpwd';
import { rewardsBundles } from './groups/rewardsBundles';
import { rewardsCatalogue } from './groups/rewardsCatalogue';
import { rewardsMarketing } from './groups/rewardsMarketing';
import { rewardsMarketplace } from './groups/rewardsMarketplace';
import { rewardsPocket } from './groups/rewardsPocket';
import { rewardsQuadrelle } from './groups/rewardsQuadrelle';
import { rewardsRedeem } from './groups/rewardsRedeem';
import { rewardsSpendAndGet } from './groups/rewardsSpendAndGet';
import { rewardsWelcome } from './groups/rewardsWelcome';
import { riskProfile } from './groups/riskProfile';
import { rmAppointment } from './groups/rmAppointment';
import { rmIntroDetail } from './groups/rmIntroDetail';
import { scanPay, scanPayForms } from './groups/scanPay';
import { selectAddress } from './groups/selectAddress';
import { servicing } from './groups/servicing';
import { session, sessionForms } from './groups/session';
import { setupdigipass } from './groups/setupdigipass';
import { setuppushnotification } from './groups/setuppushnotification';
import { signon, signonForms } from './groups/signon';
import { sourceOfWealth } from './groups/sourceOfWealth';
import { specialOffers } from './groups/splOffers-search';
import { staticAlert } from './groups/staticAlert';
import { tcli, tcliForms } from './groups/tcli';
import { taxCertification } from './groups/taxCertification';
import { timeDeposit } from './groups/timeDeposit';
import { tindrel } from './groups/tindrel';
import { touchid } from './groups/touchid';
import { touchIDEnroll } from './groups/touchIDEnroll';
import { tradelinkBookAppointment } from './groups/tradelinkBookAppointment';
import { transactionCorner } from './groups/transactionCorner';
import { transMenu } from './groups/transMenu';
import { travelCover } from './groups/travelCover';
import { travelNotify } from './groups/travelNotify';
import { trial, trialForms } from './groups/trial';
import { twCardActivation } from './groups/tw_card_activation';
import { twReportLost } from './groups/tw_report_lost';
import { upltopup } from './groups/upltopup';
import { uplxsell } from './groups/uplxsell';
import { uvro, uvroForms } from './groups/uvro';
import { viewAndDeleteTrustedMerchant } from './groups/viewAndDeleteTrustedMerchant';
import { viewScheduled } from './groups/viewScheduled';
import { vulnerablecustomer } from './groups/vulnerablecustomer';
import { wealthAnalysis } from './groups/wealthAnalysis';
import { wealthDashboard } from './groups/wealthDashboard';
import { wealthStatements } from './groups/wealthStatements';

/**
 * Puts the rows of the service groups into one flat table; a row's key is the whole
 * "group/operation" name, not the name of the constant that is spread. Where two groups hold the
 * same key, the later spread replaces the earlier row entirely, and the compiler doesn't report
 * it: a row in `paymentsByCard` would hide one of that name in `payments`. Apart from that, the
 * order means nothing. There is no `ServiceRows` annotation here: with it, the exact keys would
 * widen to the pattern `${string}/${string}`, and a misspelt name would still fit.
 */
export const services = {
  ...accountClosure,
  ...accountDetails,
  ...accountReactivation,
  ...acqNthCardFlow,
  ...acqph,
  ...acquireAddOnSupplementary,
  ...acquisition,
  ...addressFormat,
  ...addressSearch,
  ...addressUpdate,
  ...advices,
  ...advisorReports,
  ...applicationRetrieval,
  ...atmLocator,
  ...balanceTransfer,
  ...blikCode,
  ...BlikLimit,
  ...BNPL,
  ...bnplServicing,
  ...budgets,
  ...bundleAccountOpening,
  ...cardControls,
  ...cards,
  ...cardsinstalments,
  ...cashRefund,
  ...changeLanguage,
  ...chatMessages,
  ...checkDeposit,
  ...cka,
  ...copsOffers,
  ...corporateActions,
  ...creditCard,
  ...customerConsents,
  ...customerOffer,
  ...customerProfile,
  ...dataOffer,
  ...debitepp,
  ...debitRewards,
  ...deposits,
  ...demoUpdateOtpVerification,
  ...disputes,
  ...documentUpload,
  ...ebonds,
  ...ebrokerage,
  ...ebrokerageAcctOpening,
  ...ebrokeragePremium,
  ...ecd,
  ...eCommercePinSetUp,
  ...eddaServices,
  ...emailUpdate,
  ...eMgm,
  ...eStatements,
  ...etfScreener,
  ...FCOApplicationValidation,
  ...flashDigitalCard,
  ...fraudAnalysis,
  ...fraudSignals,
  ...getProfileDetails,
  ...healthPlan,
  ...healthProtection,
  ...healthQuote,
  ...EPP,
  ...HKCCXsellAcquistionKesl,
  ...homeInsurance,
  ...hysa,
  ...iadsConsentDashboard,
  ...idBasedRegFUIP,
  ...incomeGuard,
  ...insuranceBundle,
  ...insuranceDiscovery,
  ...insuranceFactFind,
  ...insuranceNeeds,
  ...insurancePolicies,
  ...insuranceTalk,
  ...interdiction,
  ...irpfna,
  ...irpknepi,
  ...kne,
  ...krqRiskProfile,
  ...krqXsellCreditCard,
  ...letters,
  ...lifestyleInsurance,
  ...LimitMaintain,
  ...liveChat,
  ...loanPayOut,
  ...maintenance,
  ...manageCard,
  ...manageNPSS,
  ...me2me,
  ...mfaSignOn,
  ...mfaSmsHst,
  ...mmf,
  ...moneyLock,
  ...moneyPuller,
  ...mutualFund,
  ...mutualFundSearch,
  ...mutualFundWatchlist,
  ...myApplications,
  ...myFamily,
  ...NBOList,
  ...networkEvent,
  ...nwallet,
  ...offers,
  ...openBanking,
  ...payees,
  ...payID,
  ...payments,
  ...paymentsByCard,
  ...paymentsFps,
  ...paymentsTransfers,
  ...pcli,
  ...portfoliobuy,
  ...portfolioFinance,
  ...premiumDeposits,
  ...profileUpdate,
  ...qjvaccountopening,
  ...qjvOVXsellAcquistion,
  ...qrCash,
  ...qrPay,
  ...registration,
  ...resetpwd,
  ...research,
  ...rewardsBundles,
  ...rewardsCatalogue,
  ...rewardsMarketing,
  ...rewardsMarketplace,
  ...rewardsPocket,
  ...rewardsQuadrelle,
  ...rewardsRedeem,
  ...rewardsSpendAndGet,
  ...rewardsWelcome,
  ...riskProfile,
  ...rmAppointment,
  ...rmIntroDetail,
  ...scanPay,
  ...selectAddress,
  ...servedPages,
  ...servicing,
  ...session,
  ...signon,
  ...sourceOfWealth,
  ...staticAlert,
  ...tcli,
  ...taxCertification,
  ...timeDeposit,
  ...tradelinkBookAppointment,
  ...transactionCorner,
  ...travelCover,
  ...trial,
  ...upltopup,
  ...uplxsell,
  ...uvro,
  ...viewAndDeleteTrustedMerchant,
  ...vulnerablecustomer,
  ...wealthAnalysis,
  ...wealthDashboard,
  ...wealthStatements,
};

/**
 * Does the same for the steps of form flows, keyed by "page/screen" and below that by event. The
 * merge is shallow: if two groups share a screen, one with the event "" and the other with a
 * second event, only the later group's events remain. A screen's steps therefore belong in one
 * group. A group with both kinds exports two objects, such as `payments` and `paymentsForms`, and
 * each goes into its own table. The spreads run while this module loads, so a group that imports
 * this file in a circle may not be initialised yet, and loading would throw.
 */
export const forms = {
  ...aboutDudiVezo,
  ...accountActivation,
  ...accountDetailsForms,
  ...accountLinkage,
  ...accountReactivationForms,
  ...accountSearch,
  ...accountSummary,
  ...authenticate,
  ...callDigiPass,
  ...cardLinkage,
  ...cardOffers,
  ...applepayDCOtpValidation,
  ...applyDebitCard,
  ...certificateOfDeposit,
  ...changePassword,
  ...contact,
  ...crda,
  ...debitCardActivation,
  ...draweeAccDetails,
  ...eddaServicesForms,
  ...ePayment,
  ...eppService,
  ...eSignatureEnroll,
  ...estatementEnrolment,
  ...faceid,
  ...fetchEncryptedCardNum,
  ...forgottenCredentials,
  ...fpsAddressing,
  ...investmentProducts,
  ...investmentsSetup,
  ...locations,
  ...manageNPSSForms,
  ...mcd,
  ...mobileTopUp,
  ...nearbyOffers,
  ...onlineBills,
  ...orlavineSetup,
  ...otd,
  ...payeeMgmt,
  ...payeeOrDrawee,
  ...paymentFlow,
  ...paymentSlips,
  ...paymentTemplates,
  ...paymentsForms,
  ...pinReset,
  ...popMoney,
  ...presignon,
  ...pushAlerts,
  ...recovery,
  ...regform,
  ...rewardsProgramme,
  ...scanPayForms,
  ...securitiesAccounts,
  ...sessionForms,
  ...setupdigipass,
  ...setuppushnotification,
  ...shareOrders,
  ...shareQuotes,
  ...signonForms,
  ...specialOffers,
  ...tcliForms,
  ...tindrel,
  ...touchid,
  ...touchIDEnroll,
  ...transMenu,
  ...travelNotify,
  ...trialForms,
  ...uvroForms,
  ...viewScheduled,
  ...twCardActivation,
  ...twReportLost,
};
