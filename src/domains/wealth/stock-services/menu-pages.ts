/*
 * Describes the menu of share services and the pages that stand in for it when there is no account
 * or no answer. Each entry calls a check of the services provider, and the word it answers with
 * picks the branch: enter this page or open another. The rows then hand taps back to the same
 * provider.
 */
import {
  call,
  enter,
  leave,
  menuPage,
  open,
  resultPage,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  wayOut,
  ways,
} from '#lumora/builders';
import { services } from './steps';
import { menuShown, notNow } from './tags';
import { menuText, menuTitle, noAccountText, tradeText as text } from './texts';

/**
 * Shared by the page without an account and the unavailable page, so both lead back through the
 * menu's own check.
 */
const start = open('LVQ_STOCKSERVICES_MENULIST');

/**
 * When a link names a service that can be opened, commonCheck opens it and gives no answer, so
 * none of the entry's branches runs. A service that isn't offered to him falls back to main, and
 * the menu shows.
 */
export const menu = menuPage({
  title: menuTitle,
  header: wayOut(menuText.Txt_Aria_Close),
  tag: menuShown,
  entry: call(services.commonCheck, {
    main: enter,
    accountopening: open('LVQ_STOCKSERVICES_AO'),
    stockserviceaop: open('LVQ_STOCKSERVICES_AOP'),
    error: open('LVQ_STOCKSERVICES_ERR'),
  }),
  rows: [
    ways(services.serviceRows, tell(services.openService)),
    way(text.Btn_AddMarket, tell(services.marketAddition), { icon: 'c-globe', when: services.canAddMarket }),
    way(text.Btn_BackToAAStock, tell(services.goBackToAAStock, { then: leave }), {
      icon: 'c-external',
      when: services.isFromAAStock,
    }),
    way(text.Btn_InfoCenter, open('lvq-pg-infoCenter'), { icon: 'c-question' }),
  ],
});

/** Once he has an account, the way back leads to the menu. Who has applied for one learns how that stands. */
export const noAccount = resultPage({
  title: text.Hdr_NoAccount,
  kind: 'nothing',
  standsIn: true,
  entry: call(services.securityAccountCheck, {
    accountopening: enter,
    main: start,
    pendingApplicationPage: open('LVQ_PENDING_APPLICATION'),
    pendingApplicationW8BenPage: open('LVQ_W8BEN_PENDING_APPLICATION'),
    error: open('LVQ_STOCKSERVICES_ERR'),
  }),
  message: text.Txt_NoAccount,
  done: [noAccountText.Btn_Applyforstockaccount_Notnow, tagged(notNow, leave)],
  blocks: [way(text.Btn_OpenAccount, tell(services.marketAddition), { icon: 'c-add' })],
});

/** The account itself shows on a screen. */
export const accountDetails = menuPage({
  title: text.Hdr_Account,
  entry: toScreen('EBRKACCOUNTINFO'),
  rows: [],
});

export const unavailable = unavailablePage({ title: text.Hdr_SharesUnavailable, start });
