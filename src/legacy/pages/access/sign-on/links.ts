/** The ways that lead on from the sign-on page for those who can't sign on yet, or want something else. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { isThick } from '#legacy/runtime/device/helper';
import { appController } from '#legacy/runtime/flow/app-controller';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showPage } from '#legacy/runtime/flow/views';
import { openEntry } from '#legacy/runtime/links/entries';
import { commonLogger } from '#legacy/runtime/log/log';
import { itemsForVisitors } from '#legacy/runtime/navigation/menu';
import { withFamily } from '#legacy/runtime/navigation/page-families';
import { browserFunc } from '#legacy/runtime/page/address';
import { Sandbox } from '#legacy/runtime/page/hub';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { onDemand, withAllFamilies } from '#legacy/runtime/page/on-demand';
import { appMode, appModes } from '#legacy/runtime/session/mode';
import { siteRules } from '../shared/sites';
import { showLanPop } from './language';
import { languagePage, signon } from './signon';
import { accessWebVersionExternalCall, hasExchangeRates, openExchangeRates } from './sites';
import { texts } from './texts';

const languages = () => KT.getListsize(KT.getListfromLanguagePrefList());

const dropDigipassWish = () => new Sandbox().publish('clearDigiPassDeepdropParams');

export function changeLanguageClick(): void {
  if (languages() > 2) {
    blockPage();
    setTimeout(() => {
      void appController({
        ...bankStep('changeLanguage/ktro_common_noForm', '', {}),
        appname: 'kettro',
        viewmode: 'page',
        callback() {
          unblockUI();
          showPage(languagePage);
        },
      });
      SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.multiLanguageSelection);
    }, 100);
  } else showLanPop();
  dropDigipassWish();
}

function accessWebVersionFlow(): void {
  commonLogger('accessWebVersion link clicked');
  accessWebVersionExternalCall();
  SiteCatalystAPI.addToSiteCatalystNonPageTracking(siteCatalyst.signOnAccessWebVersion);
  dropDigipassWish();
}

function cardActivationFlow(): void {
  SiteCatalystAPI.addToSiteCatalystNonPageTracking(siteCatalyst.presignonCardActivationClick);
  browserFunc.setHashValue('cardActivationLanding');
  blockPage();
  setTimeout(() => {
    withFamily('crda', (crda) => crda.cardActivationInitCall('signon'));
    dropDigipassWish();
  });
}

/** In a browser customers register at the bank's site. */
const registersAtSite = () => !isThick() && siteRules().showExternalInAppReg === 'true';

export function registerExternalCall(): void {
  if (registersAtSite()) {
    const target = KT.getIsWindowsPhone() ? '_self' : '_blank';
    open(KT.getSignonLinks().register.externalLink, target, 'noopener');
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.regauthRegThinClient);
  } else signon.registerLinkCall();
  if (siteRules().showExternalInAppReg === 'true')
    SiteCatalystAPI.addToSiteCatalystNonPageTracking(siteCatalyst.signOnRegisterKESL);
}

/** Whoever has signed on from this phone has what he needs for it, if the market sees it so. */
const isForNewcomers = () =>
  !KT.localStorage.getItem('loggedUsers') || KT.getSignonRules().hideRegisterLinkOnSignoff === 'false';

const canRecover = () => isForNewcomers() && Boolean(signon.forgotCredLinkCall);

/** For some markets one link is enough: the customer says behind it what he has forgotten. */
const hasOneLink = () => siteRules().showForgotCredSeparateLink === 'false';

/** What is closed to the view of balances leads there to the sign-on, where he is already. */
const hasMenu = () => KT.getIsPreSignOnMenu() === 'true' && appMode() !== appModes.balanceView;

const withOptions = onDemand(() => import('#legacy/runtime/pickers/options'));

/** Its rows come with the families behind them. */
const openMenu = (): void =>
  withAllFamilies(() =>
    withOptions(({ showOptions }) => {
      const items = itemsForVisitors();
      showOptions({
        title: texts.forEverybody,
        options: items.map(({ url, label }) => ({ value: url, label })),
        take: ({ value }) => items.find(({ url }) => url === value)?.open(),
      });
    }),
  );

interface Link {
  readonly id: string;
  readonly label: string;
  isShown(): boolean;
  open(): void;
}

const links: readonly Link[] = [
  {
    id: 'forgotUid',
    label: texts.forgotUserId,
    isShown: () => canRecover() && !hasOneLink(),
    open: () => signon.forgotCredLinkCall('userId'),
  },
  {
    id: 'forgotPwd',
    label: texts.forgotPassword,
    isShown: () => canRecover() && !hasOneLink(),
    open: () => signon.forgotCredLinkCall('password'),
  },
  {
    id: 'forgotCred',
    label: texts.forgotEither,
    isShown: () => canRecover() && hasOneLink(),
    open: () => signon.forgotCredLinkCall(),
  },
  {
    id: 'enrollLink',
    label: texts.register,
    isShown: () => isForNewcomers() && (registersAtSite() || Boolean(signon.registerLinkCall)),
    open: registerExternalCall,
  },
  {
    id: 'signonActivateCard',
    label: texts.activateCard,
    isShown: () => KT.getSignonRules().cardactivationLink === 'true',
    open: cardActivationFlow,
  },
  {
    id: 'signonEPayment',
    label: texts.ePayment,
    isShown: hasMenu,
    open: () => KT.common.goToEpaymentFlow(),
  },
  {
    id: 'signonPaymentSlip',
    label: texts.paymentSlip,
    isShown: hasMenu,
    open() {
      blockPage();
      openEntry('PNT_GenPaymentSlip');
    },
  },
  { id: 'signonMenu', label: texts.forEverybody, isShown: hasMenu, open: openMenu },
  {
    id: 'signonExchangeRates',
    label: texts.exchangeRates,
    isShown: hasExchangeRates,
    open: openExchangeRates,
  },
  {
    id: 'changeLanguage',
    label: texts.language,
    isShown: () => KT.getIschangeLanguageEnabled() === 'true' && languages() > 1,
    open: changeLanguageClick,
  },
  {
    id: 'accessWebVersion',
    label: texts.accessFullWebsite,
    isShown: () => siteRules().showExternalKeslLink === 'true',
    open: accessWebVersionFlow,
  },
];

/** Only what leads somewhere. */
export const shownLinks = () => links.filter((link) => link.isShown());

export const openLink = ({ id }: HTMLElement): void => links.find((link) => link.id === id)?.open();
