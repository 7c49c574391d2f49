import {
  call,
  enter,
  heading,
  leave,
  menuPage,
  open,
  provider,
  resultPage,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { menuShown, notNow } from './tags';
import { menuText as text } from './texts';

const services = provider('StockServices');
const start = open('LVQ_STOCKSERVICES_MENULIST');

export const menu = menuPage({
  title: text.Hdr_Menu,
  tag: menuShown,
  entry: call(services.commonCheck, {
    main: enter,
    accountopening: open('LVQ_STOCKSERVICES_AO'),
    error: open('LVQ_STOCKSERVICES_ERR'),
  }),
  rows: [
    ways(services.serviceRows, tell(services.openService)),
    way(text.Btn_AddMarket, tell(services.marketAddition), { icon: 'c-globe', when: services.canAddMarket }),
    heading(text.Hdr_Documents),
    way(text.Lbl_InfoCenter_FeesAndCharges, tell(services.openCenterFeesAndChargesPDF), {
      icon: 'c-document',
    }),
    way(text.Lbl_InfoCenter_ServiceTermination, tell(services.openServiceTerminationPDF), {
      icon: 'c-document',
    }),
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
    pendingApplicationPage: open('lvq_acq_hk_page2'),
    pendingApplicationW8BenPage: open('lvq-pg-secacc-documents'),
    error: open('LVQ_STOCKSERVICES_ERR'),
  }),
  message: text.Txt_NoAccount,
  done: [text.Btn_Applyforstockaccount_Notnow, tagged(notNow, leave)],
  blocks: [way(text.Btn_OpenAccount, tell(services.marketAddition), { icon: 'c-add' })],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
